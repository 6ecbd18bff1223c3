#include "app/scenes/StageScene/HeroSelectGuide.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/GuideData.h"
#include "app/data/GuildData.h"
#include "app/scenes/StageScene/HeroSelectLayer.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "platform/Settings.h"

void HeroSelectGuide::check() {
    if (pointer_) pointer_->remove();
    const int step = guideData->getStep();
    const bool isCampaign = picker_.limits_.stageType == STAGE_TYPE_NORMAL;
    if (step >= STAGE_CLICK_HERO_1 && step <= STAGE_CLICK_HERO_3)
        chooseHero(step);
    else if (step == STAGE_CLICK_ENTER_FIGHT)
        pointer_ = GuideHelper::guideAtNode(picker_.owner.node("battleItem"), {}, picker_.bind([this] {
            guideData->setStep(STAGE_NEXT_WAVE);
            picker_.start();
        }),
                                            {.swallowTouches = true, .ani = true});
    else if (isCampaign && guideData->canAddNewHeroGuide())
        addNewHeros(0);
    else if (isCampaign && guildData->canEmployGuide())
        showMercenaries();
}

void HeroSelectGuide::pointAtHero(std::size_t index, std::function<void()> chosen, const GuideOptions& options) {
    const std::string id = picker_.heros_[index]["heroId"].text();
    const Weak<HeroSprite> icon = picker_.icons_[id];
    if (!icon) return;
    const auto add = picker_.bind([this, id, chosen = std::move(chosen)] {
        picker_.addHero(id);
        chosen();
    });
    pointer_ = GuideHelper::guideAtNode(icon.get(), LocalizedString("guide.tip21"), add, options);
}

void HeroSelectGuide::chooseHero(int step) {
    const auto index = static_cast<std::size_t>(step - STAGE_CLICK_HERO_1);
    const auto next = [this, step] {
        guideData->setStep(step + 1);
        check();
    };
    const auto& heros = picker_.heros_;
    if (index >= heros.size() || picker_.lineUp_->has(heros[index]["heroId"].text())) return next();
    // The panel stays where it is while the finger moves on.
    const float moved = static_cast<float>(index) * 126;
    pointAtHero(index, next,
                {.swallowTouches = true, .ani = index == 0, .offset = {(200 - moved) * retina, -80 * retina}});
}

void HeroSelectGuide::addNewHeros(std::size_t index) {
    const auto& heros = picker_.heros_;
    const std::size_t count = std::min(heros.size(), LineUp::places);
    while (index < count && picker_.lineUp_->has(heros[index]["heroId"].text())) ++index;
    if (index >= count) return settings.set(getAddNewHeroGuideKey(), "ADDNEWHERO");
    if (picker_.lineUp_->isFull()) return;
    pointAtHero(index, [this, index] { addNewHeros(index + 1); }, {.offset = {0, -100 * retina}});
}

void HeroSelectGuide::showMercenaries() {
    const auto open = picker_.bind([this] {
        settings.set(getUseEmployGuideKey(), true);
        picker_.hireItemHandler();
    });
    pointer_ = GuideHelper::guideAtNode(picker_.owner.node("hireItem"), LocalizedString("guide.tip38"), open,
                                        {.swallowTouches = true, .ani = true});
}

/*
 * Shows the pointer that fits the current guide step or, on normal stages, a hint about new heroes
 * or hiring. check() is the only way in: it takes the old pointer away and then chooses at most
 * one new one. It reads the picker's limits, line-up and visible icons, so it has to run after
 * these have changed.
 */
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
    if (step >= STAGE_CLICK_HERO_1 && step <= STAGE_CLICK_HERO_3) return chooseHero(step);
    if (step == STAGE_CLICK_ENTER_FIGHT) return point("battleItem", {}, [] { guideData->setStep(STAGE_NEXT_WAVE); });
    if (picker_.limits_.stageType != STAGE_TYPE_NORMAL) return;
    if (guideData->canAddNewHeroGuide()) addNewHero();
    // The hint about hiring waits while addNewHero has a pointer up.
    if (!pointer_ && guildData->canEmployGuide())
        point("hireItem", LocalizedString("guide.tip38"), [] { settings.set(getUseEmployGuideKey(), true); });
}

void HeroSelectGuide::chooseHero(int step) {
    const auto index = static_cast<std::size_t>(step - STAGE_CLICK_HERO_1);
    const std::vector<Value> heros = heroData->getOwnedHerosWithLimit(picker_.limits_.listed());
    const auto next = [step] { guideData->setStep(step + 1); };
    // A hero who is not owned or already chosen would stall the tutorial, so the step is passed
    // over. With two heroes the third step has index 2, which is not below 2.
    if (index >= heros.size() || picker_.lineUp_->has(heros[index]["heroId"].text())) {
        next();
        return check();
    }
    // The panel stays where it is while the finger moves on.
    const auto xOf = [this](const Value& hero) {
        const Weak<HeroSprite> icon = picker_.icons_[hero["heroId"].text()];
        return icon ? icon->worldBox().x : 0;
    };
    // Takes back the distance from the first icon: with icons at 100 and 352 the offset shrinks by
    // 252, which cancels the finger's own move.
    const float moved = xOf(heros[index]) - xOf(heros[0]);
    pointAtHero(heros[index], next,
                {.swallowTouches = true, .ani = index == 0, .offset = {200 * retina - moved, -80 * retina}});
}

// Points at the first listed hero who is not chosen yet, looking no further than the line-up has
// places. added_ only grows, so a hero who is taken out again gets no second hint.
void HeroSelectGuide::addNewHero() {
    const std::vector<Value> heros = heroData->getOwnedHerosWithLimit(picker_.limits_.listed());
    const std::size_t count = std::min(heros.size(), LineUp::places);
    while (added_ < count && picker_.lineUp_->has(heros[added_]["heroId"].text())) ++added_;
    if (added_ >= count) return settings.set(getAddNewHeroGuideKey(), "ADDNEWHERO");
    if (!picker_.lineUp_->isFull()) pointAtHero(heros[added_], {}, {.offset = {0, -100 * retina}});
}

void HeroSelectGuide::pointAtHero(const Value& hero, std::function<void()> chosen, const GuideOptions& options) {
    // An icon that is out of view gets no pointer.
    if (const Weak<HeroSprite> icon = picker_.icons_[hero["heroId"].text()])
        pointer_ = GuideHelper::guideAtNode(icon.get(), LocalizedString("guide.tip21"), std::move(chosen), options);
}

void HeroSelectGuide::point(const char* button, std::optional<std::string> text, std::function<void()> tapped) {
    pointer_ = GuideHelper::guideAtNode(picker_.owner.node(button), std::move(text), std::move(tapped),
                                        {.swallowTouches = true, .ani = true});
}

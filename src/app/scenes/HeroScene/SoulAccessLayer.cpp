/*
 * Tells how many soul stones of one hero the player holds against the number needed, and where
 * more are found. The constructor sizes the window for its list and ties two methods to notices:
 * one for the count, one for the sources. The sources are either a list of stages or a plain text.
 */
#include "app/scenes/HeroScene/SoulAccessLayer.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/scenes/StageScene/StageSources.h"
#include "app/ui/Icons.h"
#include "app/util/NotifyName.h"

namespace {

constexpr Color enough{70, 120, 30}, tooFew{190, 50, 30};
constexpr std::size_t mostRows = 3;
constexpr float rowHeight = 86;

}  // namespace

SoulAccessLayer::SoulAccessLayer(std::string heroId) : Window("HeroSoulAccessLayer"), heroId_(std::move(heroId)) {
    closeOnTapOutside();
    onTap("returnItem", [this] { closeItemHandler(); });
    setText("heroName", getHeroNameById(heroId_));
    put("soulIcon", createItemIcon(getHeroSoulIdById(heroId_)));
    // The window loses 86 for each row short of three: two stages take off 86, one or none 172,
    // three or more nothing.
    const std::size_t stages = getDetailAccessConfig(getHeroSoulIdById(heroId_)).stages.size();
    shorten(static_cast<float>(mostRows - std::clamp<std::size_t>(stages, 1, mostRows)) * rowHeight,
            {"sources", "tableRect"});
    follow(&SoulAccessLayer::showSoulInfo, NOTI_ITEM_SOUL);
    follow(&SoulAccessLayer::showAccessInfo, NOTI_STAGE);
}

void SoulAccessLayer::showSoulInfo() {
    const double owned = getHeroSoulNum(heroId_);
    const double needed =
        heroData->hasHero(heroId_) ? getSoulToUpStar(heroData->getHeroStar(heroId_)) : getSoulsToSummon(heroId_);
    // With nothing more needed, the count stands alone and takes the colour for enough.
    setText("soulNow", formatNumber(owned) + (needed > 0 ? " / " + formatNumber(needed) : ""));
    setColor("soulNow", owned >= needed ? enough : tooFew);
}

void SoulAccessLayer::showAccessInfo() {
    const ItemAccess access = getDetailAccessConfig(getHeroSoulIdById(heroId_));
    const bool hasStages = !access.stages.empty();
    // Nobody gives these stones: there is nothing to tell.
    if (!hasStages && access.text.empty()) return remove();
    setShown("accessLayer", hasStages);
    setShown("lootDisplayLayer", !hasStages);
    if (!hasStages) return setText("lootDesp", access.text);
    // A list that is already there is reloaded, so a later notice does not build a second one over
    // it.
    if (stages_) return stages_->reloadInPlace();
    stages_ = showStageSources(owner.node("tableRect"), access.stages, {.picture = "stage-1.png", .showsTries = true});
}

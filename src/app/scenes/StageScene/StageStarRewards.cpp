/*
 * Three windows show a reward table as one horizontal row of item icons with amounts, and all of
 * them build that row through showRewards. Two of them only inform and close on a tap outside. The
 * third, for a chest just opened, plays a sound and is left through its button, which also starts
 * the drop effect. If the guide stands at the matching step, that window puts a guide over the
 * button, and the guide's own callback then closes it.
 */
#include "app/scenes/StageScene/StageStarRewards.h"

#include "app/data/Awards.h"
#include "app/data/GuideData.h"
#include "app/ui/GetEffectLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/ui/LoadingLayer.h"
#include "app/ui/RichText.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"
#include "platform/Settings.h"
#include "scene/TableView.h"

namespace {

// Side by side in the middle of the place; more of them scroll.
void showRewards(Node* place, const Value& reward) {
    constexpr float step = 122, iconScale = 0.85f;
    const std::vector<Award> awards = sortAllAwards(reward);
    const Size room = place->contentSize();
    // The row is as wide as its awards, but no wider than the place. In a place 500 wide, 3 awards
    // make 366 and start at x 67 without scrolling; 5 would need 610, so the row takes 500, starts
    // at 0 and scrolls.
    const float width = std::min(room.width, step * static_cast<float>(awards.size()));
    TableView::Source source;
    source.count = [count = awards.size()] { return static_cast<int>(count); };
    source.sizeOf = [room](int) { return Size{step, room.height}; };
    // The table calls this after showRewards has returned, so the awards and the size are captured
    // by value.
    source.fill = [awards, room](int index, Node& cell) {
        const Award& award = awards[static_cast<std::size_t>(index)];
        const Icon icon = createItemIcon(award.itemId);
        icon->setAnchor({0.5f, 0.5f});
        icon->setScale(iconScale);
        icon->setPosition(step / 2, room.height / 2 + 14);
        registerItemTip(cell.addChild(icon), award.itemId);
        const auto count = std::make_shared<Label>(countText(award.amount), plainText(20));
        count->setColor(ink);
        count->setPosition(step / 2, 18);
        cell.addChild(count);
    };
    const auto row =
        std::make_shared<TableView>(Size{width, room.height}, std::move(source), TableView::Direction::Horizontal);
    row->setPosition((room.width - width) / 2, 0);
    row->setScrollable(width < step * static_cast<float>(awards.size()));
    place->addChild(row)->reload();
}

}  // namespace

StageStarShowRewardLayer::StageStarShowRewardLayer(int stars, const Value& reward)
    : Window("StageStarShowRewardLayer") {
    closeOnTapOutside();
    setText("cumulativePos", LocalizedString("stageStar.copyCumulative", stars));
    showRewards(owner.node("tableViewRect"), reward);
}

StageStarAllRewardLayer::StageStarAllRewardLayer(const Value& reward) : Window("StageStarAllRewardLayer") {
    closeOnTapOutside();
    showRewards(owner.node("tableViewRect"), reward);
}

StageStarRewardedLayer::StageStarRewardedLayer(const Value& reward) : Window("StageStarRewardedLayer") {
    playEffect(AudioFileTable::common_craft_success);
    showRewards(owner.node("tableViewRect"), reward);
    // The reward is copied into the handler, for the constructor's reference may be gone by the
    // time of the tap.
    onTap("okItem", [this, reward] { closeAfter([reward] { createDropEffectLayer(readItems(reward)); }); });
    if (guideData->getStep() == STAGESTAR_GET_AWARD) guide();
}

void StageStarRewardedLayer::guide() {
    // Stored as soon as the guide appears, not when it is tapped.
    settings.set(getStageStarGuideKey(), true);
    GuideHelper::guideAtNode(owner.node("okItem"), LocalizedString("guide.stageStarTip2"),
                             [this] {
                                 guideData->setStep(GUIDE_END);
                                 close();
                             },
                             {.swallowTouches = true, .ani = true, .offset = {0, 300 * retina}, .tapsControl = false});
}

/*
 * Shows the shards, ticks those that are enough to be combined, and opens the confirmation for
 * combining from the use button. A successful sale or combination reloads grid and panel together.
 */
#include "app/scenes/PackageScene/ShardLayer.h"

#include "app/data/GuideData.h"
#include "app/scenes/PackageScene/CombineConfirmLayer.h"
#include "app/scenes/PackageScene/ItemRequests.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

namespace {

constexpr InventoryTab tabs[] = {{"allItem", &ItemData::getShardData},
                                 {"equipItem", &ItemData::getEquipShardData},
                                 {"scrollItem", &ItemData::getScrollShardData}};

}  // namespace

ShardLayer::ShardLayer() : InventoryPage("ShardLayer", tabs) {
    // Set once here, because the caption is the same for each shard and describe leaves it alone.
    panel()->setUse(LocalizedString("public.combine"));
    // Loads the items that checkGuide looks at.
    showFirstTab();
    observe(SALE_ITEM_SUCCESS, &ShardLayer::refreshUI);
    observe(COMBINE_SUCCESS, &ShardLayer::refreshUI);
    checkGuide();
}

void ShardLayer::refreshUI() {
    // The grid is redrawn too, since the amounts and ticks on its icons depend on how many shards
    // are left.
    refreshItems();
    refreshPanel();
}

void ShardLayer::mark(Node& icon, const ItemView& shard) const {
    if (canShardBeCombined(shard.key)) icon.add<Sprite>("fragment_tick.png")->setPosition(12, 12);
}

void ShardLayer::describe(const ItemView& shard) {
    const std::string text = getItemDesp(shard.key);
    // A shard without a description loses the line about owned and needed pieces as well; the
    // empty call removes the text of the shard shown before.
    if (text.empty()) return panel()->describe({});
    panel()->describe(text + "\n" +
                      LocalizedString("combine.tip", getItemNum(shard.key), getSynthesisItemNum(shard.key)));
}

void ShardLayer::use(const ItemView& shard) { addChild(std::make_shared<CombineConfirmLayer>(shard)); }

// The first visit with enough shards for something leads to combining them.
void ShardLayer::checkGuide() {
    // front() must not be called on an empty list, so that is tested first. Only the first shard
    // counts, the same one that scrollTo(0) points at below.
    const bool canCombine = !items().empty() && canShardBeCombined(items().front().key);
    if (!canCombine || settings.get(getShardGuideKey()).flag()) return;
    // Runs as the callback of the second step, so a guide left after the first one starts over on
    // the next visit.
    const auto combine = [] { settings.set(getShardGuideKey(), true); };
    const auto pick = [this, combine] {
        GuideHelper::guideAtNode(panel()->useButton(), {}, combine, {.swallowTouches = true});
    };
    GuideHelper::guideAtNode(scrollTo(0), LocalizedString("guide.tip40"), pick, {.swallowTouches = true});
}

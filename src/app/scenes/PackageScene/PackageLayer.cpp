/*
 * Gives the bag its tabs, its texts and the actions of its use button. A press goes through use,
 * which opens a window or sends a request at once; the outcome comes back later as one of the
 * notifications observed in the constructor, whose handlers show the gain and refresh the panel.
 * The constructor ends with a tutorial that leads from an item's icon to the use button.
 */
#include "app/scenes/PackageScene/PackageLayer.h"

#include <algorithm>

#include "app/data/GuideData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/PackageScene/AddHeroExpLayer.h"
#include "app/scenes/PackageScene/BatchUseItemConfirmLayer.h"
#include "app/scenes/PackageScene/HandbookLayer.h"
#include "app/scenes/PackageScene/ItemDetailLayer.h"
#include "app/scenes/PackageScene/ItemRequests.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

// The base class keeps a span over this array and no copy, so it needs static storage.
constexpr InventoryTab tabs[] = {{"allItem", &ItemData::getPackageAllData},
                                 {"equipItem", &ItemData::getEquipData},
                                 {"scrollItem", &ItemData::getScrollData},
                                 {"soulItem", &ItemData::getSoulData},
                                 {"itemItem", &ItemData::getItemData}};

}  // namespace

PackageLayer::PackageLayer() : InventoryPage("PackageLayer", tabs) {
    joinWindowCollection();
    onTap("handbookItem", [this] { add<HandbookLayer>(); });
    // Comes before the observers, since refreshItems needs the tab controller, and before
    // checkGuide, which searches the loaded items.
    showFirstTab();

    // Of these notifications this one reloads the grid; the handlers of the others leave it alone
    // and refresh the panel.
    observe(NOTI_ITEM, &PackageLayer::refreshItems);
    observe(SALE_ITEM_SUCCESS, &PackageLayer::refreshPanel);
    observe(HERO_ADD_EXP_SUCCESS, &PackageLayer::refreshPanel);
    observe(USE_ITEM_SUCCESS, &PackageLayer::useItemSucc);
    observe(USE_ITEM_NEW_SUCCESS, &PackageLayer::useItemSuccHandler);
    observe(ITEM_USE_STRENGTHITEM_SUCCESS,
            [this](const Value& reply) { showGain(reply, "strength", "public.strength"); });
    observe(USE_SKILLPOINT_SUCCESS, [this](const Value& reply) { showGain(reply, "skillPoint", "herobook.skill"); });
    checkGuide();
}

void PackageLayer::describe(const ItemView& item) {
    const Value& row = item.config;
    std::string below = isItemEquip(item.key) ? row["desp"].text() : "";
    // The line break is added only when a description stands before it, so a limited item that is
    // not equipment starts with the limit itself.
    if (row["timeLimit"].integer() == 1 && row["endTime"])
        below += (below.empty() ? "" : "\n") + LocalizedString("equip.timeLimitDesp", row["endTime"].text());
    panel()->describe(getItemDesp(item.key), below);

    const auto openLevel = row["openLv"].integer();
    // With an openLv of 10 a player at level 9 sees the warning and one at level 10 does not. The
    // empty text is passed on as well, to remove the warning of the item shown before.
    const bool tooEarly = isBag(item.key) && playerData->getLevel() < openLevel;
    panel()->setWarning(tooEarly ? LocalizedString("equip.openLevel", openLevel) : "");
    // Has to agree with the branches in use, or the caption promises the wrong thing. Items of
    // type "exp" are named separately because they have no entry in the table of uses.
    const bool canUse = findItemUse(item.key) || row["type"].sameId("exp");
    panel()->setUse(LocalizedString(canUse ? "public.use" : "public.detail"));
}

void PackageLayer::use(const ItemView& item) {
    // Tested first: such an item has no ItemUse and would otherwise end up in the detail window.
    if (item.config["type"].sameId("exp")) return (void)openWindow<AddHeroExpLayer>(item.key);
    const ItemUse* use = findItemUse(item.key);
    if (!use) return (void)openWindow<ItemDetailLayer>(item.key);
    // Only strength above the limit stops the use: with a limit of 500, a player at 500 may still
    // go on and one at 501 gets the tip.
    if (use->type == "strength" && playerData->getStrength() > PlayerData::getMaxStrengthLimit())
        return (void)co::showTipText(LocalizedString("addStrength.limit"));
    // With a single piece there is no number to choose, so the request goes out directly.
    if (getItemNum(item.key) == 1)
        useItem(*use, item.key, 1);
    else
        openWindow<BatchUseItemConfirmLayer>(item, *use);
}

// --- results

void PackageLayer::useItemSucc(const Value& reply) {
    openWindow<GetItemLayer>(LocalizedString("equip.giftBagGainTitle"), readItems(reply["info"]["useBag"]));
    refreshPanel();
}

// Boxes report their contents under "box", where bags use "useBag".
void PackageLayer::useItemSuccHandler(const Value& reply) {
    showGains(LocalizedString("equip.giftBagGainTitle"), reply["info"]["box"]);
    refreshPanel();
}

// currency is the key in the reply's table of gains, name the key of the localized caption.
void PackageLayer::showGain(const Value& reply, const char* currency, const char* name) {
    panel()->showGrowthPopup(LocalizedString(name), reply["info"]["gain"][currency].number());
    refreshPanel();
}

// --- the tutorial of the hero's first meal

void PackageLayer::checkGuide() {
    const auto cake =
        std::find_if(items().begin(), items().end(), [](const ItemView& item) { return item.key == "stuff_010"; });
    // The iterator is tested here before it is turned into an index further down. Each callback
    // moves the saved step on: tapping the icon sets EXP_CLICK_USE, and pressing the button sets
    // EXP_CLICK_HERO.
    if (guideData->getStep() != EXP_CLICK_EXPITEM || cake == items().end()) return;
    const auto use = [] { guideData->setStep(EXP_CLICK_HERO); };
    // Takes use by value, because the callback runs when checkGuide has long returned.
    const auto pick = [this, use] {
        guideData->setStep(EXP_CLICK_USE);
        GuideHelper::guideAtNode(panel()->useButton(), LocalizedString("guide.expGuide.clickUseItem"), use,
                                 {.swallowTouches = true});
    };
    // scrollTo first brings the item's row into reach and then returns the icon that the guide
    // points at.
    GuideHelper::guideAtNode(scrollTo(static_cast<std::size_t>(cake - items().begin())),
                             LocalizedString("guide.expGuide.clickExpItem"), pick,
                             {.swallowTouches = true, .ani = true, .offset = {0, -150 * retina}});
}

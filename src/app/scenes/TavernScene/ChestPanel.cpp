/*
 * Runs the chest frames of the tavern: ChestPanel slides the content up and down, and the derived
 * panels fill it. After a slide up or at the start of one down, showState swaps what belongs to
 * the folded and the unfolded frame. refresh redraws prices, free draws and heroes from boxData,
 * and the purchases go through openChest.
 */
#include "app/scenes/TavernScene/ChestPanel.h"

#include <cmath>

#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/scenes/Screens.h"
#include "app/scenes/TavernScene/BoxPreViewLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/DateUtil.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"

namespace {

constexpr double slideSeconds = 0.1;
constexpr float slideWay = 196;

}  // namespace

ChestPanel::ChestPanel(std::string_view layout, BoxData::Kind kind) : Panel(layout) {
    setScale(retina);
    setAnchor({0.5f, 0.5f});
    // The handler is virtual and looked up at the tap, so the derived panel answers although this
    // runs in the base constructor.
    onTap("item", [this] { mainItemHandler(); });
    onTap("offItem", [this] { fold(); });
    onTap("previewItem", [this, kind] {
        if (!unfolded_) openWindow<BoxPreViewLayer>(kind);
    });
    registerClickEvent(owner.node("chest"), [this](Vec2) { unfold(); });
    // Down and up by the same way, so the arrow drifts nowhere however long it bobs.
    owner.node("offItem")->run(repeatForever(sequence(moveBy(1, {0, -2.5f}), moveBy(1, {0, 2.5f}))));
}

void ChestPanel::unfold() {
    // The moves are relative, so a second one started during a slide would leave the content in
    // the wrong place. This also holds back a tap while the frame is still sliding down.
    if (unfolded_ || sliding_.isRunning()) return;
    const auto arrive = [this] {
        // Set only on arrival. Until then fold does nothing, and a tap on the main button of a
        // DrawPanel cannot buy yet.
        unfolded_ = true;
        setShown("offItem", true);
        showState(true);
    };
    sliding_ = owner.node("content")->run(sequence(moveBy(slideSeconds, {0, slideWay}), call(arrive)));
}

void ChestPanel::fold() {
    if (!unfolded_) return;
    // Folding changes the state at once, before the slide, so the main button of a DrawPanel stops
    // buying immediately.
    unfolded_ = false;
    setShown("offItem", false);
    showState(false);
    sliding_ = owner.node("content")->run(moveBy(slideSeconds, {0, -slideWay}));
}

// --- bronze and golden

DrawPanel::DrawPanel(const ChestDraw& one, const ChestDraw& ten)
    : ChestPanel("ChestPanel", one.chest), one_(one), ten_(ten) {
    const bool isBronze = one.chest == "A";
    setText("title", LocalizedString(isBronze ? "box.bronze" : "box.golden"));
    setImage("chest", isBronze ? "tavern_chest_bronze.png" : "tavern_chest_golden.png");
    for (const char* icon : {"costIcon", "tenCostIcon"}) setImage(icon, priceIconOf(one));
    onTap("tenItem", [this] { openChest(ten_); });
}

void DrawPanel::mainItemHandler() { isUnfolded() ? openChest(one_) : unfold(); }

void DrawPanel::showState(bool unfolded) {
    setText("itemLabel", LocalizedString(unfolded ? "box.buyOne" : "box.look"));
    setShown("ad", !unfolded);
}

void DrawPanel::refresh() {
    setText("cost", priceOf(one_));
    setText("tenCost", priceOf(ten_));
    // Ten draws against ten single ones, in percent: with 280 for one and 2590 for ten, 100 - 92.5
    // leaves 7.5, shown as "-7%". The lower bound of 1 keeps a price of 0 from dividing.
    const double saved = 100 - 10 * priceOf(ten_) / std::max(priceOf(one_), 1.0);
    setShown("discount", saved >= 1);
    setText("discountLabel", "-" + formatNumber(std::floor(saved)) + "%");
    setImage("ad", one_.chest == "A"          ? "tavern_ad_4.png"
                   : boxData->isFirstGolden() ? "tavern_ad_3.png"
                                              : "tavern_ad_6.png");
    if (boxData->isKnown(one_.chest)) showFreeDraws();
}

void DrawPanel::showFreeDraws() {
    // Those of the bronze chest are counted by the day.
    const int daily = boxData->getDailyFree(one_.chest), left = daily - boxData->getFreeTimes(one_.chest);
    const bool isCounted = one_.chest == "A", isUsedUp = isCounted && left <= 0;
    const std::int64_t wait = boxData->getFreeWait(one_.chest);
    // A wait of exactly 0 is not free yet. When the bronze draws of the day are used up, the wait
    // no longer matters, and the text below says so first.
    const bool isFree = !isUsedUp && wait < 0;
    setText("freeTime", isUsedUp    ? LocalizedString("box.freeTimesUp")
                        : !isFree   ? LocalizedString("box.freeTime", DateUtil::second2hms(wait))
                        : isCounted ? LocalizedString("box.freeTimes", left, daily)
                                    : "");
    for (const char* price : {"costIcon", "cost"}) setShown(price, !isFree);
    setShown("free", isFree);
}

// --- the soul chest

SoulPanel::SoulPanel() : ChestPanel("SoulPanel", "C") {
    for (const char* button : {"item", "soulOneItem"}) playOver(owner.node(button), "soulBoxButtonEffect", 1.25f);
    playOver(owner.node("chest"), "soulBoxIcon");
    onTap("soulOneItem", [this] { soulOneItemHandler(); });
}

void SoulPanel::mainItemHandler() { unfold(); }

void SoulPanel::showState(bool unfolded) {
    setShown("soulFrontLayer", !unfolded);
    setShown("soulShowLayer", unfolded);
}

void SoulPanel::refresh() {
    const Value heroes = boxData->getSoulData();
    for (const char* label : {"soulCost", "soulOneCost"}) setText(label, priceOf(soulDraw));
    // Icons and effects are built again only when the heroes have changed; the prices above are
    // set each time.
    if (!heroes || heroes == heroes_) return;
    heroes_ = heroes;
    for (int i = 0; i < 3; ++i) {
        // The day's entries name souls, and the item configuration leads from each to its hero.
        // Keys count from 0 but places from 1, so "0" fills soulIcon1 and dayIcon1. An absent
        // entry leaves its places untouched.
        const std::string soul = heroes["todayHot"][std::to_string(i)].text();
        if (soul.empty()) continue;
        const std::string hero = getItemConfById(soul)["hero"].text();
        showHero("soulIcon" + std::to_string(i + 1), hero);
        showHero("dayIcon" + std::to_string(i + 1), hero);
    }
    // The hero of the week is named directly, without a soul in between.
    for (const char* place : {"soulIcon4", "weekIcon"})
        playOver(showHero(place, heroes["weekHot"].text()), "soulBoxWeekHot", 2, 2);
}

Node* SoulPanel::showHero(const std::string& place, const std::string& heroId) {
    Node* icon = put(place, createItemIcon(heroId));
    registerItemTip(icon, heroId);
    return icon;
}

void SoulPanel::soulOneItemHandler() {
    // No level at all means that the chest cannot be bought this way, and the tap does nothing.
    // Otherwise a level that is too low leads to the recharge screen by way of a question.
    const VipLevel needed = getBuySoulBoxVipLevel();
    if (needed && playerData->getVipLevel() >= *needed) return openChest(soulDraw);
    if (needed)
        co::newConfirmDialog(LocalizedString("box.vipNotEnoughBuy", *needed), [] { openScreen(Screen::Recharge); });
}

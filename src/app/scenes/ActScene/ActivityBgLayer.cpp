/*
 * Ties event keys to icons and pages, and runs the window that lists the events beside the page of
 * the chosen one. Entering and both notifications lead to refresh, which takes the list from
 * activityData, drops events without a page, and then either starts from the top or redraws the
 * cells in place. startsAnew_ decides between the two: refreshAllHandler sets it before asking the
 * server, and refresh clears it. Taps and setSelectActivityByKey meet in choose, which swaps the
 * page and moves the mark.
 */
#include "app/scenes/ActScene/ActivityBgLayer.h"

#include <algorithm>

#include "app/network/EventDispatcher.h"
#include "app/scenes/ActScene/ActivityDiscountLayer.h"
#include "app/scenes/ActScene/ActivityDropDoubleLayer.h"
#include "app/scenes/ActScene/ActivityDropExtraLayer.h"
#include "app/scenes/ActScene/ActivityGrowthFundLayer.h"
#include "app/scenes/ActScene/ActivityVipBagLayer.h"
#include "app/scenes/ActScene/ActivityWelfareLayer.h"
#include "app/scenes/ActScene/CapRankLayer.h"
#include "app/scenes/ActScene/ChargePages.h"
#include "app/scenes/ActScene/DiamondMountainLayer.h"
#include "app/scenes/ActScene/ExchangeLayer.h"
#include "app/scenes/ActScene/FlashGiftBagLayer.h"
#include "app/scenes/ActScene/InviteCodeLayer.h"
#include "app/scenes/ActScene/LuckyGuyLayer.h"
#include "app/scenes/ActScene/LuckyRankLayer.h"
#include "app/scenes/ActScene/MilestonePages.h"
#include "app/scenes/ActScene/WeekPackageLayer.h"
#include "app/scenes/ActScene/WheelLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/NotifyName.h"

namespace {

using MakePage = std::shared_ptr<Node> (*)(const std::string& key, ActivityBgLayer& window);

// This and the two templates below share the signature of MakePage, so that the table can hold
// them as plain function pointers; each passes on just what its page's constructor takes.
template <class Page>
std::shared_ptr<Node> page(const std::string&, ActivityBgLayer&) {
    return std::make_shared<Page>();
}

// Of a page that serves several events.
template <class Page>
std::shared_ptr<Node> pageOf(const std::string& key, ActivityBgLayer&) {
    return std::make_shared<Page>(key);
}

// Of one that leads to others.
template <class Page>
std::shared_ptr<Node> pageIn(const std::string& key, ActivityBgLayer& window) {
    return std::make_shared<Page>(key, window);
}

// Gift bags share a page, whatever follows in their keys.
constexpr std::string_view giftBags = "activityTimeGift_";

// One line an event: its key, its icon and its page.
struct Event {
    std::string_view key, icon;
    MakePage makePage;
};
// The order of the rows has no effect, since keys are compared whole. The order on screen is that
// of activityData.
const Event events[] = {
    {"giftForLevel", "act_level_icon.png", page<LevelLayer>},
    {"heroAmount", "act_heroCount_icon.png", page<HeroCountLayer>},
    {"arenaVictory", "act_arenaWinsAmount_icon.png", page<ArenaWinsCountLayer>},
    {"loginGiveSoul", "act_sendSoul_icon.png", page<ActivitySendSoulLayer>},
    {"fixedCost", "act_charge_continuous_icon.png", page<ContinuousChargeLayer>},
    {"cumulateCost", "act_charge_cumulative_icon.png", page<CumulativeChargeLayer>},
    {"cumulateExpense", "act_consume_icon.png", page<ActivityConsumeLayer>},
    {giftBags, "act_flashGiftBag_icon.png", pageOf<FlashGiftBagLayer>},
    {"exchange", "act_exchange_icon.png", page<ExchangeLayer>},
    {"growthFund", "act_growthFund_icon.png", page<ActivityGrowthFundLayer>},
    {"vipBag", "act_vip_icon.png", page<ActivityVipBagLayer>},
    {"vipWeekBag", "act_weekPackage_icon.png", page<WeekPackageLayer>},
    {"sevenDaysWheel", "act_wheel_icon.png", page<WheelLayer>},
    {"goldWheel", "act_lucky_gold_icon.png", pageIn<LuckyGuyLayer>},
    {"diamondWheel", "act_lucky_diamond_icon.png", pageIn<LuckyGuyLayer>},
    {"goldWheelRank", "act_rank_gold_icon.png", pageIn<LuckyRankLayer>},
    {"diamondWheelRank", "act_rank_diamond_icon.png", pageIn<LuckyRankLayer>},
    {"boxRank", "act_capRank_icon.png", page<CapRankLayer>},
    {"diamondMountain", "act_diamondMountain_icon.png", page<DiamondMountainLayer>},
    {"shopDiscount", "act_discount_icon.png", page<ActivityDiscountLayer>},
    {"inviteCode", "invitation.png", page<InviteCodeLayer>},
    {"noviceWelfare", "act_welfare_icon.png", page<ActivityWelfareLayer>},
    {"normalDouble", "act_dropNormalStage_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"soulDouble", "act_dropEliteStage_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"itemsDouble", "act_dropSpecificID_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"practiseDouble", "act_dropHeroTrial_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"towerDouble", "act_dropCrusade_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"practiseTimes", "act_trial_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"practiseAll", "act_trial_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"timeCaveTimes", "act_time_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"timeCaveAll", "act_time_icon.png", pageOf<ActivityDropDoubleLayer>},
    {"extraFlop", "act_dropExtra_icon.png", page<ActivityDropExtraLayer>},
};
const Event* findEvent(std::string_view key) {
    // So activityTimeGift_3 finds the row of activityTimeGift_. The page still gets the full key
    // from addRightView and can tell the bags apart.
    if (key.starts_with(giftBags)) key = giftBags;
    const auto event =
        std::find_if(std::begin(events), std::end(events), [&](const Event& one) { return one.key == key; });
    return event == std::end(events) ? nullptr : event;
}

}  // namespace

// startsAnew_ is true from the beginning, so the first entering builds the list and opens a page.
// Later ones reload the cells and leave the page alone.
ActivityBgLayer::ActivityBgLayer() : Window("ActivityBgLayer") {
    // Also after a fight that was begun from a page.
    whenEnter([this] { refresh(); });
    // While the list is being asked for, its events come to light one by one.
    observe(NOTI_ACTIVITY, [this] {
        if (!startsAnew_) refresh();
    });
    observe(NOTI_ACTIVITY_ALL, &ActivityBgLayer::refreshAllHandler);
}

void ActivityBgLayer::refreshAllHandler() {
    startsAnew_ = true;
    // Passed for both ways the request can end: if a failure did not lead to refresh, startsAnew_
    // would stay set and NOTI_ACTIVITY would go on being ignored.
    const auto show = bind([this] { refresh(); });
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS, {}, show, show);
}

bool ActivityBgLayer::hasPage(std::string_view key) { return findEvent(key) != nullptr; }

void ActivityBgLayer::refresh() {
    list_ = activityData->getActivityAllData();
    // fill and addRightView use the result of findEvent without a check. They can because no event
    // without a row gets past this line. The erasing is done on the window's own copy.
    std::erase_if(list_, [](const ActivityData::Entry& entry) { return !hasPage(entry.key); });
    // The table exists by now, since startsAnew_ is first cleared in the pass that makes it. The
    // page and chosen_ stay as they are, even if their event has left the list; then no cell is
    // marked.
    if (!startsAnew_) return tableView_->reloadInPlace();
    startsAnew_ = false;
    // Comes before showEvents, because the cells compare their keys with chosen_ to draw the mark.
    if (!list_.empty()) addRightView(list_.front().key);
    showEvents();
}

void ActivityBgLayer::showEvents() {
    // The table is made once. Its callbacks read list_ through the window, so a changed list needs
    // only a reload.
    if (tableView_) return tableView_->reload();
    tableView_ = showCells(
        owner.node("tableViewRect"), "ActivityIconCell", [this] { return static_cast<int>(list_.size()); },
        [this](int index, Panel& cell) { fill(index, cell); });
}

void ActivityBgLayer::fill(int index, Panel& cell) {
    const ActivityData::Entry& entry = list_[static_cast<std::size_t>(index)];
    cell.setImage("icon", findEvent(entry.key)->icon);
    cell.setShown("selected", entry.key == chosen_);
    cell.setShown("redPoint", activityData->hasRedPoint(entry.key));
    // A multiple or times of 0 means that there is nothing to tell, and the cell gets no badge.
    if (entry.multiple > 0) cell.put("double", addDoubleIcon(static_cast<int>(entry.multiple)));
    if (entry.times > 0)
        cell.put("times", createNumberText("+" + formatNumber(entry.times), "cute"))->setAnchor({1, 0.5f});
    // The tap keeps a copy of the key. An index could mean another event after a refresh, and a
    // reference into list_ would not outlive the next assignment to it.
    cell.onTap([this, key = entry.key] { choose(key); });
}

void ActivityBgLayer::choose(const std::string& key) {
    // A tap on the event already shown would otherwise build its page again and lose what the
    // player was doing there.
    if (key == chosen_) return;
    addRightView(key);
    tableView_->reloadInPlace();
}

void ActivityBgLayer::setSelectActivityByKey(std::string_view key) {
    // Keys are compared whole here, without the shortcut for gift bags, so a caller has to give
    // the full key. One that is not in the list changes nothing.
    const auto found =
        std::find_if(list_.begin(), list_.end(), [&](const ActivityData::Entry& entry) { return entry.key == key; });
    if (found != list_.end()) choose(found->key);
}

// The key must have a row in events. Both callers keep to that, as their keys come from the
// filtered list_.
void ActivityBgLayer::addRightView(const std::string& key) {
    chosen_ = key;
    put("rightPos", findEvent(key)->makePage(key, *this));
}

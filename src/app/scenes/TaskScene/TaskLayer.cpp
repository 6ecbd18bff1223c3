/*
 * Keeps a list of missions and draws, taps and claims its rows for the derived windows. On
 * NOTI_TASK the rows are fetched anew through the member pointer missions_, and the list calls
 * fill for its cells. A fulfilled mission goes to claim, which asks the server and then shows the
 * gain; an open one is left to showOpen and tapOpen of the derived class.
 */
#include "app/scenes/TaskScene/TaskLayer.h"

#include "app/data/ConfigureStorage.h"
#include "app/data/Currency.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"
#include "platform/Files.h"

namespace {

constexpr float iconHeight = 34, largestIcon = 84;

// The reward may stand in another table, a row for each VIP level; of the daily tickets it is only the name.
Value amountsOf(const MissionRow& mission, const Value& config) {
    // The month card pays by the day, so its amount comes from dayAward and is put into the same
    // form as the other rewards.
    if (getMissionTypeById(mission.key) == MissionType::MonthCard)
        return Value::table({{"diamond", config["dayAward"]}});
    const Value reward = config["reward"];
    if (!reward.isText()) return reward;
    // Here the text is the item itself, and the number comes from getSweepNum. For the remaining
    // types the text names a configuration table, whose row is chosen by the player's current VIP
    // level.
    if (getMissionTypeById(mission.key) == MissionType::Sweep) return Value::table({{reward.text(), getSweepNum()}});
    return ::config(reward.text())[std::to_string(playerData->getVipLevel())]["reward"];
}

Icon smallIcon(const std::string& itemId) {
    const Currency* currency = findCurrency(itemId);
    Icon icon = currency ? std::make_shared<Sprite>(currency->priceIcon) : createItemIcon(itemId);
    // Brings pictures of different sizes to one height: one of 68 gets the scale 0.5.
    icon->setScale(iconHeight / icon->contentSize().height);
    return icon;
}

void showRewards(Node* place, const AwardList& rewards) {
    // x is the left edge of the next piece. An icon 34 wide after scaling puts its amount at 40;
    // if that text is 30 wide, the next icon starts at 82.
    float x = 0;
    for (const Reward& reward : rewards) {
        const Icon icon = smallIcon(reward.itemId);
        icon->setAnchor({0, 0.5f});
        icon->setPosition(x, 0);
        x += icon->contentSize().width * icon->scaleX() + 6;
        place->addChild(icon);
        Label* amount = place->add<Label>(countText(reward.amount), plainText(20));
        amount->setColor(ink);
        amount->setAnchor({0, 0.5f});
        amount->setPosition(x, 0);
        x += amount->contentSize().width + 12;
    }
}

// A picture of its own, or an item.
Icon missionIcon(const std::string& name) {
    const std::string picture = name + ".png";
    return files.exists(picture) ? std::make_shared<Sprite>(picture) : createItemIcon(name);
}

// The special text wins whenever its key exists, even if the usual one is there too.
std::string firstOf(const Value& config, const char* special, const char* usual) {
    return (config.has(special) ? config[special] : config[usual]).text();
}

}  // namespace

void TaskLayer::showProgress(Panel& cell, const MissionRow& mission) {
    const double done = mission.record["progress"].number(), target = getMissionTarget(mission.key);
    cell.setText("progress", formatNumber(done) + " / " + formatNumber(target));
    cell.setShown("progressBed", true);
    // A target of 0 would divide by zero, so the bar then stays as it is. 3 of 5 gives 60 percent.
    if (target > 0) cell.owner.get<ProgressBar>("progressBar")->setPercent(static_cast<float>(100 * done / target));
}

void TaskLayer::showGoto(Panel& cell, std::string_view caption, std::function<void()> go) {
    cell.setText("gotoLabel", caption);
    cell.setShown("gotoItem", true);
    cell.onTap("gotoItem", std::move(go), 0.3);
}

TaskLayer::TaskLayer(const char* tittle, Missions missions, HttpAction claimRequest)
    : Window("TaskLayer"), missions_(missions), claimRequest_(claimRequest) {
    closeOnClear();
    setText("taskTittle", LocalizedString(tittle));
    // The callbacks read rows_ when the list asks, not now. list_ must be set before refreshUI can
    // run, since that reloads through it.
    list_ = showCells(
        owner.node("tableViewRect"), "TaskTableCell", [this] { return static_cast<int>(rows_.size()); },
        [this](int index, Panel& cell) { fill(rows_[static_cast<std::size_t>(index)], cell); });
    follow(&TaskLayer::refreshUI, NOTI_TASK);
}

void TaskLayer::refreshUI() {
    rows_ = (*taskData.*missions_)();
    setShown("noTasks", rows_.empty());
    list_->reloadInPlace();
}

void TaskLayer::fill(const MissionRow& mission, Panel& cell) {
    const Value config = getMissionConfById(mission.key);
    cell.setName(mission.key);
    cell.setText("taskName", firstOf(config, "missionName", "name"));
    cell.setText("taskDesp", firstOf(config, "missionDesp", "desp"));
    Node* icon = cell.put("taskIcon", missionIcon(config["icon"].text()));
    // Only shrinks: a picture 168 high is halved, one of 60 keeps its size.
    icon->setScale(std::min(1.0f, largestIcon / icon->contentSize().height));
    // OnceTaskLayer finds the icon by this name when the tutorial points at it, so both must build
    // it alike.
    icon->setName("icon_" + mission.key);
    if (getMissionTypeById(mission.key) != MissionType::Union)
        showRewards(cell.owner.node("rewardPos"), readItems(amountsOf(mission, config)));

    const bool isDone = taskData->canGetAward(mission);
    cell.setImage("cellBg", isDone ? "task_cell_bg_finished.png" : "task_cell_bg.png");
    cell.setShown("normalLayer", !isDone);
    cell.setShown("finishedLayer", isDone);
    if (isDone)
        playOver(cell.owner.node("finishedLight"), "missionAvailable", 0.7f, 0.7f);
    else
        showOpen(cell, mission);
    // Tapped while a meal is announced, it may have been served since.
    cell.onTap([this, mission] { taskData->canGetAward(mission) ? claim(mission) : tapOpen(mission); });
}

void TaskLayer::tapOpen(const MissionRow&) { co::showTipText(LocalizedString("task.notFinishedTip")); }

void TaskLayer::claim(const MissionRow& mission) {
    // The reply changes what the game knows of the mission.
    const Value config = getMissionConfById(mission.key);
    // Title and gain are worked out before the request and travel with the callback, so the window
    // shows what was promised at the time of the tap.
    const auto showGain = [this, title = firstOf(config, "missionName", "name"),
                           gain = readItems(amountsOf(mission, config))] {
        openWindow<GetItemLayer>(title, gain);
        whenClaimed();
    };
    // Meals are claimed under one common name, whichever of them was tapped; other missions go by
    // their own key.
    const bool isMeal = getMissionTypeById(mission.key) == MissionType::Energy;
    dispatcher.doAction(claimRequest_, {isMeal ? "mission_energy" : mission.key}, bind(showGain));
}

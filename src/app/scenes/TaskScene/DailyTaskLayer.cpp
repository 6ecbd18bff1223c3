/*
 * Fills the cells of unfinished daily missions and decides what a tap on them does. TaskLayer
 * calls showOpen, tapOpen and claim; the month card and the meals branch off here by mission type,
 * and the rest follows the common way. A button that leads elsewhere ends in go, which turns the
 * configured word into a screen through the targets table.
 */
#include "app/scenes/TaskScene/DailyTaskLayer.h"

#include "app/battle/StageType.h"
#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

struct Target {
    std::string_view comp;
    Screen screen;
    // With 0 the screen gets no argument: go then passes an empty Value, so an entry cannot hand
    // over 0 itself.
    int with = 0;
};
// Where a mission is fulfilled, by the word that the configuration has for it.
constexpr Target targets[] = {
    {"buyMoney", Screen::AddGold},
    {"union", Screen::Guild},
    {"stage_elite", Screen::Campaign, STAGE_TYPE_ELITE},
    {"stageL", Screen::Campaign, STAGE_TYPE_ELITE},
    {"stageN", Screen::Campaign, STAGE_TYPE_NORMAL},
    {"pvp", Screen::Arena},
    {"hero", Screen::Heroes},
    {"expedition", Screen::Crusade},
    {"box", Screen::Tavern},
    {"dungeonStuff", Screen::TimeCave},
    {"dungeonEquip", Screen::HeroTrial},
    {"enchant", Screen::Enchanting},
    {"buyStrength", Screen::AddStrength},
    {"prophecyPool", Screen::ProphecyPool},
};

void go(const std::string& comp) {
    // The word must match an entry exactly; "stage_elite" and "stageL" lead to the same place. An
    // unknown word brings only a tip that names it.
    const auto* target =
        std::find_if(std::begin(targets), std::end(targets), [&](const Target& each) { return each.comp == comp; });
    if (target == std::end(targets)) return (void)co::showTipText(LocalizedString("task.noWay", comp));
    // Its door looks first whether there is a guild.
    if (target->screen == Screen::Guild) return notifications.post(NOTI_ENTER_FUNC_GUILD);
    openScreen(target->screen, target->with ? Value(target->with) : Value());
}

}  // namespace

DailyTaskLayer::DailyTaskLayer()
    : TaskLayer("task.dailyTittle", &TaskData::getDailyMissions, request::GET_DAILY_AWARD) {
    joinWindowCollection();
}

void DailyTaskLayer::showOpen(Panel& cell, const MissionRow& mission) {
    const MissionType type = getMissionTypeById(mission.key);
    if (type == MissionType::MonthCard) return showMonthCard(cell);
    if (type == MissionType::Energy) return cell.setText("progress", LocalizedString("task.eatLater"));
    showProgress(cell, mission);
    if (const Value comp = getMissionConfById(mission.key)["goto"]["comp"])
        showGoto(cell, LocalizedString("task.goto"), [comp = comp.text()] { go(comp); });
}

void DailyTaskLayer::showMonthCard(Panel& cell) {
    const auto recharge = [] { openScreen(Screen::Recharge); };
    if (!taskData->isBuyYueKa()) {
        cell.setText("progress", LocalizedString("task.notToBuy"));
        return showGoto(cell, LocalizedString("task.goto"), recharge);
    }
    const int left = taskData->getShownDaysMonthCard();
    cell.setText("progress", LocalizedString("task.mouthcardResidueDays", left));
    if (left >= TaskData::renewalDays) return;
    // Equal counts mean that no following card is included in the shown days, so renewal is
    // offered. Once they differ, the name of the card bought in advance takes the place of the
    // button.
    if (left == taskData->getRemainDaysMonthCard()) return showGoto(cell, LocalizedString("task.renewal"), recharge);
    cell.setText("progress", LocalizedString("task.hadBuyContinue", left,
                                             taskData->getContinueMonthCard()["config"]["name"].text()));
}

void DailyTaskLayer::tapOpen(const MissionRow& mission) {
    if (getMissionTypeById(mission.key) != MissionType::Energy) return TaskLayer::tapOpen(mission);
    co::showTipText(LocalizedString("task.timeNotRight"));
}

void DailyTaskLayer::claim(const MissionRow& mission) {
    // Strictly above the limit: a player who stands exactly at it may still eat. The check runs
    // before the base class sends the request, so a refused meal costs no call to the server.
    const bool isFull = playerData->getStrength() > PlayerData::getMaxStrengthLimit();
    if (isFull && getMissionTypeById(mission.key) == MissionType::Energy)
        return (void)co::showTipText(LocalizedString("addStrength.limit"));
    TaskLayer::claim(mission);
}

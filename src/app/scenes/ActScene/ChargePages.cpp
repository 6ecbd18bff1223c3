/*
 * Sets up three pages on top of MilestonePage, each with its milestone, its layout and the names
 * of its fields. The page of daily rewards also decides for itself what can be claimed, what a
 * refusal says and which row comes into view, since its rows belong to dates. Both pages for
 * bought diamonds ask the server again at NOTI_DIAMOND.
 */
#include "app/scenes/ActScene/ChargePages.h"

#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

// --- one reward a day

ContinuousChargeLayer::ContinuousChargeLayer()
    : MilestonePage(milestone::dailyRecharge, {.layout = "ActivityChargeLayer",
                                               .cell = "ActChargeTableCell",
                                               .reached = "cumulativeCount",
                                               .title = "chargePrice"}) {
    // The layout is shared with CumulativeChargeLayer, so icon and label are set by each page.
    setImage("eventIcon", "act_charge_continuous_icon.png");
    setText("topUpLabel", LocalizedString("act.cumulativeTopUp"));
    observe(NOTI_DIAMOND, &ContinuousChargeLayer::ask);
}

// The two times must be equal to the second; a row dated a little later in the day would not count
// as today's.
bool ContinuousChargeLayer::isToday(int row) const { return awardRow(row)["time"].integer() == globle->beginTs; }

// A record of 2 is taken and 1 can be taken; 0 and a missing record both mean later, and `tipOf`
// tells these two apart.
Claim ContinuousChargeLayer::claimOf(int row) const {
    const int record = recordOf(row).whole();
    return record == 2 ? Claim::Done : record == 1 ? Claim::Ready : Claim::Later;
}

std::string ContinuousChargeLayer::tipOf(int row) const {
    if (!recordOf(row)) return LocalizedString("act.rewardIsNotEffective");
    return LocalizedString(isToday(row) ? "act.notReachAmountPrepaid" : "act.expired");
}

// The row chosen by MilestonePage stands if its threshold is reached. Otherwise today's row is
// taken, or 0 if no row has today's date.
int ContinuousChargeLayer::rowToShow() const {
    const int row = MilestonePage::rowToShow();
    if (threshold(row) <= reached()) return row;
    for (int day = 1; day <= countRows(); ++day)
        if (isToday(day)) return day;
    return 0;
}

void ContinuousChargeLayer::showTittle(Panel& cell, int row) {
    MilestonePage::showTittle(cell, row);
    cell.setText("timeTitle", DateUtil::formatDateTime(awardRow(row)["time"].integer()));
    cell.setShown("currentCellBg", isToday(row));
    // Expired is a row that has a record of 0 and is not today's; the label then takes the place
    // of the button. A row without a record keeps its button, which reads "act.cannotReceive".
    const bool isExpired = recordOf(row) && recordOf(row).whole() == 0 && !isToday(row);
    cell.setShown("receiveItem", !isExpired);
    cell.setShown("expiredLabel", isExpired);
    cell.setText("receiveLabel", LocalizedString(recordOf(row) ? "mail.receive" : "act.cannotReceive"));
}

// --- since the event began

CumulativeChargeLayer::CumulativeChargeLayer()
    : MilestonePage(milestone::recharge, {.layout = "ActivityChargeLayer",
                                          .cell = "ActChargeTableCell",
                                          .tip = "act.notReachAmountPrepaid",
                                          .reached = "cumulativeCount",
                                          .title = "chargePrice"}) {
    setImage("eventIcon", "act_charge_cumulative_icon.png");
    setText("topUpLabel", LocalizedString("act.sunTopUp"));
    observe(NOTI_DIAMOND, &CumulativeChargeLayer::ask);
}

void CumulativeChargeLayer::showTittle(Panel& cell, int row) {
    // These rewards belong to no date, so "timeTitle" holds a fixed text.
    MilestonePage::showTittle(cell, row);
    cell.setText("timeTitle", LocalizedString("act.charge"));
}

ActivityConsumeLayer::ActivityConsumeLayer()
    : MilestonePage(milestone::expense, {.layout = "ActivityConsumeLayer",
                                         .cell = "ActConsumeTableCell",
                                         .tip = "act.consumeDiamondNotEnough",
                                         .reached = "cumulativeCount",
                                         .title = "chargePrice"}) {}

std::string ActivityConsumeLayer::gainsTittle() const { return LocalizedString("guild.gainAwardTittle"); }

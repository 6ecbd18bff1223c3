/*
 * Draws the rows of a milestone event and decides which can be claimed. MilestonePage does the
 * common work: refreshUI fills the rows, and claimOf compares what a row asks for with what
 * reached() gives. The pages derived from it differ in their Looks and, where needed, in the
 * source of that number or in the rule for claiming. Rows count from 1, as do the keys by which
 * awards and record are read.
 */
#include "app/scenes/ActScene/MilestonePages.h"

#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/ui/ClaimButton.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/util/Localizable.h"

// kind is kept by reference and must outlive the page; looks is copied.
MilestonePage::MilestonePage(const Milestones& kind, const Looks& looks)
    : ActivityPage(looks.layout, kind.key, kind.question), kind_(kind), looks_(looks) {}

void MilestonePage::refreshUI() {
    setText(looks_.reached, reached());
    showRewardRows(
        looks_.cell, [this] { return countRows(); }, rowToShow(),
        [this](int row, Panel& cell) {
            fillRewards(cell, readItems(awardRow(row)["items"]));
            showTittle(cell, row);
            showClaim(cell, "receiveItem", claimOf(row), [this, row] {
                // Asked again at the tap, since the state may have changed after the row was
                // drawn.
                if (claimOf(row) == Claim::Ready) return claimRow(kind_.claim, row);
                co::showTipText(tipOf(row));
            });
        });
}

Claim MilestonePage::claimOf(int row) const {
    // The record comes first, so a claimed row stays Done even if the number falls later.
    if (recordOf(row)) return Claim::Done;
    return threshold(row) <= reached() ? Claim::Ready : Claim::Later;
}

std::string MilestonePage::tipOf(int row) const { return LocalizedString(looks_.tip, threshold(row) - reached()); }

// The first one that is out of reach or waits to be claimed; the last one when all are claimed.
int MilestonePage::rowToShow() const {
    // Rows asking for 10, 20 and 30, with 25 reached and the first claimed: row 2 is shown.
    // Without rows the result is 0.
    for (int row = 1; row <= countRows(); ++row)
        if (threshold(row) > reached() || !recordOf(row)) return row;
    return countRows();
}

LevelLayer::LevelLayer()
    : MilestonePage(milestone::level, {.layout = "ActivityLevelLayer",
                                       .cell = "ActLevelTableCell",
                                       .tip = "act.levelWorseCannotGet",
                                       .reached = "level",
                                       .title = "levelTitle"}) {}
double LevelLayer::reached() const { return playerData->getLevel(); }

HeroCountLayer::HeroCountLayer()
    : MilestonePage(milestone::heroes, {.layout = "ActivityHeroCountLayer",
                                        .cell = "ActHeroCountTableCell",
                                        .tip = "act.hroCount.ownerHeroNotEnough",
                                        .reached = "heroCount",
                                        .title = "heroCount"}) {}
double HeroCountLayer::reached() const { return heroData->getOwnedHeroNum(); }

ArenaWinsCountLayer::ArenaWinsCountLayer()
    : MilestonePage(milestone::victories, {.layout = "ActivityArenaWinsCountLayer",
                                           .cell = "ActArenaWinsCountTableCell",
                                           .tip = "act.arenaVictory.victoryNotEnough",
                                           .reached = "winsAmount",
                                           .title = "winCount"}) {}

ActivitySendSoulLayer::ActivitySendSoulLayer()
    : MilestonePage(milestone::days, {.layout = "ActivitySendSoulLayer",
                                      .cell = "ActSendSoulTableCell",
                                      .tip = "act.loginDaysNotEnough",
                                      .reached = "dayLabel"}) {}

Claim ActivitySendSoulLayer::claimOf(int row) const {
    // The row number is itself the day: with 3 days reached, row 4 is Later. The record has to
    // hold exactly 1 to count as claimed.
    if (row > reached()) return Claim::Later;
    return recordOf(row).number() == 1 ? Claim::Done : Claim::Ready;
}

void ActivitySendSoulLayer::refreshUI() {
    // This goes first, because it writes the bare number to the same label.
    MilestonePage::refreshUI();
    setText("dayLabel", formatText("%d/%d", reached(), countRows()));
}

void ActivitySendSoulLayer::showTittle(Panel& cell, int row) {
    cell.put("daySp", createNumberText(std::to_string(row), "cute"));
}

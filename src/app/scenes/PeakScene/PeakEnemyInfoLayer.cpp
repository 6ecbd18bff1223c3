/*
 * Fills the window once, in its constructor, from the table about the rival.
 */
#include "app/scenes/PeakScene/PeakEnemyInfoLayer.h"

#include "app/scenes/PeakScene/PeakTeams.h"
#include "app/ui/Players.h"

PeakEnemyInfoLayer::PeakEnemyInfoLayer(const Value& enemyInfo) : Window("PeakEnemyInfoLayer") {
    closeOnAnyTouch();
    showTeamNames(*this);
    showPlayer(*this, enemyInfo);
    showGuildName(*this, enemyInfo["leagueName"].text());
    // An absent rank leaves the layout as it is, and so do absent wins.
    if (const Value rank = enemyInfo["currentRank"]) showRank(*this, "rank", rank, "small_pvp");
    if (const Value wins = enemyInfo["winTimes"]) setText("win", wins.number());
    // The data counts line-ups from 0 and the layout from 1, so "0" fills heroIcon1_%d.
    for (int team = 0; team < 3; ++team)
        showTeam(*this, "heroIcon" + std::to_string(team + 1) + "_%d", enemyInfo["defensive"][std::to_string(team)]);
}

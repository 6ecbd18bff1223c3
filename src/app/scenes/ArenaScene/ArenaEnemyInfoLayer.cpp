/*
 * Fills a window with one opponent's name, guild, rank, wins and team from the table it is given.
 */
#include "app/scenes/ArenaScene/ArenaEnemyInfoLayer.h"

#include "app/ui/Players.h"

ArenaEnemyInfoLayer::ArenaEnemyInfoLayer(const Value& opponent) : Window("ArenaEnemyInfoLayer") {
    closeOnAnyTouch();
    showPlayer(*this, opponent);
    showGuildName(*this, opponent["leagueName"].text());
    // Rank and wins may be missing; their nodes then stay untouched.
    if (const Value rank = opponent["currentRank"]) showRank(*this, "rank", rank, "small_pvp");
    if (const Value wins = opponent["winTimes"]) setText("winTimes", wins.number());
    showTeam(*this, "heroIcon%d", opponent["defensive"]);
    setText("heroFp", teamPower(opponent["defensive"]));
}

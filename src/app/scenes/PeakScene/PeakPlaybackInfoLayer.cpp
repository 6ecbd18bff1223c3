/*
 * Lists the fights of a match, one cell each, and starts the chosen one as a replay. Every fight
 * is first turned into a RecordedFight with both players, their heroes and a result seen from the
 * left side; the cell and the replay then use that same record.
 */
#include "app/scenes/PeakScene/PeakPlaybackInfoLayer.h"

#include "app/data/PlayerData.h"
#include "app/scenes/ArenaScene/PlaybackSides.h"
#include "app/scenes/ArenaScene/RecordedFight.h"
#include "app/ui/Lists.h"
#include "app/util/Localizable.h"

namespace {

// The server tells the result as the player's own when he attacked, and as the defender's to everybody else:
// `playAgain` in server/requests/PeakArena.cpp.
bool isLeftWinner(const Value& players, const Value& fight) {
    // The left player is the attacker. If he looks on, 1 means that the left has won. For others
    // the meaning is reversed: 1 gives true == false, so the left has lost, and -1 gives false ==
    // false, so it has won.
    const bool isAttacker = players["left"]["id"].sameId(playerData->getId());
    return (fight["result"].number() > 0) == isAttacker;
}

RecordedFight recorded(const Value& players, const Value& fight, int wave) {
    const auto side = [&](const char* name) {
        // The heroes go onto a copy, since the players' tables are shared by all fights of the
        // match. A player who is missing becomes a table with heroes alone.
        Value player = players[name].isTable() ? players[name].copy() : Value::table();
        player.set("heros", fight[name]);
        return player;
    };
    return {.left = side("left"),
            .right = side("right"),
            .seed = fight["seed"],
            .result = isLeftWinner(players, fight) ? 1 : -1,
            .isReplay = true,
            .stageType = STAGE_TYPE_PEAK,
            .extra = Value::table({{"playback_wave", std::to_string(wave)}})};
}

// The tap comes after this call has returned, so the handler holds its own copy of the fight. The
// title counts from 1, while the wave in the record counts from 0.
void fill(const RecordedFight& fight, int index, Panel& cell) {
    cell.setText("title", LocalizedString("peak.waveInfo", index + 1));
    showSides(cell, fight.left, fight.right, fight.result > 0);
    cell.onTap(
        "replayItem", [fight] { enterRecordedFight(fight); }, 0.3);
}

}  // namespace

PeakPlaybackInfoLayer::PeakPlaybackInfoLayer(const Value& match) : Window("PeakPlaybackInfoLayer") {
    const std::vector<Value> fights = match["playback"].rows();
    showCells(
        owner.node("tableViewRect"), "PeakPlaybackInfoCell",
        [count = static_cast<int>(fights.size())] { return count; },
        [players = match["battlePlayer"], fights](int index, Panel& cell) {
            fill(recorded(players, fights[static_cast<std::size_t>(index)], index), index, cell);
        });
}

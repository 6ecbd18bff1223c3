/*
 * Leads through the fights of one match with two counters, whose sum is the key of the next fight.
 * Each time the node enters the stage, onEnter starts one fight and waits to be entered again.
 * When no fight is left, it posts the final result and removes itself.
 */
#include "app/scenes/PeakScene/PeakMatch.h"

#include "app/data/PlayerData.h"
#include "app/scenes/ArenaScene/RecordedFight.h"

namespace {

// Sets the heroes on a copy, because the same rival table serves for every fight of the match.
Value withHeroes(const Value& player, const Value& heroes) {
    Value side = player.copy();
    side.set("heros", heroes);
    return side;
}

Value self() {
    return Value::table({{"id", playerData->getId()},
                         {"name", playerData->getName()},
                         {"level", playerData->getLevel()},
                         {"headIcon", playerData->getIcon()},
                         {"headFrame", playerData->getHeadFrame()}});
}

}  // namespace

PeakMatch::PeakMatch(const Value& match, const Value& rival) : match_(match), rival_(rival) {}

// After one win and two losses the next key is "3". The loop goes on only past fights that could
// not be shown, and ends at the first missing key.
void PeakMatch::onEnter() {
    Node::onEnter();
    // One that cannot be shown does not keep the player from the others.
    while (const Value fight = match_["battleInfo"][std::to_string(won_ + lost_)])
        if (show(fight)) return;
    // PeakLayer listens for this and opens the result window.
    notifications.post(PEAK_BATTLE_END, match_["finalResult"].whole(1));
    remove();
}

bool PeakMatch::show(const Value& fight) {
    const int result = fight["result"].whole();
    const int wonBefore = won_, lostBefore = lost_;
    // Counted before the fight is shown: coming back finds the next one, and a fight that cannot
    // be shown is not tried forever. A result of 0 counts as lost.
    ++(result > 0 ? won_ : lost_);
    Value lineUp = Value::table();
    for (const Value& hero : fight["left"].rows()) lineUp.set(hero["heroId"].text(), 1);
    // The counters are already raised, the Before values are not. A second win in a row gives
    // cur_wave 2, winTimes 2, leftWinTimes 1 and rightWinTimes 0.
    return enterRecordedFight({.left = withHeroes(self(), fight["left"]),
                               .right = withHeroes(rival_, fight["fightInfo"]),
                               .seed = fight["seed"],
                               .result = result,
                               .stageType = STAGE_TYPE_PEAK,
                               .extra = Value::table({{"formats", lineUp},
                                                      {"cur_wave", won_ + lost_},
                                                      {"winTimes", won_},
                                                      {"leftWinTimes", wonBefore},
                                                      {"rightWinTimes", lostBefore}})});
}

#pragma once

#include <string_view>

#include "core/Value.h"

namespace ed {

// What a fight came to, for the screen that shows it. Each kind of fight fills in what it has.
struct BattleResult {
    // Of which screen: FightResultLayer, ArenaPlaybackResultLayer or PeakPlaybackResultLayer.
    enum class Screen { Fight, ArenaPlayback, PeakPlayback } screen = Screen::Fight;
    // When to open it, in seconds from now.
    double delay = 0;
    int stageType = 0;
    int stars = 0;     // 1 to 3 for a victory, 0 when time ran out, -1 for a defeat
    Value damageData;  // of each unit, from "0" (the player's side) and "1" to a list

    // --- fights that are reported
    Value reply;  // what the server's answer carries
    Value stageId;
    Value hired;  // the mercenary's record; absent without one

    // --- guild raid
    double totalDamage = 0;
    double preProgress = 0;  // of the chapter before this fight, from 0 to 1

    // --- fights that the server has decided
    int verdict = 0;  // above 0 for a victory of the left side
    Value leftPlayer, rightPlayer;

    // --- a fight of a peak match
    Value lineUp;                   // by hero id
    int winTimes = 0;               // so far, with this fight
    std::string_view failedReason;  // the key of its text
    // Of a replay: the whole match, and the key of the fight that was shown.
    Value playersData, playback_wave;
};

// The client around a fight. The simulation runs without one; then a fight just ends.
class BattleHost {
public:
    virtual ~BattleHost() = default;

    // The units of the first wave stand: the fight is on (`inFight`). Open the battle screen, in place of the
    // one that still runs.
    virtual void openBattleScene(std::string_view /*music*/) {}
    // Nothing moves any more: stop the music and the screen's actions.
    virtual void onFightEnded() {}
    virtual void leaveBattleScene(double /*delay*/) {}
    // A request to the game server by the name of its constant, with its parameters in order. Its reply
    // goes to Engine::battleResult. The client adds what only it knows, such as the tutorial step.
    virtual void report(std::string_view /*request*/, const Value& /*parameters*/) {}
    virtual void openResult(const BattleResult& /*result*/) {}
    // How far a guild-raid chapter has come, from 0 to 1.
    virtual double getTeamCurChapterProgress(const Value& /*stageId*/) { return 0; }
};

}  // namespace ed

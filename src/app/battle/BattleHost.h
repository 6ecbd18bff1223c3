#pragma once

#include <string_view>

#include "core/Value.h"

namespace ed {

// What a fight came to, for the screen that shows it.
struct BattleResult {
    // Of which screen: FightResultLayer, ArenaPlaybackResultLayer or PeakPlaybackResultLayer.
    enum class Screen { Fight, ArenaPlayback, PeakPlayback } screen = Screen::Fight;
    // When to open it, in seconds from now.
    double delay = 0;
    Value resultData;
    int stageType = 0;
    Value result;  // stars, or what the server decided
    Value damageData;
    Value hireHeroInfo;
    Value params;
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
    // How far a guild-raid chapter has come.
    virtual Value getTeamCurChapterProgress(const Value& /*stageId*/) { return {}; }
};

}  // namespace ed

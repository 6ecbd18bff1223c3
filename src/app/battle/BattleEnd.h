#pragma once

#include <string>
#include <vector>

#include "app/battle/BattleHost.h"

namespace ed {

class Engine;
class Unit;

enum class Result { Won = 0, Lost = 1, Quit = 2, TimeOut = 3 };

// How a fight ends: what it counted, the report that its mode sends to the server, and the result screen.
class BattleEnd {
public:
    explicit BattleEnd(Engine& engine) : engine_(engine) {}

    void reset();
    // At the end of every wave: where each unit stands and what damage it has done so far.
    void beginWave();
    void record(const Unit& unit, int place);
    void close(Result result, bool exitFlag);
    void battleResult(const Value& reply);

    // From "0" (the player's side) and "1" to the damage of each of their units.
    Value damageTable() const;

private:
    struct Wave {
        std::string key;
        Value own = Value::table(), other = Value::table();
    };

    void report(Result result);
    void reportStage();
    void reportCrusade(Result result);
    void reportTeam();
    void openServerDecided();
    BattleResult fightResult(double delay) const;
    // Why a peak fight is lost.
    std::string_view failedReason() const;
    int reportedStars() const;

    Engine& engine_;
    std::vector<Wave> waves_;
    double team_progress_ = 0, totalDamage_ = 0;
};

}  // namespace ed

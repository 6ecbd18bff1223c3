#pragma once
// The player's standing in the arena, as the server last told it: places, today's challenges, defence and opponents.

#include <set>
#include <string>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class ArenaData {
public:
    ArenaData();

    // The stored state {`currentRank`, `battleTimes`, `defensive`, `battleTemp` ...}; an empty table before the first
    // one. Screens write into it what replies bring piece by piece.
    const Value& getArenaInfo() const { return state_; }
    int getCurrentRank() const { return state_["currentRank"].whole(); }
    int getHighestRank() const { return state_["highestRank"].whole(); }
    double getGoldPvp() const { return state_["goldPVP"].number(); }
    // The ids of the heroes who defend the player's place.
    std::set<std::string> getDefensive() const;

    // Somebody has attacked since the player last looked at his fights.
    bool pvpDefeated() const { return state_["isRead"].sameId(1); }
    void changeArenaHadRead();

    // --- what a place earns each day. The better of the player's places in both arenas counts; absent for none.
    Value getDailyReward() const;
    bool isPeakBetter() const;
    Value getAwardAtRank(int rank) const;

    static std::string getBattleBg();

private:
    void fromDic(const Value& reply);
    void increase(const Value& highestRank, const Value& reward) const;

    Value state_ = Value::table();
    Subscription replies_;
};

extern Module<ArenaData> arenaData;

// Line-ups in the settings and the picker, see LineUps.h.
inline constexpr std::string_view attackFormatKey = "FORMAT_ARENA_ATTACK";
inline constexpr std::string_view defensiveFormatKey = "FORMAT_ARENA_DEFENSIVE";

// For how many hours a fight can be shown again.
double getPlaybackSaveTime();

#pragma once
// The player's standing in the peak arena, as the server has told it piece by piece, and the line-ups that he sends
// there.

#include <array>

#include "app/data/LineUps.h"
#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

// One for each fight of a match.
using PeakTeams = std::array<HeroIds, 3>;

class PeakData {
public:
    PeakData();

    // {`currentRank`, `goldPeak`, `battleTimes`, `defensive`, `enemy` ...}; only to be read.
    const Value& getPeakInfo() const { return state_; }
    // 0 for who has no place there yet.
    int getCurrentRank() const { return state_["currentRank"].whole(); }
    double getGoldPeak() const { return state_["goldPeak"].number(); }
    // {"0".."2": rival}
    Value getPeakEnemyInfo() const { return state_["enemy"]; }
    PeakTeams getPeakDefensive() const;

    // Coins that the player's place earns an hour, and those that wait for him.
    int getPeakCoinRate() const;
    double getPeakReward() const;

    // Somebody has attacked since the player last looked at his fights.
    bool pvpDefeated() const { return state_["isRead"].sameId(1); }
    void changePeakRadRead();

    // The line-ups of the last challenge, kept on the device.
    void saveAttackFormat(const PeakTeams& teams) const;
    PeakTeams getAttackFormat() const;

    static const char* getBattleBg() { return "battle_bg/bbg_pvp_peakedness.jpg"; }

private:
    void fromDic(const Value& reply);

    Value state_ = Value::table();
    Subscription replies_;
};

extern Module<PeakData> peakData;

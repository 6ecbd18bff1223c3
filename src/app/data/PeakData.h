#pragma once
// The player's standing in the peak arena, as the server has told it piece by piece.

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class PeakData {
public:
    PeakData();

    // {`currentRank`, `goldPeak`, `battleTimes`, `defensive`, `enemy` ...}; only to be read.
    const Value& getPeakInfo() const { return state_; }
    // 0 for who has no place there yet.
    int getCurrentRank() const { return state_["currentRank"].whole(); }
    double getGoldPeak() const { return state_["goldPeak"].number(); }

    // Somebody has attacked since the player last looked at his fights.
    bool pvpDefeated() const { return state_["isRead"].sameId(1); }
    void changePeakRadRead();

private:
    void fromDic(const Value& reply);

    Value state_ = Value::table();
    Subscription replies_;
};

extern Module<PeakData> peakData;

#pragma once
// The chests of the tavern: what was drawn from them, and whether the next draw is free.

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class BoxData {
public:
    BoxData();

    bool isBronzeBoxFree() const;
    bool isGoldenBoxFree() const;
    bool haveFreeBox() const { return isBronzeBoxFree() || isGoldenBoxFree(); }

private:
    void fromDic(const Value& reply);

    // {payTimes, freeTimes, lastFreeTime}, absent before the first reply that brings them.
    Value bronze_, golden_;
    Subscription replies_;
};

extern Module<BoxData> boxData;

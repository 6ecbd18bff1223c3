#pragma once
// What the player has bought with real money.

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class CashShopData {
public:
    CashShopData();

    // Of the reward for the first recharge: 0 = nothing recharged yet, 1 = ready to be claimed, 2 = claimed.
    int getFirstChargeState() const { return firstChargeState_; }

private:
    void fromDic(const Value& reply);

    int firstChargeState_ = 0;
    Subscription replies_;
};

extern Module<CashShopData> cashShopData;

#pragma once
// The daily gifts of the month: which sign-ins there were, and what each of the calendar's gifts is to the player
// today. Gifts count from 1; the next sign-in takes the next one, whatever the date.

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

enum class GiftState {
    Coming,
    // Today's.
    Ready,
    Taken,
    // Taken today, but the share of a VIP level is still to be had: now, or once the player has that level.
    ShareReady,
    ShareLocked,
};

class SignInData {
public:
    SignInData();

    // Today's gift is still to be had; so it is, too, until the server has said anything.
    bool canSignIn() const { return !data["tday"].isNumber(); }
    int getMonth() const { return data["month"].whole(); }
    int getSignInTimes() const { return static_cast<int>(data["signInRecord"].size()); }
    // Days without a sign-in, not counting today.
    int getMissedDays() const;
    // Of the next missed day, in diamonds. Nothing when no more are for sale this month.
    Value getNextSupplCost() const;

    Value getGift(int number) const;
    // From which the gift has a second share; -1 for one without.
    int getDoubleVipLevel(int number) const;
    GiftState getGiftState(int number) const;

    // {day, tday, signInRecord, month, supplTimes, lastTime}, as the server tells them.
    Value data = Value::table();

private:
    void fromDic(const Value& reply);
    void updateData(const Value& told);

    Subscription replies_;
};

extern Module<SignInData> signInData;

// The month's gifts, {number: {reward, amount, vip}}.
Value getSignInConf(int month);
Value getSignInDespConf();
// Of the month's so many-th missed day that is made up for.
Value getSupplCost(int times);

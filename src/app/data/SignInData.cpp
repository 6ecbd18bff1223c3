/*
 * Keeps the sign-in part of the server's replies and works out what each gift of the calendar is
 * to the player. A reply goes through fromDic to updateData, which merges it into data and then
 * posts NOTI_SIGNIN. The getters store nothing: they compute from data on each call and read gifts
 * and prices from the configuration.
 */
#include "app/data/SignInData.h"

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "core/Log.h"

Module<SignInData> signInData{"app/data/SignInData"};

SignInData::SignInData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void SignInData::fromDic(const Value& reply) {
    if (const Value told = reply["info"]["signIn"]) updateData(told);
}

void SignInData::updateData(const Value& told) {
    // A field the reply leaves out keeps its old value; one that it brings replaces the old one
    // whole, signInRecord included.
    for (const char* field : {"day", "tday", "signInRecord", "month", "supplTimes", "lastTime"})
        if (told[field]) data.set(field, told[field]);
    notifications.post(NOTI_SIGNIN);
}

int SignInData::getMissedDays() const {
    // On day 10 with 7 records and today's gift open, 10 - 7 - 1 = 2 days are missed; after
    // signing in, 10 - 8 - 0 is still 2. Before the first reply the sum is -1, hence the floor of
    // 0.
    return std::max(0, data["day"].whole() - getSignInTimes() - (canSignIn() ? 1 : 0));
}

Value SignInData::getNextSupplCost() const { return getSupplCost(data["supplTimes"].whole() + 1); }

Value SignInData::getGift(int number) const { return getSignInConf(getMonth())[std::to_string(number)]; }

int SignInData::getDoubleVipLevel(int number) const {
    const Value times = getGift(number)["vip"];
    // The index in the list is the VIP level: {1, 1, 2} gives 2, the first level whose factor is
    // above 1.
    for (std::size_t level = 0; level < times.size(); ++level)
        if (times.at(level).number() > 1) return static_cast<int>(level);
    return -1;
}

GiftState SignInData::getGiftState(int number) const {
    const Value signIn = data["signInRecord"][std::to_string(number)];
    // With 7 records and today open, gift 8 is Ready and gift 9 is Coming.
    if (!signIn) return canSignIn() && number == getSignInTimes() + 1 ? GiftState::Ready : GiftState::Coming;
    const int level = getDoubleVipLevel(number);
    const bool isOfToday = DateUtil::gameDay(signIn["time"].integer()) == DateUtil::gameDay(globle->loginTime);
    // The second share is open only on the game day of the sign-in itself, and a `mul` of 2 or
    // more means that it was had.
    if (!isOfToday || level < 0 || signIn["mul"].number() >= 2) return GiftState::Taken;
    return playerData->getVipLevel() >= level ? GiftState::ShareReady : GiftState::ShareLocked;
}

Value getSignInConf(int month) {
    const Value gifts = config("SignIn_reward_" + std::to_string(month));
    if (!gifts) trace("unable to get signInConf in month:", month);
    return gifts;
}

Value getSignInDespConf() { return config("SignIn_Content"); }
Value getSupplCost(int times) { return config("SignIn_Price")[std::to_string(times)]["diamond"]; }

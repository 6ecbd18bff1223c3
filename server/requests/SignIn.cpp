// The daily gifts: each sign-in of a month brings the next one of its calendar, whatever the date. Days that passed
// without one can be made up for, and players of some VIP level get a second share.

#include <chrono>

#include "server/Call.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"

namespace {

struct Calendar {
    // Counted, so that months can be compared.
    std::int64_t count;
    unsigned month, day;
    Value gifts;
};

// The game's, which turns some hours after midnight. A day more than gifts, as in a leap year, is like the one before.
Calendar calendarOf(const Call& call) {
    const std::chrono::days today{call.tables.gameDay(call.now)};
    const std::chrono::year_month_day date{std::chrono::sys_days{today}};
    const unsigned month{date.month()};
    const Value gifts = call.tables["SignIn_reward_" + std::to_string(month)];
    return {.count = int{date.year()} * 12 + std::int64_t{month},
            .month = month,
            .day = std::min(unsigned{date.day()}, static_cast<unsigned>(gifts.size())),
            .gifts = gifts};
}

// {month, supplTimes, signInRecord}
Value monthOf(const Call& call, const Calendar& calendar) {
    Value month = call.player.page("signIn", "month", calendar.count);
    if (!month.has("signInRecord")) {
        month.set("supplTimes", 0);
        month.set("signInRecord", Value::table());
    }
    return month;
}

class SignIns {
public:
    explicit SignIns(Call& call)
        : call_(call), calendar_(calendarOf(call)), month_(monthOf(call, calendar_)), record_(month_["signInRecord"]) {}

    std::size_t next() const { return record_.size() + 1; }
    bool isDoneToday() const { return call_.timesToday("signIn") > 0 || next() > calendar_.gifts.size(); }
    bool hasMissedDays() const { return next() + (isDoneToday() ? 0 : 1) <= calendar_.day; }

    void signIn() {
        require(!isDoneToday(), signedInToday);
        call_.player.daily().set("signIn", 1);
        give("signInReward");
    }

    void makeUp() {
        const std::int64_t times = month_["supplTimes"].integer() + 1;
        const Value price = call_.tables["SignIn_Price"][std::to_string(times)];
        require(hasMissedDays() && price, noSignInToMakeUp);
        call_.pay("diamond", price["diamond"].integer());
        month_.set("supplTimes", times);
        give("signReward");
    }

    // Of a gift that was taken below its VIP level, on the same day.
    void payShare(std::size_t number) {
        Value signIn = record_[std::to_string(number)];
        require(isOfToday(signIn), noSignInToMakeUp);
        require(signIn["mul"].integer() < 2, signInShareClaimed);
        const std::int64_t times = timesOf(number);
        require(times > 1, vipLevelTooLow);
        signIn.set("mul", times);
        call_.info.set("signReward", Value::table({{"vip", award(number, times - 1)}}));
    }

    void payOpenShare() {
        std::size_t number = 1;
        while (number < next() && !hasOpenShare(number)) ++number;
        require(number < next(), signInShareClaimed);
        payShare(number);
    }

    void tell() const {
        const Value last = record_[std::to_string(record_.size())]["time"];
        call_.info.set("signIn", Value::table({{"day", calendar_.day},
                                               {"tday", isDoneToday() ? Value(calendar_.day) : Value("")},
                                               {"signInRecord", record_},
                                               {"month", calendar_.month},
                                               {"supplTimes", month_["supplTimes"]},
                                               {"lastTime", last.integer()}}));
    }

private:
    bool isOfToday(const Value& signIn) const {
        return signIn && call_.tables.gameDay(signIn["time"].integer()) == call_.tables.gameDay(call_.now);
    }
    bool hasOpenShare(std::size_t number) const {
        const Value signIn = record_[std::to_string(number)];
        return isOfToday(signIn) && signIn["mul"].integer() < 2 && timesOf(number) > 1;
    }
    Value giftOf(std::size_t number) const { return calendar_.gifts[std::to_string(number)]; }
    // As often as the VIP level allows.
    std::int64_t timesOf(std::size_t number) const {
        return giftOf(number)["vip"].at(static_cast<std::size_t>(call_.player.vipLevel())).integer(1);
    }

    Value award(std::size_t number, std::int64_t times) {
        const Value gift = giftOf(number);
        return call_.award(gift["reward"].text(), gift["amount"].integer() * times);
    }
    void give(const char* told) {
        const std::size_t number = next();
        const std::int64_t times = timesOf(number);
        Value given = Value::table({{"base", award(number, 1)}});
        if (times > 1) given.set("vip", award(number, times - 1));
        record_.set(std::to_string(number), Value::table({{"time", call_.now}, {"mul", times}}));
        call_.info.set(told, given);
    }

    Call& call_;
    Calendar calendar_;
    Value month_, record_;
};

void tellSignIns(Call& call) { SignIns(call).tell(); }

void signIn(Call& call) {
    SignIns(call).signIn();
    tellSignIns(call);
}

// The next gift is bought for a missed day; of one that was taken today the second share is asked for.
void makeUpOrShare(Call& call) {
    SignIns signIns(call);
    const auto number = static_cast<std::size_t>(call.count(0));
    require(number <= signIns.next(), noSignInToMakeUp);
    if (number == signIns.next())
        signIns.makeUp();
    else
        signIns.payShare(number);
    signIns.tell();
}

void getShare(Call& call) {
    SignIns(call).payOpenShare();
    tellSignIns(call);
}

}  // namespace

Family signIns() {
    return {.requests = {{request::PLAYER_GET_SIGNIN_RECORD, tellSignIns},
                         {request::PLAYER_SIGNIN, signIn},
                         {request::PLAYER_SUPPL_SIGNIN, makeUpOrShare},
                         {request::PLAYER_GET_EXTRA_REWARD, getShare}},
            .tellState = tellSignIns};
}

// The daily gifts: a month of sign-ins, missed days, the shares of VIP levels, and the turn of the month.

#include <optional>

#include "app/network/ReplyCodes.h"
#include "server/WallClock.h"
#include "tests/server/ServerTest.h"

namespace {

using namespace request;

// The game's date, which turns at 5 o'clock.
std::tm dateOf(std::int64_t time) {
    // Five hours are taken off before the local date is read, so 4:59 on 1 February still gives 31
    // January.
    const std::time_t moved = time - 5 * 3600;
    std::tm date{};
    localtime_r(&moved, &date);
    return date;
}

class SignInTest : public ServerTest {
protected:
    // `tm_mon` counts from 0, so the loop stops on the first of January. The clock is moved before
    // the player registers, which makes this her first day.
    SignInTest() {
        // The first of a month with 31 days.
        while (dateOf(now).tm_mday != 1 || dateOf(now).tm_mon != 0) now += secondsADay;
        Caller(server.address()).registerAs("ada");
        has("diamond", 1000);
    }
    void has(const char* field, int amount) {
        // The first player to register on an empty server gets the number 10001.
        whileStopped([&](Documents& documents) { documents.open("player", "10001")["profile"].set(field, amount); });
        player.emplace(server.address());
        // Logging in refreshes `told`, so after `has` a test may read the month without another
        // request.
        told = player->logInAs("ada")["info"]["signIn"];
    }

    // Successful replies go through here to keep `told` current. `refusal` asks for the code alone
    // and leaves `told` as it was.
    Value ask(HttpAction action, const Value& parameters = Value::list()) {
        const Value info = player->info(action, parameters);
        told = info["signIn"];
        return info;
    }
    Value makeUp(int number) { return ask(PLAYER_SUPPL_SIGNIN, Value::list({number})); }
    std::int64_t refusal(int number) { return player->code(PLAYER_SUPPL_SIGNIN, Value::list({number})); }

    std::optional<Caller> player;
    // The state of the month in the last reply.
    Value told;
};

TEST_F(SignInTest, EachDayBringsTheNextGiftOnce) {
    EXPECT_FALSE(told["tday"].isNumber());
    const Value first = ask(PLAYER_SIGNIN);
    EXPECT_EQ(first["signInReward"]["base"]["itemId"].text(), "gold");
    EXPECT_EQ(first["gain"]["gold"], first["signInReward"]["base"]["amount"]);
    EXPECT_FALSE(first["signInReward"].has("vip"));
    EXPECT_TRUE(told["tday"].isNumber());
    EXPECT_EQ(told["signInRecord"]["1"]["time"].integer(), now);
    EXPECT_EQ(player->code(PLAYER_SIGNIN), signedInToday);

    // This is 4:59:59 on the next calendar day, still the game's first day.
    now = timeAt(wallClock(now).day + 1, 5) - 1;
    EXPECT_EQ(player->code(PLAYER_SIGNIN), signedInToday) << "the day lasts until 5 o'clock";
    now += 1;
    EXPECT_FALSE(player->info(PLAYER_FLUSHDATA)["signIn"]["tday"].isNumber());
    EXPECT_EQ(ask(PLAYER_SIGNIN)["signInReward"]["base"]["itemId"].text(), "stuff_009");
    EXPECT_EQ(told["signInRecord"].size(), 2u);
}

TEST_F(SignInTest, MissedDaysAreMadeUpForAtARisingPrice) {
    EXPECT_EQ(refusal(1), noSignInToMakeUp) << "today is not missed";
    // It is the fourth day: three are missed and today is still open. Gifts are handed out in
    // sequence, so number 2 has to wait for number 1.
    now += 3 * secondsADay;
    EXPECT_EQ(refusal(2), noSignInToMakeUp) << "not in this order";
    EXPECT_EQ(makeUp(1)["pay"]["diamond"].integer(), 20);
    EXPECT_EQ(makeUp(2)["pay"]["diamond"].integer(), 30);
    // Signing in takes the next free gift, number 3, although it is the fourth day. The day still
    // missing is then made up for with gift 4.
    ask(PLAYER_SIGNIN);
    EXPECT_EQ(makeUp(4)["signReward"]["base"]["itemId"].text(), "stuff_012");
    EXPECT_EQ(told["supplTimes"].integer(), 3);
    EXPECT_EQ(refusal(5), noSignInToMakeUp) << "four days, four gifts";

    now += 2 * secondsADay;
    has("diamond", 49);
    // Three days have been made up for this month, and the fourth costs more than 49 diamonds. The
    // refusal must leave the four recorded gifts unchanged.
    EXPECT_EQ(refusal(5), notEnoughDiamonds);
    EXPECT_EQ(ask(PLAYER_GET_SIGNIN_RECORD)["signIn"]["signInRecord"].size(), 4u);
}

TEST_F(SignInTest, AVipShareWaitsForItsLevelUntilTheDayEnds) {
    // The second gift is doubled from VIP 1 on, the first never.
    now += secondsADay;
    // This makes up for the first day, so that today's sign-in brings gift 2, the one with a VIP
    // share.
    makeUp(1);
    EXPECT_FALSE(ask(PLAYER_SIGNIN)["signInReward"].has("vip"));
    EXPECT_EQ(refusal(2), vipLevelTooLow);
    has("vipScore", 10);
    EXPECT_EQ(refusal(1), vipLevelTooLow);
    // Gift 2 itself was handed out at level 0. Asking for it again now pays the missing share
    // alone, hence no "base".
    const Value share = makeUp(2);
    EXPECT_EQ(share["signReward"]["vip"]["amount"].integer(), 20);
    EXPECT_EQ(share["gain"]["items"]["stuff_009"].integer(), 20);
    EXPECT_FALSE(share["signReward"].has("base"));
    EXPECT_EQ(refusal(2), signInShareClaimed);
    EXPECT_EQ(player->code(PLAYER_GET_EXTRA_REWARD), signInShareClaimed);

    // Players of the level get both at once.
    has("vipScore", 0);
    now += 6 * secondsADay;
    // On day 8 gifts 3 to 7 are still missing. Making up for these five lets today's sign-in bring
    // gift 8.
    for (int number = 3; number < 8; ++number) makeUp(number);
    ask(PLAYER_SIGNIN);
    has("vipScore", 10);
    EXPECT_EQ(ask(PLAYER_GET_EXTRA_REWARD)["signReward"]["vip"]["itemId"].text(), "gold");
    EXPECT_EQ(told["signInRecord"]["8"]["mul"].integer(), 2);
    EXPECT_EQ(refusal(8), signInShareClaimed);

    has("vipScore", 0);
    now += 8 * secondsADay;
    // Seven more days are made up for at rising prices, so the purse is filled first.
    has("diamond", 5000);
    for (int number = 9; number < 16; ++number) makeUp(number);
    ask(PLAYER_SIGNIN);
    now += secondsADay;
    has("vipScore", 10);
    EXPECT_EQ(refusal(16), noSignInToMakeUp) << "a day late";
    EXPECT_EQ(player->code(PLAYER_GET_EXTRA_REWARD), signInShareClaimed);
}

TEST_F(SignInTest, TheMonthTurnsWithTheGamesDay) {
    now += 30 * secondsADay;
    // Without one made-up day, the zero expected for `supplTimes` after the turn of the month
    // would prove nothing.
    makeUp(1);
    // 4:00 on 1 February still counts as 31 January; an hour later the new month begins with an
    // empty record.
    now = timeAt(wallClock(now).day + 1, 4);
    EXPECT_EQ(ask(PLAYER_GET_SIGNIN_RECORD)["signIn"]["day"].integer(), 31);
    now += 3600;
    ask(PLAYER_GET_SIGNIN_RECORD);
    EXPECT_EQ(told["month"].integer(), 2);
    EXPECT_EQ(told["day"].integer(), 1);
    EXPECT_EQ(told["supplTimes"].integer(), 0);
    EXPECT_TRUE(told["signInRecord"].isTable() && told["signInRecord"].empty());
}

}  // namespace

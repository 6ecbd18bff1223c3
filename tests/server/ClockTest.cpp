// What happens by the clock, also when the clock is wrong for a while.

#include <optional>

#include "app/network/ReplyCodes.h"
#include "tests/server/ServerTest.h"

namespace {

// Moves the game's clock forwards and backwards and counts what the server still gives, to show
// that rewards, stamina and noted places go by the present day and not by the latest time ever
// seen. Most tests change now, ask as a player and compare the answers. Records and rankings are
// edited only while the server is stopped, and after that a new Caller has to log in before
// anything more can be asked.
constexpr std::int64_t hour = 3600, day = 24 * hour, year = 365 * day;

class ClockTest : public ServerTest {
protected:
    ClockTest() { ada->registerAs("ada"); }

    std::int64_t stamina() { return ada->info(request::PLAYER_SYNC_DATA)["player"]["strength"].integer(); }
    // The rewards of today that are still to be had.
    int takeRewards() {
        // The answer is dropped. The request is there so that the server has met the player at the
        // present time before the first claim.
        stamina();
        int taken = 0;
        while (ada->code(request::GET_REWARD_DIAMOND_DOWNLOAD, Value::list({1})) == success) ++taken;
        return taken;
    }
    template <class Work>
    void rank(Work&& work) {
        // Rankings works on the server's own database, so the server stands still meanwhile. The
        // old connection is of no use afterwards, hence the new Caller below.
        whileStopped([&](Documents& documents) {
            Rankings rankings(documents.database());
            work(rankings);
        });
        ada.emplace(server.address());
        ada->logInAs("ada");
    }
    std::int64_t yesterday() {
        std::int64_t place = 0;
        // A request at the present time has to come first, since the place is then read from the
        // database of a stopped server.
        stamina();
        rank([&](Rankings& rankings) { place = rankings.find("clock", "10001").yesterday; });
        return place;
    }

    std::optional<Caller> ada{server.address()};
};

TEST_F(ClockTest, staminaRecoversAfterTheClockWasAhead) {
    ada->info(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", Value::table()}));
    const std::int64_t before = stamina();
    now += year;
    EXPECT_GT(stamina(), before);
    now -= year;
    // Stamina is spent again after the year ahead, so that there is something to recover. A server
    // that kept the later time as its last count would add nothing for the next hour.
    ada->info(request::STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", Value::table()}));
    const std::int64_t left = stamina();
    now += hour;
    EXPECT_GT(stamina(), left);
}

TEST_F(ClockTest, aDayCountsOnce) {
    const int daily = takeRewards();
    ASSERT_GT(daily, 0);
    now -= day;
    EXPECT_EQ(takeRewards(), 0) << "yesterday again";
    now += day;
    EXPECT_EQ(takeRewards(), 0) << "today again";
    now += day;
    EXPECT_EQ(takeRewards(), daily) << "tomorrow";
    // With D as the first day, the claims fall on D, D-1, D, D+1, D+366, D+1 and D+2. Having paid
    // on D+366 must not block D+2.
    now += year;
    EXPECT_EQ(takeRewards(), daily) << "the clock is wrong";
    now -= year;
    EXPECT_EQ(takeRewards(), 0) << "and right again";
    now += day;
    EXPECT_EQ(takeRewards(), daily) << "the next day does not wait for a year";
}

// Whatever the clock shows for one visit or for a week, at the end as much was given as beside a right one.
TEST_F(ClockTest, aWrongClockGivesNothingTwiceAndTakesNothing) {
    // Packs three counts into one number: a diamond reward is 1, a sign-in 100, a wheel 10000.
    // Each life ends nine days after it began, whatever the error: with days at 7 the first loop
    // moves seven days and the last one two. That makes the sums comparable.
    const auto liveOn = [&](std::int64_t wrongBy, int days) {
        static int players = 0;
        const std::string name = "player" + std::to_string(++players);
        whileStopped([](Documents&) {});
        Caller caller(server.address());
        caller.registerAs(name);
        int given = 0;
        const auto visit = [&] {
            caller.logInAs(name);
            while (caller.code(request::GET_REWARD_DIAMOND_DOWNLOAD, Value::list({1})) == success) ++given;
            if (caller.code(request::PLAYER_SIGNIN) == success) given += 100;
            if (caller.code(request::ACTIVITY_WHEEL_GET_AWARDS) == success) given += 10000;
        };
        visit();
        now += wrongBy;
        for (int i = 0; i < days; ++i, now += day) visit();
        visit();
        now -= wrongBy;
        visit();
        for (int i = days; i < 9; ++i) now += day, visit();
        return given;
    };
    const int right = liveOn(0, 0);
    ASSERT_GT(right, 70000);
    for (const std::int64_t wrongBy : {-30 * year, -30 * day, -day, day, 30 * year})
        EXPECT_EQ(liveOn(wrongBy, 0), right) << "for a visit, by days: " << wrongBy / day;
    for (const std::int64_t wrongBy : {-30 * year, -30 * day, day, 30 * year})
        EXPECT_EQ(liveOn(wrongBy, 7), right) << "for a week, by days: " << wrongBy / day;
}

TEST_F(ClockTest, whatAnEarlierVersionHasGivenIsNotGivenAgain) {
    const auto claimLevel = [&] {
        const Value events = ada->info(request::ACTIVITY_SEARCHACTIVITYS)["activity"];
        return ada->code(request::ACTIVITY_LEVEL_GET_AWARDS, Value::list({events["giftForLevel"]["config"]["uid"], 1}));
    };
    whileStopped([](Documents& documents) { documents.open("player", "10001")["profile"].set("expAll", 60000); });
    ada.emplace(server.address());
    ada->logInAs("ada");
    ASSERT_EQ(claimLevel(), success);
    ASSERT_GT(takeRewards(), 0);
    whileStopped([](Documents& documents) {
        Value player = documents.open("player", "10001"), events = player["events"];
        player.set("day", player["daily"]["day"]);
        player["daily"].erase("day");
        // Copied before the old key is erased, or there would be nothing left to copy. Changes to
        // events reach the saved record, of which it is a part.
        events.set("giftForLevel-20833", events["giftForLevel"]);
        events.erase("giftForLevel");
    });
    ada.emplace(server.address());
    ada->logInAs("ada");
    EXPECT_EQ(takeRewards(), 0);
    EXPECT_EQ(claimLevel(), goodsBought);
}

TEST_F(ClockTest, placesAreNotedWhenTheDayBeginsAlsoWhileNobodyPlays) {
    rank([](Rankings& rankings) {
        rankings.set("clock", "10001", 5);
        rankings.set("clock", "10002", 9);
    });
    // Noon and 16 hours is four in the morning, two hours more is six, and the place is noted in
    // between. Scores of 5 and 9 put 10001 second.
    now += 16 * hour;
    EXPECT_EQ(yesterday(), 0) << "four in the morning";
    now += 2 * hour;
    EXPECT_EQ(yesterday(), 2);

    rank([](Rankings& rankings) { rankings.set("clock", "10001", 10); });
    EXPECT_EQ(yesterday(), 2) << "once a day";
    now += year;
    EXPECT_EQ(yesterday(), 1);
    now -= year;
    // A score of 1 falls behind 9 again. The 2 expected a day later therefore needs a new note, as
    // the one from the year ahead says 1.
    rank([](Rankings& rankings) { rankings.set("clock", "10001", 1); });
    now += day;
    EXPECT_EQ(yesterday(), 2) << "after the clock was wrong";
}

}  // namespace

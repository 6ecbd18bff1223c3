/*
 * Drives PlayerManager by posting the timer notifications by hand and looks at what it changes in
 * the player's data and what it asks the server for. No server answers here: requests are counted
 * in the log, and the replies that matter are posted by the test. The time is globle->loginTime,
 * which each NOTI_TIMER moves on by one second.
 */
#include "app/scenes/MainScene/PlayerManager.h"

#include "app/data/ConfigFile.h"
#include "app/data/PlayerData.h"
#include "app/util/Common.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "app/util/Scheduler.h"
#include "core/Json.h"
#include "tests/app/RunningGame.h"

namespace {

// One point of stamina in 360 seconds, up to 61 at team level 1.
class PlayerManagerTest : public RunningGame {
protected:
    // Saved and loaded again through the game's own configuration file, so the manager finds its
    // tables the way it does in the game.
    PlayerManagerTest() {
        const auto settings = readJsonFile("server/settings.en.json");
        saveConfig(settings);
        loadConfig();
    }
    void tell(double strength, std::int64_t since) {
        // Puts the clock back to now, because the tick of the case before has moved it.
        globle->loginTime = now;
        notifications.post(
            NOTI_DATA_UPDATE,
            Value::table(
                {{"info",
                  Value::table({{"player", Value::table({{"strength", strength}, {"lastStrengthTime", since}})}})}}));
    }
    static void tellEverything() {
        // With both the player and the heroes in it, this passes for the full answer that ends the
        // asking for a new day.
        notifications.post(NOTI_DATA_UPDATE, parseJson(R"({"info": {"player": {"id": 1}, "heros": {}}})"));
    }

    static constexpr std::int64_t now = 1'800'000'010;
    PlayerManager manager;
};

TEST_F(PlayerManagerTest, StaminaRecoversInWholeIntervals) {
    const double most = playerData->getMaxStrength();
    ASSERT_GT(most, 20);
    // The clock stands at now + 1 when the manager looks, hence 358 and not 359 for a wait not yet
    // over. 1260 seconds hold three intervals of 360 with 180 left, so the counting goes on from
    // 180 before now. At or above the cap nothing is saved up, and counting restarts at the tick,
    // now + 1.
    struct {
        const char* what;
        double strength;
        std::int64_t passed;
        double after;
        std::int64_t countedFrom;
    } const cases[] = {
        {"an interval must have passed whole", 10, 358, 10, -358},
        {"then the part begun counts on", 10, 360, 11, 0},
        {"a clock that jumps brings all at once", 10, 1260, 13, -180},
        {"no further than the cap", most - 1, 1800, most, 1},
        {"what was bought above it stays", most + 50, 1800, most + 50, 1},
    };
    for (const auto& [what, strength, passed, after, countedFrom] : cases) {
        tell(strength, now - passed);
        notifications.post(NOTI_TIMER);
        EXPECT_EQ(playerData->getStrength(), after) << what;
        EXPECT_EQ(playerData->getLastStrengthRecoverTime(), now + countedFrom) << what;
    }
}

TEST_F(PlayerManagerTest, SkillPointsWaitForTheServersWord) {
    globle->loginTime = now;
    notifications.post(NOTI_TIMER);
    // Before a reply has told a count, the timer must not invent one.
    EXPECT_EQ(playerData->getSkillPoint(), 0);
}

TEST_F(PlayerManagerTest, AsksTheServerOnlyForPlayersInTheGame) {
    const auto ask = [&] {
        log.lines.clear();
        for (const auto& period : {NOTI_TIMER_40S, NOTI_TIMER_300S}) notifications.post(period);
        return log.count("request\t");
    };
    // Nobody is logged in, so neither timer asks.
    EXPECT_EQ(ask(), 0);
    globle->hasLogin = true;
    EXPECT_EQ(ask(), 2);
    globle->runtimeCache.inFight = true;
    // A fight silences one of the two requests and not the other.
    EXPECT_EQ(ask(), 1);
}

TEST_F(PlayerManagerTest, AsksForTheNewDayUntilItIsThere) {
    // How often the new day is asked for in so many seconds.
    const auto asks = [&](int seconds) {
        log.lines.clear();
        for (int i = 0; i < seconds; ++i) notifications.post(NOTI_TIMER);
        return log.count("request\tplayer_flushData");
    };
    globle->hasLogin = true;
    // The game's day turns at five in the morning, and the clock starts ten seconds short of it.
    globle->loginTime = DateUtil::midnight({2027, 1, 15}) + 5 * 3600 - 10;
    tellEverything();
    // The tenth tick reaches five o'clock exactly and still asks nothing; the eleventh does.
    EXPECT_EQ(asks(10), 0) << "the server may be a part of a second behind";
    EXPECT_EQ(asks(1), 1);
    // Without an answer the request is repeated, but far from every second.
    EXPECT_EQ(asks(22), 2) << "nobody has answered";
    tellEverything();
    EXPECT_EQ(asks(60), 0);
    // The machine slept over the turn of the day, and a reply has put the clock right.
    globle->loginTime += 86400;
    EXPECT_EQ(asks(1), 1);
}

TEST_F(PlayerManagerTest, AsksForTheEventsOfANewDayOnce) {
    globle->hasLogin = true;
    // The seven seconds below run across five o'clock, and the seconds after it must not ask
    // again. The scheduler makes the timer notifications itself here.
    globle->loginTime = DateUtil::midnight({2027, 1, 15}) + 5 * 3600 - 3;
    tellEverything();
    scheduler->startTimer();
    log.lines.clear();
    for (int second = 0; second < 7; ++second) director.advance(1);
    EXPECT_EQ(log.count("request\tactivity_searchActivitys"), 1);
}

}  // namespace

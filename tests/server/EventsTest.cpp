// Events of limited time: when they are held, what they count, and that each reward is given once.

#include <map>
#include <set>

#include "app/network/ReplyCodes.h"
#include "platform/host/HostProofs.h"
#include "server/WallClock.h"
#include "tests/TimeZone.h"
#include "tests/server/ServerTest.h"

namespace {

// Follows events through the calendar, from the day they open to the second they close, and checks
// that a reward is given for what was reached, and only once. The constructor sets the clock to
// noon on the first day of a round of 28 and registers Ada, so nextDay(3) leads to day 4. A test
// that edits records stops the server and therefore goes on with a new Caller instead of player.
// Some tests change the time zone, since the game's day begins in the morning by the local clock.
class EventsTest : public ServerTest {
protected:
    EventsTest() : player(server.address()) {
        now = timeAt(wallClock(now).day / 28 * 28, 12);
        playerId = player.registerAs("Ada")["player"]["id"].text();
    }
    void nextDay(int days = 1) {
        now += days * secondsADay;
        // Logging in belongs to the new day, because some events count log-ins.
        player.logInAs("Ada");
    }
    void buyDiamonds(const std::string& order, const std::string& product) {
        // The buyer is the one named by playerId, not the one who sends the order. A test can thus
        // buy for somebody else by changing playerId. The proof covers the order and this text, so
        // both have to be the same as in the request.
        const std::string passThrough = "1$" + playerId + "$1005$" + product;
        ASSERT_EQ(
            player.code(request::PUBLISHER_ORDER, Value::list({order, passThrough, orderProof(order, passThrough)})),
            200);
    }
    Value told(std::string_view event) { return player.info(request::ACTIVITY_SEARCHACTIVITYS)["activity"][event]; }

    Caller player;
    std::string playerId;
};

TEST_F(EventsTest, TheyComeAndGoByTheCalendar) {
    std::string seen;
    for (int day = 1; day <= 30; ++day, nextDay()) {
        const Value login = told("loginGiveSoul");
        if (login) {
            // Goes back to the first day of the round and from there to five in the morning of day
            // 8, less one second. On day 30 that is one day back, as 29 % 28 is 1.
            EXPECT_EQ(login["config"]["endTime"].integer(), timeAt(wallClock(now).day - (day - 1) % 28 + 7, 5) - 1);
        }
        seen += login ? 'x' : '.';
    }
    // Seven days with the event, 21 without, and two of the next round.
    EXPECT_EQ(seen, "xxxxxxx.....................xx");
    EXPECT_FALSE(told("giftForLevel")) << "for newcomers only";
    Caller newcomer(server.address());
    newcomer.registerAs("Bea");
    EXPECT_TRUE(newcomer.info(request::ACTIVITY_SEARCHACTIVITYS)["activity"]["giftForLevel"]);
}

TEST_F(EventsTest, ARewardIsGivenOnceAndOnlyForWhatWasReached) {
    nextDay();
    const Value event = told("loginGiveSoul");
    EXPECT_EQ(event["logintimes"].integer(), 2);
    EXPECT_EQ(event["pointer"].integer(), 1);
    const std::string uid = event["config"]["uid"].text();
    // The second reward is taken before the first, which stays available.
    const Value gained = player.info(request::ACTIVITY_LOGIN_GET_AWARD, Value::list({uid, 2}));
    EXPECT_EQ(gained["activity"]["loginGiveSoul"]["gainawards"].size(), 2u);
    EXPECT_EQ(gained["gain"]["items"]["stuff_010"].integer(), 5);

    // The second reward again, one not reached yet, one that does not exist, a foreign uid, a
    // negative number and nothing at all. None of these may use up the first reward, which is
    // claimed right after.
    const Value refused[] = {Value::list({uid, 2}),  Value::list({uid, 3}),
                             Value::list({uid, 99}), Value::list({"loginGiveSoul-1", 1}),
                             Value::list({uid, -1}), Value::list()};
    for (const Value& parameters : refused)
        EXPECT_NE(player.code(request::ACTIVITY_LOGIN_GET_AWARD, parameters), 200) << toJson(parameters);
    EXPECT_EQ(player.code(request::ACTIVITY_LOGIN_GET_AWARD, Value::list({uid, 1})), 200);
    EXPECT_EQ(told("loginGiveSoul")["pointer"].integer(), 0);

    // From day 2 to day 2 of the next round. The log-ins start from 1, and the uid of the old
    // round no longer opens anything.
    nextDay(28);
    EXPECT_EQ(told("loginGiveSoul")["logintimes"].integer(), 1) << "the next round begins anew";
    EXPECT_EQ(player.code(request::ACTIVITY_LOGIN_GET_AWARD, Value::list({uid, 3})), 1131);
}

TEST_F(EventsTest, TheLogInCountsTheNewDay) {
    now += secondsADay;
    // nextDay is not used here, because the answer to the log-in itself is what has to show the 2.
    EXPECT_EQ(player.logInAs("Ada")["info"]["activity"]["loginGiveSoul"]["logintimes"].integer(), 2);
}

TEST_F(EventsTest, OnANewcomersGearDayEveryEliteChapterDropsItTwice) {
    nextDay(3);
    const std::vector<std::string> chapters{"01", "02", "03", "04", "05", "06", "07", "08", "09", "10", "11", "12"};
    whileStopped([&](Documents& documents) {
        // All chapters are marked as beaten in both kinds, with enough experience to fight there.
        // Otherwise the elite stages could not be asked for their loot.
        Value record = documents.open("player", playerId), stages = Value::table();
        for (const std::string& chapter : chapters)
            for (const char* kind : {"stageN_", "stageL_"})
                stages.set(kind + chapter + "_01", Value::table({{"result", 3}}));
        record.set("stages", stages);
        record["profile"].set("expAll", 400000);
    });
    Caller ada(server.address());
    ada.logInAs("Ada");
    for (const std::string& chapter : chapters) {
        const Value fight = Value::list({"stageL_" + chapter + "_01", Value::table()});
        std::map<std::string, int> dropped;
        // A thing that drops twice is listed twice, so counting ids gives the amounts.
        for (const Value& thing : ada.info(request::STAGE_ELITE_GET_AWARD, fight)["loot"].rows())
            ++dropped[thing.text()];
        for (const auto& [id, count] : dropped) {
            // Whatever is neither soul nor stuff counts as gear, and only that is doubled.
            const bool isGear = !id.starts_with("soul_") && !id.starts_with("stuff_");
            EXPECT_EQ(count, isGear ? 2 : 1) << id;
        }
    }
}

// The event goes on until five.
TEST_F(EventsTest, DiamondsBoughtInTheLastNightCountForTheLastDay) {
    nextDay(8);
    // Two in the morning of day 9 still belongs to day 8 of the game, which is the fifth and last
    // day of an event that began on day 4. So the purchase is noted under 5 and can be rewarded.
    now = timeAt(wallClock(now).day, 2);
    buyDiamonds("a", "theatre.card.small");
    const Value event = told("fixedCost");
    EXPECT_EQ(toJson(event["record"]), R"({"1":0,"2":0,"3":0,"4":0,"5":1})");
    EXPECT_GE(event["dayCost"].integer(), 60);
    EXPECT_EQ(event["config"]["awards"]["5"]["time"].integer(), timeAt(wallClock(now).day, 0));
    EXPECT_EQ(player.code(request::ACTIVITY_FIXED_GET_AWARDS, Value::list({event["config"]["uid"], 5})), 200);
}

// In New York the clocks jump from two to three, so that the game's day begins when they show six.
TEST_F(EventsTest, OneFollowsTheOtherWhenSummerTimeBegins) {
    const TimeZone newYork("EST5EDT,M3.2.0,M11.1.0");
    // The fourth day of its round: 20891 is 746 * 28 + 3. With an hour left out, the clock shows
    // five only four hours after midnight, and the one event gives way to the other at six. There
    // must be no gap and no overlap.
    now = timeAt(20891, 5);
    EXPECT_TRUE(told("timeCaveAll"));
    EXPECT_FALSE(told("fixedCost"));
    now = timeAt(20891, 6);
    EXPECT_FALSE(told("timeCaveAll"));
    EXPECT_TRUE(told("fixedCost"));
}

// There they go back on the third of its four days.
TEST_F(EventsTest, TheShopsSellForLessUntilTheSaleIsOver) {
    const TimeZone newYork("EST5EDT,M3.2.0,M11.1.0");
    // Day 20 of the round, a minute before the sale ends. Four times 24 hours from its start would
    // already be over at four by this clock, but the sale has to last until five.
    now = timeAt(21131, 5) - 60;
    EXPECT_EQ(told("shopDiscount")["shops"]["shopB"]["discount"].integer(), 8);
    now += 60;
    EXPECT_FALSE(told("shopDiscount"));
}

// In New York this one takes an hour more than its five days.
TEST_F(EventsTest, NobodyGainsADayInARankingWhenSummerTimeEnds) {
    const TimeZone newYork("EST5EDT,M3.2.0,M11.1.0");
    now = timeAt(21130, 12);
    whileStopped([&](Documents& documents) { documents.open("player", playerId)["profile"].set("expAll", 1000); });
    Caller ada(server.address());
    ada.logInAs("Ada");
    // Ada has opened no box, so the best score is that of a resident.
    const auto best = [&] { return ada.info(request::ACTIVITY_BOXRANK_GET_RANK)["rank"]["0"]["diamond"].integer(); };
    const std::int64_t atNoon = best();
    EXPECT_GT(atNoon, 0);
    // Five days and 59 minutes after the start. Counting in steps of 24 hours would make this a
    // sixth day and raise the residents' scores.
    now = timeAt(21131, 5) - 60;
    EXPECT_EQ(best(), atNoon);
}

TEST_F(EventsTest, OfEqualsTheHigherVipLevelTakesTheBetterPrize) {
    nextDay(7);
    Caller bea(server.address());
    // From here on playerId is Bea's, so that buyDiamonds pays for her, and ada keeps the first id
    // for comparison.
    const std::string ada = std::exchange(playerId, bea.registerAs("Bea")["player"]["id"].text());
    const Value wheel = Value::list({told("goldWheel")["config"]["uid"]});
    for (Caller* caller : {&player, &bea}) caller->info(request::ACTIVITY_GOLDWHEEL_RUNONE, wheel);
    const auto first = [&] { return told("goldWheelRank")["rankList"]["0"]; };
    // Both have turned once. With equal score and level the one who registered first leads, until
    // the purchase lifts Bea to VIP level 3.
    EXPECT_EQ(first()["id"].text(), ada);
    buyDiamonds("a", "theatre.card.small");
    EXPECT_EQ(first()["id"].text(), playerId);
    EXPECT_EQ(first()["vipLevel"].integer(), 3) << "by which clients sort";
    nextDay(7);
    const Value ranking = Value::list({told("goldWheelRank")["uid"]});
    bea.logInAs("Bea");
    EXPECT_EQ(bea.info(request::ACTIVITY_GOLDWHEEL_GETRANKAWARDS, ranking)["gain"]["items"]["soul_2204"].integer(), 20);
    playerId = ada;
    // Ada buys her way past Bea only after Bea has taken the first prize, so she gets the second
    // one, 10 and not 20.
    buyDiamonds("b", "theatre.card.large");
    EXPECT_EQ(player.info(request::ACTIVITY_GOLDWHEEL_GETRANKAWARDS, ranking)["gain"]["items"]["soul_2204"].integer(),
              10)
        << "the first prize is taken";
}

TEST_F(EventsTest, ARankingKeepsItsPeopleAndItsPrizeInAnotherTimeZone) {
    const std::int64_t day = wallClock(now).day + 14;
    const TimeZone town("UTC");
    // The day was counted before the zone changed and is set again in UTC, so that it is still day
    // 15 of the round there.
    now = timeAt(day, 12);
    buyDiamonds("a", "theatre.card.large");
    // So that she has neighbours.
    whileStopped([&](Documents& documents) { documents.open("player", playerId)["profile"].set("expAll", 1000); });
    Caller ada(server.address());
    ada.logInAs("Ada");
    // The first box is free, so the second one is what brings her a score.
    for (int i = 0; i < 2; ++i) ada.info(request::BOX_GOLDEN_TREASURE);
    const auto people = [&] {
        std::set<std::string> ids;
        for (const Value& one : ada.info(request::ACTIVITY_BOXRANK_GET_RANK)["rank"].rows())
            ids.insert(one["id"].text());
        return ids;
    };
    const std::set<std::string> before = people();
    EXPECT_GT(before.size(), 20u);
    now += secondsADay;
    // Noon in UTC is four in the morning in the first zone, before the game's day begins, and
    // midnight of the next date in the second. Neither may change who is in the ranking.
    for (const char* zone : {"PST8", "NZST-12"}) {
        TimeZone::moveTo(zone);
        EXPECT_EQ(people(), before) << zone;
    }
    // Counted in the zone set last, where it is already day 17, this is noon of day 21. Moving
    // west makes it four in the afternoon of day 20, when the ranking is over as well but the
    // prize is taken.
    now = timeAt(wallClock(now).day + 4, 12);
    EXPECT_EQ(ada.code(request::ACTIVITY_BOXRANK_GET_AWARD), 200);
    TimeZone::moveTo("PST8");
    EXPECT_EQ(ada.code(request::ACTIVITY_BOXRANK_GET_AWARD), goodsBought);
    now += 4 * secondsADay;
    for (const Value& mail : ada.info(request::MAIL_GETALLMAILS)["mails"].rows())
        EXPECT_NE(mail["name"].text(), "ranking") << "a second prize";
}

TEST_F(EventsTest, ARewardWithinReachIsToldAtOnceAndOnce) {
    nextDay(3);
    buyDiamonds("a", "theatre.card.small");
    // The purchase on day 4 brought the first reward of this event within reach, and the next
    // answer of any kind carries the news.
    EXPECT_EQ(player.info(request::PLAYER_SYNC_DATA)["activity"]["fixedCost"]["pointer"].integer(), 1);
    nextDay(14);
    buyDiamonds("b", "theatre.card.large");
    EXPECT_FALSE(player.info(request::BOX_GOLDEN_TREASURE)["activity"]) << "the first one is free";
    EXPECT_EQ(player.info(request::BOX_GOLDEN_TREASURE)["activity"]["cumulateExpense"]["pointer"].integer(), 1);
    // The pointer was told with the second box, so the next answer is silent about it.
    EXPECT_FALSE(player.info(request::PLAYER_SYNC_DATA)["activity"]);
}

}  // namespace

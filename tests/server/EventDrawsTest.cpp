// Wheels, cards, digs, rankings, sales and invitations: what is paid is taken, what is drawn is given, once.

#include <algorithm>
#include <tuple>

#include "app/network/ReplyCodes.h"
#include "server/WallClock.h"
#include "tests/server/ServerTest.h"

namespace {

// Takes part in events that depend on the day within a round of 28 and compares what is paid,
// drawn and given with what the event had announced. A test first calls begin, which sets the day,
// registers Ada and makes her rich while the server is stopped; goTo then moves on to later days.
// Other players have to be connected after begin, since it restarts the server. Most events are
// read through told, and their uid is handed back with each draw or claim.
class EventDrawsTest : public ServerTest {
protected:
    // Noon on this day of the round of 28.
    void goTo(int dayOfRound) { now = timeAt(wallClock(now).day / 28 * 28 + dayOfRound - 1, 12); }

    // A rich player of that day.
    void begin(int dayOfRound) {
        goTo(dayOfRound);
        const std::string id = ada->registerAs("Ada")["player"]["id"].text();
        whileStopped([&](Documents& documents) {
            Value profile = documents.open("player", id)["profile"];
            for (const char* currency : {"gold", "diamond"}) profile.set(currency, 10'000'000);
            // Residents move in when there is somebody to meet.
            profile.set("expAll", 1000);
        });
        // The first connection belonged to the server before its restart, so a new one takes its
        // place.
        ada.emplace(server.address()).logInAs("Ada");
    }
    Value told(HttpAction action, const char* event, const Value& parameters = Value::list()) {
        return ada->info(action, parameters)["activity"][event];
    }

    std::optional<Caller> ada{server.address()};
};

TEST_F(EventDrawsTest, AWheelGivesWhatLiesWhereItStops) {
    begin(8);
    const Value wheel = told(request::ACTIVITY_GOLDWHEEL_GET_MAININFO, "goldWheel");
    ASSERT_EQ(wheel["wheelAwards"].size(), 12u);
    // The uid names this holding of the event and goes with each turn.
    const Value uid = Value::list({wheel["config"]["uid"]});
    const std::int64_t price = wheel["config"]["payPrice"].integer();

    std::int64_t luck = 0;
    for (int i = 0; i < 40; ++i) {
        const Value reply = ada->info(request::ACTIVITY_GOLDWHEEL_RUNONE, uid), turned = reply["activity"]["goldWheel"];
        // randKey is the slot where the wheel stopped. It is looked up in the list told before the
        // first turn, so the prizes must not change in the meantime.
        const Value prize = wheel["wheelAwards"][turned["randKey"].text()], gained = turned["gainawards"]["0"];
        EXPECT_EQ(gained["itemId"].text(), prize["itemId"].text());
        EXPECT_EQ(reply["pay"]["gold"].integer(), i == 0 ? 0 : price) << "the first one is free";
        // Luck comes from two sides: each prize brings a luckValue, and a prize that is itself
        // luck adds its amount. The server's total has to match this sum after every turn.
        luck += gained["luckValue"].integer();
        if (gained["itemId"].sameId("goldLuck")) luck += gained["amount"].integer();
        EXPECT_EQ(turned["goldLuck"].integer(), luck);
        EXPECT_GE(luck, 0);
    }
    const Value ten = told(request::ACTIVITY_GOLDWHEEL_RUNTEN, "goldWheel", uid);
    EXPECT_EQ(ten["gainawards"].size(), 10u);
    // Forty single turns and these ten.
    EXPECT_EQ(ten["useTimes"].integer(), 50);
    // Asking for all awards pays out the whole luck that had been gathered.
    EXPECT_EQ(told(request::ACTIVITY_GOLDWHEEL_GETALLAWARDS, "goldWheel", uid)["gain"]["goldLuck"].integer(),
              ten["goldLuck"].integer());
    goTo(15);
    // The wheel is held from day 8 to the morning of day 15, and goTo arrives at noon.
    EXPECT_EQ(ada->code(request::ACTIVITY_GOLDWHEEL_RUNONE, uid), eventOver) << "over since the morning";
}

TEST_F(EventDrawsTest, PrizesStayUntilTheyAreRenewed) {
    begin(8);
    // Compared as text, so that a difference in any slot or amount shows.
    const auto prizes = [](const Value& wheel) { return toJson(wheel["wheelAwards"]); };
    const Value first = told(request::ACTIVITY_GOLDWHEEL_GET_MAININFO, "goldWheel");
    const Value uid = Value::list({first["config"]["uid"]});
    // Prizes last four hours, 14400 seconds. One second earlier the request for new ones changes
    // nothing.
    now += 14400 - 1;
    EXPECT_EQ(prizes(told(request::ACTIVITY_GOLDWHEEL_AUTOREFRESH, "goldWheel", uid)), prizes(first));
    // The time is up now, but a turn does not renew the prizes by itself. It has to come before
    // the refresh below, which replaces them and notes the present time.
    now += 1;
    // What turns is what the player sees.
    EXPECT_EQ(prizes(told(request::ACTIVITY_GOLDWHEEL_RUNONE, "goldWheel", uid)), prizes(first));
    const Value second = told(request::ACTIVITY_GOLDWHEEL_AUTOREFRESH, "goldWheel", uid);
    EXPECT_NE(prizes(second), prizes(first));
    EXPECT_EQ(second["autoRefTime"].integer(), now);
    // Paid for with 5000 gold, this renews at once without waiting for the four hours, and it is
    // counted in refTimes.
    const Value bought = ada->info(request::ACTIVITY_GOLDWHEEL_REFRESHAWARDS, uid);
    EXPECT_EQ(bought["pay"]["gold"].integer(), 5000);
    EXPECT_EQ(bought["activity"]["goldWheel"]["refTimes"].integer(), 1);
    EXPECT_NE(prizes(bought["activity"]["goldWheel"]), prizes(second));
}

TEST_F(EventDrawsTest, ARankingPaysOnceItIsOverAndByMailWhoeverStaysAway) {
    begin(8);
    Caller bob(server.address());
    bob.registerAs("Bob");
    const Value uid = Value::list({told(request::ACTIVITY_GOLDWHEEL_GET_MAININFO, "goldWheel")["config"]["uid"]});
    // Fifty times ten turns give a score of 500, which leaves the first place to Ada. Bob's single
    // turn is enough to be in the ranking.
    for (int i = 0; i < 50; ++i) ada->info(request::ACTIVITY_GOLDWHEEL_RUNTEN, uid);
    bob.info(request::ACTIVITY_GOLDWHEEL_RUNONE, uid);

    const auto ranking = [&] { return told(request::ACTIVITY_SEARCHACTIVITYS, "goldWheelRank"); };
    // The ranking has a uid of its own, different from the one used for turning the wheel.
    const Value rankUid = Value::list({ranking()["uid"]});
    EXPECT_EQ(ranking()["myScore"].integer(), 500);
    EXPECT_EQ(ranking()["rankList"]["0"]["name"].text(), "Newcomer") << "who has chosen no name yet";
    EXPECT_GT(ranking()["rankList"].size(), 20u) << "residents take part";
    const auto shownPlace = [](const Value& one) {
        // Score and VIP level are negated so that larger ones come first in ascending order; the
        // smaller id decides last. With 500 points each, level 3 gives (-500, -3, id) and stands
        // before level 0 with (-500, 0, id).
        return std::tuple(-one["score"].integer(), -one["vipLevel"].integer(), one["id"].integer());
    };
    const std::vector<Value> list = ranking()["rankList"].rows();
    EXPECT_TRUE(std::ranges::is_sorted(list, {}, shownPlace)) << "players are paid for the place that they see";
    EXPECT_EQ(ada->code(request::ACTIVITY_GOLDWHEEL_GETRANKAWARDS, rankUid), nothingToClaim) << "the wheel still turns";

    goTo(15);
    ada->logInAs("Ada");
    // The pointer tells that a prize is waiting, and falls back to 0 once it is taken.
    EXPECT_EQ(ranking()["awardsPointer"].integer(), 1);
    const Value prize = ada->info(request::ACTIVITY_GOLDWHEEL_GETRANKAWARDS, rankUid);
    EXPECT_EQ(prize["gain"]["gold"].integer(), 500'000) << "the first place";
    EXPECT_EQ(prize["activity"]["goldWheel"]["gainawards"].size(), 3u);
    EXPECT_EQ(prize["activity"]["goldWheelRank"]["awardsPointer"].integer(), 0);
    EXPECT_EQ(ada->code(request::ACTIVITY_GOLDWHEEL_GETRANKAWARDS, rankUid), goodsBought);

    // Two days after the end the ranking is gone from the list, and the prizes nobody fetched have
    // been sent by mail. Ada has taken hers, so only Bob gets a letter.
    goTo(17);
    const auto letters = [](const Value& login) {
        int count = 0;
        for (const auto& [place, mail] : login["info"]["mails"].entries()) count += mail["name"].sameId("ranking");
        return count;
    };
    EXPECT_EQ(letters(ada->logInAs("Ada")), 0);
    EXPECT_EQ(letters(bob.logInAs("Bob")), 1);
    EXPECT_FALSE(ranking());
}

TEST_F(EventDrawsTest, TheMountainGivesWhatItPromises) {
    begin(4);
    const Value mountain = told(request::ACTIVITY_DIAMONDMON_GET_MAININFO, "diamondMountain");
    const Value uid = Value::list({mountain["config"]["uid"]});
    // The request does not say which dig is meant. The loop relies on the entries coming in the
    // order in which the server digs.
    for (const auto& [number, dig] : mountain["config"]["awards"].entries()) {
        const Value reply = ada->info(request::ACTIVITY_DIAMONDMON_GET_AWARDS, uid);
        const double cost = dig["cost"].number(), found = reply["gain"]["diamond"].number();
        EXPECT_EQ(reply["pay"]["diamond"].number(), cost);
        EXPECT_EQ(reply["activity"]["diamondMountain"]["gainawards"]["amount"].number(), found);
        // The bounds are multiples of the cost, with a little room for rounding. For a cost of 100
        // between 1.2 and 1.5 the find may lie from 120 up to just under 151.
        EXPECT_GT(found, dig["min"].number() * cost - 1e-6);
        EXPECT_LT(found, dig["max"].number() * cost + 1);
    }
    // Once every dig in the list has been made, there is nothing more to buy.
    EXPECT_EQ(ada->code(request::ACTIVITY_DIAMONDMON_GET_AWARDS, uid), goodsBought);
    EXPECT_GE(told(request::ACTIVITY_DIAMONDMON_REFRESH_LIST, "diamondMountain")["awardsList"].size(), 6u);
}

TEST_F(EventDrawsTest, EachCardIsDrawnOnce) {
    begin(24);
    const Value laidOut = told(request::ACTIVITY_REVERSALCARD_GETMAININFO, "reversalCard");
    ASSERT_EQ(laidOut["flop"].size(), 6u);
    std::int64_t paid = 0;
    // Each draw adds one card to the record, so after six all cards are turned. The free one adds
    // nothing to paid, and the other five make 430.
    for (std::size_t drawn = 1; drawn <= 6; ++drawn) {
        const Value reply = ada->info(request::ACTIVITY_REVERSALCARD);
        EXPECT_EQ(reply["activity"]["reversalCard"]["record"].size(), drawn);
        paid += reply["pay"]["diamond"].integer();
    }
    EXPECT_EQ(paid, 40 + 60 + 80 + 110 + 140) << "the first draw of a day is free";
    EXPECT_EQ(ada->code(request::ACTIVITY_REVERSALCARD), goodsBought);
    // Laying the cards out anew empties the record. The first time costs nothing, the second 50
    // diamonds.
    const Value anew = ada->info(request::ACTIVITY_REVERSALCARD_REFRESH);
    EXPECT_FALSE(anew.has("pay"));
    EXPECT_EQ(anew["activity"]["reversalCard"]["record"].size(), 0u);
    EXPECT_EQ(ada->info(request::ACTIVITY_REVERSALCARD_REFRESH)["pay"]["diamond"].integer(), 50);
    // Day 31 is day 3 of the next round, when the cards are not out.
    goTo(24 + 7);
    EXPECT_TRUE(told(request::ACTIVITY_REVERSALCARD_GETMAININFO, "reversalCard").empty());
    EXPECT_EQ(ada->code(request::ACTIVITY_REVERSALCARD), eventOver);
}

TEST_F(EventDrawsTest, ASaleChangesPricesOnTheShelf) {
    begin(15);
    whileStopped([](Documents& documents) {
        // Shop B is put into the record by hand, so that there is a shelf to look at without
        // having to find the merchant first.
        documents.open("player", "10001").set("merchants", Value::table({{"shopB", Value::table({{"isDsp", 2}})}}));
    });
    ada.emplace(server.address()).logInAs("Ada");
    const auto shelf = [&] { return ada->info(request::SHOPB_REFRESH_AUTO)["shopB"]["goods"]; };
    const Value before = shelf();
    goTo(16);
    ada->logInAs("Ada");
    EXPECT_EQ(told(request::ACTIVITY_DISCOUNT_GET_MAININFO, "shopDiscount")["shops"]["shopB"]["discount"].integer(), 8);
    // Goods without a discount count as 10, the full price, and so fail the check. Every slot has
    // to be reduced.
    for (const auto& [slot, goods] : shelf().entries()) EXPECT_LE(goods["discount"].number(10), 8) << toJson(goods);

    // Whoever has seen the old prices does not buy at new ones.
    now = timeAt(wallClock(now).day + 4, 5) - 1;
    ada->logInAs("Ada");
    shelf();
    now += 1;
    EXPECT_EQ(ada->code(request::SHOPB_BUY_GOODS, Value::list({0})), goodsReplaced);
}

TEST_F(EventDrawsTest, FriendsAcceptACodeOnce) {
    begin(1);
    Caller bob(server.address());
    bob.registerAs("Bob");
    const Value invitation = told(request::ACTIVITY_INVITECODE_GET_MAININFO, "inviteCode");
    const Value code = Value::list({invitation["config"]["code"]});
    // A friend's progress starts at 0. The missions named invitedReward are for the one who
    // accepts, those named inviterReward in the next test for the one who invites.
    EXPECT_EQ(invitation["config"]["invitedAwards"]["mission_invitedReward_0001"]["progress"].integer(), 0);
    EXPECT_EQ(ada->code(request::ACTIVITY_INVITECODE_ACCEPTINVITED, code), unknownInvitation) << "one's own";
    EXPECT_EQ(bob.code(request::ACTIVITY_INVITECODE_ACCEPTINVITED, Value::list({"nobody"})), unknownInvitation);
    const Value first = Value::list({"mission_invitedReward_0001"});
    EXPECT_EQ(bob.code(request::ACTIVITY_INVITECODE_GET_AWARDS, first), nothingToClaim);
    // A space after the code does no harm, as happens when it is copied.
    bob.info(request::ACTIVITY_INVITECODE_ACCEPTINVITED, Value::list({code.at(0).text() + " "}));
    EXPECT_EQ(bob.code(request::ACTIVITY_INVITECODE_ACCEPTINVITED, code), invitedAlready);

    // Accepting is what fulfils Bob's mission, which was refused before. It pays once, and Ada now
    // finds one entry in her list.
    EXPECT_EQ(bob.info(request::ACTIVITY_INVITECODE_GET_AWARDS, first)["gain"]["gold"].integer(), 20000);
    EXPECT_EQ(bob.code(request::ACTIVITY_INVITECODE_GET_AWARDS, first), goodsBought);
    EXPECT_EQ(told(request::ACTIVITY_INVITECODE_GET_INVITERS, "inviteCode")["inviters"].size(), 1u);
}

// Who plays alone has residents for friends.
TEST_F(EventDrawsTest, InTwoMonthsAllInvitationsAreRewarded) {
    begin(1);
    told(request::ACTIVITY_INVITECODE_GET_MAININFO, "inviteCode");
    // Ada is the only player registered here, so those who accept within these 60 days can only be
    // residents.
    now += 60 * secondsADay;
    ada->logInAs("Ada");
    for (const char* mission : {"1", "2", "3"})
        EXPECT_EQ(ada->code(request::ACTIVITY_INVITECODE_GET_AWARDS,
                            Value::list({std::string("mission_inviterReward_000") + mission})),
                  200)
            << mission;
}

// He has it since the town speaks another language.
TEST_F(EventDrawsTest, AResidentsNewNameIsHisCode) {
    begin(1);
    // The entry is kept under the name in small letters, while the code is typed as Brigid. With
    // the entry emptied, the code works only if the running server makes the name known again.
    whileStopped([](Documents& documents) { documents.open("name", "brigid").clear(); });
    now += 7 * secondsADay;
    ada.emplace(server.address()).logInAs("Ada");
    EXPECT_EQ(ada->code(request::ACTIVITY_INVITECODE_ACCEPTINVITED, Value::list({"Brigid"})), 200);
}

// What the window promises, fights and shops give.
TEST_F(EventDrawsTest, BonusesAreGiven) {
    begin(1);
    whileStopped([](Documents& documents) {
        const Value three = Value::table({{"result", 3}});
        // Three for a result lets the stage be swept, and the items, stamina and VIP score are
        // there to afford ten sweeps in each call.
        documents.open("player", "10001").set("stages", Value::table({{"stageN_01_01", three}}));
        documents.open("player", "10001")["items"].set("stuff_012", 100);
        Value profile = documents.open("player", "10001")["profile"];
        profile.set("strength", 100);
        profile.set("vipScore", 10000);
    });
    ada.emplace(server.address());
    const auto paidForStamina = [&] {
        return ada->info(request::GET_STRENGTH_WITH_DIAMOND)["pay"]["diamond"].integer();
    };
    const auto sweep = [&] { return ada->info(request::STAGE_SWEEP_NORMAL, Value::list({"stageN_01_01", 10, true})); };
    // Finds the largest amount of a single thing whose id begins with kind, over all ten sweeps.
    // It starts from 0, so an expected 1 also proves that such a thing was found at all.
    const auto most = [](const Value& swept, std::string_view kind) {
        std::int64_t amount = 0;
        for (const auto& [time, loot] : swept["loot"].entries())
            for (const Value& one : loot.rows())
                if (one["itemId"].text().starts_with(kind)) amount = std::max(amount, one["itemAmount"].integer());
        return amount;
    };
    ada->logInAs("Ada");
    EXPECT_EQ(paidForStamina(), 50);
    Value swept = sweep();
    // Taken on day 1, when gold is not doubled, as the measure for day 2.
    const std::int64_t gold = swept["gold"].integer();
    EXPECT_EQ(most(swept, "equip_"), 2) << "day 1: equipment";
    EXPECT_EQ(most(swept, "stuff_"), 1);
    goTo(2);
    ada->logInAs("Ada");
    swept = sweep();
    EXPECT_EQ(swept["gold"].integer(), 2 * gold) << "day 2: gold";
    EXPECT_EQ(most(swept, "equip_"), 1);
    goTo(3);
    ada->logInAs("Ada");
    // Half of the 50 paid on day 1.
    EXPECT_EQ(paidForStamina(), 25) << "day 3: stamina";
    goTo(5);
    ada->logInAs("Ada");
    EXPECT_EQ(most(sweep(), "stuff_"), 2) << "two of everything, for everybody";
}

}  // namespace

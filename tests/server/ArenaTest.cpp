// Players fight for places.

#include "app/network/ReplyCodes.h"
#include "tests/server/LadderTest.h"

namespace {

using namespace request;

// Ada and Bob on a ladder that is otherwise filled with residents. The tests send requests as a
// client would, move the clock through `now`, and use change() to edit the stored documents and
// rankings directly.
class ArenaTest : public LadderTest {
protected:
    ArenaTest() : LadderTest("arena", 3000) {
        // The order counts: Ada asks for the arena first, and so Bob comes to stand right behind
        // her.
        for (Caller* player : {&*ada, &*bob}) player->info(ARENA_GET_ARENA);
    }
    // Parameters of a challenge: the team as a list of hero ids, then the place that is attacked.
    // The place has to be one that the player has been offered.
    static Value challenge(const Value& place) { return Value::list({Value::list({"hero_1001"}), place}); }
    static std::int64_t placeOf(Caller& player) {
        return player.info(ARENA_GET_ARENA)["arena"]["currentRank"].integer();
    }
};

// Checks where newcomers enter and which rivals they are offered: three different ones, all ahead
// of the player but not too far.
TEST_F(ArenaTest, newcomersStandLastAndMeetThoseALittleAbove) {
    const Value state = ada->info(ARENA_GET_ARENA)["arena"];
    const std::int64_t place = state["currentRank"].integer();
    EXPECT_EQ(placeOf(*bob), place + 1);
    EXPECT_EQ(state["highestRank"].integer(), place);
    EXPECT_EQ(state["defensive"]["0"].text(), "hero_1001");
    for (int i = 0; i < 20; ++i) {
        const Value rivals = ada->info(ARENA_GET_ENEMY);
        // Starting at 0 and rising strictly proves two things at once: places begin at 1, and no
        // rival is offered twice.
        std::int64_t last = 0;
        for (const char* key : {"1", "2", "3"}) {
            const Value rival = rivals[key];
            EXPECT_GT(rival["currentRank"].integer(), last);
            last = rival["currentRank"].integer();
            // Whole-number division rounds the bound down: from place 3001 rivals may stand as
            // high as 24008 / 10 = 2400.
            EXPECT_GE(last, place * 8 / 10);
            EXPECT_LT(last, place);
            EXPECT_EQ(rival["defensive"].size(), 5u);
        }
    }
}

// Near the top there are fewer than three places ahead, and the server has to offer what there is.
TEST_F(ArenaTest, aFewAreEnough) {
    for (std::size_t members = 1; members <= 5; ++members) {
        change([&](Documents&, Rankings& rankings) {
            rankings.removeList("arena");
            // Residents come first and Ada last. With 3 members the ladder is "1", "2", "10001",
            // so she has 2 rivals; with 1 member the loop adds nobody.
            for (std::size_t i = 1; i < members; ++i) rankings.append("arena", std::to_string(i));
            rankings.append("arena", "10001");
        });
        int rivals = 0;
        // Counts the entries that are real rivals, whatever else the reply holds. The expected
        // number is members - 1, but at most 3.
        for (const auto& [key, rival] : ada->info(ARENA_GET_ENEMY).entries()) rivals += rival.has("currentRank");
        EXPECT_EQ(rivals, std::min<int>(3, members - 1));
    }
}

TEST_F(ArenaTest, theWinnerTakesThePlaceAndBothCanSeeTheFightAgain) {
    makeAdaStrong();
    // The first number is Bob's place, the second Ada's: she attacks from 60 and he defends 40.
    putSideBySide(40, 60);
    const Value won = ada->info(ARENA_BATTLE_ARENA_NEW, challenge(40));
    ASSERT_EQ(won["playback"]["result"].integer(), 1);
    EXPECT_EQ(won["arena"]["currentRank"].integer(), 40);
    EXPECT_EQ(won["arena"]["highestRank"].integer(), 40);
    EXPECT_GT(won["arena"]["reward"].integer(), 0);
    EXPECT_EQ(won["arena"]["battleTimes"].integer(), 1);
    EXPECT_TRUE(won["heroInfo"].has("hero_1001"));
    EXPECT_EQ(ada->info(PLAYER_FLUSHDATA)["missionDaily"]["mission_arena"]["progress"].integer(), 1);

    // The two have swapped places, and a mark tells Bob that he was attacked while away.
    const Value attacked = bob->info(ARENA_GET_ARENA)["arena"];
    EXPECT_EQ(attacked["currentRank"].integer(), 60);
    EXPECT_EQ(attacked["isRead"].integer(), 1);
    const Value adas = ada->info(ARENA_GET_PLAY_BACK)["battleLog"]["0"];
    const Value bobs = bob->info(ARENA_GET_PLAY_BACK)["battleLog"]["0"];
    EXPECT_EQ(adas["result"].integer(), 1);
    // Each log is written from its owner's side: Ada climbs 60 - 40 = 20 places, and Bob falls by
    // as many.
    EXPECT_EQ(adas["rankChange"].integer(), 20);
    EXPECT_EQ(bobs["result"].integer(), -1);
    EXPECT_EQ(bobs["rankChange"].integer(), -20);
    // Bob has looked at the arena and his log by now, so the mark is gone.
    EXPECT_EQ(bob->info(ARENA_GET_ARENA)["arena"]["isRead"].integer(), 0);

    // A week later Ada's hero is another one. The fight is not.
    now += 7 * 86400;
    change([](Documents& documents, Rankings&) {
        // Without experience the hero would make a different team. A replay built from today's
        // heroes would fail the comparison below.
        documents.open("player", "10001")["heros"]["hero_1001"].set("expAll", 0);
    });
    // Bob asks with the key from his own log and gets what Ada got: the result is 1 here too,
    // although his log says -1.
    const Value again = bob->info(ARENA_PLAY_BACK, Value::list({bobs["key"]}));
    for (const char* field : {"left", "right", "seed", "result"})
        EXPECT_EQ(again[field], won["playback"][field]) << field;
}

// Bob's request was right when he chose his rival and is outdated when it arrives. It must be
// refused without costing him a try or starting his rest.
TEST_F(ArenaTest, whoeverComesTooLateLosesNothing) {
    makeAdaStrong();
    putSideBySide(40, 60);
    // Both go for each other in the same second.
    EXPECT_EQ(ada->code(ARENA_BATTLE_ARENA_NEW, challenge(40)), 200);
    // Ada's win has moved Bob to 60, so he would now be attacking his own place.
    EXPECT_EQ(bob->code(ARENA_BATTLE_ARENA_NEW, challenge(60)), rivalMoved);
    const Value state = bob->info(ARENA_GET_ARENA)["arena"];
    EXPECT_EQ(state["currentRank"].integer(), 60);
    EXPECT_EQ(state["battleTimes"].integer(), 0);
    EXPECT_EQ(state["lastBattleTime"].integer(), 0);
    // The next ones offered are there.
    EXPECT_EQ(bob->code(ARENA_BATTLE_ARENA_NEW, challenge(state["battleTemp"]["2"]["currentRank"])), 200);
}

// Goes through both limits, the rest between fights and the number of fights, and through buying
// each of them off.
TEST_F(ArenaTest, fightsAreLimitedAndWhatEndsTheLimitsIsPaid) {
    change([](Documents& documents, Rankings&) {
        Value profile = documents.open("player", "10001")["profile"];
        profile.set("vipScore", 300);
        profile.set("diamond", 1000);
    });
    // Asks for the rivals anew each time, since a won fight changes Ada's place and with it the
    // places she may attack.
    const auto fight = [&] {
        return ada->code(ARENA_BATTLE_ARENA_NEW,
                         challenge(ada->info(ARENA_GET_ARENA)["arena"]["battleTemp"]["3"]["currentRank"]));
    };
    // Before the first fight there is neither a rest to end nor a try to win back, so no diamonds
    // are taken.
    EXPECT_EQ(ada->code(ARENA_RESET_BATTLE_CD), nothingToBuy);
    EXPECT_EQ(ada->code(ARENA_RESET_BATTLE_TIMES), nothingToBuy);
    EXPECT_EQ(fight(), 200);
    EXPECT_EQ(fight(), heroesRest);
    const Value rested = ada->info(ARENA_RESET_BATTLE_CD);
    EXPECT_EQ(rested["pay"]["diamond"].integer(), 10);
    EXPECT_EQ(rested["resetTimes"].integer(), 1) << "the next time costs more";
    // With the fight before the rest these make five. The refused one in between does not count.
    for (int i = 0; i < 4; ++i) {
        EXPECT_EQ(fight(), 200);
        now += 600;
    }
    // The clock has moved on by 600 seconds since the last fight, so it is the number of fights
    // that stops her and not the rest.
    EXPECT_EQ(fight(), noChallengesLeft);
    const Value bought = ada->info(ARENA_RESET_BATTLE_TIMES);
    EXPECT_EQ(bought["pay"]["diamond"].integer(), 20);
    EXPECT_EQ(bought["battleTimes"].integer(), 0);
    EXPECT_EQ(fight(), 200);
    // Bob has no VIP level.
    EXPECT_EQ(bob->code(ARENA_RESET_BATTLE_CD), vipLevelTooLow);
    EXPECT_EQ(bob->code(ARENA_RESET_BATTLE_TIMES), nothingToBuy);
}

TEST_F(ArenaTest, badRequestsChangeNothing) {
    // A place that is really offered, so that in the first four cases the team alone is at fault.
    const Value place = ada->info(ARENA_GET_ARENA)["arena"]["battleTemp"]["1"]["currentRank"];
    const auto team = [](std::initializer_list<Value> ids) { return Value::list(ids); };
    // Teams that are empty, name a hero twice, name one that Ada lacks, or are no list at all;
    // then places that are not offered, left out, or not a number.
    const std::pair<Value, int> cases[] = {
        {Value::list({team({}), place}), badLineUp},
        {Value::list({team({"hero_1001", "hero_1001"}), place}), badLineUp},
        {Value::list({team({"hero_3201"}), place}), badLineUp},
        {Value::list({"hero_1001", place}), badLineUp},
        {Value::list({team({"hero_1001"}), 1}), rivalMoved},
        {Value::list({team({"hero_1001"})}), rivalMoved},
        {Value::list({team({"hero_1001"}), Value::table()}), rivalMoved},
    };
    for (const auto& [parameters, refusal] : cases)
        EXPECT_EQ(ada->code(ARENA_BATTLE_ARENA_NEW, parameters), refusal) << toJson(parameters);
    EXPECT_EQ(ada->code(ARENA_ADJUST_DEFENSIVE, Value::list({team({})})), badLineUp);
    EXPECT_EQ(ada->code(ARENA_PLAY_BACK, Value::list({"1-1"})), fightForgotten);
    // The refusals above have not used up a single try.
    EXPECT_EQ(ada->info(ARENA_GET_ARENA)["arena"]["battleTimes"].integer(), 0);
}

// Ada moves up to the first place when everybody else is gone, and the lists of rivals are empty
// instead of the request failing.
TEST_F(ArenaTest, aLadderOfOneHasNoRivals) {
    change([](Documents&, Rankings& rankings) {
        for (const Ranked& one : rankings.all("arena"))
            if (one.id != "10001") rankings.remove("arena", one.id);
    });
    const Value state = ada->info(ARENA_GET_ARENA)["arena"];
    EXPECT_EQ(state["currentRank"].integer(), 1);
    EXPECT_TRUE(state["battleTemp"].empty());
    EXPECT_FALSE(ada->info(ARENA_GET_ENEMY).has("1"));
}

TEST_F(ArenaTest, placesArePaidInTheEveningAndDefendedInTheMorning) {
    putSideBySide(4, 2);
    // One second past nine hours, so that the hour of payment is just over.
    now += 9 * 3600 + 1;
    const auto rewards = [](Caller& player) {
        int count = 0;
        // The items of a mail are JSON inside a text and need parsing. Only mails named "arena"
        // get that far, because && stops at the others.
        for (const Value& mail : player.info(PLAYER_SYNC_DATA)["mails"].rows())
            count += mail["name"].text() == "arena" && parseJson(mail["items"].text())["diamond"].integer() > 0;
        return count;
    };
    EXPECT_EQ(rewards(*ada), 1);
    // Asking again must not pay again.
    EXPECT_EQ(rewards(*ada), 1);
    // The resident below has seen that she was there, and is far stronger.
    now += 86400;
    // Both have lost one place to the resident right below: Ada goes from 2 to 3 and Bob from 4 to
    // 5.
    EXPECT_EQ(placeOf(*ada), 3);
    EXPECT_EQ(placeOf(*bob), 5);
    const Value log = ada->info(ARENA_GET_PLAY_BACK)["battleLog"];
    EXPECT_EQ(log["0"]["rankChange"].integer(), -1);
    EXPECT_EQ(ada->info(RANKING_LIST_GET_ARENA_RANKING)["pvpPlayerInfo"]["rankChange"].integer(), -1);
    now += 2 * 86400;
    // Two days have passed since her last visit, but the log has grown by one entry, not by two.
    EXPECT_EQ(ada->info(ARENA_GET_PLAY_BACK)["battleLog"].size(), 2u) << "one fight a visit";
}

}  // namespace

// Three line-ups against three, and the lists in which players are compared.

#include "app/network/ReplyCodes.h"
#include "tests/server/LadderTest.h"

namespace {

using namespace request;

// teams uses the first three. The fourth is a spare, so that the line-ups drawn up by the server
// have more heroes to share out than there are teams.
constexpr const char* heroes[] = {"hero_1001", "hero_1101", "hero_1201", "hero_1002"};

class PeakArenaTest : public LadderTest {
protected:
    PeakArenaTest() : LadderTest("peak", 300000) {
        change([](Documents& documents, Rankings&) {
            for (const char* id : {"10001", "10002"}) {
                Value owned = documents.open("player", id)["heros"];
                const Value first = owned["hero_1001"];
                for (const char* hero : heroes) {
                    // Without copy the four entries would share one table, and each heroId set
                    // would rename them all.
                    Value copy = first.copy();
                    copy.set("heroId", hero);
                    owned.set(hero, copy);
                }
            }
        });
        // Has to follow change, which puts new callers into ada and bob.
        for (Caller* player : {&*ada, &*bob}) player->info(PEAK_GET_ARENA);
    }
    static Value team(std::initializer_list<Value> ids) { return Value::list(ids); }
    static Value teams() { return Value::list({team({heroes[0]}), team({heroes[1]}), team({heroes[2]})}); }
    // The place is that of the rival, and has to be where the server still finds the one it
    // offered.
    static Value challenge(const Value& place) { return Value::list({teams(), place}); }
    // Asking is itself a visit to the arena. After a day away it can cost places, as
    // residentsComeOnceAfterEachVisit shows.
    static Value stateOf(Caller& player) { return player.info(PEAK_GET_ARENA)["peakarena"]; }
};

TEST_F(PeakArenaTest, whoWinsTwoFightsTakesThePlaceAndBothSeeTheSameMatch) {
    makeAdaStrong();
    putSideBySide(10, 20);
    const Value won = ada->info(PEAK_BATTLE, challenge(10))["peakarena"];
    EXPECT_EQ(won["finalResult"].integer(), 1);
    // A smaller number is the better place: Ada came from 20.
    EXPECT_EQ(won["currentRank"].integer(), 10);
    EXPECT_EQ(won["battleTimes"].integer(), 1);
    ASSERT_EQ(won["battleInfo"].size(), 2u) << "the third fight would change nothing";

    // isRead is 1 while a report waits to be seen, and fetching the log sets it back to 0.
    EXPECT_EQ(stateOf(*bob)["isRead"].integer(), 1);
    const Value bobs = bob->info(PEAK_GET_BATTLE_LOG)["peakarena"]["playback"]["0"];
    const Value adas = ada->info(PEAK_GET_BATTLE_LOG)["peakarena"]["playback"]["0"];
    EXPECT_EQ(adas["result"].integer(), 1);
    // rankChance is the old place minus the new one: 20 - 10 = 10 for Ada and 10 - 20 = -10 for
    // Bob.
    EXPECT_EQ(adas["rankChance"].integer(), 10);
    EXPECT_EQ(bobs["result"].integer(), -1);
    EXPECT_EQ(bobs["rankChance"].integer(), -10);
    EXPECT_EQ(stateOf(*bob)["isRead"].integer(), 0);

    // A week later Ada's heroes are others. The match is not.
    now += 7 * 86400;
    change([](Documents& documents, Rankings&) {
        Value hero = documents.open("player", "10001")["heros"]["hero_1001"];
        // If a playback were fought anew with the heroes of today, Ada's left side would no longer
        // equal the one in won.
        hero.set("expAll", 0);
    });
    // The key from Bob's log opens the match for both, and both see Ada on the left.
    for (auto& [player, result] : {std::pair{&*ada, 1}, {&*bob, -1}}) {
        const Value again = player->info(PEAK_PLAY_BACK, Value::list({bobs["playbackKey"]}))["peakarena"];
        EXPECT_EQ(again["battlePlayer"]["left"]["id"].integer(), 10001);
        ASSERT_EQ(again["playback"].size(), 2u);
        for (const char* wave : {"0", "1"}) {
            const Value shown = won["battleInfo"][wave], kept = again["playback"][wave];
            EXPECT_EQ(kept["left"], shown["left"]);
            // The reply to the battle calls the rival's side fightInfo, the playback calls it
            // right.
            EXPECT_EQ(kept["right"], shown["fightInfo"]);
            EXPECT_EQ(kept["seed"], shown["seed"]);
            // The sign of the result is the only thing that turns with the viewer: a fight that
            // Ada won is 1 for her and -1 for Bob.
            EXPECT_EQ(kept["result"].integer(), result * shown["result"].integer()) << "of who asks";
        }
    }
}

TEST_F(PeakArenaTest, whoeverComesTooLateLosesNothing) {
    makeAdaStrong();
    putSideBySide(10, 20);
    EXPECT_EQ(ada->code(PEAK_BATTLE, challenge(10)), 200);
    // Bob's offer still names Ada on 20, but her victory has put him there himself. The refusal
    // costs him none of his fights.
    EXPECT_EQ(bob->code(PEAK_BATTLE, challenge(20)), rivalMoved);
    const Value state = stateOf(*bob);
    EXPECT_EQ(state["currentRank"].integer(), 20);
    EXPECT_EQ(state["battleTimes"].integer(), 0);
    const Value rivals = bob->info(PEAK_GET_ENEMY)["peakarena"]["enemy"];
    ASSERT_EQ(rivals.size(), 3u);
    EXPECT_EQ(rivals["0"]["defensive"]["2"].size(), 5u);
    // A fresh list of rivals makes a challenge possible again.
    EXPECT_EQ(bob->code(PEAK_BATTLE, challenge(rivals["2"]["currentRank"])), 200);
}

TEST_F(PeakArenaTest, aHeroStandsInOneLineUpOnly) {
    // A place really on offer, so that the refusals below can only be due to the line-ups.
    const Value place = ada->info(PEAK_GET_ENEMY)["peakarena"]["enemy"]["0"]["currentRank"];
    const Value first = stateOf(*ada)["defensive"];
    EXPECT_EQ(first["0"].size() + first["1"].size() + first["2"].size(), 4u) << "nobody stands in two from the start";
    // A hero named twice, one that Ada does not own, an empty team, two teams instead of three, a
    // text instead of a list, and nothing at all.
    const Value bad[] = {
        Value::list({team({heroes[0]}), team({heroes[0]}), team({heroes[2]})}),
        Value::list({team({heroes[0]}), team({"hero_3201"}), team({heroes[2]})}),
        Value::list({team({heroes[0]}), team({}), team({heroes[2]})}),
        Value::list({team({heroes[0]}), team({heroes[1]})}),
        "hero_1001",
        Value(),
    };
    for (const Value& named : bad) {
        EXPECT_EQ(ada->code(PEAK_BATTLE, Value::list({named, place})), badLineUp) << toJson(named);
        EXPECT_EQ(ada->code(PEAK_CHANGE_DEFENSIVE, Value::list({named})), badLineUp) << toJson(named);
    }
    // An order has to name 0, 1 and 2 once each. These are too short, repeat one, go past 2 or
    // below 0, or hold no numbers.
    for (const Value& order : {team({0, 1}), team({0, 0, 1}), team({0, 1, 3}), team({0, 1, -1}), team({"a", "b", "c"})})
        EXPECT_EQ(ada->code(PEAK_ADJUST, Value::list({order})), badLineUp) << toJson(order);
    // The refusals have neither changed the defence nor used up a fight.
    EXPECT_EQ(stateOf(*ada)["defensive"], first);
    EXPECT_EQ(stateOf(*ada)["battleTimes"].integer(), 0);

    ada->info(PEAK_CHANGE_DEFENSIVE, Value::list({teams()}));
    const Value turned = ada->info(PEAK_ADJUST, Value::list({team({2, 1, 0})}))["peakarena"]["defensive"];
    // The order {2, 1, 0} lists which former team goes where, so team 0 now holds heroes[2], team
    // 1 stays and team 2 holds heroes[0].
    for (int i = 0; i < 3; ++i) EXPECT_EQ(turned[std::to_string(i)]["0"].text(), heroes[2 - i]);
}

TEST_F(PeakArenaTest, whoHasASingleHeroLosesTheOtherFights) {
    change([](Documents& documents, Rankings&) {
        Value player = documents.open("player", "10002");
        // With the saved defence gone, the server has to draw one up from the single hero that is
        // left.
        player.erase("defenders");
        for (const auto& [id, hero] : player["heros"].entries())
            if (id != heroes[0]) player["heros"].erase(id);
    });
    // The empty teams keep their keys, so there are still three waves.
    EXPECT_EQ(stateOf(*bob)["defensive"], parseJson(R"({"0": {"0": "hero_1001"}, "1": {}, "2": {}})"));
    putSideBySide(1, 2);
    // Ada needs no training here: two of Bob's three teams are empty, which gives her the two
    // victories that decide a match.
    EXPECT_EQ(ada->info(PEAK_BATTLE, challenge(1))["peakarena"]["finalResult"].integer(), 1);
}

TEST_F(PeakArenaTest, coinsGatherByTheHourAtTheRateOfThePlace) {
    putSideBySide(1, 2);
    const auto coins = [&](Caller& player) { return stateOf(player)["reward"]["settled"].integer(); };
    // Coins may have gathered before the test begins, so only the differences are checked.
    const std::int64_t adas = coins(*ada), bobs = coins(*bob);
    now += 3600;
    // An hour brings 50 coins on place 2 and 60 on place 1.
    EXPECT_EQ(coins(*ada), adas + 50);
    EXPECT_EQ(coins(*bob), bobs + 60);
    EXPECT_EQ(coins(*bob), bobs + 60) << "looking changes nothing";

    const std::int64_t waiting = coins(*ada);
    const Value fetched = ada->info(PEAK_GET_REWARD);
    // Fetching moves the gathered coins into goldPeak and leaves 0 behind, so fetching again at
    // the same moment finds nothing.
    EXPECT_EQ(fetched["gain"]["goldPeak"].integer(), waiting);
    EXPECT_EQ(fetched["peakarena"]["reward"]["settled"].integer(), 0);
    EXPECT_EQ(stateOf(*ada)["goldPeak"].integer(), waiting);
    EXPECT_EQ(ada->code(PEAK_GET_REWARD), nothingToBuy);

    // This ranking counts coins once they are fetched. A week later the same amount stands in the
    // list of the last week, and the present one has no amount for Ada.
    EXPECT_EQ(ada->info(RANKING_GOLDPEAK)["pvpPlayerInfo"]["goldPeak"].integer(), waiting);
    now += 7 * 86400;
    EXPECT_EQ(ada->info(RANKING_GOLDPEAK_LAST)["pvpPlayerInfo"]["goldPeak"].integer(), waiting);
    EXPECT_FALSE(ada->info(RANKING_GOLDPEAK)["pvpPlayerInfo"].has("goldPeak"));
    EXPECT_GT(ada->info(RANKING_GOLDPEAK_LAST)["ranking"]["1"]["goldPeak"].integer(), 1000) << "the residents', too";
}

TEST_F(PeakArenaTest, aLadderOfOneHasNoRivals) {
    change([](Documents&, Rankings& rankings) {
        for (const Ranked& one : rankings.all("peak"))
            if (one.id != "10001") rankings.remove("peak", one.id);
    });
    // Places close up when others leave, so whoever is left stands on 1.
    EXPECT_EQ(stateOf(*ada)["currentRank"].integer(), 1);
    EXPECT_TRUE(ada->info(PEAK_GET_ENEMY)["peakarena"]["enemy"].empty());
    // Place 1 is Ada's own, and nobody was offered to her.
    EXPECT_EQ(ada->code(PEAK_BATTLE, challenge(1)), rivalMoved);
}

TEST_F(PeakArenaTest, residentsComeOnceAfterEachVisit) {
    putSideBySide(4, 2);
    now += 86400;
    // The day away costs Ada one place, from 2 to 3, and the log tells it as 2 - 3 = -1.
    EXPECT_EQ(stateOf(*ada)["currentRank"].integer(), 3);
    EXPECT_EQ(ada->info(PEAK_GET_BATTLE_LOG)["peakarena"]["playback"]["0"]["rankChance"].integer(), -1);
}

TEST_F(PeakArenaTest, everyRankingHasPeopleInIt) {
    for (const auto& [request, field] : {std::pair{RANKING_LIST_GET_ARENA_RANKING, "name"},
                                         {RANKING_LIST_GET_PEAK_RANKING, "name"},
                                         {RANKING_GOLDPEAK, "goldPeak"},
                                         {RANKING_GOLDPEAK_LAST, "goldPeak"},
                                         {RANKING_HEROFP, "heroFP"},
                                         {RANKING_TOPFIVE, "heroFP"},
                                         {RANKING_PEAK_HEROFP, "heroFP"},
                                         {RANKING_HEROSTAR, "heroStar"},
                                         {RANKING_GUILD, "activeValue"}}) {
        const Value info = ada->info(request);
        EXPECT_TRUE(info["ranking"]["1"].has(field)) << request.wireName;
        EXPECT_FALSE(info["ranking"]["1"]["name"].text().empty()) << request.wireName;
        // For the rankings let through here, Ada's own entry is not looked at; the others must
        // tell her where she stands. The string_view makes this compare the text and not the
        // pointers.
        if (request == RANKING_GUILD || field == std::string_view("goldPeak") ||
            request == RANKING_LIST_GET_ARENA_RANKING)
            continue;
        EXPECT_EQ(info["pvpPlayerInfo"]["id"].integer(), 10001) << request.wireName;
    }
    const auto strongest = [&](HttpAction ranking) { return ada->info(ranking)["ranking"]["1"]["heroFP"].integer(); };
    EXPECT_GE(strongest(RANKING_HEROFP), strongest(RANKING_PEAK_HEROFP)) << "three line-ups are some of all heroes";
    // One resident serves for both details below, so the same id has to be known in the peak arena
    // and in the ordinary one.
    const Value first = ada->info(RANKING_LIST_GET_PEAK_RANKING)["ranking"]["1"]["id"];
    const Value detail = ada->info(RANKING_LIST_GET_PEAK_DETAIL, Value::list({first}));
    EXPECT_EQ(detail["lastRank"].integer(), 1);
    for (const char* wave : {"0", "1", "2"}) EXPECT_EQ(detail["defensive"][wave].size(), 5u);
    EXPECT_EQ(ada->info(RANKING_LIST_GET_ARENA_DETAIL, Value::list({first}))["defensive"].size(), 5u);
    EXPECT_EQ(ada->code(RANKING_LIST_GET_PEAK_DETAIL, Value::list({"nobody"})), unknownThing);
}

}  // namespace

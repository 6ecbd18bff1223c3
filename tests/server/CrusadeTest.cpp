// The crusade: who stands on the way, wounds that stay, chests, and new starts.

#include <optional>

#include "app/network/ReplyCodes.h"
#include "server/WallClock.h"
#include "tests/server/ServerTest.h"

namespace {

using namespace request;

// Plays the crusade through requests and checks what the server remembers between fights. A fight
// takes two steps, begin and end, and the second is refused without the first; a beaten stage then
// has a chest, and the next stage can be fought after it. The constructor prepares one player with
// two strong heroes and a weak one, and it does so while the server is stopped, so the Caller that
// the tests use is made only afterwards.
class CrusadeTest : public ServerTest {
protected:
    CrusadeTest() {
        Caller(server.address()).registerAs("ada");
        whileStopped([](Documents& documents) {
            Value player = documents.open("player", "10001");
            player["profile"].set("expAll", 30000);
            Value hero = player["heros"]["hero_1001"];
            hero.set("expAll", 100000);
            for (const char* id : {"hero_1002", "hero_1101"}) {
                // Each hero gets a copy of its own. Sharing one table would give both the same
                // heroId, and the weak hero's experience below would be everybody's.
                player["heros"].set(id, hero.copy());
                player["heros"][id].set("heroId", id);
            }
            // Keeps this hero at the bottom, so that a test can be turned away with levelTooLow.
            player["heros"]["hero_1101"].set("expAll", 0);
        });
        ada.emplace(server.address());
        ada->logInAs("ada");
    }

    Value way() { return ada->info(TOWER_GET_MAININFO)["tower"]; }
    std::int64_t begin(int stage, const Value& heroes = Value::list({"hero_1001"})) {
        return ada->code(TOWER_FIGHT_BEGIN, Value::list({stage, heroes}));
    }
    // All defenders are left with so much health.
    Value end(int stage, int result, double ownHp, double theirHp) {
        const auto state = [](double hp) { return Value::table({{"hp", hp}, {"mp", 300}, {"times", 1}}); };
        Value defenders = Value::table();
        // The defenders are asked from the server, because the report has to name the heroes that
        // really stand on this stage. Their places in the list are not needed, only their ids.
        for (const Value& hero : way()["towerRecord"][std::to_string(stage)]["defensive"].rows())
            defenders.set(hero["heroId"].text(), state(theirHp));
        return ada->info(TOWER_FIGHT_RESULT, Value::list({stage, result, Value::table({{"hero_1001", state(ownHp)}}),
                                                          defenders, Value::table()}))["tower"];
    }

    std::optional<Caller> ada;
};

TEST_F(CrusadeTest, WoundsStayOnBothSidesUntilAStageIsBeaten) {
    const Value first = way();
    EXPECT_EQ(first["towerRecord"].size(), 3u) << "the rest lies under fog";
    EXPECT_FALSE(first["employ"].isTable());
    // Stage 2 is closed as long as stage 1 is not beaten, and so is the chest of stage 1.
    EXPECT_EQ(begin(2), unknownThing);
    EXPECT_EQ(begin(1, Value::list({"hero_1101"})), levelTooLow);
    EXPECT_EQ(ada->code(TOWER_OPEN_BOX, Value::list({1})), unknownThing);

    ASSERT_EQ(begin(1), success);
    // Result 1 leaves the stage unbeaten with status 0, yet the health of both sides is kept: 70
    // for the defenders, 40 for the hero.
    Value tower = end(1, 1, 40, 70);
    EXPECT_EQ(tower["towerRecord"]["1"]["status"].integer(), 0);
    EXPECT_EQ(tower["towerRecord"]["1"]["defensive"]["0"]["hp"].integer(), 70);
    EXPECT_EQ(tower["heroState"]["hero_1001"]["hp"].integer(), 40);
    // The report above has ended the fight, so even a victory is refused now.
    EXPECT_EQ(ada->code(TOWER_FIGHT_RESULT, Value::list({1, 0, Value::table(), Value::table(), Value::table()})),
              unknownThing)
        << "no fight is under way";

    // Time ran out: nobody is left on either side, and the way is free.
    ASSERT_EQ(begin(1), success);
    EXPECT_EQ(end(1, 3, 0, 0)["towerRecord"]["1"]["status"].integer(), 1);
    const Value opened = ada->info(TOWER_OPEN_BOX, Value::list({1}));
    EXPECT_EQ(opened["tower"]["boxAward"]["0"]["itemId"].text(), "gold");
    EXPECT_EQ(opened["tower"]["goldTOR"].integer(), 10);
    EXPECT_EQ(opened["tower"]["curstage"].integer(), 2);
    EXPECT_EQ(ada->code(TOWER_OPEN_BOX, Value::list({1})), unknownThing) << "opened once";

    // The hero went down to 0 in the last report and stays out on the next stage too, while
    // hero_1002 has not fought and may go.
    EXPECT_EQ(begin(2), heroFallen);
    EXPECT_EQ(begin(2, Value::list({"hero_1002"})), success);
}

TEST_F(CrusadeTest, TheWholeWayCanBeGoneAndBegunAnewOnceADay) {
    for (int stage = 1; stage <= 15; ++stage) {
        ASSERT_EQ(begin(stage), success) << stage;
        // Reporting full health for the hero and none for the defenders lets the same hero go all
        // fifteen stages.
        end(stage, 0, 100, 0);
        ASSERT_TRUE(ada->info(TOWER_OPEN_BOX, Value::list({stage}))["tower"]["boxAward"]["1"]);
    }
    Value tower = way();
    // There is no sixteenth stage, so the count stays at 15 after the last chest. Status 2 is a
    // stage whose chest is open; beaten with the chest still closed was 1.
    EXPECT_EQ(tower["curstage"].integer(), 15);
    EXPECT_EQ(tower["towerRecord"]["15"]["status"].integer(), 2);
    std::int64_t lowest = 0;
    // Adds one for each record without a name, so 0 means that none was found.
    for (const auto& [stage, record] : tower["towerRecord"].entries()) lowest += record["name"].text().empty();
    EXPECT_EQ(lowest, 0) << "everybody on the way has a name";

    tower = ada->info(TOWER_RESET_TOWER)["tower"];
    EXPECT_EQ(tower["curstage"].integer(), 1);
    // Counts the new starts that are left: 0 right after using one, 1 again a day later.
    EXPECT_EQ(tower["resetTimes"].integer(), 0);
    EXPECT_TRUE(tower["heroState"].empty());
    EXPECT_EQ(ada->code(TOWER_RESET_TOWER), newStartsUsedUp);
    now += secondsADay;
    EXPECT_EQ(way()["resetTimes"].integer(), 1);
}

TEST_F(CrusadeTest, AMercenaryIsPaidOnceAndStaysForTheWholeWay) {
    ada->info(GUILD_GET_LEAGUE_INFO);
    ada->info(GUILD_APPLY_FORJOIN_LEAGUE, Value::table({{"0", "10003"}}));
    const Value pool = ada->info(GUILD_GET_ALL_EMPLOY)["allEmploy"];
    Value wanted, other;
    for (const auto& [lender, entry] : pool.entries())
        for (const auto& [id, hero] : entry.entries()) {
            // The first suitable hero becomes wanted and later ones overwrite other, so other is
            // set only if there are two to choose from. Entries that are no heroes and levels
            // above 50 are passed over.
            if (!hero.isTable() || hero["level"].integer() > 50) continue;
            (wanted ? other : wanted) = Value::table({{"playerId", lender}, {"heroId", id}});
        }
    ASSERT_TRUE(other);
    const auto gold = [&] { return ada->info(PLAYER_FLUSHDATA)["player"]["gold"].integer(); };
    const auto beginWith = [&](const Value& mercenary) {
        // Uses ask and not info, because the tests need the code of a refusal as well as the
        // content of a success.
        return ada->ask(TOWER_FIGHT_BEGIN, Value::list({1, Value::list({"hero_1001"}), mercenary}));
    };
    const std::int64_t before = gold();
    ASSERT_EQ(beginWith(wanted)["code"].integer(), success);
    const std::int64_t after = gold();
    EXPECT_LT(after, before);

    Value report = Value::table({{"hp", 12}, {"mp", 0}, {"times", 0}});
    ada->info(TOWER_FIGHT_RESULT, Value::list({1, 1, Value::table(), Value::table(), report}));
    // Whoever hired one mercenary cannot change to another on this way. The first comes back with
    // the 12 health last reported, and the gold stays as it was after the first payment.
    EXPECT_EQ(beginWith(other)["code"].integer(), mercenaryGone);
    EXPECT_EQ(beginWith(wanted)["info"]["hireHero"]["hp"].integer(), 12);
    EXPECT_EQ(gold(), after);
    report.set("hp", 0);
    // The successful begin above has opened another fight, which this report closes with the
    // mercenary at 0 health.
    ada->info(TOWER_FIGHT_RESULT, Value::list({1, 1, Value::table(), Value::table(), report}));
    EXPECT_EQ(beginWith(wanted)["code"].integer(), heroFallen);
}

}  // namespace

/*
 * Plays duels and checks who counts as the winner. Hero records go through duel, which makes a
 * Fight of two teams; playFight runs it to a digest, while the timeout test enters the stage
 * itself and steps the engine once. hasLeftWon reads its verdict from the engine, so it has to be
 * asked before that engine takes up another fight.
 */
#include "app/battle/Duel.h"

#include <gtest/gtest.h>

#include "app/battle/Playout.h"
#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

// A record as servers send it, fully equipped.
Value hero(const std::string& id, int level, int rank, int star) {
    Value equip = Value::table(), skills = Value::table();
    const Value piece = Value::table({{"enchantExp", Value::table({{"expAll", 50}})}});
    for (const char* slot : {"0", "1", "2", "3", "4", "5"}) equip.set(slot, piece);
    for (const char* slot : {"0", "1", "2", "3"}) skills.set(slot, level);
    return Value::table({{"heroId", id},
                         {"level", level},
                         {"rankLevel", rank},
                         {"starLevel", star},
                         {"skills", skills},
                         {"equip", equip}});
}

// Picks the rows that have a summonStar, so the line-up follows the game's table and needs no list
// here.
std::vector<std::string> everybody() {
    std::vector<std::string> ids;
    (*gameTables())["heroConfig_hero"].eachEntry([&](std::string_view id, const Value& row) {
        if (row["summonStar"]) ids.emplace_back(id);
    });
    return ids;
}

TEST(Duel, RunsAlikeFromEitherSide) {
    const std::vector<std::string> heroes = everybody();
    Engine engine(gameTables());
    std::size_t next = 0;
    // next lives outside the lambda and carries on from team to team: the first takes 0, 7, 14, 21
    // and 28, the second starts at 35, each modulo the number of heroes.
    const auto side = [&] {
        Value heros = Value::table();
        // 7 has no divisor in common with the number of heroes, so that everybody fights.
        for (int place = 0; place < 5; ++place, next += 7)
            heros.set(std::to_string(place), hero(heroes[next % heroes.size()], 60, 8, 3));
        return Value::table({{"heros", heros}});
    };
    for (int seed = 1; seed <= 60; ++seed) {
        // Either call of side may run first, as C++ leaves the order of arguments open. That does
        // not matter here, because a fight is compared just with its own copy.
        Fight fight = duel(*engine.tables, side(), side(), seed, STAGE_TYPE_ARENA);
        Fight again = fight;
        // A separate extra_info keeps the defend mode set below out of the first fight.
        again.extra_info = fight.extra_info.copy();
        again.extra_info.set("pvpInfo", Value::table({{"pvpMode", "defend"}}));
        const std::string digest = playFight(engine, fight).digestText();
        const bool hasWon = hasLeftWon(engine);
        EXPECT_EQ(playFight(engine, again).digestText(), digest) << seed;
        EXPECT_EQ(hasLeftWon(engine), hasWon) << seed;
    }
}

TEST(Duel, TimeOutsGoByTheRulesOfTheMode) {
    const Value team = Value::list({hero("hero_1001", 60, 8, 3), hero("hero_2001", 60, 8, 3)});
    struct {
        const char* what;
        int stageType, fallen;
        double leftDamage;
        bool isWon;
    } const cases[] = {
        {"an arena challenger has lost", STAGE_TYPE_ARENA, emCampEnemy, 100, false},
        {"more heroes on their feet", STAGE_TYPE_PEAK, emCampEnemy, 0, true},
        {"fewer", STAGE_TYPE_PEAK, emCampPlayer, 100, false},
        {"as many, more damage", STAGE_TYPE_PEAK, emCampBoth, 100, true},
        {"as many, as much damage", STAGE_TYPE_PEAK, emCampBoth, 0, false},
    };
    Engine engine(gameTables());
    for (const auto& [what, stageType, fallen, leftDamage, isWon] : cases) {
        engine.enterStage(duel(*engine.tables, team, team, 1, stageType));
        // emCampBoth in a case means that nobody falls.
        if (fallen != emCampBoth) engine.alive_units[fallen + 1][0]->die(nullptr);
        engine.findFirstHero()->dmg_statistics += leftDamage;
        // A limit shorter than one step lets the single update run out of time.
        engine.time_limit = 0.01;
        engine.update(0.06);
        ASSERT_TRUE(engine.stage_ended);
        EXPECT_EQ(hasLeftWon(engine), isWon) << what;
    }
}

TEST(Duel, TeamsKeepTheOrderInWhichTheyWereSent) {
    // The JSON names place 1 before place 0, yet the team goes by the place keys. duelistsOf takes
    // the whole record as well as the table inside "defensive".
    const Value record = parseJson(R"({"defensive": {"1": {"heroId": "b"}, "0": {"heroId": "a"}}})");
    EXPECT_EQ(duelistsOf(record)[0]["heroId"].text(), "a");
    EXPECT_EQ(duelistsOf(record["defensive"])[1]["heroId"].text(), "b");
}

}  // namespace
}  // namespace ed

/*
 * Drives an Engine through stages made by hand and checks line-up, ticks, waves, endings and
 * reports. A test fills a Fight, calls enterStage, forces an outcome with killAll or a tiny
 * time_limit, and then needs an update before the engine notices it. A cleared wave stops the
 * engine until nextBattle brings the next one; after the last, stage_ended is set. Controllers and
 * a BattleHost listen in to show what the engine tells the outside and when.
 */
#include "app/battle/Engine.h"

#include <gtest/gtest.h>

#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

// The name goes into uid, which is what names prints, and range becomes the reach of the only
// skill, by which a wave lines up.
UnitFightInfo named(std::string name, double range = 100) {
    SkillInfo skill = strike();
    skill.conf.maxRange = range;
    UnitFightInfo record = Battlefield::fighter({skill});
    record.uid = std::move(name);
    return record;
}

// left and right are lists of waves, one after the other, and become sides 0 and 1 of fight_info.
Fight fight(std::vector<Wave> left, std::vector<Wave> right, Value extra_info = Value::table({{"waves", 3}})) {
    Fight fight;
    fight.fight_info = {std::move(left), std::move(right)};
    fight.extra_info = std::move(extra_info);
    return fight;
}

// Keeps the order of the list and puts a space after each name, the last included, so expected
// strings end in a space.
std::string names(const std::vector<Unit*>& units) {
    std::string joined;
    for (const Unit* unit : units) joined += unit->info.uid + " ";
    return joined;
}

// Fetches the first living unit afresh in each round, because a death changes the list that is
// being read. With emCampBoth it empties the field of both sides.
void killAll(Engine& engine, int camp) {
    while (engine.foreachAliveUnit(camp).size() > 0) engine.alive_units[camp + 1][0]->die(nullptr);
}

// GoogleTest builds a new fixture for each test, so no engine state passes from one test to the
// next; the tables are shared.
class EngineTest : public ::testing::Test {
protected:
    EngineTest() { setLogToStderr(false); }
    Engine engine{recordedTables()};
};

TEST_F(EngineTest, WavesLineUpByReachAndKeepTheirStartValues) {
    UnitFightInfo unfit = named("unfit");
    unfit.skills.clear();
    Fight entered =
        fight({{unfit}, {named("far", 400), unfit, named("near", 60), named("middle", 150)}}, {{named("enemy")}});
    // Start values are matched by wave and place as sent, before the unfit are left out. The first
    // wave has nobody fit and is passed over; in the second, the third entry belongs to "near"
    // although it ends up in front. Its mp of 1200 is cut to 1000, and the 5000 hp of "middle" to
    // its total of 1000.
    entered.battle_info[0] = {{{}}, {{}, {.hp = 1}, {.hp = 300, .mp = 1200}, {.hp = 5000}}};
    engine.enterStage(entered);
    ASSERT_EQ(names(engine.unit_list), "near middle far enemy ");
    EXPECT_EQ(engine.unit_list[0]->position, (Point{-80, -30}));
    // The third in line stands 200 behind the first.
    EXPECT_EQ(engine.unit_list[2]->position, (Point{-280, -30}));
    EXPECT_EQ(engine.unit_list[3]->position, (Point{1130, -30}));
    EXPECT_EQ(engine.unit_list[0]->getHp(), 300);
    EXPECT_EQ(engine.unit_list[0]->getMp(), 1000);
    EXPECT_EQ(engine.unit_list[1]->getHp(), 1000);
}

TEST_F(EngineTest, DefendersStandOnTheRight) {
    engine.enterStage(fight({{named("attacker")}}, {{named("own")}},
                            Value::table({{"pvpInfo", Value::table({{"pvpMode", "defend"}})}})));
    EXPECT_EQ(names(engine.unit_list), "attacker own ");
    // With pvpMode "defend" the first hero is sought in the right-hand team, at the place where an
    // enemy would otherwise stand.
    EXPECT_EQ(engine.findFirstHero()->info.uid, "own");
    EXPECT_EQ(engine.findFirstHero()->position.x, 1130);
}

TEST_F(EngineTest, WhoCannotFightStaysOut) {
    // Seven minus the one without skills leaves six who could fight, but a side fields no more
    // than five.
    Wave crowd(7, named("one"));
    crowd[1].skills.clear();
    engine.enterStage(fight({crowd}, {{named("enemy")}}));
    EXPECT_EQ(engine.foreachAliveUnit(emCampPlayer).size(), 5u);
}

TEST_F(EngineTest, RunsOneStepACall) {
    engine.enterStage(fight({{named("own")}}, {{named("enemy")}}));
    // 0.2 holds three steps of 0.06 and 0.02 over. One step is run, the other two are dropped
    // rather than made up for, and the remainder shortens the wait for the next to 0.06 - 0.02 =
    // 0.04.
    engine.update(0.2);
    EXPECT_EQ(engine.ticks, 1);
    EXPECT_NEAR(engine.next_tick, 0.04, 1e-9);
    for (int i = 0; i < 60; ++i) engine.update(1.0 / 60);
    // The next ticks fall at 0.04, 0.10 and so on up to 1.00 of the second just played. Rounding
    // decides whether that last one still counts, hence the tolerance.
    EXPECT_NEAR(engine.ticks, 17, 1);
}

TEST_F(EngineTest, SurvivorsMeetTheNextWave) {
    engine.enterStage(
        fight({{named("first"), named("second")}}, {{named("a")}, {named("b"), named("c")}, {named("d")}}));
    Unit& fallen = *engine.unit_list[0];
    Unit& survivor = *engine.unit_list[1];
    survivor.info.attr.hpr = 100;
    survivor.setHp(500);
    // A summoned unit belongs to the wave it was called in: it is gone from unit_list after
    // nextBattle, and costs no star in the end.
    engine.summonUnit(engine.createUnit(named("summon"), emCampPlayer, emUnitType_SummonedUnit), {0, 0}, survivor);
    fallen.die(nullptr);
    killAll(engine, emCampEnemy);
    // The rebuild carries the hpr written into info over to the attributes. The survivor then
    // enters the next wave with 500 + 100 hp.
    survivor.rebuild();
    engine.update(0.06);
    EXPECT_FALSE(engine.running);
    EXPECT_FALSE(engine.stage_ended);
    engine.nextBattle();
    // The fallen hero stays in unit_list but not among the living, and the survivor moves up to
    // the first place.
    EXPECT_EQ(names(engine.unit_list), "first second b c ");
    EXPECT_EQ(names(engine.alive_units[emCampPlayer + 1]), "second ");
    EXPECT_EQ(survivor.position, (Point{-80, -30}));
    EXPECT_EQ(survivor.getHp(), 600);
    EXPECT_EQ(engine.wave_id, 2);

    killAll(engine, emCampEnemy);
    engine.update(0.06);
    engine.nextBattle();
    killAll(engine, emCampEnemy);
    engine.update(0.06);
    EXPECT_TRUE(engine.stage_ended);
    EXPECT_EQ(engine.result_stars, 2) << "one hero fell";
}

// Stars are 3 for a win without losses, 0 when time runs out and -1 for a defeat. If both sides
// fall together, it is a win with 2 stars in the last wave, and a defeat while another wave is
// still to come.
TEST_F(EngineTest, FightsEndAsTheirRulesSay) {
    const struct {
        const char* what;
        std::function<void(Engine&)> happens;
        int waves, stars;
    } cases[] = {
        {"all enemies fall", [](Engine& engine) { killAll(engine, emCampEnemy); }, 1, 3},
        {"all heroes fall", [](Engine& engine) { killAll(engine, emCampPlayer); }, 1, -1},
        {"both in the last wave", [](Engine& engine) { killAll(engine, emCampBoth); }, 1, 2},
        {"both with a wave to come", [](Engine& engine) { killAll(engine, emCampBoth); }, 2, -1},
        {"time", [](Engine& engine) { engine.time_limit = 0.01; }, 1, 0},
    };
    for (const auto& [what, happens, waves, stars] : cases) {
        // extra_info says 3 waves in each case, but the stage ends with the waves that fight_info
        // really holds.
        engine.enterStage(fight({{named("own")}}, std::vector<Wave>(waves, {named("enemy")})));
        happens(engine);
        engine.update(0.06);
        EXPECT_TRUE(engine.stage_ended) << what;
        EXPECT_EQ(engine.result_stars, stars) << what;
    }
}

TEST_F(EngineTest, StageBuffsReachEveryWaveOfTheirSide) {
    // Camp -1 is the enemy side, so the own hero must stay without a buff. The second round of the
    // loop shows that a later wave gets it too.
    const Value buffs = Value::list({Value::table({{"buff_id", 204}, {"camp", -1}})});
    engine.enterStage(
        fight({{named("own")}}, {{named("a")}, {named("b")}}, Value::table({{"waves", 2}, {"buff", buffs}})));
    for (int wave = 0; wave < 2; ++wave) {
        EXPECT_EQ(engine.getBossInfo()->buff_list.size(), 1u);
        EXPECT_TRUE(engine.findFirstHero()->buff_list.empty());
        killAll(engine, emCampEnemy);
        engine.update(0.06);
        engine.nextBattle();
    }
}

TEST_F(EngineTest, CrusadeTimeOutCostsEverybodysLife) {
    engine.enterStage(fight({{named("own")}}, {{named("enemy")}}, Value::table({{"waves", 1}, {"crusadeInfo", true}})));
    engine.time_limit = 0.01;
    engine.update(0.06);
    // Both sides are in unit_list, so the enemy loses its hp as well.
    for (const Unit* unit : engine.unit_list) EXPECT_EQ(unit->getHp(), 0);
}

TEST_F(EngineTest, ControllerHearsOfEveryWave) {
    struct Listener : BaseBattleController {
        using BaseBattleController::BaseBattleController;
        // Heard once for each wave and with a delay: after nextBattle it is still missing at 200
        // calls, about 3.3 seconds, and has come by 220, about 3.7.
        void onEnterStage() override { ++entered; }
        void onWaveComplete() override { ++waves; }
        int entered = 0, waves = 0;
    };
    const auto listener = std::make_shared<Listener>(engine);
    engine.enterStage(fight({{named("own")}}, {{named("a")}, {named("b")}}), listener);
    for (int i = 0; i < 300; ++i) engine.update(1.0 / 60);
    EXPECT_EQ(listener->entered, 1);
    killAll(engine, emCampEnemy);
    engine.update(0.06);
    engine.nextBattle();
    for (int i = 0; i < 200; ++i) engine.update(1.0 / 60);
    EXPECT_EQ(listener->entered, 1) << "not before its time";
    for (int i = 0; i < 20; ++i) engine.update(1.0 / 60);
    EXPECT_EQ(listener->entered, 2);
    EXPECT_EQ(listener->waves, 1);
}

TEST_F(EngineTest, ControllersMayCallForAnotherUltimateDuringOne) {
    // Answers a cast by asking for the ultimates of the caster's whole side, the caster's own
    // included, while the engine is still busy with the cast it is reporting.
    struct Echo : BaseBattleController {
        using BaseBattleController::BaseBattleController;
        void onSkillCast(Unit& caster, Skill&) override {
            for (Unit* unit : engine.unit_list)
                if (unit->camp == caster.camp) engine.manuallyCastSkill(*unit);
        }
    };
    UnitFightInfo hero = named("hero");
    hero.skills.push_back(strike("ult", CastType::act));
    hero.skills.back().conf.maxRange = 0;
    engine.enterStage(fight({Wave(5, hero)}, {{named("enemy")}}), std::make_shared<Echo>(engine));
    // With everybody at one x, the ultimate's maxRange of 0 is enough and nobody has to walk
    // first.
    for (Unit* unit : engine.unit_list) unit->position.x = 500;
    engine.update(0.06);
    engine.manuallyCastSkill(*engine.unit_list[0]);
    for (int i = 0; i < 2; ++i) engine.update(0.06);
    // The five heroes come first in unit_list; one request must have set off the ultimate of each.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(engine.unit_list[i]->current_skill, engine.unit_list[i]->manual_skill) << i;
}

// ---- Reports ----

struct Host : BattleHost {
    void report(std::string_view request, const Value& parameters) override {
        reported = std::string(request) + " " + toJson(parameters);
        ++reports;
    }
    void openResult(const BattleResult& given) override { result = given; }
    void leaveBattleScene(double) override { ++left; }

    std::string reported;
    int reports = 0, left = 0;
    BattleResult result;
};

// An empty expected string stands for a mode that sends nothing, as the pvp and teach cases do.
TEST_F(EngineTest, EachModeReportsInItsWay) {
    const Value hire = Value::table({{"id", "friend"}, {"heroId", "hired"}});
    const auto stage = [&](int type, const Value& hireInfo = {}) {
        return Value::table({{"waves", 1},
                             {"stageType", type},
                             {"stageId", 7},
                             {"herolist", Value::list({"own"})},
                             {"param", Value::table({{"hireInfo", hireInfo}})}});
    };
    const struct {
        Value extra;
        std::string reported;
    } cases[] = {
        {stage(STAGE_TYPE_NORMAL), R"(STAGE_NORMAL_BATTLE_END [["own"],7,3,{}])"},
        {stage(STAGE_TYPE_ELITE, hire),
         R"(STAGE_ELITE_BATTLE_END [["own"],7,2,{"playerId":"friend","heroId":"hired"}])"},
        {Value::table(
             {{"waves", 1}, {"crusadeInfo", true}, {"stageId", 4}, {"param", Value::table({{"hireInfo", hire}})}}),
         R"(TOWER_FIGHT_RESULT [4,0,{"own":{"hp":500,"mp":0,"times":0}},{"enemy":{"hp":0,"mp":0,"times":0}},)"
         R"({"hp":1000,"mp":0,"times":0,"playerId":"friend","heroId":"hired"}])"},
        {Value::table(
             {{"waves", 1}, {"pool", true}, {"seqIndex", 2}, {"idx", 3}, {"heros", Value::table({{"own", 1}})}}),
         R"(PROPHECY_BATTLE [2,3,1,["own"]])"},
        {Value::table({{"waves", 1}, {"pvpInfo", Value::table()}}), ""},
        {Value::table({{"waves", 1}, {"teach", true}}), ""},
    };
    for (const auto& [extra, reported] : cases) {
        Host host;
        engine.host = &host;
        UnitFightInfo scaled = named("own");
        // The factor of 2 has to be taken out of the report again: the 1000 hp set below appear in
        // the crusade report as 500.
        scaled.fix.set(&Attributes::hp, 2);
        engine.enterStage(fight({{scaled, named("hired")}}, {{named("enemy")}}, extra));
        engine.unit_list[0]->setHp(1000);
        killAll(engine, emCampEnemy);
        engine.update(0.06);
        EXPECT_EQ(host.reported, reported);
        // Leaving after the end must not report a second time, nor make up a report for a mode
        // without one.
        engine.exitStage(Result::Quit, true);
        EXPECT_EQ(host.reports, reported.empty() ? 0 : 1) << "a fight is reported once";
        EXPECT_EQ(host.left, 1);
    }
    // The engine holds a plain pointer to a host local to the loop, so it is cleared before the
    // engine is used any further.
    engine.host = nullptr;
}

TEST_F(EngineTest, WoundsOfACrusadeTravelWithoutWhatStagesMakeOfThem) {
    Host host;
    engine.host = &host;
    UnitFightInfo hero = named("own");
    hero.fix.set(&Attributes::hp, 1.5);
    Fight entered =
        fight({{hero, named("fresh")}}, {{named("enemy")}}, Value::table({{"waves", 1}, {"crusadeInfo", true}}));
    // The stored 400 hp enter the fight as 400 * 1.5 = 600 and are reported as 400 again. Wounds
    // read from an empty record mean full health.
    entered.battle_info[0] = {
        {readWounds(parseJson(R"({"hp": 400, "mp": 70, "times": 1})"), hero.fix), readWounds({}, {})}};
    engine.enterStage(entered);
    EXPECT_EQ(engine.unit_list[0]->getHp(), 600);
    EXPECT_EQ(engine.unit_list[1]->getHp(), 1000);
    killAll(engine, emCampEnemy);
    engine.update(0.06);
    EXPECT_NE(host.reported.find(R"("own":{"hp":400,"mp":70,"times":1})"), std::string::npos) << host.reported;
    engine.host = nullptr;
}

TEST_F(EngineTest, GuildRaidCountsTheFinalBossTwice) {
    Host host;
    engine.host = &host;
    // start_wave 1 makes the first wave here number 2 in the report, while the last one goes under
    // "final" because of hasFinalBoss.
    const Value extra = Value::table(
        {{"waves", 3}, {"start_wave", 1}, {"stageType", STAGE_TYPE_UNION}, {"hasFinalBoss", true}, {"stageId", 5}});
    UnitFightInfo enemy = named("enemy"), boss = named("boss");
    enemy.key = "4";
    boss.key = "1";
    engine.enterStage(fight({{named("own")}}, {{enemy}, {boss}}, extra));
    const double before = engine.time_limit;
    for (int damage : {100, 300}) {
        // Damage counts wave by wave, with the boss's doubled: 100 + 2 * 300 = 700.
        engine.findFirstHero()->dmg_statistics = damage;
        killAll(engine, emCampEnemy);
        engine.update(0.06);
        if (!engine.stage_ended) engine.nextBattle();
    }
    EXPECT_NEAR(engine.time_limit, before - 0.12, 1e-9) << "one countdown for all waves";
    EXPECT_EQ(host.reported, R"(LEAGUE_STAGE_BATTLE [[],5,[],{"2":{"4":{"hp":0,"die":"1","heroId":"enemy"}},)"
                             R"("final":{"hp":0,"die":"1","heroId":"boss"}},700])");
    engine.battleResult(Value::table({{"code", 500}}));
    EXPECT_EQ(host.result.delay, 0) << "no result after a failed report";
    engine.battleResult(Value::table({{"code", 200}}));
    EXPECT_EQ(host.result.delay, 3);
    // The result shows the plain 300 of the last wave, without the doubling.
    EXPECT_EQ(host.result.damageData["0"].at(0)["damage"].number(), 300);
    engine.host = nullptr;
}

}  // namespace
}  // namespace ed

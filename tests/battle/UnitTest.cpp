/*
 * Puts units into small battles and checks how they lose hp, earn energy, die, share auras, move
 * and change skeletons. Each test sets up its own Battlefield, adds fighters by camp and position,
 * then calls a unit's methods directly or lets time pass with run or update. Where a test has to
 * count, add to or silence a step of the engine, it overrides the hook of that one unit or buff,
 * and calls base unless the step is to be left out.
 */
#include <gtest/gtest.h>

#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

UnitFightInfo withAttr(std::initializer_list<std::pair<Attribute, double>> numbers, double hp = 100000) {
    UnitFightInfo record = Battlefield::fighter({strike()}, hp);
    for (const auto& [attribute, number] : numbers) record.attr.*attribute = number;
    return record;
}

TEST(Unit, LosesWhatDefenceAndReductionLeave) {
    using A = Attributes;
    // The target's 50 of ad divides a blow of 1000 by 1.4, which leaves 714.29; 20 of map takes a
    // fifth of that, which leaves 571.43. The source's 50 of iad cancels the 50 of ad, and 100 of
    // acri doubles the blow.
    const struct {
        DamageType type;
        std::initializer_list<std::pair<Attribute, double>> target, source;
        double lost;
    } cases[] = {
        {DamageType::ap, {{&A::ad, 50}}, {}, 714.29},
        {DamageType::ap, {{&A::ad, 50}, {&A::map, 20}}, {}, 571.43},
        {DamageType::ap, {{&A::ad, 50}}, {{&A::iad, 50}}, 1000},
        {DamageType::ap, {{&A::map, 100}}, {}, 0},
        {DamageType::sp, {{&A::sd, 25}}, {}, 714.29},
        {DamageType::holy, {{&A::ad, 50}, {&A::sd, 50}, {&A::map, 100}}, {}, 1000},
        {DamageType::ap, {}, {{&A::acri, 100}}, 2000},
        {DamageType::mega, {}, {}, 0},
        {DamageType::Unknown, {}, {}, 0},
    };
    for (const auto& [type, target, source, lost] : cases) {
        Battlefield field;
        Unit& attacker = field.add(emCampPlayer, {100, 0}, withAttr(source));
        Unit& victim = field.add(emCampEnemy, {200, 0}, withAttr(target));
        // The loss must agree in three places: the result, the attacker's statistics and the
        // victim's hp. A blow that does nothing must not count for the attacker either.
        EXPECT_NEAR(victim.takeDamage({.amount = 1000, .type = type, .source = &attacker}), lost, 0.01);
        EXPECT_NEAR(attacker.dmg_statistics, lost, 0.01);
        EXPECT_NEAR(victim.getHp(), 100000 - lost, 0.01);
    }
}

TEST(Unit, GainsRageFromBlowsAndStaggersUnderHeavyOnes) {
    Battlefield field;
    UnitFightInfo record = Battlefield::fighter();
    record.mpGainRate = 500;
    Unit& unit = field.add(emCampPlayer, {100, 0}, record);
    // 80 of 1000 hp is 8 percent, and that share of the gain rate of 500 makes 40 energy.
    unit.takeDamage({.amount = 80, .type = DamageType::holy});
    EXPECT_EQ(unit.state, emUnitState_Idle) << "8 percent do not interrupt";
    EXPECT_DOUBLE_EQ(unit.getMp(), 40);
    unit.takeDamage({.amount = 81, .type = DamageType::holy});
    EXPECT_EQ(unit.state, emUnitState_Hurt);
    unit.setMp(5000);
    EXPECT_EQ(unit.getMp(), 1000);
    unit.takeHeal(5000);
    EXPECT_EQ(unit.getHp(), 1000);
}

TEST(Unit, KillsEarnEnergyForHeroesAlone) {
    Battlefield field;
    Unit& hero = field.add(emCampPlayer, {100, 0});
    const auto summonFor = [&](Unit& summoner) -> Unit& {
        Unit& summon = field.engine.createUnit(Battlefield::fighter(), summoner.camp, emUnitType_SummonedUnit);
        field.engine.summonUnit(summon, {0, 0}, summoner);
        return summon;
    };
    const auto enemy = [&]() -> Unit& { return field.add(emCampEnemy, {200, 0}); };
    hero.setMp(800);
    // A kill is worth 300, as a later check shows, so 800 would become 1100 and is held at 1000.
    enemy().die(&hero);
    EXPECT_EQ(hero.getMp(), 1000);
    hero.setMp(0);
    summonFor(enemy()).die(&hero);
    EXPECT_EQ(hero.getMp(), 0) << "a summon is worth nothing to a hero";
    enemy().die(&summonFor(hero));
    EXPECT_EQ(hero.getMp(), 300) << "a summon kills for its summoner";
    Unit& late = enemy();
    hero.die(nullptr);
    late.die(&hero);
    EXPECT_EQ(hero.getMp(), 0) << "nothing for the dead";
    EXPECT_TRUE(hero.summon_list.empty()) << "summons go with their summoner";
}

TEST(Unit, DiesOnceWhateverItsBuffsDoWhenTheyEnd) {
    // A mark that explodes when it ends, and hits its own bearer, too.
    Battlefield field;
    Unit& victim = field.add(emCampEnemy, {200, 0});
    Unit& neighbour = field.add(emCampEnemy, {250, 0});
    int explosions = 0;
    for (Unit* bearer : {&victim, &neighbour}) {
        const auto mark = bearer->giveBuff(buffRow({}), nullptr);
        // The victim's end sets off its mark, which fells the neighbour, whose mark goes off in
        // turn: two explosions, and no third however often the dying are hit.
        mark->onRemoved.override([&](auto base, Buff&) {
            ++explosions;
            for (Unit& unit : field.engine.foreachAliveUnit(emCampEnemy))
                unit.takeDamage({.amount = 5000, .type = DamageType::holy});
            base();
        });
    }
    int deaths = 0;
    for (Unit* unit : {&victim, &neighbour})
        unit->die.override([&](auto base, Unit& self, Unit* killer) {
            // Has to be read before base, which ends the life. A second call on a dead unit adds
            // 0, so this counts deaths and not calls.
            deaths += self.isAlive();
            base(killer);
        });
    victim.takeDamage({.amount = 5000, .type = DamageType::holy});
    EXPECT_EQ(explosions, 2);
    EXPECT_EQ(deaths, 2);
    EXPECT_EQ(field.engine.foreachAliveUnit(emCampEnemy).size(), 0u);
}

TEST(Unit, DamageOverTimeNeverKills) {
    Battlefield field;
    Unit& unit = field.add(emCampPlayer, {100, 0}, Battlefield::fighter({strike()}, 50));
    field.add(emCampEnemy, {900, 0});
    const auto burn = std::make_shared<BuffRow>();
    burn->setBonus(&Attributes::hpt, -1000);
    unit.giveBuff(burn, nullptr);
    field.run(0.3);
    EXPECT_EQ(unit.getHp(), 1);
    // The floor of 1 must not hold for a dead unit, or the burn would lift its 0 back to 1.
    unit.die(nullptr);
    field.run(0.3);
    EXPECT_EQ(unit.getHp(), 0) << "nor does it wake the dead";
}

TEST(Unit, AurasEndWithTheirHolder) {
    Battlefield field;
    SkillInfo aura = strike("aura", CastType::aura);
    aura.conf.passiveAttr = &Attributes::ap;
    aura.conf.add = 25;
    Unit& holder = field.add(emCampPlayer, {100, 0}, Battlefield::fighter({strike(), aura}));
    Unit& ally = field.add(emCampPlayer, {200, 0});
    ally.rebuild();
    EXPECT_EQ(ally.attribs.ap, 25);
    // No rebuild is asked for after this, so the death itself has to take the 25 from the ally.
    holder.die(nullptr);
    EXPECT_EQ(ally.attribs.ap, 0);
}

TEST(Unit, StopsAtTheEdgeAndIsThrownOnlyWhenItCanBe) {
    Battlefield field;
    Unit& unit = field.add(emCampPlayer, {1010, 0});
    unit.walk_v = {140, 0};
    unit.current_skill = nullptr;
    unit.state = emUnitState_Hurt;
    unit.update(0.06);
    EXPECT_EQ(unit.position.x, 1010);

    unit.position = {500, 0};
    unit.walk_v = {};
    unit.knockup(0.5, {200, 0});
    // Ten steps make 0.6 seconds, longer than the throw of 0.5. At 200 in 0.5 seconds a step
    // covers about 24, so the tolerance is roughly one step.
    for (int i = 0; i < 10; ++i) unit.update(0.06);
    EXPECT_NEAR(unit.position.x, 700, 25);
    const double stopped = unit.position.x;
    unit.giveBuff(buffRow({ControlEffect::uncontrollableweak}), nullptr);
    unit.knockup(0.5, {200, 0});
    unit.update(0.06);
    EXPECT_EQ(unit.position.x, stopped);
}

// Friends push each other away from his line faster than they would come back on a slant.
TEST(Unit, GoesStraightToTheLineOfAFoeBeyondTheEdge) {
    Battlefield field;
    const double edge = field.engine.stage_rect.maxX;
    Unit& foe = field.add(emCampEnemy, {edge + 80, 0});
    foe.update.override([](auto, Unit&, double) {});
    // 129 along and 70 across make a distance of about 147, out of a range of 135. Unless a hero
    // gets nearer to the edge, he has to come within about 40 of the foe's line.
    for (const double line : {70.0, -70.0}) field.add(emCampPlayer, {edge - 49, line}).attack_range = 135;
    field.run(0.5);
    for (const Unit& hero : field.engine.foreachAliveUnit(emCampPlayer))
        EXPECT_LE(std::sqrt(distanceSQ(hero.position, foe.position)), 135);
}

TEST(Unit, WornSkeletonsComeOffInAnyOrder) {
    Battlefield field;
    Unit& unit = field.add(emCampPlayer, {100, 0});
    // Each number still finds its puppet after another one is gone, so it is no place in the
    // stack.
    const int lower = unit.pushPuppet("SilverDragon"), upper = unit.pushPuppet("AncientTreant");
    unit.removePuppet(lower);
    EXPECT_EQ(unit.puppet_stack.back(), "AncientTreant");
    EXPECT_EQ(unit.basic_skill->phase_list[0].duration, 1.875);
    unit.removePuppet(upper);
    EXPECT_EQ(unit.puppet_stack.back(), "TA");
    unit.removePuppet(7);
    EXPECT_EQ(unit.basic_skill->phase_list[0].duration, 1.125);
}

}  // namespace
}  // namespace ed

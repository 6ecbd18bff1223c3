// Bosses of the prophecy pool, and the raid boss who sends illusions.
#include "tests/battle/FightersTest.h"

namespace ed {
namespace {

using PoolBossesTest = FightersTest;

// Takes away the boss's defences, so that what remains of a blow is the doing of the scripts. They
// stay at zero for later blows too, until the attributes are rebuilt.
double loss(Unit& boss, Damage hit) {
    boss.attribs.map = boss.attribs.msp = boss.attribs.ad = boss.attribs.sd = 0;
    return boss.takeDamage(hit);
}

TEST_F(PoolBossesTest, OnlyFireHurtsCM) {
    Unit& cm = add("poolBoss_0001", emCampEnemy, {700, 0});
    const SkillRow* ice = nullptr;
    // Keeps a pointer into the boss's own list, which must not change as long as the row is used.
    for (const SkillRow& row : cm.aura_skill_list)
        if (row.skillName == "CM_pasv4") ice = &row;
    ASSERT_TRUE(ice);
    // The argument is the percentage kept off: 1000 * (100 - x) / 100 is 10 * (100 - x), so 90
    // would let 100 through.
    EXPECT_NEAR(loss(cm, {.amount = 1000, .type = DamageType::ap}), 10 * (100 - ice->scriptArg2), 1e-6);
    EXPECT_NEAR(loss(cm, {.amount = 1000, .type = DamageType::sp}), 10 * (100 - ice->scriptArg3), 1e-6);
    EXPECT_NEAR(loss(cm, {.amount = 1000, .type = DamageType::holy}), 10 * (100 - ice->scriptArg4), 1e-6);
    // Fire is judged by its attribute and not by its type, which is the same as in the blow above
    // but one. Its argument is a plain factor, not a percentage.
    EXPECT_NEAR(loss(cm, {.amount = 1000, .type = DamageType::sp, .skillAttrs = {"fire"}}), 1000 * ice->scriptArg5,
                1e-6);
}

TEST_F(PoolBossesTest, DamageOverTimeReachesCMOnlyAsFire) {
    Unit& cm = add("poolBoss_0001", emCampEnemy, {700, 0});
    Unit& thd = add("THD", emCampPlayer, {500, 0});
    Unit& sil = add("Sil", emCampPlayer, {500, 0});
    // Burning that counts as fire works in full, the other at a tenth.
    for (const auto& [skill, share] : {std::pair{thd.skill("THD_ult"), 1.0}, {sil.skill("Sil_atk2"), 0.1}}) {
        // Laid on twice, with the first removed in between, to show that the share isn't taken a
        // second time from a value already reduced.
        for (int landing = 0; landing < 2; ++landing) {
            const auto burn = cm.addBuff(skill->createBuff(cm));
            EXPECT_NEAR(cm.attribs.hpt, share * skill->conf.buff_info->bonus(&Attributes::hpt), 1e-6);
            cm.removeBuff(burn);
        }
    }
}

TEST_F(PoolBossesTest, FireThawsCMsGrowingPower) {
    Unit& cm = add("poolBoss_0001", emCampEnemy, {700, 0});
    Unit& hero = dummy(emCampPlayer, {600, 0}, 1e9);
    Skill& ult = *cm.skill("CM_ult");
    // What a hit is worth in the middle of her step.
    double power = 0;
    // Her power is raised only while she takes her step, so it has to be read from inside. The
    // usual update follows unchanged.
    ult.update.override([&](auto base, Skill& skill, double dt_action, double dt_cd) {
        power = skill.power(cm, hero).value;
        base(dt_action, dt_cd);
    });
    const double plain = ult.power(cm, hero).value;
    // One long step of 5 seconds gives the power time to grow.
    cm.update(5);
    EXPECT_GT(power, plain);
    EXPECT_NEAR(ult.power(cm, hero).value, plain, 1e-6) << "between the steps";
    // Twenty tiny blows of fire, far too weak to matter as harm, take the growth away again.
    for (int i = 0; i < 20; ++i) cm.takeDamage({.amount = 1, .type = DamageType::sp, .skillAttrs = {"fire"}});
    // So short a step adds almost no new growth but still lets the override read the power.
    cm.update(1e-9);
    EXPECT_NEAR(power, plain, 1e-6);
}

TEST_F(PoolBossesTest, BlowsBounceOffTheMachinesUntilTheLastSpark) {
    for (const char* id : {"poolBoss_0002", "poolBoss_0003"}) {
        SCOPED_TRACE(id);
        Unit& machine = add(id, emCampEnemy, {700, 0});
        // The blow reports harm, yet the next line finds the machine's health untouched.
        EXPECT_GT(loss(machine, {.amount = 1e9, .type = DamageType::ap}), 0);
        EXPECT_EQ(lost(machine), 0);
        machine.giveBuff(57, machine);
        machine.setHp(0.4);
        // A blow of 1 is more than the 0.4 health left and still doesn't kill. One of 2 does.
        loss(machine, {.amount = 1, .type = DamageType::holy});
        EXPECT_TRUE(machine.isAlive());
        loss(machine, {.amount = 2, .type = DamageType::holy});
        EXPECT_FALSE(machine.isAlive());
    }
}

TEST_F(PoolBossesTest, HuskarNeverPaysWithHisLastHealth) {
    Unit& huskar = add("poolBoss_0101", emCampEnemy, {700, 0});
    Unit& hero = dummy(emCampPlayer, {700, 0});
    Skill& ult = *huskar.skill("Huskar_ult");
    ult.target = &hero;
    // At this count he only leaps back and does no harm. Both stand at 700, so there is no
    // direction between them to go by, and he still needs one.
    ult.attack_counter = 1;
    ult.takeEffectOn(hero, nullptr);
    EXPECT_NEAR(huskar.walk_v.x, 316, 1e-6) << "from the same spot he leaps back";
    EXPECT_EQ(lost(hero), 0);
    ult.attack_counter = 2;
    ult.takeEffectOn(hero, nullptr);
    // The strike costs him 24 percent of his total health.
    EXPECT_NEAR(lost(huskar), 0.24 * huskar.attribs.totalhp, 1);
    // Now he has 10 percent and the price is 24. He pays down to 1 and strikes all the same.
    huskar.setHp(0.1 * huskar.attribs.totalhp);
    ult.takeEffectOn(hero, nullptr);
    EXPECT_EQ(huskar.getHp(), 1);
    EXPECT_GT(lost(hero), 0);
}

TEST_F(PoolBossesTest, TheDragonHoldsWhoeverWalks) {
    Unit& dragon = add("poolBoss_0102", emCampEnemy, {800, 0});
    Unit& walker = add("Axe", emCampPlayer, {500, 0});
    Unit& flyer = add("SF", emCampPlayer, {500, 50});
    const auto morning = dragon.addBuff(dragon.skill("SilverDragon_atk4")->createBuff(dragon));
    morning->update(0.06);
    // A second step must not lay the frost on the walker again: one buff is expected.
    morning->update(0.06);
    EXPECT_EQ(walker.buff_list.size(), 1u);
    EXPECT_TRUE(walker.buff_effects.has(ControlEffect::frozen));
    EXPECT_TRUE(flyer.buff_list.empty());
}

// The wind goes to somebody near the one struck. The invulnerable one at 599 is passed over and
// the one at 400, 100 away, isn't reached, which leaves the one at 550.
TEST_F(PoolBossesTest, TheDragonStrikesWhoeverStandsBeside) {
    Unit& dragon = add("poolBoss_0102", emCampEnemy, {800, 0});
    Unit& hero = dummy(emCampPlayer, {500, 0});
    Unit& near = dummy(emCampPlayer, {599, 0});
    Unit& far = dummy(emCampPlayer, {400, 0});
    near.giveBuff(buffRow({ControlEffect::invulnerable}), nullptr);
    Unit& between = dummy(emCampPlayer, {550, 0});
    dragon.skill("SilverDragon_atk2")->takeEffectOn(hero, nullptr);
    EXPECT_EQ(lost(near), 0);
    EXPECT_EQ(lost(far), 0);
    EXPECT_GT(lost(between), 0);
    // He takes two strikes and the one beside him one. A factor of 1.5 tells them apart even if
    // the two differ somewhat.
    EXPECT_GT(lost(hero), 1.5 * lost(between)) << "struck by the wing and by its wind";
}

TEST_F(PoolBossesTest, TinyThrowsOneAtTheOthers) {
    Unit& tiny = add("poolBoss_0103", emCampEnemy, {700, 0});
    Unit& hero = dummy(emCampPlayer, {500, 0});
    Unit& beside = dummy(emCampPlayer, {400, 0});
    Unit& apart = dummy(emCampPlayer, {100, 0});
    Skill& ult = *tiny.skill("Tiny_ult");
    ult.target = &hero;
    strikeAll(ult, 1);
    hero.knockup(1, {-60, 0});
    ult.update(0.06, 0.06);
    // Lands him by hand. The one at 400 is near enough for the burst, the one at 100 is not.
    hero.knockup_time = 0;
    ult.update(0.06, 0.06);
    EXPECT_GT(lost(beside), 0);
    EXPECT_EQ(lost(apart), 0);
}

TEST_F(PoolBossesTest, CocosColdLightFreezes) {
    Unit& boss = add("boss_0111", emCampEnemy, {700, 0});
    boss.castSkill(*boss.skill("Coco_mega"), &boss);
    // Ends the skill at once. Its effect is a change to another skill's row, so that row may be
    // read only after this.
    boss.skill("Coco_mega")->finish();
    const BuffInfo cold = boss.skill("Coco_ult")->conf.buff_info;
    ASSERT_TRUE(cold);
    EXPECT_TRUE(cold->ControlEffects.contains(ControlEffect::frozen));
}

TEST_F(PoolBossesTest, TBSendsFourIllusionsAtOnce) {
    Unit& boss = add("boss_0109", emCampEnemy, {800, 0});
    Unit& hero = dummy(emCampPlayer, {500, 0});
    boss.skill("TB_atk2")->takeEffectOn(hero, nullptr);
    ASSERT_EQ(boss.summon_list.size(), 4u);
    // 80 away from the hero on both axes.
    EXPECT_EQ(boss.summon_list[0]->position, (Point{420, 80}));
    EXPECT_EQ(lost(hero), 0);
    Skill& ult = *boss.skill("TB_ult");
    ult.cd_remaining = 0;
    // With energy and no wait, the only thing that can forbid the second cast is the mask he
    // already wears.
    boss.setMp(100);
    EXPECT_TRUE(ult.canCastWithTarget(&hero));
    boss.addBuff(ult.createBuff(boss));
    ++field.engine.ticks;
    EXPECT_FALSE(ult.canCastWithTarget(&hero));
    // While the mask is on, his basic strike flies instead of being dealt by hand.
    EXPECT_EQ(boss.basic_skill->conf.trackType, TrackType::projectile);
    boss.die(nullptr);
    // The illusions don't outlive him.
    EXPECT_EQ(field.engine.foreachAliveUnit(emCampEnemy).size(), 0u);
}

TEST_F(PoolBossesTest, TBStrikesAlsoWithoutEnergy) {
    Unit& boss = add("boss_0109", emCampEnemy, {600, 0});
    Unit& hero = dummy(emCampPlayer, {500, 0});
    // Everything but the basic strike and the ultimate is put off, so he has to get along with
    // these two.
    for (const auto& skill : boss.skill_list) skill->cd_remaining = skill.get() == boss.basic_skill ? 0 : 1e9;
    boss.skill("TB_ult")->cd_remaining = 0;
    // Twelve seconds, time enough to change masks and strike.
    for (double time = 0; time < 12; time += 0.06) {
        ++field.engine.ticks;
        boss.update(0.06);
    }
    EXPECT_GT(lost(hero), 0) << "one mask after the other";
}

}  // namespace
}  // namespace ed

// What each script adds to its fighter's rows.
#include "tests/battle/FightersTest.h"

namespace ed {
namespace {

struct ScriptsTest : FightersTest {
    ScriptsTest() : FightersTest(recordedTables()) {}
};

TEST_F(ScriptsTest, AMClosesInAndBurnsEnergy) {
    Unit& am = add("AM", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {500, 40});
    foe.setMp(1000);
    Skill& atk2 = *am.skill("AM_atk2");
    am.castSkill(atk2, &foe);
    EXPECT_EQ(atk2.current_phase_idx, 1);
    // From 400 away the skill opens with phase 1, a leap that ends 70 short of the target, at its
    // height on the field, and does no harm. The blow belongs to phase 2.
    strikeAll(atk2, 1);
    EXPECT_EQ(am.position, (Point{430, 40}));
    EXPECT_EQ(foe.getHp(), 1e6);
    atk2.startPhase(2);
    // So high a dod makes the blow miss, which parts the loss of energy from the loss of health.
    foe.attribs.dod = 1e9;
    strikeAll(atk2, 1);
    EXPECT_EQ(foe.getHp(), 1e6) << "dodged";
    EXPECT_NEAR(foe.getMp(), 1000 - atk2.conf.scriptArg2, 1e-9) << "and burnt all the same";
    // He still stands 70 away from the leap, so the cast skips phase 1.
    am.castSkill(atk2, &foe);
    EXPECT_EQ(atk2.current_phase_idx, 2) << "a near target is struck at once";

    foe.position = {1040, 0};
    Skill& ult = *am.skill("AM_ult");
    am.castSkill(ult, &foe);
    strikeAll(ult, 1);
    EXPECT_EQ(am.position.x, 1050) << "the step behind the target stays on the field";
}

TEST_F(ScriptsTest, AVFliesOverTheFieldAndReturns) {
    Unit& av = add("AV", emCampPlayer, {400, 30});
    dummy(emCampEnemy, {600, 0});
    Skill& atk3 = *av.skill("AV_atk3");
    atk3.cd_remaining = 0;
    av.castSkill(atk3, field.engine.getBossInfo());
    double farthest = 0;
    // The flight lasts as long as the skill is current. He must get more than 400 beyond his start
    // and yet end on the very point he left, with no buff remaining.
    while (av.current_skill == &atk3) {
        av.update(0.06);
        farthest = std::max(farthest, av.position.x);
    }
    EXPECT_GT(farthest, 800);
    EXPECT_EQ(av.position, (Point{400, 30}));
    EXPECT_TRUE(av.buff_list.empty());
}

TEST_F(ScriptsTest, AVDropsBombsWhereTheTargetStood) {
    Unit& av = add("AV", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {600, 50});
    Skill& ult = *av.skill("AV_ult");
    ult.target = &foe;
    av.castSkill(ult, &foe);
    // The foe walks off between cast and strike. The bomb still appears above the old place, so
    // the skill has to keep the position from the cast.
    foe.position = {900, 0};
    strikeAll(ult, 1);
    ASSERT_EQ(field.engine.projectile_list.size(), 1u);
    EXPECT_EQ(field.engine.projectile_list[0]->position, (Point{600, 50}));
    EXPECT_EQ(field.engine.projectile_list[0]->height, 400);
}

TEST_F(ScriptsTest, AxeExecutesTheWounded) {
    Unit& axe = add("Axe", emCampPlayer, {400, 0});
    Skill& ult = *axe.skill("Axe_ult");
    // Each call strikes a fresh dummy, so the losses do not add up and can be compared.
    const auto loss = [&](double share) {
        Unit& foe = dummy(emCampEnemy, {450, 0});
        foe.setHp(share * 1e6);
        const double before = foe.getHp();
        axe.attribs.acri = 0;
        ult.takeEffectOn(foe, nullptr);
        return before - foe.getHp();
    };
    // The limit for the execution lies between these two shares, and below it the blow is three
    // times as hard.
    EXPECT_NEAR(loss(0.31) / loss(0.33), 3, 0.01);
    const double add = ult.conf.add;
    // The execution works through the skill's own row, so what it changes there must be put back,
    // or later blows would be stronger too.
    loss(0.1);
    EXPECT_EQ(ult.conf.add, add) << "the row is itself again";

    Unit& dying = dummy(emCampEnemy, {450, 0}, 10000);
    dying.setHp(1);
    ult.target = &dying;
    EXPECT_TRUE(ult.willCast());
    // A share of 0.315 is too much for him to cast at, while 1 of 10000 is not.
    dying.setHp(3150);
    EXPECT_FALSE(ult.willCast());
    dying.setHp(1);
    axe.setMp(0);
    ult.takeEffectOn(dying, nullptr);
    EXPECT_EQ(axe.getMp(), 600) << "for the kill, and for the execution";
}

TEST_F(ScriptsTest, BBPaysBeatingsBack) {
    Unit& bb = add("BB", emCampPlayer, {400, 0});
    Unit& foe = dummy(emCampEnemy, {450, 0});
    const auto beat = [&](double amount) {
        bb.takeDamage({.amount = amount, .type = DamageType::holy, .source = &foe});
    };
    beat(750);
    EXPECT_EQ(foe.getHp(), 1e6);
    // The beatings are summed: 750 brings no answer yet, and one point more sets it off.
    beat(1);
    EXPECT_LT(foe.getHp(), 1e6);
    EXPECT_FALSE(bb.skill("BB_atk3")->canCastWithTarget(&foe));

    // While this buff lasts, it holds back both a change of action and the basic attack; removing
    // it must give the movement back.
    const auto roll = bb.addBuff(bb.skill("BB_ult")->createBuff(bb));
    const std::string_view action = bb.action_name;
    bb.setAction("Move", true);
    EXPECT_EQ(bb.action_name, action) << "he only rolls";
    EXPECT_FALSE(bb.basic_skill->canCastWithTarget(&foe));
    bb.removeBuff(roll);
    bb.setAction("Move", true);
    EXPECT_EQ(bb.action_name, "Move");
}

TEST_F(ScriptsTest, TwoBBsDoNotBurstForever) {
    Unit& left = add("BB", emCampPlayer, {400, 0});
    Unit& right = add("BB", emCampEnemy, {450, 0});
    for (Unit* bb : {&left, &right}) {
        // So much ap makes one burst enough to provoke the other BB, whose burst provokes the
        // first again. The health is large so that both outlive the exchange. rebuild() works in
        // the new total before setHp() fills it.
        bb->info.attr.totalhp = 1e7;
        bb->info.attr.ap = 1e5;
        bb->rebuild();
        bb->setHp(1e7);
    }
    left.takeDamage({.amount = 1000, .type = DamageType::holy, .source = &right});
    EXPECT_TRUE(left.isAlive() && right.isAlive());
}

TEST_F(ScriptsTest, CWRunsInFromHerOwnSide) {
    for (int camp : {1, -1}) {
        Unit& cw = add("CW", camp, {500, 0});
        Unit& foe = dummy(-camp, {520, 0});
        Skill& atk3 = *cw.skill("CW_atk3");
        cw.castSkill(atk3, &foe);
        // He who plays on side 1 sends her in from the left, side -1 from the right; multiplying
        // by the camp lets one check serve both directions.
        EXPECT_EQ(cw.position.x, camp == 1 ? -50 : 1100);
        EXPECT_GT(cw.walk_v.x * camp, 0);
        strikeAll(atk3, 1);
        EXPECT_EQ(cw.walk_v, Point{});
    }
}

TEST_F(ScriptsTest, TBWearsHisFormWhileHisEnergyLasts) {
    Unit& tb = add("TB", emCampPlayer, {400, 0});
    Unit& foe = dummy(emCampEnemy, {450, 0});
    Skill& ult = *tb.skill("TB_ult");
    Skill& atk = *tb.basic_skill;
    const SkillRow before = atk.conf;
    tb.setMp(499);
    EXPECT_FALSE(ult.canCastWithTarget(&foe));
    tb.setMp(500);
    // The answer of canCastWithTarget is kept for the tick, so without a new tick the refusal at
    // 499 would be repeated.
    ++field.engine.ticks;
    EXPECT_TRUE(ult.canCastWithTarget(&foe));

    const auto form = tb.addBuff(ult.createBuff(tb));
    // The form rewrites the row of the basic attack in place: longer reach, a projectile, no mp.
    // Hence the copy taken before, to compare with at the end.
    EXPECT_EQ(atk.conf.maxRange, before.maxRange + 230);
    EXPECT_EQ(atk.conf.trackType, TrackType::projectile);
    EXPECT_EQ(atk.conf.mp, 0);
    ++field.engine.ticks;
    EXPECT_FALSE(ult.canCastWithTarget(&foe)) << "once is enough";

    Skill& atk2 = *tb.skill("TB_atk2");
    atk2.takeEffectOn(foe, nullptr);
    ASSERT_EQ(tb.summon_list.size(), 1u);
    const Unit& image = *tb.summon_list[0];
    // The image appears 80 beside the struck foe. It has the basic attack alone, in the shape it
    // had when the image was made.
    EXPECT_EQ(image.position, (Point{450, 80}));
    EXPECT_EQ(image.skill_list.size(), 1u);
    EXPECT_EQ(image.basic_skill->conf.trackType, TrackType::projectile);

    tb.setMp(0);
    // The form looks at the energy in its own update, so setting it to 0 has no effect until then.
    form->update(0.06);
    EXPECT_TRUE(form->isRemoved);
    EXPECT_EQ(atk.conf.maxRange, before.maxRange);
    EXPECT_EQ(atk.conf.trackType, TrackType::None);
    EXPECT_EQ(atk.conf.mp, before.mp);
    EXPECT_EQ(image.basic_skill->conf.trackType, TrackType::projectile) << "the image keeps what it was born with";
    tb.die(nullptr);
    EXPECT_FALSE(image.isAlive());
}

TEST_F(ScriptsTest, BossesTransformWhileTheFieldStandsStill) {
    for (const char* id : {"boss_0107", "boss_0108", "boss_0110", "boss_0111"}) {
        // The caster dies in the middle of its transformation, so its death has to lift the
        // freeze. All four bosses share one field, and a level left over would spoil the next
        // round.
        SCOPED_TRACE(id);
        Unit& boss = add(id, emCampEnemy, {700, 0});
        Unit& hero = dummy(emCampPlayer, {600, 0});
        Skill* mega = nullptr;
        for (const auto& skill : boss.skill_list)
            if (skill->conf.skillName.ends_with("_mega")) mega = skill.get();
        ASSERT_TRUE(mega);
        boss.castSkill(*mega, &hero);
        EXPECT_TRUE(hero.frozen_model);
        EXPECT_FALSE(boss.frozen_model);
        boss.die(nullptr);
        EXPECT_FALSE(hero.frozen_model);
        EXPECT_EQ(field.engine.freeze_level, 0);
    }
}

TEST_F(ScriptsTest, TBTakesTheFormOffHoweverOftenHePutItOn) {
    Unit& tb = add("TB", emCampPlayer, {400, 0});
    Skill& ult = *tb.skill("TB_ult");
    const double before = tb.basic_skill->conf.maxRange;
    // Removed in the order they were put on. A form that restored a saved copy would fail here:
    // the second would have saved the range with 230 added and would bring that back last.
    const auto first = tb.addBuff(ult.createBuff(tb)), second = tb.addBuff(ult.createBuff(tb));
    tb.removeBuff(first);
    tb.removeBuff(second);
    EXPECT_EQ(tb.basic_skill->conf.maxRange, before);
}

TEST_F(ScriptsTest, CocoBossHitsHarderAfterHisTransformation) {
    Unit& boss = add("boss_0111", emCampEnemy, {700, 0});
    Unit& hero = dummy(emCampPlayer, {600, 0});
    Skill& mega = *boss.skill("Coco_mega");
    const auto loss = [&] {
        return boss.basic_skill->attack(hero, {.amount = 100, .type = DamageType::holy, .source = &boss});
    };
    EXPECT_EQ(loss(), 100);
    // The transformation must be possible even under silence and disarm, which is why both are
    // given before asking.
    boss.giveBuff(buffRow({ControlEffect::silence, ControlEffect::disarm}), nullptr);
    mega.cd_remaining = 0;
    EXPECT_TRUE(mega.canCastWithTarget(&hero));
    boss.castSkill(mega, &hero);
    mega.finish();
    EXPECT_DOUBLE_EQ(loss(), 100 * (1 + mega.conf.scriptArg1));
    EXPECT_EQ(boss.skill("Coco_atk3")->conf.shapeArg1, 500);
}

TEST_F(ScriptsTest, HuskarBossPaysUntilHisTransformation) {
    Unit& boss = add("boss_0110", emCampEnemy, {700, 0});
    Unit& hero = dummy(emCampPlayer, {400, 0});
    Skill& ult = *boss.skill("Huskar_ult");
    ult.target = &hero;
    // The counter chooses what a strike does: the first is the dash, the second the blow that
    // costs health. From 700 to 400 are 300, less 80 leaves 220, covered in 0.25 seconds.
    ult.attack_counter = 1;
    ult.takeEffectOn(hero, nullptr);
    EXPECT_NEAR(boss.walk_v.x, -220 / 0.25, 1e-6) << "a dash to 80 short of the target";
    ult.attack_counter = 2;
    const double before = boss.getHp();
    ult.takeEffectOn(hero, nullptr);
    // The price is a percentage of the health he has at that moment.
    EXPECT_NEAR(boss.getHp(), before * (100 - ult.conf.scriptArg1) / 100, 1);
    boss.castSkill(*boss.skill("Huskar_mega"), &hero);
    boss.current_skill->finish();
    // With the share at 0, later blows cost him nothing.
    EXPECT_EQ(ult.conf.scriptArg1, 0);
    EXPECT_FALSE(boss.skill("Huskar_atk3")->canCastWithTarget(&hero));
}

TEST_F(ScriptsTest, TreantStaysWhereItStands) {
    Unit& treant = add("boss_0107", emCampEnemy, {800, 0});
    // Adding this boss moved the edge of the field to the place where it stands.
    EXPECT_EQ(field.engine.stage_rect.maxX, 800);
    dummy(emCampPlayer, {100, 0});
    treant.knockup(0.5, {200, 0});
    // 20 steps are 1.2 seconds, longer than the knockup of 0.5, so this covers the push and also
    // the time after it, when another unit would walk towards its target.
    for (int i = 0; i < 20; ++i) {
        treant.update(0.06);
        ++field.engine.ticks;
    }
    EXPECT_EQ(treant.position.x, 800);
    EXPECT_NE(treant.action_name, "Move");
    EXPECT_FALSE(treant.isHero());
}

}  // namespace
}  // namespace ed

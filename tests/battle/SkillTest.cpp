/*
 * Checks a skill from the choice of its target to the sound of its blow: which unit it picks,
 * which points its area covers, why a cast is refused, what an interruption gives back, and when
 * the field is frozen. The tests set up a small Battlefield, change the row of a plain strike or
 * the state of a unit, and then call the step in question directly or let the field run. Unless a
 * test says otherwise, a unit has 1000 health, loses 100 to a blow and reaches 100 far.
 */
#include <gtest/gtest.h>

#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

TEST(Skill, ShapesOpenAheadOfTheCaster) {
    const struct {
        AoeShape shape;
        Point offset;
        bool isInside;
    } cases[] = {
        {AoeShape::rectangle, {100, 30}, true},
        {AoeShape::rectangle, {-1, 0}, false},
        {AoeShape::rectangle, {50, 31}, false},
        {AoeShape::circle, {0, 99}, true},
        {AoeShape::circle, {100, 0}, false},
        {AoeShape::halfcircle, {100, 0}, true},
        {AoeShape::halfcircle, {-1, 0}, false},
        {AoeShape::quartercircle, {50, 50}, true},
        {AoeShape::quartercircle, {50, 51}, false},
        {AoeShape::quartercircle, {-50, 20}, false},
        {AoeShape::None, {0, 0}, false},
    };
    // The rectangle is 100 long and 60 wide, so 30 to either side: 31 is out. The rim at 100 is
    // outside the circle but inside the half circle. The quarter circle opens 45 degrees to each
    // side, which admits (50, 50) and not (50, 51).
    for (const auto& [shape, offset, isInside] : cases)
        EXPECT_EQ(testPointInShape(offset, shape, 100, 60), isInside)
            << int(shape) << " " << offset.x << " " << offset.y;
}

TEST(Skill, AreaMirrorsWithTheCasterAndSparesIt) {
    Battlefield field;
    SkillInfo sweep = strike();
    sweep.conf.dmgType = DamageType::ap;
    sweep.conf.affectedCamp = emCampBoth;
    sweep.conf.aoeOrigin = AoeOrigin::self;
    sweep.conf.aoeShape = AoeShape::rectangle;
    sweep.conf.shapeArg1 = sweep.conf.shapeArg2 = 100;
    Unit& caster = field.add(emCampPlayer, {500, 0}, Battlefield::fighter({sweep}));
    Unit& left = field.add(emCampEnemy, {450, 0});
    Unit& right = field.add(emCampEnemy, {550, 0});
    caster.direction = -1;
    // The area starts from the caster, so the position handed over does not move it. Both foes are
    // 50 away, and just the facing decides. The caster stands in the area and its camp is
    // affected, yet it is left out.
    caster.basic_skill->takeEffectAt(right.position, nullptr);
    EXPECT_LT(left.getHp(), 1000);
    EXPECT_EQ(right.getHp(), 1000);
    EXPECT_EQ(caster.getHp(), 1000);
}

TEST(Skill, TargetTypesPickTheirUnit) {
    Battlefield field;
    Unit& caster = field.add(emCampPlayer, {500, 0});
    Unit& near = field.add(emCampEnemy, {520, 0});
    Unit& far = field.add(emCampEnemy, {900, 0});
    Unit& hidden = field.add(emCampEnemy, {990, 0});
    // It stands farther off than the unit called far, so it would win that choice if it could be
    // targeted.
    hidden.giveBuff(buffRow({ControlEffect::untargetable}), nullptr);
    near.setHp(500);
    near.setMp(999);
    far.setMp(1000);
    far.attribs.int_ = 5;
    Skill& skill = *caster.basic_skill;
    // The range is kept squared: the 400 to the farther unit count as 160000.
    skill.max_range_sq = 1e9;
    const struct {
        // For maxmp the unit with 999 wins over the one with 1000, as a unit whose energy is full
        // is passed over.
        TargetType type;
        Unit* chosen;
    } cases[] = {
        {TargetType::weakest, &near}, {TargetType::strongest, &far}, {TargetType::nearest, &near},
        {TargetType::farthest, &far}, {TargetType::maxmp, &near},    {TargetType::minmp, &near},
        {TargetType::maxint, &far},   {TargetType::self, &caster},   {TargetType::target, &near},
    };
    for (const auto& [type, chosen] : cases) {
        skill.conf.targetType = type;
        EXPECT_EQ(skill.selectTarget(nullptr), chosen) << int(type);
    }
    skill.conf.targetType = TargetType::nearest;
    skill.max_range_sq = 0;
    EXPECT_EQ(skill.selectTarget(nullptr), nullptr);
}

TEST(Skill, EnchantedUnitsTurnOnTheirOwn) {
    Battlefield field;
    Unit& unit = field.add(emCampPlayer, {500, 0});
    Unit& ally = field.add(emCampPlayer, {800, 0});
    field.add(emCampEnemy, {520, 0});
    unit.giveBuff(buffRow({ControlEffect::enchanted}), nullptr);
    // The enemy is just 20 away and the ally 300, so the choice must come from the camp and not
    // from the distance.
    EXPECT_EQ(unit.ai.searchTarget().unit, &ally);
    EXPECT_EQ(unit.basic_skill->targetCamp(), emCampPlayer);
}

TEST(DecisionMaker, UnitBeyondTheEdgeComesBackToFight) {
    Battlefield field;
    field.engine.stage_rect.maxX = 800;
    Unit& unit = field.add(emCampPlayer, {840, 0});
    Unit& foe = field.add(emCampEnemy, {880, 0});
    // Both stand outside the field, which ends at 800. From that edge the foe is 80 away, within
    // reach, so the unit can step back in and still strike it.
    field.run(3);
    EXPECT_LT(foe.getHp(), 1000);
    EXPECT_LE(unit.position.x, 800);
}

TEST(Skill, CastAsksItsConditionsOnceAStep) {
    const struct {
        Refusal refusal;
        // Breaks one condition and leaves the others met. Caster and foe are 100 apart, which is
        // just near enough; 601 is one too far. For outsideStage the foe is moved along, so that
        // the distance does not refuse first.
        std::function<void(Unit& caster, Unit& foe)> spoil;
    } cases[] = {
        {Refusal::None, [](Unit&, Unit&) {}},
        {Refusal::mp, [](Unit& caster, Unit&) { caster.basic_skill->conf.cast.mp = 1; }},
        {Refusal::cd, [](Unit& caster, Unit&) { caster.basic_skill->cd_remaining = 0.1; }},
        {Refusal::disarm, [](Unit& caster, Unit&) { caster.giveBuff(buffRow({ControlEffect::disarm}), nullptr); }},
        {Refusal::silence, [](Unit& caster, Unit&) { caster.giveBuff(buffRow({ControlEffect::silence}), nullptr); }},
        {Refusal::untargetable,
         [](Unit&, Unit& foe) { foe.giveBuff(buffRow({ControlEffect::untargetable}), nullptr); }},
        {Refusal::tooFar, [](Unit&, Unit& foe) { foe.position.x = 601; }},
        {Refusal::outsideStage, [](Unit& caster, Unit& foe) { caster.position.x = -1, foe.position.x = 50; }},
    };
    for (const auto& [refusal, spoil] : cases) {
        Battlefield field;
        Unit& caster = field.add(emCampPlayer, {500, 0});
        Unit& foe = field.add(emCampEnemy, {600, 0});
        spoil(caster, foe);
        EXPECT_EQ(caster.basic_skill->canCastWithTarget(&foe).refusal, refusal);
        // No tick has passed, so the question without a target gets the answer just found for the
        // foe.
        EXPECT_EQ(caster.basic_skill->canCastWithTarget(nullptr).isPossible, refusal == Refusal::None)
            << "from the cache";
    }
}

TEST(Skill, InterruptionBeforeTheFirstStrikeGivesHalfTheCooldownBack) {
    for (const bool hasStruck : {false, true}) {
        Battlefield field;
        SkillInfo slow = strike();
        slow.conf.cd = 8;
        slow.conf.time.hard = 2;
        Unit& caster = field.add(emCampPlayer, {500, 0}, Battlefield::fighter({slow}));
        Unit& foe = field.add(emCampEnemy, {550, 0});
        caster.castSkill(*caster.basic_skill, &foe);
        if (hasStruck) caster.basic_skill->onAttackFrame();
        caster.hurt();
        // Before the strike both waits are halved, 8 to 4 and 2 to 1. Once it has struck, they are
        // owed in full.
        EXPECT_EQ(caster.basic_skill->cd_remaining, hasStruck ? 8 : 4);
        EXPECT_EQ(caster.global_cd, hasStruck ? 2 : 1);
        EXPECT_EQ(caster.current_skill, nullptr);
    }
}

TEST(Skill, StrikesAtEveryAttackEventOfItsMovement) {
    Battlefield field;
    SkillInfo breath = strike("ult");
    breath.conf.ani = {"ult"};
    UnitFightInfo dragon = Battlefield::fighter({breath});
    dragon.nickname = "SilverDragon";
    Unit& caster = field.add(emCampPlayer, {500, 0}, dragon);
    Unit& foe = field.add(emCampEnemy, {550, 0}, Battlefield::fighter({strike()}, 100000));
    caster.castSkill(*caster.basic_skill, &foe);
    // A single update that spans two attack events has to strike for both.
    caster.basic_skill->update(2.2, 0);
    EXPECT_EQ(caster.basic_skill->attack_counter, 2);
    for (int i = 0; i < 80; ++i) caster.update(0.06);
    // Six blows of 100. The foe has 100000 health so that it lasts through all of them.
    EXPECT_EQ(caster.dmg_statistics, 600);
}

TEST(Skill, BuffsLandMoreRarelyOnHigherLevels) {
    Battlefield field;
    Unit& caster = field.add(emCampPlayer, {500, 0});
    Skill& skill = *caster.basic_skill;
    // Level 20 is even with the skill, and the buff lands each time. Ten levels above use up half
    // of the 20 in LevelCheckDice, which leaves 0.3 + 0.7 * 0.5 = 0.65. At 21 above, the chance
    // stays at its floor of 0.3.
    skill.level = 15;  // counts as 20
    BuffRow row;
    row.LevelCheckDice = 20;
    const auto landed = [&](int targetLevel) {
        int count = 0;
        for (int i = 0; i < 294; ++i) count += skill.checkAddBuff(row, targetLevel);
        return count / 294.0;
    };
    EXPECT_EQ(landed(20), 1);
    EXPECT_NEAR(landed(30), 0.3 + 0.7 * 0.5, 0.05);
    EXPECT_NEAR(landed(41), 0.3, 0.05);
}

TEST(Skill, ABlowIsHeardWhenItIsLetGoAndWhereItHurts) {
    // Writes down the two kinds of sound in the order they come: "go" when the blow is let go,
    // "land" where it hurts.
    struct Ears : SceneView {
        void playBattleEffect(std::string_view sound) override { heard += sound == "hit" ? "go " : "?"; }
        void playEffect(std::string_view sound) override { heard += sound == "hit" ? "land " : "?"; }
        std::string heard;
    };
    const struct {
        const char* what;
        std::function<void(SkillRow&)> change;
        const char *atOnce, *later;
    } cases[] = {
        {"a direct blow", [](SkillRow&) {}, "land go ", ""},
        {"an area", [](SkillRow& row) { row.aoeOrigin = AoeOrigin::self, row.aoeShape = AoeShape::circle; },
         "land land land go ", ""},
        {"an arrow", [](SkillRow& row) { row.trackType = TrackType::projectile, row.tileXYSpeed = 600; }, "go ",
         "land "},
        {"healing", [](SkillRow& row) { row.dmgType = DamageType::heal; }, "go ", ""},
    };
    for (const auto& [what, change, atOnce, later] : cases) {
        SCOPED_TRACE(what);
        Battlefield field;
        SkillInfo blow = strike();
        blow.conf.onitornot = "hit";
        blow.conf.shapeArg1 = 200;
        change(blow.conf);
        Unit& caster = field.add(emCampPlayer, {500, 0}, Battlefield::fighter({blow}));
        for (double y : {0, 10, 20}) field.add(emCampEnemy, {580, y});
        Ears ears;
        field.engine.scene = &ears;
        caster.basic_skill->onAttackFrame();
        // Taking the text out leaves an empty one, so the check after the steps sees just what
        // came later.
        EXPECT_EQ(std::exchange(ears.heard, ""), atOnce);
        for (int i = 0; i < 5; ++i) {
            ++field.engine.ticks;
            for (const auto& flying : field.engine.projectile_list)
                if (!flying->terminated) flying->step(0.06);
        }
        EXPECT_EQ(ears.heard, later);
        // The ears are declared after the field and are gone before it, so the field must not keep
        // them.
        field.engine.scene = nullptr;
    }
}

TEST(Skill, HandCastUltimateFreezesTheFieldUntilItStrikes) {
    Battlefield field;
    SkillInfo ult = strike("ult", CastType::act);
    ult.conf.ani = {"ult"};
    Unit& caster = field.add(emCampPlayer, {500, 0}, Battlefield::fighter({strike(), ult}));
    Unit& foe = field.add(emCampEnemy, {590, 0}, Battlefield::fighter({strike()}, 100000));
    field.run(0.06);
    // The cast by hand takes hold in the next step, which is why the field runs once more before
    // the freeze is checked.
    field.engine.manuallyCastSkill(caster);
    field.run(0.06);
    EXPECT_TRUE(foe.frozen_model);
    EXPECT_FALSE(caster.frozen_model);
    EXPECT_EQ(caster.basic_skill->takeEffectOn(caster, &foe).applied, false) << "nobody interferes";
    // The freeze ends with the strike and not with the cast: after 0.42 seconds he is still
    // casting, and one step later the field moves again.
    field.run(0.36);
    EXPECT_TRUE(caster.manually_casting);
    field.run(0.06);
    EXPECT_FALSE(foe.frozen_model);
    EXPECT_EQ(field.engine.freeze_level, 0);

    // The running attack and the cooldown would both stand in the way of a second cast.
    caster.basic_skill->interrupt();
    caster.manual_skill->cd_remaining = 0;
    field.run(0.06);
    field.engine.manuallyCastSkill(caster);
    field.run(0.06);
    ASSERT_TRUE(foe.frozen_model);
    // He dies before the strike that would have ended the freeze, so his death has to end it.
    caster.die(nullptr);
    EXPECT_FALSE(foe.frozen_model) << "also when its caster dies";
}

TEST(Skill, AnUltimateIsNotAimedAtTheFallen) {
    Battlefield field;
    Unit& hero = field.add(emCampPlayer, {500, 0}, Battlefield::fighter({strike(), strike("ult", CastType::act)}));
    Unit& behind = field.add(emCampEnemy, {450, 0});
    Unit& ahead = field.add(emCampEnemy, {580, 0});
    hero.ai.target = &behind;
    // The fallen unit stays the target of his ai, and the ultimate has to look for another when it
    // is cast.
    behind.die(&hero);
    hero.castManualSkill();
    EXPECT_EQ(hero.manual_skill->target, &ahead);
}

}  // namespace

}  // namespace ed

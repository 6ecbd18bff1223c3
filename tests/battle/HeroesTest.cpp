// What the heroes' scripts add to their rows. Expected numbers come from the rows, which may be tuned.
#include "tests/battle/FightersTest.h"

namespace ed {
namespace {

using HeroesTest = FightersTest;

// Goes by the name in the buff's row, so two buffs of one name look alike, and it doesn't tell who
// gave them. It needs each worn buff to have a row.
bool wears(const Unit& unit, const char* buff) {
    return std::ranges::any_of(unit.buff_list, [&](const auto& worn) { return worn->info->name == buff; });
}

// Walks through the whole hero table rather than a list kept here, so a hero added to the table is
// tested without a change to this code.
TEST_F(HeroesTest, SkillsHoldAnEqualMoreOftenThanNot) {
    (*field.engine.tables)["heroConfig_hero"].eachEntry([&](std::string_view id, const Value&) {
        Unit& unit = add(std::string(id).c_str(), emCampPlayer, {});
        for (const auto& skill : unit.skill_list) {
            // A skill without a buff row has nothing to hold anybody with, and the row is
            // dereferenced two lines below.
            if (!skill->conf.buff_info) continue;
            int landed = 0;
            // The skill is rolled 100 times against its owner's own level, and each success adds
            // one. The chance has to lie well above a half: at exactly a half this would fail
            // about every second run.
            for (int i = 0; i < 100; ++i) landed += skill->checkAddBuff(*skill->conf.buff_info, unit.info.level);
            EXPECT_GT(landed, 50) << skill->conf.skillName << ": \"late\" in content/data/kinds.txt is for it";
        }
    });
}

// The brew is tried on two heroes who are already under some control. The silenced one goes up,
// the other stays on the ground.
TEST_F(HeroesTest, DOTsrsBrewLiftsWhomItCanHold) {
    Unit& witch = add("DOTsr", emCampEnemy, {500, 0});
    for (const ControlEffect other : {ControlEffect::silence, ControlEffect::uncontrollableweak}) {
        Unit& hero = dummy(emCampPlayer, {300, 0});
        UnitView view;
        hero.actor = &view;
        hero.giveBuff(buffRow({other}), nullptr);
        // The brew is not added to the hero but only created and stepped by hand, so what is seen
        // comes from its own update.
        const auto brew = witch.skill("DOTsr_atk2")->createBuff(hero);
        brew->update(0.06);
        // One line covers both cases: for silence the speed must be above zero, for the other
        // effect it must not be.
        EXPECT_EQ(view.zSpeed > 0, other == ControlEffect::silence);
        // The view lives only until the end of this pass, while the hero stays in the field.
        // Without this the hero would keep a pointer to a dead object.
        hero.actor = nullptr;
    }
}

TEST_F(HeroesTest, DPGetsHalfOfTheHarmOfHerShadowsAsHealth) {
    Unit& dp = add("DP", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {500, 0});
    // At 1 health there is ample room above her, so the healing isn't cut off at her total.
    dp.setHp(1);
    const auto shadows = dp.addBuff(dp.skill("DP_ult")->createBuff(dp));
    double before = 0;
    int strikes = 0;
    // From 0 in steps of 0.06 up to 1.6 makes 27 updates, or 1.62 seconds, in which exactly four
    // strikes must fall.
    for (double time = 0; time < 1.6; time += 0.06) {
        shadows->update(0.06);
        // Counts the steps in which the foe lost health, not the strikes as such: two strikes
        // within one step would count as one.
        strikes += lost(foe) > before;
        before = lost(foe);
    }
    EXPECT_EQ(strikes, 4);
    dp.removeBuff(shadows);
    // Read after the buff is gone, so the check holds whether she is paid strike by strike or at
    // the end.
    EXPECT_NEAR(dp.getHp(), 1 + lost(foe) / 2, 1e-6);
}

// Shadows and cast share one skill object. The shadows look for a foe of their own, and the target
// which the cast has set must still be there afterwards, or her next cast would go to the foe
// instead of herself.
TEST_F(HeroesTest, DPsShadowsDoNotTurnHerNextCastOnAFoe) {
    Unit& dp = add("DP", emCampPlayer, {100, 0});
    dummy(emCampEnemy, {500, 0});
    Skill& ult = *dp.skill("DP_ult");
    const auto shadows = dp.addBuff(ult.createBuff(dp));
    dp.castSkill(ult, &dp);
    ASSERT_EQ(ult.target, &dp);
    // Seven steps are 0.42 seconds of the shadows' life, while the cast on herself is still open.
    for (int i = 0; i < 7; ++i) shadows->update(0.06);
    EXPECT_EQ(ult.target, &dp);
}

TEST_F(HeroesTest, DRsVolleysGrowSmaller) {
    Unit& dr = add("DR", emCampPlayer, {100, 0});
    dummy(emCampEnemy, {500, 0});
    Skill& ult = *dr.skill("DR_ult");
    ult.conf.scriptArg1 = 21;
    // Pairs of event and arrows for a scriptArg1 of 21. They fit (22 - event) / 5 rounded up:
    // event 1 gives 21 / 5, so 5 arrows; event 6 gives 16 / 5, so 4; event 7 gives 15 / 5, so 3;
    // event 22 gives none.
    const std::pair<int, std::size_t> volleys[] = {{1, 5}, {2, 4}, {6, 4}, {7, 3}, {11, 3}, {16, 2}, {21, 1}, {22, 0}};
    for (const auto& [event, arrows] : volleys) {
        // Without this the arrows of earlier volleys would be counted again.
        field.engine.projectile_list.clear();
        // The counter is set one short, so that the frame fired next is the event under test, with
        // no need to play those before it.
        ult.attack_counter = event - 1;
        ult.onAttackFrame();
        EXPECT_EQ(field.engine.projectile_list.size(), arrows) << event;
    }
}

TEST_F(HeroesTest, EnchHasAFriendStrikeAgain) {
    Unit& ench = add("Ench", emCampPlayer, {100, 0});
    Unit& ally = dummy(emCampPlayer, {200, 0});
    // Both waits are set, since either of them alone would keep the friend from striking at once.
    // Both must be gone afterwards.
    ally.global_cd = ally.basic_skill->cd_remaining = 5;
    ench.skill("Ench_atk3")->takeEffectOn(ally, nullptr);
    EXPECT_EQ(ally.global_cd, 0);
    EXPECT_EQ(ally.basic_skill->cd_remaining, 0);
}

TEST_F(HeroesTest, ChargedUltimatesReleaseWhatTheyHaveGathered) {
    for (const char* nickname : {"JUGG", "KOTL"}) {
        SCOPED_TRACE(nickname);
        Unit& hero = add(nickname, emCampPlayer, {300, 0});
        Unit& foe = dummy(emCampEnemy, {400, 0});
        // A critical hit would multiply one of the three blows by chance and spoil the comparison
        // between them.
        hero.attribs.acri = hero.attribs.scri = 0;
        Skill& ult = *hero.skill(std::string(nickname) + "_ult");
        // Casts, fires the first event, which begins the gathering, lets a share of the time pass
        // and then releases in the way handed in. It returns the harm of that release. The skill
        // can be triggered only between the two, which is checked on both sides.
        const auto strikeAfter = [&](double share, const auto& release) {
            hero.castSkill(ult, &foe);
            const auto& events = ult.current_phase.event_list;
            ult.current_phase_elapsed = events[0].Time;
            ult.onAttackFrame();
            EXPECT_TRUE(ult.canTrigger());
            // Gathering counts for 4.5 seconds at most, or up to the second event if that comes
            // sooner. With events 6 seconds apart a share of 0.5 means 2.25 seconds, with events 3
            // seconds apart it means 1.5.
            ult.current_phase_elapsed += share * std::min(4.5, events[1].Time - events[0].Time);
            // Sets aside whatever the foe has lost so far, so that the result is the harm of this
            // release alone.
            foe.setHp(1e6);
            release();
            EXPECT_FALSE(ult.canTrigger());
            return lost(foe);
        };
        // The full blow is released by the skill's own second event. The other two come early, by
        // the player's second press and by a blow which interrupts the hero, and they are worth as
        // much as the time gathered.
        const double whole = strikeAfter(1, [&] { ult.onAttackFrame(); });
        EXPECT_GT(whole, 0);
        EXPECT_NEAR(strikeAfter(0.5, [&] { hero.castManualSkill(); }), whole / 2, 1);
        EXPECT_NEAR(strikeAfter(0.25, [&] { hero.hurt(); }), whole / 4, 1);
        // However the gathering ended, nothing of it may stay on the hero.
        EXPECT_TRUE(hero.buff_list.empty());
        // The next hero brings a foe of his own, and this one must not draw his blow.
        foe.die(nullptr);
    }
}

TEST_F(HeroesTest, JUGGEndsWhereHeBegan) {
    Unit& jugg = add("JUGG", emCampPlayer, {100, 20});
    Unit& foe = dummy(emCampEnemy, {500, 0});
    Skill& atk2 = *jugg.skill("JUGG_atk2");
    jugg.castSkill(atk2, &foe);
    // Thirteen events are six pairs of a leap and a cut, and one more for the way back. The loop
    // below relies on this order.
    ASSERT_EQ(atk2.current_phase.event_list.size(), 13u);
    double before = 0;
    for (int cut = 0; cut < 6; ++cut) {
        strikeAll(atk2, 1);
        // The place beside the foe, 2 further on and 70 to the side. It is the same for all six
        // cuts because the foe doesn't move.
        EXPECT_EQ(jugg.position, (Point{502, 70}));
        // The leap itself does no harm; that comes with the event after it.
        EXPECT_EQ(lost(foe), before);
        strikeAll(atk2, 1);
        EXPECT_GT(lost(foe), before);
        before = lost(foe);
    }
    strikeAll(atk2, 1);
    // He returns to the exact point where the cast began, with his own y of 20, and this last
    // event doesn't strike.
    EXPECT_EQ(jugg.position, (Point{100, 20}));
    EXPECT_EQ(lost(foe), before);
}

TEST_F(HeroesTest, LOAsShieldHealsByWhatItSwallows) {
    Unit& loa = add("LOA", emCampPlayer, {100, 0});
    // A total of 10000 leaves room above the 1000 set below, so no healing is lost at the top.
    Unit& ally = dummy(emCampPlayer, {150, 0}, 10000);
    ally.setHp(1000);
    const auto shield = ally.addBuff(loa.skill("LOA_ult")->createBuff(ally));
    // Set by hand, so that the sum below doesn't depend on the row or on her level.
    shield->shield = 300;
    hit(ally, 500);
    // Of the 500 the shield swallows 300 and gives them back as health, and the other 200 get
    // through: 1000 + 300 - 200 = 1100.
    EXPECT_EQ(ally.getHp(), 1000 + 300 - 200);
    // The test shares ownership of the shield, so it can still be asked after it has left the
    // list.
    EXPECT_TRUE(shield->isRemoved);
}

TEST_F(HeroesTest, LOAsBellHurtsThriceAsMuchAsItHeals) {
    Unit& loa = add("LOA", emCampPlayer, {100, 0});
    Unit& ally = dummy(emCampPlayer, {150, 0});
    Unit& foe = dummy(emCampEnemy, {200, 0});
    // One critical strike on the foe would break the ratio of three to one.
    loa.attribs.scri = 0;
    // Hurt first, since a friend at full health would have nothing to gain and the comparison
    // would fail.
    ally.setHp(1000);
    Skill& atk2 = *loa.skill("LOA_atk2");
    atk2.takeEffectOn(ally, nullptr);
    atk2.takeEffectOn(foe, nullptr);
    EXPECT_NEAR(lost(foe), 3 * (ally.getHp() - 1000), 1e-6);
}

// Each death ends a mark, and each mark strikes everybody near: this must come to an end.
TEST_F(HeroesTest, LOAsMarksBurstInAChain) {
    Unit& loa = add("LOA", emCampPlayer, {100, 0});
    Skill& atk3 = *loa.skill("LOA_atk3");
    std::vector<Unit*> marked;
    // The marked stand 150 apart, each within reach of the burst before it, with 10 health so that
    // a burst kills. The unmarked one at 1000 is 250 away from the last, out of reach.
    for (double x : {300, 450, 600, 750}) {
        marked.push_back(&dummy(emCampEnemy, {x, 0}, 10));
        marked.back()->addBuff(atk3.createBuff(*marked.back()));
    }
    Unit& far = dummy(emCampEnemy, {1000, 0}, 10);
    // Only the first is killed by hand. The other three must die of the bursts.
    marked[0]->die(&loa);
    for (const Unit* foe : marked) EXPECT_FALSE(foe->isAlive());
    EXPECT_TRUE(far.isAlive());
    EXPECT_EQ(field.engine.foreachAliveUnit(emCampEnemy).size(), 1u);
}

// First and second stand 60 apart, while the third is 140 from the second and 200 from the first.
// The nearest other foe is therefore always one of the first two, and the globe goes to and fro
// between them.
TEST_F(HeroesTest, LichsGlobeJumpsToTheNearestEvenBackAgain) {
    Unit& lich = add("Lich", emCampPlayer, {100, 0});
    Unit& first = dummy(emCampEnemy, {500, 0});
    Unit& second = dummy(emCampEnemy, {560, 0});
    Unit& third = dummy(emCampEnemy, {700, 0});
    Skill& ult = *lich.skill("Lich_ult");
    ult.target = &first;
    strikeAll(ult, 1);
    Projectile& globe = projectile(0);
    std::vector<const Unit*> hit;
    // Writes down whom the globe hits and then lets the usual hit go on, so its flight and harm
    // stay as they are.
    globe.hit.override([&hit](auto base, Projectile&, Unit& unit) {
        hit.push_back(&unit);
        base(unit);
    });
    while (!globe.terminated) {
        // The globe is stepped without field.run, so the test has to move the engine's tick along
        // itself.
        ++field.engine.ticks;
        globe.update(0.06);
    }
    EXPECT_EQ(hit, (std::vector<const Unit*>{&first, &second, &first, &second}));
    EXPECT_EQ(lost(third), 0);
}

TEST_F(HeroesTest, LunasLampDims) {
    Unit& luna = add("Luna", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {300, 0});
    Skill& atk2 = *luna.skill("Luna_atk2");
    atk2.target = &foe;
    const std::shared_ptr<Projectile> lamp = atk2.createProjectile();
    // Asked with Luna herself as the source, this is the full power. With the lamp as the source
    // the same skill reckons in the jumps it has left.
    const double whole = atk2.power(luna, foe).value;
    for (double share : {1.0, 0.85, 0.75, 0.65}) {
        EXPECT_DOUBLE_EQ(atk2.power(*lamp, foe).value, whole * share);
        // Spending a jump by hand stands for a hit: the lamp starts at full power and falls to
        // 0.85, 0.75 and 0.65 of it, without any flight.
        --lamp->jumps;
    }
}

TEST_F(HeroesTest, MedHasAnArrowForEachFoe) {
    Unit& med = add("Med", emCampPlayer, {100, 0});
    std::vector<Unit*> foes;
    for (int i = 0; i < 4; ++i) foes.push_back(&dummy(emCampEnemy, {500.0 + 10 * i, 0}));
    Skill& atk2 = *med.skill("Med_atk2");
    const double whole = atk2.power(med, *foes[0]).value;
    // The target is the third in the row, so an arrow at full power can't be mistaken for the one
    // at the first foe.
    atk2.target = foes[2];
    strikeAll(atk2, 1);
    ASSERT_EQ(field.engine.projectile_list.size(), 4u);
    for (std::size_t i = 0; i < 4; ++i) {
        Projectile& arrow = projectile(i);
        // The arrows may come in any order, so each is judged by whom it follows. The target's has
        // full power, the others scriptArg1 percent of it: a value of 40 would make 0.4.
        const double share = arrow.track_target == foes[2] ? 1 : atk2.conf.scriptArg1 / 100;
        EXPECT_DOUBLE_EQ(atk2.power(arrow, *arrow.track_target).value, whole * share);
    }
}

TEST_F(HeroesTest, NECsDoseGrowsWithWhatIsMissing) {
    Unit& nec = add("NEC", emCampPlayer, {100, 0});
    Skill& ult = *nec.skill("NEC_ult");
    // The three arguments are set here, so the expected numbers don't change when the row is
    // tuned.
    ult.conf.scriptArg1 = 0.5;
    ult.conf.scriptArg2 = 700;
    ult.conf.scriptArg3 = 100;
    // The dose is half of what is missing, held between 100 and 700. With 150 missing the half is
    // 75 and rises to 100, with 1000 it is 500, and with 5000 it is 2500 and falls to 700.
    for (const auto& [missing, bonus] : {std::pair{0, 100}, {150, 100}, {1000, 500}, {5000, 700}}) {
        Unit& foe = dummy(emCampEnemy, {300, 0}, 10000);
        foe.setHp(10000 - missing);
        ult.takeEffectOn(foe, nullptr);
        EXPECT_EQ(ult.conf.add, bonus) << missing;
    }
}

// Friend and foe stand 100 away on either side of him and get one projectile each. The foe at 600
// is 300 away and gets none.
TEST_F(HeroesTest, NECHealsFriendsAndHurtsFoesAroundHim) {
    Unit& nec = add("NEC", emCampPlayer, {300, 0});
    Unit& ally = dummy(emCampPlayer, {400, 0});
    Unit& foe = dummy(emCampEnemy, {200, 0});
    dummy(emCampEnemy, {600, 0});
    for (Unit* unit : {&nec, &ally}) unit->setHp(100);
    nec.castSkill(*nec.skill("NEC_atk2"), &foe);
    strikeAll(*nec.skill("NEC_atk2"), 1);
    // He is healed by the strike itself, before any projectile has moved.
    EXPECT_GT(nec.getHp(), 100);
    ASSERT_EQ(field.engine.projectile_list.size(), 2u);
    field.run(0.6);
    EXPECT_GT(ally.getHp(), 100);
    EXPECT_GT(lost(foe), 0);
}

// Plays the whole ultimate without moving anything, so all the projectiles remain in the list in
// the order of their launch. One with a target to follow is a missile, one without is a bullet.
TEST_F(HeroesTest, MachinesFireMissilesAmongTheirBullets) {
    // Fifteen shots each, six of them missiles. The patterns differ in where the pairs of missiles
    // stand.
    for (const auto& [nickname, pattern] : {std::pair{"Loz", "bbmmbbbmmbbmmbb"}, {"Mtw", "mmbbbmmbbbmmbbb"}}) {
        SCOPED_TRACE(nickname);
        Unit& machine = add(nickname, emCampPlayer, {100, 0});
        Unit& foe = dummy(emCampEnemy, {500, 0});
        Skill& ult = *machine.skill(std::string(nickname) + "_ult");
        machine.castSkill(ult, &foe);
        strikeAll(ult, static_cast<int>(ult.current_phase.event_list.size()));
        std::string fired;
        for (std::size_t i = 0; i < field.engine.projectile_list.size(); ++i)
            fired += projectile(i).track_target ? 'm' : 'b';
        EXPECT_EQ(fired, pattern);
        // Otherwise the second machine's shots would be read behind those of the first.
        field.engine.projectile_list.clear();
        foe.die(nullptr);
    }
}

TEST_F(HeroesTest, MissilesStunAndEndWithTheirTarget) {
    Unit& mtw = add("Mtw", emCampPlayer, {100, 0});
    Unit& first = dummy(emCampEnemy, {300, 0});
    Skill& ult = *mtw.skill("Mtw_ult");
    ult.target = &first;
    // The first two shots of this machine are missiles, which is why the test can take one here
    // and another further down.
    strikeAll(ult, 1);
    while (!field.engine.projectile_list.empty()) {
        ++field.engine.ticks;
        projectile(0).update(0.06);
        // Nothing else takes a spent missile from the list here. Emptying it also ends the loop.
        if (projectile(0).terminated) field.engine.projectile_list.clear();
    }
    EXPECT_GT(lost(first), 0);
    EXPECT_TRUE(first.buff_effects.has(ControlEffect::stun));
    strikeAll(ult, 1);
    // The target dies while the second missile is in the air; at its next step the missile must
    // end instead of flying on after a dead unit.
    first.die(nullptr);
    ++field.engine.ticks;
    projectile(0).update(0.06);
    EXPECT_TRUE(projectile(0).terminated);
}

TEST_F(HeroesTest, GravediggersRaiseTheLastWhoFellOnce) {
    Unit& digger = add("Necromancersr", emCampPlayer, {100, 0});
    Skill& atk2 = *digger.skill("Necromancersr_atk2");
    // With the wait over, the refusal below can only come from there being no corpse.
    atk2.cd_remaining = 0;
    EXPECT_FALSE(atk2.canCastWithTarget(nullptr));
    Unit& fallen = dummy(emCampEnemy, {400, 30});
    dummy(emCampEnemy, {900, 0});
    fallen.die(nullptr);
    // A body is not a corpse at the moment of death; two seconds are enough for it to become one.
    field.run(2);
    ASSERT_TRUE(fallen.hasCorpse);
    atk2.selectTarget(nullptr);
    strikeAll(atk2, 2);
    ASSERT_EQ(digger.summon_list.size(), 1u);
    EXPECT_EQ(digger.summon_list[0]->position, fallen.position);
    // The fallen was a foe, but what rises from him fights for the digger.
    EXPECT_EQ(digger.summon_list[0]->camp, emCampPlayer);
    // The corpse is used up, so there is nobody left to choose.
    EXPECT_FALSE(atk2.selectTarget(nullptr));
}

TEST_F(HeroesTest, ODsRiddleIsNothingToTheClever) {
    Unit& od = add("OD", emCampPlayer, {100, 0});
    Unit& clever = add("Zeus", emCampEnemy, {300, 0});
    Unit& strong = add("Axe", emCampEnemy, {300, 0});
    for (Unit* foe : {&clever, &strong}) od.skill("OD_ult")->takeEffectOn(*foe, nullptr);
    EXPECT_EQ(lost(clever), 0);
    // The riddle doesn't merely do no harm to the clever one, it leaves no buff on him either.
    EXPECT_TRUE(clever.buff_list.empty());
    EXPECT_GT(lost(strong), 0);
}

TEST_F(HeroesTest, OMStrikesTwoToFourTimes) {
    Unit& om = add("OM", emCampPlayer, {100, 0});
    // All strikes must be equal, or dividing the loss by one strike wouldn't give their number.
    om.attribs.scri = 0;
    std::map<int, int> counts;
    double single = 0;
    // Keeps the harm of the latest strike on its way through and changes nothing.
    om.skill("OM_ult")->attack.override(
        [&](auto base, Skill&, Unit& target, Damage damage) { return single = base(target, damage); });
    // If the three numbers are equally likely, each comes up about 667 times in 2000. The 400
    // asked for below is so far under it that chance alone won't break the test.
    for (int i = 0; i < 2000; ++i) {
        Unit& foe = dummy(emCampEnemy, {150, 0});
        om.skill("OM_ult")->takeEffectOn(foe, nullptr);
        // A loss of 300 with a single strike of 100 counts as three. Rounding takes away what
        // floating point leaves over.
        ++counts[static_cast<int>(std::lround(lost(foe) / single))];
        foe.die(nullptr);
    }
    // Has to come before the loop below, because looking up a number in the map would add it.
    EXPECT_EQ(counts.size(), 3u);
    for (int strikes : {2, 3, 4}) EXPECT_GT(counts[strikes], 400) << strikes;
}

TEST_F(HeroesTest, OMsDumplingsComeDownOnTheirFoes) {
    Unit& om = add("OM", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {420, 60});
    Skill& atk2 = *om.skill("OM_atk2");
    atk2.target = &foe;
    strikeAll(atk2, 1);
    Projectile& dumpling = projectile(0);
    while (!dumpling.terminated) {
        ++field.engine.ticks;
        // Such short steps keep the dumpling from overshooting the ground by much, so its landing
        // place can be checked to within 2.
        dumpling.update(0.001);
    }
    EXPECT_NEAR(dumpling.position.x, 420, 2);
    EXPECT_NEAR(dumpling.position.y, 60, 2);
    EXPECT_GT(lost(foe), 0);
}

// Two foes stand equally far ahead and differ only in y: the first stroke reaches the one at -150
// and not the one at 250.
TEST_F(HeroesTest, PandaDrumsHisFoeIntoTheAir) {
    Unit& panda = add("Panda", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {250, 50});
    Unit& far = dummy(emCampEnemy, {1000, -150});
    Unit& beyond = dummy(emCampEnemy, {1000, 250});
    Skill& ult = *panda.skill("Panda_ult");
    // A copy from before the cast, since the script changes the skill's own row between its
    // strokes and has to put it back.
    const SkillRow row = ult.conf;
    panda.castSkill(ult, &foe);
    strikeAll(ult, 1);
    EXPECT_GT(lost(foe), 0);
    EXPECT_GT(lost(far), 0);
    EXPECT_EQ(lost(beyond), 0);
    strikeAll(ult, 2);
    EXPECT_EQ(panda.position.x, 125);
    strikeAll(ult, 1);
    // The throw sets the foe down 40 in front of Panda, who is at 125, and brings his y from 50 to
    // 0.
    EXPECT_EQ(foe.position, (Point{165, 0}));
    EXPECT_EQ(foe.knockup_time, 0.85);
    EXPECT_EQ(ult.conf.aoeShape, row.aoeShape);

    foe.position = {300, 0};
    foe.giveBuff(buffRow({ControlEffect::uncontrollable}), nullptr);
    // Jumps straight to the fourth event, the throw, without the three strokes before it.
    ult.attack_counter = 3;
    const double before = lost(foe);
    strikeAll(ult, 1);
    // Who can't be moved keeps his place but is not spared the harm.
    EXPECT_EQ(foe.position.x, 300);
    EXPECT_GT(lost(foe), before) << "still hit";
}

TEST_F(HeroesTest, SkillsThatStrengthenTheirCaster) {
    Unit& foe = dummy(emCampEnemy, {300, 0});
    // So much dodge makes the strikes miss, which shows that the gains below don't depend on a
    // hit.
    foe.attribs.dod = 1e12;
    Unit& qop = add("QOP", emCampPlayer, {200, 0});
    qop.castSkill(*qop.skill("QOP_atk3"), &foe);
    // She has it from the cast itself, before any strike event.
    EXPECT_TRUE(wears(qop, "Encore"));

    Unit& razor = add("Razor", emCampPlayer, {200, 0});
    const double before = razor.attribs.ap;
    Skill& atk3 = *razor.skill("Razor_atk3");
    EXPECT_FALSE(atk3.takeEffectOn(foe, nullptr).applied);
    EXPECT_NEAR(razor.attribs.ap, before + atk3.conf.scriptArg2, 1e-6) << "dodged or not";

    Unit& pugna = add("Pugna", emCampPlayer, {200, 0});
    double thirst = 0;
    // Looks at the attribute in the middle of the attack, because it is raised for that time only
    // and is back at its old value afterwards.
    pugna.skill("Pugna_ult")->attack.override([&](auto base, Skill&, Unit& target, Damage damage) {
        thirst = pugna.attribs.vmp;
        return base(target, damage);
    });
    const double plain = pugna.attribs.vmp;
    pugna.skill("Pugna_ult")->takeEffectOn(foe, nullptr);
    EXPECT_GT(thirst, plain);
    EXPECT_EQ(pugna.attribs.vmp, plain);
}

TEST_F(HeroesTest, SFStrikesOnceMoreWhenHeFalls) {
    Unit& sf = add("SF", emCampPlayer, {300, 0});
    dummy(emCampPlayer, {1000, 0});
    Unit& foe = dummy(emCampEnemy, {350, 0});
    sf.die(nullptr);
    // Thirteen steps are 0.78 seconds and nothing happens yet. The fourteenth brings it to 0.84,
    // so the blast falls between the two.
    for (int i = 0; i < 13; ++i) sf.update(0.06);
    EXPECT_EQ(lost(foe), 0);
    sf.update(0.06);
    const double blast = lost(foe);
    EXPECT_GT(blast, 0);
    // Another 1.8 seconds go by to show that the blast isn't repeated.
    for (int i = 0; i < 30; ++i) sf.update(0.06);
    EXPECT_EQ(lost(foe), blast);
}

TEST_F(HeroesTest, SNKRisesOnce) {
    Unit& snk = add("SNK", emCampPlayer, {300, 0});
    Unit& foe = dummy(emCampEnemy, {1000, 0});
    // The row may promise more health than he can hold, so the smaller of the two is expected.
    const double risen = std::min(snk.skill("SNK_pasv2")->conf.add, snk.attribs.totalhp);
    // A kill would bring the foe energy. Starting from zero, any gain would show.
    foe.setMp(0);
    hit(snk, 1e9, &foe);
    EXPECT_TRUE(snk.isAlive());
    EXPECT_EQ(foe.getMp(), 0) << "nobody has killed him";
    // After 41 steps, 2.46 seconds, he still lies there with 1 health. The next step, at 2.52,
    // lifts him.
    for (int i = 0; i < 41; ++i) snk.update(0.06);
    EXPECT_EQ(snk.getHp(), 1);
    EXPECT_EQ(snk.action_name, "Death");
    snk.update(0.06);
    EXPECT_NEAR(snk.getHp(), risen, 1);
    // Another 3.6 seconds let the rising come to its end, so that the second deadly blow meets him
    // in an ordinary state.
    for (int i = 0; i < 60; ++i) snk.update(0.06);
    EXPECT_NE(snk.state, emUnitState_Birth);
    hit(snk, 1e9, &foe);
    EXPECT_FALSE(snk.isAlive());
}

TEST_F(HeroesTest, SNKStrikesAgainWhenHeFellInTheMiddleOfABlow) {
    Unit& snk = add("SNK", emCampPlayer, {300, 0});
    Unit& foe = dummy(emCampEnemy, {350, 0});
    for (const auto& skill : snk.skill_list)
        if (skill.get() != snk.basic_skill) skill->cd_remaining = 1e9;
    snk.castSkill(*snk.basic_skill, &foe);
    hit(snk, 1e9);
    // As many steps as he needs to lie and rise.
    for (int i = 0; i < 42; ++i) snk.update(0.06);
    // Wipes out earlier harm, so what is found below was done after he rose.
    foe.setHp(foe.attribs.totalhp);
    for (int i = 0; i < 60; ++i) snk.update(0.06);
    EXPECT_GT(lost(foe), 0);
}

// The blow that should lay him down also ends the mark he wears, and its burst hits him while he
// is down. He must not rise from that.
TEST_F(HeroesTest, SNKDiesForGoodUnderABurstingMark) {
    Unit& snk = add("SNK", emCampEnemy, {300, 0});
    Unit& loa = add("LOA", emCampPlayer, {100, 0});
    snk.addBuff(loa.skill("LOA_atk3")->createBuff(snk));
    snk.setHp(1);
    hit(snk, 1e9, &loa);
    EXPECT_FALSE(snk.isAlive());
    // 3.6 seconds, longer than the 2.5 or so after which he would otherwise rise.
    for (int i = 0; i < 60; ++i) snk.update(0.06);
    EXPECT_FALSE(snk.isAlive());
    EXPECT_EQ(snk.getHp(), 0);
}

TEST_F(HeroesTest, SNKLeavesNoFrozenFieldBehind) {
    Unit& snk = add("SNK", emCampPlayer, {300, 0});
    dummy(emCampEnemy, {350, 0});
    snk.setMp(1000);
    snk.ai.target = field.engine.getBossInfo();
    snk.castManualSkill();
    // Makes sure the cast really froze the field, or the zero below would prove nothing.
    ASSERT_EQ(field.engine.freeze_level, 1);
    hit(snk, 1e9);
    EXPECT_TRUE(snk.isAlive());
    // His fall cuts the cast short, and the freeze has to be taken back then. Left at 1, it would
    // outlast the skill that set it.
    EXPECT_EQ(field.engine.freeze_level, 0);
}

TEST_F(HeroesTest, SPsCharmTakesTheDeadlyPart) {
    Unit& sp = add("SP", emCampPlayer, {100, 0});
    const struct {
        // For an ally of 300 health. A blow of 299 or less isn't deadly and leaves the charm
        // alone. Of 500, health pays 299 and the charm 201, so 1000 becomes 799. A charm of 100
        // can't pay 201: it is used up and the ally dies.
        double charm, blow, hpLeft, charmLeft;
    } cases[] = {{1000, 200, 100, 1000}, {1000, 299, 1, 1000}, {1000, 500, 1, 799}, {100, 500, 0, 0}, {0, 500, 0, 0}};
    for (const auto& [charm, blow, hpLeft, charmLeft] : cases) {
        Unit& ally = dummy(emCampPlayer, {100, 0}, 300);
        const auto ward = ally.addBuff(sp.skill("SP_atk3")->createBuff(ally));
        ward->shield = charm;
        hit(ally, blow);
        EXPECT_EQ(ally.getHp(), hpLeft) << blow;
        EXPECT_EQ(ward->shield, charmLeft) << blow;
    }
}

TEST_F(HeroesTest, SilConfiscatesOnlyWhereSheHits) {
    Unit& sil = add("Sil", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {300, 0});
    foe.setMp(900);
    Skill& atk3 = *sil.skill("Sil_atk3");
    // Without spell power and without the row's own amount the strike does no harm, and so takes
    // no energy. An amount of 1 is enough to take the full scriptArg1.
    sil.attribs.sp = 0;
    atk3.conf.add = 0;
    atk3.takeEffectOn(foe, nullptr);
    EXPECT_EQ(foe.getMp(), 900);
    atk3.conf.add = 1;
    atk3.takeEffectOn(foe, nullptr);
    EXPECT_NEAR(foe.getMp(), 900 - atk3.conf.scriptArg1, 1);
}

TEST_F(HeroesTest, SnipersBricksComeAfterTheWarning) {
    Unit& sniper = add("Sniper", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {500, 0});
    Skill& atk3 = *sniper.skill("Sniper_atk3");
    sniper.castSkill(atk3, &foe);
    strikeAll(atk3, 1);
    // The first event is the warning and hurts nobody. The bricks are the second.
    EXPECT_EQ(lost(foe), 0);
    strikeAll(atk3, 1);
    EXPECT_GT(lost(foe), 0);
    sniper.castSkill(*sniper.skill("Sniper_ult"), &foe);
    // The mark is there as soon as the ultimate is cast, before any of its events.
    EXPECT_TRUE(wears(foe, "Marked"));
}

TEST_F(HeroesTest, WhoDiesOfHisOwnBlowEarnsNothingByIt) {
    Unit& goblin = add("SuicideGoblinjr", emCampPlayer, {300, 0});
    // Gives the strike some energy to earn, so that the zero at the end means something.
    goblin.basic_skill->conf.mp = 80;
    goblin.castSkill(*goblin.basic_skill, &dummy(emCampEnemy, {350, 0}));
    strikeAll(*goblin.basic_skill, 1);
    EXPECT_FALSE(goblin.isAlive());
    EXPECT_EQ(goblin.getMp(), 0);
}

TEST_F(HeroesTest, GoblinsStrikeOnce) {
    Unit& goblin = add("SuicideGoblinjr", emCampEnemy, {300, 0});
    Unit& hero = dummy(emCampPlayer, {350, 0});
    goblin.castSkill(*goblin.basic_skill, &hero);
    strikeAll(*goblin.basic_skill, 1);
    EXPECT_GT(lost(hero), 0);
    EXPECT_FALSE(goblin.isAlive());
}

TEST_F(HeroesTest, TAsCurtainFallsAfterAKill) {
    Unit& ta = add("TA", emCampPlayer, {300, 0});
    Unit& foe = dummy(emCampEnemy, {350, 0});
    Skill& atk2 = *ta.skill("TA_atk2");
    atk2.cd_remaining = 0;
    ta.ai.target = &foe;
    // This wait holds back every skill, as the next check shows. The curtain must get past it once
    // she has killed.
    ta.global_cd = 1;
    EXPECT_FALSE(ta.ai.findSkillToCast());
    dummy(emCampEnemy, {350, 0}).die(&ta);
    ++field.engine.ticks;
    ASSERT_EQ(ta.ai.findSkillToCast(), &atk2) << "at once";
    ta.castSkill(atk2, &ta);
    strikeAll(atk2, 1);
    ASSERT_EQ(ta.buff_list.size(), 1u);
    ++field.engine.ticks;
    // Not while the curtain still hangs.
    EXPECT_FALSE(atk2.canCastWithTarget(&ta));

    const double layer = ta.buff_list[0]->shield;
    // Raised in the unit's info and then rebuilt, because the attributes are worked out from it.
    ta.info.attr.totalhp = 1e6;
    ta.rebuild();
    ta.setHp(ta.attribs.totalhp);
    ta.setMp(0);
    // Being hit brings no energy now, so whatever she gains comes from the layers.
    ta.info.mpGainRate = 0;
    // Half a layer's worth is swallowed whole and still uses the layer up, as the next blows show.
    hit(ta, layer / 2);
    EXPECT_EQ(lost(ta), 0);
    // One layer is gone, so the loop runs once for each of the others. Every blow exceeds its
    // layer by 10: with 4 layers, 3 blows cost her 30, while all 4 layers pay energy.
    for (int i = 1; i < atk2.conf.scriptArg2; ++i) hit(ta, layer + 10);
    EXPECT_NEAR(lost(ta), (atk2.conf.scriptArg2 - 1) * 10, 1e-6);
    EXPECT_EQ(ta.getMp(), atk2.conf.scriptArg1 * atk2.conf.scriptArg2);
    EXPECT_TRUE(ta.buff_list.empty());
}

TEST_F(HeroesTest, TAStrikesFromBehindAndReturns) {
    Unit& ta = add("TA", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {400, 0});
    Unit& neighbour = dummy(emCampEnemy, {450, 0});
    foe.setHp(5e5);
    Skill& ult = *ta.skill("TA_ult");
    ta.castSkill(ult, &foe);
    // Nobody can aim at her from the cast on.
    EXPECT_TRUE(ta.buff_effects.has(ControlEffect::untargetable));
    strikeAll(ult, 1);
    // 120 beyond the foe, seen from where she came.
    EXPECT_EQ(ta.position, (Point{520, 0}));
    strikeAll(ult, 1);
    EXPECT_LT(foe.getHp(), 5e5);
    EXPECT_EQ(lost(neighbour), 0);
    // The foe leaves before the last event. The floor still breaks at 400, 50 from the neighbour,
    // and the foe himself is out of it.
    foe.position = {900, 0};
    const double before = foe.getHp();
    strikeAll(ult, 1);
    EXPECT_EQ(ta.position, (Point{100, 0}));
    EXPECT_GT(lost(neighbour), 0) << "the floor breaks where the foe stood";
    EXPECT_EQ(foe.getHp(), before);
}

TEST_F(HeroesTest, TAsCutGoesOnIntoTheNeighbours) {
    Unit& ta = add("TA", emCampPlayer, {300, 0});
    Unit& foe = dummy(emCampEnemy, {350, 0});
    Unit& neighbour = dummy(emCampEnemy, {400, 0});
    Skill& atk4 = *ta.skill("TA_atk4");
    foe.attribs.dod = 1e12;
    atk4.target = &foe;
    strikeAll(atk4, 1);
    EXPECT_EQ(lost(foe), 0) << "dodged";
    // The cut passes on whether or not the target dodged. Its worth is taken from the neighbour's
    // own defence, at scriptArg1 percent.
    EXPECT_NEAR(lost(neighbour), atk4.power(ta, neighbour).value * atk4.conf.scriptArg1 / 100, 1e-6);
}

TEST_F(HeroesTest, THDsSecondCoatComesWhenTheFirstIsWornOut) {
    Unit& thd = add("THD", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {300, 0});
    const auto glaze = [&] { return foe.addBuff(thd.skill("THD_ult")->createBuff(foe)); };
    // Taken off before its time, the first coat brings no second.
    foe.removeBuff(glaze());
    EXPECT_TRUE(foe.buff_list.empty());
    const auto worn = glaze();
    // Just past its own time, so it ends by wearing out.
    worn->update(worn->time + 0.01);
    EXPECT_TRUE(wears(foe, "Second Coat"));
}

TEST_F(HeroesTest, TKsThirdRocketsAreLarge) {
    Unit& tk = add("TK", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {500, 0});
    Skill& ult = *tk.skill("TK_ult");
    tk.castSkill(ult, &foe);
    strikeAll(ult, 6);
    std::string sizes;
    // Only the large rockets start with an upward speed, which tells them apart. They are the
    // second and the fifth, three shots from each other.
    for (std::size_t i = 0; i < 6; ++i) sizes += projectile(i).zSpeed > 0 ? 'L' : 's';
    EXPECT_EQ(sizes, "sLssLs");
    // He steps 150 aside after all six have been launched.
    foe.position.y = 150;
    field.run(2);
    EXPECT_GT(lost(foe), 0);
}

TEST_F(HeroesTest, TinysCrateBurstsWhereItsFoeLands) {
    Unit& tiny = add("Tiny", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {300, 0});
    Unit& neighbour = dummy(emCampEnemy, {500, 0});
    Skill& ult = *tiny.skill("Tiny_ult");
    ult.target = &foe;
    strikeAll(ult, 1);
    // As long as he is in the air the crate waits, so the next update does nothing to the
    // neighbour.
    foe.knockup(1, {60, 0});
    ult.update(0.06, 0.06);
    EXPECT_EQ(lost(neighbour), 0);
    foe.knockup_time = 0;
    // He lands 20 from the neighbour, who was 200 away at the start. The burst goes by the landing
    // place.
    foe.position.x = 480;
    ult.update(0.06, 0.06);
    EXPECT_GT(lost(neighbour), 0);
    EXPECT_GT(lost(foe), 0);
    const double before = lost(neighbour);
    ult.update(0.06, 0.06);
    // The crate is spent, and further updates don't burst it again.
    EXPECT_EQ(lost(neighbour), before);
}

TEST_F(HeroesTest, TrollKeepsHisDistanceFromThoseBehindTheFront) {
    Unit& troll = add("Troll", emCampPlayer, {500, 0});
    const double reach = troll.skill("Troll_atk3")->conf.maxRange;
    for (const char* foe : {"Axe", "Lina"}) {
        // Both foes stand 10 inside the range of the skill. He walks on towards one and stays
        // where he is before the other.
        Unit& unit = add(foe, emCampEnemy, {500 + reach - 10, 0});
        // Stops the walk of the first pass, or the second would see its state.
        troll.idle();
        troll.ai.walkTo(unit);
        EXPECT_EQ(troll.state == emUnitState_Walk, std::string(foe) == "Axe") << foe;
    }
}

TEST_F(HeroesTest, VSChangesPlaces) {
    Unit& vs = add("VS", emCampPlayer, {100, 10});
    Unit& foe = dummy(emCampEnemy, {900, -20});
    vs.skill("VS_ult")->level = 60;
    vs.skill("VS_ult")->takeEffectOn(foe, nullptr);
    EXPECT_EQ(vs.position, (Point{900, -20}));
    EXPECT_EQ(foe.position, (Point{100, 10}));
    // After the exchange a projectile follows the foe to his new place.
    ASSERT_EQ(field.engine.projectile_list.size(), 1u);
    EXPECT_EQ(projectile(0).track_target, &foe);
}

TEST_F(HeroesTest, VSMovesNobodyWhoNeverLeavesHisPlace) {
    Unit& vs = add("VS", emCampPlayer, {100, 10});
    Unit& foe = dummy(emCampEnemy, {900, -20});
    foe.giveBuff(buffRow({ControlEffect::uncontrollable}), nullptr);
    vs.skill("VS_ult")->level = 60;
    vs.skill("VS_ult")->takeEffectOn(foe, nullptr);
    // If the foe can't be moved she stays too; half an exchange would put both on one spot.
    EXPECT_EQ(vs.position, (Point{100, 10}));
    EXPECT_EQ(foe.position, (Point{900, -20}));
}

TEST_F(HeroesTest, WLsColossusBurnsWhoeverStandsNear) {
    Unit& wl = add("WL", emCampPlayer, {100, 0});
    Unit& foe = dummy(emCampEnemy, {500, 0});
    Skill& ult = *wl.skill("WL_ult");
    ult.takeEffectAt({450, 0}, nullptr);
    ASSERT_EQ(wl.summon_list.size(), 1u);
    Unit& colossus = *wl.summon_list[0];
    Skill& aura = *colossus.skill("babulus_atk3");
    // Takes off whatever the landing left on the foe, so that only the aura is looked at.
    foe.removeAllBuffs();
    const auto burns = [&] {
        aura.update(0.06, 0.06);
        return foe.attribs.hpt < 0;
    };
    EXPECT_TRUE(burns());
    // A second step renews the burning and doesn't add another, as the count below shows.
    EXPECT_TRUE(burns());
    EXPECT_EQ(foe.buff_list.size(), 1u);
    foe.position.x = 1000;
    // Out of reach the burning ends with the very next step, and it comes back as quickly.
    EXPECT_FALSE(burns());
    foe.position.x = 500;
    EXPECT_TRUE(burns());

    ult.takeEffectAt({450, 0}, nullptr);
    EXPECT_FALSE(colossus.isAlive()) << "there is one at a time";
    ASSERT_EQ(wl.summon_list.size(), 1u);
    wl.die(nullptr);
    // The colossus falls with the one who called it, so nobody of the camp is left.
    EXPECT_EQ(field.engine.foreachAliveUnit(emCampPlayer).size(), 0u);
}

}  // namespace
}  // namespace ed

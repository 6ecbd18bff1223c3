/*
 * Checks how projectiles and chains travel and whom they hit. The scene is a caster at x = 100 and
 * foes at chosen places: launch() aims at the first foe and hands the projectile to the engine,
 * fly() moves it until it has ended, and hits() turns lost health back into a count of blows. A
 * test shapes the skill's row before the launch and turns on tracking or jumping between launch
 * and flight.
 */
#include <gtest/gtest.h>

#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

SkillInfo shot(const std::function<void(SkillRow&)>& change = nullptr) {
    SkillInfo skill = strike();
    skill.conf.trackType = TrackType::projectile;
    skill.conf.tileXYSpeed = 1000;
    // An empty std::function throws when called, so the plain shot has to be told apart here.
    if (change) change(skill.conf);
    return skill;
}

struct Range : Battlefield {
    Unit* caster = nullptr;
    std::vector<Unit*> foes;

    Range(SkillInfo skill, std::initializer_list<Point> places) {
        caster = &add(emCampPlayer, {100, 0}, fighter({std::move(skill)}));
        for (Point place : places) foes.push_back(&add(emCampEnemy, place));
    }

    std::shared_ptr<Projectile> launch() {
        // The target is set before the projectile is made. A Range needs at least one place, as
        // foes[0] is the aim.
        caster->basic_skill->target = foes[0];
        const auto projectile = caster->basic_skill->createProjectile();
        engine.addProjectile(projectile);
        return projectile;
    }

    // Steps the projectile alone, until it has ended.
    void fly(Projectile& projectile) {
        for (int i = 0; i < 100 && !projectile.terminated; ++i) {
            // A projectile rests in the tick of its launch, so the tick has to advance before the
            // update. The bound of 100 steps ends the loop for one that does not land.
            ++engine.ticks;
            projectile.update(0.06);
        }
    }

    std::vector<int> hits() const {
        std::vector<int> counts;
        // A foe starts with 1000 and a blow costs 100. The 0.5 rounds: 800 left gives 2.5, which
        // is cut to 2.
        for (const Unit* foe : foes) counts.push_back(static_cast<int>((1000 - foe->getHp()) / 100 + 0.5));
        return counts;
    }
};

TEST(Projectile, StopsAtTheFirstUnitUnlessItPierces) {
    const struct {
        const char* what;
        std::function<void(SkillRow&)> change;
        std::vector<int> hits;
    } cases[] = {
        {"the nearer one", nullptr, {0, 1, 0}},
        {"all on its way", [](SkillRow& row) { row.tilePiercing = true; }, {1, 1, 1}},
        {"as far as it flies", [](SkillRow& row) { row.tilePiercing = true, row.tileDistance = 240; }, {0, 1, 0}},
    };
    for (const auto& [what, change, hits] : cases) {
        // The aim is the foe at 500, yet the one at 300 is struck, although it stands 200 to the
        // side. A tileDistance of 240 takes in the foe 200 ahead of the caster but not the one 400
        // ahead.
        Range range(shot(change), {{500, 0}, {300, 200}, {900, -100}});
        range.fly(*range.launch());
        EXPECT_EQ(range.hits(), hits) << what;
    }
}

TEST(Projectile, RestsInTheStepOfItsLaunch) {
    Range range(shot(), {{900, 0}});
    const auto projectile = range.launch();
    const double start = projectile->position.x;
    projectile->update(0.06);
    EXPECT_EQ(projectile->position.x, start);
    ++range.engine.ticks;
    projectile->update(0.06);
    EXPECT_EQ(projectile->position.x, start + 60);
}

TEST(Projectile, TrackedOneHitsItsUnitAlone) {
    Range range(shot(), {{800, 0}, {300, 0}});
    const auto projectile = range.launch();
    projectile->enableTrack(*range.foes[0]);
    range.fly(*projectile);
    EXPECT_EQ(range.hits(), (std::vector{1, 0}));
}

TEST(Projectile, ArcLandsAsAnArea) {
    Range range(shot([](SkillRow& row) {
                    row.tileXYSpeed = 400;
                    row.tileZSpeed = 300;
                    row.tileGravity = -600;
                    row.tileOTTHeight = -1;
                    row.aoeOrigin = AoeOrigin::target;
                    row.aoeShape = AoeShape::circle;
                    row.shapeArg1 = 150;
                }),
                {{250, 0}, {500, 50}, {580, -50}});
    // Counted from ground level, the flight lasts 2 * 300 / 600 = 1 second and covers 400, so it
    // comes down near x = 500. The foe at 250 is flown over and lies outside the radius of 150.
    range.fly(*range.launch());
    EXPECT_EQ(range.hits(), (std::vector{0, 1, 1}));
}

TEST(Projectile, BouncesAsOftenAsItMay) {
    Range range(shot(), {{400, 0}, {500, 0}, {600, 0}});
    const auto projectile = range.launch();
    projectile->enableJump(4);
    projectile->enableTrack(*range.foes[0]);
    range.fly(*projectile);
    const std::vector<int> hits = range.hits();
    EXPECT_EQ(hits[0] + hits[1] + hits[2], 4);
    EXPECT_GE(*std::ranges::min_element(hits), 1) << "units hit less often come first";
}

TEST(Projectile, FliesSomewhereEvenFromOnTopOfItsTarget) {
    Range range(shot([](SkillRow& row) { row.aimTarget = true; }), {{100, 0}});
    // Launch point and target coincide, so the way between them has no length to take a direction
    // from.
    range.caster->basic_skill->launchPoint.override([](auto, Skill&) { return LaunchPoint{{100, 0}, 60}; });
    const auto projectile = range.launch();
    EXPECT_EQ(projectile->velocity.x, 1000);
    projectile->enableTrack(*range.foes[0]);
    EXPECT_EQ(projectile->velocity.x, 1000);
}

TEST(Chain, JumpsFromUnitToUnit) {
    SkillInfo skill = strike();
    skill.conf.trackType = TrackType::chain;
    skill.conf.chainJumps = 4;
    skill.conf.chainGap = 0.3;
    skill.conf.maxRange = 0;
    Range range(skill, {{400, 0}, {500, 0}, {600, 0}});
    range.caster->basic_skill->target = range.foes[0];
    range.caster->basic_skill->onAttackFrame();
    EXPECT_EQ(range.hits(), (std::vector{1, 0, 0})) << "at once";
    // 30 steps of 0.06 make 1.8, room for the three gaps of 0.3 after the first blow. The list is
    // walked by index with its size read afresh, so a step may add to it.
    for (int i = 0; i < 30; ++i)
        for (std::size_t at = 0; at < range.engine.projectile_list.size(); ++at)
            if (!range.engine.projectile_list[at]->terminated) range.engine.projectile_list[at]->step(0.06);
    EXPECT_EQ(range.hits(), (std::vector{1, 2, 1}));
}

}  // namespace
}  // namespace ed

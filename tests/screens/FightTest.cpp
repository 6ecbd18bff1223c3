// Fights on the screen, played as a player plays them. With GALLERY=folder a strip of pictures of a fight is
// saved there, of FIGHT="AM,CM Axe/TB" or of a few others.

#include <cstdlib>

#include "app/battle/Duel.h"
#include "app/battle/FightTables.h"
#include "app/battle/FightText.h"
#include "app/battle/Playout.h"
#include "app/battle/StageType.h"
#include "app/data/BattleData.h"
#include "app/data/HeroData.h"
#include "app/data/TeamStages.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/FightScene/RaidResultLayer.h"
#include "app/scenes/FightScene/views/Actor.h"
#include "app/scenes/FightScene/views/HeroPanel.h"
#include "app/scenes/FightScene/views/Popup.h"
#include "app/util/AudioFile.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "platform/Audio.h"
#include "scene/Sprite.h"
#include "tests/screens/TownTest.h"

namespace {

// The line is cut into words, read as a FightText and built with the tables. A space parts the two
// sides, a comma the fighters of a side and a slash the waves: "Axe Brigand:30/Brigand:30" is one
// hero against two waves of one foe each.
ed::Fight fightOf(const std::string& line) {
    std::vector<std::string> words = ed::wordsOf(line);
    return ed::FightText::take(words).build(fightTables());
}

// A stage of the campaign, begun with the server, against whoever the line names.
void fightStage(TownDriver& play, const std::string& line, const Value& extra = {}) {
    const char* stageId = "stageN_01_01";
    // The stage is begun at the server before the fight is built, one frame after another until
    // the answer is in. ARefusedReportLeadsBackToo leaves this step out.
    askServer([&] { play.frames(1); }, request::STAGE_NORMAL_GET_AWARD, {stageId, Value::table()});
    ed::Fight fight = fightOf(line + " --mode campaign");
    Value heroes = Value::list();
    // These are the heroes that the player owns, whoever the line sends into the fight.
    for (const auto& hero : heroData->getOwnedHeros()) heroes.append(hero["heroId"]);
    fight.extra_info.set("stageId", stageId);
    fight.extra_info.set("stageType", STAGE_TYPE_NORMAL);
    fight.extra_info.set("herolist", heroes);
    fight.extra_info.set("param", Value::table({{"stageId", stageId}}));
    // The last foe of each wave carries the gold and two pieces of loot, so three waves bring six.
    // EveryChestReachesTheCounterOnce counts on these numbers.
    for (ed::Wave& wave : fight.fight_info[1]) {
        wave.back().gold = 60;
        wave.back().loot = Value::list({"equip_1001", "stuff_010"});
    }
    // Set after the entries above, so that the caller's value stands where both have the same key.
    extra.eachEntry([&](std::string_view key, const Value& value) { fight.extra_info.set(key, value); });
    // The engine is shared by the tests, so its random numbers are started from the fight's own
    // seed before the first step.
    battleEngine.random.srand(fight.seed);
    enterFight(fight);
}

// From left to right, where the living of one side are seen.
std::vector<double> rowOf(int camp) {
    // Whole numbers, so that rows can be compared with ==. Summoned units are left out, as they
    // have no place of their own in the row.
    std::vector<double> row;
    for (const ed::Unit& unit : battleEngine.foreachAliveUnit(camp))
        if (!unit.is_summoned) row.push_back(std::round(static_cast<ed::Actor*>(unit.actor)->position().x));
    // The engine's order of units need not be the order in which they stand.
    std::ranges::sort(row);
    return row;
}

// Until the ultimate of this fighter, cast by hand as soon as it can be, has struck for the first time. Who gathers
// strength before takes all the time for it.
bool waitForUltimate(TownDriver& play, std::string_view nickname) {
    // The condition also acts: each time it is asked it fills the fighter's energy and casts if
    // that is possible. Hence it belongs in waitUntil, which asks again and again.
    return play.waitUntil(
        [&] {
            for (ed::Unit& unit : battleEngine.foreachAliveUnit(ed::emCampBoth)) {
                if (unit.info.nickname != nickname || !unit.manual_skill) continue;
                // While the skill is being cast nothing more is pressed. It counts as struck once
                // the counter has moved and there is nothing left to trigger.
                if (unit.manual_skill->casting)
                    return unit.manual_skill->attack_counter > 0 && !unit.manual_skill->canTrigger();
                unit.setMp(1000);
                if (unit.can_cast_manual) unit.castManualSkill();
            }
            // Also the way out for a nickname that nobody alive bears: the wait then ends with
            // false after its 30 seconds.
            return false;
        },
        30);
}

// Until this skill of anybody has struck for the first time. It need not wait for its turn.
bool waitForStrike(TownDriver& play, std::string_view name) {
    return play.waitUntil(
        [&] {
            for (ed::Unit& unit : battleEngine.foreachAliveUnit(ed::emCampBoth)) {
                ed::Skill* skill = unit.skill(name);
                // Both sides are searched, and most fighters may lack a skill of this name.
                if (!skill) continue;
                if (skill->attack_counter > 0) return true;
                // Only the wait between two casts is removed. A cast that has begun is left to run
                // until it strikes.
                if (!skill->casting) skill->cd_remaining = 0;
            }
            return false;
        },
        60);
}

}  // namespace

// The whole way with three waves, won by the automatic fight, then the result and the town. On the
// way come two taps that must do nothing: pause after the end, and the place of the button after
// the return.
TEST(Fight, LeadsFromTheStageToTheResultAndBack) {
    TownDriver play;
    fightStage(play, "Axe,TB,Coco,AM,CM Brigand:10/Slinger:10/Brigand:10,Slinger:10");
    battleEngine.auto_combat = true;
    globle->battleSpeed = 2;
    ASSERT_TRUE(play.waitUntil([] { return battleEngine.stage_ended; }, 90));
    // The stage has ended but the result is not up yet, so a tap on pause comes too late and must
    // not open its window.
    play.tap("pauseBtn");
    ASSERT_TRUE(play.waitFor("stageDoneItem", 90));
    EXPECT_FALSE(play.isShown("resumeItem")) << "what has ended is not paused";
    play.seconds(1);
    // The winners stand 140 apart around 525: five of them from 525 - 280 = 245 to 525 + 280 =
    // 805.
    EXPECT_EQ(rowOf(ed::emCampPlayer), (std::vector<double>{245, 385, 525, 665, 805}));
    EXPECT_EQ(battleEngine.result_stars, 3);
    // The town below and the fight on top.
    EXPECT_EQ(director.sceneCount(), 2u);
    closeLevelUp(play);
    const float light = play.find("shineLight")->rotation();
    play.seconds(0.5);
    EXPECT_NE(play.find("shineLight")->rotation(), light) << "it turns behind the winners";
    // The box is taken before the tap, since the button leaves with its scene and could not be
    // asked afterwards.
    const Rect button = play.find("stageDoneItem")->worldBox();
    play.tap("stageDoneItem");
    EXPECT_EQ(director.sceneCount(), 1u);
    EXPECT_TRUE(play.isShown("arenaItem"));
    play.tapAt({button.x + button.width / 2, button.y + button.height / 2});
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("closeItem")) << "a second tap opened what lies below the button";
}

// The window of the new level comes first and holds the stars back. Only after it is closed may
// the first star land.
TEST(Fight, TheStarsLandToTheFanfareAlsoAfterANewLevel) {
    TownDriver play;
    fightStage(play, "Axe,TB,Coco,AM,CM Brigand:1");
    battleEngine.auto_combat = true;
    ASSERT_TRUE(play.waitFor("nowLevel", 60));
    play.seconds(1.5);
    EXPECT_FALSE(play.isShown("star1"));
    play.tap("closeItem");
    ASSERT_TRUE(play.waitFor("star1"));
    // Asked right after the star is first seen, so the fanfare has to start with the stars and not
    // later.
    EXPECT_EQ(audio::lastEffect(), AudioFileTable::win);
}

TEST(Fight, EndsWithoutAWordWhenTheGameStartsAnew) {
    TownDriver play;
    fightStage(play, "Axe Brigand:10");
    play.seconds(1);
    // The fight is due to end just as the game starts anew. The three seconds that follow give a
    // late report time to show itself.
    battleEngine.time_limit = 0.1;
    MyApp::restart();
    play.seconds(3);
    EXPECT_FALSE(play.isShown("confirmItem")) << "it has asked for a session that is over";
}

// Views only look on: with them every step of a fight comes out as without.
TEST(Fight, IsTheSameWithAndWithoutAScreen) {
    TownDriver play;
    for (const char* line : {
             "AM,AV,Axe,BB,CM CW,Coco,TB,AM,CM --seed 1",
             "Axe,BB,CM,AM,AV Brigand,Wisp:30:5:1/Slinger,Slinger,Golem/Golem,Golem,CM --mode campaign --seed 3",
             "Coco,TB,CM,AM,AV boss_0108 --mode campaign --seed 6",
             "CW,TB,CM,AM,AV TB,Coco/Axe,CW --mode campaign --seed 9",
             "SNK,WL,OM,Panda,TK Tiny,VS,JUGG,Luna,SP --seed 2",
             "SNK,SF,TA,Mtw,Lina Necromancersr,Brigand/DOTsr,DOTsr,Golem --mode campaign --seed 5",
             "LOA,KOTL,DP,Huskar,Sniper poolBoss_0101:3 --mode campaign --seed 4",
             "LOA,KOTL,DP,Huskar,Sniper poolBoss_0102:3 --mode campaign --seed 4",
         }) {
        const ed::Fight fight = fightOf(line);
        // An engine of its own with its own copy of the tables and no views, so that the shared
        // engine cannot lend it any state.
        ed::Engine alone(std::make_shared<ed::FightTables>(fightTables()));
        const ed::Outcome expected = ed::playFight(alone, fight);

        // Both runs need the same start: the shared engine gets the fight's seed before the scene
        // is entered.
        battleEngine.random.srand(fight.seed);
        enterFight(fight);
        battleEngine.auto_combat = true;
        std::uint64_t digest = ed::emptyDigest;
        for (int tick = 0; !battleEngine.stage_ended && director.sceneCount() == 2; play.frames(1)) {
            // A frame need not bring a step. Taking the same state in twice would change the
            // digest though the fight is the same.
            if (tick == battleEngine.ticks) continue;
            tick = battleEngine.ticks;
            digest = digestStep(battleEngine, digest);
        }
        // The loop ends as soon as the stage has ended, before that last state is taken in, so it
        // is added here.
        digest = digestStep(battleEngine, digest);
        EXPECT_EQ(digest, expected.digest) << line;
        EXPECT_EQ(battleEngine.ticks, alone.ticks) << line;
        // Back to one scene, which the next line of the table needs: the loop above runs only
        // while there are two.
        ed::BattleScene::of(battleEngine)->leave();
    }
}

// Fights that the server has decided: the result shows its word and leads back.
TEST(Fight, BetweenPlayersEndsWithTheServersWord) {
    const auto fighter = [](const char* id, int level) {
        return Value::table({{"heroId", id}, {"level", level}, {"rankLevel", 3}, {"starLevel", 2}});
    };
    const auto side = [](const Value& hero) {
        return Value::table({{"name", "Ada"}, {"level", 7}, {"addExp", 5}, {"heros", Value::list({hero})}});
    };
    const struct {
        const char* what;
        int stageType, level, result;
        const char* shown;
    } cases[] = {
        {"arena, won", STAGE_TYPE_ARENA, 60, 1, "winTag"},
        {"arena, lost", STAGE_TYPE_ARENA, 1, -1, "failedTag"},
        {"peak arena, won", STAGE_TYPE_PEAK, 60, 1, "winTag2"},
        {"peak arena, lost whatever was seen", STAGE_TYPE_PEAK, 60, -1, "failedReson"},
    };
    TownDriver play;
    for (const auto& [what, stageType, level, result, shown] : cases) {
        // The levels decide what is seen: 60 beats 30, and 1 loses to it. What the server decided
        // is a value of its own, set below.
        const Value left = side(fighter("hero_1001", level)), right = side(fighter("hero_1002", 30));
        ed::Fight fight = ed::duel(fightTables(), left, right, 5, stageType);
        fight.extra_info.set("leftPlayer", left);
        fight.extra_info.set("rightPlayer", right);
        // In the last case the left side wins on the screen while the result says -1. The screen
        // has to follow the result.
        fight.extra_info.set("result", result);
        fight.extra_info.set("formats", Value::table({{"hero_1001", 1}}));
        fight.extra_info.set("winTimes", 2);
        battleEngine.random.srand(fight.seed);
        enterFight(fight);
        ASSERT_TRUE(play.waitFor("stageDoneItem", 100)) << what;
        EXPECT_TRUE(play.isShown(shown)) << what;
        play.tap("stageDoneItem");
        // Each case has to end in the town, or the next fight would be put on top of this one.
        EXPECT_EQ(director.sceneCount(), 1u) << what;
    }
}

TEST(Fight, TheFallenAreHeardWhenTheyReachTheFloor) {
    constexpr struct {
        const char *foes, *sound;
        double speed, thrownFor, seconds;
    } cases[] = {{"Tiny,Tiny", "sound_effects/death_giant.mp3", 1.5, 0, 1.13},
                 {"Tiny,Tiny", "sound_effects/death_giant.mp3", 2, 0, 1.13},
                 {"Tiny,Tiny", "sound_effects/death_giant.mp3", 2, 1.6, 1.6},
                 {"boss_0108", "sound_effects/death_light.mp3", 2, 0, 0.74}};
    TownDriver play;
    for (const auto& [foes, sound, speed, thrownFor, seconds] : cases) {
        enterFight(fightOf(formatText("CM %s --mode campaign --seed 1", foes)));
        globle->battleSpeed = speed;
        play.seconds(1);
        for (ed::Unit& unit : battleEngine.foreachAliveUnit(ed::emCampEnemy)) {
            // Thrown first and killed in the air, so that the fall outlasts the usual time to the
            // floor.
            if (thrownFor > 0) unit.knockup(thrownFor, {});
            unit.die(nullptr);
        }
        // Counted from the moment of death. If the sound never comes the loop stops at 120, which
        // is far from each number expected here.
        int frames = 0;
        while (frames < 120 && audio::lastEffect() != sound) play.frames(1), ++frames;
        EXPECT_NEAR(frames, seconds * 60 / speed, 3) << foes << " at speed " << speed;
        ed::BattleScene::of(battleEngine)->leave();
    }
}

// How long the fight lasts per second of play is the speed that the player chose.
TEST(Fight, SpeedIsMoreStepsNotLongerOnes) {
    const auto stepsOfASecond = [](double speed) {
        // A new one for each speed, so that no part of a step left over from one can count for the
        // next.
        ed::Pace pace;
        int steps = 0;
        for (int frame = 0; frame < 60; ++frame) steps += pace.nextFrame(speed);
        return steps;
    };
    // 72 steps in 60 frames are 1.2 a frame, so some frames have to take more than one. At speed 2
    // it is two a frame.
    EXPECT_EQ(stepsOfASecond(1), 72);
    EXPECT_EQ(stepsOfASecond(1.5), 90);
    EXPECT_EQ(stepsOfASecond(2), 120);
}

TEST(Fight, ACardCastsWhenTheFingerComesDown) {
    TownDriver play;
    fightStage(play, "Coco:90:10:5 Golem:90:10:5");
    ed::Unit& hero = *battleEngine.findFirstHero();
    ASSERT_TRUE(play.waitUntil([&] {
        // Filled on each try, as the hero may be able to cast only some frames later.
        hero.setMp(1000);
        return hero.can_cast_manual;
    }));
    // The card gets a few frames to show that it is ready before it is touched.
    play.frames(5);
    const Node* card = dynamic_cast<ed::HeroPanel*>(hero.heroPanel);
    // The finger comes down and is never lifted: a card that waited for the end of the touch would
    // fail here.
    director.touchBegan(0, card->toWorld({0, ed::HeroPanel::getCenterIconHeight()}));
    play.frames(5);
    EXPECT_TRUE(hero.manually_casting);
    EXPECT_GT(battleEngine.freeze_level, 0);
    // A sun is known by its kind and its depth: an effect directly in the layer of the fighters,
    // below -1000 and so behind them all.
    const auto suns = [&] {
        return std::ranges::count_if(play.find("contentLayer")->children(), [](const auto& node) {
            return dynamic_cast<const ed::EffectView*>(node.get()) && node->zOrder() < -1000;
        });
    };
    EXPECT_EQ(suns(), 1) << "a sun behind everybody";
    ASSERT_TRUE(play.waitUntil([&] { return !hero.manually_casting; }));
    play.seconds(1);
    // The second after the cast gives the effect time to go; one left behind would darken the rest
    // of the fight.
    EXPECT_EQ(suns(), 0);
}

// The wave ends while the hero's ultimate is still being gathered. Its picture behind the fighters
// has to go too, in both layers, though the skill was not brought to its end.
TEST(Fight, APaperSunLeavesWhenTheWaveIsOver) {
    TownDriver play;
    fightStage(play, "KOTL:60 Brigand:30/Brigand:30");
    ed::Unit& hero = *battleEngine.findFirstHero();
    ASSERT_TRUE(play.waitUntil([&] {
        hero.setMp(1000);
        if (hero.can_cast_manual && !hero.manual_skill->casting) hero.castManualSkill();
        // True while the strike is still to come, which is the moment that the test needs.
        return hero.manual_skill->canTrigger();
    }));
    // The only foe of the first wave falls. The second wave keeps the fight from ending, so
    // nothing is cleared away merely because the stage is over.
    battleEngine.getBossInfo()->die(nullptr);
    play.seconds(1);
    for (const char* layer : {"contentLayer", "backgroundLayer"})
        for (const auto& node : play.find(layer)->children()) EXPECT_GT(node->zOrder(), -1000) << layer;
}

TEST(Fight, TheNewestUltimateHasTheStageToItself) {
    TownDriver play;
    fightStage(play, "Coco Golem");
    // Hidden effects may still be children of the layer; only those that can be seen are counted.
    const auto seen = [&] {
        return std::ranges::count_if(play.find("backgroundLayer")->children(), [](const auto& node) {
            return dynamic_cast<const ed::EffectView*>(node.get()) && node->isVisible();
        });
    };
    for (const char* picture : {"eff_ult_CW", "eff_ult_Sil", "eff_ult_CM"}) {
        ed::BattleScene::of(battleEngine)->playEffectOnScene(picture, {500, 0}, {1, 1}, 0, ed::UnderUnits);
        // Short enough that the pictures follow closely on each other. The count has to be one
        // after each, so the newer hides the older.
        play.seconds(0.4);
        EXPECT_EQ(seen(), 1) << picture;
    }
}

TEST(Fight, TheFallenFadeAsOnePicture) {
    TownDriver play;
    // The second foe lives on, so the wave is not over while the first one fades.
    fightStage(play, "Coco:90:10:5 Brigand:90:10:5,Golem:90:10:5");
    play.seconds(2);
    ed::Unit& enemy =
        **std::ranges::find(battleEngine.unit_list, "Brigand", [](auto* unit) { return unit->info.nickname; });
    const auto* actor = static_cast<ed::Actor*>(enemy.actor);
    const auto shown = [&] {
        return std::ranges::count_if(actor->children(), [](const auto& node) { return node->isVisible(); });
    };
    enemy.die(nullptr);
    // The length of the action is read after die, so it is that of the fall. Half a second later
    // the fading is under way.
    play.seconds(enemy.action_duration + 0.5);
    // The figure's other children are hidden and one picture stands for all. Parts that faded
    // singly would show through each other.
    EXPECT_EQ(shown(), 1);
    EXPECT_TRUE(std::ranges::any_of(actor->children(), [](const auto& node) {
        return dynamic_cast<const Sprite*>(node.get()) && node->opacity() < 255;
    }));
    // Time enough for the fading to end, after which the whole figure is hidden.
    play.seconds(2.5);
    EXPECT_FALSE(actor->isVisible());
}

TEST(Fight, StandsStillWhilePausedAndCanBeLeft) {
    TownDriver play;
    fightStage(play, "Coco Golem");
    play.seconds(2);
    play.tap("pauseBtn");
    // Read after the tap, so a step that is taken in spite of the pause shows as a difference.
    const int ticks = battleEngine.ticks;
    play.seconds(1);
    EXPECT_EQ(battleEngine.ticks, ticks);
    play.tap("resumeItem");
    play.seconds(1);
    EXPECT_GT(battleEngine.ticks, ticks);

    play.tap("pauseBtn");
    play.seconds(0.5);
    play.tap("exitItem");
    EXPECT_TRUE(play.isShown("arenaItem"));
    // No request is under way right after leaving, which is how the test sees that no report was
    // sent.
    EXPECT_TRUE(http.isIdle()) << "who gives up reports nothing";
}

TEST(Fight, ARaidsBossShowsOneLifeAfterAnother) {
    TownDriver play;
    ed::Fight fight = fightOf("Axe boss_0107 --mode campaign");
    // The boss gets the life of the whole final boss, which is several times what one bar shows.
    fight.fight_info[1].front().front().attr.totalhp = getFinalBossHp(7);
    fight.extra_info.set("stageType", STAGE_TYPE_UNION);
    fight.extra_info.set("hasFinalBoss", true);
    fight.extra_info.set("start_wave", 2);
    enterFight(fight);
    ed::Unit& boss = *battleEngine.getBossInfo();
    // How many bars that makes. The bar has to show the life in hand, and a second one behind it
    // as long as more than one is left.
    const double all = getFinalBossHp(7) / getTeamBossPerLife("boss_0107");
    // With 1.25 lives the bar shows 25 and another lies behind. With exactly 1.0 it shows 100, not
    // 0, and nothing lies behind.
    for (const auto& [lives, percent] :
         {std::pair(all, 100), std::pair(1.25, 25), std::pair(1.0, 100), std::pair(0.75, 75)}) {
        boss.setHp(lives * getTeamBossPerLife("boss_0107"));
        play.frames(1);
        EXPECT_EQ(play.isShown("bossBaseHp"), lives > 1) << lives;
        EXPECT_NEAR(dynamic_cast<ProgressBar*>(play.find("bossHp"))->percent(), percent, 1) << lives;
    }
}

TEST(Fight, AFigureStopsWhereItsUnitDoes) {
    TownDriver play;
    fightStage(play, "Axe Golem");
    const ed::Unit& axe = *battleEngine.foreachAliveUnit(ed::emCampPlayer).begin();
    const double start = axe.position.x;
    double reached = start;
    // Six seconds, looked at in each frame, since a single step back would be lost between two
    // longer looks.
    for (int frame = 0; frame < 360; ++frame) {
        play.frames(1);
        const double x = static_cast<ed::Actor*>(axe.actor)->ground().x;
        EXPECT_GE(x, reached - 0.01) << "a step back in frame " << frame;
        reached = x;
    }
    // A figure that never moved would pass the check above as well, so it has to have walked more
    // than 100.
    EXPECT_GT(reached, start + 100);
}

TEST(Fight, TheOthersTakeABowAlsoWhenTimeRunsOutUnderAnUltimate) {
    TownDriver play;
    fightStage(play, "Coco Golem,Golem");
    play.seconds(2);
    // Stands for an ultimate under way: the fight is frozen while its time runs out.
    battleEngine.freeze();
    battleEngine.time_limit = 0.1;
    ASSERT_TRUE(play.waitFor("stageDoneItem", 10));
    play.seconds(1);
    // Two stand 70 to either side of the same middle: 525 - 70 = 455 and 525 + 70 = 595.
    EXPECT_EQ(rowOf(ed::emCampEnemy), (std::vector<double>{455, 595}));
}

TEST(Fight, ARepeatedFightTakesTheScreenOver) {
    TownDriver play;
    enterFight(fightOf("Axe,TB,Coco,AM,CM Zeus,Luna,Golem"));
    play.seconds(8);
    // The mark for the repetition: after replay the counter has to fall back, and after the same
    // eight seconds it has to stand here again.
    const int ticks = battleEngine.ticks;
    battleEngine.replay();
    EXPECT_LT(battleEngine.ticks, ticks);
    play.seconds(8);
    EXPECT_EQ(battleEngine.ticks, ticks);
    // The repetition uses the scene that is there. A third one would mean that it was put on top.
    EXPECT_EQ(director.sceneCount(), 2u);
}

TEST(Fight, EveryChestReachesTheCounterOnce) {
    TownDriver play;
    fightStage(play, "Axe,TB,Coco,AM,CM Slinger:1/Slinger:1/Slinger:1");
    ASSERT_TRUE(play.waitFor("nextRoundBtn", 30));
    play.seconds(1);
    // One piece is taken by hand and the other is left to the automatic fight, so a piece that
    // both collect would show in the sums.
    ASSERT_TRUE(play.tap("loot"));
    play.seconds(1);
    EXPECT_EQ(battleEngine.loot_count, 1);
    globle->battleSpeed = 2;
    battleEngine.auto_combat = true;
    ASSERT_TRUE(play.waitUntil([] { return battleEngine.wave_id == 3; }, 60));
    // Two waves are over here, 2 x 2 = 4. After the third it has to be 6, with the piece taken by
    // hand counted once.
    EXPECT_EQ(battleEngine.loot_count, 4) << "two of each wave";
    ASSERT_TRUE(play.waitFor("stageDoneItem", 60));
    play.seconds(1);
    EXPECT_EQ(battleEngine.loot_count, 6);
}

TEST(Fight, ARefusedReportLeadsBackToo) {
    TownDriver play;
    // Entered directly, without beginning a stage at the server and without a stage id. The town
    // has to come back all the same.
    enterFight(fightOf("Axe,TB,Coco,AM,CM Slinger:1 --mode campaign"));
    EXPECT_TRUE(play.waitFor("arenaItem", 30));
}

TEST(Fight, ASweepHoldsTheNewLevelBackUntilItIsSeen) {
    TownDriver play;
    const Value brought = parseJson(
        R"({"gold": 175, "exp": 6, "loot": {"0": {"0": {"itemId": "equip_1001", "itemAmount": 2}}, "1": {}}})");
    for (const char* end : {"watched", "skipped", "swept away"}) {
        // Set before the window opens; each of the three ways to its end has to take it back, so
        // it is set anew for each.
        globle->runtimeCache.inRaid = true;
        // A weak pointer, so that the test does not keep the window alive and can see whether it
        // is gone.
        const Weak<Node> window(openWindow<RaidResultLayer>(brought));
        play.seconds(0.5);
        EXPECT_TRUE(globle->runtimeCache.inRaid) << end;
        if (end == std::string("watched")) play.seconds(5);
        if (end == std::string("skipped")) play.tapAt(director.center());
        if (end == std::string("swept away")) notifications.post(NOTI_CLEAR_WINDOW);
        // Asked at once, before the window is closed: the new level may show as soon as the sweep
        // has been seen.
        EXPECT_FALSE(globle->runtimeCache.inRaid) << end;
        // Swept away, the window may be gone already, and then there is nothing left to close.
        if (window) play.tap("closeItem");
        play.seconds(1);
        EXPECT_FALSE(window) << end;
    }
}

TEST(Fight, NamesOfSkillsKeepClearOfFacesAndOfEachOther) {
    TownDriver play;
    fightStage(play, "Axe,TB,Coco,AM,CM Brigand:90,Slinger:90,Golem:90");
    play.seconds(5);
    Node& layer = *play.find("uiLayer");
    // Only the names shown below may be counted and measured, not what the fight has put here
    // before.
    layer.removeAllChildren();
    std::vector<Rect> taken;
    // The faces of both sides are the first places taken. Each name is added after its own check,
    // so later ones are compared with it too.
    for (const ed::Unit& unit : battleEngine.foreachAliveUnit(ed::emCampBoth))
        taken.push_back(static_cast<ed::Actor*>(unit.actor)->face());
    for (const ed::Unit& unit : battleEngine.foreachAliveUnit(ed::emCampPlayer))
        ed::showSkillName(layer, *static_cast<ed::Actor*>(unit.actor), *unit.skill_list[1]);
    ASSERT_EQ(layer.children().size(), 5u);
    for (const auto& name : layer.children()) {
        // Lines may touch.
        const Size size{name->contentSize().width - 1, name->contentSize().height * 0.7f};
        // The position of a name is its middle, so the lower left corner lies half the size away.
        // The box is a little smaller than the name to allow for lines that touch.
        const Rect box{name->position().x - size.width / 2, name->position().y - size.height / 2, size.width,
                       size.height};
        for (const Rect& other : taken) EXPECT_TRUE(box.within(other).isEmpty());
        taken.push_back(box);
    }
}

TEST(Fight, NumbersStandAboveTheBarAndAboveEachOther) {
    TownDriver play;
    fightStage(play, "Axe Golem");
    play.seconds(2);
    Node& layer = *play.find("uiLayer");
    layer.removeAllChildren();
    auto& actor = *static_cast<ed::Actor*>(battleEngine.findFirstHero()->actor);
    ed::showSkillName(layer, actor, *actor.unit.skill_list[1]);
    // Three blows at the same moment, which without stacking would stand on the same spot.
    for (int blow = 0; blow < 3; ++blow) ed::showPopup(layer, actor, "-22", "red", false, "damage");
    // The engine stops, so the fight adds no numbers of its own, while the frames below still move
    // the views.
    battleEngine.running = false;
    play.seconds(0.4);
    ASSERT_EQ(layer.children().size(), 4u);
    // The name was shown first and is the first child; the three numbers follow in the order of
    // the blows.
    const Rect name = layer.children().front()->worldBox();
    float top = actor.parent()->toWorld(actor.overHead()).y;
    for (std::size_t i = 1; i < 4; ++i) {
        const Rect digits = layer.children()[i]->children().front()->worldBox();
        // Each number may reach a quarter of its height into the one before: with 40 high it may
        // begin up to 10 below that one's top. The first is measured from above the head.
        EXPECT_GT(digits.y + digits.height / 4, top);
        EXPECT_LT(digits.within(name).height, digits.height / 4) << "on the name of a skill";
        top = digits.y + digits.height;
    }
}

TEST(Fight, Gallery) {
    const auto chosen = [](const char* name, const char* otherwise) {
        const char* value = std::getenv(name);
        return std::string(value ? value : otherwise);
    };
    const std::string gallery = chosen("GALLERY", ""), line = chosen("FIGHT", "");
    if (gallery.empty() || line.empty()) GTEST_SKIP() << "GALLERY names no folder, or FIGHT no fight";
    const Value heroes =
        parseJson(R"({"hero_1002": {"expAll": 85}, "hero_3210": {}, "hero_1101": {}, "hero_2201": {}})");
    const std::vector<std::string> size = ed::splitText(chosen("SIZE", "960x650"), 'x');
    TownDriver play(
        {.edition = chosen("EDITION", "IOS_ORVEL_XM_EN"), .width = std::stoi(size[0]), .height = std::stoi(size[1])},
        {.heros = heroes});
    const Value extra = parseJson(chosen("EXTRA", ""));
    fightStage(play, line, extra);
    battleEngine.auto_combat = true;
    const double every = std::stod(chosen("EVERY", "2")), until = std::stod(chosen("UNTIL", "60"));
    double time = std::stod(chosen("FROM", "0"));
    play.seconds(time);
    // A name with an underscore is taken for a skill, which anybody may use; without one it is a
    // fighter, whose ultimate is cast by hand.
    if (const std::string caster = chosen("CAST", ""); !caster.empty()) {
        const bool isSkill = caster.find('_') != std::string::npos;
        ASSERT_TRUE(isSkill ? waitForStrike(play, caster) : waitForUltimate(play, caster));
        // From here on the times in the file names count from the strike and not from the start of
        // the fight.
        time = 0;
    }
    for (; time < until; time += every) {
        // Zeros fill the time up to five characters, 002.0 before 010.0, so the files sort by name
        // in the order of the fight.
        EXPECT_TRUE(play.savePicture(gallery + formatText("/fight-%05.1f.png", time)));
        play.seconds(every);
    }
    for (const std::string& button : ed::splitText(chosen("TAP", ""), ',')) {
        play.tap(button);
        play.seconds(2);
        EXPECT_TRUE(play.savePicture(gallery + "/tapped-" + button + ".png"));
    }
}

// Fights on the screen, played as a player plays them. With GALLERY=folder a strip of pictures of a fight is
// saved there, of FIGHT="AM,CM Axe/TB" or of a few others.

#include <cstdlib>

#include "app/battle/FightText.h"
#include "app/battle/Playout.h"
#include "app/data/BattleData.h"
#include "app/data/HeroData.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/FightHost.h"
#include "tests/screens/TownTest.h"

namespace {

ed::Fight fightOf(const std::string& line) {
    std::vector<std::string> words = ed::wordsOf(line);
    return ed::FightText::take(words).build(fightTables());
}

// A stage of the campaign, begun with the server, against whoever the line names.
void fightStage(TownDriver& play, const std::string& line, const std::string& stageId = "stageN_01_01") {
    askServer([&] { play.frames(1); }, request::STAGE_NORMAL_GET_AWARD, {stageId, Value::table()});
    ed::Fight fight = fightOf(line + " --mode campaign");
    Value heroes = Value::list();
    for (const auto& hero : heroData->getOwnedHeros()) heroes.append(hero["heroId"]);
    fight.extra_info.set("stageId", stageId);
    fight.extra_info.set("stageType", STAGE_TYPE_NORMAL);
    fight.extra_info.set("herolist", heroes);
    fight.extra_info.set("param", Value::table({{"stageId", stageId}}));
    battleEngine.random.srand(fight.seed);
    enterFight(fight);
}

}  // namespace

TEST(Fight, LeadsFromTheStageToTheResultAndBack) {
    TownDriver play;
    fightStage(play, "Axe,TB,Coco,AM,CM Brigand:10/Slinger:10/Brigand:10,Slinger:10");
    battleEngine.auto_combat = true;
    ASSERT_TRUE(play.waitFor("stageDoneItem", 90));
    EXPECT_EQ(battleEngine.result_stars, 3);
    EXPECT_EQ(director.sceneCount(), 2u);
    play.tap("stageDoneItem");
    EXPECT_EQ(director.sceneCount(), 1u);
    EXPECT_TRUE(play.isShown("arenaItem"));
}

// Views only look on: with them every step of a fight comes out as without.
TEST(Fight, IsTheSameWithAndWithoutAScreen) {
    TownDriver play;
    for (const char* line : {
             "AM,AV,Axe,BB,CM CW,Coco,TB,AM,CM --seed 1",
             "Axe,BB,CM,AM,AV Brigand,Wisp:30:5:1/Slinger,Slinger,Golem/Golem,Golem,CM --mode campaign --seed 3",
             "Coco,TB,CM,AM,AV boss_0108 --mode campaign --seed 6",
             "CW,TB,CM,AM,AV TB,Coco/Axe,CW --mode campaign --seed 9",
         }) {
        const ed::Fight fight = fightOf(line);
        ed::Engine alone(std::make_shared<ed::FightTables>(fightTables()));
        const ed::Outcome expected = ed::playFight(alone, fight);

        battleEngine.random.srand(fight.seed);
        enterFight(fight);
        battleEngine.auto_combat = true;
        std::uint64_t digest = ed::emptyDigest;
        for (int tick = 0; !battleEngine.stage_ended && director.sceneCount() == 2; play.frames(1)) {
            if (tick == battleEngine.ticks) continue;
            tick = battleEngine.ticks;
            digest = digestStep(battleEngine, digest);
        }
        digest = digestStep(battleEngine, digest);
        EXPECT_EQ(digest, expected.digest) << line;
        EXPECT_EQ(battleEngine.ticks, alone.ticks) << line;
        ed::BattleScene::of(battleEngine)->leave();
    }
}

TEST(Fight, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    const char* line = std::getenv("FIGHT");
    if (!gallery || !line) GTEST_SKIP() << "GALLERY names no folder, or FIGHT no fight";
    const double every = std::getenv("EVERY") ? std::atof(std::getenv("EVERY")) : 2;
    const double from = std::getenv("FROM") ? std::atof(std::getenv("FROM")) : 0;
    const double until = std::getenv("UNTIL") ? std::atof(std::getenv("UNTIL")) : 60;
    TownDriver play;
    fightStage(play, line);
    battleEngine.auto_combat = true;
    play.seconds(from);
    for (double time = from; time < until; time += every) {
        EXPECT_TRUE(play.savePicture(std::string(gallery) + formatText("/fight-%05.1f.png", time)));
        play.seconds(every);
    }
}

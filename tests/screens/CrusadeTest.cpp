// From the town along the crusade's way, and back.

#include "app/data/CrusadeData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "tests/screens/TownTest.h"

namespace {

// Three heroes far above what the first stage asks, so that the fight can be left to itself and
// still be won.
Belongings strong() {
    Belongings has{.profile = parseJson(R"({"expAll": 9000, "name": "Ada"})"), .heros = Value::table()};
    for (const char* id : {"hero_1001", "hero_1101", "hero_1201"})
        has.heros.set(id, parseJson(R"({"expAll": 300000, "starLevel": 5, "rankLevel": 9,
                                        "skills": {"0": 40, "1": 40, "2": 40, "3": 40}})"));
    return has;
}

// Unlike Driver::tap(), this waits for the button and fails when it is missing. A failed ASSERT
// leaves only this helper; the calling test goes on.
void tap(Driver& play, const char* name) {
    ASSERT_TRUE(play.waitFor(name)) << name;
    // A window may still be moving in, and the tap aims at where the button is at that moment.
    play.seconds(0.7);
    ASSERT_TRUE(play.tap(name)) << name;
}

}  // namespace

TEST(Crusade, AFightLeavesItsMarksAndOpensAChest) {
    TownDriver play({}, strong());
    tap(play, "crusadeItem");
    // The stages come with the server's answer, so the town's button alone does not mean that the
    // map is ready.
    ASSERT_TRUE(play.waitUntil([] { return crusadeData->getStagesInView() == 3; }));
    play.seconds(0.5);
    play.tap("clickStage2");
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("curStage")) << "the first one comes first";
    tap(play, "clickStage1");
    tap(play, "battleItem");
    ASSERT_TRUE(play.waitFor("pick_hero_1001"));
    play.seconds(0.7);
    for (const char* hero : {"pick_hero_1001", "pick_hero_1101", "pick_hero_1201"}) play.tap(hero);
    play.tap("battleItem");
    // The question may or may not come. It is answered if it shows within a second, and its
    // absence is no failure.
    if (play.waitFor("confirmItem", 1)) tap(play, "confirmItem");
    // From here the heroes act by themselves; the wait below gives them up to 300 game seconds.
    battleEngine.auto_combat = true;
    ASSERT_TRUE(play.waitFor("stageDoneItem", 300));
    EXPECT_TRUE(play.says("battle.victory"));
    // A hero who has fought has an entry here. The restart further down must remove it.
    EXPECT_TRUE(crusadeData->getSelfHeroHp("hero_1001"));
    tap(play, "stageDoneItem");
    ASSERT_TRUE(play.waitFor("clickStage1"));

    // Read before the chest is opened, since only the difference shows that the reward arrived.
    const double gold = playerData->getGold();
    tap(play, "box1");
    tap(play, "getItem");
    EXPECT_GT(playerData->getGold(), gold);
    EXPECT_EQ(crusadeData->getCurrentStage(), 2);

    // The way follows the finger, but not beyond its ends.
    play.seconds(3);
    // Shifted by 480 so that the start of the way reads about 0 and a map moved to the left is
    // negative.
    const auto mapX = [&] { return play.find("bg2")->worldBox().x - 480; };
    play.drag({600, 320}, {300, 320}, 0.3);
    EXPECT_LT(mapX(), -200);
    // Two drags of 800 to the right more than undo the one of 300 to the left, so the map must be
    // back near its start.
    play.drag({100, 320}, {900, 320}, 0.3);
    play.drag({100, 320}, {900, 320}, 0.3);
    EXPECT_GE(mapX(), -20);

    tap(play, "againStartItem");
    tap(play, "confirmItem");
    EXPECT_TRUE(play.waitUntil([] { return crusadeData->getCurrentStage() == 1; }));
    EXPECT_FALSE(crusadeData->getSelfHeroHp("hero_1001")) << "rested";
    // Nothing has been fought since the restart, so a second one has nothing to ask about.
    tap(play, "againStartItem");
    EXPECT_FALSE(play.waitFor("confirmItem", 1));
    tap(play, "backItem");
    EXPECT_TRUE(play.waitFor("crusadeItem"));
}

TEST(Crusade, TheMapOpensWhereThePlayerStands) {
    TownDriver play({.width = 480, .height = 320}, strong());
    tap(play, "crusadeItem");
    ASSERT_TRUE(play.waitUntil([] { return crusadeData->getStagesInView() == 3; }));
    // The first visit comes before the edit, so that the player's crusade is there to be changed.
    // Going back makes the next visit load it anew.
    tap(play, "backItem");
    play.change([](Documents& documents) {
        Value way = documents.open("crusade", formatNumber(playerData->getId()));
        // The current stage and its status are set together, as if the player had just won the
        // eighth fight.
        way.set("stage", 8);
        way["stages"]["8"].set("status", CrusadeData::Beaten);
    });
    tap(play, "crusadeItem");
    ASSERT_TRUE(play.waitUntil([] { return crusadeData->getCurrentStage() == 8; }));
    play.seconds(0.5);
    const Rect stage = play.find("clickStage8")->worldBox();
    // The whole stage must lie between 0 and 480, so the map has to scroll there by itself on
    // opening.
    EXPECT_GE(stage.x, 0);
    EXPECT_LE(stage.x + stage.width, 480);
    EXPECT_EQ(dynamic_cast<Sprite*>(play.find("fogBg"))->image(), "crusade_fog_3_new.png") << "up to the ninth stage";
}

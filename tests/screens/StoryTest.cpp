// The story before the town. With GALLERY=folder pictures of it are saved there, in all languages.

#include <cstdlib>
#include <set>

#include "app/MyApp.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/GuideScene/StoryScene.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "tests/screens/Driver.h"
#include "tests/screens/SignIn.h"
#include "tests/screens/WatchStory.h"

namespace {

// Puts a newly registered player in front of the story, which the tests then tap through or let
// run. The order matters: the stage is cleared, the server learns of the player while frames go
// by, and only then does StoryScene take over, with the new-player flag already set.
struct Story : Driver {
    explicit Story(const DriverOptions& options = {}) : Driver(options) {
        clearStage();
        registerPlayer([this] { frames(1); });
        globle->IS_NEW_PLAYER = true;
        MyApp::replaceScene(std::make_shared<StoryScene>());
        seconds(0.5);
    }
};

}  // namespace

TEST(Story, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        Story play({.edition = edition});
        // Counting from 100 keeps three digits in each name, so the pictures sort in the order
        // they were taken. At 1.2 seconds a shot, 200 shots give the story 240 seconds to reach
        // the town.
        for (int shot = 100; shot < 300 && !play.isShown("frontTouchLayer"); ++shot) {
            EXPECT_TRUE(play.savePicture(gallery + ("/story-" + std::to_string(shot)) + "-" + edition + ".png"));
            play.seconds(1.2);
            if (play.isShown("heroes_panel") || play.isShown("shaking")) play.tapAt(besideEverything);
        }
        EXPECT_TRUE(play.isShown("frontTouchLayer"));
    }
}

TEST(Story, ATapGoesOneStepFurther) {
    Story play;
    // Both bubbles can exist at once, so opacity tells which one speaks.
    const auto says = [&](const char* bubble) { return play.find(bubble)->opacity() > 0; };
    EXPECT_TRUE(says("d1"));
    EXPECT_FALSE(says("d2"));
    play.tapAt(besideEverything);
    play.seconds(0.3);
    EXPECT_FALSE(says("d1"));
    EXPECT_TRUE(says("d2"));
    // The next picture comes, and does not mind the hurry.
    for (int i = 0; i < 3; ++i) play.tapAt(besideEverything);
    play.seconds(0.3);
    EXPECT_TRUE(play.isShown("fastFrames"));
    // This d1 belongs to the new picture: three taps at once brought it in without skipping its
    // first bubble.
    EXPECT_TRUE(says("d1"));
}

TEST(Story, TellsItselfUntilTheDirectorAndEndsInTown) {
    Story play;
    const auto isTalking = [&] { return battleEngine.scene && ed::BattleScene::of(battleEngine)->isPaused(); };
    // The balance of the game decides who lives to say his line.
    std::set<int> heard;
    const auto listen = [&] {
        for (int line = 1; line <= 9; ++line)
            if (play.reads(LocalizedString("guideStory.d" + std::to_string(line)))) heard.insert(line);
    };
    int fights = 0;
    // A third fight that has only begun is not enough: its scene must also be gone, which leaves
    // one. 200 seconds are the limit if that never happens.
    for (double time = 0; time < 200 && !(fights == 3 && director.sceneCount() == 1); time += 0.1) {
        const std::size_t before = director.sceneCount();
        play.seconds(0.1);
        // A fight is pushed on top of the story, so a growing stack means that one has begun.
        if (director.sceneCount() > before) ++fights;
        if (!isTalking()) continue;
        // Listening comes before the tap, which may take the line away.
        listen();
        play.tapAt(besideEverything);
    }
    ASSERT_EQ(fights, 3);
    EXPECT_EQ(heard.size(), 9u);
    EXPECT_FALSE(globle->runtimeCache.inFight);
    play.seconds(10);
    EXPECT_TRUE(play.isShown("shaking")) << "waits for the player";
    play.tapAt(besideEverything);
    EXPECT_TRUE(play.waitFor("frontTouchLayer", 20));
    EXPECT_TRUE(play.waitFor("okItem")) << "the first hero comes along";
    EXPECT_EQ(play.log.count("request\tstage_"), 0);
}

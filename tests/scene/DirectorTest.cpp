/*
 * Exercises the director's stack of scenes: pushing, popping and replacing, with and without a
 * fade, and what is entered, left or freed on the way. The fixture's scene lies at the bottom when
 * a test begins, and heard collects what the nodes report. Timers that belong to the director and
 * the mapping from pixels to design points are checked as well.
 */
#include "scene/Director.h"

#include "StageTest.h"

namespace {

using DirectorTest = StageTest;

TEST_F(DirectorTest, aSceneMayBePushedWhileTheOneBelowIsEntering) {
    // Leaving one fight for the next: the screen in between comes and goes within one call.
    Node* screen = scene->add<Node>();
    Node* laterSibling = scene->add<Node>();
    const auto next = std::make_shared<Scene>();
    director.pushScene(std::make_shared<Scene>());
    screen->whenEnter([this, next] {
        heard += "enter ";
        director.pushScene(next);
    });
    screen->whenExit([&] { heard += "exit "; });
    laterSibling->whenEnter([&] { heard += "sibling "; });
    // Entering the scene below reaches screen first, which pushes next at once. The scene is left
    // again before the later sibling's turn, so that one must neither be told nor stay running.
    director.popScene();
    EXPECT_EQ(heard, "enter exit ");
    EXPECT_EQ(director.runningScene(), next.get());
    EXPECT_EQ(director.sceneCount(), 2u);
    EXPECT_FALSE(scene->isRunning());
    EXPECT_FALSE(laterSibling->isRunning());
}

TEST_F(DirectorTest, aFadeKeepsBothScenesUntilItIsOver) {
    // Watches the scene without keeping it alive, so the test can tell when the director has let
    // go of it.
    const Weak<Scene> old(scene);
    int taps = 0;
    const auto next = std::make_shared<Scene>();
    next->setListener({.began = [&](Vec2) { return ++taps > 0; }});
    director.replaceScene(next, 0.2);
    EXPECT_EQ(director.runningScene(), next.get());
    // The fade lasts 0.2 seconds, or 12 frames. After 11 the old scene still runs and taps reach
    // nobody; the twelfth frees it and lets taps through.
    frames(11);
    EXPECT_TRUE(old && old->isRunning());
    tap({1, 1});
    EXPECT_EQ(taps, 0);
    frames(1);
    EXPECT_FALSE(old);
    tap({1, 1});
    EXPECT_EQ(taps, 1);
}

TEST_F(DirectorTest, theNextSceneChangeEndsAFade) {
    const Weak<Scene> old(scene);
    const auto first = std::make_shared<Scene>();
    director.replaceScene(first, 0.2);
    // Pushing during the fade ends it at once: the old scene is freed, and first lies covered
    // until the pop.
    director.pushScene(std::make_shared<Scene>());
    EXPECT_FALSE(old);
    EXPECT_FALSE(first->isRunning());
    director.popScene();
    EXPECT_TRUE(first->isRunning());
}

TEST_F(DirectorTest, theLastSceneStays) {
    director.popScene();
    EXPECT_EQ(director.runningScene(), scene);
}

TEST_F(DirectorTest, allScenesCanBeReplacedWithoutShowingThemAgain) {
    const Weak<Scene> root(scene);
    // Set after the scene was entered, so it would only speak if the scene came up again while the
    // three above it are taken away.
    scene->whenEnter([this] { heard += "root shown"; });
    for (int i = 0; i < 3; ++i) director.pushScene(std::make_shared<Scene>());
    director.replaceAllScenes(std::make_shared<Scene>());
    EXPECT_EQ(heard, "");
    EXPECT_FALSE(root);
    EXPECT_EQ(director.sceneCount(), 1u);
}

TEST_F(DirectorTest, globalTimersRunOnWhileScenesComeAndGo) {
    int frameCalls = 0, secondCalls = 0, lateCalls = 0;
    double seconds = 0;
    GlobalTimer everyFrame = director.everyFrame([&](double passed) {
        ++frameCalls;
        seconds += passed;
    });
    GlobalTimer everySecond = director.every(1, [&] {
        // Stops the timer from inside its own call, through the variable that holds it; without
        // this there would be a call in each of the four seconds.
        if (++secondCalls == 2) everySecond.stop();
    });
    // A timer ends with its handle. Releasing the handle lets this one run on although nobody
    // keeps it.
    director.after(1.5, [&] { ++lateCalls; }).release();
    {
        // The handle goes at the end of this block, before any frame has passed, so the 100 are
        // never added.
        const GlobalTimer dropped = director.after(0.5, [&] { lateCalls += 100; });
    }
    frames(60);
    EXPECT_EQ(secondCalls, 1);
    director.pushScene(std::make_shared<Scene>());
    frames(180);
    // 60 frames before the push and 180 after it: a change of scene neither stops nor restarts
    // these timers.
    EXPECT_EQ(frameCalls, 240);
    EXPECT_NEAR(seconds, 4, 1e-6);
    EXPECT_EQ(secondCalls, 2);
    EXPECT_EQ(lateCalls, 1);
    EXPECT_FALSE(everySecond.isRunning());
}

TEST_F(DirectorTest, showsTheWholeDesignAreaInAnyFrame) {
    director.setDesignSize({960, 640});
    // The design area is scaled to fit and centred, and y counts upwards. At 2000 x 640 the scale
    // stays 1 and 1040 pixels are left over, 520 on each side, so pixel (520, 0) is the top left
    // corner (0, 640).
    const struct {
        int width, height;
        Vec2 pixel, point;
    } cases[] = {
        {960, 640, {10, 20}, {10, 620}},
        {1920, 1280, {960, 640}, {480, 320}},
        {2000, 640, {520, 0}, {0, 640}},
        {960, 1000, {0, 180}, {0, 640}},
    };
    for (const auto& [width, height, pixel, point] : cases) {
        director.setFrameSize(width, height);
        EXPECT_EQ(director.pointAt(pixel.x, pixel.y), point) << width << " x " << height;
    }
    // The director is shared by all tests, so the sizes of the last case must not stay behind.
    director.setDesignSize({960, 650});
    director.setFrameSize(960, 650);
}

}  // namespace

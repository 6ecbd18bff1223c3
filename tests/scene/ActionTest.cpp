/*
 * Drives actions and timers on a real stage, frame by frame at sixty frames a second, and checks
 * lengths, end values and order. An action begins to count only with the frames after run(), and
 * only while its node is on the running scene. The last tests look at how often endless movements
 * are redrawn and when they rest behind a window.
 */
#include "scene/Action.h"

#include <cmath>

#include "StageTest.h"

namespace {

class ActionTest : public StageTest {
protected:
    ActionTest() : node(scene->add<Node>()) {}

    // Frames until it is over.
    int length(const RunningAction& action) {
        int count = 0;
        // The bound keeps an action that never ends from hanging the test; it then shows up as a
        // wrong length.
        while (action.isRunning() && count < 10000) {
            frames(1);
            ++count;
        }
        return count;
    }

    Node* node;
};

TEST_F(ActionTest, lastsExactlyAsLongAsItSays) {
    std::vector<Action> chain;
    for (int i = 0; i < 35; ++i) {
        // The delays add up to 0.01 * (0 + 1 + ... + 34) = 5.95 seconds and the moves to 35 * 0.05
        // = 1.75, together 7.7 seconds or 462 frames. Time lost between the 70 steps would show
        // here.
        chain.push_back(delay(0.01 * i));
        chain.push_back(moveBy(0.05, {1, 0}));
    }
    const struct {
        const char* name;
        Action action;
        double seconds;
    } cases[] = {
        {"one step", call([] {}), 1.0 / 60},
        {"delay", delay(0.1), 0.1},
        {"pop-in",
         sequence(scaleTo(0.06, 1), delay(0.04), scaleTo(0.04, 1.04f), delay(0.04), scaleTo(0.04, 1.02f),
                  scaleTo(0.04, 1)),
         0.26667},
        {"long chain", sequence(chain), 5.95 + 35 * 0.05},
        {"repeated", repeat(sequence(delay(0.025), call([] {})), 40), 1},
        {"side by side", together(delay(0.5), sequence(delay(0.2), delay(0.6))), 0.8},
    };
    for (const auto& [name, action, seconds] : cases) {
        // A step that ends inside a frame has to pass the rest of it on. In the repeated case a
        // round of 0.025 seconds is 1.5 frames; rounding each up to 2 would take 80 frames instead
        // of 60.
        EXPECT_EQ(length(node->run(action)), std::lround(seconds * 60)) << name;
    }
    // Only the long chain moves the node, 35 times by 1.
    EXPECT_NEAR(node->position().x, 35, 1e-3);
}

TEST_F(ActionTest, reachesItsEndWhateverTheEasing) {
    const auto move = [] { return moveTo(0.5, {100, 0}); };
    const Action cases[] = {move(),
                            easeIn(move(), 3),
                            easeOut(move(), 4),
                            easeInOut(move(), 2),
                            easeBackIn(move()),
                            easeBackOut(move()),
                            easeBackInOut(move()),
                            easeSineOut(move()),
                            easeSineInOut(move()),
                            easeExponentialOut(move()),
                            easeBounceOut(move())};
    for (const Action& action : cases) {
        node->setPosition(0, 0);
        node->run(action);
        frames(1);
        // After one of thirty frames the node must have left its start without leaping. Some
        // easings may first go backwards, so the distance is checked to both sides.
        EXPECT_NEAR(node->position().x, 0, 45);
        EXPECT_NE(node->position().x, 0);
        frames(29);
        // Compared exactly, because the last frame must set the end value itself and not something
        // close to it.
        EXPECT_EQ(node->position().x, 100);
    }
}

TEST_F(ActionTest, waitsForTheStageAndStandsStillWhileCovered) {
    const auto later = std::make_shared<Node>();
    int calls = 0;
    later->every(1, [&] { ++calls; });
    // These two seconds do not count, because the node is not on the stage yet.
    frames(120);
    scene->addChild(later);
    frames(59);
    EXPECT_EQ(calls, 0);
    director.pushScene(std::make_shared<Scene>());
    // Covered by another scene, the timer keeps its 59 frames and gains none, so a single frame
    // after the return completes the second.
    frames(600);
    director.popScene();
    EXPECT_EQ(calls, 0);
    frames(1);
    EXPECT_EQ(calls, 1);
}

TEST_F(ActionTest, actionsOfEqualLengthEndInTheOrderOfTheirStart) {
    std::string order;
    Node* younger = scene->add<Node>();
    // The node is younger but its timer was started first, and that start decides, not the order
    // in the scene.
    younger->after(3, [&] { order += 'a'; });
    node->after(3, [&] { order += 'b'; });
    frames(180);
    EXPECT_EQ(order, "ab");
}

TEST_F(ActionTest, startsWithTheNextFrameAlsoFromInsideAnother) {
    int calls = 0;
    // The first frame runs the outer call, which starts the inner one; that has to wait for the
    // second frame.
    node->run(call([&] { node->run(call([&] { ++calls; })); }));
    EXPECT_EQ(calls, 0);
    frames(1);
    EXPECT_EQ(calls, 0);
    frames(1);
    EXPECT_EQ(calls, 1);
}

TEST_F(ActionTest, canBeStoppedFromItsOwnSteps) {
    int calls = 0;
    RunningAction action;
    action = node->run(repeatForever(sequence(call([&] {
                                                  ++calls;
                                                  // Stopping must also skip the rest of the sequence
                                                  // in the same frame, or the second call would raise
                                                  // the count to 2.
                                                  action.stop();
                                              }),
                                              call([&] { ++calls; }))));
    const RunningAction other = node->run(delay(1));
    frames(5);
    EXPECT_EQ(calls, 1);
    EXPECT_TRUE(other.isRunning());
    node->stopActions();
    EXPECT_FALSE(other.isRunning());
}

TEST_F(ActionTest, repeatsFromWhereTheNodeThenIs) {
    node->run(repeatForever(sequence(moveBy(0.5, {10, 0}), fadeOut(0.25), fadeIn(0.25))));
    // 150 frames are two and a half rounds of one second. Each round moves on from where the last
    // one ended, so x is 10, 20 and then 30, and the third fade has not begun.
    frames(150);
    EXPECT_NEAR(node->position().x, 30, 1);
    EXPECT_EQ(node->opacity(), 255);
}

// How often a frame has something new in a second.
template <class Look>
int changes(const Look& look) {
    int count = 0;
    for (int i = 0; i < 60; ++i) {
        const auto before = look();
        director.advance(1.0 / 60);
        count += look() != before;
    }
    return count;
}

TEST_F(ActionTest, endlessMovementsShareABeatAndTimersDoNot) {
    Node* other = scene->add<Node>();
    int calls = 0;
    node->run(repeatForever(moveBy(1, {10, 0})));
    // Seven frames apart, the two movements would change on different frames if each kept its own
    // beat. Sharing one, they change together on 12 of the 60 frames.
    frames(7);
    other->run(repeatForever(rotateBy(3, 90)));
    frames(5);
    EXPECT_EQ(changes([&] { return std::pair(node->position().x, other->rotation()); }), 12);
    node->every(1.0 / 60, [&] { ++calls; });
    frames(60);
    EXPECT_EQ(calls, 60);
    node->stopActions();
    node->run(moveBy(2, {10, 0}));
    EXPECT_EQ(changes([&] { return node->position().x; }), 60) << "what has an end glides";
}

TEST_F(ActionTest, theRimOfWideRaysDoesNotJerk) {
    // The same turning gets by with 12 changes a second on a node without a size. It covers 30 a
    // second, which is 2.5 a step at that beat but only 0.5 when every frame counts, as a wide
    // node needs.
    node->setContentSize({300, 300});
    node->run(repeatForever(rotateBy(3, 90)));
    frames(10);
    EXPECT_EQ(changes([&] { return node->rotation(); }), 60);
}

TEST_F(ActionTest, behindAWindowOnlyDecorationRests) {
    Node* window = scene->add<Node>();
    Node *inside = window->add<Node>(), *above = scene->add<Node>(), *held = node->add<Node>();
    int calls = 0;
    for (Node* one : {held, inside, above}) one->run(repeatForever(moveBy(1, {10, 0})));
    node->every(0.1, [&] { ++calls; });
    node->run(moveBy(0.5, {10, 0}));
    // Of the nodes behind the window only the endless movement of held stops. The timer and the
    // movement with an end go on, and so does all that is inside the window or added after it.
    director.setFront(window);
    frames(60);
    // Positions are relative to the parent, so the move of node does not show here.
    EXPECT_EQ(held->position().x, 0);
    EXPECT_EQ(node->position().x, 10);
    EXPECT_EQ(calls, 10);
    EXPECT_NEAR(inside->position().x, 10, 1);
    EXPECT_NEAR(above->position().x, 10, 1);
    window->remove();
    frames(60);
    EXPECT_NEAR(held->position().x, 10, 1);
}

}  // namespace

/*
 * Checks which listeners a touch reaches, in what order, and how it ends for those who claimed it.
 * addListening adds a node whose callbacks write its letter and the event's into `heard`, so "ab
 * am ae " means that node a heard began, moved and ended, and "ac " that its touch was cancelled.
 * The tests send touches through the director and compare the whole string, which fixes the order
 * as well as the events.
 */
#include "scene/Touch.h"

#include "StageTest.h"
#include "scene/Sprite.h"

namespace {

class TouchTest : public StageTest {
protected:
    // Tells in `heard` what its listener gets.
    Node* addListening(char name, bool claims, bool swallows, Node* parent = nullptr, int zOrder = 0) {
        // The node gets no size, and its listener is still asked about touches at {1, 1}: a node's
        // own area is not tested before `began`.
        Node* node = (parent ? parent : scene)->addChild(std::make_shared<Node>(), zOrder);
        const auto tell = [this, name](char what) { heard += {name, what, ' '}; };
        node->setListener({.began =
                               [tell, claims](Vec2) {
                                   tell('b');
                                   return claims;
                               },
                           .moved = [tell](Vec2) { tell('m'); },
                           .ended = [tell](Vec2) { tell('e'); },
                           .cancelled = [tell](Vec2) { tell('c'); },
                           .swallows = swallows});
        return node;
    }
};

TEST_F(TouchTest, asksTheTopmostFirstUntilOneSwallows) {
    addListening('a', true, false);
    Node* window = addListening('w', true, true);
    addListening('i', true, false, window);
    addListening('n', false, true, window);
    addListening('u', true, false, window, -1);
    // Later siblings lie on top, and children above their parent unless their z-order is negative.
    // So n is asked first; it declines, and its swallowing then counts for nothing. i claims and
    // lets the touch pass, w claims and swallows it, and neither u, beneath w, nor a is asked.
    director.touchBegan(0, {1, 1});
    // Moves and the end go to the claimers alone, in the order in which they claimed.
    director.touchMoved(0, {500, 500});
    director.touchEnded(0, {500, 500});
    EXPECT_EQ(heard, "nb ib wb im wm ie we ");
}

TEST_F(TouchTest, whatIsHiddenIsNotAsked) {
    Node* group = scene->add<Node>();
    addListening('h', true, true, group);
    // Full transparency does not hide a node from touches; only invisibility, its own or a
    // parent's, and a disabled listener do.
    addListening('t', true, false)->setOpacity(0);
    addListening('o', true, false)->listener()->enabled = false;
    group->setVisible(false);
    tap({1, 1});
    EXPECT_EQ(heard, "tb te ");
}

TEST_F(TouchTest, whatAClippingNodeDoesNotShowIsNotAsked) {
    Node* list = scene->add<ClipNode>(Size{100, 100});
    list->setPosition(200, 0);
    list->setScale(2);
    // At x 200 and twice its size the clipping node shows 200 to 400 across and 0 to 200 up: 199
    // and 401 are outside, {399, 199} is inside. The listener sits two levels down, so the clip
    // holds for deeper descendants too.
    addListening('r', true, false, list->add<Node>());
    tap({199, 10});
    tap({401, 10});
    EXPECT_EQ(heard, "");
    tap({399, 199});
    EXPECT_EQ(heard, "rb re ");
}

TEST_F(TouchTest, aListenerMayReplaceItselfAndAnother) {
    Node* below = addListening('b', true, false);
    Node* node = scene->add<Node>();
    // The handler replaces the listener it belongs to and then still reads its captured text, so
    // the director has to keep the running callback alive until it returns. Having no `began`,
    // this listener claims every touch.
    node->setListener({.ended = [&, text = std::string(100, 'x')](Vec2) {
        node->setListener({});
        below->removeListener();
        heard += text.substr(0, 1);
    }});
    tap({1, 1});
    tap({1, 1});
    EXPECT_EQ(heard, "bb x");
}

TEST_F(TouchTest, aClaimerThatWasHiddenHearsThatTheTouchIsCancelled) {
    Node* button = addListening('b', true, false);
    director.touchBegan(0, {1, 1});
    // The touch still ends for its claimer, but as cancelled, so a button hidden while pressed
    // does not act.
    button->setVisible(false);
    director.touchEnded(0, {1, 1});
    EXPECT_EQ(heard, "bb bc ");
}

TEST_F(TouchTest, aClaimerThatWasCoveredHearsThatTheTouchIsCancelled) {
    Node* list = addListening('l', true, false);
    Node* removed = addListening('r', true, false);
    // This node is topmost and hears the end first. By then r is removed and hears nothing more,
    // while l is only covered by the new scene and is told that its touch is cancelled.
    scene->add<Node>()->setListener({.ended = [&](Vec2) {
        removed->remove();
        director.pushScene(std::make_shared<Scene>());
    }});
    tap({1, 1});
    EXPECT_EQ(heard, "rb lb lc ");
    director.popScene();
    EXPECT_TRUE(list->isRunning());
}

TEST_F(TouchTest, aClaimerWhoseSceneLeavesHearsThatTheTouchIsCancelled) {
    addListening('b', true, false);
    director.touchBegan(0, {1, 1});
    // No frame passes before the finger lifts, so the change of scene is still under way; the old
    // scene's claimer is cancelled all the same.
    director.replaceScene(std::make_shared<Scene>(), 0.2);
    director.touchEnded(0, {1, 1});
    EXPECT_EQ(heard, "bb bc ");
}

TEST_F(TouchTest, fingersAreIndependent) {
    addListening('a', true, true);
    director.touchBegan(0, {1, 1});
    director.touchBegan(7, {2, 2});
    director.touchCancelled(0);
    // Finger 0 is done after its cancellation, so this move reaches nobody, while finger 7 keeps
    // its claim.
    director.touchMoved(0, {3, 3});
    director.touchEnded(7, {2, 2});
    EXPECT_EQ(heard, "ab ab ac ae ");
}

TEST_F(TouchTest, allListenersCanBeDroppedAtOnce) {
    addListening('a', true, true);
    director.pushScene(std::make_shared<Scene>());
    // The listener belongs to the covered scene, so dropping must reach scenes that are not on
    // top.
    director.dropAllListeners();
    director.popScene();
    tap({1, 1});
    EXPECT_EQ(heard, "");
}

}  // namespace

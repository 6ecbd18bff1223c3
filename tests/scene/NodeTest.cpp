/*
 * Checks the life of nodes on the stage: entering and leaving, removal, timers and actions,
 * notifications, drawing order and the geometry of nested places. The tests build small trees
 * under the scene of StageTest, drive them with frames, touches, posts or a change of scenes, and
 * then count what their handlers heard. The parameterized test repeats one removal from inside
 * each kind of handler, since the node that owns a running handler must outlast it.
 */
#include "scene/Node.h"

#include "StageTest.h"
#include "core/Log.h"
#include "scene/Sprite.h"

namespace {

using NodeTest = StageTest;

constexpr Notification<int> somethingHappened{"somethingHappened"};

// Every place from which the game's own code is called.
enum class Handler { Enter, Exit, Action, Timer, GlobalTimer, Touch, Notification };

class RemovalInsideHandler : public StageTest, public testing::WithParamInterface<Handler> {};

TEST_P(RemovalInsideHandler, leavesTheRestOfTheHandlerSafe) {
    Node* window = scene->add<Node>();
    Node* body = window->add<Node>();
    // Weak references show at the end whether the nodes are really gone, without keeping them
    // alive.
    const Weak<Node> weakWindow(window), weakBody(body);
    int calls = 0;
    // The nodes are captured as raw pointers, because owning ones would keep them alive through
    // their own handler. The string is long enough to live on the heap, so the handler's captures
    // must still exist when its size is read after the removal.
    const auto handler = [&calls, window, body, text = std::string(100, 'x')] {
        ++calls;
        window->remove();
        // A second removal of the same node has to be harmless.
        window->remove();
        // Nodes, their new children and the handler itself are still there.
        body->setPosition(static_cast<float>(text.size()), 0);
        window->add<Node>()->run(call([] { FAIL() << "started on a removed node"; }));
        EXPECT_EQ(body->position().x, 100);
        EXPECT_FALSE(body->isRunning());
    };
    // Declared outside the switch so that the timer is still held while the frames below run.
    GlobalTimer timer;
    switch (GetParam()) {
        // The body is on the stage already, so the window is taken off and added again to make it
        // enter. The braces let go of the detached pointer before the weak references are checked.
        case Handler::Enter: {
            body->whenEnter(handler);
            const auto detached = window->detach();
            scene->addChild(detached);
            break;
        }
        case Handler::Exit:
            body->whenExit(handler);
            // Covering the scene with another one makes its nodes exit.
            director.pushScene(std::make_shared<Scene>());
            break;
        // The second call of the sequence must not come, as the first one removes the node.
        case Handler::Action: body->run(sequence(call(handler), call(handler))); break;
        case Handler::Timer: body->everyFrame([handler](double) { handler(); }); break;
        case Handler::GlobalTimer: timer = director.after(0, handler); break;
        case Handler::Touch:
            body->setListener({.began = [](Vec2) { return true; }, .ended = [handler](Vec2) { handler(); }});
            tap({1, 1});
            break;
        case Handler::Notification:
            body->observe(somethingHappened, [handler](int) { handler(); });
            notifications.post(somethingHappened, 1);
            break;
    }
    // Several frames give a timer or action that outlived the removal a chance to raise the count
    // above 1.
    frames(3);
    notifications.post(somethingHappened, 1);
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(weakWindow);
    EXPECT_FALSE(weakBody);
}

INSTANTIATE_TEST_SUITE_P(All, RemovalInsideHandler,
                         testing::Values(Handler::Enter, Handler::Exit, Handler::Action, Handler::Timer,
                                         Handler::GlobalTimer, Handler::Touch, Handler::Notification));

TEST_F(NodeTest, entersInTheOrderOfAddingWhateverTheDrawingOrder) {
    // Entering is heard as a small letter and leaving as the capital of it.
    const auto tell = [&](Node* node, char name) {
        node->whenEnter([this, name] { heard += name; });
        node->whenExit([this, name] { heard += static_cast<char>(name - 'a' + 'A'); });
    };
    Node* parent = scene->add<Node>();
    tell(parent, 'p');
    // The handlers are set after the nodes were added to a running scene, so the first entering
    // isn't heard.
    for (const auto& [name, zOrder] : {std::pair{'a', 5}, {'b', -1}, {'c', 0}}) {
        tell(parent->addChild(std::make_shared<Node>(), zOrder), name);
    }
    // In drawing order the children are b, c, a, so this hides c, which must hear everything all
    // the same.
    parent->children()[1]->setVisible(false);
    director.pushScene(std::make_shared<Scene>());
    // A parent leaves before its children, but enters after them; the children keep the order of
    // adding both ways.
    EXPECT_EQ(heard, "PABC");
    heard.clear();
    director.popScene();
    EXPECT_EQ(heard, "abcp");
}

TEST_F(NodeTest, drawsByZOrderThenByAge) {
    Node* first = scene->add<Node>();
    Node* second = scene->add<Node>();
    Node* third = scene->addChild(std::make_shared<Node>(), -1);
    const auto order = [&] {
        std::vector<Node*> nodes;
        for (const auto& child : scene->children()) nodes.push_back(child.get());
        return nodes;
    };
    EXPECT_EQ(order(), (std::vector{third, first, second}));
    first->setZOrder(3);
    EXPECT_EQ(order(), (std::vector{third, second, first}));
    // Back at an equal z-order, the older node is drawn first again, whatever was changed last.
    first->setZOrder(0);
    EXPECT_EQ(order(), (std::vector{third, first, second}));
}

TEST_F(NodeTest, hearsNotificationsOnlyOnTheStage) {
    Node* node = scene->add<Node>();
    int heard = 0;
    node->observe(somethingHappened, [&](int value) { heard += value; });
    notifications.post(somethingHappened, 1);
    director.pushScene(std::make_shared<Scene>());
    notifications.post(somethingHappened, 10);
    director.popScene();
    notifications.post(somethingHappened, 100);
    // The 10 was posted while another scene covered this one, and it isn't delivered later either.
    EXPECT_EQ(heard, 101);
}

TEST_F(NodeTest, aBoundCallbackIsSilentAfterRemoval) {
    // A request is often sent while a screen is still being built.
    struct Screen : Node {
        Screen() {
            reply = bind([this](int value) { received += value; });
        }
        std::function<void(int)> reply;
        int received = 0;
    };
    const auto screen = std::make_shared<Screen>();
    screen->reply(1);
    scene->addChild(screen);
    screen->reply(2);
    screen->remove();
    screen->reply(4);
    // 1 comes before the screen is added and 2 while it is shown; 4 comes after the removal and is
    // dropped. The shared pointer keeps the screen alive so that the sum can be read.
    EXPECT_EQ(screen->received, 3);
}

TEST_F(NodeTest, aDetachedNodeGoesOnWhenItIsAddedAgain) {
    Node* node = scene->add<Node>();
    int ticks = 0;
    node->everyFrame([&](double) { ++ticks; });
    frames(1);
    // Unlike remove(), detach() leaves the timer in place: it pauses off the stage and ticks on
    // after the return.
    const auto kept = node->detach();
    frames(1);
    EXPECT_EQ(ticks, 1);
    EXPECT_TRUE(Weak<Node>(node));
    scene->addChild(kept);
    frames(1);
    EXPECT_EQ(ticks, 2);
}

TEST_F(NodeTest, removingANodeThatIsNotAddedYetDoesNothing) {
    const auto page = std::make_shared<Node>();
    page->remove();
    scene->addChild(page);
    EXPECT_TRUE(page->isRunning());
}

TEST_F(NodeTest, worldPlaceFollowsAnchorScaleAndRotation) {
    Node* parent = scene->add<Node>();
    parent->setPosition(100, 50);
    parent->setScale(2);
    Node* node = parent->add<Node>();
    node->setContentSize({40, 20});
    node->setAnchor({0.5f, 0.5f});
    node->setPosition(10, 0);
    // A quarter turn clockwise: the right edge points down.
    node->setRotation(90);
    // The point lies 20 to the right of the anchor. The turn makes that 0, -20, the position 10,
    // -20, the parent's scale 20, -40, and the parent's position 120, 10.
    const Vec2 rightMiddle = node->toWorld({40, 10});
    EXPECT_NEAR(rightMiddle.x, 120, 1e-3);
    EXPECT_NEAR(rightMiddle.y, 10, 1e-3);
    const Vec2 back = node->toOwn(rightMiddle);
    EXPECT_NEAR(back.x, 40, 1e-3);
    EXPECT_NEAR(back.y, 10, 1e-3);
}

TEST_F(NodeTest, worldBoxHoldsVisibleDescendantsThatAreNotClipped) {
    Node* icon = scene->add<Node>();
    icon->setVisible(false);
    icon->setPosition(10, 10);
    const auto addBox = [](Node* parent, float x, float size) {
        Node* box = parent->add<Node>();
        box->setPosition(x, 0);
        box->setContentSize({size, size});
        return box;
    };
    addBox(icon, 0, 20);
    addBox(icon, 100, 50)->setVisible(false);
    addBox(icon->add<ClipNode>(Size{30, 30}), 0, 500);
    // The icon's own invisibility doesn't count, but the hidden child of 50 is left out, and the
    // box of 500 is cut to the clip's 30.
    EXPECT_EQ(icon->worldBox(), (Rect{10, 10, 30, 30}));
}

TEST_F(NodeTest, aFailingHandlerIsReportedAndTheOthersGoOn) {
    int faults = 0, calls = 0;
    const LogListener former = setLogListener([&](std::string_view, bool isFault) { faults += isFault; });
    // The sequence goes on past the call that throws, so both counting calls run.
    scene->run(sequence(call([] { throw std::runtime_error("expected by this test"); }), call([&] { ++calls; })));
    scene->run(call([&] { ++calls; }));
    frames(1);
    // The listener refers to local variables, so the former one has to be back before the test
    // ends.
    setLogListener(former);
    EXPECT_EQ(faults, 1);
    EXPECT_EQ(calls, 2);
}

}  // namespace

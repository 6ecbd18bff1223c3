/*
 * Runs the real client without a display against a real server in the same process, and plays it
 * by touches and typed text. Game time moves only through frames(), in steps of a sixtieth of a
 * second, and each step first takes in what came from outside. The waiting methods are built on
 * it, and the finding and reading ones search the tree of the running scene. The server's clock is
 * the real one plus secondsAhead, so a test can move the date. Both sides keep their data in the
 * driver's own folder.
 */
#include "tests/screens/Driver.h"

#include <algorithm>
#include <chrono>
#include <optional>
#include <thread>

#include "app/util/Touches.h"
#include "platform/Http.h"
#include "platform/Settings.h"
#include "scene/Director.h"
#include "scene/Sprite.h"
#include "scene/Widgets.h"
#include "server/WallClock.h"

namespace {

Vec2 middleOf(const Node& node) {
    const Rect box = node.worldBox();
    return {box.x + box.width / 2, box.y + box.height / 2};
}

// The last one in drawing order lies on top. Only nodes whose middle lies in the window count, when there is one.
Node* findShown(Node& node, std::string_view name, std::optional<Rect> window) {
    // A hidden node hides everything below it, so the whole branch is skipped.
    if (!node.isVisible()) return nullptr;
    // From a clip node down, its own box decides what is in sight. Without a window at the start,
    // clipping is ignored altogether.
    if (window && dynamic_cast<ClipNode*>(&node)) window = node.worldBox();
    const auto& children = node.children();
    // Backwards and before the node itself, because later children are drawn over earlier ones and
    // over their parent.
    for (std::size_t i = children.size(); i-- > 0;)
        if (Node* found = findShown(*children[i], name, window)) return found;
    return node.name() == name && (!window || window->contains(middleOf(node))) ? &node : nullptr;
}

// Finds the text anywhere within a label. Hidden branches are skipped, but rows scrolled out of
// sight still count.
bool showsText(const Node& node, std::string_view text) {
    if (!node.isVisible()) return false;
    if (const auto* label = dynamic_cast<const Label*>(&node); label && label->text().find(text) != std::string::npos)
        return true;
    const auto& children = node.children();
    return std::any_of(children.begin(), children.end(), [&](const auto& child) { return showsText(*child, text); });
}

}  // namespace

// clientOptions() reads the folder, so the folder must be initialized before the client.
Driver::Driver(const DriverOptions& options)
    : client(clientOptions(options)), language_(clientOptions(options).language()) {
    // 743 * 28 = 20804 days. Day 1 of the round is that day itself, day 3 is 20806.
    constexpr std::int64_t roundBegins = 743 * 28;  // counted since 1970
    secondsAhead = timeAt(roundBegins + options.dayOfRound - 1, 12) - std::time(nullptr);
    // The server comes first, since its address is known only once it runs. The account must be
    // set before the client opens.
    startServer();
    if (!options.account.empty()) settings.set("HOST_SIGNED_IN", options.account);
    EXPECT_TRUE(client.open(server.address()));
    frames(1);
}

// The scenes go while client and server still stand. Faults logged on the way become failures,
// even in a test that checks little else.
Driver::~Driver() {
    clearStage();
    // The server waits for idle connections.
    http.cancelAll();
    for (const std::string& fault : log.faults) ADD_FAILURE() << fault;
}

ClientOptions Driver::clientOptions(const DriverOptions& options) const {
    ClientOptions chosen;
    chosen.edition = options.edition;
    chosen.width = options.width;
    chosen.height = options.height;
    chosen.headless = true;
    chosen.data = folder.path + "client";
    chosen.resources = RESOURCES;
    return chosen;
}

ServerOptions Driver::serverOptions() const {
    ServerOptions options;
    options.data = folder.path + "server";
    options.port = port_;
    options.language = language_;
    options.content = folder.path + "content";
    // Reads secondsAhead at each call, so a change takes effect without a restart. The lambda
    // holds the driver itself and must not outlive it.
    options.clock = [this] { return std::time(nullptr) + secondsAhead; };
    return options;
}

void Driver::clearStage() { director.replaceAllScenes(std::make_shared<Scene>()); }

void Driver::startServer() {
    ASSERT_TRUE(server.start(serverOptions()));
    const std::string& address = server.address();
    // Takes the digits after the last colon, such as 5001 from an address ending in ":5001".
    // serverOptions() hands the port back at the next start.
    port_ = std::atoi(address.c_str() + address.rfind(':') + 1);
}

void Driver::frames(int count) {
    for (int i = 0; i < count; ++i) {
        client.hearOutside();
        hearAnswers();
        director.advance(1.0 / 60);
    }
}

void Driver::hearAnswers() {
    using Clock = std::chrono::steady_clock;
    constexpr int longestWait = 12;
    constexpr auto breath = std::chrono::milliseconds(1);
    if (client.isWaiting()) std::this_thread::sleep_for(breath);
    // A request may stay open for 12 frames, or 0.2 game seconds. Then the game stands still for
    // up to 10 real seconds until the answer comes. The equality makes this happen once per wait;
    // the count restarts when nothing is pending.
    if (!http.isIdle() && ++framesWaited_ == longestWait) {
        const auto patience = Clock::now() + std::chrono::seconds(10);
        while (!http.isIdle() && Clock::now() < patience) {
            std::this_thread::sleep_for(breath);
            client.hearOutside();
        }
    }
    if (http.isIdle()) framesWaited_ = 0;
}

// The limit is in game time, so 3 seconds are 180 frames. It is stretched while the client waits
// for an answer, up to 30 real seconds. A condition that already holds costs no frame.
bool Driver::waitUntil(const std::function<bool()>& holds, double seconds) {
    // The game's time runs ahead of the server's on a busy machine; an answer on its way is waited for.
    const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(30);
    const auto answerComes = [&] { return client.isWaiting() && std::chrono::steady_clock::now() < patience; };
    for (int frame = 0; frame < seconds * 60 || answerComes(); ++frame) {
        if (holds()) return true;
        frames(1);
    }
    return holds();
}

bool Driver::waitFor(std::string_view name, double seconds) {
    // An answer still on its way could rebuild the node, so being shown is not enough.
    return waitUntil([&] { return isShown(name) && http.isIdle(); }, seconds);
}

bool Driver::waitUntilGone(std::string_view name, double seconds) {
    return waitUntil([&] { return !isShown(name); }, seconds);
}

Node* Driver::find(std::string_view name) const {
    Scene* scene = director.runningScene();
    if (!scene) return nullptr;
    // Rather a row in sight than one that is scrolled away.
    const Size size = director.designSize();
    // The first search takes only what lies on the screen and in its clip window, the second
    // anything visible.
    Node* inSight = findShown(*scene, name, Rect{0, 0, size.width, size.height});
    return inSight ? inSight : findShown(*scene, name, std::nullopt);
}

bool Driver::tap(std::string_view name) {
    // A window that has just opened is deaf for a moment.
    waitUntilGone("opening", 1);
    // Nor is this a second tap on what stood there before.
    const auto counts = [&] { return !isShown(name) || !isSecondTap(*find(name), middleOf(*find(name))); };
    // After a second at most the tap goes ahead anyway; the result is not needed.
    waitUntil(counts, 1);
    // Searched anew, because the frames in between may have replaced the node.
    const Node* node = find(name);
    if (!node) return false;
    tapAt(middleOf(*node));
    return true;
}

// Three frames down and three up, so a tap takes a tenth of a game second.
void Driver::tapAt(Vec2 point) {
    director.touchBegan(0, point);
    frames(3);
    director.touchEnded(0, point);
    frames(3);
}

void Driver::drag(Vec2 from, Vec2 to, double seconds) {
    // One step per frame, so 0.5 seconds give 30. At least one, which keeps the division below
    // from dividing by zero.
    const int steps = std::max(1, static_cast<int>(seconds * 60));
    director.touchBegan(0, from);
    for (int step = 1; step <= steps; ++step) {
        director.touchMoved(0, from + (to - from) * (static_cast<float>(step) / static_cast<float>(steps)));
        frames(1);
    }
    director.touchEnded(0, to);
    frames(1);
}

void Driver::type(std::string_view editBox, std::string_view text) {
    tap(editBox);
    // The tap gives the box the focus, and the text goes to whichever box has it. Old text is
    // cleared first, so nothing is appended.
    EditBox* box = EditBox::focused();
    ASSERT_TRUE(box) << editBox;
    box->setText("");
    box->typeText(text);
    box->pressReturn();
    frames(1);
}

// A missing node also gives an empty text, so this cannot tell it from an empty label.
std::string Driver::read(std::string_view label) const {
    Node* node = find(label);
    if (const auto* text = dynamic_cast<Label*>(node)) return text->text();
    if (const auto* button = dynamic_cast<Button*>(node)) return button->title() ? button->title()->text() : "";
    if (const auto* box = dynamic_cast<EditBox*>(node)) return box->text();
    return "";
}

bool Driver::reads(std::string_view text) const { return showsText(*director.runningScene(), text); }

bool Driver::savePicture(const std::string& path) const {
    const Size size = director.designSize();
    // One pixel for each unit of the design size, whatever the size of the window.
    Snapshot picture(static_cast<int>(size.width), static_cast<int>(size.height));
    picture.draw(*director.runningScene());
    return picture.save(path);
}

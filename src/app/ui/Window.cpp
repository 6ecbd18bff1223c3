/*
 * Runs the life of windows: opening, darkening what lies behind, closing, and fitting their height
 * to what they show. Whenever a window enters, leaves or starts to close, the scene is searched
 * again and only the topmost open window keeps its veil. Closing is marked by a flag before
 * anything else happens, and the window is removed after its animation. To clear the screen,
 * windows are collected by a notification and closed one after the other, from the last.
 */
#include "app/ui/Window.h"

#include <utility>

#include "app/ui/GuideHelper.h"
#include "app/ui/LoadingLayer.h"
#include "app/util/Display.h"
#include "app/util/NotifyName.h"

namespace {

constexpr Color shade{42, 27, 34, 176};
constexpr double veilTime = 0.2, openingTime = 0.25, celebrationFades = 0.14;

// In drawing order, without those that are going.
void collectOpen(const Node& holder, std::vector<Window*>& open) {
    // A window comes before those inside it, so the last one found is the topmost.
    for (const auto& child : holder.children()) {
        auto* window = dynamic_cast<Window*>(child.get());
        if (window && window->isRunning() && !window->isClosing()) open.push_back(window);
        collectOpen(*child, open);
    }
}

// Buttons below it neither sink nor click.
Node* coverTouches(Node& shown) {
    Node* cover = shown.addChild(std::make_shared<Node>(), static_cast<int>(Height::Loading));
    registerTouchLayerEvent(cover, true);
    return cover;
}

}  // namespace

Window::Window(std::string_view layout, Entrance entrance)
    : Panel(layout, retina), veil_(addChild(std::make_shared<ColorNode>(shade, director.designSize()), -1)) {
    setContentSize(director.designSize());
    registerTouchLayerEvent(this, true);
    veil_->setOpacity(0);
    // On exit as well, so that the veil passes to the window below when this one is removed
    // without closing.
    for (const auto when : {&Node::whenEnter, &Node::whenExit}) (this->*when)([this] { moveVeil(); });
    if (entrance == Entrance::PopsIn) popOpenWindow(owner.node("contentLayer"));
    onTap("closeItem", [this] { closeItemHandler(); });
    // Nobody has seen yet what a finger would meet.
    Node* opening = coverTouches(*this);
    opening->setName("opening");
    opening->after(openingTime, [opening] { opening->remove(); });
}

void Window::moveVeil() const {
    const Node* scene = this;
    while (scene->parent()) scene = scene->parent();
    std::vector<Window*> open;
    collectOpen(*scene, open);
    // One veil at a time: stacked windows do not darken the scene twice.
    for (Window* window : open) window->showVeil(window == open.back());
    // What stays bright goes on moving.
    director.setFront(open.empty() || !open.back()->veil_->isVisible() ? nullptr : open.back());
}

void Window::showVeil(bool isShown) {
    // Without a change the running fade goes on instead of starting anew.
    if (std::exchange(isVeiling_, isShown) == isShown) return;
    veil_->stopActions();
    veil_->run(fadeTo(veilTime, isShown ? 255 : 0));
}

void Window::close() { closeAfter({}); }

// The flag comes first: it turns away a second call and takes this window out of the search in
// moveVeil. Its own veil must therefore be faded here. The callback runs while the window is still
// in the scene; the last step may remove it at once.
void Window::closeAfter(const std::function<void()>& callback) {
    if (closing_) return;
    closing_ = true;
    showVeil(false);
    moveVeil();
    coverTouches(*this);
    if (Node* celebration = owner.node("celebration")) celebration->run(fadeOut(celebrationFades));
    if (callback) callback();
    popCloseWindow(owner.node("contentLayer"), this);
}

void Window::guideCloseSelf(std::function<void()> done) {
    remove();
    done();
}

void Window::pointAtClose(std::function<void()> done) {
    GuideHelper::guideAtNode(owner.node("closeItem"), {}, std::move(done), {.swallowTouches = true, .ani = true});
}

void Window::closeOnTapOutside() {
    registerNotClickEvent(this, owner.node("cellBg"), [this] {
        if (!closing_) closeItemHandler();
    });
}

void Window::closeOnAnyTouch() {
    registerAnyTouchEvent(this, [this] {
        if (!closing_) closeItemHandler();
    });
}

void Window::closeOnClear() { observe(NOTI_CLEAR_WINDOW, &Window::close); }

void Window::joinWindowCollection() {
    observe(NOTI_COLLECT_WINDOWS, [this](const WindowCollection& windows) {
        if (!closing_) windows.container.push_back(this);
    });
}

void Window::pause(double seconds, std::function<void()> next) {
    // Goes with the timer, so also when the window goes.
    auto mask = std::make_shared<LoadingMask>(true);
    after(seconds, [mask = std::move(mask), next = std::move(next)]() mutable {
        // Lifts the mask before `next`, which may show something that needs touches.
        mask.reset();
        next();
    });
}

// Asks again every 0.1 seconds while the director has the window resting; otherwise `next` runs at
// once.
void Window::whenSeen(std::function<void()> next) {
    if (!director.isResting(*this)) return next();
    after(0.1, [this, next = std::move(next)] { whenSeen(next); });
}

// In the layout's points. For 60 points the frame loses 60, the footer moves up by 60 and the
// whole body down by 30, which keeps the shortened window in the middle.
void Window::shorten(float points, std::initializer_list<std::string_view> nodes) {
    const auto cut = [&](std::string_view name) {
        Node* node = owner.node(name);
        node->setContentSize({node->contentSize().width, node->contentSize().height - points});
    };
    cut("cellBg");
    for (const std::string_view name : nodes) cut(name);
    if (Node* footer = owner.node("footer")) footer->setPosition(footer->position() + Vec2{0, points * retina});
    Node* body = owner.node("contentLayer");
    body->setPosition(body->position() - Vec2{0, points / 2 * retina});
}

void Window::leaveOut(std::string_view part) {
    Node* node = owner.node(part);
    node->setVisible(false);
    // Some nodes are large themselves on a large display, others are scaled.
    shorten(node->contentSize().height * node->scaleY() / retina, {});
}

// Room of 400 with 3 rows of 90 leaves 130; with 5 rows it leaves 0, and the window keeps its
// height.
float Window::roomBeyondRows(std::string_view row, std::size_t count) const {
    const float room = owner.node("tableViewRect")->contentSize().height;
    return std::max(0.0f, room - static_cast<float>(count) * readLayout(row).root->contentSize().height);
}

void Window::shortenToRows(std::string_view row, std::size_t count, std::initializer_list<std::string_view> nodes) {
    if (const float spare = roomBeyondRows(row, count); spare > 0) shorten(spare, nodes);
}

void Window::shortenTo(std::string_view text) {
    constexpr float twoLines = 56;
    Label* label = owner.get<Label>(text);
    TextStyle style = label->style();
    // The height is taken out of the style so that the text is measured without a limit. In a room
    // of 150, text 100 high keeps 100, text of 30 gets 56 and text of 200 gets 150. In a room
    // below 56 the lower bound is the room itself, since clamp needs its bounds in order.
    const float room = std::exchange(style.box.height, 0);
    style.box.height = std::clamp(textSize(label->text(), style).height, std::min(twoLines, room), room);
    label->setStyle(style);
    shorten(room - style.box.height, {});
}

Height heightOf(Node& node) { return static_cast<Height>(partOfScene(node).zOrder()); }

void popOpenWindow(Node* body) {
    if (!body) return;
    body->setScale(0.4f);
    body->run(sequence(scaleTo(0.06, 1), delay(0.04), scaleTo(0.04, 1.04f), delay(0.04), scaleTo(0.04, 1.02f),
                       scaleTo(0.04, 1)));
}

// Without a body there is nothing to animate, and the window goes at once. Otherwise it is held
// weakly, as it may be gone before the animation ends.
void popCloseWindow(Node* body, Node* window) {
    if (!body) return window->remove();
    body->run(sequence(scaleTo(0.04, 1.03f), delay(0.04), scaleTo(0.04, 1.06f), delay(0.04), scaleTo(0.04, 0.4f),
                       call([window = Weak<Node>(window)] {
                           if (window) window->remove();
                       })));
}

namespace {

void closeLast(std::vector<Weak<Window>> windows, std::function<void()> done) {
    // Whoever closed the last one has taken over.
    if (windows.empty() || !windows.back()) {
        if (done) done();
        return;
    }
    const Weak<Window> last = windows.back();
    windows.pop_back();
    // The rest of the list travels in the callback: of A, B and C, C closes first and its `done`
    // starts B. The list is weak because closing one window may take others along.
    last->guideCloseSelf([windows = std::move(windows), done = std::move(done)] { closeLast(windows, done); });
}

}  // namespace

// Only windows that joined the collection and are not closing add themselves. The list is read
// right after the post, so they must do so during it.
void clearAllWindow(std::function<void()> done) {
    std::vector<Window*> open;
    notifications.post(NOTI_COLLECT_WINDOWS, {open});
    closeLast({open.begin(), open.end()}, std::move(done));
}

/*
 * Points the player to a place or control and explains it. GuideHelper opens a pointer and hands
 * it its target, text and callback, which end up in say(). From then on update() runs each frame:
 * it checks that the lesson and the control are still there, lifts the pointer to its level once,
 * and lets place() move circle, finger and panel. A touch on the right spot removes the pointer,
 * runs the callback and then taps the control in the player's place. The two layers at the end are
 * simpler: a full-screen picture and numbered steps.
 */
#include "app/ui/GuideHelper.h"

#include <algorithm>
#include <cmath>

#include "app/data/GuideData.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float largestText = 30, smallestText = 16, circleRadius = 50, largestCut = 20;
constexpr float largestBubble = 200, smallestBubble = 96, bubbleRim = 44;
constexpr double bobSeconds = 0.6;

// The nodes go to the parent; `owner` just finds them by name, so a caller that needs no later
// lookup may let it go.
Node* load(Node& parent, std::string_view layout, Owner& owner) {
    parent.setContentSize(director.designSize());
    Layout read = readLayout(layout, retina);
    owner = std::move(read.owner);
    return parent.addChild(std::move(read.root));
}

Vec2 homeOf(const Node* node) { return node ? node->position() : Vec2(); }

Vec2 middleOf(const Node& node) {
    const Size size = node.contentSize();
    return node.toWorld({size.width / 2, size.height / 2});
}

// Neither hidden nor scrolled out of a list.
bool isSeen(const Node& control, Vec2 point) {
    // The control and all its ancestors must be visible, and each clipping one must contain the
    // point in its own coordinates.
    for (const Node* node = &control; node; node = node->parent()) {
        const Size size = node->contentSize();
        const bool isClipped =
            dynamic_cast<const ClipNode*>(node) && !Rect{0, 0, size.width, size.height}.contains(node->toOwn(point));
        if (!node->isVisible() || isClipped) return false;
    }
    return control.isRunning();
}

// By a window that opened later.
bool isCovered(const Node& node) {
    // Checks at every level up to the root the siblings that come after this branch. Earlier ones
    // lie beneath and do not count.
    for (const Node* below = &node; below->parent(); below = below->parent()) {
        const auto& beside = below->parent()->children();
        const auto own =
            std::find_if(beside.begin(), beside.end(), [&](const auto& one) { return one.get() == below; });
        if (std::any_of(own, beside.end(), [&](const auto& one) {
                return one.get() != below && one->isVisible() && dynamic_cast<const Window*>(one.get());
            }))
            return true;
    }
    return false;
}

Node* findShown(Node& root, const std::string& name) {
    // A hidden node ends the search of its whole branch. The empty name is refused, as it would
    // match the first unnamed node.
    if (!root.isVisible() || name.empty()) return nullptr;
    if (root.name() == name) return &root;
    for (const auto& child : root.children())
        if (Node* found = findShown(*child, name)) return found;
    return nullptr;
}

// A row or a window may listen for its parts.
const Node* listenerOf(const Node& control) {
    const Node* touched = &control;
    while (touched && !touched->listener()) touched = touched->parent();
    return touched;
}

// As a finger does on its middle.
void tap(const Node& control) {
    const Node* touched = listenerOf(control);
    // A disabled button stays untouched, even when a lesson points to it.
    if (!touched || !touched->listener()->enabled) return;
    // The handler may replace it.
    const TouchListener touch = *touched->listener();
    const Vec2 middle = middleOf(control);
    if (touch.began && !touch.began(middle)) return;
    if (touch.ended) touch.ended(middle);
}

}  // namespace

GuideClickAtPosLayer::GuideClickAtPosLayer(const GuideOptions& options) : options_(options) {
    picture_ = load(*this, "GuideBattleSkillLayer", owner_);
    setListener({.began = [this](Vec2 point) { return touch(point); }, .swallows = true});
    // The homes are taken before anything moves; panelPlace() needs them to keep the layout's
    // distance between circle and panel.
    circleHome_ = homeOf(owner_.node("circle"));
    leftHome_ = homeOf(owner_.node("guideLeft"));
    rightHome_ = homeOf(owner_.node("guideRight"));
    if (Node* circle = owner_.node("circle"))
        circle->run(repeatForever(sequence(scaleTo(0.6, 0.6f * retina), scaleTo(0.6, retina))));
    // Hung by its upper left corner, the finger can be mirrored by a negative scale while that
    // corner stays at the point.
    if (Node* finger = owner_.node("finger")) finger->setAnchor({0, 1});
    for (const char* name : {"circle", "finger"})
        if (Node* node = owner_.node(name)) node->setVisible(!options.anywhere);
    // Hidden until the first update() has found its place.
    picture_->setVisible(false);
    everyFrame([this](double seconds) { update(seconds); });
}

// All of the button or row behind the circle, too.
bool GuideClickAtPosLayer::isMeant(Vec2 point) const {
    if (checkCollision(owner_.node("circle"), point)) return true;
    // A window that listens as a whole is left out, or a touch anywhere on it would count as a
    // hit.
    const Node* behind = options_.swallowTouches && control_ ? listenerOf(*control_.get()) : nullptr;
    return behind && !dynamic_cast<const Window*>(behind) && checkCollision(behind, point);
}

bool GuideClickAtPosLayer::touch(Vec2 point) {
    // Between two windows nobody slips out of the lesson.
    if (!picture_->isVisible()) return options_.swallowTouches;
    if ((!options_.anywhere && !isMeant(point)) || isSecondTap(*this, point)) return options_.swallowTouches;
    const Weak<Node> control = options_.tapsControl && !options_.anywhere ? control_ : nullptr;
    // Removing the layer may destroy it, so callback and control are moved to locals first and no
    // member is used afterwards.
    const auto next = std::move(callback_);
    // It makes room for the next one.
    remove();
    if (next) next();
    // The callback has run by now and may have removed the control. The weak reference is then
    // empty, and just the click sounds.
    control ? tap(*control.get()) : playEffect(usualClickSound);
    return true;
}

void GuideClickAtPosLayer::updateGuideGesturePos(Vec2 point, std::optional<std::string> desp,
                                                 std::function<void()> callback) {
    follows_ = false;
    point_ = point;
    say(std::move(desp), std::move(callback));
}

void GuideClickAtPosLayer::follow(Node& control, std::optional<std::string> desp, std::function<void()> callback) {
    follows_ = true;
    control_ = &control;
    // The name is kept so that update() can find the control again when its list has been rebuilt.
    name_ = control.name();
    point_ = middleOf(control);
    say(std::move(desp), std::move(callback));
}

void GuideClickAtPosLayer::say(std::optional<std::string> desp, std::function<void()> callback) {
    // The pointer belongs to the step that is current now; a lesson removes itself once the step
    // has changed.
    step_ = guideData->getStep();
    desp_ = std::move(desp);
    callback_ = std::move(callback);
    // Without a panel the next place() calls speak(), which chooses the side afresh for the new
    // point.
    if (panel_) panel_->setVisible(false);
    panel_ = nullptr;
    letHostSpeak();
    if (desp_ && options_.ani) {
        // At 1 the panel stands 700 outside its place, at 0.5 it is 350 away, at 0 it has arrived.
        // The easing shoots a little past the end, so the value dips below 0 for a moment.
        slide_ = 1;
        const auto slide = [this](double part) { slide_ = 1 - static_cast<float>(part); };
        run(sequence(delay(options_.wait), easeBackOut(progress(0.4, slide))));
    }
}

void GuideClickAtPosLayer::update(double seconds) {
    time_ += seconds;
    if (director.strikes()) shownTime_ = time_;
    // The tutorial may have gone on elsewhere.
    const bool isLesson = options_.swallowTouches && !options_.anywhere;
    if (isLesson && guideData->getStep() != step_) return remove();
    // A list that is made anew has the same control again.
    if (follows_ && !control_) control_ = findShown(*parent(), name_);
    // Returns at once, as nothing below may touch a layer that has been removed.
    if (follows_ && !control_) return remove();
    // The screen that asked may have been in the making.
    if (!std::exchange(stands_, true)) rise();
    if (follows_) point_ = middleOf(*control_.get());
    // Scrolled out of sight, the whole layer hides. Beneath a later window just the picture does,
    // which touch() takes as the sign to accept no tap.
    setVisible(!follows_ || isSeen(*control_.get(), point_));
    picture_->setVisible(!follows_ || !isCovered(*this));
    place();
}

// Right above the control's window, or the part of the scene: what opens later covers both.
void GuideClickAtPosLayer::rise() {
    if (!follows_) return (void)showWindow(detach());
    // Climbs to the child of the nearest window, or of the root. For a button in a list in a
    // window that is the list, and the pointer becomes its sibling with the same z-order.
    const Node* part = control_.get();
    while (part->parent() && part->parent()->parent() && !dynamic_cast<Window*>(part->parent())) part = part->parent();
    if (part->parent()) part->parent()->addChild(detach(), part->zOrder());
}

void GuideClickAtPosLayer::place() {
    if (Node* circle = owner_.node("circle")) circle->setPosition(point_);
    // The way out and back is a triangle over 1.2 seconds: 0 at the start, 0.5 after 0.3 seconds,
    // 1 after 0.6, then back to 0. It follows the mirrored finger, so it leads away from the point
    // on either side.
    if (Node* finger = owner_.node("finger")) {
        // To and fro, from whichever side has room for it.
        const auto away = static_cast<float>(1 - std::fabs(std::fmod(shownTime_, 2 * bobSeconds) / bobSeconds - 1));
        const Size size = finger->contentSize();
        const float right = point_.x + size.width * retina < director.designSize().width ? retina : -retina;
        const float down = point_.y > size.height * retina ? retina : -retina;
        finger->setScale(right, down);
        finger->setPosition(point_ + Vec2{20 * right, -20 * down} * away);
    }
    // Waits until here because the side of the panel depends on the point, which is settled by
    // now.
    if (desp_ && !panel_) speak();
    if (!panel_) return;
    const Vec2 target = panelPlace();
    const float side = target.x > director.center().x ? 700.0f : -700.0f;
    panel_->setPosition(target + Vec2{side * slide_, 0});
}

// The panel stands on the other side of the screen.
void GuideClickAtPosLayer::speak() {
    const bool left = options_.bindingType == GuideOptions::Automatic ? point_.x > director.center().x
                                                                      : options_.bindingType == GuideOptions::Left;
    panel_ = owner_.node(left ? "guideLeft" : "guideRight");
    Label* words = owner_.get<Label>(left ? "despLeft" : "despRight");
    if (!panel_ || !words) return;
    panel_->setVisible(true);
    replaceWithSkeleton(owner_.node(left ? "npcLeft" : "npcRight"), "guideNpc");
    // Only a visible host is found and hidden, so letHostSpeak() will not reveal one that was
    // hidden before.
    host_ = findShown(*director.runningScene(), "host");
    if (host_) host_->setVisible(false);

    words->setText(*desp_);
    Node* bubble = owner_.node(left ? "bubbleLeft" : "bubbleRight");
    TextStyle style = words->style();
    // Tries sizes from 30 downwards until the words are at most 200 - 44 = 156 high. If none fits,
    // they keep the last size tried, 16.
    for (style.size = largestText; style.size >= smallestText; --style.size) {
        words->setStyle(style);
        if (words->contentSize().height <= largestBubble - bubbleRim) break;
    }
    // No larger than its words; its upper edge stays beside the guide's face.
    const float height = std::clamp(words->contentSize().height + bubbleRim, smallestBubble, largestBubble);
    bubble->setContentSize({bubble->contentSize().width, height});
    words->setPosition(words->position().x, bubble->position().y - height / 2 * retina);
}

void GuideClickAtPosLayer::letHostSpeak() {
    if (host_) host_->setVisible(true);
    host_ = nullptr;
}

Vec2 GuideClickAtPosLayer::panelPlace() const {
    const Size screen = director.designSize();
    const float drop = point_.y > 0.4f * screen.height ? 250 * retina : 0;
    const bool isLeft = panel_ == owner_.node("guideLeft");
    const Vec2 home = isLeft ? leftHome_ : rightHome_;
    // The panel moves as far from its home as the point is from the circle's. For points above 0.4
    // of the screen height it is lowered by 250, and it rises no higher than 400, both times the
    // scale.
    const Vec2 wanted =
        Vec2{home.x + point_.x - circleHome_.x, std::min(home.y + point_.y - circleHome_.y - drop, 400 * retina)} +
        options_.offset;
    const float halfWidth = panel_->contentSize().width * panel_->scaleX() / 2;
    const float halfHeight = panel_->contentSize().height * panel_->scaleY() / 2;
    // The inner maximum keeps the upper bound from falling below the lower one when the panel is
    // larger than the screen, which std::clamp does not allow.
    Vec2 target{std::clamp(wanted.x, halfWidth, std::max(halfWidth, screen.width - halfWidth)),
                std::clamp(wanted.y, halfHeight, std::max(halfHeight, screen.height - halfHeight))};
    // Held within the screen it may lie over what it speaks about. The figure at its outer side may be cut a little.
    const float aside = halfWidth + circleRadius * retina, apart = halfHeight + circleRadius * retina;
    // They overlap only if they are too close in both directions, so distance in one is enough.
    if (options_.anywhere || std::fabs(target.x - point_.x) >= aside || std::fabs(target.y - point_.y) >= apart)
        return target;
    const float beside = point_.x + (isLeft ? -aside : aside);
    // Compares the panel's outer edge with the screen's, allowing a cut of 20. On a screen 640
    // wide at scale 1, with half a panel of 150, a left panel for a point at 480 goes to 280 and
    // fits. For a point at 320 it would go to 120, and 200 + 150 exceeds 340, so it moves above
    // the point instead, or below if there is no room.
    if (std::fabs(beside - screen.width / 2) + halfWidth < screen.width / 2 + largestCut * retina)
        target.x = beside;
    else
        target.y = point_.y + (point_.y + apart + halfHeight < screen.height ? apart : -apart);
    return target;
}

GuideClickAtPosLayer* GuideHelper::guideAtPos(Vec2 point, std::optional<std::string> desp,
                                              std::function<void()> callback, const GuideOptions& options) {
    auto* pointer = openWindow<GuideClickAtPosLayer>(options);
    pointer->updateGuideGesturePos(point, std::move(desp), std::move(callback));
    return pointer;
}

GuideClickAtPosLayer* GuideHelper::guideAtNode(Node* control, std::optional<std::string> desp,
                                               std::function<void()> callback, const GuideOptions& options) {
    if (!control) return nullptr;
    static std::vector<Weak<GuideClickAtPosLayer>> pointers;
    // One pointer for a control: an older one at the same control is removed before the new one
    // opens. Entries whose layer is gone are dropped on the way, so the list does not grow.
    std::erase_if(pointers, [control](const auto& pointer) {
        if (pointer && pointer->isAt(control)) pointer->remove();
        return !pointer;
    });
    auto* pointer = openWindow<GuideClickAtPosLayer>(options);
    pointer->follow(*control, std::move(desp), std::move(callback));
    pointers.emplace_back(pointer);
    return pointer;
}

void GuideHelper::introduce(std::string_view text) {
    // No control and no callback: any touch closes it, and the point merely gives the panel its
    // place.
    guideAtPos(director.center() + Vec2{20, -60} * retina, LocalizedString(text), {},
               {.swallowTouches = true, .anywhere = true});
}

GuideHandbookLayer::GuideHandbookLayer(std::function<void()> callback) {
    Owner owner;
    load(*this, "GuideHandbookLayer", owner);
    registerTouchLayerEvent(this, true, {.began = [this, callback = std::move(callback)](Vec2) {
                                playEffect(usualClickSound);
                                if (callback) callback();
                                // Comes last, since removing the layer may destroy this handler
                                // and the callback it holds.
                                remove();
                            }});
}

void GuideEnchantLayer::showStep(int step, int index) {
    // The picture of the step before has to go first, as the same layer shows one step after
    // another.
    clear();
    registerTouchLayerEvent(this, true);
    Owner owner;
    load(*this, "GuideEnchantLayer", owner);
    const std::string number = std::to_string(step);
    if (Node* group = owner.node("click" + number)) group->setVisible(true);
    // Step 2 with index 3 looks for "circle23" and falls back on "circle21"; index 0 means plain
    // "circle2".
    std::string name = "circle" + number + (index ? std::to_string(index) : "");
    if (index && !owner.has(name)) name = "circle" + number + "1";
    Node* circle = owner.node(name);
    if (!circle) return;
    circle->setVisible(true);
    if (Node* finger = owner.node("finger" + number)) {
        const Vec2 spot = circle->position() + Vec2{15, -25} * retina, away = Vec2{25, -25} * retina;
        finger->setPosition(spot);
        finger->run(repeatForever(sequence(moveTo(0.48, spot + away), moveTo(0.48, spot))));
    }
    registerClickEvent(circle, [this, step](Vec2) {
        clear();
        // Steps count from 1 and callbacks from 0, so step 1 runs the first one. A step beyond the
        // list just clears the picture.
        if (static_cast<std::size_t>(step) <= callbacks_.size()) callbacks_[static_cast<std::size_t>(step - 1)]();
    });
}

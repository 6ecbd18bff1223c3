#include "app/ui/GuideHelper.h"

#include <algorithm>
#include <cmath>

#include "app/ui/Skeletons.h"
#include "app/util/Display.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float largestText = 30, smallestText = 16, circleRadius = 50;

Node* load(Node& parent, std::string_view layout, Owner& owner) {
    parent.setContentSize(director.designSize());
    Layout read = readLayout(layout, retina);
    owner = std::move(read.owner);
    return parent.addChild(std::move(read.root));
}

void place(Node* node, Vec2 position) {
    if (node) node->setPosition(position);
}

Vec2 homeOf(const Node* node) { return node ? node->position() : Vec2(); }

}  // namespace

GuideClickAtPosLayer::GuideClickAtPosLayer(const GuideOptions& options) : options_(options) {
    load(*this, "GuideBattleSkillLayer", owner_);
    registerTouchLayerEvent(this, options.swallowTouches, {.began = [this](Vec2 point) { touch(point); }});
    circleHome_ = homeOf(owner_.node("circle"));
    leftHome_ = homeOf(owner_.node("guideLeft"));
    rightHome_ = homeOf(owner_.node("guideRight"));
    if (Node* circle = owner_.node("circle"))
        circle->run(repeatForever(sequence(scaleTo(0.6, 0.6f * retina), scaleTo(0.6, retina))));
    if (Node* finger = owner_.node("finger")) finger->setAnchor({0, 1});
}

void GuideClickAtPosLayer::touch(Vec2 point) {
    if (answered_ || !checkCollision(owner_.node("circle"), point)) return;
    answered_ = true;
    const Weak<GuideClickAtPosLayer> self(this);
    if (callback_) callback_();
    // On the next frame, so that the control below still gets the touch of a free guide.
    if (self) run(removeSelf());
}

void GuideClickAtPosLayer::updateGuideGesturePos(Vec2 point, std::optional<std::string> desp,
                                                 std::function<void()> callback) {
    callback_ = std::move(callback);
    answered_ = false;
    for (const char* panel : {"guideLeft", "guideRight"})
        if (Node* node = owner_.node(panel)) node->setVisible(false);
    if (desp) speak(point, *desp);
    place(owner_.node("circle"), point);
    Node* finger = owner_.node("finger");
    if (!finger) return;
    finger->setPosition(point);
    bobbing_.stop();
    bobbing_ = finger->run(repeatForever(sequence(moveTo(0.6, point), moveTo(0.6, point + Vec2{20, -20} * retina))));
}

void GuideClickAtPosLayer::speak(Vec2 point, const std::string& text) {
    const Size screen = director.designSize();
    const bool left = options_.bindingType == GuideOptions::Automatic ? point.x > screen.width / 2
                                                                      : options_.bindingType == GuideOptions::Left;
    Node* panel = owner_.node(left ? "guideLeft" : "guideRight");
    Label* words = owner_.get<Label>(left ? "despLeft" : "despRight");
    if (!panel || !words) return;
    panel->setVisible(true);
    replaceWithSkeleton(owner_.node(left ? "npcLeft" : "npcRight"), "guideNpc");

    words->setText(text);
    const Node* bubble = owner_.node("talkBg");
    const float room = bubble ? 0.8f * bubble->contentSize().height : 1e6f;
    TextStyle style = words->style();
    for (style.size = largestText; style.size >= smallestText; --style.size) {
        words->setStyle(style);
        if (words->contentSize().height <= room) break;
    }

    const float drop = point.y > 0.4f * screen.height ? 250 * retina : 0;
    const Vec2 home = left ? leftHome_ : rightHome_;
    const Vec2 wanted =
        Vec2{home.x + point.x - circleHome_.x, std::min(home.y + point.y - circleHome_.y - drop, 400 * retina)} +
        options_.offset;
    const float halfWidth = panel->contentSize().width * panel->scaleX() / 2;
    const float halfHeight = panel->contentSize().height * panel->scaleY() / 2;
    Vec2 target{std::clamp(wanted.x, halfWidth, std::max(halfWidth, screen.width - halfWidth)),
                std::clamp(wanted.y, halfHeight, std::max(halfHeight, screen.height - halfHeight))};
    // At the edge it would lie over what it speaks about.
    const float apart = halfHeight + circleRadius * retina;
    if (std::fabs(target.x - point.x) < halfWidth + circleRadius * retina && std::fabs(target.y - point.y) < apart)
        target.y = point.y + (point.y + apart + halfHeight < screen.height ? apart : -apart);
    panel->setPosition(target);
    if (!options_.ani) return;
    const float side = target.x > screen.width / 2 ? 700.0f : -700.0f;
    panel->setPosition(target + Vec2{side, 0});
    panel->run(easeBackOut(moveTo(0.4, target)));
}

void GuideClickAtPosLayer::acceptAnywhere() {
    for (const char* name : {"circle", "finger"})
        if (Node* node = owner_.node(name)) {
            node->stopActions();
            node->setVisible(false);
        }
    if (Node* circle = owner_.node("circle")) circle->setScale(999);
}

GuideClickAtPosLayer* GuideHelper::guideAtPos(Vec2 point, std::optional<std::string> desp,
                                              std::function<void()> callback, const GuideOptions& options,
                                              Height height) {
    auto* pointer = showWindow(std::make_shared<GuideClickAtPosLayer>(options), height);
    pointer->updateGuideGesturePos(point, std::move(desp), std::move(callback));
    return pointer;
}

GuideClickAtPosLayer* GuideHelper::guideAtNode(const Node* node, std::optional<std::string> desp,
                                               std::function<void()> callback, const GuideOptions& options) {
    const Size size = node->contentSize();
    return guideAtPos(node->toWorld({size.width / 2, size.height / 2}), std::move(desp), std::move(callback), options,
                      heightOf(node));
}

GuideHandbookLayer::GuideHandbookLayer(std::function<void()> callback) {
    Owner owner;
    load(*this, "GuideHandbookLayer", owner);
    registerTouchLayerEvent(this, true, {.began = [this, callback = std::move(callback)](Vec2) {
                                if (callback) callback();
                                remove();
                            }});
}

void GuideEnchantLayer::showStep(int step, int index) {
    clear();
    registerTouchLayerEvent(this, true);
    Owner owner;
    load(*this, "GuideEnchantLayer", owner);
    const std::string number = std::to_string(step);
    if (Node* group = owner.node("click" + number)) group->setVisible(true);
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
        if (static_cast<std::size_t>(step) <= callbacks_.size()) callbacks_[static_cast<std::size_t>(step - 1)]();
    });
}

#pragma once
// Everything on the screen is a Node.
//
// A parent owns its children; everybody else holds a Weak<T> and asks it before use. Nodes may be
// removed at any moment, also inside their own handlers: what is removed leaves the stage at once,
// its memory is freed when the current event is over, so the rest of the handler runs safely.
//
// "Left the stage" and "removed" are two events. A pushed scene covers the one below: its nodes get
// `onExit`, later `onEnter`, and stay alive; their actions and timers stand still meanwhile.
//
// Whatever a node starts ends with it. A callback that somebody else will call later is bound with
// `bind`, which makes it do nothing once the node is removed; notifications with `observe`.

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "core/Notification.h"
#include "scene/Action.h"
#include "scene/Geometry.h"
#include "scene/Touch.h"

class Node;
class Renderer;

// "Is it still there?" works for nodes that were removed or freed long ago, and already inside a
// node's constructor.
template <class T = Node>
class Weak {
public:
    Weak() = default;
    Weak(std::nullptr_t) {}
    Weak(T* node) : node_(node), present_(node ? node->presence() : nullptr) {}
    template <class Derived>
    requires std::is_convertible_v<Derived*, T*> Weak(const std::shared_ptr<Derived>& node)
        : Weak(static_cast<T*>(node.get())) {}

    // Nothing once the node was removed, although a handler may still be running in it.
    T* get() const { return present_ && *present_ ? node_ : nullptr; }
    explicit operator bool() const { return get() != nullptr; }
    T* operator->() const { return get(); }

private:
    T* node_ = nullptr;
    std::shared_ptr<const bool> present_;
};

class Node {
public:
    Node();
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    // --- the tree. Siblings draw by z-order, then in the order in which they were added.
    template <class T>
    T* addChild(std::shared_ptr<T> child, int zOrder = 0, int tag = noTag) {
        T* added = child.get();
        adopt(std::move(child), zOrder, tag);
        return added;
    }
    // Makes a T and adds it.
    template <class T, class... Arguments>
    T* add(Arguments&&... arguments) {
        return addChild(std::make_shared<T>(std::forward<Arguments>(arguments)...));
    }
    // Leaves the stage, ends every action, timer, listener and observer of the whole subtree. Does
    // nothing for a node without a parent, so also when called a second time.
    void remove();
    void removeAllChildren();
    // Takes the node out but keeps it alive and able to be added again; its actions, listener and
    // observers are kept and stand still meanwhile.
    std::shared_ptr<Node> detach();
    Node* parent() const { return parent_; }
    // In drawing order.
    const std::vector<std::shared_ptr<Node>>& children() const;
    Node* childByTag(int tag) const;
    Node* find(std::string_view name);
    bool isRemoved() const { return removed_; }
    // On the running scene.
    bool isRunning() const { return running_; }
    // Drawn before the other one; neither holds the other.
    bool isBehind(const Node& other) const;

    static constexpr int noTag = -1;
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    // The layout's name of the node; tests tap and read nodes by it.
    const std::string& name() const { return name_; }
    void setName(std::string_view name) { name_ = name; }
    int zOrder() const { return zOrder_; }
    void setZOrder(int zOrder);

    // --- geometry
    Vec2 position() const { return position_; }
    void setPosition(Vec2 position);
    void setPosition(float x, float y) { setPosition({x, y}); }
    float scaleX() const { return scaleX_; }
    float scaleY() const { return scaleY_; }
    void setScale(float scale) { setScale(scale, scale); }
    void setScale(float x, float y);
    void setScaleX(float scale) { setScale(scale, scaleY_); }
    void setScaleY(float scale) { setScale(scaleX_, scale); }
    float rotation() const { return rotation_; }
    void setRotation(float degrees);
    // The point of the node that its position names, as a part of its size.
    Vec2 anchor() const { return anchor_; }
    void setAnchor(Vec2 anchor);
    // The node's own size, before scaling.
    Size contentSize() const { return contentSize_; }
    virtual void setContentSize(Size size);

    const Transform& transform() const;
    Transform worldTransform() const;
    Vec2 toWorld(Vec2 own) const { return worldTransform().apply(own); }
    Vec2 toOwn(Vec2 world) const { return worldTransform().inverse().apply(world); }
    // On the screen: the node's own box joined with those of its visible descendants. Whether the
    // node itself or a parent is hidden does not count.
    Rect worldBox() const;

    // --- look
    bool isVisible() const { return visible_; }
    // Visible, and so is everything that holds it.
    bool isShown() const { return visible_ && (!parent_ || parent_->isShown()); }
    void setVisible(bool visible);
    // Passes down to children. For fading; the alpha of the colour stays what it is.
    std::uint8_t opacity() const { return opacity_; }
    void setOpacity(int opacity);
    // Shows it smaller or larger around a point of its own. Everybody measures and touches it as it rests.
    void setSqueeze(float scale, Vec2 around);
    float squeeze() const { return squeeze_; }
    // Multiplies per channel; passes down only where switched on.
    Color color() const { return color_; }
    void setColor(Color color);
    void setColorPassesDown(bool passes);

    // --- life on the stage. Overrides call the base first. Children enter before their parent, in the
    // order in which they were added, and leave after it: what a child posts on entering, its parent does not hear.
    virtual void onEnter() {}
    virtual void onExit() {}
    // Added up with the above, in the order of the calls.
    void whenEnter(std::function<void()> call);
    void whenExit(std::function<void()> call);

    // --- time. All of it stands still while the scene is covered, and ends with the node.
    // Several actions run at once; a one-step action runs on the next frame, not at once.
    RunningAction run(Action action);
    void stopActions();
    RunningAction after(double seconds, std::function<void()> call);
    // The first call comes after one interval.
    RunningAction every(double seconds, std::function<void()> call);
    RunningAction everyFrame(std::function<void(double seconds)> call);

    // --- callbacks bound to the node's life
    template <class Call>
    auto bind(Call call) {
        return [ self = Weak<Node>(this), call = std::move(call) ](
            auto&&... arguments) mutable requires std::invocable<Call&, decltype(arguments)...> {
            if (self) call(std::forward<decltype(arguments)>(arguments)...);
        };
    }
    // Hears the notification while the node is on the stage: registers on enter, drops on exit.
    // Call it once, as a rule in the constructor.
    template <class Screen, class Payload, class... Rest>
    void observe(const Notification<Payload>& notification, void (Screen::*handler)(Rest...)) {
        observe(notification, [screen = static_cast<Screen*>(this), handler](const auto&... payload) {
            if constexpr (sizeof...(Rest) == 0)
                (screen->*handler)();
            else
                (screen->*handler)(payload...);
        });
    }
    template <class Payload, class Call>
    requires(!std::is_member_function_pointer_v<Call>) void observe(Notification<Payload> notification, Call call) {
        addObservation([name = std::string(notification.name), call] {
            return notifications.observe(Notification<Payload>{name}, call);
        });
    }

    // --- touch; see Touch.h. One listener a node, replaced by the next one.
    TouchListener* listener() const { return listener_.get(); }
    TouchListener* setListener(TouchListener listener);
    void removeListener();

protected:
    // Draws the node itself; children are drawn around it by z-order.
    virtual void draw(Renderer& renderer) { (void)renderer; }
    // Around the node and all its children, for nodes that clip or redirect drawing.
    virtual void beginSubtree(Renderer& renderer) { (void)renderer; }
    virtual void endSubtree(Renderer& renderer) { (void)renderer; }
    // Whether children are shown only inside the node's own box.
    virtual bool clips() const { return false; }
    // The box that the node covers itself, in its own points.
    virtual Rect ownBox() const { return {0, 0, contentSize_.width, contentSize_.height}; }

private:
    friend class Director;
    friend class Renderer;
    friend class TouchDispatcher;
    template <class T>
    friend class Weak;
    // Life-cycle calls, observations and running actions; most nodes have none.
    struct Life;

    void adopt(std::shared_ptr<Node> child, int zOrder, int tag);
    void addObservation(std::function<Subscription()> subscribe);
    std::shared_ptr<const bool> presence();
    std::vector<std::shared_ptr<Node>> childrenAsAdded() const;
    Life& life();
    void enter();
    void exit();
    // Ends everything that this node and those below it have started.
    void end();
    void visit(Renderer& renderer, const Transform& parent, Color inherited);

    Node* parent_ = nullptr;
    mutable std::vector<std::shared_ptr<Node>> children_;
    mutable bool childrenSorted_ = true;
    // Counts the nodes of the parent in the order in which they were added.
    std::uint32_t addedAs_ = 0, childrenAdded_ = 0;
    std::string name_;
    int tag_ = noTag;
    int zOrder_ = 0;
    Vec2 position_;
    Vec2 anchor_;
    Size contentSize_;
    float scaleX_ = 1, scaleY_ = 1, rotation_ = 0, squeeze_ = 1;
    Vec2 squeezedAround_;
    Color color_;
    std::uint8_t opacity_ = 255;
    bool visible_ = true;
    bool colorPassesDown_ = false;
    bool running_ = false;
    bool removed_ = false;
    mutable bool placed_ = false;
    mutable Transform transform_;
    std::shared_ptr<TouchListener> listener_;
    std::unique_ptr<Life> life_;
    // Shared with every Weak to this node.
    std::shared_ptr<bool> present_;
};

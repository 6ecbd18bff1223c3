#pragma once
// The tutorial's pointer: a pulsing circle and a finger at a control of whatever screen is open, and a panel in
// which the guide speaks.
//
// A screen says where to point and how the lesson goes on; a touch in the circle, or on the control behind it, does
// that and then taps the control itself. The pointer follows its control, hides with it and below later windows, and
// goes with it, so nobody has to wait until a window stands, or to take a pointer away.

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "app/ui/Window.h"

struct GuideOptions {
    // Only the circle reacts; otherwise the screen below can be used.
    bool swallowTouches = false;
    // The panel slides in, after so many seconds.
    bool ani = false;
    double wait = 0;
    Vec2 offset;
    enum Side { Automatic = 0, Left = 1, Right = -1 } bindingType = Automatic;
    // Off where the lesson does the control's work in a way of its own.
    bool tapsControl = true;
    // The guide only speaks: the next touch counts, wherever it lies.
    bool anywhere = false;
};

class GuideClickAtPosLayer : public Node {
public:
    explicit GuideClickAtPosLayer(const GuideOptions& options);

    // Without a text there is no panel; an empty text shows it empty.
    void updateGuideGesturePos(Vec2 point, std::optional<std::string> desp, std::function<void()> callback);
    void follow(Node& control, std::optional<std::string> desp, std::function<void()> callback);
    bool isAt(const Node* control) const { return control_.get() == control; }
    void onExit() override { letHostSpeak(); }

private:
    bool isMeant(Vec2 point) const;
    bool touch(Vec2 point);
    void say(std::optional<std::string> desp, std::function<void()> callback);
    void update(double seconds);
    void rise();
    void place();
    void speak();
    void letHostSpeak();
    Vec2 panelPlace() const;

    GuideOptions options_;
    std::optional<std::string> desp_;
    std::function<void()> callback_;
    Owner owner_;
    // Hidden below later windows, while the pointer still keeps touches to itself.
    Node* picture_;
    // Where the layout has the circle and both panels; every placement starts from there.
    Vec2 circleHome_, leftHome_, rightHome_;
    Vec2 point_;
    int step_ = 0;
    Weak<Node> control_;
    std::string name_;
    bool follows_ = false, stands_ = false;
    // The one in use, and how much of its way in is left.
    Node* panel_ = nullptr;
    // Whoever keeps the room, in the layout's "host", steps back while the guide speaks.
    Weak<Node> host_;
    float slide_ = 0;
    double time_ = 0, shownTime_ = 0;
};

namespace GuideHelper {

GuideClickAtPosLayer* guideAtPos(Vec2 point, std::optional<std::string> desp, std::function<void()> callback,
                                 const GuideOptions& options = {});
// In place of the one that already points there. Nothing when the screen lacks the control.
GuideClickAtPosLayer* guideAtNode(Node* control, std::optional<std::string> desp, std::function<void()> callback,
                                  const GuideOptions& options = {});
// For the first visit to a screen. May be called while the screen is being made.
void introduce(std::string_view text);

}  // namespace GuideHelper

// A picture that explains a screen on the first visit; any touch dismisses it.
class GuideHandbookLayer : public Node {
public:
    explicit GuideHandbookLayer(std::function<void()> callback);
};

// The five steps of the enchanting tutorial, each on its own circle.
class GuideEnchantLayer : public Node {
public:
    // Called in turn, one a step.
    void addCallback(std::function<void()> callback) { callbacks_.push_back(std::move(callback)); }

    void showStepClickHero() { showStep(1); }
    void showStepChooseHero(int index) { showStep(2, index); }
    void showStepClickEquip(int index) { showStep(3, index); }
    void showStepClickMeterial() { showStep(4); }
    void showStepEnchantItem() { showStep(5); }
    void clear() { removeAllChildren(); }

private:
    void showStep(int step, int index = 0);

    std::vector<std::function<void()>> callbacks_;
};

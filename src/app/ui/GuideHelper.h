#pragma once
// The tutorial's pointer: a pulsing circle and a finger at one spot of whatever screen is open, and a panel
// in which the guide speaks. A touch in the circle runs the callback and takes the pointer away.

#include <functional>
#include <optional>
#include <string>

#include "app/ui/Window.h"

struct GuideOptions {
    // Only the circle reacts; otherwise the screen below can be used.
    bool swallowTouches = false;
    // The panel slides in.
    bool ani = false;
    Vec2 offset;
    enum Side { Automatic = 0, Left = 1, Right = -1 } bindingType = Automatic;
};

class GuideClickAtPosLayer : public Node {
public:
    explicit GuideClickAtPosLayer(const GuideOptions& options);

    // Without a text there is no panel; an empty text shows it empty.
    void updateGuideGesturePos(Vec2 point, std::optional<std::string> desp, std::function<void()> callback);
    // The next touch anywhere counts, and only the panel is seen.
    void acceptAnywhere();

private:
    void touch(Vec2 point);
    void speak(Vec2 point, const std::string& text);

    GuideOptions options_;
    std::function<void()> callback_;
    Owner owner_;
    // Where the layout has the circle and both panels; every placement starts from there.
    Vec2 circleHome_, leftHome_, rightHome_;
    RunningAction bobbing_;
    bool answered_ = false;
};

namespace GuideHelper {

GuideClickAtPosLayer* guideAtPos(Vec2 point, std::optional<std::string> desp, std::function<void()> callback,
                                 const GuideOptions& options = {}, Height height = Height::Window);
// At a control's middle, over the window that holds it.
GuideClickAtPosLayer* guideAtNode(const Node* node, std::optional<std::string> desp, std::function<void()> callback,
                                  const GuideOptions& options = {});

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

#pragma once
// The rules of touching that hold on every screen: how far a finger may move, how soon the same node may
// be clicked again, which sound plays, and which touches never reach the nodes below.
//
// Each of these functions gives the node its one listener, in place of the one it had. What is hidden or
// scrolled out of a list is never touched.

#include <functional>
#include <string_view>

#include "scene/Widgets.h"

using TouchCall = std::function<void(Vec2 point)>;

// Of most taps; the names of the others are in AudioFile.h.
extern const std::string_view usualClickSound;

// Whether the point lies in what the player sees of the node.
bool checkCollision(const Node* node, Vec2 point);
// A finger that moved less than this on both axes has not moved.
float clickRadius();
bool checkMoveOffset(Vec2 start, Vec2 end, float limit);

// A finger that taps twice means what it met first, not the window or button that has come to that place since. What is
// clicked through the functions below asks this itself.
bool isSecondTap(Node& control, Vec2 point, double pauseSeconds = 0);

// How nodes answer that are no buttons: they shrink a little, whatever stands on the ground from its feet.
class NodePress {
public:
    enum class Around { Middle, Feet };

    void begin(Node* node, Around around = Around::Middle, double wait = 0);
    void end(Node* node, bool isTap = true);

private:
    Press press_;
    bool isDown_ = false;
};

struct ClickOptions {
    // Every press, and every release of one: a look of the node's own. Without it the node answers like all others.
    TouchCall began, ended;
    // Empty for a silent click.
    std::string_view sound = usualClickSound;
    // For so long after a click the next ones are ignored.
    double pauseSeconds = 0;
};
// A touch that begins and ends on the node without moving.
void registerClickEvent(Node* node, TouchCall click, ClickOptions options = {});
// The same for the rows of lists: a moment passes before they answer, and what lies below gets the touch too.
void registerCellTouchedEvent(Node* node, TouchCall click, ClickOptions options = {});
// Also in lists; the node shrinks a little while it is pressed.
void registerCellTouchedWithScaleEvent(Node* node, TouchCall click, double pauseSeconds = 0);
// Calls when the node is pressed, and again and again until the finger goes.
void registerHoldEvent(Node* node, std::function<void()> call, double repeatSeconds);
// Shows something while the node is held.
void registerTouchTipEvent(Node* node, TouchCall began, TouchCall ended);

// Every touch on the screen, wherever it lies. Swallowing without callbacks makes a window modal.
struct LayerTouch {
    TouchCall began, moved, ended;
};
void registerTouchLayerEvent(Node* node, bool swallows = false, LayerTouch touch = {});
// The end of a touch wherever it lies, with the sound of a click; the window stays modal.
void registerAnyTouchEvent(Node* window, std::function<void()> call);
// A tap that begins and ends outside the frame; the window stays modal.
void registerNotClickEvent(Node* window, Node* frame, std::function<void()> call);

// A button's tap, with its sound. Buttons that buy or claim pass 1, those that open a screen 0.3: for so
// many seconds after a tap the next ones are ignored.
void registerMenuItemClickEvent(Button* button, std::function<void()> call, double pauseSeconds = 0,
                                std::string_view sound = usualClickSound);

void unableTouchEvent(Node* node);

// A tap calls once. Held for a second without moving, the node calls again and again, faster after some
// time, until the finger goes or `stop` is called.
class LongClick {
public:
    void stop() const;

private:
    friend LongClick createLongClickAction(Node* node, std::function<void()> call);
    struct State;
    std::shared_ptr<State> state_;
};
LongClick createLongClickAction(Node* node, std::function<void()> call);

#pragma once
// Touches are offered to the listeners of the nodes drawn on top first. A listener claims a touch by
// answering yes in `began`; only claimers get the rest of it, wherever the finger then is. Claiming
// and swallowing are separate: after a claim without swallowing the listeners below are asked too. Who begins to
// swallow later takes the touch from the one that did so before: a list that scrolls does, from the button in its row.
// Hidden nodes, and what a clipping node does not show at that point, are not asked; a node that is hidden
// when the finger goes hears that the touch is cancelled.
//
// Screens do not build listeners themselves; app/util/Touches.h has the game's click rules.

#include <functional>

#include "scene/Geometry.h"

struct TouchListener {
    std::function<bool(Vec2 point)> began;
    std::function<void(Vec2 point)> moved;
    std::function<void(Vec2 point)> ended;
    // The system took the touch away. Without a handler of its own nothing is called.
    std::function<void(Vec2 point)> cancelled;
    bool swallows = false;
    bool enabled = true;
};

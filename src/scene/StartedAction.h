#pragma once
// An action at work on a node. The director moves all of them, in the order in which they were started.

#include <memory>

#include "scene/Action.h"

struct StartedAction {
    Node& node;
    std::unique_ptr<ActionRun> run;
    bool active = true;
    bool begun = false;
};

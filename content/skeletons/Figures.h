#pragma once
// Everybody on stage: who they are and what they can do, read from the tables of this folder.

#include <string>
#include <string_view>
#include <vector>

#include "content/skeletons/Movements.h"

// A moment at which a movement strikes, and where its effect starts: forwards and up from the feet.
struct Strike {
    double time = 0, x = 0, y = 0;
};

// A movement under the name by which skills and screens call it.
struct Act {
    std::string name;
    Movement movement;
    std::vector<Strike> strikes;
};

struct Figure {
    std::string nickname, plan;
    std::vector<Act> acts;
};

// In order of their nicknames. `folder` is content/skeletons. Throws std::runtime_error for a table that does not
// fit the others.
std::vector<Figure> readFigures(const std::string& folder);

// The timing tables of fights, as a source file: src/app/battle/AnimTimings.cpp.
std::string timingsSource(const std::vector<Figure>& figures);

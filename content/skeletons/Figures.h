#pragma once
// Everybody on stage: who they are and what they can do, read from the tables of this folder.

#include <string>
#include <string_view>
#include <vector>

#include "content/skeletons/Movements.h"
#include "content/skeletons/Patterns.h"
#include "core/Value.h"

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
    // What it wears (face, hair, hat, dress, weapon, other, back); see Puppet.h.
    Value look;
    Colors colors;
    // Against others of its plan: all of it, its head, the width of its body.
    double size = 1, head = 1, girth = 1;
    // How the weapon turns in the hand, in degrees; 0 goes on from the arm upwards.
    double hold = 0;

    std::string wears(const std::string& kind) const;
};

// In order of their nicknames. `folder` is content/skeletons. Throws std::runtime_error for a table that does not
// fit the others.
std::vector<Figure> readFigures(const std::string& folder);

// The timing tables of fights, as a source file: src/app/battle/AnimTimings.cpp.
std::string timingsSource(const std::vector<Figure>& figures);

#pragma once
// Everybody on stage: who they are and what they can do, read from the tables of this folder.

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "content/common/Patterns.h"
#include "content/skeletons/Skeleton.h"
#include "core/Value.h"

// Kinds of patterns, and the column of figures.txt that chooses them.
extern const std::map<std::string, std::string, std::less<>> clothing;

struct Look {
    // "mega" for what a boss looks like after its change; empty for the common look.
    std::string suffix;
    // What it wears (face, hair, hat, dress, weapon, other, back): names of patterns.
    Value clothes;
    Colors colors;
    // Against others of its plan: all of it, its head, the width of its body.
    double size = 1, head = 1, girth = 1;

    std::string wears(std::string_view kind) const;
};

struct Figure {
    std::string nickname, plan;
    std::vector<Act> acts;
    std::vector<Look> looks;
    // How the weapon turns in the hand, in degrees; 0 goes on from the arm upwards.
    double hold = 0;
};

// In order of their nicknames. `folder` is content/skeletons. Throws std::runtime_error for a table that does not
// fit the others.
std::vector<Figure> readFigures(const std::string& folder);

// Those of extras.txt, who belong to screens.
std::vector<Figure> readExtras(const std::string& folder);

// The timing tables of fights, as a source file: src/app/battle/AnimTimings.cpp.
std::string timingsSource(const std::vector<Figure>& figures);

#pragma once
// Writes a puppet as the client reads it: "<name>.ExportJson" and its sheets "<name>0.png" ...; what the file
// holds is told in src/scene/SkeletonData.h.

#include <string>
#include <vector>

#include "content/skeletons/Puppet.h"

struct Skin {
    // Empty for the common one. All skins have the same joints.
    std::string suffix;
    Puppet puppet;
};

struct Skeleton {
    std::string name;
    std::vector<Skin> skins;
    std::vector<Act> acts;
    // Pixels for a unit of the figure.
    double fineness = 1.5;
    // Seconds in which one movement goes over into the next.
    double blend = 0;
};

// Into the folder <name> under this one. Throws std::runtime_error when it cannot write.
void writeSkeleton(const Skeleton& skeleton, const std::string& folder);

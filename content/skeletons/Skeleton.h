#pragma once
// A drawing pinned together at joints, with the movements it can do; ready to be written for the client or to
// be looked at.

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "content/common/Canvas.h"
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

struct Joint {
    std::string name;
    int parent = -1;
    // Where it is pinned, within the parent; y grows downwards.
    art::Point at;
    // At rest, in degrees.
    double turn = 0;
    // Shows only while a movement says so.
    bool isHidden = false;
};

// What is drawn on a joint, in the joint's own space.
struct Drawing {
    int joint = 0;
    art::Box box;
    std::function<void(art::Canvas&)> draw;
    // Pixels for a unit of the drawing.
    double fineness = 1.5;
};

struct Skin {
    // Empty for the common one.
    std::string suffix;
    // The hindmost first.
    std::vector<Drawing> drawings;
    // What shines behind it, on its card and when it does its best.
    art::Color light = art::bone;
};

struct Skeleton {
    std::string name;
    std::vector<Joint> joints;
    std::vector<Skin> skins;
    std::vector<Act> acts;
    // Seconds in which one movement goes over into the next.
    double blend = 0;
    // Against others of its kind.
    double size = 1;

    const Act* act(std::string_view name) const;
    // Feet at the origin of the canvas; at rest without an act.
    void draw(art::Canvas& canvas, const Act* act = nullptr, double time = 0, std::size_t skin = 0) const;
};

// "<name>.ExportJson" and its sheets "<name>0.png" ..., in the folder <name> under this one; what the file holds
// is told in src/scene/SkeletonData.h. Throws std::runtime_error when it cannot write.
void writeSkeleton(const Skeleton& skeleton, const std::string& folder);

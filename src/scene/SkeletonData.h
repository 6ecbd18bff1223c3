#pragma once
// What "<name>.ExportJson" holds: joints, the pictures on them in drawing order, and named movements.
// Shared by all armatures of the name; once it is read, only pictures of further skins join it.

#include <array>
#include <cstdint>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"
#include "scene/Curve.h"
#include "scene/Geometry.h"

class Texture;

struct SkeletonData {
    // Where a joint stands against its rest.
    struct Pose {
        float turn = 0, x = 0, y = 0, scaleX = 1, scaleY = 1, opacity = 1;
    };
    struct Joint {
        // Earlier in the list; -1 = the node itself.
        int parent = -1;
        Vec2 at;
        float turn = 0;
    };
    struct Picture {
        std::size_t sheet = 0;
        // Of the sheet, in its points; and where it lies on its joint.
        Rect part, box;
    };
    struct Slot {
        std::size_t joint = 0, picture = 0;
    };
    struct Track {
        std::size_t joint = 0;
        float Pose::*value = nullptr;
        std::vector<CurveKey> keys;
        // Pictures a second, for fire and the like; 0 = all that there are.
        float pace = 0;
    };
    struct FrameEvent {
        float time = 0;
        std::string name;
    };
    struct Movement {
        std::string name;
        float seconds = 1;
        // How long it takes to come from the pose before.
        float blend = 0;
        bool loops = false;
        // Its rounds are counted from the stage's clock: whatever the wind moves in a place, it moves together.
        bool inStep = false;
        std::vector<Track> tracks;
        std::vector<FrameEvent> events;
    };
    struct Skin {
        std::string suffix;
        std::vector<Slot> slots;
        // In which it shines.
        Color light;
    };

    std::vector<std::string> sheetFiles;
    // Empty until somebody wears a skin with pictures on them.
    mutable std::vector<std::shared_ptr<Texture>> sheets;
    std::vector<Joint> joints;
    std::vector<Picture> pictures;
    // The first one is the common one, without a suffix.
    std::vector<Skin> skins;
    std::vector<Movement> movements;

    const Movement* find(std::string_view movement) const;
    const Skin& skin(std::string_view suffix) const;
    // Indices of the sheets that a skin needs.
    std::set<std::size_t> sheetsOf(const Skin& skin) const;
    void loadSheets(const Skin& skin) const;

    // Nothing when the file does not hold together. Sheets lie in the given folder and are not loaded yet.
    static std::shared_ptr<SkeletonData> read(std::string_view json, const std::string& folder);
};

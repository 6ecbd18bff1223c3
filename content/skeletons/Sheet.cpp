/*
 * Draws many skeletons, or moments of their movements, onto one picture with captions. writeSheet
 * first collects the wanted frames, then finds a common zoom, then gives each frame a place; only
 * after that is the size of the sheet known and the canvas made. Zoom, layout and captions all
 * measure with the same rough box, so a change to it shifts all three.
 */
#include "content/skeletons/Sheet.h"

#include <algorithm>
#include <stdexcept>

using namespace art;

namespace {

constexpr int framesInStrip = 9;
// Points for a unit of the drawing.
constexpr double largestZoom = 1.3;
constexpr double sheetWidth = 1700;
// What a screen shows around somebody in a fight; some effects are wider than that.
constexpr Box seen{-480, -470, 960, 560};

// An entry of more than three letters also matches as a beginning: "hero" lists "hero_0001", while
// "ult" lists only "ult". The last entry has no comma behind it, so the step forward is cut to
// what is left.
bool lists(std::string_view names, std::string_view name) {
    while (!names.empty()) {
        const std::string_view one = names.substr(0, names.find(','));
        if (name == one || (one.size() > 3 && name.starts_with(one))) return true;
        names.remove_prefix(std::min(names.size(), one.size() + 1));
    }
    return false;
}

// Points into the skeletons given to writeSheet, which must stay unchanged while frames are in
// use.
struct Frame {
    const Skeleton* skeleton;
    std::size_t skin = 0;
    const Act* act = nullptr;
    double time = 0;
    std::string caption;
};

// Around the drawings as they lie at rest, roughly.
Box boxOf(const Skeleton& skeleton) {
    if (skeleton.name.starts_with("eff_ult_")) return seen;
    double left = -30, top = -30, right = 30, bottom = 0;
    for (const Drawing& drawing : skeleton.skins.front().drawings) {
        Point at;
        // Adds up the pins as far as the root. Turns and movements are left out, which is why the
        // box is only rough.
        for (int joint = drawing.joint; joint >= 0; joint = skeleton.joints[static_cast<std::size_t>(joint)].parent) {
            at = at + skeleton.joints[static_cast<std::size_t>(joint)].at;
        }
        left = std::min(left, at.x + drawing.box.x);
        top = std::min(top, at.y + drawing.box.y);
        right = std::max(right, at.x + drawing.box.x + drawing.box.width);
        bottom = std::max(bottom, at.y + drawing.box.y + drawing.box.height);
    }
    // Cut to what a screen shows, so that one huge drawing does not shrink the whole sheet.
    left = std::max(left, seen.x);
    top = std::max(top, seen.y);
    return {left, top, std::min(right, seen.x + seen.width) - left, std::min(bottom, seen.y + seen.height) - top};
}

double zoomFor(const std::vector<Frame>& frames) {
    double widest = 1;
    for (const Frame& frame : frames)
        if (frame.act) widest = std::max(widest, boxOf(*frame.skeleton).width);
    return std::min(largestZoom, 2 * sheetWidth / framesInStrip / widest);
}

}  // namespace

void writeSheet(const std::vector<Skeleton>& skeletons, const std::string& file, std::string_view names,
                std::string_view acts) {
    std::vector<Frame> frames;
    for (const Skeleton& skeleton : skeletons) {
        if (!names.empty() && !lists(names, skeleton.name)) continue;
        for (std::size_t skin = 0; acts.empty() && skin < skeleton.skins.size(); ++skin) {
            frames.push_back(
                {&skeleton, skin, skeleton.act("Idle"), 0, skeleton.name + " " + skeleton.skins[skin].suffix});
        }
        for (const Act& act : skeleton.acts) {
            if (acts != "all" && !lists(acts, act.name)) continue;
            for (int i = 0; i < framesInStrip; ++i) {
                // Divided by one less than the number of frames, so that the strip shows both
                // start and end: 2 seconds give 0, 0.25 and so on up to 2.
                const double time = act.movement.seconds * i / (framesInStrip - 1);
                frames.push_back({&skeleton, 0, &act, time, i == 0 ? skeleton.name + " " + act.name : ""});
            }
        }
    }
    const double zoom = zoomFor(frames);
    // From left to right in rows, each movement in a row of its own.
    std::vector<Point> places;
    double x = 0, y = 0, rowHeight = 0, width = 200;
    for (const Frame& frame : frames) {
        const Box box = boxOf(*frame.skeleton);
        const double cell = box.width * zoom + 16;
        // Strips break where time is 0, at their first frame; skins break when the row is full.
        // The test of x keeps a cell wider than the sheet from leaving an empty row above it.
        if (x > 0 && (acts.empty() ? x + cell > sheetWidth : frame.time == 0)) {
            y += rowHeight;
            x = rowHeight = 0;
        }
        // The place is that of the feet, not of the corner: a box that begins at -30 puts them 8 +
        // 39 = 47 points into the cell at zoom 1.3.
        places.push_back({x + 8 - box.x * zoom, y + 8 - box.y * zoom});
        x += cell;
        width = std::max(width, x);
        rowHeight = std::max(rowHeight, box.height * zoom + 36);
    }
    const double height = y + rowHeight;
    if (width > 30000 || height > 30000) throw std::runtime_error("too many for one sheet");
    Canvas sheet(static_cast<int>(width), static_cast<int>(height), height > 8000 ? 1 : 2);
    sheet.fill(rect(0, 0, width, height), 0x9DA58C);
    for (std::size_t i = 0; i < frames.size(); ++i) {
        const Frame& frame = frames[i];
        const Box box = boxOf(*frame.skeleton);
        sheet.at(places[i], zoom, [&] {
            sheet.inside(rect(seen.x, seen.y, seen.width, seen.height),
                         [&] { frame.skeleton->draw(sheet, frame.act, frame.time, frame.skin); });
        });
        const Point below = places[i] + Point{(box.x + box.width / 2) * zoom, (box.y + box.height) * zoom + 14};
        if (!frame.caption.empty()) sheet.fill(lettering(frame.caption, below, 9), ink);
    }
    sheet.save(file);
}

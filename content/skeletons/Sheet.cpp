#include "content/skeletons/Sheet.h"

#include <algorithm>
#include <cmath>

using namespace art;

namespace {

constexpr int framesInStrip = 9;
// Points for a unit of the drawing.
constexpr double zoom = 1.3;

bool lists(std::string_view names, std::string_view name) {
    while (!names.empty()) {
        const std::string_view one = names.substr(0, names.find(','));
        if (name == one || (one.size() > 3 && name.starts_with(one))) return true;
        names.remove_prefix(std::min(names.size(), one.size() + 1));
    }
    return false;
}

struct Frame {
    const Skeleton* skeleton;
    std::size_t skin = 0;
    const Act* act = nullptr;
    double time = 0;
    std::string caption;
};

// Around the drawings as they lie at rest, roughly.
Box boxOf(const Skeleton& skeleton) {
    double left = 0, top = 0, right = 0, bottom = 0;
    for (const Drawing& drawing : skeleton.skins.front().drawings) {
        Point at;
        for (int joint = drawing.joint; joint >= 0; joint = skeleton.joints[static_cast<std::size_t>(joint)].parent) {
            at = at + skeleton.joints[static_cast<std::size_t>(joint)].at;
        }
        left = std::min(left, at.x + drawing.box.x);
        top = std::min(top, at.y + drawing.box.y);
        right = std::max(right, at.x + drawing.box.x + drawing.box.width);
        bottom = std::max(bottom, at.y + drawing.box.y + drawing.box.height);
    }
    return {left, top, right - left, bottom - top};
}

}  // namespace

void writeSheet(const std::vector<Skeleton>& skeletons, const std::string& file, std::string_view names,
                std::string_view acts) {
    std::vector<Frame> frames;
    for (const Skeleton& skeleton : skeletons) {
        if (!names.empty() && !lists(names, skeleton.name)) continue;
        for (std::size_t skin = 0; acts.empty() && skin < skeleton.skins.size(); ++skin) {
            frames.push_back({&skeleton, skin, nullptr, 0, skeleton.name + " " + skeleton.skins[skin].suffix});
        }
        for (const Act& act : skeleton.acts) {
            if (acts != "all" && !lists(acts, act.name)) continue;
            for (int i = 0; i < framesInStrip; ++i) {
                const double time = act.movement.seconds * i / (framesInStrip - 1);
                frames.push_back({&skeleton, 0, &act, time, i == 0 ? skeleton.name + " " + act.name : ""});
            }
        }
    }
    if (frames.empty()) return;
    double left = 40, right = 40, top = 40, bottom = 10;
    for (const Frame& frame : frames) {
        const Box box = boxOf(*frame.skeleton);
        left = std::max(left, -box.x);
        right = std::max(right, box.x + box.width);
        top = std::max(top, -box.y);
        bottom = std::max(bottom, box.y + box.height);
    }
    const int columns =
        acts.empty() ? std::clamp(static_cast<int>(1700 / ((left + right) * zoom)), 1, 10) : framesInStrip;
    const int width = static_cast<int>((left + right) * zoom) + 12,
              height = static_cast<int>((top + bottom) * zoom) + 40;
    const int rows = (static_cast<int>(frames.size()) + columns - 1) / columns;
    Canvas sheet(columns * width, rows * height, rows * height > 8000 ? 1 : 2);
    sheet.fill(rect(0, 0, sheet.width(), sheet.height()), 0x9DA58C);
    for (int i = 0; i < static_cast<int>(frames.size()); ++i) {
        const Frame& frame = frames[static_cast<std::size_t>(i)];
        const Point feet{i % columns * width + left * zoom + 6, i / columns * height + top * zoom + 16};
        sheet.at(feet, zoom, [&] { frame.skeleton->draw(sheet, frame.act, frame.time, frame.skin); });
        if (!frame.caption.empty())
            sheet.fill(lettering(frame.caption, {feet.x, (i / columns + 1) * height - 10.0}, 10), ink);
    }
    sheet.save(file);
}

/*
 * Builds a skeleton piece by piece: each drawing call pins a joint, hangs a picture on it and
 * returns the joint's number, which later calls use to move it or to hang others on it. Whatever
 * is pinned before the first act belongs to all acts, and what is pinned later to the latest one.
 * Movements and cues also go to the latest act, so there must be one before them. In the end a
 * copy is handed out in which each act hides the joints of the others.
 */
#include "content/skeletons/Effect.h"

#include <algorithm>
#include <stdexcept>

using namespace art;

namespace {

// Pale light is lost on a pale floor. So it gets an edge of its own warmth and a strong core, and only its heart is
// white.
struct Glow {
    Color rim, core, heart;

    explicit Glow(Color color) : rim(color), core(color), heart(color) {
        // Darker colours keep one tone for all three layers.
        if (brightness(color) < 0.62) return;
        const bool isWarm = color.red > color.blue;
        rim = isWarm ? 0xB8620F : 0x2F6FA8;
        core = isWarm ? Color(0xFFC93C) : mix(color, 0x5FB4E8, 0.5);
        heart = bone;
    }
};

}  // namespace

Effect::Effect(std::string name) {
    skeleton_.name = std::move(name);
    skeleton_.skins.push_back({});
}

int Effect::pin(Point at, double turn, int on) {
    const int joint = static_cast<int>(skeleton_.joints.size());
    skeleton_.joints.push_back({std::to_string(joint), on, at, turn});
    // The number of acts so far is also the latest act counted from 1; before the first act it is
    // 0, which stands for all.
    shownIn_.push_back(skeleton_.acts.size());
    return joint;
}

int Effect::drawn(const Box& box, std::function<void(Canvas&)> draw, Point at, double turn, int on) {
    const int joint = pin(at, turn, on);
    // Takes the line width as it is now, because the picture may be drawn after the member has
    // changed.
    const auto outlined = [draw = std::move(draw), line = line](Canvas& canvas) {
        canvas.line = line;
        draw(canvas);
    };
    skeleton_.skins.front().drawings.push_back({joint, box, outlined, fineness});
    return joint;
}

int Effect::paper(const Shape& shape, Color color, Point at, double turn, int on) {
    // The box grows by the line width to leave room for the contour.
    return drawn(
        shape.box().grown(line), [shape, color](Canvas& canvas) { Cutout().add(shape, color).draw(canvas); }, at, turn,
        on);
}

int Effect::flat(const Shape& shape, Color color, Point at, double turn, int on) {
    return drawn(
        shape.box(), [shape, color](Canvas& canvas) { canvas.fill(shape, color); }, at, turn, on);
}

int Effect::glow(double radius, Color color, Point at, int on) {
    return light(
        radius,
        [=](Canvas& canvas) {
            canvas.glow({0, 0}, radius, color);
        },
        at, on);
}

int Effect::ring(double radius, double width, double flat, Color color, Point at, int on) {
    // The layers share the inner edge, and only the outer one shrinks. With radius 100 and width
    // 20 the rim spans 80 to 100, the core 80 to 94 and the heart 80 to 85.4.
    const auto band = [=](double from) {
        return art::ring({0, 0}, radius - from * width, radius - width).scaled(1, flat, {0, 0});
    };
    return drawn(
        band(0).box(),
        [=, glow = Glow(color)](Canvas& c) {
            c.fill(band(0), glow.rim);
            c.fill(band(0.3), glow.core);
            c.fill(band(0.73), glow.heart);
        },
        at, 0, on);
}

int Effect::crescent(double height, Color color, Point at, int on) {
    const auto front = [height](double bulge) {
        Shape shape;
        const auto arc = [&](Point to, double bulge) {
            // Both control points coincide, so an arc bulges by three quarters of their distance.
            // At height 100 the front reaches 26.25 and the shared back about 11.8; smaller bulges
            // leave the layers above thinner.
            const Point middle{bulge * 0.35 * height, height / 2};
            shape.curveTo(middle, middle, to);
        };
        shape.moveTo({0, 0});
        arc({0, height}, bulge);
        arc({0, 0}, 0.45);
        return shape.close();
    };
    return drawn(
        front(1).box(),
        [=, glow = Glow(color)](Canvas& c) {
            c.fill(front(1), glow.rim);
            c.fill(front(0.84), glow.core);
            c.fill(front(0.61), glow.heart);
        },
        at, 0, on);
}

int Effect::light(double radius, std::function<void(Canvas&)> draw, Point at, int on) {
    const int joint = drawn({-radius, -radius, 2 * radius, 2 * radius}, std::move(draw), at, 0, on);
    // It has no edges that would need more.
    skeleton_.skins.front().drawings.back().fineness = 0.5;
    return joint;
}

Effect& Effect::act(std::string name, double seconds, bool loops) {
    Act act{name, {name, seconds, loops}};
    skeleton_.acts.push_back(std::move(act));
    return *this;
}

void Effect::move(int joint, std::string_view channel, const Keys& keys) {
    // Equal moments count as out of order too, so a jump needs two keys a little apart.
    const auto isLater = [](const auto& key, const auto& next) { return next.first <= key.first; };
    if (std::ranges::adjacent_find(keys, isLater) != keys.end())
        throw std::runtime_error(skeleton_.name + ": the moments of " + std::string(channel) + " are not in order");
    Track track{std::to_string(joint), std::string(channel)};
    track.pace = pace;
    for (const auto& [time, value] : keys) track.keys.push_back({time, value});
    skeleton_.acts.back().movement.tracks.push_back(std::move(track));
}

void Effect::size(int joint, const Keys& keys) {
    for (const char* channel : {"sx", "sy"}) move(joint, channel, keys);
}

void Effect::appear(int joint, double from, double full, double fade, double gone) {
    Keys opacity;
    // Holds it hidden from the start. With from at 0 this key would repeat the next one's moment,
    // and move would throw. For the same reason from + 0.01, fade and gone must rise, and full
    // must be later than from.
    if (from > 0) opacity.push_back({0, 0});
    opacity.insert(opacity.end(), {{from, 0}, {from + 0.01, 1}, {fade, 1}, {gone, 0}});
    move(joint, "a", opacity);
    size(joint, {{from, 0.2}, {full, 1}});
}

Skeleton Effect::finished() const {
    Skeleton result = skeleton_;
    for (std::size_t i = 0; i < result.acts.size(); ++i) {
        Movement& movement = result.acts[i].movement;
        for (std::size_t joint = 0; joint < shownIn_.size(); ++joint) {
            // A joint pinned after the second act carries 2, so it is skipped at i = 1 and gets a
            // constant opacity of 0 in the others.
            if (shownIn_[joint] == 0 || shownIn_[joint] == i + 1) continue;
            movement.tracks.push_back({std::to_string(joint), "a", {{0, 0}}});
        }
        // Comes after the hiding tracks, so that they are there when the curves are drawn.
        movement.drawCurves();
    }
    return result;
}

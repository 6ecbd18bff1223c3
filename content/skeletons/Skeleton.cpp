/*
 * Finds where each drawing of a skin lies at a moment of an act, and draws it there. For each
 * drawing, the chain of joints up to the root is multiplied into one cairo matrix and one opacity.
 * Nothing is kept between calls, so the same skeleton can be drawn at different times in any
 * order.
 */
#include "content/skeletons/Skeleton.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <numbers>

namespace {

struct Pose {
    double turn = 0, x = 0, y = 0, scaleX = 1, scaleY = 1, opacity = 1;
};

Pose poseOf(const Act* act, const std::string& joint, double time) {
    Pose pose;
    if (!act) return pose;
    for (const Track& track : act->movement.tracks) {
        if (track.joint != joint) continue;
        const double value = curveAt(track.curve, static_cast<float>(time));
        if (track.channel == "turn") pose.turn = value;
        if (track.channel == "x") pose.x = value;
        if (track.channel == "y") pose.y = value;
        if (track.channel == "sx") pose.scaleX = value;
        if (track.channel == "sy") pose.scaleY = value;
        if (track.channel == "a") pose.opacity = value;
    }
    return pose;
}

struct Placed {
    cairo_matrix_t matrix;
    double opacity;
};

// A point is scaled, turned and moved by its own joint first, then by the parent's matrix. Opacity
// is inherited as a product: 0.5 on a parent at 0.5 gives 0.25, and a joint hidden at rest hides
// its children too.
Placed place(const Skeleton& skeleton, int index, const Act* act, double time) {
    const Joint& joint = skeleton.joints[static_cast<std::size_t>(index)];
    const Pose pose = poseOf(act, joint.name, time);
    Placed placed{{}, joint.isHidden && !act ? 0 : pose.opacity};
    cairo_matrix_init_translate(&placed.matrix, joint.at.x + pose.x, joint.at.y - pose.y);
    cairo_matrix_rotate(&placed.matrix, (joint.turn + pose.turn) * std::numbers::pi / 180);
    cairo_matrix_scale(&placed.matrix, pose.scaleX, pose.scaleY);
    if (joint.parent < 0) return placed;
    const Placed parent = place(skeleton, joint.parent, act, time);
    cairo_matrix_multiply(&placed.matrix, &placed.matrix, &parent.matrix);
    placed.opacity *= parent.opacity;
    return placed;
}

}  // namespace

// The pointer leads into acts and is lost when that vector changes. For an unknown name it is
// null, which draw takes as the pose at rest.
const Act* Skeleton::act(std::string_view name) const {
    const auto found = std::ranges::find(acts, name, &Act::name);
    return found == acts.end() ? nullptr : &*found;
}

void Skeleton::draw(art::Canvas& canvas, const Act* act, double time, std::size_t skin) const {
    for (const Drawing& drawing : skins[skin].drawings) {
        const Placed placed = place(*this, drawing.joint, act, time);
        // A scale of 0, as when paper turns edge-on, makes a matrix without an inverse. Cairo
        // would go into an error state and ignore all later drawing.
        if (placed.opacity <= 0.01 ||
            std::abs(placed.matrix.xx * placed.matrix.yy - placed.matrix.xy * placed.matrix.yx) < 1e-6)
            continue;
        cairo_save(canvas.cairo());
        cairo_transform(canvas.cairo(), &placed.matrix);
        if (placed.opacity < 0.99)
            canvas.layer(placed.opacity, [&] { drawing.draw(canvas); });
        else
            drawing.draw(canvas);
        cairo_restore(canvas.cairo());
    }
}

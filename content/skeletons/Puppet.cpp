/*
 * Builds a figure from the rows of a body plan and draws it at a given moment of a movement. The
 * constructor turns each row into a joint, in the order of the rows, and lays on it the pictures
 * of what is worn there, already scaled. For drawing, each joint's pose is read from the tracks of
 * the movement, chained through its parents into one placement within the figure, and given to
 * cairo as a matrix. The joints stay as they were built, so one puppet can be drawn at many
 * moments.
 */
#include "content/skeletons/Puppet.h"

#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"

using namespace art;

namespace {

// The defaults are neutral: a joint with this pose lies exactly as the plan has pinned it.
struct Pose {
    double turn = 0, x = 0, y = 0, scaleX = 1, scaleY = 1, opacity = 1;
};

// A channel without a track keeps its neutral value, so no movement at all gives the pose at rest.
// Of two tracks for the same joint and channel, the later one wins.
Pose poseAt(const Movement* movement, const std::string& joint, double time) {
    Pose pose;
    if (!movement) return pose;
    for (const Track& track : movement->tracks) {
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

// The values are passed in the field order of cairo_matrix_t: xx, yx, xy, yy, x0, y0.
// cairo_transform adds to the matrix already in force, hence the save and restore around each
// joint in draw.
void place(cairo_t* cairo, const Placement& at) {
    const cairo_matrix_t matrix{at.a, at.b, at.c, at.d, at.x, at.y};
    cairo_transform(cairo, &matrix);
}

// "hat@2,-28*1.2": what is worn, where on the joint, how large.
struct Wear {
    std::string kind;
    Point at;
    double scale = 1;

    // The kind ends at the first '@' or '*', or is the whole word when there is neither.
    explicit Wear(const std::string& word) : kind(word.substr(0, word.find_first_of("@*"))) {
        char mark;
        if (const auto place = word.find('@'); place != std::string::npos) {
            // For "hat@2,-28*1.2" this reads 2, puts the comma into mark, reads -28 and stops at
            // the '*'.
            std::istringstream(word.substr(place + 1)) >> at.x >> mark >> at.y;
        }
        if (const auto size = word.find('*'); size != std::string::npos) scale = std::stod(word.substr(size + 1));
    }
};

// Changes a copy, so the pattern in the book stays as it is for others. Shapes are scaled about
// their own origin before they are moved, so the offset must come in already scaled. A width has
// no direction and takes the mean: scales of 1.2 and 1 make it 1.1 times as wide.
Pattern placed(Pattern pattern, Point at, double scaleX, double scaleY) {
    for (Piece& piece : pattern) {
        piece.shape = piece.shape.scaled(scaleX, scaleY, {0, 0}).moved(at.x, at.y);
        piece.center = Point{piece.center.x * scaleX, piece.center.y * scaleY} + at;
        piece.width *= (scaleX + scaleY) / 2;
    }
    return pattern;
}

}  // namespace

// The inner placement acts first, then this one. With this one at (10, 0), turned by 90 degrees,
// and the inner one at (5, 0), the result lies at x = 0 * 5 - 1 * 0 + 10 = 10 and y = 1 * 5 + 0 *
// 0 + 0 = 5.
Placement Placement::after(const Placement& i) const {
    return {a * i.a + c * i.b, b * i.a + d * i.b,     a * i.c + c * i.d,
            b * i.c + d * i.d, a * i.x + c * i.y + x, b * i.x + d * i.y + y};
}

// A point is scaled first, then turned, then moved. As y grows downwards, positive degrees turn
// clockwise.
Placement Placement::of(Point at, double degrees, double scaleX, double scaleY) {
    const double angle = degrees * std::numbers::pi / 180, cosine = std::cos(angle), sine = std::sin(angle);
    return {cosine * scaleX, sine * scaleX, -sine * scaleY, cosine * scaleY, at.x, at.y};
}

Puppet::Puppet(const Figure& figure, const PatternBook& book, const std::string& plansFolder) : colors_(figure.colors) {
    const std::vector<Value> rows = readColumns(plansFolder + "/" + figure.plan + ".txt");
    const auto rowOf = [&](std::string_view name) {
        return std::ranges::find_if(rows, [&](const Value& row) { return row["part"].text() == name; });
    };
    const auto pinOf = [&](const Value& row) { return Point{row["x"].number(), row["y"].number()} * figure.size; };
    const auto pictureOf = [&](const std::string& kind) -> const Pattern* {
        if (const Pattern* own = book.find(kind, figure.wears(kind))) return own;
        // Whatever the body itself consists of; most are built like the light ones.
        const Pattern* common = book.find(kind, figure.plan);
        return common ? common : book.find(kind, "light");
    };
    for (const Value& row : rows) {
        Joint joint{row["part"].text()};
        joint.at = pinOf(row);
        if (const auto parent = rowOf(row["on"].text()); parent != rows.end()) {
            // Each row becomes one joint in the same order, so the index of a row is that of its
            // joint, even if the parent's row comes later.
            joint.parent = static_cast<int>(parent - rows.begin());
            // The plan gives pins in the space of the figure: at size 1, (5, -90) on a parent at
            // (0, -60) becomes (5, -30). A joint without a parent keeps its pin.
            joint.at = joint.at - pinOf(*parent);
        }
        joint.turn = row["turn"].number() + (joint.name == "weapon" ? figure.hold : 0);
        const bool onHead = joint.name == "head";
        // The factor for the head enlarges what is worn there but not the place of the pin: size
        // 1.1 and head 1.2 draw at 1.32, pinned at 1.1. Girth stretches the trunk sideways only.
        const double size = figure.size * (onHead ? figure.head : 1), girth = joint.name == "trunk" ? figure.girth : 1;
        std::istringstream wears(row["wears"].text());
        for (std::string word; wears >> word;) {
            const Wear wear(word);
            const Pattern* picture = pictureOf(wear.kind);
            if (!picture) continue;
            const Pattern worn = placed(*picture, wear.at * size, size * wear.scale * girth, size * wear.scale);
            joint.picture.insert(joint.picture.end(), worn.begin(), worn.end());
        }
        joints_.push_back(joint);
    }
}

std::vector<Placement> Puppet::pose(const Movement* movement, double time) const {
    std::vector<Placement> placements(joints_.size());
    std::vector<bool> known(joints_.size());
    // Parents may stand after their children, because the rows are in drawing order. Each
    // placement is therefore worked out on demand and kept, so that a shared parent is computed
    // once. The references stay valid since the vector never grows here.
    const std::function<const Placement&(int)> placeOf = [&](int index) -> const Placement& {
        Placement& placement = placements[static_cast<std::size_t>(index)];
        if (known[static_cast<std::size_t>(index)]) return placement;
        // Set before the parent is asked, so that even a ring of parents would come to an end.
        known[static_cast<std::size_t>(index)] = true;
        const Joint& joint = joints_[static_cast<std::size_t>(index)];
        const Pose now = poseAt(movement, joint.name, time);
        // Tracks count y upwards, joints downwards, hence the minus.
        placement =
            Placement::of({joint.at.x + now.x, joint.at.y - now.y}, joint.turn + now.turn, now.scaleX, now.scaleY);
        if (joint.parent >= 0) placement = placeOf(joint.parent).after(placement);
        return placement;
    };
    for (int i = 0; i < static_cast<int>(joints_.size()); ++i) placeOf(i);
    return placements;
}

Box Puppet::boxOf(const Pattern& picture) {
    // Turned inside out, so that the first piece replaces all four. An empty picture leaves them
    // and gets a width of -2e9.
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (const Piece& piece : picture) {
        const double rim = piece.kind == Piece::Line ? piece.width : piece.kind == Piece::Glow ? 0 : lineWidth;
        const Box box = piece.shape.box().grown(rim);
        left = std::min(left, box.x);
        top = std::min(top, box.y);
        right = std::max(right, box.x + box.width);
        bottom = std::max(bottom, box.y + box.height);
    }
    return {left, top, right - left, bottom - top};
}

// Relies on canvas.line, which draw sets beforehand; a caller who wants one contour alone has to
// set it too.
void Puppet::drawContour(Canvas& canvas, const Joint& joint) const {
    for (const Piece& piece : joint.picture) {
        if (piece.kind == Piece::Paper) canvas.stroke(piece.shape, ink, 2 * canvas.line);
    }
}

void Puppet::drawPicture(Canvas& canvas, const Joint& joint) const {
    for (const Piece& piece : joint.picture) {
        const Color color = colorOf(piece.color, colors_);
        switch (piece.kind) {
            case Piece::Paper: canvas.cut(piece.shape, color, thinLined); break;
            case Piece::Flat: canvas.fill(piece.shape, color); break;
            case Piece::Line: canvas.stroke(piece.shape, color, piece.width); break;
            case Piece::Glow: canvas.glow(piece.center, piece.width, color.faded(0.75)); break;
        }
    }
}

void Puppet::draw(Canvas& canvas, const Movement* movement, double time) const {
    const std::vector<Placement> placements = pose(movement, time);
    canvas.line = lineWidth;
    // All contours come before the first picture. Pictures of neighbouring joints then cover the
    // bold lines between them, and these remain only around the figure as a whole.
    for (const bool contour : {true, false}) {
        for (std::size_t i = 0; i < joints_.size(); ++i) {
            // Only the joint's own opacity is asked, and only whether it is above 0: 0.3 is drawn
            // like 1.
            const double opacity = poseAt(movement, joints_[i].name, time).opacity;
            if (opacity <= 0) continue;
            cairo_save(canvas.cairo());
            place(canvas.cairo(), placements[i]);
            if (contour)
                drawContour(canvas, joints_[i]);
            else
                drawPicture(canvas, joints_[i]);
            cairo_restore(canvas.cairo());
        }
    }
}

/*
 * Builds outlines as lists of move, line, curve and close steps and hands them to cairo. The free
 * functions make such lists from path texts, measures, rows of points or the glyphs of a font,
 * while the transforms return changed copies and leave their source alone. Round forms are
 * approximated by cubic curves, because a Shape has no step for arcs or quadratic curves. Nothing
 * is painted here: trace() leaves the path in the context, for the caller to fill or stroke.
 */
#include "content/common/Shape.h"

#include <cairo.h>

#include <algorithm>
#include <cctype>
#include <cmath>
#include <cstdlib>
#include <numbers>
#include <stdexcept>
#include <string>

namespace art {

namespace {

constexpr double pi = std::numbers::pi;
// Control points this far along the tangent make a quarter circle of cubic curves.
constexpr double quarterArc = 0.5523;

double length(Point p) { return std::hypot(p.x, p.y); }

// The distance is not clamped, so the result may lie beyond the target; strand() needs this for
// caps longer than its end segments. When both points coincide there is no direction, and the
// start comes back instead of a division by zero.
Point towards(Point from, Point to, double distance) {
    const double whole = length(to - from);
    return whole > 0 ? from + (to - from) * (distance / whole) : from;
}

// Reads the numbers and letters of a path text.
class PathReader {
public:
    // next_ points into the reader's own copy, because strtod() needs a closing zero that a view
    // need not have. text_ must stay declared before next_, as members are initialised in that
    // order.
    explicit PathReader(std::string_view text) : text_(text), next_(text_.c_str()) {}

    // 0 at the end, or ' ' when numbers go on with the command before.
    char command() {
        skipBlanks();
        if (*next_ == 0) return 0;
        // The cast keeps bytes above 127 from reaching isalpha() as negative values, which is
        // undefined. What is not a letter stays unread, for number() to take.
        return std::isalpha(static_cast<unsigned char>(*next_)) ? *next_++ : ' ';
    }
    double number() {
        skipBlanks();
        char* end = nullptr;
        // strtod() stops at the first character that cannot belong to the number, so "4-62" reads
        // as 4 and then -62. If it stops where it began, there was no number.
        const double value = std::strtod(next_, &end);
        if (end == next_) throw std::runtime_error("path: a number is missing in \"" + text_ + "\"");
        next_ = end;
        return value;
    }

private:
    void skipBlanks() {
        while (*next_ == ' ' || *next_ == ',' || *next_ == '\n') ++next_;
    }
    std::string text_;
    const char* next_;
};

}  // namespace

Shape& Shape::moveTo(Point to) {
    steps_.push_back({Step::Move, {to}});
    return *this;
}

Shape& Shape::lineTo(Point to) {
    steps_.push_back({Step::Line, {to}});
    return *this;
}

Shape& Shape::curveTo(Point control1, Point control2, Point to) {
    steps_.push_back({Step::Curve, {control1, control2, to}});
    return *this;
}

Shape& Shape::close() {
    steps_.push_back({Step::Close, {}});
    return *this;
}

Shape& Shape::add(const Shape& other) {
    // The copy lets a shape be added to itself: insert() must not read from the vector that it is
    // growing.
    const std::vector<Step> steps = other.steps_;
    steps_.insert(steps_.end(), steps.begin(), steps.end());
    return *this;
}

// Maps all three points of a step, even those its kind does not use. Spare points may therefore
// hold any value, and box() and trace() must go by the kind.
template <class Map>
Shape Shape::mapped(Map map) const {
    Shape result = *this;
    for (Step& step : result.steps_) {
        for (Point& point : step.points) point = map(point);
    }
    return result;
}

Shape Shape::moved(double x, double y) const {
    return mapped([=](Point p) { return p + Point{x, y}; });
}

Shape Shape::scaled(double x, double y, Point about) const {
    return mapped([=](Point p) { return Point{about.x + (p.x - about.x) * x, about.y + (p.y - about.y) * y}; });
}

Shape Shape::turned(double degrees, Point about) const {
    // As y runs downwards, these formulas turn clockwise: at 90 degrees c is 0 and s is 1, so an
    // offset of 0,-10 (up) becomes 10,0 (right).
    const double c = std::cos(degrees * pi / 180), s = std::sin(degrees * pi / 180);
    return mapped([=](Point p) {
        const Point d = p - about;
        return about + Point{d.x * c - d.y * s, d.x * s + d.y * c};
    });
}

Box Shape::box() const {
    // The first point replaces these start values. If no step has a point, left stays greater than
    // right and an empty box comes back.
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (const Step& step : steps_) {
        const int count = step.kind == Step::Close ? 0 : step.kind == Step::Curve ? 3 : 1;
        for (int i = 0; i < count; ++i) {
            left = std::min(left, step.points[i].x);
            right = std::max(right, step.points[i].x);
            top = std::min(top, step.points[i].y);
            bottom = std::max(bottom, step.points[i].y);
        }
    }
    return left > right ? Box{} : Box{left, top, right - left, bottom - top};
}

void Shape::trace(cairo_t* cairo) const {
    cairo_new_path(cairo);
    for (const auto& [kind, p] : steps_) {
        if (kind == Step::Move) cairo_move_to(cairo, p[0].x, p[0].y);
        if (kind == Step::Line) cairo_line_to(cairo, p[0].x, p[0].y);
        if (kind == Step::Curve) cairo_curve_to(cairo, p[0].x, p[0].y, p[1].x, p[1].y, p[2].x, p[2].y);
        if (kind == Step::Close) cairo_close_path(cairo);
    }
}

// Keeps four things between commands: `at` is the current point, `start` the one Z returns to,
// `mirrored` the control point S or T may take up, and `before` the previous command as a capital.
// A text that begins with a number has no command yet and ends in the error of the default case.
Shape path(std::string_view text) {
    PathReader reader(text);
    Shape shape;
    Point at, start, mirrored;
    char command = 0;
    char before = 0;
    for (char next; (next = reader.command()) != 0;) {
        // A blank repeats the last command, so "L4 -62 0 2" gives two lines.
        if (next != ' ') command = next;
        const char kind = static_cast<char>(std::toupper(static_cast<unsigned char>(command)));
        // This copy is made before any number is read, so all three points of a small c count from
        // the start of that curve.
        const Point base = std::islower(static_cast<unsigned char>(command)) ? at : Point{};
        const auto point = [&] {
            const double x = reader.number();
            return base + Point{x, reader.number()};
        };
        const auto quadratic = [&](Point control, Point to) {
            // A quadratic curve equals a cubic one whose control points lie two thirds of the way
            // from either end to the single control point. For "M-34 2 Q0 12 34 2" they fall at
            // about -11.3,8.7 and 11.3,8.7.
            shape.curveTo(at + (control - at) * (2 / 3.0), to + (control - to) * (2 / 3.0), to);
            mirrored = to + (to - control);
            at = to;
        };
        const auto cubic = [&](Point control1, Point control2, Point to) {
            shape.curveTo(control1, control2, to);
            mirrored = to + (to - control2);
            at = to;
        };
        switch (kind) {
            case 'M':
                shape.moveTo(start = at = point());
                // Further pairs after a move are lines: "M0 0 10 0" moves, then draws. `kind` was
                // worked out earlier and still says M in this round.
                command = command == 'm' ? 'l' : 'L';
                break;
            case 'L': shape.lineTo(at = point()); break;
            case 'H': shape.lineTo(at = {base.x + reader.number(), at.y}); break;
            case 'V': shape.lineTo(at = {at.x, base.y + reader.number()}); break;
            case 'C': {
                // The points go into variables first because C++ does not fix the order in which
                // function arguments are evaluated, and the numbers must be taken in the order of
                // the text.
                const Point control1 = point(), control2 = point();
                cubic(control1, control2, point());
                break;
            }
            case 'S': {
                const Point control1 = before == 'C' || before == 'S' ? mirrored : at, control2 = point();
                cubic(control1, control2, point());
                break;
            }
            case 'Q': {
                const Point control = point();
                quadratic(control, point());
                break;
            }
            // Without a quadratic curve just before, the control point is `at` itself and the
            // result is a straight line. In a row of T's, quadratic() renews `mirrored` each time.
            case 'T': quadratic(before == 'Q' || before == 'T' ? mirrored : at, point()); break;
            case 'Z':
                shape.close();
                at = start;
                break;
            default: throw std::runtime_error("path: unknown command in \"" + std::string(text) + "\"");
        }
        before = kind;
    }
    return shape;
}

Shape rect(double x, double y, double width, double height) {
    return Shape()
        .moveTo({x, y})
        .lineTo({x + width, y})
        .lineTo({x + width, y + height})
        .lineTo({x, y + height})
        .close();
}

Shape roundRect(double x, double y, double width, double height, double radius) {
    // The radius is cut to half the shorter side, so that neighbouring corners at most touch. k is
    // how far control points stay from the corner: a radius of 10 gives 4.477, which is 5.523 from
    // the end of the straight edge.
    const double r = std::min({radius, width / 2, height / 2}), k = r * (1 - quarterArc);
    const double right = x + width, bottom = y + height;
    return Shape()
        .moveTo({x + r, y})
        .lineTo({right - r, y})
        .curveTo({right - k, y}, {right, y + k}, {right, y + r})
        .lineTo({right, bottom - r})
        .curveTo({right, bottom - k}, {right - k, bottom}, {right - r, bottom})
        .lineTo({x + r, bottom})
        .curveTo({x + k, bottom}, {x, bottom - k}, {x, bottom - r})
        .lineTo({x, y + r})
        .curveTo({x, y + k}, {x + k, y}, {x + r, y})
        .close();
}

Shape ellipse(Point center, double radiusX, double radiusY) {
    // Radius 1 on a 2 by 2 square leaves no straight edge, just four quarter arcs. Scaling must
    // come before moving, since it works about 0,0 and would shift the centre too.
    return roundRect(-1, -1, 2, 2, 1).scaled(radiusX, radiusY, {0, 0}).moved(center.x, center.y);
}

Shape circle(Point center, double radius) { return ellipse(center, radius, radius); }

Shape polygon(const std::vector<Point>& corners, double rounding) {
    const std::size_t count = corners.size();
    Shape shape;
    for (std::size_t i = 0; i < count; ++i) {
        const Point before = corners[(i + count - 1) % count], corner = corners[i], after = corners[(i + 1) % count];
        // A cut takes at most half of either edge, so the cuts of two neighbours cannot overlap:
        // edges of 10 with a rounding of 8 are cut by 5. A corner that coincides with its
        // neighbour gets a cut of 0.
        const double cut = std::min({rounding, length(before - corner) / 2, length(after - corner) / 2});
        const Point from = towards(corner, before, cut), to = towards(corner, after, cut);
        if (i == 0) {
            shape.moveTo(from);
        } else {
            shape.lineTo(from);
        }
        if (cut > 0) shape.curveTo(from + (corner - from) * 0.6, to + (corner - to) * 0.6, to);
    }
    return shape.close();
}

// The direction at each point is that from its previous to its next neighbour, used on both sides,
// so the curves join without a kink. For the square 0,0 10,0 10,10 0,10 the first curve has its
// control points at about 1.7,-1.7 and 8.3,-1.7 and bulges outwards. At least one point is
// required.
Shape blob(const std::vector<Point>& points) {
    const std::size_t count = points.size();
    const auto at = [&](std::size_t i) { return points[i % count]; };
    Shape shape;
    shape.moveTo(points[0]);
    for (std::size_t i = 0; i < count; ++i) {
        const Point before = at(i + count - 1), from = at(i), to = at(i + 1), after = at(i + 2);
        shape.curveTo(from + (to - before) * (1 / 6.0), to - (after - from) * (1 / 6.0), to);
    }
    return shape.close();
}

// Needs two points or more, as the caps look at the second and the last but one. The width changes
// evenly from point to point, whatever their distance: from 4 to 10 over three points, the half
// widths are 2, 3.5 and 5.
Shape strand(const std::vector<Point>& points, double widthFrom, double widthTo) {
    // The two sides of the line, then round them into one outline.
    const std::size_t count = points.size();
    std::vector<Point> left, right;
    for (std::size_t i = 0; i < count; ++i) {
        const Point direction = points[std::min(i + 1, count - 1)] - points[i > 0 ? i - 1 : 0];
        // Where the neighbours coincide the direction is zero; the lower limit avoids dividing by
        // it, and both sides then fall on the point itself.
        const double whole = std::max(length(direction), 1e-6);
        const double half = (widthFrom + (widthTo - widthFrom) * i / std::max<std::size_t>(count - 1, 1)) / 2;
        // A quarter turn of the direction. With y downwards, `left` lies below a line that runs to
        // the right.
        const Point side = Point{-direction.y, direction.x} * (half / whole);
        left.push_back(points[i] + side);
        right.push_back(points[i] - side);
    }
    const auto along = [](Shape& shape, const std::vector<Point>& side) {
        const std::size_t last = side.size() - 1;
        for (std::size_t i = 0; i < last; ++i) {
            const Point before = side[i > 0 ? i - 1 : 0], after = side[std::min(i + 2, last)];
            shape.curveTo(side[i] + (side[i + 1] - before) * (1 / 6.0), side[i + 1] - (after - side[i]) * (1 / 6.0),
                          side[i + 1]);
        }
    };
    // Two quarter arcs by way of a middle point pushed outwards, together half an ellipse that
    // begins and ends on the two sides.
    const auto cap = [](Shape& shape, Point from, Point to, Point outwards) {
        const Point middle = (from + to) * 0.5 + outwards, half = (to - from) * (0.5 * quarterArc);
        shape.curveTo(from + outwards * quarterArc, middle - half, middle);
        shape.curveTo(middle + half, to + outwards * quarterArc, to);
    };
    const auto outwards = [&](std::size_t from, std::size_t to, double width) {
        return towards({0, 0}, points[to] - points[from], width / 2);
    };
    Shape shape;
    shape.moveTo(left[0]);
    along(shape, left);
    cap(shape, left.back(), right.back(), outwards(count - 2, count - 1, widthTo));
    // The second side is walked backwards, so that the outline goes on from the first cap and ends
    // at left[0], where it began.
    std::reverse(right.begin(), right.end());
    along(shape, right);
    cap(shape, right.back(), left[0], outwards(1, 0, widthFrom));
    return shape.close();
}

Shape limb(Point from, Point to, double widthFrom, double widthTo) { return strand({from, to}, widthFrom, widthTo); }

Shape star(Point center, int tips, double outer, double inner, double rounding) {
    std::vector<Point> corners;
    for (int i = 0; i < 2 * tips; ++i) {
        // Corners alternate between tip and notch, beginning with a tip straight up. Five tips
        // make ten corners, 36 degrees apart.
        const double angle = pi * i / tips, radius = i % 2 == 0 ? outer : inner;
        corners.push_back(center + Point{std::sin(angle), -std::cos(angle)} * radius);
    }
    return polygon(corners, rounding);
}

Shape ring(Point center, double outer, double inner) {
    // The hole runs the other way round, so that it stays open.
    return circle(center, outer).add(circle(center, inner).mirrored(center.x));
}

Shape sector(Point center, double radius, double fromDegrees, double toDegrees) {
    Shape shape;
    shape.moveTo(center);
    const int parts = std::max(1, static_cast<int>(std::ceil((toDegrees - fromDegrees) / 45)));
    // The general form of quarterArc: a step of 90 degrees would give 0.5523 of the radius. A
    // sector of 90 degrees is drawn in two steps of 45, each with a reach of about 0.265 of the
    // radius.
    const double step = (toDegrees - fromDegrees) / parts * pi / 180, reach = 4 / 3.0 * std::tan(step / 4) * radius;
    for (int i = 0; i <= parts; ++i) {
        const double angle = fromDegrees * pi / 180 + step * i;
        const Point outwards{std::sin(angle), -std::cos(angle)}, along{std::cos(angle), std::sin(angle)};
        const Point to = center + outwards * radius;
        if (i == 0) {
            shape.lineTo(to);
            continue;
        }
        const double back = angle - step;
        const Point from = center + Point{std::sin(back), -std::cos(back)} * radius;
        shape.curveTo(from + Point{std::cos(back), std::sin(back)} * reach, to - along * reach, to);
    }
    return shape.close();
}

// 0xE3 begins the characters from U+3000 on. Accented Latin letters and typographic dashes have
// lower first bytes, and continuation bytes end at 0xBF, so neither counts.
bool isChinese(std::string_view text) {
    // By the first bytes of characters in UTF-8.
    return std::any_of(text.begin(), text.end(), [](char c) { return static_cast<unsigned char>(c) >= 0xE3; });
}

Shape lettering(std::string_view text, Point center, double height) {
    // One pixel is enough, since the surface serves to get a context for the glyph outlines and is
    // not drawn on.
    cairo_surface_t* surface = cairo_image_surface_create(CAIRO_FORMAT_A8, 1, 1);
    cairo_t* cairo = cairo_create(surface);
    const bool isLatin = !isChinese(text);
    cairo_select_font_face(cairo, isLatin ? "Quicksand" : "Noto Sans CJK SC", CAIRO_FONT_SLANT_NORMAL,
                           CAIRO_FONT_WEIGHT_BOLD);
    cairo_set_font_size(cairo, 100);
    cairo_text_path(cairo, std::string(text).c_str());
    cairo_path_t* outline = cairo_copy_path(cairo);
    Shape shape;
    // An element's length counts its header too, so it leads to the next header, and the points of
    // the element begin at index 1.
    for (int i = 0; i < outline->num_data; i += outline->data[i].header.length) {
        const cairo_path_data_t* data = &outline->data[i];
        const auto point = [&](int k) { return Point{data[k].point.x, data[k].point.y}; };
        switch (data->header.type) {
            case CAIRO_PATH_MOVE_TO: shape.moveTo(point(1)); break;
            case CAIRO_PATH_LINE_TO: shape.lineTo(point(1)); break;
            case CAIRO_PATH_CURVE_TO: shape.curveTo(point(1), point(2), point(3)); break;
            case CAIRO_PATH_CLOSE_PATH: shape.close(); break;
        }
    }
    cairo_path_destroy(outline);
    cairo_destroy(cairo);
    cairo_surface_destroy(surface);
    const Box box = shape.box();
    // Chinese text is fitted by its own box. Other text keeps its baseline at 0 and is moved down
    // by 35, half a capital, so that letters with tails do not shift the line; a height of 14 then
    // scales by 0.2.
    if (!isLatin)
        return shape.moved(-box.center().x, -box.center().y)
            .scaled(height / box.height, {0, 0})
            .moved(center.x, center.y);
    // Capitals and digits of this face are 70 high at size 100.
    return shape.moved(-box.center().x, 35).scaled(height / 70, {0, 0}).moved(center.x, center.y);
}

}  // namespace art

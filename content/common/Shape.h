#pragma once
// Outlines to cut from paper. x grows to the right and y downwards. Objects are drawn in a square of
// 100 by 100, whatever the size of the finished picture.

#include <string_view>
#include <vector>

typedef struct _cairo cairo_t;

namespace art {

struct Point {
    double x = 0, y = 0;

    constexpr Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    constexpr Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    constexpr Point operator*(double factor) const { return {x * factor, y * factor}; }
};

struct Box {
    double x = 0, y = 0, width = 0, height = 0;

    constexpr Point center() const { return {x + width / 2, y + height / 2}; }
    constexpr Box grown(double by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
};

class Shape {
public:
    Shape& moveTo(Point to);
    Shape& lineTo(Point to);
    Shape& curveTo(Point control1, Point control2, Point to);
    Shape& close();
    // Both together, drawn as one outline where they do not overlap.
    Shape& add(const Shape& other);

    Shape moved(double x, double y) const;
    Shape scaled(double x, double y, Point about = {50, 50}) const;
    Shape scaled(double by, Point about = {50, 50}) const { return scaled(by, by, about); }
    // Clockwise, in degrees.
    Shape turned(double degrees, Point about = {50, 50}) const;
    Shape mirrored(double aboutX = 50) const { return scaled(-1, 1, {aboutX, 0}); }
    // The shape and its mirror image.
    Shape doubled(double aboutX = 50) const { return Shape(*this).add(mirrored(aboutX)); }

    bool isEmpty() const { return steps_.empty(); }
    // Control points count, so that it may be a little larger than the shape.
    Box box() const;
    void trace(cairo_t* cairo) const;

private:
    struct Step {
        enum Kind { Move, Line, Curve, Close } kind;
        Point points[3];
    };
    template <class Map>
    Shape mapped(Map map) const;

    std::vector<Step> steps_;
};

// The path notation of SVG: M L H V C S Q T Z in capitals or, relative, in small letters.
Shape path(std::string_view steps);
Shape rect(double x, double y, double width, double height);
Shape roundRect(double x, double y, double width, double height, double radius);
Shape circle(Point center, double radius);
Shape ellipse(Point center, double radiusX, double radiusY);
// Straight edges with rounded corners.
Shape polygon(const std::vector<Point>& corners, double rounding = 0);
// A soft closed outline through the points.
Shape blob(const std::vector<Point>& points);
// A soft line through the points that grows from one width to another, with round ends.
Shape strand(const std::vector<Point>& points, double widthFrom, double widthTo);
Shape limb(Point from, Point to, double widthFrom, double widthTo);
Shape star(Point center, int tips, double outer, double inner, double rounding = 0);
Shape ring(Point center, double outer, double inner);
// A piece of cake; 0 degrees is up, clockwise.
Shape sector(Point center, double radius, double fromDegrees, double toDegrees);
// Chinese signs are dense: they need thinner lines than letters.
bool isChinese(std::string_view text);
// In the heavy face of the game, as high as its digits, its middle at the point.
Shape lettering(std::string_view text, Point center, double height);

}  // namespace art

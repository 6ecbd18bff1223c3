#pragma once
// A picture in the making. Everything is drawn larger than it will be and scaled down when it is
// saved, so that edges stay smooth. It is drawn in points; a finished one has one or two pixels a point.

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "content/common/Color.h"
#include "content/common/Shape.h"

typedef struct _cairo_surface cairo_surface_t;

namespace art {

// How a cut-out shape takes the light. Parts are of the shape's smaller side.
struct Finish {
    double shade = 0.16;
    double light = 0.05;
    // Of the canvas's line width; 0 = no outline.
    double line = 1;
};
inline constexpr Finish paper{}, flat{0, 0, 1}, polished{0.22, 0.11, 1}, thinLined{0.16, 0.05, 0.5};

// How a layer meets what lies below it. All but the first leave clear what is clear.
enum class Blend { Over, Multiply, Screen, SoftLight };

class Canvas {
public:
    Canvas(int width, int height);
    // With so many samples a point in each direction.
    Canvas(int width, int height, int samples);
    ~Canvas();
    Canvas(const Canvas&) = delete;
    Canvas& operator=(const Canvas&) = delete;

    int width() const { return width_; }
    int height() const { return height_; }
    cairo_t* cairo() const { return cairo_; }

    // Width of outlines in the units of the drawing: 3 at 100 height. Frames of the interface set 3 points.
    double line = 3;

    // A shape of paper: outline, base tone, shade on its lower right and a thin light on its upper left.
    void cut(const Shape& shape, Color color, Finish finish = paper);
    void fill(const Shape& shape, Color color);
    // From one point to another.
    void fill(const Shape& shape, Point from, Color colorFrom, Point to, Color colorTo);
    void stroke(const Shape& shape, Color color, double width);
    // Soft light or darkness, fading out towards its edge.
    void glow(Point center, double radius, Color color);
    // As many beams as gaps, fading out towards the radius.
    void rays(Point center, double radius, int count, Color color);
    // Fibres and specks, as paper has them, over all that is drawn so far.
    void grain(double strength, unsigned seed = 1);

    // A tone darker, as things look while they are pressed.
    void darken(double part);
    void drainColor();

    // What the call draws shows only inside the shape.
    void inside(const Shape& shape, const std::function<void()>& draw);
    // The call draws in a moved, scaled and turned space of its own. Light keeps its direction.
    void at(Point origin, double scale, double degrees, const std::function<void()>& draw);
    void at(Point origin, double scale, const std::function<void()>& draw) { at(origin, scale, 0, draw); }
    // Left becomes right about this line. Light keeps its direction.
    void mirrored(double aboutX, const std::function<void()>& draw);
    // The call draws in a square of 100 by 100 that fills this box.
    void in(const Box& box, const std::function<void()>& draw);
    // What the call draws is laid on as one layer.
    void layer(double alpha, const std::function<void()>& draw);
    // Shadows, mist, pools of light: whatever the call draws, its edges fade over so many points.
    void soft(double edge, Blend blend, double alpha, const std::function<void()>& draw);

    // Skies, glows and the like: more than one pixel a point would show nothing new.
    bool isSoft() const;
    // Premultiplied. The caller destroys it.
    cairo_surface_t* finished(int pixelsPerPoint = 1) const;
    // Makes the folders. ".jpg" is laid on ink, everything else is PNG. Throws when it cannot write.
    void save(const std::string& file, int pixelsPerPoint = 1) const;

private:
    int width_, height_, samples_;
    cairo_surface_t* surface_;
    cairo_t* cairo_;
};

// The file tells its pixels a point: as its resolution, a point being a 72nd of an inch.
void writePng(cairo_surface_t* picture, int pixelsPerPoint, const std::string& file);

// A word or number in the game's heavy face with a bold outline, in two tones unless it is flat.
void letter(Canvas& canvas, std::string_view text, Point center, double height, Color color, Finish finish = paper);

// Several shapes that share one bold contour, with thin lines between them: the look of every figure
// and object. Shapes lie on those that were added before.
class Cutout {
public:
    Cutout& add(const Shape& shape, Color color, Finish finish = thinLined);
    void draw(Canvas& canvas) const;

private:
    struct Piece {
        Shape shape;
        Color color;
        Finish finish;
    };
    std::vector<Piece> pieces_;
};

}  // namespace art

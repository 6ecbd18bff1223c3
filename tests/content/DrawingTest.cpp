/*
 * Checks the drawing code from two sides: the outlines that path() reads from text, by the box
 * around them, and the light that Canvas puts on a cut shape, by the brightness of single pixels.
 * For the second, pixel() takes a finished picture from the canvas, copies four bytes and releases
 * the picture, so the tests hold no cairo object themselves.
 */
#include <cairo.h>
#include <gtest/gtest.h>

#include <stdexcept>

#include "content/common/Canvas.h"

using namespace art;

namespace {

struct Pixel {
    int red, green, blue, alpha;
};

Pixel pixel(const Canvas& canvas, int x, int y) {
    cairo_surface_t* picture = canvas.finished();
    const unsigned char* p =
        cairo_image_surface_get_data(picture) + y * cairo_image_surface_get_stride(picture) + x * 4;
    // Cairo keeps a pixel as one 32-bit number in the byte order of the machine; this order, blue
    // first and alpha last, is that of a little-endian one. The copy must be made before the
    // picture is destroyed.
    const Pixel result{p[2], p[1], p[0], p[3]};
    cairo_surface_destroy(picture);
    return result;
}

int sum(Pixel p) { return p.red + p.green + p.blue; }

TEST(Path, ReadsTheNotationOfSvg) {
    // In the second case z returns to 10,20, m5 -5 leads to 15,15 and h-30 to -15,15: x runs from
    // -15 to 30, y from 15 to 50. The box spans control points as well: the first curve of the
    // fourth case rises only to 7.5, yet its 10 counts.
    struct {
        const char* text;
        Box box;
    } const cases[] = {
        {"M10 20 L30 20 30,50 Z", {10, 20, 20, 30}}, {"m10 20 l20 0 0 30 z m5 -5 h-30", {-15, 15, 45, 35}},
        {"M0 0 H40 v-10", {0, -10, 40, 10}},         {"M0 0 C0 10 20 10 20 0 S40 -10 40 0", {0, -10, 40, 20}},
        {"M-1.5.5L2 1", {-1.5, 0.5, 3.5, 0.5}},
    };
    for (const auto& [text, expected] : cases) {
        const Box box = path(text).box();
        EXPECT_DOUBLE_EQ(box.x, expected.x) << text;
        EXPECT_DOUBLE_EQ(box.y, expected.y) << text;
        EXPECT_DOUBLE_EQ(box.width, expected.width) << text;
        EXPECT_DOUBLE_EQ(box.height, expected.height) << text;
    }
    EXPECT_THROW(path("M10"), std::runtime_error);
    EXPECT_THROW(path("M1 1 X2 2"), std::runtime_error);
}

TEST(Canvas, LightComesFromTheUpperLeftHoweverTheShapeIsTurned) {
    for (const double degrees : {0.0, 90.0, 200.0}) {
        Canvas canvas(100, 100);
        // The shape is turned back by as much as the canvas is turned, so the same square from 10
        // to 90 appears at each angle and only the light could differ.
        canvas.at({50, 50}, 1, degrees, [&] { canvas.cut(rect(-40, -40, 80, 80).turned(-degrees, {0, 0}), brass); });
        const Pixel upperLeft = pixel(canvas, 13, 13), middle = pixel(canvas, 45, 45),
                    lowerRight = pixel(canvas, 86, 86);
        EXPECT_GT(sum(upperLeft), sum(middle)) << degrees;
        EXPECT_GT(sum(middle), sum(lowerRight)) << degrees;
        EXPECT_EQ(pixel(canvas, 3, 50).alpha, 0) << degrees;
    }
}

}  // namespace

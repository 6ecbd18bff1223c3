/*
 * Draws shapes with cairo on a surface that has several samples per point, and averages them into
 * pixels when the picture is saved. Drawing goes through one current context, cairo_; calls such
 * as inside, at and soft change or replace it, run the function they are given and put it back.
 * grain and drainColor instead change the bytes of surface_ directly, so they affect what is
 * already there and not what comes later. save hands the averaged picture to the JPEG or PNG
 * writer. letter and Cutout build outlined words and figures from the same calls.
 */
#include "content/common/Canvas.h"

#include <cairo.h>
#include <jpeglib.h>
#include <png.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <cstring>
#include <filesystem>
#include <numbers>
#include <stdexcept>

#include "platform/Files.h"

namespace art {

namespace {

// Cairo takes the colour not yet multiplied by its alpha and does that itself, unlike the bytes of
// a surface, which are premultiplied.
void setColor(cairo_t* cairo, Color color) {
    cairo_set_source_rgba(cairo, color.red, color.green, color.blue, color.alpha);
}

// The shift in the drawing's own space that moves a shape this far to the lower right on the picture.
Point awayFromLight(cairo_t* cairo, double distance) {
    // A step of one to the right, turned into device units, gives the current scale, even when the
    // drawing is rotated.
    double scale = 1, none = 0;
    cairo_user_to_device_distance(cairo, &scale, &none);
    // Divided by the root of two because both axes move: at scale 4, a distance of 10 gives 28.3
    // each way, which is 40 along the diagonal. Going back to the drawing's space undoes rotation
    // and mirroring, so the light keeps its side on the picture.
    const double reach = distance * std::hypot(scale, none) / std::numbers::sqrt2;
    Point shift{reach, reach};
    cairo_device_to_user_distance(cairo, &shift.x, &shift.y);
    return shift;
}

// A point is 1/72 inch, so two pixels per point are written as 144 per inch.
constexpr int pointsPerInch = 72;

// Ignores alpha, so the picture must already be opaque; save() sees to that.
void writeJpeg(cairo_surface_t* picture, int pixelsPerPoint, const std::string& file) {
    std::FILE* out = std::fopen(file.c_str(), "wb");
    if (!out) throw std::runtime_error("cannot write " + file);
    jpeg_error_mgr errors;
    jpeg_compress_struct encoder;
    // Has to be set before the encoder is created, since creating it may already report an error.
    encoder.err = jpeg_std_error(&errors);
    jpeg_create_compress(&encoder);
    jpeg_stdio_dest(&encoder, out);
    encoder.image_width = cairo_image_surface_get_width(picture);
    encoder.image_height = cairo_image_surface_get_height(picture);
    encoder.input_components = 3;
    encoder.in_color_space = JCS_RGB;
    // Needs the colour space set above and resets the other settings, so quality, density and
    // sampling must follow it.
    jpeg_set_defaults(&encoder);
    jpeg_set_quality(&encoder, 93, TRUE);
    // Unit 1 means that the densities are dots per inch.
    encoder.density_unit = 1;
    encoder.X_density = encoder.Y_density = static_cast<UINT16>(pixelsPerPoint * pointsPerInch);
    // Full colour resolution: outlines and small signs would bleed without it.
    encoder.comp_info[0].h_samp_factor = encoder.comp_info[0].v_samp_factor = 1;
    jpeg_start_compress(&encoder, TRUE);
    std::vector<unsigned char> row(encoder.image_width * 3);
    // jpeg_write_scanlines moves next_scanline on; that is what ends the loop.
    while (encoder.next_scanline < encoder.image_height) {
        const unsigned char* from =
            cairo_image_surface_get_data(picture) + encoder.next_scanline * cairo_image_surface_get_stride(picture);
        for (unsigned x = 0; x < encoder.image_width; ++x) {
            // Cairo keeps a pixel as blue, green, red, alpha on little-endian machines, while JPEG
            // wants red first: i = 0 reads byte 2.
            for (int i = 0; i < 3; ++i) row[x * 3 + i] = from[x * 4 + 2 - i];
        }
        unsigned char* rows[] = {row.data()};
        jpeg_write_scanlines(&encoder, rows, 1);
    }
    jpeg_finish_compress(&encoder);
    jpeg_destroy_compress(&encoder);
    // Buffered bytes may reach the disk only on closing, so a full disk can show up as late as
    // here.
    if (std::fclose(out) != 0) throw std::runtime_error("cannot write " + file);
}

// ---- Soft layers are drawn small

struct Pixels {
    // A view of the surface's bytes that owns nothing: the surface must outlive it. Flushing
    // before use and marking changes afterwards is left to the caller.
    explicit Pixels(cairo_surface_t* surface)
        : data(cairo_image_surface_get_data(surface)),
          stride(cairo_image_surface_get_stride(surface)),
          width(cairo_image_surface_get_width(surface)),
          height(cairo_image_surface_get_height(surface)) {}
    // The stride is in bytes and the width in pixels.
    unsigned char* at(int x, int y) const { return data + y * stride + x * 4; }

    unsigned char* data;
    int stride, width, height;
};

// Each pixel becomes the mean of itself and its two neighbours at this distance in bytes.
void smoothLine(unsigned char* first, int count, int step) {
    for (int i = 0; i < 4; ++i) {
        // Keeps the old value of the pixel before, which has been overwritten by the time it is
        // needed. At both ends the pixel stands in for its missing neighbour. So 0, 90, 0 becomes
        // 30, 30, 30.
        int before = first[i];
        for (int k = 0; k < count; ++k) {
            unsigned char* here = first + k * step + i;
            const int own = *here, after = k + 1 < count ? here[step] : own;
            *here = static_cast<unsigned char>((before + own + after + 1) / 3);
            before = own;
        }
    }
}

// Three passes of a plain mean come close to a bell curve, and carry a pixel at most three pixels
// along each axis. Working on premultiplied bytes keeps clear pixels from bleeding a colour into
// the edge.
void smooth(cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    const Pixels pixels(surface);
    for (int pass = 0; pass < 3; ++pass) {
        // Neighbours in a row are 4 bytes apart, those in a column one stride, so the same
        // function serves both directions.
        for (int y = 0; y < pixels.height; ++y) smoothLine(pixels.at(0, y), pixels.width, 4);
        for (int x = 0; x < pixels.width; ++x) smoothLine(pixels.at(x, 0), pixels.height, pixels.stride);
    }
    // Tells cairo that the bytes were changed behind its back.
    cairo_surface_mark_dirty(surface);
}

// What a channel of the ground becomes under one of the layer, both from 0 to 1.
float blended(Blend blend, float ground, float layer) {
    if (blend == Blend::Multiply) return ground * layer;
    if (blend == Blend::Screen) return ground + layer - ground * layer;
    // The remaining mode darkens or lightens by the layer: on a ground of 0.5, a layer of 0 gives
    // 0.25, one of 0.5 changes nothing, and one of 1 gives 0.75.
    return ground * (ground + 2 * layer * (1 - ground));
}

// Turns the layer's colours into those that the ground takes under it. Both are premultiplied and of one size.
void blendInto(const Pixels& layer, const Pixels& ground, Blend blend) {
    for (int y = 0; y < layer.height; ++y) {
        for (int x = 0; x < layer.width; ++x) {
            unsigned char* pixel = layer.at(x, y);
            const unsigned char* below = ground.at(x, y);
            // Both alphas divide below. Where the ground is clear the result does not matter,
            // since soft() paints it only on top of what is there.
            if (pixel[3] == 0 || below[3] == 0) continue;
            const float alpha = pixel[3], groundAlpha = below[3];
            for (int i = 0; i < 3; ++i) {
                const float color = blended(blend, below[i] / groundAlpha, pixel[i] / alpha);
                // The formula works on plain colours, so the result is multiplied by the layer's
                // alpha again. That alpha itself stays as it is and later decides how strongly the
                // new colour covers the ground.
                pixel[i] = static_cast<unsigned char>(std::clamp(color, 0.0f, 1.0f) * alpha + 0.5f);
            }
        }
    }
}

}  // namespace

// With more, large ones would take most of the time.
Canvas::Canvas(int width, int height) : Canvas(width, height, width * height > 300'000 ? 2 : 4) {}

// The number of samples counts along each axis, so four mean 16 per point. The constructor above
// picks it by area: 600 by 500 is exactly 300,000 and still gets four, 700 by 500 gets two.
Canvas::Canvas(int width, int height, int samples)
    : width_(width),
      height_(height),
      samples_(samples),
      surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width * samples, height * samples)),
      cairo_(cairo_create(surface_)) {
    // From here on callers draw in points and need not know the number of samples.
    cairo_scale(cairo_, samples, samples);
    cairo_set_line_join(cairo_, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo_, CAIRO_LINE_CAP_ROUND);
}

Canvas::~Canvas() {
    cairo_destroy(cairo_);
    cairo_surface_destroy(surface_);
}

// Shading is made of three layers inside the shape: the light tone everywhere, the dark one moved
// to the lower right, and the plain colour moved to the upper left within that. What stays
// uncovered is a light rim above and a dark one below.
void Canvas::cut(const Shape& shape, Color color, Finish finish) {
    const Box box = shape.box();
    // The shorter side sets the width of the rims, so a long thin piece is not swallowed by them.
    // The outline hides half its width inside the shape; rim adds that half, so the visible part
    // keeps its size.
    const double side = std::min(box.width, box.height), rim = finish.line * line / 2;
    if (finish.shade <= 0 && finish.light <= 0) {
        fill(shape, color);
    } else {
        const Point dark = awayFromLight(cairo_, side * finish.shade + rim);
        // Without light there is no shift at all: the dark layer then covers the shape fully and
        // leaves no strip at the upper left.
        const Point bright = awayFromLight(cairo_, finish.light > 0 ? side * finish.light + rim : 0);
        inside(shape, [&] {
            setColor(cairo_, finish.light > 0 ? light(color) : color);
            cairo_paint(cairo_);
            const Shape unlit = shape.moved(bright.x, bright.y);
            fill(unlit, shade(color));
            inside(unlit, [&] { fill(shape.moved(-dark.x, -dark.y), color); });
        });
    }
    // Drawn last and outside the clip, so that it covers the edges of the layers and keeps its
    // full width.
    if (finish.line > 0) stroke(shape, ink, finish.line * line);
}

// cairo_fill also clears the path, so the next shape starts with an empty one.
void Canvas::fill(const Shape& shape, Color color) {
    shape.trace(cairo_);
    setColor(cairo_, color);
    cairo_fill(cairo_);
}

// Beyond the two points the end colours go on, which is how cairo extends gradients by default.
// The points are in the same space as the shape.
void Canvas::fill(const Shape& shape, Point from, Color colorFrom, Point to, Color colorTo) {
    cairo_pattern_t* pattern = cairo_pattern_create_linear(from.x, from.y, to.x, to.y);
    cairo_pattern_add_color_stop_rgba(pattern, 0, colorFrom.red, colorFrom.green, colorFrom.blue, colorFrom.alpha);
    cairo_pattern_add_color_stop_rgba(pattern, 1, colorTo.red, colorTo.green, colorTo.blue, colorTo.alpha);
    shape.trace(cairo_);
    cairo_set_source(cairo_, pattern);
    cairo_fill(cairo_);
    cairo_pattern_destroy(pattern);
}

// The line lies half inside and half outside the shape, and its width grows with the scale of the
// current drawing.
void Canvas::stroke(const Shape& shape, Color color, double width) {
    shape.trace(cairo_);
    setColor(cairo_, color);
    cairo_set_line_width(cairo_, width);
    cairo_stroke(cairo_);
}

void Canvas::glow(Point center, double radius, Color color) {
    cairo_pattern_t* pattern = cairo_pattern_create_radial(center.x, center.y, 0, center.x, center.y, radius);
    // A falling curve instead of a straight line: no visible edge.
    for (const double at : {0.0, 0.25, 0.5, 0.75, 1.0}) {
        // The curve is flat at both ends: 1 in the centre, 0.84, 0.5 and 0.16 on the way, 0 at the
        // rim. Cairo draws straight lines between these five stops.
        const double strength = color.alpha * (1 - at) * (1 - at) * (1 + 2 * at);
        cairo_pattern_add_color_stop_rgba(pattern, at, color.red, color.green, color.blue, strength);
    }
    circle(center, radius).trace(cairo_);
    cairo_set_source(cairo_, pattern);
    cairo_fill(cairo_);
    cairo_pattern_destroy(pattern);
}

// Beams and gaps are equally wide: 12 rays make beams of 15 degrees, one every 30. They serve as a
// clip for one glow, so they fade outwards together.
void Canvas::rays(Point center, double radius, int count, Color color) {
    Shape beams;
    const double width = 180.0 / count;
    for (int i = 0; i < count; ++i) beams.add(sector(center, radius, 2 * width * i, 2 * width * i + width));
    inside(beams, [&] { glow(center, radius, color); });
}

// Works on surface_ and not on the current context: clips do not hold it back, and an open layer()
// or soft() is not reached.
void Canvas::grain(double strength, unsigned seed) {
    cairo_surface_flush(surface_);
    unsigned char* data = cairo_image_surface_get_data(surface_);
    const int stride = cairo_image_surface_get_stride(surface_);
    const auto noise = [seed](unsigned x, unsigned y) {
        // Scatters the position and seed into a value from -128 to 127. The unsigned numbers are
        // meant to overflow, and the same seed gives the same grain again.
        unsigned n = x * 374761393u + y * 668265263u + seed * 2246822519u;
        n = (n ^ (n >> 13)) * 1274126177u;
        return static_cast<int>((n ^ (n >> 16)) & 255) - 128;
    };
    // Fibres lie flat: the noise is three times as wide as it is high.
    for (int y = 0; y < height_ * samples_; ++y) {
        for (int x = 0; x < width_ * samples_; ++x) {
            unsigned char* pixel = data + y * stride + x * 4;
            if (pixel[3] == 0) continue;
            // Counted in points, so all samples of a point get the same speck. Noise for single
            // samples would mostly vanish when they are averaged.
            const unsigned column = x / samples_, row = y / samples_;
            // The mean of a fine, a wider and a coarse noise. The added numbers shift the rows, so
            // that the three do not repeat each other.
            const double speck =
                (noise(column, row) + noise(column / 3, row + 7777) + noise(column / 9, row / 3 + 99)) / 3.0;
            // Scaled by alpha because the colours are premultiplied: a speck of 60 at strength 0.1
            // adds 6 to an opaque pixel and 3 to a half clear one.
            const double change = speck * strength * pixel[3] / 255;
            for (int i = 0; i < 3; ++i) {
                // A premultiplied channel may not exceed its alpha, so that is the upper limit and
                // not 255.
                pixel[i] = static_cast<unsigned char>(std::clamp(pixel[i] + change, 0.0, double(pixel[3])));
            }
        }
    }
    cairo_surface_mark_dirty(surface_);
}

void Canvas::darken(double part) {
    cairo_save(cairo_);
    // Paints only where something is already and leaves alpha alone, so the clear surroundings
    // stay clear. The operator goes back with cairo_restore, or later drawing would be confined in
    // the same way.
    cairo_set_operator(cairo_, CAIRO_OPERATOR_ATOP);
    setColor(cairo_, ink.faded(part));
    cairo_paint(cairo_);
    cairo_restore(cairo_);
}

void Canvas::drainColor() {
    cairo_surface_flush(surface_);
    unsigned char* pixel = cairo_image_surface_get_data(surface_);
    // Goes through the surface as one block without the stride, which works because rows of
    // four-byte pixels have no padding.
    for (int count = width_ * height_ * samples_ * samples_; count > 0; --count, pixel += 4) {
        // Weights for blue, green and red that add up to 100, so the tone cannot exceed alpha.
        // Blue 200, green 100 and red 50 give 96.
        const int tone = (11 * pixel[0] + 59 * pixel[1] + 30 * pixel[2]) / 100;
        pixel[0] = pixel[1] = pixel[2] = static_cast<unsigned char>(tone);
    }
    cairo_surface_mark_dirty(surface_);
}

// Clips nest: inside another call the two shapes are intersected. A clip can only shrink, so
// restoring the state is the way to get rid of it.
void Canvas::inside(const Shape& shape, const std::function<void()>& draw) {
    cairo_save(cairo_);
    shape.trace(cairo_);
    cairo_clip(cairo_);
    draw();
    cairo_restore(cairo_);
}

// The last transformation applies first: points are scaled, then turned, then moved. The origin is
// therefore in the outer space and not scaled. Angles run clockwise, as y points down.
void Canvas::at(Point origin, double scale, double degrees, const std::function<void()>& draw) {
    cairo_save(cairo_);
    cairo_translate(cairo_, origin.x, origin.y);
    cairo_rotate(cairo_, degrees * std::numbers::pi / 180);
    cairo_scale(cairo_, scale, scale);
    draw();
    cairo_restore(cairo_);
}

void Canvas::mirrored(double aboutX, const std::function<void()>& draw) {
    cairo_save(cairo_);
    // Sends x to 2 * aboutX - x: about 50, 30 becomes 70 and 50 stays.
    cairo_translate(cairo_, 2 * aboutX, 0);
    cairo_scale(cairo_, -1, 1);
    draw();
    cairo_restore(cairo_);
}

// Gives the drawing a space of 0 to 100 both ways, whatever the box. In one of 200 by 50 the
// scales are 2 and 0.5, so circles and line widths are stretched too.
void Canvas::in(const Box& box, const std::function<void()>& draw) {
    cairo_save(cairo_);
    cairo_translate(cairo_, box.x, box.y);
    cairo_scale(cairo_, box.width / 100, box.height / 100);
    draw();
    cairo_restore(cairo_);
}

// Makes everything drawn inside fade as one picture. With a faded colour on each shape instead,
// overlaps would show through.
void Canvas::layer(double alpha, const std::function<void()>& draw) {
    cairo_push_group(cairo_);
    draw();
    cairo_pop_group_to_source(cairo_);
    cairo_paint_with_alpha(cairo_, alpha);
}

// Draws into a small surface of its own, smooths it and lays it back enlarged. cairo_ points to
// that surface meanwhile, so the usual calls work inside the function.
void Canvas::soft(double edge, Blend blend, double alpha, const std::function<void()>& draw) {
    // Three smoothings spread an edge over three pixels; what lies beside the picture shines into it.
    const double cell = std::max(edge / 3, 1.0);
    // Twice the reach of the three smoothings, so the border of the small surface does not show in
    // the picture.
    constexpr int margin = 6;
    // A width of 200 points and an edge of 12 make cells of 4 points: 50 of them and 12 for the
    // margins.
    const int width = static_cast<int>(width_ / cell) + 2 * margin,
              height = static_cast<int>(height_ / cell) + 2 * margin;
    cairo_surface_t* layer = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* whole = cairo_;
    cairo_ = cairo_create(layer);
    // A new context starts with cairo's defaults, so the settings of the constructor are repeated.
    // The clip of the outer drawing is missing too and takes effect only when the layer is laid
    // on.
    cairo_set_line_join(cairo_, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(cairo_, CAIRO_LINE_CAP_ROUND);
    cairo_matrix_t place, shrink;
    cairo_get_matrix(whole, &place);
    // From samples of the canvas to pixels of the layer. With 4 samples and cells of 4 points,
    // sample 160 falls on 160 / 16 + 6 = 16.
    cairo_matrix_init(&shrink, 1 / (cell * samples_), 0, 0, 1 / (cell * samples_), margin, margin);
    // The caller's own transformation comes first and the shrinking after it, so coordinates
    // inside mean the same as outside.
    cairo_matrix_multiply(&place, &place, &shrink);
    cairo_set_matrix(cairo_, &place);
    draw();
    cairo_destroy(cairo_);
    // Back to the outer context before anything is laid on.
    cairo_ = whole;
    smooth(layer);

    const auto layOn = [&](cairo_t* cairo) {
        cairo_identity_matrix(cairo);
        cairo_set_source_surface(cairo, layer, 0, 0);
        // A pattern's matrix leads from the drawing to the pattern, so the matrix that shrank the
        // drawing now enlarges the layer by the same measure, margins included.
        cairo_pattern_set_matrix(cairo_get_source(cairo), &shrink);
        cairo_paint_with_alpha(cairo, alpha);
    };
    cairo_save(cairo_);
    if (blend == Blend::Over) {
        layOn(cairo_);
    } else {
        // Inside layer() this is the group being drawn and not surface_, so the blend sees what is
        // really underneath.
        cairo_surface_t* ground = cairo_get_group_target(cairo_);
        cairo_surface_flush(ground);
        const Pixels below(ground);
        cairo_surface_t* mixed = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, below.width, below.height);
        double shiftX, shiftY;
        // A group may cover just a part of the canvas and is shifted by this offset. With the same
        // shift, equal pixels of both surfaces mean the same place, as blendInto() expects.
        cairo_surface_get_device_offset(ground, &shiftX, &shiftY);
        cairo_surface_set_device_offset(mixed, shiftX, shiftY);
        cairo_t* mixing = cairo_create(mixed);
        layOn(mixing);
        cairo_destroy(mixing);
        cairo_surface_flush(mixed);
        blendInto(Pixels(mixed), below, blend);
        cairo_surface_mark_dirty(mixed);
        cairo_identity_matrix(cairo_);
        // Colours the ground where it exists and leaves its alpha unchanged.
        cairo_set_operator(cairo_, CAIRO_OPERATOR_ATOP);
        cairo_set_source_surface(cairo_, mixed, 0, 0);
        cairo_paint(cairo_);
        cairo_surface_destroy(mixed);
    }
    cairo_restore(cairo_);
    cairo_surface_destroy(layer);
}

// Looks at the picture with two pixels per point and asks how much would be lost with one. Needs
// an even number of samples.
bool Canvas::isSoft() const {
    cairo_surface_t* picture = finished(2);
    const unsigned char* data = cairo_image_surface_get_data(picture);
    const int stride = cairo_image_surface_get_stride(picture);
    // Points whose pixels differ so much that it is seen.
    int sharp = 0;
    for (int y = 0; y < height_; ++y) {
        for (int x = 0; x < width_; ++x) {
            // The four pixels of one point: two in this row and two below.
            const unsigned char *upper = data + 2 * y * stride + 8 * x, *lower = upper + stride;
            const auto differs = [&](int i) {
                const auto [least, most] = std::minmax({upper[i], upper[i + 4], lower[i], lower[i + 4]});
                // Alpha counts like the colours, so a hard edge against clear ground is found as
                // well.
                return most - least > 24;
            };
            sharp += differs(0) || differs(1) || differs(2) || differs(3);
        }
    }
    cairo_surface_destroy(picture);
    // Soft means that under half a percent of the points are sharp: fewer than 100 in a picture of
    // 200 by 100.
    return sharp < 0.005 * width_ * height_;
}

// The caller owns the result and must destroy it. pixelsPerPoint must divide samples_: with four
// samples and two pixels per point, each pixel is the mean of 2 by 2 samples.
cairo_surface_t* Canvas::finished(int pixelsPerPoint) const {
    cairo_surface_flush(surface_);
    const int width = width_ * pixelsPerPoint, height = height_ * pixelsPerPoint, samples = samples_ / pixelsPerPoint;
    cairo_surface_t* picture = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    const unsigned char* from = cairo_image_surface_get_data(surface_);
    unsigned char* to = cairo_image_surface_get_data(picture);
    const int fromStride = cairo_image_surface_get_stride(surface_), toStride = cairo_image_surface_get_stride(picture);
    const int count = samples * samples;
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            int sums[4] = {};
            for (int k = 0; k < count; ++k) {
                // k runs through the square of samples row by row.
                const unsigned char* pixel =
                    from + (y * samples + k / samples) * fromStride + (x * samples + k % samples) * 4;
                for (int i = 0; i < 4; ++i) sums[i] += pixel[i];
            }
            for (int i = 0; i < 4; ++i) {
                // Half the count is added to round: 255, 255, 0, 0 give 512 / 4 = 128. The bytes
                // are premultiplied, so clear samples do not tint the mean.
                to[y * toStride + x * 4 + i] = static_cast<unsigned char>((sums[i] + count / 2) / count);
            }
        }
    }
    cairo_surface_mark_dirty(picture);
    return picture;
}

void Canvas::save(const std::string& file, int pixelsPerPoint) const {
    std::filesystem::create_directories(std::filesystem::path(file).parent_path());
    cairo_surface_t* picture = finished(pixelsPerPoint);
    // JPEG has no alpha, so ink is painted behind the picture first. Any other ending is written
    // as PNG.
    if (file.ends_with(".jpg")) {
        cairo_t* cairo = cairo_create(picture);
        cairo_set_operator(cairo, CAIRO_OPERATOR_DEST_OVER);
        setColor(cairo, ink);
        cairo_paint(cairo);
        cairo_destroy(cairo);
        cairo_surface_flush(picture);
        writeJpeg(picture, pixelsPerPoint, file);
    } else {
        writePng(picture, pixelsPerPoint, file);
    }
    cairo_surface_destroy(picture);
}

// Takes a flushed picture and leaves it to the caller to destroy.
void writePng(cairo_surface_t* picture, int pixelsPerPoint, const std::string& file) {
    const Pixels from(picture);
    std::vector<png_byte> pixels;
    // One pixel that is not fully opaque is enough to keep the alpha channel in the file.
    bool isOpaque = true;
    for (int y = 0; y < from.height; ++y) {
        for (int x = 0; x < from.width; ++x) {
            const unsigned char* pixel = from.at(x, y);
            const int alpha = pixel[3];
            isOpaque = isOpaque && alpha == 255;
            // Reads red first, and divides by alpha because PNG stores plain colours: 64 at alpha
            // 128 becomes 128. Clear pixels become black instead of dividing by zero.
            for (const int channel : {2, 1, 0})
                pixels.push_back(static_cast<png_byte>(alpha ? (pixel[channel] * 255 + alpha / 2) / alpha : 0));
            pixels.push_back(pixel[3]);
        }
    }

    std::string png;
    png_struct* encoder = png_create_write_struct(PNG_LIBPNG_VER_STRING, nullptr, nullptr, nullptr);
    png_info* header = png_create_info_struct(encoder);
    // Collects the file in memory, so that it is written in one go at the end.
    const auto append = [](png_struct* writer, png_byte* data, std::size_t length) {
        static_cast<std::string*>(png_get_io_ptr(writer))->append(reinterpret_cast<const char*>(data), length);
    };
    png_set_write_fn(encoder, &png, append, nullptr);
    png_set_IHDR(encoder, header, static_cast<png_uint_32>(from.width), static_cast<png_uint_32>(from.height), 8,
                 isOpaque ? PNG_COLOR_TYPE_RGB : PNG_COLOR_TYPE_RGB_ALPHA, PNG_INTERLACE_NONE,
                 PNG_COMPRESSION_TYPE_DEFAULT, PNG_FILTER_TYPE_DEFAULT);
    constexpr double inchesPerMetre = 1 / 0.0254;
    // PNG counts pixels per metre: 144 per inch become 5669.
    const auto perMetre = static_cast<png_uint_32>(std::lround(pixelsPerPoint * pointsPerInch * inchesPerMetre));
    png_set_pHYs(encoder, header, perMetre, perMetre, PNG_RESOLUTION_METER);
    // With these two alone files are as small, and the game unpacks them far faster.
    png_set_filter(encoder, PNG_FILTER_TYPE_BASE, PNG_FILTER_SUB | PNG_FILTER_UP);
    png_write_info(encoder, header);
    // The rows keep four bytes per pixel; for an opaque picture the encoder drops the fourth. This
    // must come after the header is written.
    if (isOpaque) png_set_filler(encoder, 0, PNG_FILLER_AFTER);
    for (int y = 0; y < from.height; ++y) png_write_row(encoder, &pixels[std::size_t{4} * from.width * y]);
    png_write_end(encoder, header);
    png_destroy_write_struct(&encoder, &header);
    if (!writeFile(file, png)) throw std::runtime_error("cannot write " + file);
}

void letter(Canvas& canvas, std::string_view text, Point center, double height, Color color, Finish finish) {
    const Shape word = lettering(text, center, height);
    // Letters that are not Chinese are thickened by a stroke of 6 % of their height in their own
    // colour.
    const double weight = isChinese(text) ? 0 : height * 0.06;
    const auto draw = [&](const Shape& shape, Color tone, double width) {
        canvas.stroke(shape, tone, width);
        canvas.fill(shape, tone);
    };
    if (finish.shade == 0) {
        // Wider by two lines, of which one shows on each side once the word is drawn over it.
        draw(word, ink, weight + 2 * canvas.line);
        return draw(word, color, weight);
    }
    // Struck like a coin: a face in two tones with a light upper edge, on its own thickness.
    const double thickness = height * 0.06;
    // At a height of 100 the face lies 3 above the place and the foot 3 below, so the pair stays
    // centred.
    const Shape face = word.moved(0, -thickness / 2), foot = word.moved(0, thickness / 2);
    // Both outlines come first; drawn later, that of the foot would cut across the face.
    for (const Shape& part : {face, foot}) draw(part, ink, weight + 2 * canvas.line);
    draw(foot, mix(shade(color), leather, 0.6), weight);
    draw(face, light(color), weight);
    // Two percent lower than the light face beneath it, which leaves the light edge on top.
    const Shape metal = face.moved(0, height * 0.02);
    draw(metal, color, weight);
    Color lower = color;
    // Red stays as it is, so the lower tone gets warmer and not just darker.
    lower.green *= 0.87;
    lower.blue *= 0.58;
    const Box box = word.box();
    // Starts a little below the centre and is wider by the stroke on both sides, so the thickened
    // letters are not cut off.
    canvas.inside(rect(box.x - weight, center.y + height * 0.04, box.width + 2 * weight, height),
                  [&] { draw(metal, lower, weight); });
}

// Returns itself so that calls can be chained. Later pieces lie on top of earlier ones.
Cutout& Cutout::add(const Shape& shape, Color color, Finish finish) {
    pieces_.push_back({shape, color, finish});
    return *this;
}

void Cutout::draw(Canvas& canvas) const {
    // All outlines come before all pieces, so pieces that touch cover the lines between them and
    // the figure gets one common contour. Half of each stroke lies outside, which is one line.
    for (const Piece& piece : pieces_) canvas.stroke(piece.shape, ink, 2 * canvas.line);
    for (const Piece& piece : pieces_) canvas.cut(piece.shape, piece.color, piece.finish);
}

}  // namespace art

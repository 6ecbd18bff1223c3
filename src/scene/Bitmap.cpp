/*
 * Turns PNG and JPEG files, or pixels in memory, into RGBA bitmaps with colours multiplied by
 * alpha. Bitmap::read picks the decoder, which writes inside the border by way of rowOf and
 * strideOf and makes the picture smaller where the limits ask for it. The order matters:
 * multiplying comes before halving, and fillBorder comes last because it copies finished pixels. A
 * file that cannot be used gives a bitmap without pixels.
 */
#include "scene/Bitmap.h"

#include <png.h>
#include <turbojpeg.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <memory>
#include <string_view>

#include "platform/Files.h"
#include "scene/Geometry.h"

namespace {

// False when nothing shines through anywhere.
bool multiplyByAlpha(std::uint8_t* pixels, std::size_t count) {
    bool isClear = false;
    for (std::uint8_t* pixel = pixels; pixel != pixels + 4 * count; pixel += 4) {
        const int alpha = pixel[3];
        if (alpha == 255) continue;
        isClear = true;
        // Most of a sheet is empty.
        constexpr std::uint8_t nothing[4] = {};
        if (std::memcmp(pixel, nothing, sizeof nothing) == 0) continue;
        for (int channel = 0; channel < 3; ++channel) pixel[channel] = Color::part(pixel[channel], alpha);
    }
    return isClear;
}

// A point is a 72nd of an inch: the resolution of a file tells how many pixels it has.
int pixelsPerPointOf(std::string_view file) {
    // Reads a number whose highest byte comes first, as both formats store it.
    const auto number = [&](std::size_t at, std::size_t length) {
        int value = 0;
        for (const char byte : file.substr(at, length)) value = value << 8 | static_cast<unsigned char>(byte);
        return value;
    };
    constexpr double pointsPerInch = 72, inchesPerMetre = 1 / 0.0254;
    double density = 1;
    // A PNG gives pixels per metre: 5669 is 144 an inch, hence 2 a point. A JPEG counts only when
    // byte 13 says that its density is per inch. Without either the density stays 1.
    if (const std::size_t png = file.substr(0, 100).find("pHYs"); png != std::string_view::npos)
        density = number(png + 4, 4) / inchesPerMetre / pointsPerInch;
    else if (file.size() > 16 && file.substr(6, 4) == "JFIF" && file[13] == 1)
        density = number(14, 2) / pointsPerInch;
    // No decoder of JPEGs makes them smaller than an eighth.
    return static_cast<int>(std::lround(std::clamp(density, 1.0, 8.0)));
}

// Its pixels are not set yet. Empty when it is larger than anything that can be shown.
Bitmap blank(int width, int height) {
    // One gibibyte, border included: 16384 by 16384 pixels just fit. Beyond it the size is set but
    // pixels stays null, which callers test with isEmpty.
    constexpr std::size_t most = 1 << 30;
    Bitmap made{width, height};
    if (made.bytes() <= most) made.pixels = std::make_unique_for_overwrite<std::uint8_t[]>(made.bytes());
    return made;
}

int strideOf(const Bitmap& picture) { return 4 * (picture.width + 2 * picture.edge()); }

// Inside the border.
std::uint8_t* rowOf(const Bitmap& picture, int y) {
    // Skips the border rows above and the border pixel at the left: for a picture 100 wide the
    // stride is 408 bytes and row 0 starts at byte 412.
    const int edge = picture.edge();
    return picture.pixels.get() + static_cast<std::size_t>(y + edge) * strideOf(picture) + 4 * edge;
}

void multiplyByAlpha(Bitmap& picture) {
    picture.isOpaque = true;
    for (int y = 0; y < picture.height; ++y) {
        if (multiplyByAlpha(rowOf(picture, y), picture.width)) picture.isOpaque = false;
    }
}

void fillBorder(Bitmap& picture) {
    if (picture.isEmpty() || picture.edge() == 0) return;
    const int stride = strideOf(picture);
    for (int y = 0; y < picture.height; ++y) {
        std::uint8_t *first = rowOf(picture, y), *end = first + 4 * picture.width;
        std::memcpy(first - 4, first, 4);
        std::memcpy(end, end - 4, 4);
    }
    // Whole rows are copied with the side pixels set above, which fills the corners too; so the
    // sides have to come first.
    std::uint8_t *top = rowOf(picture, 0) - 4, *bottom = rowOf(picture, picture.height - 1) - 4;
    std::memcpy(top - stride, top, stride);
    std::memcpy(bottom + stride, bottom, stride);
}

bool isTooFine(int width, int height, int pixelsPerPoint, Bitmap::Limits limits) {
    // A picture with one pixel a point is never made smaller, however large, and a side of 1 is
    // not halved to nothing.
    return pixelsPerPoint > 1 && std::min(width, height) > 1 &&
           (pixelsPerPoint > limits.pixelsPerPoint || std::max(width, height) > limits.side);
}

// Each two by two pixels become one.
Bitmap halved(const Bitmap& picture) {
    // An odd last row or column is dropped. The result may gain a border that its source lacks, as
    // when 1000 wide becomes 500, so each picture needs its own row addresses.
    Bitmap made = blank(picture.width / 2, picture.height / 2);
    made.pixelsPerPoint = picture.pixelsPerPoint / 2;
    made.isOpaque = picture.isOpaque;
    const int stride = strideOf(picture);
    for (int y = 0; y < made.height; ++y) {
        const std::uint8_t* from = rowOf(picture, 2 * y);
        std::uint8_t* to = rowOf(made, y);
        for (int x = 0; x < made.width; ++x, from += 8) {
            // Adding 2 rounds to the nearest: a sum of 102 gives 26, and four times 255 stays 255,
            // so an opaque picture remains opaque.
            for (int i = 0; i < 4; ++i, ++to)
                *to = static_cast<std::uint8_t>((from[i] + from[i + 4] + from[i + stride] + from[i + stride + 4] + 2) /
                                                4);
        }
    }
    return made;
}

Bitmap readPng(std::string_view file, Bitmap::Limits limits) {
    png_image decoder{};
    decoder.version = PNG_IMAGE_VERSION;
    const std::unique_ptr<png_image, void (*)(png_image*)> freed(&decoder, png_image_free);
    if (!png_image_begin_read_from_memory(&decoder, file.data(), file.size())) return {};
    decoder.format = PNG_FORMAT_RGBA;
    // Without it the finest ones would come out too bright.
    decoder.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    Bitmap picture = blank(static_cast<int>(decoder.width), static_cast<int>(decoder.height));
    if (picture.isEmpty() || !png_image_finish_read(&decoder, nullptr, rowOf(picture, 0), strideOf(picture), nullptr))
        return {};
    // Before any halving, so that the hidden colour of clear pixels does not bleed into the
    // average.
    multiplyByAlpha(picture);
    picture.pixelsPerPoint = pixelsPerPointOf(file);
    while (isTooFine(picture.width, picture.height, picture.pixelsPerPoint, limits)) picture = halved(picture);
    return picture;
}

Bitmap readJpeg(std::string_view file, Bitmap::Limits limits) {
    const std::unique_ptr<void, int (*)(tjhandle)> decoder(tjInitDecompress(), tjDestroy);
    const auto* bytes = reinterpret_cast<const unsigned char*>(file.data());
    int width = 0, height = 0, sampling = 0, space = 0;
    if (tjDecompressHeader3(decoder.get(), bytes, file.size(), &width, &height, &sampling, &space) != 0) return {};
    // The decoder itself makes it smaller, which saves most of its work.
    tjscalingfactor part{1, 1};
    // Density is at most 8, so the loop stops at an eighth at the latest: 8, 4, 2, 1 pixels a
    // point for the divisors 1, 2, 4, 8.
    const int density = pixelsPerPointOf(file);
    while (isTooFine(TJSCALED(width, part), TJSCALED(height, part), density / part.denom, limits)) part.denom *= 2;
    Bitmap picture = blank(TJSCALED(width, part), TJSCALED(height, part));
    if (picture.isEmpty() || tjDecompress2(decoder.get(), bytes, file.size(), rowOf(picture, 0), picture.width,
                                           strideOf(picture), picture.height, TJPF_RGBA, 0) != 0)
        return {};
    picture.pixelsPerPoint = density / part.denom;
    // A JPEG has no alpha and the decoder fills in 255, so there is nothing to multiply.
    picture.isOpaque = true;
    return picture;
}

}  // namespace

Bitmap Bitmap::of(int width, int height, const std::uint8_t* pixels) {
    Bitmap made = blank(width, height);
    for (int y = 0; y < height; ++y)
        std::memcpy(rowOf(made, y), pixels + static_cast<std::size_t>(y) * width * 4,
                    static_cast<std::size_t>(width) * 4);
    multiplyByAlpha(made);
    fillBorder(made);
    return made;
}

Bitmap Bitmap::read(const std::string& file, Limits limits) {
    const auto content = files.read(file);
    if (!content) return {};
    // What does not start like a PNG is tried as a JPEG, and comes out empty if its header cannot
    // be read.
    Bitmap made = content->starts_with("\x89PNG") ? readPng(*content, limits) : readJpeg(*content, limits);
    // More than the graphics card can hold.
    if (std::max(made.width, made.height) > limits.side) return {};
    fillBorder(made);
    return made;
}

#include "scene/Bitmap.h"

#include <SDL_image.h>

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

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// A point is a 72nd of an inch: the resolution of a file tells how many pixels it has.
int pixelsPerPointOf(std::string_view file) {
    const auto number = [&](std::size_t at, std::size_t length) {
        int value = 0;
        for (const char byte : file.substr(at, length)) value = value << 8 | static_cast<unsigned char>(byte);
        return value;
    };
    constexpr double pointsPerInch = 72, inchesPerMetre = 1 / 0.0254;
    double density = 1;
    if (const std::size_t png = file.substr(0, 100).find("pHYs"); png != std::string_view::npos)
        density = number(png + 4, 4) / inchesPerMetre / pointsPerInch;
    else if (file.size() > 16 && file.substr(6, 4) == "JFIF" && file[13] == 1)
        density = number(14, 2) / pointsPerInch;
    return std::max(1, static_cast<int>(std::lround(density)));
}

// Each two by two pixels become one.
void halve(SDL_Surface& picture) {
    auto* to = static_cast<std::uint8_t*>(picture.pixels);
    const int stride = 4 * picture.w;
    picture.w /= 2;
    picture.h /= 2;
    for (int y = 0; y < picture.h; ++y) {
        const std::uint8_t* from = static_cast<std::uint8_t*>(picture.pixels) + 2 * y * stride;
        for (int x = 0; x < picture.w; ++x, from += 8) {
            for (int i = 0; i < 4; ++i, ++to)
                *to = static_cast<std::uint8_t>((from[i] + from[i + 4] + from[i + stride] + from[i + stride + 4] + 2) /
                                                4);
        }
    }
}

// With its border, if it needs one.
Bitmap framed(int width, int height, const std::uint8_t* pixels) {
    Bitmap made{width, height};
    const int edge = made.sharesPage() ? Bitmap::border : 0, wide = width + 2 * edge, high = height + 2 * edge;
    made.pixels.resize(static_cast<std::size_t>(wide) * high * 4);
    for (int row = 0; row < high; ++row) {
        const std::uint8_t* from = pixels + static_cast<std::size_t>(std::clamp(row - edge, 0, height - 1)) * width * 4;
        std::uint8_t* to = made.pixels.data() + static_cast<std::size_t>(row) * wide * 4;
        std::memcpy(to, from, 4);
        std::memcpy(to + 4 * edge, from, static_cast<std::size_t>(width) * 4);
        std::memcpy(to + 4 * (wide - 1), from + 4 * (width - 1), 4);
    }
    return made;
}

}  // namespace

Bitmap Bitmap::of(int width, int height, const std::uint8_t* pixels) {
    Bitmap made = framed(width, height, pixels);
    made.isOpaque = !multiplyByAlpha(made.pixels.data(), made.pixels.size() / 4);
    return made;
}

Bitmap Bitmap::read(const std::string& file, Limits limits) {
    // The library looks for its decoders only once, which must not happen on two threads at a time.
    static const int decoders = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    (void)decoders;
    const auto content = files.read(file);
    if (!content) return {};
    Surface surface(IMG_Load_RW(SDL_RWFromConstMem(content->data(), static_cast<int>(content->size())), 1));
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface || surface->w <= 0 || surface->h <= 0) return {};
    auto* pixels = static_cast<std::uint8_t*>(surface->pixels);
    const bool isOpaque = !multiplyByAlpha(pixels, static_cast<std::size_t>(surface->w) * surface->h);
    int density = pixelsPerPointOf(*content);
    for (; density > 1 && (density > limits.pixelsPerPoint || std::max(surface->w, surface->h) > limits.side);
         density /= 2)
        halve(*surface);
    Bitmap made = framed(surface->w, surface->h, pixels);
    made.pixelsPerPoint = density;
    made.isOpaque = isOpaque;
    return made;
}

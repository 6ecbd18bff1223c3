#include "scene/Bitmap.h"

#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "platform/Files.h"
#include "scene/Geometry.h"

namespace {

void multiplyByAlpha(std::uint8_t* pixels, std::size_t count) {
    for (std::uint8_t* pixel = pixels; pixel != pixels + 4 * count; pixel += 4) {
        const int alpha = pixel[3];
        if (alpha == 255) continue;
        for (int channel = 0; channel < 3; ++channel) pixel[channel] = Color::part(pixel[channel], alpha);
    }
}

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

}  // namespace

Bitmap Bitmap::of(int width, int height, const std::uint8_t* pixels) {
    Bitmap made{width, height, {}};
    const int edge = made.sharesPage() ? border : 0, wide = width + 2 * edge, high = height + 2 * edge;
    made.pixels.resize(static_cast<std::size_t>(wide) * high * 4);
    for (int row = 0; row < high; ++row) {
        const std::uint8_t* from = pixels + static_cast<std::size_t>(std::clamp(row - edge, 0, height - 1)) * width * 4;
        std::uint8_t* to = made.pixels.data() + static_cast<std::size_t>(row) * wide * 4;
        std::memcpy(to, from, 4);
        std::memcpy(to + 4 * edge, from, static_cast<std::size_t>(width) * 4);
        std::memcpy(to + 4 * (wide - 1), from + 4 * (width - 1), 4);
    }
    multiplyByAlpha(made.pixels.data(), static_cast<std::size_t>(wide) * high);
    return made;
}

Bitmap Bitmap::read(const std::string& file) {
    // The library looks for its decoders only once, which must not happen on two threads at a time.
    static const int decoders = IMG_Init(IMG_INIT_PNG | IMG_INIT_JPG);
    (void)decoders;
    const auto content = files.read(file);
    if (!content) return {};
    Surface surface(IMG_Load_RW(SDL_RWFromConstMem(content->data(), static_cast<int>(content->size())), 1));
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface || surface->w <= 0 || surface->h <= 0) return {};
    return of(surface->w, surface->h, static_cast<const std::uint8_t*>(surface->pixels));
}

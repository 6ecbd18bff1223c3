#include "scene/Texture.h"

#include <SDL_image.h>

#include <cstring>
#include <future>
#include <map>
#include <string>
#include <vector>

#include "core/Log.h"
#include "platform/Files.h"
#include "scene/Glyphs.h"
#include "scene/Gpu.h"
#include "scene/TexturePage.h"

namespace {

constexpr int sharedPageSize = 2048;
// Larger pictures (backgrounds, skies) get a page of their own.
constexpr int largestShared = 640;
// Repeats the edge of a picture around it, so that its neighbour never shines through.
constexpr int border = 1;

using Pixels = std::vector<std::uint8_t>;

std::vector<std::weak_ptr<TexturePage>>& sharedPages() {
    static std::vector<std::weak_ptr<TexturePage>> pages;
    return pages;
}

// Files by name; an empty entry stands for a missing one, which is reported only once.
std::map<std::string, std::shared_ptr<Texture>, std::less<>>& loadedFiles() {
    static std::map<std::string, std::shared_ptr<Texture>, std::less<>> loaded;
    return loaded;
}

bool isLost(const TexturePage& page) { return page.id == 0 && gpu::isReady(); }

void multiplyByAlpha(std::uint8_t* pixels, std::size_t count) {
    for (std::uint8_t* pixel = pixels; pixel != pixels + 4 * count; pixel += 4) {
        const int alpha = pixel[3];
        if (alpha == 255) continue;
        for (int channel = 0; channel < 3; ++channel) pixel[channel] = Color::part(pixel[channel], alpha);
    }
}

Pixels withBorder(const std::uint8_t* pixels, int width, int height) {
    const int wide = width + 2 * border, high = height + 2 * border;
    Pixels framed(static_cast<std::size_t>(wide) * high * 4);
    for (int row = 0; row < high; ++row) {
        const std::uint8_t* from =
            pixels + static_cast<std::size_t>(std::clamp(row - border, 0, height - 1)) * width * 4;
        std::uint8_t* to = framed.data() + static_cast<std::size_t>(row) * wide * 4;
        std::memcpy(to, from, 4);
        std::memcpy(to + 4, from, static_cast<std::size_t>(width) * 4);
        std::memcpy(to + 4 * (width + border), from + 4 * (width - 1), 4);
    }
    return framed;
}

std::shared_ptr<Texture> onSharedPage(int width, int height, const std::uint8_t* pixels) {
    const int wide = width + 2 * border, high = height + 2 * border;
    auto& pages = sharedPages();
    std::shared_ptr<TexturePage> page;
    std::optional<ShelfPacker::Place> place;
    for (const auto& known : pages) {
        page = known.lock();
        if (page && !isLost(*page)) place = page->packer->insert(wide, high);
        if (place) break;
    }
    if (!place) {
        std::erase_if(pages, [](const auto& known) { return known.expired(); });
        page = std::make_shared<TexturePage>(sharedPageSize, sharedPageSize, true);
        pages.push_back(page);
        place = page->packer->insert(wide, high);
    }
    gpu::fillTexture(page->id, place->x, place->y, wide, high, withBorder(pixels, width, height).data());
    return std::make_shared<Texture>(page, place->x + border, place->y + border, width, height);
}

std::shared_ptr<Texture> onOwnPage(int width, int height, const std::uint8_t* pixels) {
    return std::make_shared<Texture>(std::make_shared<TexturePage>(width, height, false, pixels), 0, 0, width, height);
}

std::shared_ptr<Texture> fromMultiplied(int width, int height, const std::uint8_t* pixels) {
    const bool isShared = width <= largestShared && height <= largestShared;
    return isShared ? onSharedPage(width, height, pixels) : onOwnPage(width, height, pixels);
}

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

// Colours multiplied by alpha. Runs on any thread.
Surface unpack(const std::string& file) {
    Surface surface(IMG_Load_RW(SDL_RWFromConstMem(file.data(), static_cast<int>(file.size())), 1));
    if (surface && surface->format->format != SDL_PIXELFORMAT_RGBA32)
        surface.reset(SDL_ConvertSurfaceFormat(surface.get(), SDL_PIXELFORMAT_RGBA32, 0));
    if (!surface || surface->w <= 0 || surface->h <= 0) return nullptr;
    multiplyByAlpha(static_cast<std::uint8_t*>(surface->pixels), static_cast<std::size_t>(surface->w) * surface->h);
    return surface;
}

std::map<std::string, std::future<Surface>, std::less<>>& unpackedAhead() {
    static std::map<std::string, std::future<Surface>, std::less<>> surfaces;
    return surfaces;
}

}  // namespace

TexturePage::TexturePage(int pageWidth, int pageHeight, bool isShared, const std::uint8_t* pixels)
    : width(pageWidth), height(pageHeight), id(gpu::createTexture(pageWidth, pageHeight, pixels)) {
    if (isShared) packer.emplace(pageWidth, pageHeight);
}

TexturePage::~TexturePage() { gpu::deleteTexture(id); }

Texture::Texture(std::shared_ptr<TexturePage> page, int x, int y, int width, int height)
    : page_(std::move(page)), x_(x), y_(y), width_(width), height_(height) {}

Texture::~Texture() {
    if (page_->packer) page_->packer->release({x_ - border, y_ - border});
}

unsigned Texture::pageId() const { return page_->id; }

bool Texture::isLost() const { return ::isLost(*page_); }

std::shared_ptr<Texture> Texture::asTarget(int width, int height) { return onOwnPage(width, height, nullptr); }

std::shared_ptr<Texture> Texture::fromPixels(int width, int height, const std::uint8_t* pixels) {
    const std::size_t count = static_cast<std::size_t>(width) * height;
    Pixels multiplied(pixels, pixels + 4 * count);
    multiplyByAlpha(multiplied.data(), count);
    return fromMultiplied(width, height, multiplied.data());
}

std::shared_ptr<Texture> Texture::fromCoverage(int width, int height, const std::uint8_t* coverage) {
    Pixels pixels(static_cast<std::size_t>(width) * height * 4);
    for (std::size_t i = 0; i < pixels.size(); ++i) pixels[i] = coverage[i / 4];
    return fromMultiplied(width, height, pixels.data());
}

std::shared_ptr<Texture> Texture::load(std::string_view file) {
    auto& loaded = loadedFiles();
    if (const auto known = loaded.find(file); known != loaded.end()) {
        if (!known->second || !known->second->isLost()) return known->second;
    }
    auto& ahead = unpackedAhead();
    const auto early = ahead.find(file);
    Surface surface = early == ahead.end() ? nullptr : early->second.get();
    if (early != ahead.end()) ahead.erase(early);
    if (!surface) {
        const auto content = files.read(file);
        surface = content ? unpack(*content) : nullptr;
        if (!surface) reportFault(content ? "damaged picture" : "missing picture", file);
    }
    return loaded[std::string(file)] =
               surface ? fromMultiplied(surface->w, surface->h, static_cast<std::uint8_t*>(surface->pixels)) : nullptr;
}

void Texture::loadAhead(std::string_view file) {
    if (loadedFiles().contains(file) || unpackedAhead().contains(file)) return;
    // Search paths belong to this thread, so the other one gets the full path.
    const auto read = [path = files.resolve(file).value_or("")] {
        const auto content = files.read(path);
        return content ? unpack(*content) : nullptr;
    };
    unpackedAhead().emplace(file, std::async(std::launch::async, read));
}

void dropUnusedTextures() {
    std::erase_if(loadedFiles(), [](const auto& entry) { return entry.second.use_count() <= 1; });
    dropUnusedGlyphs();
}

void forgetTextures() {
    loadedFiles().clear();
    unpackedAhead().clear();
}

Size imageSize(std::string_view file) {
    if (!files.exists(file)) return {};
    const auto texture = Texture::load(file);
    return texture ? texture->size() : Size();
}

#include "scene/Texture.h"

#include <map>
#include <string>
#include <vector>

#include "core/Log.h"
#include "platform/Background.h"
#include "platform/Files.h"
#include "scene/Bitmap.h"
#include "scene/Director.h"
#include "scene/Glyphs.h"
#include "scene/Gpu.h"
#include "scene/TexturePage.h"

namespace {

constexpr int sharedPageSize = 2048;

std::vector<std::weak_ptr<TexturePage>>& sharedPages() {
    static std::vector<std::weak_ptr<TexturePage>> pages;
    return pages;
}

// Files by name; an empty entry stands for a missing one, which is reported only once.
std::map<std::string, std::shared_ptr<Texture>, std::less<>>& loadedFiles() {
    static std::map<std::string, std::shared_ptr<Texture>, std::less<>> loaded;
    return loaded;
}

// Files that are being unpacked, until they are in the graphics memory.
std::map<std::string, Ahead<Bitmap>, std::less<>>& comingFiles() {
    static std::map<std::string, Ahead<Bitmap>, std::less<>> coming;
    return coming;
}

GlobalTimer uploading;

bool isLost(const TexturePage& page) { return page.id == 0 && gpu::isReady(); }

std::shared_ptr<Texture> onSharedPage(const Bitmap& picture) {
    constexpr int border = Bitmap::border;
    const int wide = picture.width + 2 * border, high = picture.height + 2 * border;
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
    gpu::fillTexture(page->id, place->x, place->y, wide, high, picture.pixels.data());
    return std::make_shared<Texture>(page, place->x + border, place->y + border, picture.width, picture.height);
}

std::shared_ptr<Texture> onOwnPage(int width, int height, const std::uint8_t* pixels) {
    return std::make_shared<Texture>(std::make_shared<TexturePage>(width, height, false, pixels), 0, 0, width, height);
}

std::shared_ptr<Texture> upload(const Bitmap& picture) {
    return picture.sharesPage() ? onSharedPage(picture)
                                : onOwnPage(picture.width, picture.height, picture.pixels.data());
}

// A few a frame, so that none holds the screen.
void uploadUnpacked() {
    constexpr std::size_t enoughForAFrame = 4 << 20;
    auto& coming = comingFiles();
    std::size_t bytes = 0;
    for (auto file = coming.begin(); file != coming.end() && bytes < enoughForAFrame;) {
        const auto [name, picture] = *file++;
        if (!picture.isReady()) continue;
        bytes += picture.get().pixels.size();
        Texture::load(name);
    }
    if (coming.empty()) uploading.stop();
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
    if (page_->packer) page_->packer->release({x_ - Bitmap::border, y_ - Bitmap::border});
}

unsigned Texture::pageId() const { return page_->id; }

bool Texture::isLost() const { return ::isLost(*page_); }

std::shared_ptr<Texture> Texture::asTarget(int width, int height) { return onOwnPage(width, height, nullptr); }

std::shared_ptr<Texture> Texture::fromPixels(int width, int height, const std::uint8_t* pixels) {
    return upload(Bitmap::of(width, height, pixels));
}

std::shared_ptr<Texture> Texture::fromCoverage(int width, int height, const std::uint8_t* coverage) {
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width) * height * 4, 255);
    for (std::size_t i = 3; i < pixels.size(); i += 4) pixels[i] = coverage[i / 4];
    return fromPixels(width, height, pixels.data());
}

std::shared_ptr<Texture> Texture::load(std::string_view file) {
    auto& loaded = loadedFiles();
    if (const auto known = loaded.find(file); known != loaded.end()) {
        if (!known->second || !known->second->isLost()) return known->second;
    }
    const std::string name(file);
    const auto coming = comingFiles().extract(name);
    const Bitmap picture = coming ? std::move(coming.mapped().get()) : Bitmap::read(files.resolve(name).value_or(""));
    if (picture.isEmpty()) reportFault(files.exists(name) ? "damaged picture" : "missing picture", name);
    return loaded[name] = picture.isEmpty() ? nullptr : upload(picture);
}

void Texture::loadAhead(std::string_view file) {
    if (loadedFiles().contains(file) || comingFiles().contains(file)) return;
    // Search paths belong to this thread, so the other one gets the full path.
    const auto path = files.resolve(file);
    if (!path) return;
    comingFiles().emplace(file, [path = *path] { return Bitmap::read(path); });
    if (!uploading.isRunning()) uploading = director.everyFrame([](double) { uploadUnpacked(); });
}

bool Texture::isComing(std::string_view file) { return comingFiles().contains(file); }

void dropUnusedTextures() {
    std::erase_if(loadedFiles(), [](const auto& entry) { return entry.second.use_count() <= 1; });
    dropUnusedGlyphs();
}

void forgetTextures() {
    loadedFiles().clear();
    comingFiles().clear();
}

Size imageSize(std::string_view file) {
    if (!files.exists(file)) return {};
    const auto texture = Texture::load(file);
    return texture ? texture->size() : Size();
}

/*
 * Brings pictures into the graphics memory and keeps them by file name, so that nodes showing the
 * same file share one texture. A picture either lies beside others on a shared page or has a page
 * of its own. Files wanted early are unpacked in the background and uploaded by a timer a few a
 * frame; a load takes over one that is still coming and otherwise reads the file at once. Before
 * reading, it drops unused pictures if the pages take too much memory. The tables have no lock, so
 * they must be used from one thread.
 */
#include "scene/Texture.h"

#include <map>
#include <set>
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
// Of the graphics memory, before pictures of closed screens make room for the next one.
constexpr std::size_t enoughMemory = 192 << 20;
// Before even those go that were made ready for somebody who never came.
constexpr std::size_t tooMuchMemory = 256 << 20;

// Weak, so that a page goes with the last texture lying on it.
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

// Made ready for somebody who has yet to ask for them.
std::set<std::string, std::less<>>& awaited() {
    static std::set<std::string, std::less<>> names;
    return names;
}

// A count of 1 means that only the table still holds the texture. Entries of missing files count 0
// and go too, so those files are looked for again when next asked for.
void dropUnusedButAwaited() {
    std::erase_if(loadedFiles(),
                  [](const auto& entry) { return entry.second.use_count() <= 1 && !awaited().contains(entry.first); });
    dropUnusedGlyphs();
}

// Runs while files are coming: readAhead starts it, and uploadUnpacked stops it once the list is
// empty.
GlobalTimer uploading;
std::size_t bytesOfPages = 0;

// Without a ready GPU an id of 0 does not count as lost, so load goes on handing out the known
// texture instead of reading the file again.
bool isLost(const TexturePage& page) { return page.id == 0 && gpu::isReady(); }

Texture::Place onSharedPage(const Bitmap& picture) {
    constexpr int border = Bitmap::border;
    const int wide = picture.width + 2 * border, high = picture.height + 2 * border;
    auto& pages = sharedPages();
    std::shared_ptr<TexturePage> page;
    std::optional<PagePacker::Place> place;
    for (const auto& known : pages) {
        page = known.lock();
        // Lost pages are passed over, since an upload to them would reach no texture.
        if (page && !isLost(*page)) place = page->packer->insert(wide, high);
        if (place) break;
    }
    if (!place) {
        std::erase_if(pages, [](const auto& known) { return known.expired(); });
        page = std::make_shared<TexturePage>(sharedPageSize, sharedPageSize, true);
        pages.push_back(page);
        // The place is used unchecked: a picture that shares a page must fit an empty one together
        // with its border.
        place = page->packer->insert(wide, high);
    }
    // The pixels of such a picture include the border, so the whole framed rectangle is filled.
    // The place returned points inside the border.
    gpu::fillTexture(page->id, place->x, place->y, wide, high, picture.pixels.get());
    return {page, place->x + border, place->y + border, picture.width, picture.height, picture.pixelsPerPoint};
}

Texture::Place onOwnPage(int width, int height, int pixelsPerPoint, const std::uint8_t* pixels) {
    return {std::make_shared<TexturePage>(width, height, false, pixels), 0, 0, width, height, pixelsPerPoint};
}

std::shared_ptr<Texture> upload(const Bitmap& picture) {
    Texture::Place place = picture.sharesPage()
                               ? onSharedPage(picture)
                               : onOwnPage(picture.width, picture.height, picture.pixelsPerPoint, picture.pixels.get());
    place.isOpaque = picture.isOpaque;
    return std::make_shared<Texture>(std::move(place));
}

// Nodes that show the file already go on with the new picture.
std::shared_ptr<Texture> keep(const std::string& name, const Bitmap& picture) {
    if (picture.isEmpty()) reportFault(files.exists(name) ? "damaged picture" : "missing picture", name);
    const std::shared_ptr<Texture> made = picture.isEmpty() ? nullptr : upload(picture);
    std::shared_ptr<Texture>& kept = loadedFiles()[name];
    // Without a new picture the entry becomes empty, while nodes keep the texture they already
    // hold.
    kept&& made ? kept->swap(*made) : void(kept = made);
    return kept;
}

// A few a frame, so that none holds the screen.
void uploadUnpacked() {
    constexpr std::size_t enoughForAFrame = 4 << 20;
    auto& coming = comingFiles();
    std::size_t bytes = 0;
    // The limit is checked before each file, so a ready picture larger than 4 MB still goes up, as
    // the last one of its frame.
    for (auto file = coming.begin(); file != coming.end() && bytes < enoughForAFrame;) {
        // Copies, because the entry is erased before its name and picture are used.
        const auto [name, picture] = *file;
        if (!picture.isReady()) {
            ++file;
            continue;
        }
        file = coming.erase(file);
        bytes += picture.get().bytes();
        // Files read again for another density are in the table already and wait for nobody.
        if (!loadedFiles().contains(name)) awaited().insert(name);
        keep(name, picture.get());
    }
    if (coming.empty()) uploading.stop();
}

Bitmap::Limits limits() { return {finestPixelsPerPoint(), gpu::largestTexture()}; }

void readAhead(const std::string& name) {
    // Search paths belong to this thread, so the other one gets the full path.
    const auto path = files.resolve(name);
    // No fault is reported here; load does that when somebody really asks for the file.
    if (!path) return;
    // The limits are taken now and not in the background, as they ask the director and the GPU.
    comingFiles().emplace(name, [path = *path, limits = limits()] { return Bitmap::read(path, limits); });
    if (!uploading.isRunning()) uploading = director.everyFrame([](double) { uploadUnpacked(); });
}

}  // namespace

TexturePage::TexturePage(int pageWidth, int pageHeight, bool isShared, const std::uint8_t* pixels)
    : width(pageWidth), height(pageHeight), id(gpu::createTexture(pageWidth, pageHeight, pixels)) {
    // Four bytes a pixel: a shared page counts 16 MB however little lies on it, so twelve of them
    // reach enoughMemory. The destructor must take off the same amount.
    bytesOfPages += 4 * static_cast<std::size_t>(width) * height;
    if (isShared) packer.emplace(pageWidth, pageHeight);
}

TexturePage::~TexturePage() {
    bytesOfPages -= 4 * static_cast<std::size_t>(width) * height;
    gpu::deleteTexture(id);
}

std::size_t TexturePage::bytes() { return bytesOfPages; }

Texture::Texture(Place place) : place_(std::move(place)) {
    const Vec2 pixel{1.0f / static_cast<float>(place_.page->width), 1.0f / static_cast<float>(place_.page->height)};
    const auto density = static_cast<float>(place_.pixelsPerPoint);
    // Texture coordinates run from 0 to 1 over the page: x = 512 on a page 2048 wide gives 0.25.
    // With two pixels a point, one point is 2/2048 wide.
    place_.corner = {static_cast<float>(place_.x) * pixel.x, static_cast<float>(place_.y) * pixel.y};
    place_.point = {pixel.x * density, pixel.y * density};
}

Texture::~Texture() {
    // The packer knows the rectangle by its outer corner, so the border added in onSharedPage
    // comes off again. Pages of their own have no packer.
    if (auto& packer = place_.page->packer) packer->release({place_.x - Bitmap::border, place_.y - Bitmap::border});
}

unsigned Texture::pageId() const { return place_.page->id; }

bool Texture::isLost() const { return ::isLost(*place_.page); }

Size Texture::size() const {
    const auto density = static_cast<float>(place_.pixelsPerPoint);
    return {static_cast<float>(place_.width) / density, static_cast<float>(place_.height) / density};
}

std::shared_ptr<Texture> Texture::asTarget(Size size, int pixelsPerPoint) {
    // Fractions of a pixel are cut off: 10.3 points at two pixels each make 20.
    const auto pixels = [&](float points) { return static_cast<int>(points * static_cast<float>(pixelsPerPoint)); };
    return std::make_shared<Texture>(onOwnPage(pixels(size.width), pixels(size.height), pixelsPerPoint, nullptr));
}

std::shared_ptr<Texture> Texture::fromPixels(int width, int height, const std::uint8_t* pixels) {
    return upload(Bitmap::of(width, height, pixels));
}

std::shared_ptr<Texture> Texture::fromCoverage(int width, int height, const std::uint8_t* coverage) {
    // All white, with the coverage as alpha: byte 7 is the alpha of pixel 1.
    std::vector<std::uint8_t> pixels(static_cast<std::size_t>(width) * height * 4, 255);
    for (std::size_t i = 3; i < pixels.size(); i += 4) pixels[i] = coverage[i / 4];
    return fromPixels(width, height, pixels.data());
}

std::shared_ptr<Texture> Texture::load(std::string_view file) {
    // Now that somebody has asked, the file loses its protection and may be dropped once it is
    // unused.
    if (const auto place = awaited().find(file); place != awaited().end()) awaited().erase(place);
    auto& loaded = loadedFiles();
    if (const auto known = loaded.find(file); known != loaded.end()) {
        // A missing file returns its empty entry without another read. A lost texture falls
        // through, is read again and swapped in place.
        if (!known->second || !known->second->isLost()) return known->second;
    }
    // Dropping comes before reading, so the new picture's memory comes on top of these limits. The
    // second step gives up awaited files as well, if the first was not enough.
    if (bytesOfPages > enoughMemory) dropUnusedButAwaited();
    if (bytesOfPages > tooMuchMemory) dropUnusedTextures();
    const std::string name(file);
    // Taken off the list, so the timer will not upload the same picture a second time.
    if (const auto coming = comingFiles().extract(name)) return keep(name, coming.mapped().get());
    return keep(name, Bitmap::read(files.resolve(name).value_or(""), limits()));
}

void Texture::loadAhead(std::string_view file) {
    if (!loadedFiles().contains(file) && !isComing(file)) readAhead(std::string(file));
}

bool Texture::isComing(std::string_view file) { return comingFiles().contains(file); }

// A window that is hardly larger than its points would gain nothing.
int finestPixelsPerPoint() { return director.pixelsPerPoint() > 1.05f ? 2 : 1; }

void fitTexturesToWindow() {
    static int fitted = 1;
    if (std::exchange(fitted, finestPixelsPerPoint()) == finestPixelsPerPoint()) return;
    // The list is emptied first, because readAhead leaves a name that is already coming as it is,
    // with its old limits.
    for (const auto& [name, picture] : std::exchange(comingFiles(), {})) readAhead(name);
    // These stay on show until their new pictures are uploaded.
    for (const auto& [name, texture] : loadedFiles())
        if (texture) readAhead(name);
}

void dropUnusedTextures() {
    // Cleared first, or the names in it would still keep their textures.
    awaited().clear();
    dropUnusedButAwaited();
}

// Textures held by nodes live on, but the next load of the same file makes a new one.
void forgetTextures() {
    awaited().clear();
    loadedFiles().clear();
    comingFiles().clear();
}

Size imageSize(std::string_view file) {
    // Asked first, so that a missing file gives an empty size without load reporting a fault.
    if (!files.exists(file)) return {};
    const auto texture = Texture::load(file);
    return texture ? texture->size() : Size();
}

/*
 * Draws pictures, frames of nine parts, plain boxes and progress bars through the Renderer, and
 * clips node trees or renders them into textures. The draw methods turn a node's size and settings
 * into source and target boxes; a progress bar goes through drawPart with a share of the width,
 * which actions change over time. A clip is opened before the subtree and closed after it. A
 * Snapshot uses a Renderer of its own, and its texture can be shown by sprites, read back or saved
 * as PNG.
 */
#include "scene/Sprite.h"

#include <png.h>

#include <algorithm>
#include <array>
#include <filesystem>

#include "core/Log.h"
#include "platform/Files.h"
#include "scene/Armature.h"

namespace {

// The skeleton of what moves in a picture; empty where nothing does.
std::string lifeIn(std::string_view picture) {
    // "ui/tree.png" gives "bones/life/tree/tree.ExportJson"; the picture's own folder plays no
    // part.
    const std::string skeleton = skeletons::pathOf(std::filesystem::path(picture).stem().string(), "bones/life");
    return files.exists(skeleton) ? skeleton : "";
}

}  // namespace

Sprite::Sprite(std::string_view file) {
    setAnchor({0.5f, 0.5f});
    setImage(file);
}

void Sprite::setImage(std::string_view file) {
    file_ = file;
    texture_ = file.empty() ? nullptr : Texture::load(file);
    // Without a texture the node keeps the size it had.
    if (texture_) setContentSize(texture_->size());
    if (isAlive_) showLife();
}

void Sprite::bringToLife() {
    isAlive_ = true;
    // Of a ground that darkens.
    setColorPassesDown(true);
    showLife();
}

void Sprite::loadAliveAhead(std::string_view picture) {
    Texture::loadAhead(picture);
    // The callback has nothing to do: showLife asks for the same path later and finds the data if
    // it has arrived by then.
    if (const std::string life = lifeIn(picture); !life.empty()) skeletons::loadAsync(life, [](bool) {});
}

void Sprite::showLife() {
    if (life_) life_->remove();
    const std::string skeleton = lifeIn(file_);
    if (skeleton.empty() || !skeletons::load(skeleton)) return;
    auto* life = add<Armature>(std::filesystem::path(file_).stem().string());
    // This is the upper left corner, as y counts upwards from the lower edge.
    life->setPosition(0, contentSize().height);
    life->play("Start");
    life_ = life;
}

void Sprite::setGrey(bool grey) { grey_ = grey; }
void Sprite::setBlend(Blend blend) { blend_ = blend; }

void Sprite::setFlipped(bool horizontally, bool vertically) {
    flippedX_ = horizontally;
    flippedY_ = vertically;
}

void Sprite::draw(Renderer& renderer) { drawPart(renderer, 1); }

void Sprite::drawPart(Renderer& renderer, float part) const {
    if (!texture_ || part <= 0) return;
    const Size picture = texture_->size(), size = contentSize();
    // Source and target are cut by the same share, so the picture is not squeezed: half of one 200
    // wide is its strip from 0 to 100, shown in the left half of the box.
    Rect source{0, 0, picture.width * part, picture.height};
    // Starts at the right edge and runs left. Half of 200 gives x 200 and width -100, which is the
    // left half of the mirrored picture.
    if (flippedX_) source = {picture.width, source.y, -source.width, source.height};
    // Builds on the source as the horizontal flip left it, so both can hold at once.
    if (flippedY_) source = {source.x, picture.height, source.width, -source.height};
    renderer.draw(*texture_, source, {0, 0, size.width * part, size.height}, {color(), blend_, grey_});
}

NineSlice::NineSlice(std::string_view file, Rect centre) : centre_(centre) {
    setAnchor({0.5f, 0.5f});
    setImage(file);
    // Only the constructor takes over the picture's size; a later setImage leaves the node's size
    // as it is.
    if (texture_) setContentSize(texture_->size());
}

void NineSlice::setImage(std::string_view file) {
    if (file == file_) return;
    file_ = file;
    texture_ = file.empty() ? nullptr : Texture::load(file);
}

void NineSlice::setGrey(bool grey) { grey_ = grey; }

namespace {

struct Span {
    float source, sourceLength, target, targetLength;
};

// The first and the last part keep their length; both shrink when there is no room for them. The
// middle is sampled from within, so that the corners do not bleed into what is stretched.
std::array<Span, 3> cut(float begin, float middle, float whole, float length) {
    const float end = whole - begin - middle;
    // The lower bound of 1 prevents a division by zero when the centre takes up the whole picture.
    const float fit = std::min(1.0f, length / std::max(begin + end, 1.0f));
    const float inset = std::min(0.5f, middle / 2);
    return {{{0, begin, 0, begin * fit},
             {begin + inset, middle - 2 * inset, begin * fit, length - (begin + end) * fit},
             {whole - end, end, length - end * fit, end * fit}}};
}

}  // namespace

void NineSlice::draw(Renderer& renderer) {
    if (!texture_) return;
    drawParts(renderer, {.color = color(), .grey = grey_});
    if (light_ <= 0) return;
    Color light = color();
    // The light is the same picture added on top, as strong as its alpha: a light_ of 0.5 turns
    // 200 into 100.
    light.alpha = static_cast<std::uint8_t>(static_cast<float>(light.alpha) * light_);
    drawParts(renderer, {.color = light, .blend = Blend::Additive, .grey = grey_});
}

void NineSlice::drawParts(Renderer& renderer, const Look& look) const {
    const Size picture = texture_->size(), size = contentSize();
    Rect centre = centre_;
    // Without a given centre the picture is cut into equal thirds.
    if (centre.isEmpty()) centre = {picture.width / 3, picture.height / 3, picture.width / 3, picture.height / 3};
    for (const Span& row : cut(centre.y, centre.height, picture.height, size.height)) {
        for (const Span& column : cut(centre.x, centre.width, picture.width, size.width)) {
            if (row.targetLength <= 0 || column.targetLength <= 0) continue;
            // Rows are counted from the top, as in the picture, but boxes from the bottom: at a
            // height of 100 the top row of 20 starts at 80.
            const float bottom = size.height - row.target - row.targetLength;
            renderer.draw(*texture_, {column.source, row.source, column.sourceLength, row.sourceLength},
                          {column.target, bottom, column.targetLength, row.targetLength}, look);
        }
    }
}

ColorNode::ColorNode(Color color, Size size) {
    setColor(color);
    setContentSize(size);
}

void ColorNode::draw(Renderer& renderer) { renderer.fill(ownBox(), color()); }

void ProgressBar::setPercent(float percent) {
    movement_.stop();
    percent_ = std::clamp(percent, 0.0f, 100.0f);
}

RunningAction ProgressBar::moveTo(double seconds, float percent) {
    // The old movement must end before the start value is read, or both would go on writing
    // percent_.
    movement_.stop();
    const float from = percent_, to = std::clamp(percent, 0.0f, 100.0f);
    movement_ = run(
        progress(seconds, [this, from, to](double part) { percent_ = from + (to - from) * static_cast<float>(part); }));
    return movement_;
}

RunningAction ProgressBar::moveOver(int bars, float percent, double secondsABar, std::function<void()> done) {
    movement_.stop();
    const double from = percent_ / 100, to = bars + percent / 100;
    const auto step = [this, from, to, percent](double part) {
        const double reached = from + (to - from) * part;
        // Whole numbers in `reached` are full bars, and the fraction is what the current bar
        // shows. From 50 over 2 bars to 30 runs from 0.5 to 2.3, so halfway it is 1.4 and the bar
        // shows 40. The end is set directly, because a target of 100 would have the fraction 0 and
        // show an empty bar.
        percent_ = part < 1 ? static_cast<float>(100 * (reached - std::floor(reached))) : percent;
    };
    movement_ = run(sequence(progress(std::fabs(to - from) * secondsABar, step), call([done = std::move(done)] {
                                 if (done) done();
                             })));
    return movement_;
}

void ProgressBar::draw(Renderer& renderer) { drawPart(renderer, percent_ / 100); }

ClipNode::ClipNode(Size size) { setContentSize(size); }

// An edge fades as far as content is hidden behind it, up to 16 points. In a view 100 wide,
// content from -10 to 190 hides 10 on the left and 90 on the right, which gives fades of 10 and
// 16. Content that ends within the view gives a negative value, and so no fade.
void ClipNode::fadeTowards(const Rect& content) {
    const auto widthFor = [](float hidden) { return std::clamp(hidden, 0.0f, 16.0f); };
    const Size view = contentSize();
    fadeLowerLeft_ = {widthFor(-content.x), widthFor(-content.y)};
    fadeUpperRight_ = {widthFor(content.right() - view.width), widthFor(content.top() - view.height)};
}

void ClipNode::beginSubtree(Renderer& renderer) {
    const Rect box = ownBox();
    const Vec2 from = fadeLowerLeft_, to = Vec2{box.width, box.height} - fadeUpperRight_;
    // The clear part is what the fades leave: 10 and 16 in a width of 100 give 10 to 84.
    // endSubtree must follow, since clips are nested.
    renderer.beginClip(box, {from.x, from.y, to.x - from.x, to.y - from.y});
}

void ClipNode::endSubtree(Renderer& renderer) { renderer.endClip(); }

Snapshot::Snapshot(int width, int height, int pixelsPerPoint)
    : texture_(Texture::asTarget({static_cast<float>(width), static_cast<float>(height)}, pixelsPerPoint)) {
    gpu::clearTexture(texture_->pageId());
}

void Snapshot::draw(Node& node) {
    // A separate Renderer keeps these calls out of the list that is being collected for the
    // window.
    Renderer renderer;
    const Texture::Place& place = texture_->place();
    renderer.begin(texture_->size(), static_cast<float>(place.pixelsPerPoint));
    renderer.visit(node);
    // The Renderer worked in points; the target's width and height come from the texture's place.
    gpu::drawToTexture(renderer.picture(), texture_->pageId(), {0, 0, place.width, place.height, texture_->size()});
}

std::shared_ptr<Sprite> Snapshot::sprite() const {
    auto sprite = std::make_shared<Sprite>();
    showIn(*sprite);
    return sprite;
}

void Snapshot::showIn(Sprite& sprite) const {
    // The texture is shared, not copied, and the sprite's file name stays as it was.
    sprite.texture_ = texture_;
    sprite.setContentSize(texture_->size());
}

std::vector<std::uint8_t> Snapshot::pixels() const {
    return gpu::readTexture(texture_->pageId(), texture_->place().width, texture_->place().height);
}

namespace {

// Turns colours that were multiplied by their alpha back into plain ones, as PNG expects them: 64
// at alpha 128 becomes 127.
void divideByAlpha(std::vector<std::uint8_t>& pixels) {
    for (std::size_t i = 0; i < pixels.size(); i += 4) {
        const int alpha = pixels[i + 3];
        // At 0 there is nothing to divide by, and at 255 the division would change nothing.
        if (alpha == 0 || alpha == 255) continue;
        for (std::size_t channel = i; channel < i + 3; ++channel) {
            // A channel may be brighter than its alpha, for instance 200 at 100, which would give
            // 510 and not fit a byte.
            pixels[channel] = static_cast<std::uint8_t>(std::min(255, pixels[channel] * 255 / alpha));
        }
    }
}

}  // namespace

bool Snapshot::save(const std::string& path) const {
    const int width = texture_->place().width, height = texture_->place().height;
    std::vector<std::uint8_t> pixels = this->pixels();
    divideByAlpha(pixels);
    // libpng wants the structure zeroed, apart from the version and the fields set below.
    png_image picture{};
    picture.version = PNG_IMAGE_VERSION;
    picture.width = static_cast<png_uint_32>(width);
    picture.height = static_cast<png_uint_32>(height);
    picture.format = PNG_FORMAT_RGBA;
    // An upper bound for the buffer; the writing call replaces it with the length really used, to
    // which the string is then cut.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(picture);
    std::string png(size, '\0');
    const bool isMade = png_image_write_to_memory(&picture, png.data(), &size, 0, pixels.data(), 0, nullptr) != 0;
    png.resize(size);
    // Nothing is written to the path unless the encoding succeeded; either failure ends in the
    // same report.
    const bool written = isMade && writeFile(path, png);
    if (!written) reportFault("picture not saved", path);
    return written;
}

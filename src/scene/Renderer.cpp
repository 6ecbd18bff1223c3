/*
 * Gathers the quads of a frame into a list of draw calls, with as many quads in one call as clip,
 * blend, shader and textures allow. begin starts the list; then Node::visit sets place and
 * inherited colour with setNode before each drawing step, and draw turns a picture into four
 * corners. Clips form a stack, and what is remembered about the topmost is dropped when it
 * changes. showInWindow hands the finished list to the GPU, as a rule only when something differs
 * from the frame before.
 */
#include "scene/Renderer.h"

#include <cmath>
#include <cstring>
#include <map>

#include "core/Log.h"
#include "platform/Files.h"
#include "scene/Node.h"
#include "scene/TexturePage.h"

namespace {

// Asked for each picture, and far quicker than number by number.
bool isSame(const Clip& one, const Clip& other) { return std::memcmp(&one, &other, sizeof one) == 0; }

bool isWithin(const Clip& inner, const Clip& outer) {
    return inner.edge == outer.edge && inner.clear == outer.clear && outer.box.contains({inner.box.x, inner.box.y}) &&
           outer.box.contains({inner.box.right(), inner.box.top()});
}

}  // namespace

Renderer::Renderer() = default;

void Renderer::begin(Size area, float pixelsPerPoint) {
    std::swap(list_, previous_);
    list_.clear();
    const Rect all{0, 0, area.width, area.height};
    clips_.assign(1, {all, all, all});
    // callFor takes a matching material_ to mean that a last call exists, so it is emptied
    // whenever the list is.
    material_ = {};
    pixelsPerPoint_ = pixelsPerPoint;
    setNode({}, {});
}

void Renderer::visit(Node& node, const Transform& place) { node.visit(*this, place, Color()); }

void Renderer::setNode(const Transform& place, Color inherited) {
    node_ = place_ = place;
    seen_.reset();
    inherited_ = inherited;
    // A shader holds for one step of a node only and must be chosen anew after each setNode.
    shader_ = 0;
}

void Renderer::setPlace(const Transform& withinNode) {
    place_ = node_.after(withinNode);
    seen_.reset();
}

float Renderer::enlargement() const {
    // The scale squared, which spares the root: the steps lie at about 1.41 and 2.83, so 1.4 gives
    // 1, 2 gives 2 and 3 gives 4.
    const float square = place_.a * place_.a + place_.b * place_.b;
    return square < 2 ? 1.0f : square < 8 ? 2.0f : 4.0f;
}

Vec2 Renderer::wayToPixel() const {
    const float scale = enlargement();
    if (place_.a != scale || place_.b != 0 || place_.c != 0 || place_.d != scale) return {};
    const auto way = [&](float place) {
        // With 2 pixels a point and tx 10.3 the nearest pixel lies at 10.5: the way is 0.2, or 0.1
        // in the node's own points at scale 2.
        return (std::round(place * pixelsPerPoint_) / pixelsPerPoint_ - place) / scale;
    };
    return {way(place_.tx), way(place_.ty)};
}

void Renderer::beginClip(const Rect& box, const Rect& clear) {
    Clip clip = clips_.back();
    const Rect edge = place_.apply(box);
    clip.box = edge.within(clip.box);
    if (clear != box) clip.edge = edge, clip.clear = place_.apply(clear);
    clips_.push_back(clip);
    forgetClip();
}

void Renderer::endClip() {
    clips_.pop_back();
    forgetClip();
}

void Renderer::forgetClip() {
    seen_.reset();
    // material_ compares the clip by address, and a new clip may take the place of the old one in
    // memory.
    material_ = {};
}

void Renderer::draw(const Texture& picture, const Rect& box, const Look& look) {
    const Size size = picture.size();
    draw(picture, {0, 0, size.width, size.height}, box, look);
}

void Renderer::fill(const Rect& box, Color color) {
    constexpr std::uint8_t whitePixel[] = {255, 255, 255, 255};
    if (!white_) white_ = Texture::fromPixels(1, 1, whitePixel);
    // The middle of the pixel, so that no neighbour shines through.
    draw(*white_, {0.5f, 0.5f, 0, 0}, box, {.color = color});
}

void Renderer::draw(const Texture& picture, const Rect& wholePart, const Rect& wholeBox, const Look& look) {
    // Most things are drawn as they are.
    Color color = inherited_ == Color() ? look.color : look.color * inherited_;
    if (color.alpha == 0 || clips_.back().box.isEmpty()) return;
    // Nothing drawn so far would show through, so it is dropped.
    if (coversAll(picture, wholeBox, look, color)) list_.clear(), material_ = {};
    // Red 255 with alpha 128 becomes red 128 with alpha 128. This has to come before additive
    // light gets alpha 0, which would otherwise turn it black.
    if (color.alpha < 255) color = Color{color.alpha, color.alpha, color.alpha, 255} * color;
    // Light without cover: the common way of mixing then adds.
    if (look.blend == Blend::Additive) color.alpha = 0;

    Rect part = wholePart, box = wholeBox;
    const Clip& clip = clips_.size() > 1 ? cutToClip(part, box) : clips_.front();
    const Texture::Place& place = picture.place();
    // Must run before the corners are made: it sets unit_, which each vertex carries, and a new
    // call takes the present number of quads as its start.
    ++callFor(look.blend == Blend::Additive ? Blend::Normal : look.blend, clip, place.page->id).quadCount;

    const float left = place.corner.x + part.x * place.point.x, right = left + part.width * place.point.x;
    const float top = place.corner.y + part.y * place.point.y, bottom = top + part.height * place.point.y;
    const auto corner = [&](Vec2 at, float u, float v) {
        return Vertex{at.x, at.y, u, v, color, unit_, look.grey, {}};
    };
    const Vec2 origin = place_.apply(Vec2{box.x, box.y}), across{place_.a * box.width, place_.b * box.width},
               up{place_.c * box.height, place_.d * box.height}, above = origin + up;
    list_.quads.push_back({corner(origin, left, bottom), corner(origin + across, right, bottom),
                           corner(above, left, top), corner(above + across, right, top)});
}

bool Renderer::coversAll(const Texture& picture, const Rect& box, const Look& look, Color color) const {
    // A turned picture is left out because the box around it covers more than it does.
    return picture.place().isOpaque && color.alpha == 255 && look.blend == Blend::Normal && !shader_ && place_.b == 0 &&
           place_.c == 0 && !clips_.back().fades() && place_.apply(box).within(clips_.back().box) == clips_.front().box;
}

// Cuts the quad itself when the clip lies within that of the last call, so that both can go into
// one call instead of two.
const Clip& Renderer::cutToClip(Rect& part, Rect& box) {
    const Clip& clip = clips_.back();
    const bool isWholeScreen = clips_.size() == 1;
    if (isWholeScreen || list_.calls.empty() || place_.b != 0 || place_.c != 0) return clip;
    const Clip& before = list_.calls.back().clip;
    if (isSame(before, clip) || !isWithin(clip, before)) return clip;
    if (!seen_) seen_ = place_.inverse().apply(clip.box);
    if (seen_->contains({box.x, box.y}) && seen_->contains({box.right(), box.top()})) return before;
    const Rect cut = box.within(*seen_);
    const float x = part.width / box.width, y = part.height / box.height;
    // A part 50 wide on a box 100 wide gives x = 0.5: cutting 20 off the left moves the part by
    // 10. Parts count down from the top, boxes up from the bottom.
    part = {part.x + (cut.x - box.x) * x, part.y + (box.top() - cut.top()) * y, cut.width * x, cut.height * y};
    box = cut;
    return before;
}

DrawCall& Renderer::callFor(Blend blend, const Clip& clip, unsigned page) {
    const Material material{&clip, page, shader_, blend};
    // Most pictures lie on the page of the one before.
    if (material == material_ && list_.calls.back().quadCount < gpu::quadsPerCall) return list_.calls.back();
    material_ = material;
    const int largest = shader_ ? 1 : texturesPerCall;
    if (!list_.calls.empty()) {
        DrawCall& last = list_.calls.back();
        if (last.blend == blend && last.shader == shader_ && isSame(last.clip, clip) &&
            last.quadCount < gpu::quadsPerCall) {
            // Ends with unit_ at the texture's number, or at the next free one when the page is
            // new to the call.
            for (unit_ = 0; unit_ < last.textureCount; ++unit_) {
                if (last.textures[unit_] == page) return last;
            }
            if (unit_ < largest) {
                last.textures[unit_] = page;
                ++last.textureCount;
                return last;
            }
        }
    }
    unit_ = 0;
    return list_.calls.emplace_back(
        DrawCall{blend, shader_, clip, {page}, 1, static_cast<std::uint32_t>(list_.quads.size()), 0});
}

bool Renderer::showInWindow(const gpu::Viewport& viewport, bool evenIfUnchanged) {
    const bool isShown = viewport == shownIn_ && gpu::textureChanges() == shownTextures_ && list_ == previous_;
    if (isShown && !evenIfUnchanged) return false;
    gpu::drawToWindow(list_, viewport);
    shownIn_ = viewport;
    shownTextures_ = gpu::textureChanges();
    return true;
}

unsigned Renderer::loadShader(std::string_view name) {
    static std::map<std::string, unsigned, std::less<>> shaders;
    if (name.empty()) return 0;
    if (const auto known = shaders.find(name); known != shaders.end()) return known->second;
    const std::string path = "shader/" + std::string(name);
    const auto vertex = files.read(path + ".vsh"), fragment = files.read(path + ".fsh");
    const unsigned shader = vertex && fragment ? gpu::compileShader(*vertex, *fragment) : 0;
    if (!shader && gpu::isReady()) reportFault("missing or damaged shader", path);
    // A failure is kept as 0 too, so it is neither read nor reported a second time.
    return shaders[std::string(name)] = shader;
}

/*
 * Keeps one picture for each face, glyph, size and outline, and hands it out as a shared pointer.
 * FontFace::draw makes it when it is first asked for, and again when its texture is lost.
 */
#include "scene/Glyphs.h"

#include <cmath>
#include <map>
#include <tuple>

#include "scene/Font.h"
#include "scene/Gpu.h"

namespace {

// Sizes in quarters of a pixel.
using Key = std::tuple<const FontFace*, std::uint32_t, int, int>;

std::map<Key, std::shared_ptr<const GlyphPicture>>& drawnGlyphs() {
    static std::map<Key, std::shared_ptr<const GlyphPicture>> glyphs;
    return glyphs;
}

}  // namespace

std::shared_ptr<const GlyphPicture> glyphPicture(const FontFace& face, std::uint32_t index, float pixelSize,
                                                 float outlinePixels) {
    // A reference into the map, so the assignment below stores the picture. Sizes 20 and 20.1 both
    // give 80 and share whichever was drawn first.
    auto& drawn = drawnGlyphs()[{&face, index, std::lround(pixelSize * 4), std::lround(outlinePixels * 4)}];
    if (drawn && !(drawn->texture && drawn->texture->isLost())) return drawn;
    const FontFace::Picture picture = face.draw(index, pixelSize, outlinePixels);
    const bool isBlank = picture.coverage.empty();
    return drawn = std::make_shared<GlyphPicture>(GlyphPicture{
               isBlank ? nullptr : Texture::fromCoverage(picture.width, picture.height, picture.coverage.data()),
               picture.left, picture.top});
}

void dropUnusedGlyphs() {
    // A count of one means that only the map still holds it.
    std::erase_if(drawnGlyphs(), [](const auto& entry) { return entry.second.use_count() <= 1; });
}

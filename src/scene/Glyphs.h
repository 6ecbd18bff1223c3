#pragma once
// Pictures of glyphs, drawn once for each size and shared by all labels.

#include <cstdint>
#include <memory>

#include "scene/Texture.h"

class FontFace;

struct GlyphPicture {
    // Nothing for blanks.
    std::shared_ptr<Texture> texture;
    // In pixels, from the glyph's origin on the base line to the upper left corner.
    int left = 0, top = 0;
};

std::shared_ptr<const GlyphPicture> glyphPicture(const FontFace& face, std::uint32_t index, float pixelSize,
                                                 float outlinePixels);
void dropUnusedGlyphs();

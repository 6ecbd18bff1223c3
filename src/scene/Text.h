#pragma once
// How a text looks, and where its glyphs stand. Labels draw what is laid out here.

#include <string>
#include <string_view>
#include <vector>

#include "scene/Font.h"
#include "scene/Geometry.h"

enum class Align { Left, Center, Right };
enum class VerticalAlign { Top, Center, Bottom };

struct TextStyle {
    // One of the font names of app/util/Globle.h. Fonts for other scripts stand in where the named
    // one lacks a character.
    std::string font = "fonts/DFPYuanW9-GB.ttf";
    float size = 20;
    float outlineWidth = 0;
    Color outlineColor{0, 0, 0, 153};
    Vec2 shadowOffset;
    Color shadowColor{0, 0, 0, 0};
    // Two tones, as if struck from metal: the lower half of the characters is warmer and darker.
    bool minted = false;
    // Extra points between characters; may be negative. An outline widens a character on both sides:
    // negative spacing takes that room first and only the rest from the characters themselves.
    float letterSpacing = 0;
    Align align = Align::Center;
    VerticalAlign verticalAlign = VerticalAlign::Center;
    // 0 = as large as the text. With a width the text wraps; with both it lies in the box.
    Size box;
    // Lowers the font size until the text fits the box, so that longer languages stay inside.
    bool shrinks = false;

    bool operator==(const TextStyle&) const = default;
};

struct TextLayout {
    struct Glyph {
        const FontFace* face;
        std::uint32_t index;
        // On the base line, from the lower left corner of the text's box.
        Vec2 origin;
    };
    std::vector<Glyph> glyphs;
    Size size;
    // What a shrinking text came down to.
    float fontSize = 0;
    int lines = 0;
};

TextLayout layOutText(std::string_view text, const TextStyle& style);
Size textSize(std::string_view text, const TextStyle& style);

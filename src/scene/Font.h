#pragma once
// Which files draw which characters. "fonts/fonts.json" lists, for every font name that the game
// uses, the faces that are asked in turn; the first one that has a character draws it. A name that
// the list lacks gets the system font.
//
// Measures are in em (parts of the font size), so what was shaped once serves every size.

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

// One face of a font file. Lives as long as the process.
class FontFace {
public:
    // Every stroke grows by `bolder` on each side, which also rounds its corners. `larger` evens out faces that look
    // smaller than others at the same size.
    FontFace(std::string_view file, int index, float bolder, float larger = 1);
    ~FontFace();

    bool has(char32_t character) const;

    struct Glyph {
        const FontFace* face = nullptr;
        std::uint32_t index = 0;
        // The byte of the text at which its character begins.
        std::uint32_t byte = 0;
        float advance = 0, x = 0, y = 0;
    };
    // Appends the glyphs of text[begin, end) in the order of writing.
    void shape(std::string_view text, std::size_t begin, std::size_t end, std::vector<Glyph>& glyphs) const;

    // Coverage, rows from the top. `left` and `top` lead from the glyph's origin on the base line to
    // the picture's upper left corner.
    struct Picture {
        int width = 0, height = 0, left = 0, top = 0;
        std::vector<std::uint8_t> coverage;
    };
    // With an outline, the glyph and its outline as one shape.
    Picture draw(std::uint32_t glyph, float pixelSize, float outlinePixels) const;

private:
    struct Handles;
    std::unique_ptr<Handles> handles_;
    float bolder_, larger_;
};

class Font {
public:
    static const Font& named(std::string_view name);

    std::vector<FontFace::Glyph> shape(std::string_view line) const;

private:
    const FontFace* faceFor(char32_t character, const FontFace* neighbour) const;

    std::vector<const FontFace*> faces_;
};

// Some Chinese characters are written differently from region to region: "sc" or "tc".
void setTextLanguage(std::string_view code);

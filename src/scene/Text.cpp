/*
 * Finds where each glyph of a text stands and how large a box the text takes. The text is split at
 * its newlines and each paragraph is shaped once, in em, so another font size needs only new
 * measuring and breaking. Lines are filled as far as the width allows, then narrowed while their
 * number stays the same. A shrinking text repeats the wrapping at smaller sizes, and only the last
 * result is placed, line by line from the top.
 */
#include "scene/Text.h"

#include <linebreak.h>

#include <algorithm>
#include <span>

namespace {

// In em. The middle of capitals and of Chinese characters lies in the middle of the line, so texts
// look centred in buttons whatever their script.
constexpr float lineHeight = 1.3f;
constexpr float middleOverBaseLine = 0.36f;
constexpr float smallestShrunkSize = 12;

using Glyphs = std::span<const FontFace::Glyph>;

// The text is a view into the caller's string, which must outlive the paragraph. A glyph's byte
// counts from the start of the paragraph, not of the whole text.
struct Paragraph {
    std::string_view text;
    std::vector<FontFace::Glyph> glyphs;
    // One a byte of the text; made when the paragraph turns out to be too wide.
    std::vector<char> breaks;

    bool isBlank(const FontFace::Glyph& glyph) const { return text[glyph.byte] == ' '; }
    // The table tells for a byte whether a break may follow it, so the answer for this glyph
    // stands one byte earlier. findBreaks must have run before.
    bool mayBreakBefore(const FontFace::Glyph& glyph) const {
        return glyph.byte > 0 && breaks[glyph.byte - 1] == LINEBREAK_ALLOWBREAK;
    }
};

struct Line {
    // A view into the paragraph's glyphs: the paragraphs must stay unchanged until the lines are
    // placed.
    Glyphs glyphs;
    float width = 0;
};

// Turns em into points: an advance of 0.5 at size 20 with a spacing of 1 takes 11.
struct Measure {
    float size, spacing;

    float advance(const FontFace::Glyph& glyph) const { return glyph.advance * size + spacing; }
};

std::vector<Paragraph> shapeParagraphs(std::string_view text, const Font& font) {
    std::vector<Paragraph> paragraphs;
    // Runs up to and including the end, so an empty text still gives one paragraph and a newline
    // at the end opens an empty last one.
    for (std::size_t begin = 0; begin <= text.size();) {
        const std::size_t end = std::min(text.find('\n', begin), text.size());
        std::string_view line = text.substr(begin, end - begin);
        if (line.ends_with('\r')) line.remove_suffix(1);
        paragraphs.push_back({line, font.shape(line), {}});
        begin = end + 1;
    }
    return paragraphs;
}

void findBreaks(Paragraph& paragraph) {
    static const bool ready = (init_linebreak(), true);
    (void)ready;
    paragraph.breaks.resize(paragraph.text.size());
    set_linebreaks_utf8(reinterpret_cast<const utf8_t*>(paragraph.text.data()), paragraph.text.size(), "",
                        paragraph.breaks.data());
}

// The spacing behind the last character takes no room.
Line makeLine(Glyphs glyphs, Measure measure) {
    float width = glyphs.empty() ? 0 : -measure.spacing;
    for (const auto& glyph : glyphs) width += measure.advance(glyph);
    return {glyphs, std::max(width, 0.0f)};
}

// Blanks left at the end would count in the width and push a centred or right-aligned line aside.
Glyphs withoutBlankEnd(const Paragraph& paragraph, Glyphs glyphs) {
    while (!glyphs.empty() && paragraph.isBlank(glyphs.back())) glyphs = glyphs.first(glyphs.size() - 1);
    return glyphs;
}

// The glyph with which the next line begins.
std::size_t endOfLine(const Paragraph& paragraph, std::size_t begin, float width, Measure measure, bool& cutWord) {
    const Glyphs glyphs = paragraph.glyphs;
    std::size_t lastBreak = begin;
    float used = -measure.spacing;
    for (std::size_t i = begin; i < glyphs.size(); ++i) {
        if (i > begin && paragraph.mayBreakBefore(glyphs[i])) lastBreak = i;
        used += measure.advance(glyphs[i]);
        // Blanks may reach over the edge, as they are cut off later. The first glyph is taken
        // however wide it is; otherwise breakLines would never move on.
        if (used <= width || paragraph.isBlank(glyphs[i]) || i == begin) continue;
        // With glyphs 10 wide and a width of 35, "ab cd" passes the edge at c, and the next line
        // begins there.
        if (lastBreak > begin) return lastBreak;
        // Set but never cleared here, so one flag gathers the answer for all paragraphs.
        cutWord = true;
        return i;
    }
    return glyphs.size();
}

std::vector<Line> breakLines(const Paragraph& paragraph, float width, Measure measure, bool& cutWord) {
    const Glyphs glyphs = paragraph.glyphs;
    std::vector<Line> lines;
    for (std::size_t begin = 0; begin < glyphs.size();) {
        const std::size_t end = endOfLine(paragraph, begin, width, measure, cutWord);
        lines.push_back(makeLine(withoutBlankEnd(paragraph, glyphs.subspan(begin, end - begin)), measure));
        begin = end;
    }
    return lines;
}

// As many lines, but no word is left alone on the last one, and centred lines are of about the same length.
std::vector<Line> evenOut(const Paragraph& paragraph, std::vector<Line> lines, Measure measure,
                          const TextStyle& style) {
    constexpr int steps = 32;
    const float width = style.box.width, loneliest = width / 4;
    // At a width of 320 it tries 310, 300 and so on. Texts that are not centred stop as soon as
    // the last line is at least 80 wide.
    for (int step = 1; step < steps && (style.align == Align::Center || lines.back().width < loneliest); ++step) {
        bool cutWord = false;
        const float narrower = width - width * static_cast<float>(step) / steps;
        std::vector<Line> tried = breakLines(paragraph, narrower, measure, cutWord);
        // One more line or a cut word ends the search, and the last lines that passed are kept.
        if (cutWord || tried.size() != lines.size()) break;
        lines = std::move(tried);
    }
    return lines;
}

std::vector<Line> wrap(Paragraph& paragraph, const TextStyle& style, Measure measure, bool& cutWord) {
    const float width = style.box.width;
    const Line whole = makeLine(paragraph.glyphs, measure);
    // Without a fixed width nothing wraps. An empty paragraph leaves here too, as one empty line
    // that keeps its height.
    if (width <= 0 || whole.width <= width) return {whole};
    if (paragraph.breaks.empty()) findBreaks(paragraph);
    std::vector<Line> lines = breakLines(paragraph, width, measure, cutWord);
    return cutWord ? lines : evenOut(paragraph, std::move(lines), measure, style);
}

// With an outline of 2, a spacing of -6 becomes -2 and one of -3 becomes 0; positive spacing stays
// as it is.
Measure measureAt(float size, const TextStyle& style) {
    const float room = 2 * style.outlineWidth;
    return {size, style.letterSpacing < 0 ? std::min(style.letterSpacing + room, 0.0f) : style.letterSpacing};
}

float leftOf(float width, float boxWidth, Align align) {
    if (align == Align::Left) return 0;
    // A centred line wider than the box starts left of it and hangs over both sides alike.
    return align == Align::Right ? boxWidth - width : (boxWidth - width) / 2;
}

// The upper edge of the text, measured from the bottom of the box: 52 high in a box of 100, a
// centred text begins at 76.
float topOf(float height, float boxHeight, VerticalAlign align) {
    if (align == VerticalAlign::Top) return boxHeight;
    return align == VerticalAlign::Bottom ? height : (boxHeight + height) / 2;
}

struct Wrapped {
    std::vector<Line> lines;
    float fontSize = 0;
    Size extent;
    bool fits = true;
};

Wrapped wrapAt(float fontSize, std::vector<Paragraph>& paragraphs, const TextStyle& style) {
    Wrapped made{{}, fontSize, {}, true};
    bool cutWord = false;
    for (Paragraph& paragraph : paragraphs) {
        const std::vector<Line> lines = wrap(paragraph, style, measureAt(fontSize, style), cutWord);
        made.lines.insert(made.lines.end(), lines.begin(), lines.end());
    }
    for (const Line& line : made.lines) made.extent.width = std::max(made.extent.width, line.width);
    made.extent.height = lineHeight * fontSize * static_cast<float>(made.lines.size());
    // Lines are already broken to the width, so what counts here is a cut word or too much height.
    // A box without a height sets no limit.
    made.fits = !cutWord && (style.box.height <= 0 || made.extent.height <= style.box.height);
    return made;
}

// A text lies in a box of two fixed sides; one fixed side is the least that the text takes.
Size boxAround(Size extent, Size box) {
    // A box of 200 by 0 around a text of 150 by 52 becomes 200 by 52.
    if (box.width > 0 && box.height > 0) return box;
    return {std::max(box.width, extent.width), std::max(box.height, extent.height)};
}

}  // namespace

TextLayout layOutText(std::string_view text, const TextStyle& style) {
    std::vector<Paragraph> paragraphs = shapeParagraphs(text, Font::named(style.font));
    Wrapped wrapped = wrapAt(style.size, paragraphs, style);
    // Goes down a point at a time. If nothing fits, the last size tried stays, and the text may
    // reach out of its box.
    while (style.shrinks && !wrapped.fits && wrapped.fontSize > smallestShrunkSize) {
        wrapped = wrapAt(wrapped.fontSize - 1, paragraphs, style);
    }

    TextLayout layout{
        {}, boxAround(wrapped.extent, style.box), wrapped.fontSize, static_cast<int>(wrapped.lines.size())};
    const Measure measure = measureAt(wrapped.fontSize, style);
    const float height = lineHeight * wrapped.fontSize;
    // The middle of the first line. At size 20 a line is 26 high; in a box of that height the
    // middle lies at 13 and the base line at 5.8.
    float middle = topOf(wrapped.extent.height, layout.size.height, style.verticalAlign) - height / 2;
    for (const Line& line : wrapped.lines) {
        Vec2 pen{leftOf(line.width, layout.size.width, style.align), middle - middleOverBaseLine * wrapped.fontSize};
        for (const auto& glyph : line.glyphs) {
            layout.glyphs.push_back({glyph.face, glyph.index, pen + Vec2{glyph.x, glyph.y} * wrapped.fontSize});
            pen.x += measure.advance(glyph);
        }
        middle -= height;
    }
    return layout;
}

// Does the whole layout. For a box with both sides fixed the answer is that box, not the room the
// glyphs take.
Size textSize(std::string_view text, const TextStyle& style) { return layOutText(text, style).size; }

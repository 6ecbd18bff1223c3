/*
 * Checks how text is laid out and measured: which glyphs a font gives, how wide and high a text
 * gets, where lines break, and how text shrinks, aligns and spaces itself. The fixture resets the
 * shared file search path before each test, so that fonts are found in the resources folder.
 * Widths that the wrapping tests need are measured with textSize first, which keeps them free of a
 * font's exact metrics. lineLengths then turns a layout into glyph counts per line, the form in
 * which wrapping is compared.
 */
#include "scene/Text.h"

#include <gtest/gtest.h>

#include <map>

#include "platform/Files.h"
#include "scene/Font.h"
#include "tests/LogLines.h"
#include "tests/TemporaryFolder.h"

namespace {

class TextTest : public testing::Test {
protected:
    // The search paths live in the shared `files`, so they are cleared first; a folder added
    // earlier could otherwise be searched before the resources.
    void SetUp() override {
        files.clearSearchPaths();
        files.appendSearchPath(RESOURCES "/");
    }
};

// Glyphs of each line, from the top.
std::vector<int> lineLengths(const TextLayout& layout) {
    // Glyphs are grouped by exactly equal y, so those of one line must share the very same value.
    // The map sorts downwards because y grows upwards: the first entry is the top line.
    std::map<float, int, std::greater<>> lines;
    for (const auto& glyph : layout.glyphs) ++lines[glyph.origin.y];
    std::vector<int> lengths;
    for (const auto& [y, length] : lines) lengths.push_back(length);
    return lengths;
}

// A side of 0 sets no limit, and the text's own extent counts there.
TextStyle boxed(float width, float height = 0, Align align = Align::Center) {
    TextStyle style;
    style.align = align;
    style.box = {width, height};
    return style;
}

}  // namespace

TEST_F(TextTest, EveryLanguageHasItsCharactersInEveryFont) {
    // The last name belongs to no font file, and must still lead to a font with all these
    // characters.
    for (const char* font :
         {"fonts/DFPYuanW9-GB.ttf", "fonts/FZPangWa-M18S.ttf", "FZCuYuan-M03S.ttf", "any other name"}) {
        TextStyle style;
        style.font = font;
        for (const char* text : {"Heroes, gold & 12,345!", "英雄剧场：确定购买“药水”？", "確定購買經驗，龜龍鬱",
                                 "Cường hóa đội hình ỡ Ẵ ỹ", "\u00B7\u2026\u00D7"}) {
            const TextLayout layout = layOutText(text, style);
            // Without this an empty layout would pass, as the loop would have nothing to check.
            // Index 0 is the glyph a font shows for characters it lacks.
            ASSERT_FALSE(layout.glyphs.empty());
            for (const auto& glyph : layout.glyphs)
                EXPECT_NE(glyph.index, 0u) << font << " lacks a character of " << text;
        }
    }
}

TEST_F(TextTest, SharedCharactersAreWrittenAsTheRegionWritesThem) {
    // Both layouts use the same character and the same default style, so only the language, which
    // is global and read at layout, can change the glyph.
    setTextLanguage("tc");
    const std::uint32_t traditional = layOutText("骨", {}).glyphs.front().index;
    setTextLanguage("sc");
    EXPECT_NE(layOutText("骨", {}).glyphs.front().index, traditional);
}

TEST_F(TextTest, SizeFollowsTextAndBox) {
    const Size line = textSize("gold", {}), two = textSize("gold\ngold", {});
    EXPECT_FLOAT_EQ(two.width, line.width);
    EXPECT_FLOAT_EQ(two.height, 2 * line.height);
    // An empty text keeps the height of one line. Below, a side given by the box replaces the
    // measured one, even when the text needs more: three lines in a box 30 high count as 30.
    EXPECT_EQ(textSize("", {}), (Size{0, line.height}));
    EXPECT_EQ(textSize("gold", boxed(600)), (Size{600, line.height}));
    EXPECT_EQ(textSize("gold", boxed(0, 80)), (Size{line.width, 80}));
    EXPECT_EQ(textSize("gold\ngold\ngold", boxed(600, 30)), (Size{600, 30}));
}

TEST_F(TextTest, WrapsBetweenWordsAndKeepsPunctuationOffLineStarts) {
    // Room for four characters, and 1 more so that rounding does not push the fourth down. Left
    // alignment fills each line as far as it goes, while centred lines are evened out.
    const TextStyle fourCharacters = boxed(4 * textSize("英", {}).width + 1, 0, Align::Left);
    EXPECT_EQ(lineLengths(layOutText("英雄剧场英雄", fourCharacters)), (std::vector{4, 2}));
    // The full stop would be fifth and may not start a line, so the character before it goes down
    // too: 3 and 4. In the next text the opening bracket is fourth and may not end a line.
    EXPECT_EQ(lineLengths(layOutText("英雄剧场。英雄", fourCharacters)), (std::vector{3, 4}));
    EXPECT_EQ(lineLengths(layOutText("英雄剧（场）英", fourCharacters)), (std::vector{3, 4}));

    const float words = textSize("gold and", {}).width;
    // The text has 13 characters but 8 + 4 glyphs: the blank at the break gets none.
    EXPECT_EQ(lineLengths(layOutText("gold and gems", boxed(words + 1))), (std::vector{8, 4}));
    // A word wider than the line is cut, and nothing gets lost.
    const TextLayout cut = layOutText("goldandgems", boxed(textSize("gold", {}).width + 1));
    EXPECT_EQ(cut.glyphs.size(), 11u);
    EXPECT_GT(cut.lines, 2);
}

TEST_F(TextTest, NoWordIsLeftAloneAndCentredLinesAreOfAboutTheSameLength) {
    const float room = 8 * textSize("英", {}).width + 1;
    const TextStyle left = boxed(room, 0, Align::Left), centred = boxed(room);
    // Eleven characters in room for eight: 8 and 3 from the left, but 6 and 5 when centred.
    EXPECT_EQ(lineLengths(layOutText("英雄剧场英雄剧场英雄剧", left)), (std::vector{8, 3}));
    EXPECT_EQ(lineLengths(layOutText("英雄剧场英雄剧场英雄剧", centred)), (std::vector{6, 5}));
    // Nine would break into 8 and 1; two more go down so that the last is not alone.
    EXPECT_EQ(lineLengths(layOutText("英雄剧场英雄剧场英", left)), (std::vector{6, 3}));
    // Blanks wider than the room do not open a second line, not even after a letter.
    for (const char* blanks :
         {"                                             ", "a                                            "})
        for (const TextStyle& style : {left, centred}) EXPECT_EQ(layOutText(blanks, style).lines, 1);
}

TEST_F(TextTest, ShrinksUntilItFitsItsBox) {
    TextStyle style = boxed(130, 40);
    style.shrinks = true;
    // A text that fits keeps the style's size of 20; only one that is too long gets smaller.
    EXPECT_EQ(layOutText("确定", style).fontSize, 20);
    const TextLayout layout = layOutText("Xác nhận mua hàng ngay", style);
    EXPECT_LT(layout.fontSize, 20);
    for (const auto& glyph : layout.glyphs) {
        EXPECT_TRUE((Rect{0, 0, 130, 40}.contains(glyph.origin))) << glyph.origin.x << ", " << glyph.origin.y;
    }
}

TEST_F(TextTest, AlignsInItsBox) {
    const float width = textSize("gold", {}).width;
    // Gives the origin of the "g" in a box of 200 by 100, so x is the room left of the text.
    const auto firstGlyph = [](Align align, VerticalAlign vertical) {
        TextStyle style = boxed(200, 100);
        style.align = align;
        style.verticalAlign = vertical;
        return layOutText("gold", style).glyphs.front().origin;
    };
    EXPECT_FLOAT_EQ(firstGlyph(Align::Left, VerticalAlign::Center).x, 0);
    EXPECT_FLOAT_EQ(firstGlyph(Align::Center, VerticalAlign::Center).x, (200 - width) / 2);
    EXPECT_FLOAT_EQ(firstGlyph(Align::Right, VerticalAlign::Center).x, 200 - width);
    const float top = firstGlyph(Align::Left, VerticalAlign::Top).y;
    const float middle = firstGlyph(Align::Left, VerticalAlign::Center).y;
    const float bottom = firstGlyph(Align::Left, VerticalAlign::Bottom).y;
    EXPECT_GT(bottom, 0);
    // The centre lies halfway between top and bottom, whatever the line's height.
    EXPECT_FLOAT_EQ(top - middle, middle - bottom);
}

TEST_F(TextTest, ADamagedFontIsReportedAndHasNoCharacter) {
    const TemporaryFolder folder;
    const LogLines log;
    ASSERT_TRUE(writeFile(folder.path + "damaged.ttf", "no font at all"));
    // One file exists but holds no font, the other does not exist. Each must answer false and add
    // one fault to the log.
    for (const char* file : {"damaged.ttf", "missing.ttf"}) EXPECT_FALSE(FontFace(folder.path + file, 0, 0).has('a'));
    EXPECT_EQ(log.faults.size(), 2u);
}

TEST_F(TextTest, NegativeSpacingTakesTheOutlinesRoomFirst) {
    const auto width = [](float spacing, float outline) {
        TextStyle style;
        style.letterSpacing = spacing;
        style.outlineWidth = outline;
        return textSize("gold", style).width;
    };
    const float plain = width(0, 0);
    // Four letters have three gaps, so a spacing of 3 adds 9.
    EXPECT_FLOAT_EQ(width(3, 0), plain + 9);
    EXPECT_FLOAT_EQ(width(-2, 0), plain - 6);
    // An outline of 2 gives each gap 4 to take from: -4 is used up by it, and -5 leaves -1 for
    // each of three gaps, 3 in all.
    EXPECT_FLOAT_EQ(width(-4, 2), plain);
    EXPECT_FLOAT_EQ(width(-5, 2), plain - 3);
}

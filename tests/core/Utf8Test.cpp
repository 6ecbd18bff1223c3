/*
 * Checks walking, counting, cutting and tidying UTF-8 text, where positions are bytes and one
 * character takes one to four of them. Damaged input must still bring every loop to its end.
 */
#include "core/Utf8.h"

#include <gtest/gtest.h>

TEST(Utf8, WalksByCharacter) {
    const std::string_view text = "a\u00E9\u82F1\U0001F600";
    std::u32string walked;
    // The loop has no step of its own: nextCharacter has to move `at` forward on each call, or
    // this never ends.
    for (std::size_t at = 0; at < text.size();) walked += nextCharacter(text, at);
    EXPECT_EQ(walked, U"a\u00E9\u82F1\U0001F600");
    EXPECT_EQ(countCharacters(text), 4u);
    EXPECT_EQ(text.substr(lastCharacter(text)), "\U0001F600");
}

TEST(Utf8, DamagedTextIsWalkedToItsEnd) {
    // A lone continuation, a cut character, an overlong slash, half a surrogate pair.
    for (std::string_view damaged : {"a\x80z", "a\xE8\x8Bz", "\xC0\xAFz", "\xED\xA0\x80z", "z\xE8"}) {
        std::u32string walked;
        for (std::size_t at = 0; at < damaged.size();) walked += nextCharacter(damaged, at);
        EXPECT_NE(walked.find(replacementCharacter), std::u32string::npos);
        // A broken sequence must not swallow the intact letter after it.
        EXPECT_NE(walked.find(U'z'), std::u32string::npos);
    }
}

TEST(Utf8, CutsBetweenCharacters) {
    const std::string_view text = "\u82F1\u96C4ab";
    // Each of the first two characters takes 3 bytes, so a limit of 5 falls inside the second and
    // is taken back to 3.
    const std::pair<std::size_t, std::string_view> cases[] = {
        {0, ""},   {2, ""},   {3, "\u82F1"}, {5, "\u82F1"}, {6, "\u82F1\u96C4"}, {7, "\u82F1\u96C4a"},
        {8, text}, {99, text}};
    for (const auto& [bytes, cut] : cases) EXPECT_EQ(cutToBytes(text, bytes), cut) << bytes;
}

TEST(Utf8, TextsThatLookTheSameAreTheSame) {
    const std::pair<std::string_view, std::string_view> cases[] = {
        {"Bob", "Bob"},
        {"  Bob\u00A0\u3000 the \t Great ", "Bob the Great"},
        {"B\u200Bo\uFEFFb\u2060", "Bob"},
        {"\u202Eboss", "boss"},
        {"\u00C2u C\u01A1 \u82F1\u96C4", "\u00C2u C\u01A1 \u82F1\u96C4"},
        {" \u200B ", ""},
    };
    for (const auto& [text, seen] : cases) EXPECT_EQ(visibleText(text), seen) << text;
}

// Three narrow characters, the space included, and three wide ones: 3 + 3 * 2 = 9.
TEST(Utf8, ChineseCharactersAreTwiceAsWide) { EXPECT_EQ(countColumns("\u00C2b \u82F1\uFF01\U0001F600"), 9u); }

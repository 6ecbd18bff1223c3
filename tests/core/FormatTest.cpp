/*
 * Checks the exact text that numbers and printf-like patterns turn into, also where pattern and
 * arguments don't fit together.
 */
#include <gtest/gtest.h>

#include "core/Format.h"

TEST(Format, NumbersAsPlayersSeeThem) {
    EXPECT_EQ(formatNumber(5.0), "5");
    EXPECT_EQ(formatNumber(12.5), "12.5");
    EXPECT_EQ(formatNumber(27.000000000000004), "27");
    EXPECT_EQ(formatNumber(0.07 * 100), "7");
    EXPECT_EQ(formatNumber(-0.0), "0");
}

TEST(Format, PlaceholdersTakeNumbersAndTheirTexts) {
    EXPECT_EQ(formatText("%d of %s", "7.9", 3), "7 of 3");
    EXPECT_EQ(formatText("%02d:%02d", 5, 0), "05:00");
    // The double nearest to 1.005 lies just below it, so two decimals give 1.00 and not 1.01.
    EXPECT_EQ(formatText("%0.2fMB|%5d|%-5d|", 1.005, 42, 42), "1.00MB|   42|42   |");
    EXPECT_EQ(formatText("%d%% %s", 30, "Đại"), "30% Đại");
}

TEST(Format, HostilePatternsStayText) {
    EXPECT_EQ(formatText("%s %s", "one"), "one %s");
    EXPECT_EQ(formatText("%d", "no number"), "%d");
    EXPECT_EQ(formatText("%n%p 100%", 1, 2), "%n%p 100%");
    EXPECT_EQ(formatText("%999999999d", 1).size(), 256u);
    // The precision counts bytes: "Đ" takes two and "ạ" three, so a limit of 3 leaves only the
    // first letter whole.
    EXPECT_EQ(formatText("%.3s", "Đại"), "Đ");
}

#include "content/texts/Texts.h"

#include <gtest/gtest.h>

TEST(Texts, FileWithEveryKindOfMistake) {
    std::vector<std::string> problems;
    const Texts texts = parseTexts(
        "b.first = one\n"
        "\n"
        "b.second = two\\nlines = fine\n"
        "a.late = x\n"
        "b.third\n"
        "b.third = 100% sure\n"
        "b.third = 50%% of %s\n",
        "en.txt", problems);
    EXPECT_EQ(texts.at("b.second"), "two\nlines = fine");
    ASSERT_EQ(problems.size(), 4u);
    EXPECT_EQ(problems[0], "en.txt: not sorted: a.late comes before b.second");
    EXPECT_NE(problems[1].find("b.third"), std::string::npos);
    EXPECT_NE(problems[2].find("placeholder"), std::string::npos);
    EXPECT_EQ(problems[3], "en.txt: comes twice: b.third");
}

TEST(Texts, LanguagesAgreeInKeysAndPlaceholders) {
    const Texts model{{"cost", "%d gold for %s"}, {"luck", "%.1f%%"}, {"ok", "OK"}};
    const Texts other{{"cost", "%s: %d"}, {"extra", "?"}, {"luck", "%.2f %%"}};
    std::vector<std::string> problems;
    compareTexts(model, other, "vn.txt", problems);
    EXPECT_EQ(problems,
              (std::vector<std::string>{"vn.txt: other placeholders than in the first language: cost",
                                        "vn.txt: missing: ok", "vn.txt: unknown to the first language: extra"}));
}

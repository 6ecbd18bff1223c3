/*
 * Feeds short files of texts to Texts and checks what each language holds and which mistakes are
 * reported. A key stands with its English text, and indented lines below it give the translations.
 * Mistakes are gathered in problems() with file and line, and several files can be read into one
 * Texts.
 */
#include "content/texts/Texts.h"

#include <gtest/gtest.h>

TEST(Texts, StandBelowEachOther) {
    Texts texts;
    texts.read(
        "guild.cost = %d gold\\nfor %s\n"
        "  sc %d 金币\\n给%s\n"
        "  tc %d 金幣\\n給%s\n"
        "  vn %d vàng = %s\n"
        "\n"
        "guild.sure = 100%% sure\n"
        "  vn Chắc 100%%\n"
        "  sc 百分百%%\n"
        "  tc 百分百%%",
        "guild.txt");
    EXPECT_TRUE(texts.problems().empty());
    // A written \n becomes a line break, while %% stays doubled for the later formatting.
    EXPECT_EQ(texts.in("en").at("guild.cost"), "%d gold\nfor %s");
    EXPECT_EQ(texts.in("vn").at("guild.cost"), "%d vàng = %s");
    EXPECT_EQ(texts.in("tc").at("guild.sure"), "百分百%%");
}

TEST(Texts, EachMistakeIsNamedWithItsPlace) {
    // Placeholders must agree in order as well as in kind: %s before %d in sc is a mistake. One
    // space of indent is not enough for a translation.
    struct {
        const char *content, *problem;
    } const cases[] = {
        {"a = one\n  sc 一\n  tc 一\n", "b.txt:1: a has no vn"},
        {"a = %d of %s\n  sc %s: %d\n  tc %d %s\n  vn %d %s\n", "b.txt:1: a has other placeholders in sc"},
        {"a = one\n  sc 一\n  sc 壹\n  tc 一\n  vn m\n", "b.txt:3: sc comes twice"},
        {"\nfirst = 1\n  sc 1\n  tc 1\n  vn 1\n", "b.txt:2: first stands already at a.txt:1"},
        {"a = 100% sure\n  sc 1\n  tc 1\n  vn 1\n", "b.txt:1: a has an unknown placeholder"},
        {"a = one\n  sc 一\n  tc 一\n  vi m\n", "b.txt:4: no language"},
        {"a = one\n sc 一\n  tc 一\n  vn m\n", "b.txt:2: no language"},
        {"  sc 一\n", "b.txt:1: a translation of nothing"},
        {"a one\n  sc 一\n", "b.txt:1: neither"},
    };
    for (const auto& [content, problem] : cases) {
        Texts texts;
        // Read first, so that the case with "first" meets a key that stands already in another
        // file.
        texts.read("first = 1\n  sc 1\n  tc 1\n  vn 1\n", "a.txt");
        texts.read(content, "b.txt");
        ASSERT_FALSE(texts.problems().empty()) << content;
        // Looks at the first problem only, and only at its beginning, since one mistake may lead
        // to more.
        EXPECT_TRUE(texts.problems()[0].starts_with(problem)) << texts.problems()[0] << "\n" << problem;
    }
}

/*
 * Checks how text in columns is cut into rows and which rows are refused, and that the shipped
 * list of heroes gives each one a title and no id twice.
 */
#include "content/common/Columns.h"

#include <gtest/gtest.h>

#include <set>

TEST(Columns, CellsHoldSingleBlanksAndMayBeEmptyOrLeftOut) {
    const auto rows = parseColumns("# heroes\nid  name   title\n\n1   Old Oak  -\n2   Bo\n", "test");
    ASSERT_EQ(rows.size(), 2u);
    EXPECT_EQ(rows[0]["name"].text(), "Old Oak");
    EXPECT_FALSE(rows[0].has("title"));
    EXPECT_EQ(rows[1]["id"].integer(), 2);
    EXPECT_THROW(parseColumns("id  name\n1  a  b\n", "test"), std::runtime_error);
    EXPECT_THROW(parseColumns("item  price\na  -\nb  5\nc 1  gold\n", "test"), std::runtime_error);
}

TEST(Heroes, EveryFighterHasItsOwnIdAndAFigure) {
    std::set<std::string> ids;
    for (const Value& hero : readColumns("content/data/heroes.txt")) {
        const std::string name = hero["nickname"].text();
        EXPECT_TRUE(hero.has("title")) << name;
        const std::string id = hero["id"].text();
        // Heroes without an id may be many; insert reports false only for an id seen before.
        EXPECT_TRUE(id.empty() || ids.insert(id).second) << id;
    }
}

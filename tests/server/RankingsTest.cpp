/*
 * Checks ordered lists kept in the same database as the documents. Some lists are sorted by a
 * score that is set, others hand out places from the end on, which then change owners by swapping.
 * Both take part in the commit and rollback of the documents, so a test can undo them together.
 */
#include "server/Rankings.h"

#include <gtest/gtest.h>

#include "server/Documents.h"
#include "tests/TemporaryFolder.h"

namespace {

class RankingsTest : public testing::Test {
protected:
    // "id:score" from the best on.
    std::string listed(const std::vector<Ranked>& list) {
        std::string text;
        for (const Ranked& one : list) text += (text.empty() ? "" : " ") + one.id + ":" + std::to_string(one.score);
        return text;
    }
    std::string all(std::string_view list) { return listed(rankings.from(list, 1, 100)); }

    // The order matters: the database lies in the folder and the rankings use the database, so
    // they are built in this order and destroyed in reverse.
    TemporaryFolder folder;
    Documents documents{folder.path + "players.db"};
    Rankings rankings{documents.database()};
};

TEST_F(RankingsTest, equalScoresStandByTieAndThenById) {
    rankings.set("power", "10002", 50, 3);
    rankings.set("power", "9", 50, 3);
    rankings.set("power", "10001", 50, 4);
    rankings.set("power", "7", 80);
    rankings.set("power", "8", 20, 9);
    rankings.set("stars", "8", 1000);
    // With equal score and tie, 9 stands before 10002, so ids compare as numbers and not as text.
    EXPECT_EQ(all("power"), "7:80 10001:50 9:50 10002:50 8:20");
    EXPECT_EQ(listed(rankings.from("power", 3, 2)), "9:50 10002:50");
    const std::vector<Ranked> list = rankings.from("power", 1, 100);
    for (std::size_t i = 0; i < list.size(); ++i) {
        EXPECT_EQ(list[i].place, i + 1);
        EXPECT_EQ(rankings.place("power", list[i].id), i + 1) << list[i].id;
    }
    EXPECT_EQ(rankings.place("power", "1"), 0) << "not listed";
    // The nearest scores come first: 50 is 5 away from 55, 80 is 25 away, and 20 with its 35 no
    // longer fits among four.
    EXPECT_EQ(listed(rankings.near("power", 55, 4)), "10001:50 9:50 10002:50 7:80");
}

TEST_F(RankingsTest, placesAreFoughtForFromTheEndOn) {
    for (const char* id : {"5", "3", "4"}) rankings.append("arena", id);
    rankings.append("arena", "5");
    EXPECT_EQ(rankings.place("arena", "5"), 1) << "who is listed keeps his place";
    rankings.keepPlaces();
    rankings.swap("arena", "4", "5");
    // 77 is not listed, so this swap changes nothing.
    rankings.swap("arena", "4", "77");
    rankings.append("arena", "6");
    EXPECT_EQ(listed(rankings.from("arena", 1, 9)), "4:-1 3:-2 5:-3 6:-4");
    // keepPlaces ran before the swap, when 4 was third; 6 came later and has 0.
    EXPECT_EQ(rankings.find("arena", "4").yesterday, 3);
    EXPECT_EQ(rankings.find("arena", "6").yesterday, 0);
    rankings.remove("arena", "3");
    EXPECT_EQ(rankings.place("arena", "5"), 2);
}

TEST_F(RankingsTest, changesBelongToTheRequest) {
    rankings.set("power", "1", 10);
    documents.open("card", "1").set("name", "Ada");
    documents.commit();
    rankings.set("power", "1", 99);
    EXPECT_TRUE(documents.changed());
    documents.rollBack();
    EXPECT_FALSE(documents.changed());
    EXPECT_EQ(rankings.find("power", "1").score, 10);
    rankings.removeList("power");
    documents.commit();
    EXPECT_EQ(all("power"), "");
}

}  // namespace

// What players see of each other, and of the residents.

#include <optional>
#include <set>

#include "app/network/ReplyCodes.h"
#include "server/Rankings.h"
#include "server/requests/Residents.h"
#include "tests/server/ServerTest.h"

namespace {

// Ada alone with the server and its residents. Tests act through requests and then use inspect()
// to compare the stored cards and rankings, which no reply shows in full.
class CardsTest : public ServerTest {
protected:
    CardsTest() { ada->registerAs("ada"); }

    // Looks into what the server has stored.
    template <class Work>
    void inspect(Work&& work) {
        // The documents are opened while the server is stopped, and the rankings share their
        // database.
        whileStopped([&](Documents& documents) {
            Rankings rankings(documents.database());
            work(documents, rankings);
        });
        // The old caller holds the address and session from before the restart. A new one takes
        // the present address, and logging in gives it a session.
        ada.emplace(server.address());
        ada->logInAs("ada");
    }
    // Where residents are met.
    void reachLevelTen() {
        inspect(
            [](Documents& documents, Rankings&) { documents.open("player", "10001")["profile"].set("expAll", 400); });
    }

    // Optional, so that inspect() can replace the caller in place. `server` belongs to the base
    // class and therefore exists by now.
    std::optional<Caller> ada{server.address()};
};

// A card is a copy of what others may see of a player. Name, icon and equipment are changed by
// request, and each change has to reach the card and the rankings.
TEST_F(CardsTest, followTheirPlayers) {
    std::int64_t before = 0;
    inspect([&](Documents& documents, Rankings& rankings) {
        before = rankings.find("topFive", "10001").score;
        // The item has to be in the bag before the request below can put it on the hero.
        documents.open("player", "10001")["items"].set("equip_1003", 1);
    });
    ada->info(request::PLAYER_CHANGE_NAME, Value::list({"Ada", 10401}));
    ada->info(request::PLAYER_CHANGE_HEAD_ICON, Value::list({"hero_1103"}));
    ada->info(request::HERO_ACCOUNTER_EQUIP, Value::list({"hero_1001", 0}));
    inspect([&](Documents& documents, Rankings& rankings) {
        const Value card = documents.look("card", "10001");
        EXPECT_EQ(card["name"].text(), "Ada");
        EXPECT_EQ(card["headIcon"].text(), "hero_1103");
        const Value hero = card["defenders"]["best"]["0"];
        EXPECT_EQ(hero["heroId"].text(), "hero_1001");
        EXPECT_TRUE(hero["equip"]["0"].isTable());
        EXPECT_EQ(hero["level"].integer(), 1);
        EXPECT_GT(rankings.find("topFive", "10001").score, before);
        EXPECT_EQ(rankings.find("stars", "10001").score, 1);
    });
}

// Residents have to pass for players: they have names and frames, their names are taken, and their
// levels rise with time.
TEST_F(CardsTest, residentsFillTheListsAndGrow) {
    reachLevelTen();
    const Value ranking = ada->info(request::RANKING_LIST_GET_ARENA_RANKING)["ranking"];
    ASSERT_EQ(ranking.size(), 50u);
    for (const auto& [place, person] : ranking.entries()) {
        EXPECT_FALSE(person["name"].text().empty()) << place;
        EXPECT_TRUE(person["headFrame"].isText()) << place;
    }
    EXPECT_EQ(ada->code(request::PLAYER_CHANGE_NAME, Value::list({ranking["1"]["name"], 0})), nameTaken);

    std::int64_t newcomer = 0, veteran = 0;
    // Writes into the two variables above on each call, which is why `before` keeps the first
    // level of the veteran.
    const auto levels = [&](Documents& documents, Rankings&) {
        newcomer = documents.look("card", "1")["level"].integer();
        veteran = documents.look("card", "300")["level"].integer();
    };
    inspect(levels);
    EXPECT_EQ(newcomer, 1);
    EXPECT_GT(veteran, 60);
    const std::int64_t before = veteran;
    now += 8 * 86400;
    // inspect() runs its work before it logs in again, so this request is what lets the server
    // catch up on the eight days first.
    ada->info(request::PLAYER_SYNC_DATA);
    inspect(levels);
    EXPECT_LT(newcomer, 5);
    EXPECT_GT(veteran, before);
}

// Calls the function directly, without a request. No resident may send the same hero into two
// teams or twice into one.
TEST_F(CardsTest, residentsSendEachHeroIntoOneTeam) {
    const Tables tables(parseJson(*files.read("server/settings.en.json")));
    // 35 is the lowest level at which three teams are asked for; 8 and 90 lie on either side.
    for (const int level : {8, 35, 90}) {
        for (std::int64_t number = 1; number <= 300; ++number) {
            std::set<std::string> heroes;
            const std::size_t teams = level < 35 ? 1 : 3;
            for (std::size_t team = 0; team < teams; ++team)
                for (const Value& hero : teamOfResident(tables, number, level, team).rows())
                    heroes.insert(hero["heroId"].text());
            // The set drops duplicates, so one repeated hero makes it too small: three teams need
            // 15 different ids.
            EXPECT_EQ(heroes.size(), 5 * teams) << number << " at level " << level;
        }
    }
}

}  // namespace

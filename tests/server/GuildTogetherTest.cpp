// Two players of one guild, each at his own client: what one does, the other soon knows, and nothing is given twice.

#include <sqlite3.h>

#include <future>

#include "app/network/ReplyCodes.h"
#include "tests/server/GuildPlayers.h"

namespace {

using namespace request;

// Checks what the members of one guild learn of each other's doings, who wins when two ask at
// once, and how a start settles documents that disagree. The constructor gives all three players
// the same means and lets Ada found the guild whose id the tests share. A raid battle needs its
// order: join, openRaid, then take to reserve the stage, begin to start the fight and end to
// report what the boss has left. news and raidNews read what the others are told about it.
constexpr const char* stage = "stageR_07_01";

class GuildTogetherTest : public GuildPlayers {
protected:
    GuildTogetherTest() {
        change([](Documents& documents) {
            for (const char* id : {"10001", "10002", "10003"}) {
                Value player = documents.open("player", id), profile = player["profile"];
                for (const char* currency : {"diamond", "gold", "strength"}) profile.set(currency, 1000);
                profile.set("expAll", 60000);
                player.set("stages", Value::table({{"stageN_07_08", Value::table({{"result", 3}})},
                                                   {"stageL_04_08", Value::table({{"result", 3}})}}));
            }
        });
        // Founded after change, because that is what gives Ada the means and a fresh login.
        guild = ada->info(GUILD_CREATE_LEAGUE, Value::list({"Night Oil", "equip_1002"}))["league"]["id"].text();
    }
    void openRaid() {
        // The activity is written in rather than earned, and change logs all three in again on the
        // way.
        change([&](Documents& documents) { documents.open("guild", guild).set("activeValue", 7000); });
        ada->info(LEAGUE_OPENORRESET_LEAGUESTAGE, Value::list({stage, true}));
    }

    // What a client hears every 40 seconds without asking for anything.
    static Value news(Caller& player) { return player.info(PLAYER_SYNC_DATA); }
    static Value raidNews(Caller& player) { return news(player)["leagueStage"]["stage_07"]; }
    static Value only(const Value& id) { return Value::table({{"0", id}}); }
    // Gives 200 both for entering at once and for an application that has to wait.
    std::int64_t join(Caller& player) { return player.code(GUILD_APPLY_FORJOIN_LEAGUE, only(guild)); }
    static std::int64_t take(Caller& player) { return player.code(LEAGUE_DOUBTFULBEFORE, Value::list({stage})); }
    static std::int64_t begin(Caller& player) {
        return player.code(LEAGUE_GET_AWARD, Value::list({stage, Value::table()}));
    }
    static std::int64_t end(Caller& player, int left) {
        const Value boss = Value::table({{"boss", Value::table({{"hp", left}})}});
        return player.code(LEAGUE_STAGE_BATTLE, Value::list({Value::list({"hero_1001"}), stage, Value::list(),
                                                             Value::table({{"1", boss}}), 1000}));
    }
    // Both at once, each over a connection of his own.
    template <class Ask>
    std::pair<std::int64_t, std::int64_t> race(Ask ask) {
        // launch::async forces a second thread; without it the call might be put off until get,
        // and the two would run one after the other.
        auto first = std::async(std::launch::async, [&] { return ask(*bob); });
        const std::int64_t second = ask(*eve);
        // Sorted, because either may win: the pair reads the same whoever was faster. minmax
        // returns references, one of them to the temporary from get, so the return type has to
        // hold values.
        return std::minmax(first.get(), second);
    }

    std::string guild;
};

// A damaged record goes on from the copy, and so may cards or guilds of another day.
TEST_F(GuildTogetherTest, afterADamageEverybodyIsInOneGuild) {
    ASSERT_EQ(join(*bob), 200);
    server.stop();
    const std::string path = folder.path + "players/players.db";
    {
        // The scope closes Documents before the same file is opened with sqlite3 below.
        Documents documents(path);
        Value members = documents.open("guild", guild)["members"], dissolved = documents.open("guild", "999999");
        dissolved.set("id", "999999");
        // A true copy, so that taking Bob out of the real guild below leaves him in the dissolved
        // one.
        dissolved.set("members", members.copy());
        documents.open("card", "10001").erase("guild");
        // Bob's card still names the guild that no longer lists him; with Ada it is the other way
        // round.
        members.erase("10002");
        documents.commit();
    }
    sqlite3* database = nullptr;
    sqlite3_open(path.c_str(), &database);
    // Eve's card gets a body that is not JSON: this is the damage, while the other documents
    // merely disagree.
    sqlite3_exec(database, "UPDATE documents SET body='?' WHERE kind='card' AND key='10003'", nullptr, nullptr,
                 nullptr);
    sqlite3_close(database);
    // A start that ended too early has mended it.
    { Documents documents(path); }
    // The card has been mended already at this point, and the guilds must still be put in order.
    start();
    change([&](Documents& documents) {
        EXPECT_EQ(documents.look("card", "10001")["guild"].text(), guild);
        EXPECT_EQ(documents.look("guild", guild)["members"].size(), 2u) << "who came later stays";
        EXPECT_FALSE(documents.look("guild", "999999"));
    });
}

TEST_F(GuildTogetherTest, whoIsLostWithADamagedFileLeadsNobody) {
    ASSERT_EQ(join(*bob), 200);
    whileStopped([](Documents& documents) {
        for (const char* kind : {"player", "card"}) documents.open(kind, "10001").clear();
        documents.open("mended", "records").set("older", 1);
    });
    // change would log Ada in as well, whose documents have just been emptied, so Bob gets a
    // connection of his own.
    Caller member(server.address());
    member.logInAs("bob");
    const Value told = member.info(GUILD_GET_LEAGUE_INFO);
    EXPECT_FALSE(told["member"].has("10001"));
    EXPECT_EQ(told["leaguePlayer"]["duty"].integer(), 1);
}

TEST_F(GuildTogetherTest, whatOneDoesTheOtherSoonKnows) {
    ada->info(GUILD_UPDATE_SETTING, Value::list({"equip_1002", 1, 10, 0}));
    EXPECT_EQ(join(*bob), 200);
    EXPECT_EQ(news(*ada)["applyRecord"]["10002"]["id"].integer(), 10002) << "the door in town shows a red point";
    EXPECT_FALSE(news(*bob)["league"].has("name"));
    ada->info(GUILD_AGREE_APPLY, Value::list({Value::list({10002})}));
    const Value accepted = news(*bob);
    EXPECT_EQ(accepted["league"]["name"].text(), "Night Oil");
    EXPECT_EQ(accepted["leaguePlayer"]["duty"].integer(), 3);

    bob->info(GUILD_SAVE_LEAGUE_CHAT, Value::list({"Good evening!"}));
    EXPECT_EQ(ada->info(GUILD_GET_LEAGUE_CHAT)["leagueChat"]["0"]["content"].text(), "Good evening!");
    EXPECT_TRUE(eve->info(GUILD_GET_LEAGUE_CHAT)["leagueChat"].empty());

    openRaid();
    EXPECT_EQ(take(*bob), 200);
    EXPECT_EQ(raidNews(*ada)["isDoublt"]["player"]["id"].integer(), 10002);
    EXPECT_EQ(begin(*bob), 200);
    EXPECT_EQ(raidNews(*ada)["isDoublt"]["type"].integer(), 1);
    EXPECT_EQ(end(*bob, 100), 200);
    EXPECT_EQ(raidNews(*ada)["recordInternal"][stage]["1"]["boss"]["singleHP"].integer(), 100);
    // The stage is free again after the end, although the boss still has 100 left.
    EXPECT_EQ(raidNews(*ada)["isDoublt"]["isEnter"].integer(), 1) << "it is anybody's turn";
    bob->info(LEAGUE_APPLY_ITEM, Value::list({"equip_shard_7001"}));
    EXPECT_EQ(news(*ada)["leagueStage"]["wareHouse"]["proposers"]["0"]["player"]["id"].integer(), 10002);
}

TEST_F(GuildTogetherTest, whoIsSentAwayInAFightHoldsNobodyUp) {
    EXPECT_EQ(join(*bob), 200);
    openRaid();
    ada->info(GUILD_SET_PLAYER_DUTY, Value::list({10002, 2}));
    bob->info(GUILD_SEND_EMPLOY, Value::list({"hero_1001"}));
    bob->info(LEAGUE_APPLY_ITEM, Value::list({"equip_shard_7001"}));
    EXPECT_EQ(take(*bob), 200);
    EXPECT_EQ(begin(*bob), 200);
    ada->info(GUILD_KICK_PLAYER, only(10002));

    // He reports a boss with 0 left but is no member by now. The result is not written down, as
    // the -1 further on shows.
    EXPECT_EQ(end(*bob, 0), battleRefused);
    const Value left = news(*bob);
    // The fields must be there and empty; a reply that leaves them out fails the test.
    for (const char* gone : {"league", "leaguePlayer", "member", "applyRecord"})
        EXPECT_TRUE(left.has(gone) && left[gone].empty()) << gone;
    const Value raid = news(*ada)["leagueStage"];
    EXPECT_EQ(raid["stage_07"]["isDoublt"]["isEnter"].integer(), 1);
    EXPECT_EQ(raid["stage_07"]["recordInternal"][stage]["1"]["boss"]["singleHP"].integer(), -1) << "unhurt";
    EXPECT_TRUE(raid["wareHouse"]["proposers"].empty());
    EXPECT_EQ(take(*ada), 200);
    EXPECT_EQ(begin(*ada), 200);

    // What he lent stays behind with his old guild.
    now += 3600;
    bob->info(GUILD_CREATE_LEAGUE, Value::list({"Day Oil", "equip_1002"}));
    EXPECT_TRUE(bob->info(GUILD_GET_ALL_EMPLOY)["allEmploy"].empty());
}

TEST_F(GuildTogetherTest, theLastPlaceIsGivenOnce) {
    change([&](Documents& documents) {
        Value members = documents.open("guild", guild)["members"];
        // Ada is the first member, so 48 invented ids from 20000 up make 49 and leave one place of
        // 50.
        for (int id = 20000; members.size() < 49; ++id) members.set(std::to_string(id), Value::table({{"duty", 3}}));
    });
    EXPECT_EQ(race([&](Caller& player) { return join(player); }), std::pair(200l, std::int64_t(guildFull)));
    EXPECT_EQ(ada->info(GUILD_GET_LEAGUE_INFO)["member"].size(), 50u);
}

TEST_F(GuildTogetherTest, oneFightsAtATime) {
    for (Caller* player : {&*bob, &*eve}) EXPECT_EQ(join(*player), 200);
    openRaid();
    EXPECT_EQ(race(take), std::pair(200l, 200l)) << "the answer says who was faster";
    // Both takes are accepted, so the codes do not tell who holds the stage; isDoublt does, and
    // all three clients must read the same holder.
    const Value holder = raidNews(*ada)["isDoublt"]["player"]["id"];
    for (Caller* player : {&*bob, &*eve}) EXPECT_EQ(raidNews(*player)["isDoublt"]["player"]["id"], holder);
    // Here the code does tell: one of the two gets in, the other hears raidStageTaken.
    EXPECT_EQ(race(begin), std::pair(200l, std::int64_t(raidStageTaken)));
}

}  // namespace

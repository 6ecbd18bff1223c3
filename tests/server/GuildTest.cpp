// Players found guilds, join those of others, and live in them.

#include "app/network/ReplyCodes.h"
#include "tests/server/GuildPlayers.h"

namespace {

using namespace request;

// Plays the life of guilds through the requests of three players whose duties change as a test
// goes on. The constructor writes plenty of currency and three different amounts of expAll into
// their documents; after that a test founds a guild with found or turns to those of the residents.
// Waiting times are passed by moving now, and residents act on their own in between. Each step
// builds on the members and duties left by the one before, so the order inside a test matters.
constexpr std::int64_t day = 86400;

class GuildTest : public GuildPlayers {
protected:
    GuildTest() {
        change([](Documents& documents) {
            int level = 60000;
            for (const char* id : {"10001", "10002", "10003"}) {
                Value profile = documents.open("player", id)["profile"];
                for (const char* currency : {"diamond", "gold"}) profile.set(currency, 100000);
                // 60000, 40000 and 20000: Ada is the strongest and Eve the weakest, which decides
                // who may bow to whom.
                profile.set("expAll", level);
                profile.set("strength", 100);
                level -= 20000;
            }
        });
    }
    std::string found(Caller& player, const char* name = "Night Oil") {
        return player.info(GUILD_CREATE_LEAGUE, Value::list({name, "equip_1002"}))["league"]["id"].text();
    }
    static Value only(const Value& id) { return Value::table({{"0", id}}); }
    static Value twice(const char* id) { return Value::list({Value::list({id})}); }
    static Value guildOf(Caller& player) { return player.info(GUILD_GET_LEAGUE_INFO); }
    // 1 is the president, 2 an elder and 3 an ordinary member.
    static std::int64_t duty(Caller& player) { return guildOf(player)["leaguePlayer"]["duty"].integer(); }
};

TEST_F(GuildTest, isFoundedJoinedAndLedOn) {
    const Value offered = guildOf(*ada);
    // Without a guild, league is a list of guilds to choose from; for a member it holds the fields
    // of his own.
    EXPECT_EQ(offered["isHave"].integer(), 0);
    EXPECT_EQ(offered["league"].size(), 6u) << "those of the residents";
    // A zero-width space has bytes but shows nothing, so it counts as an empty name.
    EXPECT_EQ(ada->code(GUILD_CREATE_LEAGUE, Value::list({"\u200B", "equip_1002"})), nameEmpty);
    EXPECT_EQ(ada->code(GUILD_CREATE_LEAGUE, Value::list({"Night Oil", "../x"})), unknownThing);
    const std::string guild = found(*ada);
    EXPECT_EQ(guild.size(), 5u);
    // Names are compared without regard to case.
    EXPECT_EQ(bob->code(GUILD_CREATE_LEAGUE, Value::list({"night oil", "equip_1002"})), nameTaken);
    EXPECT_EQ(bob->info(GUILD_QUERY_LEAGUE_BYID, Value::list({guild, "equip_1002"}))["league"]["name"].text(),
              "Night Oil");
    EXPECT_FALSE(bob->info(GUILD_QUERY_LEAGUE_BYID, Value::list({"00000", "equip_1002"})).has("league"));

    EXPECT_EQ(bob->info(GUILD_APPLY_FORJOIN_LEAGUE, only(guild))["member"].size(), 2u) << "open to anybody";
    EXPECT_EQ(bob->code(GUILD_UPDATE_SETTING, Value::list({"equip_1002", 1, 10, 0})), officersOnly);
    // This turns the open door into one with applications: Bob walked in, Eve has to wait.
    ada->info(GUILD_UPDATE_SETTING, Value::list({"equip_1003", 1, 10, 0}));
    EXPECT_FALSE(eve->info(GUILD_APPLY_FORJOIN_LEAGUE, only(guild)).has("league")) << "waits for an answer";
    EXPECT_EQ(guildOf(*ada)["applyRecord"].size(), 1u);
    EXPECT_EQ(guildOf(*bob)["applyRecord"].size(), 0u);
    EXPECT_EQ(bob->code(GUILD_AGREE_APPLY, twice("10003")), officersOnly);
    EXPECT_EQ(ada->info(GUILD_AGREE_APPLY, twice("10003"))["applyRecord"].size(), 0u);
    EXPECT_EQ(ada->code(GUILD_AGREE_APPLY, twice("10003")), applicantGone);

    // An elder appoints elders and sends members away, nobody above.
    EXPECT_EQ(bob->code(GUILD_SET_PLAYER_DUTY, Value::list({"10003", 2})), officersOnly);
    ada->info(GUILD_SET_PLAYER_DUTY, Value::list({"10002", 2}));
    // Bob is an elder now and still may not name a president, send Ada away or dissolve the guild.
    EXPECT_EQ(bob->code(GUILD_SET_PLAYER_DUTY, Value::list({"10003", 1})), officersOnly);
    EXPECT_EQ(bob->code(GUILD_KICK_PLAYER, only("10001")), officersOnly);
    EXPECT_EQ(bob->code(GUILD_DISMISS_LEAGUE), officersOnly);

    // A president who leaves is followed by the next in duty.
    ada->info(GUILD_QUIT_LEAGUE);
    EXPECT_EQ(duty(*bob), 1);
    // Who leaves by himself waits two days, who is sent away one hour; that is why 3600 seconds
    // are enough for Eve.
    EXPECT_EQ(ada->code(GUILD_APPLY_FORJOIN_LEAGUE, only(guild)), leftGuildWithinTwoDays);
    bob->info(GUILD_KICK_PLAYER, only("10003"));
    EXPECT_EQ(eve->code(GUILD_APPLY_FORJOIN_LEAGUE, only(guild)), leftGuildWithinTheHour);
    now += 3600;
    EXPECT_FALSE(eve->info(GUILD_APPLY_FORJOIN_LEAGUE, only(guild)).has("league"));
    EXPECT_GE(bob->info(GUILD_GET_RECORD, Value::list({guild}))["leagueRecord"].size(), 6u);

    bob->info(GUILD_QUIT_LEAGUE);
    // Eve's application does not make her a member, so Bob is the last one and the guild goes with
    // him.
    EXPECT_FALSE(eve->info(GUILD_QUERY_LEAGUE_BYID, Value::list({guild, "equip_1002"})).has("league"))
        << "nobody is left in it";
}

TEST_F(GuildTest, aloneAmongResidents) {
    // 10003 is open to all, 10002 answers applications.
    EXPECT_EQ(ada->code(GUILD_APPLY_FORJOIN_LEAGUE, only("10001")), guildClosed);
    // These are ids of residents' guilds, not of the players with the same numbers.
    EXPECT_FALSE(ada->info(GUILD_APPLY_FORJOIN_LEAGUE, only("10002")).has("league"));
    EXPECT_EQ(guildOf(*ada)["isHave"].integer(), 0);
    now += 60;
    EXPECT_EQ(guildOf(*ada)["isHave"].integer(), 1) << "somebody has read it";
    now += 4 * day;
    EXPECT_EQ(duty(*ada), 2) << "trusted after three days";
    EXPECT_GT(guildOf(*ada)["league"]["activeValue"].integer(), 0);

    const std::string guild = found(*bob);
    now += 3 * day;
    // Nothing was asked in those three days, yet the arrivals and the bows are there at the first
    // look.
    EXPECT_GT(guildOf(*bob)["member"].size(), 1u) << "residents come";
    EXPECT_GT(guildOf(*bob)["leaguePlayer"]["worshiped"]["rewards"]["gold"].integer(), 0) << "and bow";
}

TEST_F(GuildTest, itsPlaceIsComparedWithYesterdaysAlsoWhenNobodyLooked) {
    const std::string guild = found(*ada);
    const auto board = [&] { return ada->info(RANKING_GUILD)["pvpPlayerInfo"]; };
    EXPECT_GT(board()["currentRank"].integer(), 1);
    change([&](Documents& documents) { documents.open("guild", guild).set("activeValue", 900000); });
    now += day;
    EXPECT_EQ(board()["currentRank"].integer(), 1);
    // The raised activeValue counts for yesterday as well, so yesterday's place is 1 too and the
    // change is 0. A comparison with the last place anybody saw would give something else.
    EXPECT_EQ(board()["rankChange"].integer(), 0);
}

TEST_F(GuildTest, bowsBringBothSidesSomething) {
    const std::string guild = found(*ada);
    bob->info(GUILD_APPLY_FORJOIN_LEAGUE, only(guild));
    // Ada has 60000 expAll and Bob 40000, so she is refused and he is not.
    EXPECT_EQ(ada->code(GUILD_FREE_WORSHIP, Value::list({"10002"})), bowsOnlyToStronger);
    const Value bow = bob->info(GUILD_FREE_WORSHIP, Value::list({"10001"}));
    EXPECT_EQ(bow["gain"]["strength"].integer(), 10);
    EXPECT_EQ(bow["leaguePlayer"]["worship"]["count"].integer(), 1);
    EXPECT_EQ(bob->code(GUILD_FREE_WORSHIP, Value::list({"10001"})), bowedToday);
    // Eve is not in the guild, and that is the answer even though Bob has already bowed today.
    EXPECT_EQ(bob->code(GUILD_FREE_WORSHIP, Value::list({"10003"})), memberGone);
    EXPECT_EQ(ada->info(GUILD_GET_WORSHIP_REWARD)["gain"]["gold"].integer(), 3000);
    EXPECT_EQ(ada->code(GUILD_GET_WORSHIP_REWARD), unknownThing);
}

TEST_F(GuildTest, lentHeroesEarnAlsoWhileTheirOwnerIsAway) {
    const std::string guild = found(*ada);
    bob->info(GUILD_APPLY_FORJOIN_LEAGUE, only(guild));
    EXPECT_EQ(bob->info(GUILD_SEND_EMPLOY, Value::list({"hero_1001"}))["condottiere"].size(), 1u);
    EXPECT_EQ(bob->code(GUILD_BACK_TEAM, Value::list({0})), stayTooShort);

    const Value pool = ada->info(GUILD_GET_ALL_EMPLOY)["allEmploy"]["10002"]["hero_1001"];
    // The price is read instead of written down here, because the fee paid and the owner's reward
    // are both compared with it below.
    const std::int64_t cost = pool["employCost"].integer();
    EXPECT_GT(cost, 0);
    EXPECT_EQ(ada->info(GUILD_EMPLOY_DETAIL, Value::list({"10002", "hero_1001"}))["heroDetail"]["heroId"].text(),
              "hero_1001");
    const Value hired = Value::table({{"playerId", "10002"}, {"heroId", "hero_1001"}});
    const Value begun = ada->info(STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", hired}));
    EXPECT_EQ(begun["hireHero"]["heroId"].text(), "hero_1001");
    EXPECT_EQ(begun["pay"]["gold"].integer(), cost);
    EXPECT_EQ(ada->code(STAGE_NORMAL_GET_AWARD, Value::list({"stageN_01_01", hired})), hiredToday);
    EXPECT_EQ(ada->info(GUILD_GET_ALL_EMPLOY)["employ"].size(), 1u);

    now += 3600;
    const Value back = bob->info(GUILD_BACK_TEAM, Value::list({0}));
    EXPECT_EQ(back["employReward"]["gold"].integer(), cost);
    EXPECT_GT(back["stayReward"]["gold"].integer(), 0);
    // The gain is the sum of both rewards: the whole fee that Ada paid, and the pay for an hour's
    // stay.
    EXPECT_EQ(back["gain"]["gold"].integer(), cost + back["stayReward"]["gold"].integer());
    EXPECT_EQ(ada->code(GUILD_EMPLOY_DETAIL, Value::list({"10002", "hero_1001"})), mercenaryGone);
}

}  // namespace

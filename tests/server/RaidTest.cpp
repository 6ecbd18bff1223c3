// A guild goes through the raid together, one after the other.

#include "app/network/ReplyCodes.h"
#include "tests/server/GuildPlayers.h"

namespace {

using namespace request;

constexpr const char *first = "stageR_07_01", *guild = "10003";

// Ada is player 10001, bob 10002 and eve 10003; the guild's equal number 10003 names another kind
// of document. Time passes by adding seconds to now.
class RaidTest : public GuildPlayers {
protected:
    RaidTest() {
        change([](Documents& documents) {
            Value members = Value::table();
            for (const char* id : {"10001", "10002", "10003"}) {
                Value player = documents.open("player", id);
                player["profile"].set("expAll", 60000);
                player.set("stages", Value::table({{"stageN_07_08", Value::table({{"result", 3}})},
                                                   {"stageL_04_08", Value::table({{"result", 3}})}}));
                documents.open("card", id).set("guild", guild);
                // The table is still empty for the first id, so 10001 gets duty 1 and acts as an
                // officer, while the others get duty 3.
                members.set(id, Value::table({{"duty", members.empty() ? 1 : 3}}));
            }
            Value record = documents.open("guild", guild);
            record.set("name", "Lamplighters");
            // No residents among them.
            record.set("typeForJoin", 2);
            // Chapter 07 costs 3000 to open and as much to begin anew: 7000, 4000, 1000, and then
            // the points no longer suffice.
            record.set("activeValue", 7000);
            record.set("members", members);
        });
    }
    // With true the chapter is opened, with false an open one begins anew.
    static Value open(const char* stage, bool isOpening = true) { return Value::list({stage, isOpening}); }
    static Value chapterIn(const Value& info) { return info["leagueStage"]["stage_07"]; }
    static Value chapterOf(Caller& player) { return chapterIn(player.info(LEAGUE_ENTER_LEAGUESTAGE)); }
    std::int64_t take(Caller& player, const char* stage = first) {
        return player.code(LEAGUE_DOUBTFULBEFORE, Value::list({stage}));
    }
    // Tells who holds the chapter, or nothing when the place is free. It asks about the third
    // stage while the tests take the first, as the lock counts for the whole chapter. isEnter 0
    // means taken, and type 1 a fight under way.
    static std::string holderOf(Caller& player) {
        const Value lock = chapterIn(player.info(LEAGUE_WHODOUBTFUL, Value::list({"stageR_07_03"})))["isDoublt"];
        return lock["isEnter"].sameId(0)
                   ? lock["player"]["id"].text() + (lock["type"].sameId(1) ? " fights" : " chooses")
                   : "";
    }
    // Leaves every enemy of the current wave and those before with this health.
    static Value report(Caller& player, const char* stage, double left, double damage = 1e9) {
        // The waves are copied from the server's own record, read through the player's request, so
        // he must still be in the guild.
        const Value record = chapterOf(player)["recordInternal"][stage];
        Value waves = Value::table();
        for (const auto& [wave, enemies] : record.entries()) {
            if (wave == "final") {
                waves.set(wave, Value::table({{"hp", left}}));
                continue;
            }
            waves.set(wave, Value::table());
            for (const auto& [key, enemy] : enemies.entries()) waves[wave].set(key, Value::table({{"hp", left}}));
        }
        return Value::list({Value::list({"hero_1001"}), stage, Value::list(), waves, damage});
    }
    // The whole way of a fight.
    Value fight(Caller& player, const char* stage, double left) {
        // Take the place, begin, report: beginning is refused to whoever does not hold the place,
        // and a result without a begun fight is refused too. This costs one of the two tries of
        // the day. EXPECT does not stop the function, so the later requests are sent even after a
        // failed take.
        EXPECT_EQ(take(player, stage), 200);
        player.info(LEAGUE_GET_AWARD, Value::list({stage, Value::table()}));
        return player.info(LEAGUE_STAGE_BATTLE, report(player, stage, left));
    }
};

TEST_F(RaidTest, officersOpenChaptersForPoints) {
    EXPECT_EQ(bob->info(LEAGUE_ENTER_LEAGUESTAGE)["leagueStage"]["isHave"].integer(), 1) << "no chapter, no raid";
    EXPECT_EQ(bob->code(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first)), officersOnly);
    EXPECT_EQ(ada->code(LEAGUE_OPENORRESET_LEAGUESTAGE, open("stageR_08_01")), raidWayClosed);
    EXPECT_EQ(ada->code(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first, false)), unknownThing);
    const Value opened = ada->info(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first)), chapter = chapterIn(opened);
    EXPECT_EQ(opened["league"]["activeValue"].integer(), 4000);
    EXPECT_EQ(chapter["currentStage"].text(), first);
    EXPECT_EQ(chapter["currentWave"].integer(), 1);
    EXPECT_EQ(chapter["remainingNum"].integer(), 2);
    // Had this cost 3000 again, the new beginning below would find 1000 points and be refused.
    EXPECT_EQ(ada->code(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first)), 200) << "open already, paid once";

    fight(*bob, first, 5);
    now += 100;
    // Eve sees the wound bob left, since the guild shares one record. After the new beginning the
    // field is -1, for an enemy nobody has hurt.
    EXPECT_EQ(chapterOf(*eve)["recordInternal"][first]["1"]["2"]["singleHP"].integer(), 5);
    EXPECT_EQ(chapterIn(ada->info(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first, false)))["startTime"].integer(), now);
    EXPECT_EQ(chapterOf(*eve)["recordInternal"][first]["1"]["2"]["singleHP"].integer(), -1);
    EXPECT_EQ(ada->code(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first, false)), tooFewActivityPoints) << "1000 are left";
}

TEST_F(RaidTest, oneMemberAtATimeChoosesAndFights) {
    ada->info(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first));
    EXPECT_EQ(take(*ada), 200);
    // Bob gets 200 though ada holds the place, so the code alone does not tell him whether he has
    // it.
    EXPECT_EQ(take(*bob), 200) << "the answer says who was faster";
    EXPECT_EQ(holderOf(*bob), "10001 chooses");
    const Value begin = Value::list({first, Value::table()});
    EXPECT_EQ(bob->code(LEAGUE_GET_AWARD, begin), raidStageTaken);
    // After 60 seconds of choosing, the place is free again, and ada can no longer begin once bob
    // has taken it.
    now += 60;
    EXPECT_EQ(holderOf(*bob), "");
    EXPECT_EQ(take(*bob), 200);
    EXPECT_EQ(ada->code(LEAGUE_GET_AWARD, begin), raidStageTaken);
    const Value carried = bob->info(LEAGUE_GET_AWARD, begin)["loot"]["1"];
    EXPECT_GT(carried.size(), 1u);
    EXPECT_EQ(holderOf(*ada), "10002 fights");
    EXPECT_EQ(ada->code(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first, false)), raidStageTaken);
    EXPECT_EQ(bob->code(LEAGUE_GET_AWARD, begin), raidStageTaken) << "one fight at a time";

    // He pauses for long, but nobody has taken his place.
    now += 300;
    // The lock has run out, yet the fight is still his: the report counts as long as nobody took
    // the place in between.
    EXPECT_EQ(holderOf(*ada), "");
    // The class name is needed, since the new variable hides the function of the same name within
    // its own initializer.
    const Value report = RaidTest::report(*bob, first, 1);
    EXPECT_EQ(bob->code(LEAGUE_STAGE_BATTLE, report), 200);
    EXPECT_EQ(bob->code(LEAGUE_STAGE_BATTLE, report), battleRefused) << "there is no second result";

    // This is his second and last try of the day. Ada takes the place after 180 seconds, so his
    // result is lost, but the try stays spent.
    EXPECT_EQ(take(*bob), 200);
    bob->info(LEAGUE_GET_AWARD, begin);
    now += 180;
    EXPECT_EQ(take(*ada), 200);
    EXPECT_EQ(bob->code(LEAGUE_STAGE_BATTLE, report), battleRefused) << "somebody else's turn has come";
    // Ada's choice lapses in these 60 seconds, so what stops bob is his two spent tries and not
    // the lock.
    now += 60;
    EXPECT_EQ(take(*bob), raidTriesUsedUp);
    now += 86400;
    EXPECT_EQ(take(*bob), 200);
}

TEST_F(RaidTest, whoIsSentAwayLeavesTheFight) {
    ada->info(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first));
    take(*bob);
    bob->info(LEAGUE_GET_AWARD, Value::list({first, Value::table()}));
    // Built while he is still a member, because afterwards his request for the record is refused.
    const Value report = RaidTest::report(*bob, first, 1);
    // The guild's own list still names him, but the card decides, and the place is free without
    // the clock moving.
    change([](Documents& documents) { documents.open("card", "10002").set("guild", ""); });
    EXPECT_EQ(holderOf(*ada), "") << "he holds nobody up";
    EXPECT_EQ(bob->code(LEAGUE_STAGE_BATTLE, report), battleRefused);
    const Value refusal = bob->ask(LEAGUE_ENTER_LEAGUESTAGE);
    EXPECT_EQ(refusal["code"].integer(), notInGuild);
    EXPECT_EQ(refusal["info"]["leagueStage"]["isHave"].integer(), 1) << "his client closes the raid";
    EXPECT_EQ(bob->code(LEAGUE_APPLY_ITEM, Value::list({"gold"})), notInGuild);
}

TEST_F(RaidTest, woundsStayUntilTheChapterIsCleared) {
    ada->info(LEAGUE_OPENORRESET_LEAGUESTAGE, open(first));
    const Value scratched = fight(*ada, first, 100);
    EXPECT_GT(scratched["gain"]["gold"].integer(), 0);
    EXPECT_TRUE(scratched["gain"]["wareHouse"]["items"].empty()) << "nobody has fallen";
    // Nobody recovers by a fight.
    EXPECT_EQ(chapterIn(fight(*bob, first, 1e6))["recordInternal"][first]["1"]["boss"]["singleHP"].integer(), 100);

    const Value won = fight(*bob, first, 0);
    EXPECT_FALSE(won["gain"]["wareHouse"]["items"].empty());
    EXPECT_EQ(chapterIn(won)["currentStage"].text(), "stageR_07_02");
    // Her refused take costs no try: eve still fights twice on the same day.
    EXPECT_EQ(take(*eve, first), raidMovedOn);
    fight(*eve, "stageR_07_02", 0);
    fight(*eve, "stageR_07_03", 0);
    // Eve leads the list asked for the first stage though she fought on the second and third, so
    // it counts the whole chapter.
    const Value players =
        chapterIn(ada->info(LEAGUE_GET_INTERNAL_KILL_LIST, Value::list({first})))["internalRank"]["players"];
    EXPECT_EQ(players["0"]["id"].integer(), 10003);
    EXPECT_EQ(players.size(), 3u);

    // Eve has used both tries; the new day gives them back, so her refusal below is about the
    // cleared chapter.
    now += 86400;
    const Value cleared = fight(*ada, "stageR_07_04", 0);
    EXPECT_EQ(chapterIn(cleared)["stageFlag"].integer(), 2);
    EXPECT_EQ(take(*eve, "stageR_07_04"), raidMovedOn);
    EXPECT_EQ(eve->info(MAIL_GETALLMAILS)["mails"]["0"]["items"].text(), R"({"goldRaid":700})") << "300, and 400 more";

    const Value feats = bob->info(LEAGUE_GET_OUT_KILL_LIST, Value::list({"stageR_07_04"}));
    EXPECT_EQ(feats["fastLeaguer"]["leagueName"].text(), "Lamplighters");
    EXPECT_EQ(feats["firstKiller"]["player"]["id"].integer(), 10001);
    EXPECT_EQ(feats["highestDamage"]["0"]["heros"]["0"]["heroId"].text(), "hero_1001");
}

TEST_F(RaidTest, lootGoesToWhoWaitsOrWhomAnOfficerChooses) {
    const char *bow = "equip_shard_7001", *ring = "equip_shard_7003";
    change([&](Documents& documents) {
        documents.open("raid", guild).set("stock", Value::table({{bow, 2}, {ring, 1}}));
    });
    // Writes the line as the last digits of player and item: 10002 waiting for equip_shard_7001
    // gives "21 ". substr(15) skips "equip_shard_700", so item ids must have that shape.
    const auto queue = [&](const Value& info) {
        std::string told;
        for (const Value& one : info["leagueStage"]["wareHouse"]["proposers"].rows())
            told += one["player"]["id"].text().back() + one["applyItem"]["applyItemId"].text().substr(15) + " ";
        return told;
    };
    const auto gifts = [](Caller& player) {
        std::string items;
        for (const Value& mail : player.info(MAIL_GETALLMAILS)["mails"].rows())
            if (mail["name"].sameId("raidLoot")) items += mail["items"].text();
        return items;
    };

    EXPECT_EQ(ada->code(LEAGUE_APPLY_ITEM, Value::list({"stuff_001"})), unknownThing) << "no raid brings it";
    bob->info(LEAGUE_APPLY_ITEM, Value::list({bow}));
    eve->info(LEAGUE_APPLY_ITEM, Value::list({bow}));
    EXPECT_EQ(queue(bob->info(LEAGUE_APPLY_ITEM, Value::list({bow}))), "21 31 ") << "he keeps his place";
    EXPECT_EQ(queue(ada->info(LEAGUE_APPLY_ITEM, Value::list({bow}))), "21 31 11 ");
    // Asking for the ring gives up his place for the bow and puts bob at the end.
    EXPECT_EQ(queue(bob->info(LEAGUE_APPLY_ITEM, Value::list({ring}))), "31 11 23 ") << "one line at a time";

    const auto hand = [](std::initializer_list<Value> members, const char* item) {
        return Value::list({Value::list(members), item});
    };
    EXPECT_EQ(bob->code(LEAGUE_SEND_ITEM, hand({10002}, bow)), officersOnly);
    EXPECT_EQ(ada->code(LEAGUE_SEND_ITEM, hand({10002, 10003}, ring)), notEnoughItems) << "all or nobody";
    EXPECT_EQ(ada->code(LEAGUE_SEND_ITEM, hand({10003, 10003}, bow)), unknownThing);
    EXPECT_EQ(ada->code(LEAGUE_SEND_ITEM, hand({10009}, bow)), memberGone);
    EXPECT_EQ(ada->code(LEAGUE_SEND_ITEM, hand({}, bow)), badParameters);
    const Value sent = ada->info(LEAGUE_SEND_ITEM, hand({10002}, bow));
    EXPECT_EQ(queue(sent), "31 11 23 ") << "he still waits for the ring";
    EXPECT_EQ(sent["leagueStage"]["distributeLog"]["0"]["type"].integer(), 1);
    EXPECT_EQ(sent["leagueStage"]["wareHouse"]["timedfference"].integer(), 86400) << "it is noon";

    // The daily round deals out the rest: eve, first in line, gets the last bow, bob the ring, and
    // ada goes on waiting. With ada's own gift that makes the three log entries checked below.
    now += 86400;
    EXPECT_EQ(queue(ada->info(LEAGUE_GET_WAREHOUSE)), "11 ") << "the last bow has gone to the first in line";
    EXPECT_EQ(gifts(*ada), "");
    // The ring from the daily round stands before the bow sent the day before, so the newest mail
    // comes first.
    EXPECT_EQ(gifts(*bob), R"({"equip_shard_7003":1}{"equip_shard_7001":1})");
    EXPECT_EQ(gifts(*eve), R"({"equip_shard_7001":1})");
    EXPECT_EQ(ada->code(LEAGUE_SEND_ITEM, hand({10001}, bow)), notEnoughItems);
    EXPECT_EQ(queue(ada->info(LEAGUE_CANCEL_APPLY)), "");
    EXPECT_EQ(ada->info(LEAGUE_GET_DISTRIBUTE_LOG)["leagueStage"]["distributeLog"].size(), 3u);
}

TEST_F(RaidTest, residentsFightAndLeadByThemselves) {
    const char* residents = "10001";
    ada->info(PLAYER_SYNC_DATA);
    change([&](Documents& documents) {
        // 3500 points pay for one chapter at 3000, and no player asks for its opening.
        documents.open("guild", residents).set("activeValue", 3500);
        documents.open("card", "10003").set("guild", residents);
    });
    EXPECT_EQ(eve->info(LEAGUE_ENTER_LEAGUESTAGE)["leagueStage"]["isHave"].integer(), 1);
    now += 86400;
    const auto fighters = [&] {
        return chapterIn(eve->info(LEAGUE_GET_INTERNAL_KILL_LIST, Value::list({first})))["internalRank"]["players"];
    };
    EXPECT_EQ(fighters().size(), 6u);
    EXPECT_EQ(chapterOf(*eve)["currentStage"].text(), first);
    now += 4 * 86400;
    // The ids compare as text, which works because their numbers have a fixed width:
    // "stageR_07_02" comes after "stageR_07_01".
    EXPECT_GT(chapterOf(*eve)["currentStage"].text(), first);
    EXPECT_EQ(chapterOf(*eve)["stageFlag"].integer(), 1);
    EXPECT_FALSE(eve->info(LEAGUE_GET_DISTRIBUTE_LOG)["leagueStage"]["distributeLog"].empty());
    now += 6 * 86400;
    EXPECT_EQ(chapterOf(*eve)["stageFlag"].integer(), 2) << "ten days are enough without any player";
}

TEST_F(RaidTest, residentsLetTheFirstChapterBeginAnewAndThenTheOneWhoseTurnItIs) {
    const char* residents = "10001";
    ada->info(PLAYER_SYNC_DATA);
    change([&](Documents& documents) {
        const auto clearedBefore = [&](const std::string& chapter, int days) {
            return Value::table(
                {{"currentStage", "stageR_" + chapter + "_04"}, {"endTime", now - days * 86400}, {"isThrough", 1}});
        };
        // Chapter 12 ended 20 days ago and the five others two days ago, so 12 has rested longest.
        Value chapters = Value::table({{"stage_12", clearedBefore("12", 20)}});
        for (const char* chapter : {"07", "08", "09", "10", "11"})
            chapters.set(std::string("stage_") + chapter, clearedBefore(chapter, 2));
        documents.open("raid", residents).set("chapters", chapters);
        documents.open("guild", residents).set("activeValue", 11000);
        documents.open("card", "10003").set("guild", residents);
    });
    now += 86400;
    const Value raid = eve->info(LEAGUE_ENTER_LEAGUESTAGE)["leagueStage"];
    // Flag 1 marks a chapter under way and 2 a cleared one: 07 and 12 run again, 08 still rests.
    EXPECT_EQ(raid["stage_07"]["stageFlag"].integer(), 1);
    EXPECT_EQ(raid["stage_12"]["stageFlag"].integer(), 1);
    EXPECT_EQ(raid["stage_08"]["stageFlag"].integer(), 2);
}

}  // namespace

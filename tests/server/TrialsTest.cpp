// Hero trial, time cave and prophecy pool: days, tries, waits, and what a fight takes and gives.

#include <optional>

#include "app/network/ReplyCodes.h"
#include "server/WallClock.h"
#include "tests/server/ServerTest.h"

namespace {

using namespace request;

// Of one of the two dungeons.
struct Requests {
    HttpAction retrieve, begin, end, buy;
    // The field of a reply that holds the dungeon's stages, and for the trial also the field of
    // the stored "daily" table.
    const char* key;
};
constexpr Requests trial{PRACTISE_RETRIEVE, PRACTISE_FIGHT_AWARD, PRACTISE_FIGHT_RESULT, PRACTISE_BUY_TIMES,
                         "practise"};
constexpr Requests cave{TIME_CAVE_RETRIEVE, TIME_CAVE_AWARD, TIME_CAVE_RESULT, TIME_CAVE_BUY_TIMES, "timeCave"};

class TrialsTest : public ServerTest {
protected:
    // Day 0 was a Thursday and 28 is a multiple of 7, so every round begins on a Thursday and its
    // day 4 is a Monday. From day 20833 this gives 744 * 28 + 4 = 20836.
    TrialsTest() {
        // A Monday without events, early in their round.
        now = timeAt(wallClock(now).day / 28 * 28 + 4, 12);
        Caller(server.address()).registerAs("ada");
        change([](Value player) {
            player["profile"].set("expAll", 30000);
            player["profile"].set("vipScore", 150000);
            player["profile"].set("diamond", 5000);
        });
    }
    template <class Work>
    void change(Work&& work) {
        // The work gets the player's whole record and not just the profile, so tests can also set
        // items and the day's counters.
        whileStopped([&](Documents& documents) { work(documents.open("player", "10001")); });
        player.emplace(server.address());
        player->logInAs("ada");
    }

    // The last digit of each open stage is collected: "DEstage_01" and "DEstage_03" give "13".
    std::string openStages(const Requests& dungeon) {
        std::string open;
        for (const auto& [stage, record] : player->info(dungeon.retrieve)[dungeon.key].entries())
            open += stage.substr(stage.size() - 1);
        return open;
    }
    Value recordOf(const Requests& dungeon, const char* stage) {
        return player->info(dungeon.retrieve)[dungeon.key][stage];
    }
    std::int64_t left(const Requests& dungeon, const char* stage) {
        const Value record = recordOf(dungeon, stage);
        return record["totalTimes"].integer() - record["times"].integer();
    }
    // A difficulty is named by its stage and a number, such as "DEstage_02_01". The code alone is
    // returned, since most calls test a refusal.
    std::int64_t begin(const Requests& dungeon, const std::string& difficulty) {
        return player->code(dungeon.begin, Value::list({difficulty, Value::table()}));
    }
    // The number of stars tells the outcome, and 0 is a defeat.
    Value end(const Requests& dungeon, const std::string& difficulty, int stars = 3) {
        return player->info(dungeon.end, Value::list({Value::list({"hero_1001"}), difficulty, stars, Value::table()}));
    }
    std::int64_t owned(const char* id) {
        const Value told = player->info(PLAYER_FLUSHDATA);
        // Currencies stand in the profile and other things among the items, so the id is looked up
        // in the profile first.
        return (told["player"].has(id) ? told["player"] : told["items"])[id].integer();
    }

    std::optional<Caller> player;
};

TEST_F(TrialsTest, StagesOpenOnTheirDays) {
    std::string seen;
    for (int day = 0; day < 7; ++day, now += secondsADay) seen += openStages(trial) + "/" + openStages(cave) + " ";
    EXPECT_EQ(seen, "1/1 2/2 3/1 1/2 2/1 3/2 123/12 ");
    // The loop has ended on the next Monday, and this goes back to 4:00 of that day. An hour later
    // Monday's stages apply, and the second is closed.
    now = timeAt(wallClock(now).day, 4);
    EXPECT_EQ(openStages(trial), "123") << "Sunday lasts until 5 o'clock";
    EXPECT_EQ(begin(trial, "DEstage_02_01"), success);
    now += 3600;
    EXPECT_EQ(begin(trial, "DEstage_02_01"), stageClosed);
}

TEST_F(TrialsTest, AVictoryUsesUpATryAndTheNextOneWaits) {
    for (const Requests& dungeon : {trial, cave}) {
        // Comparing the pointers is enough, because the copies in the loop keep the pointer of the
        // original.
        const bool isTrial = dungeon.key == trial.key;
        const char* stage = isTrial ? "DEstage_01" : "DSstage_01";
        const std::string easiest = std::string(stage) + "_01", hardest = std::string(stage) + "_06";
        const std::int64_t tries = left(dungeon, stage);
        EXPECT_EQ(begin(dungeon, hardest), levelTooLow);
        // Neither has a fight begun nor is a hero named, so there is no result to report.
        EXPECT_EQ(player->code(dungeon.end, Value::list({Value::list(), easiest, 3, Value::table()})), unknownThing);

        // Lost, and left in the middle: only what the way in costs.
        const std::int64_t stamina = owned("strength");
        EXPECT_EQ(begin(dungeon, easiest), success);
        EXPECT_TRUE(end(dungeon, easiest, 0)["gain"].isAbsent());
        EXPECT_EQ(begin(dungeon, easiest), success);
        // Each way in costs 1 stamina, won or not. The tries are untouched, since a defeat and an
        // abandoned fight use up none.
        EXPECT_EQ(owned("strength"), stamina - 2);
        EXPECT_EQ(left(dungeon, stage), tries);

        // The fight left open above does not stand in the way of a new one.
        EXPECT_EQ(begin(dungeon, easiest), success);
        const Value won = end(dungeon, easiest);
        EXPECT_GT(won["gain"]["gold"].integer(), 0);
        EXPECT_FALSE(won["loot"].isAbsent());
        EXPECT_EQ(won[dungeon.key][stage]["times"].integer(), 1);
        EXPECT_EQ(won[dungeon.key][stage]["lastTime"].integer(), now);
        EXPECT_EQ(begin(dungeon, easiest), heroesRest);
        // The wait is 300 seconds in the trial and 600 in the cave: one second less is still
        // refused.
        now += isTrial ? 299 : 599;
        EXPECT_EQ(begin(dungeon, easiest), heroesRest);
        now += 1;
        EXPECT_EQ(begin(dungeon, easiest), success);
    }
}

TEST_F(TrialsTest, BoughtTriesDoNotWait) {
    const Value byDiamonds = Value::list({"DSstage_01"}), byTicket = Value::list({"DSstage_01", "ticket_001"});
    const std::int64_t diamonds = owned("diamond");
    EXPECT_EQ(player->info(TIME_CAVE_BUY_TIMES, byDiamonds)["pay"]["diamond"].integer(), 0) << "two are left";
    // The clock moves on by the full wait after each fight, so the refusal that follows is about
    // the number of tries and not about resting.
    for (int fight = 0; fight < 2; ++fight, now += 600) {
        EXPECT_EQ(begin(cave, "DSstage_01_01"), success);
        end(cave, "DSstage_01_01");
    }
    EXPECT_EQ(begin(cave, "DSstage_01_01"), noChallengesLeft);

    EXPECT_EQ(player->code(TIME_CAVE_BUY_TIMES, byTicket), notEnoughItems);
    EXPECT_EQ(player->code(TIME_CAVE_BUY_TIMES, Value::list({"DSstage_01", "ticket_002"})), badParameters);
    EXPECT_EQ(player->code(TIME_CAVE_BUY_TIMES, Value::list({"DSstage_02"})), stageClosed);
    const Value bought = player->info(TIME_CAVE_BUY_TIMES, byDiamonds);
    EXPECT_EQ(bought["timeCave"]["DSstage_01"]["buy"]["times"].integer(), 1);
    EXPECT_EQ(owned("diamond"), diamonds - 50);
    EXPECT_EQ(begin(cave, "DSstage_01_01"), success);
    end(cave, "DSstage_01_01");
    change([](Value player) { player["items"].set("ticket_001", 1); });
    player->info(TIME_CAVE_BUY_TIMES, byTicket);
    EXPECT_EQ(owned("ticket_001"), 0);
    // The last victory was at this very moment, so a usual try would be refused with `heroesRest`.
    EXPECT_EQ(begin(cave, "DSstage_01_01"), success) << "at once";
}

TEST_F(TrialsTest, PurchasesEndWithTheVipLevel) {
    change([](Value player) {
        player["profile"].set("vipScore", 0);
        // With 99 fights counted no try is left, however many are bought. As long as some remain,
        // a purchase costs nothing and would not show the limit.
        player["daily"].set("practise", Value::table({{"DEstage_01", Value::table({{"times", 99}})}}));
    });
    int bought = 0;
    // The bound of 9 ends the loop even if purchases were not limited.
    while (bought < 9 && player->code(PRACTISE_BUY_TIMES, Value::list({"DEstage_01"})) == success) {
        ++bought;
        change([](Value player) { player["daily"]["practise"]["DEstage_01"].set("times", 99); });
    }
    EXPECT_EQ(bought, 1);
}

TEST_F(TrialsTest, AFightOverTheTurnOfTheDayTakesNoTryOfTheNewOne) {
    // This is 4:59 on a Monday, which still belongs to Sunday. Both fights begin then and are
    // reported at 5:01.
    now = timeAt(wallClock(now).day + 7, 5) - 60;
    const Value pool = player->info(PROPHECY_GETDATA)["prophecy"];
    const Value heroes = Value::list({"hero_1001"});
    EXPECT_EQ(begin(trial, "DEstage_01_01"), success);
    EXPECT_EQ(player->code(PROPHECY_ENTER, Value::list({pool["bossSeqIndex"], 1, heroes, Value::table()})), success);
    now += 120;
    EXPECT_GT(end(trial, "DEstage_01_01")["gain"]["gold"].integer(), 0);
    const Value won = player->info(PROPHECY_BATTLE, Value::list({pool["bossSeqIndex"], 1, 1, heroes}));
    EXPECT_GT(won["gain"]["diamond"].integer(), 0);
    // The rewards are paid, but the victory counts for the day on which the fight began, so the
    // new day still has all its tries.
    EXPECT_EQ(won["prophecy"]["times"].integer(), 0);
    EXPECT_EQ(recordOf(trial, "DEstage_01")["times"].integer(), 0);
}

TEST_F(TrialsTest, EventsOpenStagesAndGiveTries) {
    const std::int64_t usual = left(trial, "DEstage_01"), round = wallClock(now).day / 28 * 28;
    std::string all;
    bool hasMore = false;
    for (int day = 0; day < 28; ++day) {
        // Every day of the round is visited at noon, so each event in it gets its turn.
        now = timeAt(round + day, 12);
        const Value activity = player->info(ACTIVITY_SEARCHACTIVITYS)["activity"];
        if (activity["practiseAll"]) {
            EXPECT_EQ(openStages(trial), "123");
        }
        if (activity["timeCaveAll"]) {
            EXPECT_EQ(openStages(cave), "12");
        }
        // Extra tries can be compared only on days when the event runs and the first stage is open
        // as well.
        if (!activity["practiseTimes"] || !recordOf(trial, "DEstage_01")) continue;
        hasMore = true;
        EXPECT_EQ(left(trial, "DEstage_01"), usual + activity["practiseTimes"]["times"].integer());
    }
    // Without such a day in the round, the comparison above would not have run at all and the test
    // would pass for nothing.
    EXPECT_TRUE(hasMore);
}

TEST_F(TrialsTest, ThePoolHasAnotherBossEachDay) {
    const auto place = [&] { return player->info(PROPHECY_GETDATA)["prophecy"]["bossSeqIndex"].integer(); };
    const std::int64_t today = place();
    EXPECT_EQ(player->info(PROPHECY_GETDATA)["prophecy"]["data"].size(), 4u);
    now += secondsADay;
    // Six places follow each other in a ring: after 3 comes 4, and after 6 comes 6 % 6 + 1 = 1.
    EXPECT_EQ(place(), today % 6 + 1);
    const Value late = Value::list({today, 1, Value::list({"hero_1001"}), Value::table()});
    EXPECT_EQ(player->code(PROPHECY_ENTER, late), bossLeft);
}

TEST_F(TrialsTest, AFullBagTakesNoPromisedRewardAway) {
    const Value place = player->info(PROPHECY_GETDATA)["prophecy"]["bossSeqIndex"], heroes = Value::list({"hero_1001"});
    const auto enter = [&] {
        return player->info(PROPHECY_ENTER, Value::list({place, 1, heroes, Value::table()}))["prophecy"]["loot"];
    };
    const Value promised = enter();
    change([&](Value player) {
        // The bag is filled up with exactly the things that were promised, so none of them fits in
        // any more.
        for (const auto& [id, count] : promised.entries()) player["items"].set(id, 9999);
    });
    // The server has been restarted in between, and the fight is entered anew before it is
    // reported.
    enter();
    const Value mail = player->info(PROPHECY_BATTLE, Value::list({place, 1, 1, heroes}))["mails"]["0"];
    // The mail carries its items as JSON text within the reply, so they are parsed once more.
    const Value waiting = parseJson(mail["items"].text());
    // If diamonds were the sole promise, the loop below would compare nothing, as they do not go
    // into the bag.
    ASSERT_GT(promised.size(), 1u);
    for (const auto& [id, count] : promised.entries())
        if (id != "diamond") {
            EXPECT_EQ(waiting[id], count) << id;
        }
}

TEST_F(TrialsTest, TheFirstVictoryOverABossPaysWhatWasPromised) {
    const Value place = player->info(PROPHECY_GETDATA)["prophecy"]["bossSeqIndex"], heroes = Value::list({"hero_1001"});
    const auto enter = [&](int difficulty) {
        return player->ask(PROPHECY_ENTER, Value::list({place, difficulty, heroes, Value::table()}));
    };
    const auto report = [&](int difficulty, int won) {
        return player->info(PROPHECY_BATTLE, Value::list({place, difficulty, won, heroes}));
    };
    EXPECT_EQ(enter(4)["code"].integer(), levelTooLow);
    EXPECT_EQ(player->code(PROPHECY_ENTER, Value::list({place, 1, Value::list(), Value::table()})), badLineUp);

    const Value promised = enter(1)["info"]["prophecy"]["loot"];
    EXPECT_GT(promised["diamond"].integer(), 0);
    EXPECT_EQ(report(1, 0)["prophecy"]["times"].integer(), 0) << "lost";
    // A defeat leaves the promise as it was; entering again must not draw another reward.
    EXPECT_EQ(enter(1)["info"]["prophecy"]["loot"], promised);
    const Value won = report(1, 1);
    EXPECT_EQ(won["gain"]["diamond"], promised["diamond"]);
    EXPECT_EQ(won["prophecy"]["data"]["1"].integer(), 1);
    EXPECT_EQ(won["prophecy"]["data"]["2"].integer(), 0);
    // A victory can be reported once for each way in.
    EXPECT_EQ(player->code(PROPHECY_BATTLE, Value::list({place, 1, 1, heroes})), unknownThing) << "once more";

    // The diamonds belong to the first victory over this difficulty. This second fight is won too
    // and uses up another try.
    EXPECT_FALSE(enter(1)["info"]["prophecy"]["loot"].has("diamond"));
    report(1, 1);
    EXPECT_EQ(enter(2)["code"].integer(), success);
    // Victories count across difficulties: two on the first and one on the second use up the day's
    // three tries.
    EXPECT_EQ(report(2, 1)["prophecy"]["times"].integer(), 3);
    EXPECT_EQ(enter(1)["code"].integer(), noChallengesLeft);
}

}  // namespace

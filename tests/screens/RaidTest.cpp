// The raid of a guild, with a second member at the other end of the wire.

#include "app/battle/Engine.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuildData.h"
#include "app/data/TeamStages.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/GuildScene/GuildRaidLayer.h"
#include "app/util/Localizable.h"
#include "scene/Director.h"
#include "tests/screens/TownTest.h"
#include "tests/server/Caller.h"

namespace {

constexpr const char *guild = "10003", *first = "stageR_07_01";
// Until the client has asked what is new.
constexpr double sync = 41;

Belongings veteran() {
    Belongings has{.profile = parseJson(R"({"expAll": 100000, "strength": 100, "name": "Marigold"})"),
                   .heros = Value::table(),
                   .stages = parseJson(R"({"stageN_07_08": 3, "stageL_04_08": 3})")};
    for (const char* id : {"hero_1001", "hero_1101", "hero_1201"})
        has.heros.set(id, parseJson(R"({"expAll": 100000, "starLevel": 4, "rankLevel": 8})"));
    return has;
}

// The player leads the guild, "Odo" is a member.
class RaidDriver : public TownDriver {
public:
    // Odo is registered before the documents are edited, because the edit writes into his record
    // under 10002. He logs in after it, through a second caller that stays for the whole test.
    RaidDriver() : TownDriver({}, veteran()) {
        Caller(server.address()).registerAs("odo");
        change([](Documents& documents) {
            Value record = documents.open("guild", guild);
            record.set("name", "Lamplighters");
            record.set("activeValue", 3000);
            record.set("members", parseJson(R"({"10001": {"duty": 1}, "10002": {"duty": 3}})"));
            for (const char* id : {"10001", "10002"}) documents.open("card", id).set("guild", guild);
            Value odo = documents.open("player", "10002");
            // Values share their data, which is why setting a field on record changes the guild's
            // document. Without the copy both players would own one and the same table of stages.
            odo.set("stages", documents.open("player", "10001")["stages"].copy());
            odo["profile"].set("name", "Odo");
            odo["profile"].set("expAll", 100000);
        });
        other.emplace(server.address());
        other->logInAs("odo");
    }

    // To the first stage, as the president gets there.
    void openChapter() {
        // The constructor wrote the guild straight into the server's documents, so the client has
        // to ask for it before the window can show it.
        askServer([this] { frames(1); }, request::GUILD_GET_LEAGUE_INFO, {});
        openWindow<GuildRaidLayer>();
        seconds(0.5);
        EXPECT_TRUE(tap("toCopyItem"));
        seconds(0.5);
        // The same figure the constructor set as activeValue, 3000, here written with a comma.
        EXPECT_EQ(read("costActPoint"), "3,000");
        EXPECT_TRUE(tap("okItem"));
        EXPECT_TRUE(waitFor("menuItem"));
        seconds(0.5);
        EXPECT_TRUE(tap("menuItem"));
        seconds(0.5);
        EXPECT_TRUE(tap("enterStageItem"));
        seconds(1);
        EXPECT_TRUE(tap(first));
        EXPECT_TRUE(waitFor("startItem"));
        seconds(0.5);
    }
    // Kept apart from beginFight so that a test can look at the server's lock while the player is
    // still choosing.
    void chooseHeroes() {
        EXPECT_TRUE(tap("startItem"));
        EXPECT_TRUE(waitFor("pick_hero_1001"));
        for (const char* hero : {"pick_hero_1001", "pick_hero_1101", "pick_hero_1201"}) tap(hero);
    }
    // The heroes fight it out by themselves.
    void beginFight() {
        EXPECT_TRUE(tap("battleItem"));
        // The fight runs as a second scene above the map. A count of 2 means it has begun, and the
        // tests wait for 1 to know that it is over.
        EXPECT_TRUE(waitUntil([] { return director.sceneCount() == 2; }));
        battleEngine.auto_combat = true;
    }
    // Everybody is left with this part of his health.
    void letOdoFight(double left) { letOdoFight({"1", "2", "3"}, left); }
    // Hands in a fight without playing it. Every enemy of the named waves is reported with his
    // full health times left, so 0.5 halves him and 0 kills him. Waves that are not named are
    // missing from the report: {"1", "2"} with 0 leaves the third wave as it was.
    void letOdoFight(std::initializer_list<const char*> against, double left) {
        other->info(request::LEAGUE_GET_AWARD, Value::list({first, Value::table()}));
        Value waves = Value::table();
        for (const char* wave : against) {
            waves.set(wave, Value::table());
            // The keys come from the stage's own configuration, so the report uses the same names,
            // such as "boss", as the raid's record on the server.
            for (const auto& [enemy, hero] : config("raid_stage")[first]["npc"][wave].entries())
                waves[wave].set(enemy, Value::table({{"hp", getTeamStageHeroHp(7, 1, wave, enemy) * left}}));
        }
        other->info(request::LEAGUE_STAGE_BATTLE,
                    Value::list({Value::list({"hero_1001"}), first, Value::list(), waves, 1e6}));
    }

    // Optional because the log-in has to wait until the constructor's body has registered Odo and
    // edited the documents.
    std::optional<Caller> other;
};

TEST(Raid, MembersTakeTurnsAndSeeEachOther) {
    RaidDriver play;
    play.openChapter();
    EXPECT_TRUE(play.reads("100%"));

    // Odo announces himself on the server alone. The player's client learns of it when it next
    // asks for news, hence the wait of sync seconds.
    play.other->info(request::LEAGUE_DOUBTFULBEFORE, Value::list({first}));
    play.seconds(sync);
    EXPECT_TRUE(play.reads("Odo"));
    EXPECT_TRUE(play.reads("is choosing heroes"));
    // While another member holds the stage, the start button must answer with the tip.
    play.tap("startItem");
    play.seconds(0.3);
    EXPECT_TRUE(play.says("team.unableEnterStageTip"));

    // Odo's report halves all three waves and ends his turn, so the same window must drop his name
    // and show 50%.
    play.letOdoFight(0.5);
    play.seconds(sync);
    EXPECT_FALSE(play.reads("is choosing heroes"));
    EXPECT_TRUE(play.reads("50%"));

    play.chooseHeroes();
    // Asks as Odo, so the answer is what the other members are told and not what the player's
    // client believes. It is called while the player chooses, while he fights and after he has
    // left.
    const auto lockOf = [&] {
        const Value told = play.other->info(request::LEAGUE_WHODOUBTFUL, Value::list({first}));
        return told["leagueStage"]["stage_07"]["isDoublt"];
    };
    EXPECT_EQ(lockOf()["player"]["name"].text(), "Marigold");
    play.beginFight();
    EXPECT_EQ(lockOf()["type"].integer(), 1);
    ASSERT_TRUE(play.waitUntil([&] { return play.isShown("stageDoneItem"); }, 240));
    play.seconds(1);
    // Another window may lie over the result. It has to be closed first, or the tap on
    // stageDoneItem would not get through.
    if (play.isShown("despLabel1")) play.tap("closeItem");
    play.seconds(1);
    ASSERT_TRUE(play.tap("stageDoneItem"));
    ASSERT_TRUE(play.waitUntil([] { return director.sceneCount() == 1; }));
    EXPECT_EQ(lockOf()["isEnter"].integer(), 1);

    play.seconds(1);
    ASSERT_TRUE(play.tap("damageRankItem"));
    ASSERT_TRUE(play.waitFor("playerName"));
    EXPECT_TRUE(play.reads("Odo"));
    EXPECT_TRUE(play.reads("Marigold"));
}

TEST(Raid, TheMapFollowsTheOthers) {
    RaidDriver play;
    play.openChapter();
    play.tap("closeItem");
    play.seconds(0.5);
    const char* second = "stageR_07_02";
    // With everybody in the first stage dead, Odo can move on to the second, and the tag must turn
    // up there without the map being opened again.
    play.letOdoFight(0);
    play.other->info(request::LEAGUE_DOUBTFULBEFORE, Value::list({second}));
    ASSERT_TRUE(play.waitFor("fightingTag", sync));
    // Sharing a parent with the stage's button shows that the tag hangs on the second stage and
    // not on the first.
    EXPECT_EQ(play.find("fightingTag")->parent(), play.find(second)->parent());
}

TEST(Raid, WhoIsUnhurtHasAllOfHisHealth) {
    RaidDriver play;
    play.openChapter();
    play.other->info(request::LEAGUE_DOUBTFULBEFORE, Value::list({first}));
    // Two waves are dead and the third is untouched, so the share shown must be exactly 100%, with
    // no rounding up to 101%.
    play.letOdoFight({"1", "2"}, 0);
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("Wave 3 of 3"); }, sync));
    EXPECT_TRUE(play.reads("100%"));
    EXPECT_FALSE(play.reads("101%"));

    play.change([](Documents& documents) {
        // Stores one and a half times the configured health for the boss, as if his maximum had
        // been lowered after he was wounded. Dividing one by the other would give 150%, which must
        // not be shown.
        const Value raid = documents.open("raid", guild)["chapters"]["stage_07"]["recordInternal"];
        raid[first]["3"]["boss"].set("singleHP", getTeamStageHeroHp(7, 1, "3", "boss") * 1.5);
    });
    play.seconds(sync);
    EXPECT_FALSE(play.reads("150%")) << "wounded when he had more";
}

TEST(Raid, WhoIsSentAwayLeavesTheFight) {
    RaidDriver play;
    play.openChapter();
    // Odo held duty 3 and gets duty 1, the player's own, because further down he has to expel the
    // player, who leads the guild.
    askServer([&] { play.frames(1); }, request::GUILD_SET_PLAYER_DUTY, {10002, 1});
    play.chooseHeroes();
    play.beginFight();
    play.other->info(request::GUILD_KICK_PLAYER, Value::table({{"0", 10001}}));
    // The expulsion falls into the running fight, which must still find its way back to the map.
    // After that the client gets time to hear that it has no guild.
    ASSERT_TRUE(play.waitUntil([] { return director.sceneCount() == 1; }, 240));
    play.seconds(sync);
    EXPECT_FALSE(guildData->hasGuild());
    EXPECT_FALSE(teamStages->isTeamChapterOpen(7)) << "also when he joins the next one";
    EXPECT_TRUE(play.isShown("tNormalItem")) << "on the map of the campaign";
    for (const char* gone : {first, "teamItem", "damageRankItem"}) EXPECT_FALSE(play.isShown(gone)) << gone;
}

TEST(Raid, MembersStandInLineForLoot) {
    RaidDriver play;
    play.openChapter();
    play.tap("closeItem");
    play.seconds(0.5);
    // Odo applies for the first piece of the chapter's loot, the one whose line the player then
    // opens and joins as number 2.
    const Value loot = getTeamChapterLoot(7);
    play.other->info(request::LEAGUE_APPLY_ITEM, Value::list({loot.at(0)}));

    ASSERT_TRUE(play.tap("conquestItem"));
    ASSERT_TRUE(play.waitFor("detailItem"));
    play.seconds(0.5);
    EXPECT_TRUE(play.reads("1 in line"));
    ASSERT_TRUE(play.tap("detailItem"));
    play.seconds(0.5);
    EXPECT_TRUE(play.reads("Odo"));
    ASSERT_TRUE(play.tap("applyItem"));
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("You are number 2 in line"); }));
    // Odo withdraws on the server while the player's window still counts him. The player's second
    // tap on applyItem withdraws too, so the answer must leave an empty line and no place of his
    // own.
    play.other->info(request::LEAGUE_CANCEL_APPLY);
    play.seconds(0.5);
    ASSERT_TRUE(play.tap("applyItem"));
    EXPECT_TRUE(play.waitUntilGone("selfIndex")) << "nobody waits any more";
    EXPECT_FALSE(play.reads("in line,"));
    EXPECT_FALSE(play.isShown("detailItem"));
}

}  // namespace

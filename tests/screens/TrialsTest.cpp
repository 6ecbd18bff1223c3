// From the town into the trials, the time cave and the prophecy pool, and back.

#include "app/data/HeroTrialData.h"
#include "app/data/ItemData.h"
#include "app/data/PoolData.h"
#include "app/data/TimeCaveData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/Screens.h"
#include "app/util/DateUtil.h"
#include "scene/Director.h"
#include "tests/screens/TownTest.h"

namespace {

using Team = std::vector<std::string>;
// The team used where a test names none. someWeeks() grants these heroes and fight() picks them,
// so a test with another team has to pass the same list to both.
const Team anybody{"hero_1001", "hero_1101", "hero_1201"};

// Builds what TownDriver::give() merges into the player's document. Items and stages stay absent,
// so give() adds none. The hero list always exists, even if `heroes` is empty.
Belongings someWeeks(const Team& heroes = anybody) {
    Belongings has{.profile = parseJson(R"({"expAll": 24000, "name": "Ada", "diamond": 500})"),
                   .heros = Value::table()};
    // give() creates a hero the player lacks as a beginner and then overwrites these fields one by
    // one. Equipment is not among them, so new heroes fight without any.
    for (const std::string& id : heroes)
        has.heros.set(id, parseJson(R"({"expAll": 300000, "starLevel": 5, "rankLevel": 9,
                                        "skills": {"0": 40, "1": 40, "2": 40, "3": 40}})"));
    return has;
}

// Expects a screen that offers "startItem" and returns once the fight has begun, not when it is
// over. A failed ASSERT_ in here leaves this helper alone, and the calling test runs on.
void fight(Driver& play, const Team& heroes = anybody) {
    tapOnceThere(play, "startItem");
    ASSERT_TRUE(play.waitFor("battleItem"));
    for (const std::string& hero : heroes) ASSERT_TRUE(play.tap("pick_" + hero)) << hero;
    play.tap("battleItem");
    // The fight is a second scene on top of the town's. From here no test taps a hero, so the
    // fight has to play itself.
    ASSERT_TRUE(play.waitUntil([] { return director.sceneCount() == 2; }));
    battleEngine.auto_combat = true;
}

// The number of the first stage that is open today, or closed.
int firstStage(const DungeonData& data, bool isOpen) {
    // Stages count from 1, which leaves 0 free to say that there is none. Before the server has
    // answered no stage counts as open, so callers wait until the result for open stages is not 0.
    for (int number = 1; number <= data.getStageCount(); ++number)
        if (data.isOpenStage(data.getStageKey(number)) == isOpen) return number;
    return 0;
}

}  // namespace

// Walks through one trial screen without leaving it: a closed stage explains itself, an open one
// is fought and then has to cool down, and a day later the screen notices by itself that the stage
// has closed.
TEST(Trials, AWonTrialWaitsAndClosesAtNight) {
    TownDriver play({.dayOfRound = 8}, someWeeks());
    tapOnceThere(play, "exerciseItem");
    ASSERT_TRUE(play.waitFor("stage1"));
    // The buttons are there before the server's answer is. Without this wait `open` could be 0,
    // and the test would tap a "stage0".
    ASSERT_TRUE(play.waitUntil([] { return firstStage(*heroTrialData, true) != 0; }));
    const int closed = firstStage(*heroTrialData, false), open = firstStage(*heroTrialData, true);
    const std::string stage = heroTrialData->getStageKey(open);
    play.tap("stage" + std::to_string(closed));
    ASSERT_TRUE(play.waitFor("openDesp"));
    EXPECT_TRUE(play.reads("Open on "));
    play.seconds(1.2);
    play.tap("openDesp");
    ASSERT_TRUE(play.waitUntilGone("openDesp"));

    play.tap("stage" + std::to_string(open));
    tapOnceThere(play, "difficulty1");
    fight(play);
    // A whole fight is played out here, hence the far higher limit than for a window.
    ASSERT_TRUE(play.waitFor("stageDoneItem", 300));
    EXPECT_TRUE(play.says("battle.victory"));
    closeLevelUp(play);
    play.tap("stageDoneItem");
    ASSERT_TRUE(play.waitFor("cdPanel")) << "the next one waits";
    // One fight has been counted, which leaves 4.
    EXPECT_EQ(heroTrialData->getLeftTimes(stage), 4);
    // During the wait a tap on the difficulty brings a message instead of the line-up.
    play.tap("difficulty1");
    EXPECT_TRUE(play.waitUntil([&] { return play.reads("catching their breath"); }));

    // The night has passed.
    play.secondsAhead += DateUtil::secondsADay;
    // Nothing is tapped after the clock has moved: the open screen has to find out about the new
    // day on its own.
    ASSERT_TRUE(play.waitUntil([&] { return !heroTrialData->isOpenStage(stage); }, 60));
    EXPECT_TRUE(play.waitUntilGone("cdPanel"));
}

// Taps during the time in which the client does not yet know what is open. A stage must not be
// called closed merely because the answer is still on its way.
TEST(Trials, NobodyTakesAnOpenStageForAClosedOne) {
    TownDriver play({.dayOfRound = 9}, someWeeks());  // the first cave is open, the second is not
    // Opened directly and not through tapOnceThere(), whose waiting would let the answer arrive
    // before the first tap.
    openScreen(Screen::TimeCave);
    for (int tries = 0; tries < 20; ++tries) {
        play.tap("stage1");
        play.tap("stage2");
        play.frames(1);
        // Reads as: if the notice for closed stages is shown, the first cave must already be known
        // as open. After that the notice is right, since the tap on the second cave brings it up.
        ASSERT_TRUE(timeCaveData->isOpenStage("DSstage_01") || !play.isShown("openDesp")) << "nobody knows yet";
    }
}

// With the day's tries used up, a ticket from the bag buys one more.
TEST(Trials, ACaveWithoutTriesTakesATicket) {
    TownDriver play({}, someWeeks());
    play.change([](Documents& documents) {
        Value player = documents.open("player", formatNumber(playerData->getId())), today = Value::table();
        // The day is not fixed in this test, so either cave may be the open one. Both are used up
        // and both get their ticket.
        for (const char* cave : {"DSstage_01", "DSstage_02"}) today.set(cave, Value::table({{"times", 2}}));
        player["daily"].set("timeCave", today);
        for (const char* ticket : {"ticket_001", "ticket_002"}) player["items"].set(ticket, 1);
    });
    tapOnceThere(play, "cotItem");
    ASSERT_TRUE(play.waitUntil([] { return firstStage(*timeCaveData, true) != 0; }));
    const int open = firstStage(*timeCaveData, true);
    const std::string stage = timeCaveData->getStageKey(open);
    play.tap("stage" + std::to_string(open));
    tapOnceThere(play, "difficulty1");
    tapOnceThere(play, "costTicketItem");
    // No try was left before, so the ticket accounts for this one. If the second cave is open, the
    // ticket checked next is "ticket_002".
    EXPECT_TRUE(play.waitUntil([&] { return timeCaveData->getLeftTimes(stage) == 1; }));
    EXPECT_EQ(getItemNum("ticket_00" + std::to_string(open)), 0);
    EXPECT_TRUE(play.waitUntilGone("buyItem"));
}

// The team can't be known in advance: it depends on the boss whose turn it is. So the test enters
// the pool first, asks for the recommended heroes, and then has them granted.
TEST(Trials, TheBossOfThePoolFallsToThoseWhoAreRecommended) {
    TownDriver play({}, someWeeks());
    tapOnceThere(play, "prophesyPoolItem");
    ASSERT_TRUE(play.waitFor("bossName"));
    Team team = poolData->getRecommendHerosBySeqIndex(*poolData->getCurSeqIndex());
    // A team has five places, and fight() taps each name in the list.
    team.resize(5);
    play.give(someWeeks(team));
    tapOnceThere(play, "enterItem");
    tapOnceThere(play, "difficulty1");
    ASSERT_TRUE(play.waitFor("heroIcon1"));
    EXPECT_TRUE(play.says("pool.firstPassBonus"));
    // Read after give(), because that sets the diamonds to 500 again. An earlier value would spoil
    // the comparison after the fight.
    const double diamonds = playerData->getDiamond();
    fight(play, team);
    ASSERT_TRUE(play.waitFor("stageDoneItem", 300));
    EXPECT_TRUE(play.says("battle.victory"));
    closeLevelUp(play);
    play.tap("stageDoneItem");
    ASSERT_TRUE(play.waitFor("difficulty1")) << "back at the difficulties";
    EXPECT_EQ(poolData->getChallengeTimes(), 1);
    EXPECT_GT(playerData->getDiamond(), diamonds);
    EXPECT_FALSE(poolData->getIsFirstPass(1));
}

// Yesterday's boss must not be acted upon. The first tap after midnight fetches the new day
// instead of opening the list, and the second one opens it.
TEST(Trials, WhoLeavesThePoolOpenOverNightMeetsTheNextBoss) {
    TownDriver play({}, someWeeks());
    openScreen(Screen::ProphecyPool);
    ASSERT_TRUE(play.waitFor("bossName"));
    // Copied as a number, since the data behind the pointer is replaced when the new day is
    // loaded.
    const int before = *poolData->getCurSeqIndex();
    play.secondsAhead += DateUtil::secondsADay;
    ASSERT_TRUE(play.waitUntil([] { return !poolData->isOfToday(); }, 60));
    play.tap("propItem");
    EXPECT_TRUE(play.waitUntil([] { return poolData->isOfToday(); }));
    EXPECT_NE(*poolData->getCurSeqIndex(), before);
    EXPECT_FALSE(play.isShown("coming1")) << "the list of those who come would be a day late";
    tapOnceThere(play, "propItem");
    EXPECT_TRUE(play.waitFor("bossPic1"));
}

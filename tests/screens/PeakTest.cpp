// From the town into the peak arena and back.

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/data/PeakData.h"
#include "app/scenes/Screens.h"
#include "app/util/Localizable.h"
#include "tests/screens/TownTest.h"

namespace {

// Plays the peak arena from the choice of a rival through line-ups, fights, records and sharing to
// the reward. A strong player with ten heroes comes from manyYears(), haveChosenTeams() stores
// line-ups as if from an earlier visit, and challenge() followed by sendTeams() leads into the
// match. The tests then compare what the screens show with what peakData holds. Stored teams must
// be there before the rival is chosen, or the line-ups start empty.
constexpr const char* champions[] = {"hero_1001", "hero_1101", "hero_1201", "hero_2002", "hero_2003",
                                     "hero_2105", "hero_2107", "hero_2108", "hero_2202", "hero_3002"};

Belongings manyYears() {
    Belongings has{.profile = Value::table({{"expAll", 300000}, {"name", "Ada"}}), .heros = Value::table()};
    for (const char* id : champions)
        has.heros.set(id, Value::table({{"expAll", 3000000}, {"starLevel", 5}, {"rankLevel", 10}}));
    return has;
}

// As chosen for the last challenge.
void haveChosenTeams() {
    PeakTeams teams;
    // Deals the heroes out in turn, so with three teams the first gets numbers 0, 3, 6 and 9 and
    // the others three each. None has the full five, which is why sending them brings questions.
    for (std::size_t i = 0; i < std::size(champions); ++i) teams[i % teams.size()].push_back(champions[i]);
    peakData->saveAttackFormat(teams);
}

void challenge(Driver& play, const char* rival) {
    tapOnceThere(play, "changeEnemyItem");
    tapOnceThere(play, rival);
    ASSERT_TRUE(play.waitFor("okItem"));
}

// Whoever sends incomplete line-ups is asked for each.
void sendTeams(Driver& play) {
    // One step for each of the three teams. Every question about an incomplete line-up is
    // confirmed before the next okItem, since it would lie over that button.
    for (int step = 0; step < 3; ++step) {
        tapOnceThere(play, "okItem");
        play.seconds(0.5);
        while (play.isShown("cancelItem")) tapOnceThere(play, "confirmItem"), play.seconds(0.5);
    }
}

}  // namespace

TEST(Peak, AMatchIsWonSeenAgainAndPaysCoins) {
    TownDriver play({}, manyYears());
    haveChosenTeams();
    ASSERT_TRUE(play.tap("peakItem"));
    ASSERT_TRUE(play.waitFor("changeItem"));
    const int before = peakData->getCurrentRank();

    // A copy from before the exchange, to compare with. The taps on arrow3 and arrow1 swap the
    // third team with the first and leave the second alone.
    const PeakTeams defenders = peakData->getPeakDefensive();
    tapOnceThere(play, "changeItem");
    tapOnceThere(play, "arrow3");
    tapOnceThere(play, "arrow1");
    ASSERT_TRUE(play.waitUntilGone("cancelLabel"));
    EXPECT_EQ(peakData->getPeakDefensive(), (PeakTeams{defenders[2], defenders[1], defenders[0]}));

    challenge(play, "challenge3Item");
    sendTeams(play);
    // Of three possible fights only two are played, as the match is decided once one side has won
    // twice.
    for (int fight = 1; fight <= 2; ++fight) {
        ASSERT_TRUE(play.waitFor("stageDoneItem", 100));
        EXPECT_TRUE(play.reads(LocalizedString("peak.waveInfo", fight)));
        play.tap("stageDoneItem");
    }
    ASSERT_TRUE(play.waitFor("won")) << "two victories are enough";
    play.tapAt({20, 20});
    // A tap just after the result appears is ignored, so that a finger still busy from the fight
    // does not close it. A second later the same tap works.
    play.seconds(0.5);
    EXPECT_TRUE(play.isShown("won")) << "it wants to be seen";
    play.seconds(1);
    play.tapAt({20, 20});
    ASSERT_TRUE(play.waitUntilGone("won"));
    // A smaller number is a better rank.
    EXPECT_LT(peakData->getCurrentRank(), before);

    tapOnceThere(play, "recordItem");
    tapOnceThere(play, "shareItem");
    tapOnceThere(play, "worldItem");
    tapOnceThere(play, "confirmItem");
    ASSERT_TRUE(play.waitUntilGone("inputPos"));
    tapOnceThere(play, "detailtem");
    tapOnceThere(play, "replayItem");
    tapOnceThere(play, "againItem");
    // The button has to go first and then come back. Waiting only for its return would succeed at
    // once, before the fight has been shown again.
    ASSERT_TRUE(play.waitUntilGone("againItem"));
    ASSERT_TRUE(play.waitFor("againItem", 100));
    tapOnceThere(play, "closeItem");
    ASSERT_TRUE(play.waitFor("replayItem")) << "back at the match";
    // The windows lie on top of each other and close from the top: first the match, then the list
    // of records.
    for (const char* shown : {"replayItem", "detailtem"}) {
        tapOnceThere(play, "closeItem");
        ASSERT_TRUE(play.waitUntilGone(shown));
    }

    play.tap("receiveItem");
    EXPECT_TRUE(play.reads(LocalizedString("peak.currentGetNoReward")));
    // Moves the clock two hours on, so that a reward has gathered. The arena is left and entered
    // again so that it asks for the new state.
    play.secondsAhead += 7200;
    tapOnceThere(play, "closeItem");
    ASSERT_TRUE(play.waitUntilGone("changeItem"));
    play.tap("peakItem");
    ASSERT_TRUE(play.waitUntil([] { return peakData->getPeakReward() > 0; }));
    EXPECT_TRUE(play.waitFor("receiveRedPoint"));
    play.tap("receiveItem");
    ASSERT_TRUE(play.waitUntil([] { return peakData->getGoldPeak() > 0; }));
    EXPECT_FALSE(play.isShown("receiveRedPoint"));

    // The gains fly home first.
    tapOnceThere(play, "getItem");
    play.seconds(3);
    tapOnceThere(play, "closeItem");
    ASSERT_TRUE(play.waitUntilGone("changeItem"));
    tapOnceThere(play, "switchItem");
    tapOnceThere(play, "worldSp");
    // The match shared from the records earlier in this test; without that step there would be
    // nothing here to open.
    tapOnceThere(play, "sharedFight");
    EXPECT_TRUE(play.waitFor("replayItem")) << "everybody can see the match";
}

TEST(Peak, EachHeroStandsInOneLineUp) {
    TownDriver play({}, manyYears());
    openScreen(Screen::PeakArena);
    ASSERT_TRUE(play.waitFor("changeEnemyItem"));
    challenge(play, "challenge1Item");
    play.seconds(0.5);
    // No teams were stored in this test, so all line-ups are empty. The name of the pick is made
    // from the first owned hero, whichever the order puts there.
    const std::string hero = "pick_" + heroData->getOwnedHerosWithLimit({})[0]["heroId"].text();
    ASSERT_TRUE(play.tap(hero));
    EXPECT_EQ(play.read("num1"), "(1/5)");

    play.tap("teamItem2");
    // The hero already stands in the first team, so a question comes up. Declining leaves him
    // there; confirming moves him, and the counts become 0 and 1.
    play.tap(hero);
    tapOnceThere(play, "cancelItem");
    play.seconds(0.5);
    EXPECT_EQ(play.read("num1"), "(1/5)");
    play.tap(hero);
    tapOnceThere(play, "confirmItem");
    play.seconds(0.5);
    EXPECT_EQ(play.read("num1"), "(0/5)");
    EXPECT_EQ(play.read("num2"), "(1/5)");

    play.tap("teamItem3");
    play.tap("okItem");
    // The complaint names the first team although the third is open, and confirming it leads back
    // to that team.
    EXPECT_TRUE(play.reads(LocalizedString("peak.noHeroSelectedTip", 1)));
    tapOnceThere(play, "confirmItem");
    play.seconds(0.5);
    EXPECT_EQ(play.read("okItem"), LocalizedString("peak.nextFormat")) << "the first one is there to be filled";
    play.tap("closeItem");
    EXPECT_TRUE(play.waitUntilGone("okItem"));
    // Closing the window throws the unfinished line-ups away; nothing is stored as the attack.
    EXPECT_EQ(peakData->getAttackFormat(), PeakTeams());
}

TEST(Peak, ARivalWhoHasLeftHisRankIsReplaced) {
    TownDriver play({}, manyYears());
    haveChosenTeams();
    openScreen(Screen::PeakArena);
    tapOnceThere(play, "changeEnemyItem");
    ASSERT_TRUE(play.waitFor("challenge2Item"));
    // Changes only what the client believes about the second rival, counted from 0. The table is
    // shared, so the change reaches peakData, and the server then finds somebody else at that
    // rank.
    peakData->getPeakEnemyInfo()["1"].set("currentRank", 1);
    tapOnceThere(play, "challenge2Item");
    sendTeams(play);
    ASSERT_TRUE(play.waitUntilGone("okItem"));
    EXPECT_TRUE(play.waitUntil([] { return peakData->getPeakEnemyInfo()["1"]["currentRank"].whole() > 1; }));
    // A challenge that did not take place must not use up one of the player's attempts.
    EXPECT_EQ(peakData->getPeakInfo()["battleTimes"].whole(), 0);
}

// What the client makes of its standing in the arenas, and of the rules for challenges.

#include "app/data/ArenaData.h"

#include "app/data/ChallengeRules.h"
#include "app/data/Currency.h"
#include "app/data/PeakData.h"
#include "tests/app/ModelsTest.h"

namespace {

class ArenaDataTest : public ModelsTest {};

// The first report has no rank before it and stays silent. From then on only a better rank that
// comes with a reward is announced: the repeated 12 and the bare 11 are not.
TEST_F(ArenaDataTest, OnlyABetterRankThanEverIsCelebrated) {
    std::vector<std::string> heard;
    const Subscription best = notifications.observe(NOTI_ARENA_HIGHTRANK, [&](const BestRankChange& change) {
        heard.push_back(formatText("%d>%d+%d", change.pre, change.now, change.reward));
    });
    tell(R"({"arena": {"highestRank": 15, "reward": 9}})");
    EXPECT_TRUE(heard.empty()) << "nothing to compare with";
    // Numbers sent as text count like numbers, so this is heard as "15>12+50".
    tell(R"({"arena": {"highestRank": "12", "reward": "50"}})");
    tell(R"({"arena": {"highestRank": 12, "reward": 50}})");
    // A rank without a reward is silent but still remembered, as the next change is told as 11>10
    // and not 12>10.
    tell(R"({"arena": {"highestRank": 11}})");
    // It matters that the reward is there, not how much it is: 0 is announced too.
    tell(R"({"arena": {"highestRank": 10, "reward": 0}})");
    EXPECT_EQ(heard, (std::vector<std::string>{"15>12+50", "11>10+0"}));
}

TEST_F(ArenaDataTest, CoinsAreTheNewTotalWithoutWhatTheSameReplyPaid) {
    // The total is from before the payment in the same reply: 500 - 120 = 380. The later payment
    // without a total takes off another 30, which leaves 350.
    tell(R"({"arena": {"goldPVP": 500}, "pay": {"goldPVP": 120}})");
    tell(R"({"pay": {"goldPVP": 30}})");
    EXPECT_EQ(findCurrency("goldPVP")->balance(), 350);
    // A gain beside a total is not added to it, so the balance goes from 500 to 470 with the next
    // payment.
    tell(R"({"peakarena": {"goldPeak": 500}, "gain": {"goldPeak": 20}})");
    tell(R"({"pay": {"goldPeak": 30}})");
    EXPECT_EQ(findCurrency("goldPeak")->balance(), 470);
}

TEST_F(ArenaDataTest, TheBetterOfBothRanksIsPaid) {
    EXPECT_TRUE(arenaData->getDailyReward().isAbsent());
    EXPECT_TRUE(arenaData->getAwardAtRank(0).empty());
    // Rank 30 falls into the row of rewards that begins at 11. One known rank is enough, whichever
    // arena it is from.
    tell(R"({"peakarena": {"currentRank": 30}})");
    EXPECT_EQ(arenaData->getDailyReward()["min"].whole(), 11) << "the only place";
    tell(R"({"arena": {"currentRank": 30}})");
    EXPECT_EQ(arenaData->getDailyReward()["min"].whole(), 11);
    // Rank 2 in one arena now beats rank 30 in the other, so the row beginning at 2 pays.
    tell(R"({"peakarena": {"currentRank": 2}})");
    EXPECT_EQ(arenaData->getDailyReward()["min"].whole(), 2);
    EXPECT_EQ(arenaData->getAwardAtRank(2), arenaData->getDailyReward()["reward"]);
}

TEST_F(ArenaDataTest, PricesRiseWithEachPurchaseOfTheDay) {
    changeTables(R"({"pvp_CDClearCost": {"1": {"cost": 10}, "2": {"cost": 25}},
                     "pvp_ticket": {"1": {"cost": 20}, "2": {"cost": 30}}})");
    // Both counters get the same number, so one helper serves both kinds of price.
    const auto after = [](int bought) { return Value::table({{"buyTimes", bought}, {"resetTimes", bought}}); };
    EXPECT_EQ(arenaRules.getClearCost(after(1)), 25);
    // The price is that of the next purchase, so one bought means row 2. Past the last row the two
    // differ: clearing jumps to 999999, while a ticket stays at the last price, 30.
    EXPECT_EQ(arenaRules.getClearCost(after(2)), 999999);
    EXPECT_EQ(arenaRules.getTicketCost(after(0)), 20);
    EXPECT_EQ(arenaRules.getTicketCost(after(7)), 30);
}

TEST_F(ArenaDataTest, AttacksAreNewsUntilThePlayerHasLooked) {
    int posts = 0;
    const Subscription changes = notifications.observe(NOTI_ARENA, [&] { ++posts; });
    arenaData->changeArenaHadRead();
    EXPECT_EQ(posts, 0);
    // Despite its name, a set isRead means that there are attacks the player has not seen.
    tell(R"({"arena": {"isRead": "1"}})");
    EXPECT_TRUE(arenaData->pvpDefeated());
    arenaData->changeArenaHadRead();
    EXPECT_FALSE(arenaData->pvpDefeated());
    // Counted over the reply and the reading together. The reading before them, with nothing new,
    // posted nothing.
    EXPECT_EQ(posts, 2);
}

TEST_F(ArenaDataTest, PeakCoinsGatherAtTheRateOfThePlace) {
    // The two rows overlap from 5 to 10. Rank 7 lies in both and gets 50 from the first, rank 11
    // only in the second and gets 30.
    changeTables(R"({"peakArena_coinRate": {"1": {"min": 1, "max": 10, "rate": 50},
                                            "2": {"min": 5, "max": 20, "rate": 30}}})");
    EXPECT_EQ(peakData->getPeakCoinRate(), 0);
    EXPECT_EQ(peakData->getPeakReward(), 0);
    // The reward is the sum of both parts, 12 + 3 = 15.
    tell(R"({"peakarena": {"currentRank": 7, "reward": {"settled": 12, "notSettled": {"amount": 3}}}})");
    EXPECT_EQ(peakData->getPeakCoinRate(), 50);
    EXPECT_EQ(peakData->getPeakReward(), 15);
    // Without notSettled the whole reward counts as 0, not as 12, and the 3 from the reply before
    // is not carried over.
    tell(R"({"peakarena": {"currentRank": 11, "reward": {"settled": 12}}})");
    EXPECT_EQ(peakData->getPeakCoinRate(), 30);
    EXPECT_EQ(peakData->getPeakReward(), 0) << "half a reward is none";
}

TEST_F(ArenaDataTest, TheLineUpsOfTheLastChallengeAreKept) {
    EXPECT_EQ(peakData->getAttackFormat(), PeakTeams());
    // The empty team in the middle has to come back as well, or the third would move into its
    // place.
    const PeakTeams teams{HeroIds{"hero_1202", "hero_1203"}, HeroIds{}, HeroIds{"hero_1001"}};
    peakData->saveAttackFormat(teams);
    EXPECT_EQ(peakData->getAttackFormat(), teams);
}

}  // namespace

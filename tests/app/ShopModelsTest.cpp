// What shops, chests, missions and the treasury make of replies. Everything here follows the server's clock.

#include "app/data/BoxData.h"
#include "app/data/CashShopData.h"
#include "app/data/ConfigFile.h"
#include "app/data/ShopData.h"
#include "app/data/TaskData.h"
#include "app/util/Common.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "core/Json.h"
#include "tests/TimeZone.h"
#include "tests/app/RunningGame.h"

namespace {

constexpr std::int64_t hour = 3600, day = 24 * hour;
// 1 March 2025, midnight.
constexpr std::int64_t midnight = 1740787200;

// Puts the server's clock at noon. `beginDate` and `beginTs` name the same midnight, and
// `loginTime` serves as the present moment, which tests move by hand. The configuration has to be
// loaded first, since the models look up their tables in it.
class ShopModelsTest : public RunningGame {
protected:
    ShopModelsTest() {
        saveConfig(readJsonFile("server/settings.en.json"));
        loadConfig();
        globle->beginDate = {2025, 3, 1};
        globle->beginTs = midnight;
        globle->loginTime = midnight + 12 * hour;
    }
    // Fills the places marked with % in order, as printf does, and only then parses the text. The
    // result is posted as the `info` of a reply, which is how the models learn of it.
    template <class... Arguments>
    static void hear(std::string_view info, const Arguments&... arguments) {
        notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", parseJson(formatText(info, arguments...))}}));
    }
    static std::vector<std::string> keysOf(const std::vector<MissionRow>& rows) {
        std::vector<std::string> keys;
        for (const MissionRow& row : rows) keys.push_back(row.key);
        return keys;
    }
};

TEST_F(ShopModelsTest, MerchantsAreAnnouncedWhenTheyCome) {
    std::vector<std::string> heard;
    // Declared after `heard`, so it is destroyed before the list its callback writes to.
    const Subscription arrivals = notifications.observe(NOTI_SHOP, [&](const std::string& who) {
        EXPECT_TRUE(shopData->isShopBDisplay()) << "whoever hears it finds the merchant";
        heard.push_back(who);
    });
    const auto comes = [](std::int64_t since) { hear(R"({"shop": {"shopB": {"isDsp": 1, "dspTime": %d}}})", since); };
    comes(globle->loginTime);
    // The same arrival time told twice is one arrival, so the list below has a single entry.
    comes(globle->loginTime);
    EXPECT_EQ(heard, std::vector<std::string>{"SHOPB"});

    // With `isDsp` 1 the merchant stays 3600 seconds from `dspTime`. The limit is included: at
    // 3600 he is still there with 0 seconds left, at 3601 he is gone.
    globle->loginTime += hour;
    EXPECT_TRUE(shopData->isShopBDisplay()) << "the last second";
    EXPECT_EQ(shopData->getShopBLeftTime(), 0);
    globle->loginTime += 1;
    EXPECT_FALSE(shopData->isShopBDisplay());
    EXPECT_TRUE(shopData->isShopBTempOpen());
    // A new `dspTime` after he has left is a new arrival and is announced again.
    comes(globle->loginTime);
    EXPECT_EQ(heard.size(), 2u);

    // With `isDsp` 2 he stays without a limit, so a left time of 0 does not mean that he is gone.
    hear(R"({"shop": {"shopB": {"isDsp": 2}}})");
    globle->loginTime += 10 * day;
    EXPECT_TRUE(shopData->isShopBDisplay());
    EXPECT_EQ(shopData->getShopBLeftTime(), 0);
}

TEST_F(ShopModelsTest, BundlesLeaveWithTheirTime) {
    // A bundle lasts two hours from its `showTime`. Bundle 10 started an hour ago and has one hour
    // left, bundle 20 has both. The answer is sorted by level, whatever the order in the reply.
    hear(R"({"adventureShop": {"shops": {"20": {"showTime": %d}, "10": {"showTime": %d}, "5": {"showTime": %d}}}})",
         globle->loginTime, globle->loginTime - hour, globle->loginTime);
    EXPECT_EQ(shopData->getAdventureShopData(), (std::vector{10, 20})) << "level 5 brings none";
    EXPECT_EQ(shopData->getAdventureShopTimer(20), 2 * hour);
    // Bundle 10 has now used up exactly two hours and is gone. Unlike the merchant, a bundle does
    // not stay for the second in which its time reaches 0.
    globle->loginTime += hour;
    EXPECT_EQ(shopData->getAdventureShopData(), std::vector{20});
    globle->loginTime += hour;
    EXPECT_FALSE(shopData->isShopAdventureDisplay());
}

TEST_F(ShopModelsTest, PricesAreRoundedUp) {
    // The discount is what remains to be paid, in tenths: 8 of 10 makes 20 out of 25, and 7 of 10
    // makes 10.5 out of 15, which becomes 11. No discount means the full price. The 5.5 guards
    // against a tiny floating-point excess lifting 55 to 56.
    const auto pays = [](double price, const Value& discount) {
        return payPrice(Value::table({{"price", price}, {"discount", discount}}));
    };
    EXPECT_EQ(pays(25, {}), 25);
    EXPECT_EQ(pays(25, 10), 25);
    EXPECT_EQ(pays(25, 8), 20);
    EXPECT_EQ(pays(15, 7), 11);
    EXPECT_EQ(pays(100, 5.5), 55);
}

TEST_F(ShopModelsTest, ChestsAreFreeAfterTheirWait) {
    EXPECT_FALSE(boxData->haveFreeBox()) << "nothing is known yet";
    // `wait` is the number of seconds until the cooldown ends, negative when it is over, and
    // `used` the number of free openings so far.
    struct Case {
        const char* chest;
        int wait, used;
        bool isFree;
    };
    // The two chests treat the limit differently: at a wait of 0 the golden one is free, the
    // bronze one only a second later. The rows with 5 and 2 used openings fail by the count alone,
    // as their cooldown is over.
    for (const Case& c : {Case{"bronze", 0, 0, false},
                          {"bronze", -1, 4, true},
                          {"bronze", -1, 5, false},
                          {"golden", 1, 0, false},
                          {"golden", 0, 1, true},
                          {"golden", 0, 2, false}}) {
        const bool isBronze = c.chest == std::string("bronze");
        const std::int64_t cooldown = isBronze ? 600 : 172800;
        hear(R"({"boxes": {"%s": {"freeTimes": 0}}, "%s": {"freeTimes": %d, "lastFreeTime": %d}})", c.chest, c.chest,
             c.used, globle->loginTime - cooldown + c.wait);
        EXPECT_EQ(isBronze ? boxData->isBronzeBoxFree() : boxData->isGoldenBoxFree(), c.isFree)
            << c.chest << " " << c.wait << " " << c.used;
    }
}

TEST_F(ShopModelsTest, DailyMissionsStandInOrder) {
    // `mission_energy` is split into one row for each meal, and at noon supper is not listed yet.
    // The empty text for `mission_sweep` must still give a row.
    hear(R"({"player": {"vipScore": 10}, "missionDaily": {"mission_stage": {"progress": 5},
             "mission_box": {"progress": 1}, "mission_elite": {}, "unknown": {"progress": 9},
             "mission_energy": {"energy_lunch": 0, "energy_supper": 0}, "mission_sweep": "",
             "mission_monthcard": {}}})");
    EXPECT_EQ(keysOf(taskData->getDailyMissions()),
              (std::vector<std::string>{"mission_monthcard", "mission_sweep", "energy_lunch", "unknown", "mission_box",
                                        "mission_stage", "mission_elite"}))
        << "what no table knows is the guild's";
    EXPECT_TRUE(taskData->haveFinishedDailyTask());

    // A reply replaces the daily missions as a whole, so from here on only the stage mission and
    // lunch are left. Progress 9 is one short, which leaves lunch as the finished one.
    hear(R"({"missionDaily": {"mission_stage": {"progress": 9}, "mission_energy": {"energy_lunch": 0}}})");
    EXPECT_TRUE(taskData->haveFinishedDailyTask()) << "noon: lunch";
    // One second before noon lunch is still listed but can't be collected.
    globle->loginTime -= 1;
    EXPECT_EQ(taskData->getDailyMissions().size(), 2u) << "lunch is announced";
    EXPECT_FALSE(taskData->haveFinishedDailyTask());
    hear(R"({"missionDaily": {"mission_stage": {"progress": 10}}})");
    EXPECT_TRUE(taskData->haveFinishedDailyTask());
    hear(R"({"missionDaily": {}})");
    EXPECT_FALSE(taskData->haveFinishedDailyTask());
}

TEST_F(ShopModelsTest, MealsFollowTheServersClock) {
    // The server lives nine hours further east.
    globle->beginTs = midnight - 9 * hour;
    // Three hours after midnight here are twelve after the server's `beginTs`, so it is noon there
    // and lunch is ready. Reckoned from the local midnight it would be too early.
    globle->loginTime = midnight + 3 * hour;
    hear(R"({"missionDaily": {"mission_energy": {"energy_lunch": 0}}})");
    EXPECT_TRUE(taskData->haveFinishedDailyTask());
}

TEST_F(ShopModelsTest, SweepTicketsComeOnceADayOfTheGame) {
    hear(R"({"player": {"vipScore": 10}})");
    // The game's day turns at 5:00, not at midnight. It is noon now, so a claim at 4:59:59 belongs
    // to the day before and one at 5:00:00 to today.
    const auto comesAfter = [](std::int64_t claim) {
        hear(R"({"missionDaily": {"mission_sweep": {"1": {"lastTime": %d}}}})", claim);
        return taskData->haveFinishedDailyTask();
    };
    EXPECT_TRUE(comesAfter(midnight + 5 * hour - 1));
    EXPECT_FALSE(comesAfter(midnight + 5 * hour));
    // The claim is filed under level "1", so it doesn't count for the level reached with this
    // score.
    hear(R"({"player": {"vipScore": 100}})");
    EXPECT_TRUE(taskData->haveFinishedDailyTask()) << "the new VIP level has its own";
}

TEST_F(ShopModelsTest, MonthCardsPayOneAfterTheOther) {
    // `shown` is the key of the card that the model picks, counted from 1, with 0 for no card.
    // `most` and `least` are the remaining days: equal in the rows with a single card, while a
    // renewal can set them apart, as in 30 and 4.
    struct Case {
        const char* what;
        // Days from now on; no claim as 99.
        std::vector<std::pair<double, double>> cards;
        int shown;
        bool canClaim;
        int most, least;
    };
    const Case cases[] = {
        {"none", {}, 0, false, 0, 0},
        {"new", {{99, 30}}, 1, true, 0, 0},
        {"claimed yesterday", {{-1, 9.01}}, 1, true, 11, 11},
        {"claimed today", {{0, 9.01}}, 1, false, 9, 9},
        {"paid out yesterday", {{-1, 0.1}}, 1, false, 2, 2},
        {"over", {{-1, -0.1}}, 1, false, 0, 0},
        {"with a renewal", {{-1, 2.01}, {99, 32}}, 1, true, 30, 4},
        {"the renewal waits for its day", {{0, 1}, {99, 31}}, 2, false, 30, 0},
        {"the last renewal counts", {{0, 1}, {99, 31}, {99, 61}}, 3, false, 30, 0},
        {"the renewal's first day", {{-2, -1}, {99, 29}}, 2, true, 0, 0},
    };
    for (const Case& c : cases) {
        Value cards = Value::table();
        for (const auto& [claimed, end] : c.cards) {
            // Keys follow the order of the row, so the second card is "2" and can be compared with
            // `shown`.
            const std::string key = std::to_string(cards.size() + 1);
            Value card = Value::table({{"itemKey", key}, {"endTime", globle->loginTime + std::int64_t(end * day)}});
            // A card never claimed has no `lastTime` at all, so 99 must not reach the reply as a
            // time.
            if (claimed != 99) card.set("lastTime", globle->loginTime + std::int64_t(claimed * day));
            cards.set(key, card);
        }
        hear(R"({"missionDaily": {"mission_monthcard": %s}})", toJson(cards));
        EXPECT_EQ(taskData->getMonthCard().card["itemKey"].integer(), c.shown) << c.what;
        EXPECT_EQ(taskData->canGetAward_monthCard(), c.canClaim) << c.what;
        EXPECT_EQ(taskData->getRemainDaysMonthCard(), c.most) << c.what;
        EXPECT_EQ(taskData->getRemainDaysMonthCardMin(), c.least) << c.what;
    }
}

// In New York clocks go ahead on 14 March 2027.
TEST_F(ShopModelsTest, AMonthCardAlsoPaysOnALastDayOf23Hours) {
    const TimeZone newYork("EST5EDT,M3.2.0,M11.1.0");
    // Five hours after midnight the clock reads 6:00, because 2:00 jumped to 3:00. From there to
    // 5:00 the next morning are 23 hours, which is where `endTime` is put below.
    const std::int64_t lastDay = DateUtil::midnight({2027, 3, 14}) + 5 * hour;
    globle->beginDate = {2027, 3, 14};
    globle->beginTs = DateUtil::midnight(globle->beginDate);
    globle->loginTime = lastDay + hour;
    const auto canClaimAfter = [&](std::int64_t last) {
        hear(R"({"missionDaily": {"mission_monthcard": {"1": {"itemKey": 1, "endTime": %d, "lastTime": %d}}}})",
             lastDay + 23 * hour, last);
        return taskData->canGetAward_monthCard();
    };
    // A minute before the start of that day is yesterday's claim, a minute after it is today's.
    EXPECT_TRUE(canClaimAfter(lastDay - 60));
    EXPECT_FALSE(canClaimAfter(lastDay + 60));
}

TEST_F(ShopModelsTest, ProductsRememberTheirFirstPurchase) {
    EXPECT_TRUE(cashShopData->isFirstCharge("3"));
    // The log holds numbers while the question is asked with text. Ids have to match as a whole: 3
    // must not count for "30".
    hear(R"({"cashLog": [3], "cashLogFirst": "1"})");
    EXPECT_FALSE(cashShopData->isFirstCharge("3"));
    EXPECT_TRUE(cashShopData->isFirstCharge("30"));
    EXPECT_EQ(cashShopData->getFirstChargeState(), 1);
    hear(R"({"cashLogFirst": "12"})");
    EXPECT_EQ(cashShopData->getFirstChargeState(), 0);
}

}  // namespace

// What the client makes of events that the server tells: the list, its red points, countdowns and bonuses.

#include "app/data/ActivityData.h"
#include "app/data/ChristmasData.h"
#include "app/data/EventRules.h"
#include "app/scenes/ActScene/ActivityBgLayer.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "tests/app/ModelsTest.h"

namespace {

// A noon.
constexpr std::int64_t noon = 1740830400;

class ActivityDataTest : public ModelsTest {
protected:
    // The clock is fixed: beginTs is the midnight of beginDate in UTC, and loginTime stands twelve
    // hours later. Tests that need time to pass change loginTime themselves.
    ActivityDataTest() {
        globle->beginDate = {2025, 3, 1};
        globle->beginTs = noon - 12 * 3600;
        globle->loginTime = noon;
    }
    // Tells of the events, and counts how often the hub and the list are asked to look.
    static int news(const std::string& activity) {
        int count = 0;
        // Lives as long as this call, so only what is posted during this one tell is counted.
        const Subscription heard = notifications.observe(NOTI_ACTIVITY, [&] { ++count; });
        tell(R"({"activity": )" + activity + "}");
        return count;
    }
    static std::string keys() {
        // Each key is followed by a space, the last one too, so expected strings end with one.
        std::string found;
        for (const ActivityData::Entry& entry : activityData->getActivityAllData()) found += entry.key + " ";
        return found;
    }
};

TEST_F(ActivityDataTest, TheListStandsInItsOrder) {
    EXPECT_FALSE(activityData->isShowActivity());
    // The numbers come in mixed order and partly as text, as in "sort": "2". Both time gifts take
    // the 5 of their group, exchange has no sort and comes last, and heroAmount is expected to
    // stay out of the list.
    news(R"({"giftForLevel": {"sort": 3, "pointer": 0}, "exchange": {"pointer": 1, "config": {}},
             "heroAmount": {"sort": 1}, "normalDouble": {"sort": "2", "config": {"double": "3"}},
             "practiseTimes": {"sort": 4, "times": 2},
             "timeGift": {"sort": 5, "activityTimeGift_a": {"pointer": 1}, "activityTimeGift_b": {}}})");
    EXPECT_EQ(keys(), "normalDouble giftForLevel practiseTimes activityTimeGift_a activityTimeGift_b exchange ");
    EXPECT_EQ(activityData->getActivityAllData()[0].multiple, 3);
    EXPECT_EQ(activityData->getActivityAllData()[2].times, 2);

    // One gift of the group can go while the other stays.
    activityData->clearData("activityTimeGift_a");
    activityData->clearData("normalDouble");
    EXPECT_EQ(keys(), "giftForLevel practiseTimes activityTimeGift_b exchange ");
}

TEST_F(ActivityDataTest, EveryEventOfTheCalendarHasItsPage) {
    // With an empty calendar the loop would check nothing and the test would still pass.
    ASSERT_FALSE(gameData()["calendar"].empty());
    for (const auto& [event, row] : gameData()["calendar"].entries()) {
        if (event == "reversalCard") continue;  // stands in the town
        const std::string told = "{\"" + event + "\": {\"sort\": 1, \"config\": {}}}";
        // A time gift is told inside its group, other events stand at the top.
        news(event.starts_with("activityTimeGift_") ? "{\"timeGift\": " + told + "}" : told);
        const auto list = activityData->getActivityAllData();
        // Stops the test here, because list[0] is read below.
        ASSERT_EQ(list.size(), 1u) << event << " is unknown to ActivityData.cpp";
        EXPECT_TRUE(ActivityBgLayer::hasPage(list[0].key)) << event;
        // The next round expects exactly one entry again.
        activityData->clearData(list[0].key);
    }
}

TEST_F(ActivityDataTest, EachFieldThatMattersIsNews) {
    EXPECT_EQ(news(R"({"loginGiveSoul": {"sort": 1, "pointer": 1}})"), 0);
    // Three fields, three posts, and the empty record is one of them. The login event above tells
    // its pointer without any.
    EXPECT_EQ(news(R"({"arenaVictory": {"pointer": 1, "record": "", "victoryAmount": 3}})"), 3);
    EXPECT_EQ(news(R"({"activityBoxRank": {"player": {"rank": 3}}})"), 0);
    // Within the same player object the rank alone is no news, but the pointer is.
    EXPECT_EQ(news(R"({"activityBoxRank": {"player": {"pointer": 0}}})"), 1);
    EXPECT_EQ(news(R"({"timeGift": {"sort": 3, "activityTimeGift_a": {"pointer": 1, "gainawards": {}}}})"), 1);
}

TEST_F(ActivityDataTest, WhatIsOverChangesNothingMore) {
    // The event ends one second after the fixed noon.
    news(R"({"normalDouble": {"sort": 1, "pointer": 1, "config": {"double": 2, "endTime": )" +
         std::to_string(noon + 1) + "}}}");
    const auto isHeld = [] {
        return std::tuple(activityData->isShowActivity(), activityData->actShowResPoint(),
                          !activityData->getDropDoubleByShopKey("normalDouble").empty());
    };
    EXPECT_EQ(isHeld(), std::tuple(true, false, true));
    // Now loginTime equals endTime: the end itself no longer belongs to the event, so the list
    // entry and the bonus go together.
    ++globle->loginTime;
    EXPECT_EQ(isHeld(), std::tuple(false, false, false));
}

TEST_F(ActivityDataTest, ADigFindsWholeDiamonds) {
    const Value dig = parseJson(R"({"cost": 50, "min": 1.1, "max": 1.01})");
    // 50 * 1.1 comes out a hair above 55 in floating point, and 50 * 1.01 is 50.5. Always rounding
    // up would give 56 for the first, and cutting off would give 50 for the second.
    EXPECT_EQ(foundByDig(dig, "min"), 55);
    EXPECT_EQ(foundByDig(dig, "max"), 51);
}

TEST_F(ActivityDataTest, RedPoints) {
    // The key asked for can differ from the name told: sevenGift answers as sevenDaysWheel, and
    // activityBoxRank as boxRank.
    struct Case {
        const char* key;
        const char* activity;
        bool isRed;
    };
    // The rows share one state and build on each other, so their order matters. The row with 10
    // victories is red because the row before it told that the second award takes 10 and that only
    // the first is taken. Likewise, 9 logins are not red once all three awards told earlier are on
    // record.
    const Case cases[] = {
        {"fixedCost", R"({"fixedCost": {"sort": 1, "pointer": 1}})", true},
        {"fixedCost", R"({"fixedCost": {"pointer": "1"}})", false},
        {"vipBag", R"({"vipBag": {"sort": 1}})", true},
        {"vipBag", R"({"vipBag": {"record": {"0": 1}}})", false},
        {"loginGiveSoul", R"({"loginGiveSoul": {"config": {"awards": {"1": {}, "2": {}, "3": {}}},
                              "record": {"1": 1, "2": 1}, "logintimes": 3}})",
         true},
        {"loginGiveSoul", R"({"loginGiveSoul": {"logintimes": ""}})", false},
        {"loginGiveSoul", R"({"loginGiveSoul": {"logintimes": 9, "record": {"1": 1, "2": 1, "3": 1}}})", false},
        {"arenaVictory", R"({"arenaVictory": {"config": {"awards": {"1": {"amount": 5}, "2": {"amount": 10}}},
                             "record": {"1": 1}, "victoryAmount": 7}})",
         false},
        {"arenaVictory", R"({"arenaVictory": {"victoryAmount": 10}})", true},
        // 04:59 and 05:01 lie in two days of the game, 23:00 and 04:00 in one.
        {"sevenDaysWheel", R"({"sevenGift": {"times": 2, "lastTime": 1740805140}})", true},
        {"sevenDaysWheel", R"({"sevenGift": {"times": 2, "lastTime": 1740805260}})", false},
        {"sevenDaysWheel", R"({"sevenGift": {"times": 0, "lastTime": ""}})", true},
        {"sevenDaysWheel", R"({"sevenGift": {"times": 7}})", false},
        {"boxRank", R"({"activityBoxRank": {"config": {"endTime": 1740830400, "days": 2}, "player": {}}})", false},
        {"boxRank", R"({"activityBoxRank": {"config": {"endTime": 1740830399, "days": 2}}})", true},
        {"boxRank", R"({"activityBoxRank": {"player": {"rank": -1}}})", false},
        {"boxRank", R"({"activityBoxRank": {"player": {"rank": 50}}})", true},
        {"boxRank", R"({"activityBoxRank": {"player": {"acceptFlag": 1}}})", false},
        {"activityTimeGift_a", R"({"timeGift": {"sort": 1, "activityTimeGift_a": {"pointer": 1}}})", true},
        {"noviceWelfare", R"({"noviceWelfare": {"day": 1, "pointer": 1}})", false},
    };
    for (const Case& one : cases) {
        news(one.activity);
        EXPECT_EQ(activityData->hasRedPoint(one.key), one.isRed) << one.activity;
    }
    // The time gift near the end of the table was left with its red point.
    EXPECT_TRUE(activityData->actShowResPoint());
}

TEST_F(ActivityDataTest, AWheelKeepsItsRankingApart) {
    EXPECT_EQ(news(R"({"goldWheel": {"pointer": 1, "goldLuck": 8, "rankList": {"0": {}}, "gainawards": {"0": {}},
                                     "config": {"endTime": 1740830400, "refresh": 100}, "autoRefTime": 1740830350}})"),
              1);
    EXPECT_FALSE(activityData->getData("goldWheel").has("rankList"));
    EXPECT_FALSE(activityData->getData("goldWheel").has("gainawards"));
    EXPECT_TRUE(activityData->getData("goldWheelRank").has("rankList"));
    // The last refresh at 1740830350 plus 100 seconds is 1740830450, which is 50 after noon.
    EXPECT_EQ(activityData->getWheelNextRefreshTimer("goldWheel"), 50);

    // No timer at all, which is different from the 0 checked below.
    EXPECT_FALSE(activityData->getTimer("goldWheelRank"));
    news(R"({"goldWheelRank": {"rankEndTime": 1740831400}})");
    // The wheel ends exactly at noon, so nothing is left, and its ranking starts counting only a
    // second later: 1740831400 - 1740830401 = 999.
    EXPECT_EQ(activityData->getTimer("goldWheel"), 0);
    EXPECT_EQ(activityData->getTimer("goldWheelRank"), -1) << "the wheel's last second";
    globle->loginTime += 1;
    EXPECT_EQ(activityData->getTimer("goldWheelRank"), 999);

    tell(R"({"pay": {"goldLuck": 5}, "gain": {"diamondLuck": 2}})");
    // 8 were told and 5 are paid. The diamond wheel was never told, so its 2 are counted from
    // nothing.
    EXPECT_EQ(activityData->getLuck("goldWheel"), 3);
    EXPECT_EQ(activityData->getLuck("diamondWheel"), 2);
    // Adding 5 to the 3 left would give 8, but the same reply also tells the total.
    tell(R"({"gain": {"goldLuck": 5}, "activity": {"goldWheel": {"goldLuck": 4}}})");
    EXPECT_EQ(activityData->getLuck("goldWheel"), 4) << "what is told whole holds";
}

TEST_F(ActivityDataTest, TurnsOfAWheelArePricedAndRanked) {
    news(R"({"goldWheel": {"config": {"freeTimes": "3", "payPrice": 20}, "useTimes": 0, "refTimes": 0}})");
    // Three of the ten turns are free: 7 * 20 = 140. After 13 turns none is free, and the price is
    // 10 * 20 = 200.
    EXPECT_EQ(activityData->getWheelTenTimesCost("goldWheel"), 140);
    const double first = activityData->getRefreshWheelCostByWheelType("goldWheel");
    // 99 refreshes are meant to lie beyond the end of the price list.
    news(R"({"goldWheel": {"useTimes": 13, "refTimes": 99}})");
    EXPECT_EQ(activityData->getWheelTenTimesCost("goldWheel"), 200);
    EXPECT_GT(activityData->getRefreshWheelCostByWheelType("goldWheel"), first) << "the last price holds";

    // The score decides first, then the VIP level, then the smaller id. Ids and scores come both
    // as numbers and as text; compared as text, "10" would stand before 9.
    news(R"({"goldWheelRank": {"rankList": {"x": {"id": 9, "score": "5"}, "y": {"id": "10", "score": 5},
                                            "z": {"id": 11, "score": 5, "vipLevel": 1}, "w": {"id": 1, "score": 7}}}})");
    std::string order;
    for (const Value& one : activityData->getWheelRankList("goldWheelRank")) order += one["id"].text() + " ";
    EXPECT_EQ(order, "1 11 9 10 ");
}

TEST_F(ActivityDataTest, FinishedMissionsStandFirst) {
    // The entry "x" is no mission and must not be counted. The second mission has made progress
    // and is expected ahead of the first.
    news(R"({"inviteCode": {"config": {"inviterAwards": {"mission_inviterReward_0001": {"progress": 0},
                                                         "mission_inviterReward_0002": {"progress": 3}, "x": 1},
                                       "invitedAwards": {"mission_invitedReward_0001": {"progress": 0}}}}})");
    const std::vector<ActivityData::Mission> missions = activityData->getInviteMissions("inviterAwards");
    ASSERT_EQ(missions.size(), 2u);
    EXPECT_EQ(missions.front().key, "mission_inviterReward_0002");
    EXPECT_TRUE(activityData->noAcceptInvited());
    // An empty text in place of the missions takes them away, and with them the yes of
    // noAcceptInvited.
    news(R"({"inviteCode": {"config": {"invitedAwards": ""}}})");
    EXPECT_FALSE(activityData->noAcceptInvited());
}

TEST_F(ActivityDataTest, CardsAreFreeAtFirst) {
    const auto price = [] {
        const ChristmasData::Price next = christmasData->getCardPrice();
        return formatNumber(next.price) + next.type;
    };
    // One of two free turns is used, so the next costs 0. Once both are used, the price under "2"
    // holds: 9 diamonds.
    news(R"({"reversalCard": {"times": 1, "freeTimes": 1, "flop": {"0": {}, "1": {}}, "record": {"1": 1},
              "config": {"freeAmount": "2", "cardPrice": {"0": {"price": "5", "type": "gold"},
                                                          "2": {"price": 9, "type": "diamond"}}}}})");
    EXPECT_EQ(price(), "0gold");
    news(R"({"reversalCard": {"times": 2, "freeTimes": 2, "record": {"0": 1, "1": 1}}})");
    EXPECT_EQ(price(), "9diamond");
    // Card 1 was on record before, so card 0 is the new one.
    EXPECT_EQ(christmasData->newItemKey(), 0);
    // The record now names both cards of flop.
    EXPECT_TRUE(christmasData->isAllCardReversed() && christmasData->isActOpen());
    news(R"({"reversalCard": {"times": 3}})");
    EXPECT_EQ(price(), "0diamond") << "no price is left";
    // An empty object closes the event, although fields were told before.
    news(R"({"reversalCard": {}})");
    EXPECT_FALSE(christmasData->isActOpen());
}

TEST_F(ActivityDataTest, MissionsOfInvitationsAreReplacedWhole) {
    news(
        R"({"inviteCode": {"config": {"code": "A", "inviterAwards": {"m1": {"progress": 1}}, "invitedAwards": {"m2": {}}}}})");
    // The inviter's missions are not mentioned and stay; the invited ones are told as empty text
    // and go.
    news(R"({"inviteCode": {"config": {"code": "B", "invitedAwards": ""}}})");
    EXPECT_EQ(activityData->getMissions("inviterAwards").size(), 1u);
    EXPECT_EQ(activityData->getMissions("invitedAwards").size(), 0u);
}

TEST_F(ActivityDataTest, BonusesOnFights) {
    // Writes each bonus as key*times+added, so "itemsDouble*2+0" doubles and adds no turns.
    const auto keysOf = [](const std::vector<ActivityData::DropBonus>& bonuses) {
        std::string found;
        for (const ActivityData::DropBonus& bonus : bonuses)
            found += bonus.key + formatText("*%d+%d ", bonus.times, bonus.added);
        return found;
    };
    // Each event carries another kind of bonus: a multiple, a multiple for named groups, extra
    // cards without a number, and added turns. The list under "duplicate" mixes text and number on
    // purpose.
    news(
        R"({"normalDouble": {"config": {"double": 3}}, "itemsDouble": {"config": {"double": 2, "groups": ["stageNormal", "tower"]}},
             "extraFlop": {"config": {"awards": {"0": {"duplicate": ["1", 3]}}}},
             "practiseTimes": {"times": 2}, "practiseAll": {"sort": 1}})");
    EXPECT_EQ(keysOf(activityData->getDropDoubleByShopKey("normalDouble")),
              "normalDouble*3+0 itemsDouble*2+0 extraFlop*0+0 ");
    // None of the events told covers this key, so the list is empty instead of holding entries
    // without effect.
    EXPECT_EQ(keysOf(activityData->getDropDoubleByShopKey("soulDouble")), "");
    // Only itemsDouble names the tower among its groups; the plain normalDouble stays out.
    EXPECT_EQ(keysOf(activityData->getDropDoubleByShopKey("towerDouble")), "itemsDouble*2+0 ");
    EXPECT_EQ(keysOf(activityData->getDropDoubleByShopKey("practiseDouble")), "extraFlop*0+0 ");
    // practiseTimes adds its 2 turns, while practiseAll was told no number and appears with 0.
    EXPECT_EQ(keysOf(activityData->getAddTimesByActivityKey("heroTrial")), "practiseTimes*0+2 practiseAll*0+0 ");
    EXPECT_EQ(keysOf(activityData->getAddTimesByActivityKey("timeCave")), "");
}

}  // namespace

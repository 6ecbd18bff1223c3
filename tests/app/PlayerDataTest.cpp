/*
 * Checks what PlayerData derives from the numbers the server tells: levels, VIP rights, waiting
 * times, prices and head frames. Each test puts in small tables with round numbers, sends replies
 * with tell or posts, and reads the results. Replies within a test add up, because the models keep
 * their state between them, so the order of rows in a table of cases can matter.
 */
#include "app/data/PlayerData.h"

#include "app/data/VipData.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "tests/app/ModelsTest.h"

namespace {

class PlayerDataTest : public ModelsTest {};

TEST_F(PlayerDataTest, LevelsFollowFromExperience) {
    changeTables(R"({"levelGuide_levelGuide": {"1": {"upExp": 100}, "2": {"upExp": 200}, "3": {"upExp": 300}}})");
    // The table gives the experience needed within each level: 299 is 100 for level 1 and 199 of
    // the 200 for level 2. At 300 the last level is reached; there both numbers are 0, although
    // its row has an upExp.
    struct {
        double exp;
        int level;
        double now, needed;
    } const cases[] = {{0, 1, 0, 100},     {99, 1, 99, 100}, {100, 2, 0, 200},
                       {299, 2, 199, 200}, {300, 3, 0, 0},   {9999, 3, 0, 0}};
    for (const auto& [exp, level, now, needed] : cases) {
        tell(R"({"player": {"expAll": )" + formatNumber(exp) + "}}");
        EXPECT_EQ(playerData->getLevel(), level) << exp;
        EXPECT_EQ(playerData->getCurLevelExp().now, now) << exp;
        EXPECT_EQ(playerData->getCurLevelExp().needed, needed) << exp;
    }
    // Without the table the level is 0, not 1.
    changeTables(R"({"levelGuide_levelGuide": null})");
    EXPECT_EQ(playerData->getLevel(), 0);
}

TEST_F(PlayerDataTest, VipLevelsFollowFromPoints) {
    // Levels are the positions in the list, from 0. One score is text and must count like a
    // number.
    changeTables(R"({"vip_config": [{"score": 0, "buyMoney": 1}, {"score": "10", "buyMoney": 5}, {"score": 50}]})");
    struct {
        double score;
        int level;
        double next;
    } const cases[] = {{0, 0, 10}, {9, 0, 10}, {10, 1, 50}, {50, 2, 50}, {1000, 2, 50}};
    // A level begins exactly at its score: 9 is level 0, 10 is level 1. On the top level the next
    // score stays that of the last row, 50.
    for (const auto& [score, level, next] : cases) {
        tell(R"({"player": {"vipScore": )" + formatNumber(score) + "}}");
        EXPECT_EQ(playerData->getVipLevel(), level) << score;
        EXPECT_EQ(playerData->getNextLevelVipScore(), next) << score;
    }
    tell(R"({"player": {"vipScore": 10}})");
    EXPECT_EQ(getBuyMoneyTimes(), 5);
    // Row 0 already has a buyMoney, so the lowest level that offers it is 0.
    EXPECT_EQ(vipData->lowestLevelWith("buyMoney"), 0);
    // The sweep level is the first row whose value is not 0, here the third, which is level 2. If
    // no row has one there is no level at all, which nullopt keeps apart from level 0.
    changeTables(R"({"vip_config": [{"sweep": 0}, {"sweep": 0}, {"sweep": 2}]})");
    EXPECT_EQ(vipData->sweepLevel(), 2);
    changeTables(R"({"vip_config": [{"sweep": 0}]})");
    EXPECT_EQ(vipData->sweepLevel(), std::nullopt);
    changeTables(
        R"({"vip_desp": {"1": {"desp1": "a", "desp2": "b", "desp10": "j", "desp4": "d", "desp5": "noDesp"}}})");
    // The rights come in the order of their numbers, 4 before 10, whereas sorted as text desp10
    // would come first. desp1 and desp2 do not appear, and neither does an entry that says noDesp.
    EXPECT_EQ(vipData->getUnlockRights(0, 1), (std::vector<std::string>{"d", "j"}));
}

TEST_F(PlayerDataTest, TellsWhatAReplyChanged) {
    changeTables(R"({"levelGuide_levelGuide": {"1": {"upExp": 10}, "2": {"upExp": 10}, "3": {"upExp": 10}},
                     "vip_config": [{"score": 0}, {"score": 10}, {"score": 20}]})");
    // The rows build on each other. Gold set to 40 and then raised by 5 is two changes, hence GOLD
    // twice. Paying 0 diamonds still posts, while telling the same gold again does not. The first
    // head icon is no change of head. The vipScore 8 plus 2 reaches the 10 of level 1.
    const char* const replies[][2] = {
        {R"({"player": {"gold": 50, "diamond": 7, "headIcon": "hero_1001"}})", "DIAMOND GOLD"},
        {R"({"player": {"gold": 50, "diamond": 7, "headIcon": "hero_1101"}})", "HEADREFRESH"},
        {R"({"player": {"gold": 40}, "gain": {"gold": 5}})", "GOLD GOLD"},
        {R"({"pay": {"diamond": 0}})", "DIAMOND"},
        {R"({"gain": {"expAll": 25}})", "EXP LEVEL_UP"},
        {R"({"gain": {"expAll": 25}})", "EXP"},
        {R"({"gain": {"vipScore": 9}})", ""},
        {R"({"player": {"vipScore": 8}})", "VIPSCORE"},
        {R"({"gain": {"vipScore": 2}})", "VIPSCORE VIP_LEVEL_UP"},
    };
    LevelChange rise;
    const Subscription heard = notifications.observe(NOTI_LEVEL_UP, [&](const LevelChange& change) { rise = change; });
    for (const auto& [info, posted] : replies) EXPECT_EQ(posts(info), posted) << info;
    // 25 points with 10 for each level lead from level 1 straight to 3. The second gain of 25
    // finds the top level reached and posts no rise, so this one is still the last heard.
    EXPECT_EQ(rise.pre, 1);
    EXPECT_EQ(rise.now, 3) << "two levels at once are one rise";
    EXPECT_EQ(playerData->getGold(), 45);
}

TEST_F(PlayerDataTest, WaitingTimesAndPricesOfWhatRecovers) {
    changeTables(R"({"player_strengthTime": 360, "player_skillTime": 60,
                     "levelGuide_levelGuide": {"1": {"upExp": 10, "upEnergy": 52}},
                     "vip_config": [{"score": 0, "skillPoint": 10, "buyMoney": 12}],
                     "getMoney_longUse": {"1": {"amount": 1}, "2": {"amount": 5}, "3": {"amount": 10}},
                     "skillConfig_skillPoint": {"1": {"price": {"type": 2, "value": 9}, "skillpoint": 4}},
                     "NameConfig_diamond": {"time": {"num": 24}}})");
    // The clock that all waiting times are measured from; the tests set it by hand.
    globle->loginTime = 140;
    // Before any reply there is nothing to wait for.
    EXPECT_EQ(playerData->getRecoverStrengthTime(), 0);
    EXPECT_EQ(playerData->getAllStrengthRecoverTime(), 0);
    tell(R"({"player": {"strength": 50, "lastStrengthTime": 40, "skillPoint": 8, "lastSkillTime": 100}})");
    // The last point came at 40 and it is 140 now, so 100 of the 360 seconds have passed and 260
    // remain. Two points are missing to 52, so the full time is 260 + 360 = 620.
    EXPECT_EQ(playerData->getRecoverStrengthTime(), 260);
    EXPECT_EQ(playerData->getAllStrengthRecoverTime(), 620);
    // 40 of 60 seconds have passed since 100, which leaves 20 for the ninth point and 60 more for
    // the tenth.
    EXPECT_EQ(playerData->getAllSpRecoverTime(), 20 + 60);
    tell(R"({"player": {"skillPoint": 10}})");
    EXPECT_EQ(playerData->getAllSpRecoverTime(), 0);

    EXPECT_EQ(playerData->getRenameLeftTime(), 0);
    globle->loginTime = 7200;
    tell(R"({"player": {"renameLastTime": 3600}})");
    // Renamed at 3600 with a wait of 24 hours, and one hour has gone by at 7200.
    EXPECT_EQ(playerData->getRenameLeftTime(), 23 * 3600);
    tell(R"({"player": {"gold": 1}})");
    // A player reply that does not repeat renameLastTime clears it.
    EXPECT_FALSE(playerData->getRenameTime());

    // The rest of a stage of purchases, no further than the limit.
    const int left[][2] = {{0, 1}, {1, 5}, {3, 3}, {6, 6}, {12, 0}, {15, 0}};
    for (const auto& [made, more] : left) {
        tell(R"({"player": {"addGoldWithDiamond": {"times": )" + std::to_string(made) + "}}}");
        EXPECT_EQ(playerData->getLongUseConf().count, more) << made;
    }
    tell(R"({"getmoney": {"0": {}, "1": {}}, "getstrength": 1})");
    // The last count told was 15, and each entry in getmoney is one purchase more.
    EXPECT_EQ(playerData->getUsedBuyMoneyTimes(), 17);
    EXPECT_EQ(playerData->getBuyStrengthTimes(), 1) << "also before the server has told a count";
    EXPECT_EQ(getBuySkillPointConf().currency, LocalizedString("public.gold"));
    // The price table has a single row, so after one purchase no price is left.
    tell(R"({"player": {"addSkillPointWithDiamond": {"times": 1}}})");
    EXPECT_EQ(getBuySkillPointConf().price, 0) << "none left to buy";
}

TEST_F(PlayerDataTest, ALevelUpWaitsForFightsAndSweeps) {
    // Static, so the handler below needs no capture and refers to nothing that ends with the test.
    static std::string shown;
    showLevelUp = [](const LevelChange& change) { shown += std::to_string(change.now) + " "; };
    const auto rise = [](int level) { notifications.post(NOTI_LEVEL_UP, {level - 1, level}); };
    rise(2);
    EXPECT_EQ(shown, "2 ");

    // In a fight the rise is held back for about two seconds: not shown after 1.9, shown after
    // 2.1. The flag stays set throughout, so it is the time that ends the wait.
    globle->runtimeCache.inFight = true;
    rise(3);
    letTimePass(1.9);
    EXPECT_EQ(shown, "2 ");
    letTimePass(0.2);
    EXPECT_EQ(shown, "2 3 ");

    // Assigning a whole new cache also clears inFight from the step before.
    globle->runtimeCache = {.inRaid = true};
    rise(4);
    rise(5);
    EXPECT_EQ(shown, "2 3 ");
    // During a sweep only the latest rise is kept, so 5 is shown and 4 is not. The second post
    // finds nothing left to show.
    notifications.post(NOTI_RAID_FINISH_THEN_LEVEL_UP);
    notifications.post(NOTI_RAID_FINISH_THEN_LEVEL_UP);
    EXPECT_EQ(shown, "2 3 5 ");

    globle->runtimeCache = {.inFight = true};
    rise(6);
    MyApp::restart();
    letTimePass(3);
    EXPECT_EQ(shown, "2 3 5 ") << "the next player did not rise";
    // The handler is a global and would otherwise stay in place for the following tests.
    showLevelUp = nullptr;
}

TEST_F(PlayerDataTest, HeadFramesStandBehindTheirHeadings) {
    changeTables(R"({"vip_config": [{"score": 0}, {"score": 10}],
                     "playerk_rank": [{"playerk": "top", "unlockCondition": {"pvp": 5}}, {"playerk": "plain"},
                                      {"playerk": "vip", "unlockCondition": {"vip": 1}}]})");
    // Entries without a picture are headings, written as a bar.
    const auto frames = [] {
        std::string all;
        for (const PlayerData::HeadFrameEntry& entry : playerData->getHeadFrameInfo())
            all += entry.imgPath.empty() ? "| " : entry.imgPath + " ";
        return all;
    };
    // Frames that the player may use come first, with plain needing no condition; the locked ones
    // follow behind the second heading.
    EXPECT_EQ(frames(), "| plain | top vip ");
    tell(R"({"player": {"headFramePVP": 6, "vipScore": 10}})");
    // For pvp the smaller number is the better one: 6 does not meet a condition of 5, but 5 does.
    // For vip the level must be reached, and a score of 10 makes it level 1.
    EXPECT_EQ(frames(), "| plain vip | top ");
    tell(R"({"player": {"headFramePVP": 5}})");
    // With nothing locked the second heading goes away as well.
    EXPECT_EQ(frames(), "| top plain vip ");
}

}  // namespace

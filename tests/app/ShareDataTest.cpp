/*
 * Checks that the ticker shows all news and fills up with tips to the number asked for, so 60 is a
 * minimum: 3 news bring 57 tips, 75 news bring none.
 */
#include <set>

#include "app/data/ConfigureStorage.h"
#include "app/data/ShareData.h"
#include "app/util/NotifyName.h"
#include "tests/app/RunningGame.h"

class ShareModel : public RunningGame {};

TEST_F(ShareModel, TheTickerMixesNewsAndTipsWithoutRepeatingThem) {
    Value tips = Value::table();
    for (int i = 1; i <= 60; ++i) tips.set(std::to_string(i), Value::table({{"desp", i}}));
    configureStorage->fromDic(Value::table({{"screenRollMessage_tips", tips}}));
    for (const int news : {0, 3, 60, 75}) {
        Value told = Value::table();
        for (int i = 0; i < news; ++i) told.set(std::to_string(i), Value::table({{"action", i}}));
        notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", Value::table({{"internalShare", told}})}}));
        std::set<std::string> shown;
        int tipsShown = 0;
        for (const Value& message : shareData->getScreenRollMessage(60)) {
            const bool isTip = message["action"].text() == "tip";
            tipsShown += isTip;
            // The prefix keeps tip 5 apart from news 5, which would otherwise count as a
            // repetition.
            shown.insert(isTip ? "tip " + message["content"]["desp"].text() : message["action"].text());
        }
        EXPECT_EQ(shown.size(), std::max(60, news)) << "nothing comes twice";
        EXPECT_EQ(tipsShown, std::max(0, 60 - news));
        // Tips are keyed from 1, and the first must be among them even when only 57 of the 60 are
        // needed.
        EXPECT_EQ(shown.contains("tip 1"), tipsShown > 0);
    }
}

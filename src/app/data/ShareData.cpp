#include "app/data/ShareData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/util/NotifyName.h"

Module<ShareData> shareData{"app/data/ShareData"};

ShareData::ShareData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ShareData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    if (info["share"].isTable()) share_ = info["share"];
    if (info["internalShare"].isTable()) innerShareData_ = info["internalShare"];
}

Value getShareConfByType(std::string_view shareType) { return config("share_FB")[shareType]; }
std::string getShareAddress() { return config("share_FB_set")["address"]["set"].text(); }
int getShareLvUpLimit() { return config("share_FB_set")["lvUPlimit"]["set"].whole(20); }

Value getNextShareReward() {
    constexpr int lastReward = 5;
    const Value row = config("share_rewardFB")[std::to_string(playerData->getLevel())];
    const int times = shareData->getShareTimes();
    if (times < 0 || times >= row["amount"].whole()) return {};
    return row["rewardFB"][std::to_string(std::min(times + 1, lastReward))];
}

/*
 * Holds the player's share record and the town's news as the latest replies told them, and looks
 * up the texts, colours and rewards that go with them. The ticker mixes the news with random tips,
 * while the reward lookup combines the team level from playerData with the share count held here.
 */
#include "app/data/ShareData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/util/NotifyName.h"
#include "app/util/RandomManager.h"

Module<ShareData> shareData{"app/data/ShareData"};

ShareData::ShareData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ShareData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    // Each record is replaced as a whole, and only when the reply has it as a table; otherwise the
    // old one stays.
    if (info["share"].isTable()) share_ = info["share"];
    if (info["internalShare"].isTable()) innerShareData_ = info["internalShare"];
}

std::vector<Value> ShareData::getScreenRollMessage(int msgAmount) const {
    std::vector<Value> messages = innerShareData_.rows();
    // With 10 wanted and 4 news there is room for 6 tips, drawn from numbers 1 to 10. At 0 or less
    // no tip is added, and all news are returned even beyond msgAmount.
    const int room = msgAmount - static_cast<int>(messages.size());
    std::vector<int> tips;
    for (int number = 1; number <= msgAmount; ++number) tips.push_back(number);
    // The first tip is always among them.
    for (int i = 0; i < room; ++i) {
        // Swapping only with places from i on keeps tips already drawn out of reach, so none
        // repeats.
        if (i > 0) std::swap(tips[i], tips[randomBetween(i, msgAmount - 1)]);
        const Value tip = config("screenRollMessage_tips")[std::to_string(tips[i])];
        messages.push_back(Value::table({{"action", "tip"}, {"content", tip}}));
    }
    // Shuffles news and tips together, from the back.
    for (std::size_t left = messages.size(); left > 1; --left)
        std::swap(messages[left - 1], messages[randomBetween(0, static_cast<int>(left) - 1)]);
    return messages;
}

std::vector<Value> getScrollConfig(std::string_view action) {
    return config("screenRollMessage_content")[action]["desp"]["1"].rows();
}

Color getColorByConfig(std::string_view color) {
    const Value rgb = config("screenRollMessage_color")[color]["rgb"];
    const auto part = [&](std::string_view name) {
        // Clamped before narrowing, as 300 would otherwise wrap to 44.
        return static_cast<std::uint8_t>(std::clamp(rgb[name].whole(255), 0, 255));
    };
    return {part("r"), part("g"), part("b")};
}

Value getShareConfByType(std::string_view shareType) { return config("share_FB")[shareType]; }
std::string getShareAddress() { return config("share_FB_set")["address"]["set"].text(); }
int getShareLvUpLimit() { return config("share_FB_set")["lvUPlimit"]["set"].whole(20); }

Value getNextShareReward() {
    constexpr int lastReward = 5;
    const Value row = config("share_rewardFB")[std::to_string(playerData->getLevel())];
    const int times = shareData->getShareTimes();
    // The count is -1 while shares are not rewarded.
    if (times < 0 || times >= row["amount"].whole()) return {};
    // Rewards are keyed from 1: after 0 shares comes "1", and after 7 still "5".
    return row["rewardFB"][std::to_string(std::min(times + 1, lastReward))];
}

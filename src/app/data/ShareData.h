#pragma once
// Sharing: how often the player was rewarded for it, and what a share says. With it come the latest news of
// the town, which the server tells under the same name.

#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"
#include "scene/Geometry.h"

class ShareData {
public:
    ShareData();

    // Rewarded shares so far; -1 while nobody rewards them.
    int getShareTimes() const { return share_["times"].whole(-1); }
    // The next messages for the ticker in any order, none of them twice: the latest news {action, params}, and as
    // many tips {action = "tip", content} as there is room for.
    std::vector<Value> getScreenRollMessage(int msgAmount) const;

private:
    void fromDic(const Value& reply);

    Value share_ = Value::table(), innerShareData_ = Value::table();
    Subscription replies_;
};

extern Module<ShareData> shareData;

Value getShareConfByType(std::string_view shareType);
std::string getShareAddress();
// The parts of a line in which the ticker tells a piece of news.
std::vector<Value> getScrollConfig(std::string_view action);
// White for a name without a colour.
Color getColorByConfig(std::string_view color);
// From this team level on a new level can be shared.
int getShareLvUpLimit();
// What the next rewarded share brings: {gold} or {diamond}. Absent when there is none left at the team's level.
Value getNextShareReward();

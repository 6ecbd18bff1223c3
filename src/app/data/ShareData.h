#pragma once
// Sharing: how often the player was rewarded for it, and what a share says. With it come the latest news of
// the town, which the server tells under the same name.

#include <string>
#include <string_view>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class ShareData {
public:
    ShareData();

    // Rewarded shares so far; -1 while nobody rewards them.
    int getShareTimes() const { return share_["times"].whole(-1); }
    // Keyed by "0", "1", ...: {action, params}.
    const Value& innerShareData() const { return innerShareData_; }

private:
    void fromDic(const Value& reply);

    Value share_ = Value::table(), innerShareData_ = Value::table();
    Subscription replies_;
};

extern Module<ShareData> shareData;

Value getShareConfByType(std::string_view shareType);
std::string getShareAddress();
// From this team level on a new level can be shared.
int getShareLvUpLimit();
// What the next rewarded share brings: {gold} or {diamond}. Absent when there is none left at the team's level.
Value getNextShareReward();

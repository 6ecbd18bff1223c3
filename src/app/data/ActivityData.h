#pragma once
// Events of limited time, as the server last told them, and what they change elsewhere.

#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class ActivityData {
public:
    ActivityData();

    // What is stored of an activity, by its name in the replies; an empty table while it does not run.
    Value getData(std::string_view key) const;

    // What a shop takes of its prices, in tenths.
    double getDiscountByShopKey(std::string_view shop) const;

    // --- the welfare of a player's first days: one bonus a day
    int getWelfareCurrentDay() const;
    // Today's row {`welfare`, `multiple`, `tip` ...}; absent without one.
    Value getWelfare() const;
    bool getNewWelfareStatusByKey(std::string_view welfare) const { return getWelfare()["welfare"].text() == welfare; }
    // It may end at any full hour; the server then tells whether it goes on.
    void changeActivityEmpty() { activities_.erase("noviceWelfare"); }
    // The factor of this welfare: 1 on days of another one.
    double getWelfareMultiple(std::string_view welfare) const;

    // --- bonuses on what fights drop
    struct DropBonus {
        std::string key;
        // 0 when there is nothing to multiply.
        int times = 0;
        std::string tip;
    };
    // `mode`: "normalDouble" (campaign), "soulDouble" (elite), "practiseDouble" (hero trial), "towerDouble"
    // (crusade) or "timeCaveDouble".
    std::vector<DropBonus> getDropDoubleByShopKey(std::string_view mode) const;

private:
    void fromDic(const Value& reply);
    bool coversMode(int mode) const;

    Value activities_ = Value::table();
    Subscription replies_;
};

extern Module<ActivityData> activityData;

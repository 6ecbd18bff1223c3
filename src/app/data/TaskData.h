#pragma once
// Missions, as the server last told them: those of the day, with meals, sweep tickets and the month card among
// them, and those that pay once. The server counts and pays; here stands what is shown, and what can be claimed.

#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

struct MissionRow {
    // Of the mission, or of a meal.
    std::string key;
    // {`progress`}, or the month card.
    Value record;
};

// A card that was bought: {`itemKey`, `endTime`, `lastTime` of the last claim, `config` of the product}.
struct ShownMonthCard {
    Value card;
    // Today still belongs to the card before it.
    bool isLastDay = false;
};

enum class MissionType { Energy, Else, Once, Sweep, Union, MonthCard };

class TaskData {
public:
    TaskData();

    // From top to bottom.
    std::vector<MissionRow> getDailyMissions() const;
    std::vector<MissionRow> getOnceMissions() const;

    // --- what can be claimed now
    bool canGetAward(const MissionRow& mission) const;
    bool haveFinishedDailyTask() const;
    bool isHaveNoGetOnceMission() const;

    // --- month cards. The next one can be bought when fewer days are left than the second.
    static constexpr int cardDays = 30, renewalDays = 3;
    ShownMonthCard getMonthCard() const;
    // Of the card in the list, as players read it.
    int getShownDaysMonthCard() const;
    bool canGetAward_monthCard() const;
    bool isBuyYueKa() const { return getContinueMonthCard().present(); }
    // The player holds this product, and it has still to pay.
    bool getIsHadBuyMonthCard(std::string_view productKey) const;
    // The running card that ends last.
    Value getContinueMonthCard() const;
    // Of the running card that ends last, and first.
    int getRemainDaysMonthCard() const;
    int getRemainDaysMonthCardMin() const;
    // The card that ends last still has so many days that no other can be bought.
    bool isMonthCardFresh() const { return isBuyYueKa() && getRemainDaysMonthCard() >= renewalDays; }

private:
    void fromDic(const Value& reply);
    bool canGetAward_sweep() const;
    // From some time before the meal until it is over or eaten.
    bool isShown(std::string_view meal, const Value& row) const;
    std::vector<Value> activeCards() const;

    Value dailyData_ = Value::table(), onceData_ = Value::table();
    Subscription replies_;
};

extern Module<TaskData> taskData;

// Absent for a mission that the configuration does not know.
Value getMissionConfById(std::string_view key);
MissionType getMissionTypeById(std::string_view key);
// What the mission asks for.
double getMissionTarget(std::string_view key);

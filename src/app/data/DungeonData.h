#pragma once
// The hero trial and the time cave: a few stages that open on some days, each with a row of difficulties, so many tries
// a day and a wait between them. The server says which are open and counts the tries; both dungeons have the same rules
// with tables of their own.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/Notification.h"
#include "core/Value.h"

struct DungeonTables {
    // In replies.
    std::string_view reply;
    // "DEstage" or "DSstage", and how many there are.
    std::string_view prefix;
    int stages;
    // Rows of stages and of difficulties.
    std::string_view pages, difficulties;
    // Tries a day where the game data says nothing.
    int dailyTimes;
    std::string_view formatKey;
};

class DungeonData {
public:
    explicit DungeonData(const DungeonTables& tables);

    // Stages count from 1, keys are "DEstage_01" and the like.
    int getStageCount() const { return tables_.stages; }
    std::string getStageKey(int number) const;
    // Keeps the player's last line-up.
    std::string getStageFormatKey(int number) const;

    bool isOpenStage(std::string_view stage) const { return records_.has(stage); }
    // Can be below 0; a closed stage has none.
    int getLeftTimes(std::string_view stage) const;
    // Seconds, 0 or less when the wait is over.
    std::int64_t getChallengLeftTime(std::string_view stage) const;
    // The player has to wait: a bought try ends that for today.
    bool isInCD(std::string_view stage) const;
    int getBuyTimes(std::string_view stage) const { return records_[stage]["buy"]["times"].whole(); }
    // Closes it.
    void changeStageData(std::string_view stage) { records_.erase(stage); }
    // Closes all that the answer to a question for the open ones lacks.
    void closeMissing(const Value& info);

    // --- bought tries
    int getMaxStageBuyTimes(std::string_view stage) const;
    // Of this purchase of the day. More than anybody has when the player may not buy so often.
    double getStageBuyCost(std::string_view stage, int purchase) const;

    // --- the game data
    // Its difficulties, the easiest first.
    std::vector<std::string> getPageById(std::string_view stage) const;
    Value getPageConfById(std::string_view stage) const;
    Value getConfById(std::string_view difficulty) const;

private:
    void fromDic(const Value& reply);
    void updateData(const Value& told);

    const DungeonTables& tables_;
    // By stage: {`times`, `totalTimes`, `lastTime`, `buy` {`times`}}. The open ones.
    Value records_ = Value::table();
    Subscription replies_;
};

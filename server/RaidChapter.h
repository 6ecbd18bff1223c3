#pragma once
// One open chapter of a guild's raid: its stages stand one behind the other, and their enemies keep every wound. This
// is the record and its rules; who may fight, and what it brings, stands in requests/Raid.cpp.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "server/Tables.h"

class RaidChapter {
public:
    // Of a chapter's record in the raid of a guild: {startTime, endTime, isThrough, currentStage, recordInternal, lock,
    // damage {member id: damage}}.
    RaidChapter(const Tables& tables, std::string id, Value record);

    const std::string id;
    Value record;

    // For the first time, or anew. How often the guild has been through stays.
    void begin(std::int64_t now);
    bool isCleared() const { return record["endTime"].integer() > 0; }

    // --- the stage that is fought now
    std::string stage() const { return record["currentStage"].text(); }
    Value stageRow() const { return tables_["raid_stage"][stage()]; }

    struct Enemy {
        // "1" to "3", or "final" for the boss at the end, which has no key.
        std::string wave, key;
        Value state;
        double health = 0, left = 0;

        bool isFinal() const { return key.empty(); }
    };
    // In the order in which they are met; the dead are among them.
    std::vector<Enemy> enemies() const;
    // Leaves an enemy with so much health, never with more than it had. Returns what that has cost it.
    static double wound(const Enemy& enemy, double left);
    bool isStageDone() const;
    // To the next stage. After the last one the chapter is cleared.
    void moveOn(std::int64_t now);

    // All that stands in the chapter before the first blow.
    double wholeHealth() const;
    // As clients know it, without what depends on the player who asks.
    Value told() const;

private:
    std::vector<Enemy> enemiesOf(const std::string& stage) const;

    const Tables& tables_;
};

// "stage_07" -> "stageR_07_01"
std::string firstRaidStage(std::string_view chapter);

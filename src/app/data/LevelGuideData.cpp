/*
 * Answers from the `levelGuide_open` table whether a feature is open and which team level opens
 * it; both look up the rule by the feature's key, and every gap in the table is traced.
 */
#include "app/data/LevelGuideData.h"

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "core/Log.h"

bool isFuncOpen(std::string_view key) {
    const Value rules = config("levelGuide_open");
    if (!rules) {
        trace("levelGuide_open is empty");
        return true;
    }
    const Value rule = rules[key];
    if (!rule) {
        trace(formatText("conf of funcName: %s is nil", key));
        return false;
    }
    // A rule may name a level, a stage or both; what it names must all hold, and an empty
    // condition leaves the feature open.
    const Value condition = rule["condition"];
    const Value level = condition["level"], stage = condition["stage"];
    if (level && playerData->getLevel() < level.number()) return false;
    return !stage || stageData->isCleared(stage.text());
}

std::optional<int> getOpenLevel(std::string_view key) {
    const Value rules = config("levelGuide_open");
    if (!rules) return {};
    const Value rule = rules[key];
    if (!rule) {
        trace("no funcConf in levelGuide ", key);
        // This 0 does not mean open: isFuncOpen answers false for the same key.
        return 0;
    }
    const Value level = rule["condition"]["level"];
    if (level) return level.whole();
    trace("no openLevel in levelGuide,", key);
    return {};
}

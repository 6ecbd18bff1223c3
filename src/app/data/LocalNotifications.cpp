/*
 * Walks `push_config` and schedules a device notification for each row of type "client" that is
 * switched on. A row fires after some hours, at a time of day for the coming 30 days, or when
 * strength or skill points are full.
 */
#include "app/data/LocalNotifications.h"

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/data/SystemData.h"
#include "app/util/DateUtil.h"
#include "app/util/PlatformUtil.h"
#include "app/util/RandomManager.h"

namespace {

constexpr std::int64_t daysAhead = 30;

// Picks one text at random; `texts` must hold at least one, which schedule checks first.
void pushAfter(double seconds, const Value& texts) {
    const std::vector<Value> choices = texts.rows();
    localNotificationPush(seconds, choices[randomBetween(0, static_cast<int>(choices.size()) - 1)].text());
}

void pushEveryDayAt(const std::string& timeOfDay, const Value& texts) {
    const std::optional<std::int64_t> time = DateUtil::dayTime2long(timeOfDay);
    if (!time) return;
    std::int64_t delay = *time - globle->loginTime;
    // A time already past today begins tomorrow: 600 seconds ago becomes 85800 ahead.
    if (delay <= 0) delay += DateUtil::secondsADay;
    for (int day = 0; day < daysAhead; ++day)
        pushAfter(static_cast<double>(delay + day * DateUtil::secondsADay), texts);
}

double secondsUntilFull(const std::string& nameId) {
    if (nameId == "push_name_013") return playerData->getAllStrengthRecoverTime();
    if (nameId == "push_name_014") return playerData->getAllSpRecoverTime();
    // For other names 0 means that there is nothing to wait for.
    return 0;
}

void schedule(const Value& row) {
    const Value texts = row["text"];
    if (texts.rows().empty()) return;
    // The first condition present decides; this one counts in hours, so 2 gives 7200 seconds.
    if (row["condition1"]) return pushAfter(row["condition1"].number() * 3600, texts);
    if (row["condition2"]) return pushEveryDayAt(row["condition2"].text(), texts);
    if (const double seconds = secondsUntilFull(row["nameId"].text()); seconds > 0) pushAfter(seconds, texts);
}

}  // namespace

void scheduleLocalNotifications() {
    // Without the player's switches nothing may be sent.
    const Value switches = sysData->getPushSetting();
    if (!switches) return;
    config("push_config").eachEntry([&](std::string_view, const Value& row) {
        const Value chosen = switches[row["nameId"].text()];
        // The default counts only where the player has no switch of his own; a stored 0 keeps the
        // row off.
        const bool isOn = (chosen.isAbsent() ? row["defaultstate"] : chosen).number() == 1;
        if (isOn && row["type"].text() == "client") schedule(row);
    });
}

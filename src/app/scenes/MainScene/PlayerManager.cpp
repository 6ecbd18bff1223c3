#include "app/scenes/MainScene/PlayerManager.h"

#include <utility>

#include "app/data/ActivityData.h"
#include "app/data/PlayerData.h"
#include "app/data/TeamStages.h"
#include "app/network/EventDispatcher.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"

namespace {

constexpr int secondsBetweenTries = 10;

}  // namespace

PlayerManager::PlayerManager()
    : ticks_(notifications.observe(NOTI_TIMER, [this] { timeTick(); })),
      hours_(notifications.observe(NOTI_INTEGRAL_POINT, [this] { refreshActivities(); })),
      ticks40_(notifications.observe(NOTI_TIMER_40S, [this] { timeTick40(); })),
      ticks300_(notifications.observe(NOTI_TIMER_300S, [this] { timeTick300(); })) {}

void PlayerManager::timeTick() {
    ++globle->loginTime;
    if (playerData->recoverStrength()) notifications.post(NOTI_STRENGTH);
    if (playerData->recoverSkillPoints()) notifications.post(NOTI_SKILLPOINT);
    teamStages->countDownLocks();

    refreshDay();
}

void PlayerManager::refreshActivities() {
    // A new day asks just before its hour is struck.
    if (!globle->hasLogin || std::exchange(activitiesAskedAt_, globle->loginTime) == globle->loginTime) return;
    activityData->changeActivityEmpty();
    dispatcher.doNoloadingAction(request::ACTIVITY_SEARCHACTIVITYS);
}

void PlayerManager::refreshDay() {
    // At the full second the server may still be in the last one of the old day.
    if (!globle->hasLogin || playerData->isOfToday() || DateUtil::getIsHourOfTime()) {
        secondsToRetry_ = 0;
        return;
    }
    if (secondsToRetry_-- > 0) return;
    secondsToRetry_ = secondsBetweenTries;
    // The hour is struck a moment later; what begins with the day is told before it.
    refreshActivities();
    dispatcher.doNoloadingAction(request::PLAYER_FLUSHDATA);
}

void PlayerManager::timeTick40() {
    if (globle->hasLogin && !globle->runtimeCache.inFight) dispatcher.doNoloadingAction(request::PLAYER_SYNC_DATA);
}

void PlayerManager::timeTick300() {
    if (globle->hasLogin) dispatcher.doNoloadingAction(request::PRIVATECHAT_GET_PRIVATECHARMSG);
    if (!globle->runtimeCache.inFight) freeUnusedMemory();
}

/*
 * Holds the push switches of the latest reply that has any, replacing the old ones whole before it
 * posts NOTI_PUSH.
 */
#include "app/data/SystemData.h"

#include "app/util/NotifyName.h"

Module<SystemData> sysData{"app/data/SystemData"};

SystemData::SystemData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void SystemData::fromDic(const Value& reply) {
    const Value switches = reply["info"]["system"];
    if (!switches) return;
    switches_ = switches;
    notifications.post(NOTI_PUSH);
}

#include "app/data/StageData.h"

#include "app/util/NotifyName.h"

Module<StageData> stageData{"app/data/StageData"};

StageData::StageData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void StageData::fromDic(const Value& reply) {
    const Value stage = reply["info"]["stage"];
    if (!stage.isTable()) return;
    stage["normalRecord"].eachEntry([&](std::string_view id, const Value& record) { normal_.set(id, record); });
    stage["eliteRecord"].eachEntry([&](std::string_view id, const Value& record) { elite_.set(id, record); });
    notifications.post(NOTI_STAGE);
}

bool StageData::isCleared(std::string_view stageId) const {
    return normal_[stageId]["result"].number() > 0 || elite_[stageId]["result"].number() > 0;
}

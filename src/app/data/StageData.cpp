#include "app/data/StageData.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/util/NotifyName.h"
#include "core/Log.h"

Module<StageData> stageData{"app/data/StageData"};

StageData::StageData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void StageData::fromDic(const Value& reply) {
    const Value stage = reply["info"]["stage"];
    if (!stage.isTable()) return;
    stage["normalRecord"].eachEntry([&](std::string_view id, const Value& record) { normal_.set(id, record); });
    stage["eliteRecord"].eachEntry([&](std::string_view id, const Value& record) { elite_.set(id, record); });
    currentNormal_ = stage["currentNormal"].text(currentNormal_);
    currentElite_ = stage["currentElite"].text(currentElite_);
    notifications.post(NOTI_STAGE);
}

bool StageData::isCleared(std::string_view stageId) const {
    return normal_[stageId]["result"].number() > 0 || elite_[stageId]["result"].number() > 0;
}

Value StageData::getStageRecordInfo(int stageType, std::string_view stageId) const {
    if (stageType == STAGE_TYPE_NORMAL) return normal_[stageId];
    if (stageType == STAGE_TYPE_ELITE) return elite_[stageId];
    return {};
}

bool StageData::canChallengeStage(std::string_view stageId) const {
    if (isEliteStage(stageId)) return elite_.has(stageId) || stageId == currentElite_;
    return isNormalStage(stageId) && (normal_.has(stageId) || stageId == currentNormal_);
}

bool isNormalStage(std::string_view stageId) { return stageId.starts_with("stageN"); }
bool isEliteStage(std::string_view stageId) { return stageId.starts_with("stageL"); }

Value getStageConfByStageId(std::string_view stageId) {
    for (const char* table : {"stageConfig_stage", "dungeon_stuff", "dungeon_equip", "raid_stage"})
        if (const Value stage = config(table)[stageId]) return stage;
    trace("no config for stage", stageId);
    return {};
}

int getChapterIndexById(std::string_view chapterId) {
    const std::size_t digits = std::min<std::size_t>(2, chapterId.size());
    return static_cast<int>(Value(chapterId.substr(chapterId.size() - digits)).integer());
}

#pragma once
// The player's way through the campaign: the record of every stage fought.

#include <string>
#include <string_view>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class StageData {
public:
    StageData();

    // From stage id to its record, whose `result` is above 0 once the stage was cleared.
    Value getNormalRecord() const { return normal_; }
    Value getEliteRecord() const { return elite_; }
    // Nothing for a stage not fought yet, and for other kinds of fight.
    Value getStageRecordInfo(int stageType, std::string_view stageId) const;
    bool isCleared(std::string_view stageId) const;
    // Fought before, or the next one of its kind.
    bool canChallengeStage(std::string_view stageId) const;

private:
    void fromDic(const Value& reply);

    Value normal_ = Value::table();
    Value elite_ = Value::table();
    // The next stage of each kind.
    std::string currentNormal_, currentElite_;
    Subscription replies_;
};

extern Module<StageData> stageData;

bool isNormalStage(std::string_view stageId);
bool isEliteStage(std::string_view stageId);
Value getStageConfByStageId(std::string_view stageId);
// The number at the end of a chapter's id.
int getChapterIndexById(std::string_view chapterId);

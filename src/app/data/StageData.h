#pragma once
// The player's way through the campaign: the record of every stage fought.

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
    bool isCleared(std::string_view stageId) const;

private:
    void fromDic(const Value& reply);

    Value normal_ = Value::table();
    Value elite_ = Value::table();
    Subscription replies_;
};

extern Module<StageData> stageData;

#pragma once
// The player's push switches, as the server last sent them.

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class SystemData {
public:
    SystemData();

    // From a push item's id to 1 (on) or 0 (off); a copy, absent before the first reply that brings them.
    Value getPushSetting() const { return switches_.copy(); }

private:
    void fromDic(const Value& reply);

    Value switches_;
    Subscription replies_;
};

extern Module<SystemData> sysData;

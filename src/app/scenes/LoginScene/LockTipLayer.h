#pragma once
// Tells a player whose account is locked since when, for how long, and why.

#include "app/ui/Window.h"
#include "core/Value.h"

class LockTipLayer : public Window {
public:
    explicit LockTipLayer(const Value& lockInfo);

private:
    void showReason(const std::string& reason);
};

#pragma once
// The ticker of the hub: what other players have achieved, and tips between it, from right to left.

#include <deque>

#include "app/ui/Panel.h"
#include "core/Value.h"

class InternalShareLayer : public Panel {
public:
    InternalShareLayer();

private:
    void startScroll();
    void displayMsg(const Value& message);

    std::deque<Value> scrollMsg_;
};

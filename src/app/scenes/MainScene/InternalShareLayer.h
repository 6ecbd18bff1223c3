#pragma once
// The ticker of the hub: what other players have achieved, and tips between it, from right to left.

#include <deque>

#include "core/Value.h"
#include "scene/Layout.h"

class InternalShareLayer : public Node {
public:
    InternalShareLayer();

private:
    void startScroll();
    void displayMsg(const Value& message);

    Owner owner_;
    std::deque<Value> scrollMsg_;
};

#pragma once
// The hero before and after a new star, and what it means at the hero's level.

#include "app/ui/Window.h"
#include "core/Value.h"

class HeroUpStarSuccendLayer : public Window {
public:
    // The record after the step.
    explicit HeroUpStarSuccendLayer(const Value& hero);
};

#pragma once
// Lets the player choose one of some heroes.

#include <functional>
#include <vector>

#include "app/ui/Window.h"
#include "core/Value.h"

class HeroSelector : public Window {
public:
    // Shown in this order. The callback gets the chosen record; without a choice it is not called.
    HeroSelector(std::vector<Value> heros, std::function<void(const Value& hero)> callback);
};

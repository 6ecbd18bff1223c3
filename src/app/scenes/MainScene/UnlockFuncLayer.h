#pragma once
// Names a feature that has just opened.

#include <string_view>

#include "app/ui/Window.h"

class UnlockFuncLayer : public Window {
public:
    static constexpr Height height = Height::Unlock;

    explicit UnlockFuncLayer(std::string_view funcName);
};

// Over the pop-ups that celebrate the new level.
void createUnlockLayer(std::string_view funcName);

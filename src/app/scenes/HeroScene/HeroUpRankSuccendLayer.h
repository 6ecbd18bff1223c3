#pragma once
// The hero before and after a new rank, with the skill that it opened.

#include "app/ui/Window.h"
#include "core/Value.h"

class HeroUpRankSuccendLayer : public Window {
public:
    // The record after the step. `closed` runs when the player has seen it.
    explicit HeroUpRankSuccendLayer(const Value& hero, std::function<void()> closed = {});

protected:
    void closeItemHandler() override { closeAfter(closed_); }

private:
    const std::function<void()> closed_;
};

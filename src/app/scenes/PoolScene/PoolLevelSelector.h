#pragma once

#include "app/ui/Window.h"

// The difficulties of today's boss, and the challenges that are left.
class PoolLevelSelector : public Window {
public:
    explicit PoolLevelSelector(int seqIndex);

private:
    void displayInfo();
    void displayLevelCell();
    void choose(int difficulty);

    const int seqIndex_;
    Weak<Node> card_;
};

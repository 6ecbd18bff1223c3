#pragma once
// The prophecy pool: today's boss, how long it stays, and the ways to its difficulties and to those who come next.

#include "app/ui/Window.h"

class ProphecyPool : public Window {
public:
    ProphecyPool();

private:
    void displayInfo();
    void displayBossArmature(int seqIndex);
    void displayLeftTime();
    void getPoolData();
    void propItemHandler();
    void enterStageItemHandler();

    Node* boss_ = nullptr;
    Weak<Node> opened_;
};

// The next three bosses, and the day on which each comes.
class PoolPreViewLayer : public Window {
public:
    PoolPreViewLayer();
};

// How a boss can be beaten, and what it may leave.
class PoolLootOverViewLayer : public Window {
public:
    explicit PoolLootOverViewLayer(int seqIndex);
};

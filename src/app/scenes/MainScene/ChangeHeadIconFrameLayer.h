#pragma once
// The frames around the player's portrait: those that can be worn, and what the others ask for.

#include "app/data/PlayerData.h"
#include "app/scenes/MainScene/LooksLayer.h"

class ChangeHeadIconFrameLayer : public LooksLayer {
public:
    ChangeHeadIconFrameLayer();

private:
    void fillFrame(Node& row, const PlayerData::HeadFrameEntry& frame);
    void choose(const PlayerData::HeadFrameEntry& frame);

    RunningAction clickLock_;
};

#pragma once

#include "app/scenes/ArenaScene/ArenaPlaybackResultLayer.h"

// Stands over the battle when one fight of a match in the peak arena has been seen again.
class PeakPlaybackResultLayer : public ArenaPlaybackResultLayer {
public:
    explicit PeakPlaybackResultLayer(const Value& outcome)
        : ArenaPlaybackResultLayer(outcome, "PeakPlaybackResultLayer") {}
};

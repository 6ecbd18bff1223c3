#pragma once

#include "app/scenes/ArenaScene/AreanDespLayer.h"

// The rules of the peak arena.
class PeakDespLayer : public AreanDespLayer {
public:
    PeakDespLayer();
};

#pragma once

#include "app/ui/Window.h"

// How a whole match in the peak arena has ended. Goes with the first touch once it has been seen.
class PeakResultLayer : public Window {
public:
    // 1 won, -1 lost.
    explicit PeakResultLayer(int result);
};

#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// The fights of one match in the peak arena. Each can be seen again.
class PeakPlaybackInfoLayer : public Window {
public:
    // {`playback` {"0"..: {`left`, `right`, `seed`, `result`}}, `battlePlayer` {`left`, `right`}}
    explicit PeakPlaybackInfoLayer(const Value& match);
};

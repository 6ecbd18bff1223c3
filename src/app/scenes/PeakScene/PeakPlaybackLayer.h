#pragma once

#include "app/scenes/ArenaScene/PlaybackLog.h"

// The player's last matches in the peak arena, challenges and defences.
class PeakPlaybackLayer : public PlaybackLog {
public:
    explicit PeakPlaybackLayer(const Value& playback);

private:
    void open(const Value& key) override;
};

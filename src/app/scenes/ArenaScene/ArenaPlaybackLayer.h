#pragma once

#include "app/scenes/ArenaScene/PlaybackLog.h"

// The player's last fights in the arena, challenges and defences.
class ArenaPlaybackLayer : public PlaybackLog {
public:
    explicit ArenaPlaybackLayer(const Value& battleLog);

private:
    void open(const Value& key) override;
};

#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// Who an opponent is and whom he sends into the fight. Goes wherever it is touched.
class ArenaEnemyInfoLayer : public Window {
public:
    // {`headIcon`, `headFrame`, `level`, `name`, `currentRank`, `winTimes`, `defensive`, `leagueName`}
    explicit ArenaEnemyInfoLayer(const Value& opponent);
};

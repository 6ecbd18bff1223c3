#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// Who a rival in the peak arena is, with his three line-ups. Goes wherever it is touched.
class PeakEnemyInfoLayer : public Window {
public:
    // {`headIcon`, `headFrame`, `level`, `name`, `currentRank`, `winTimes`, `defensive` {"0".."2": line-up},
    // `leagueName`}
    explicit PeakEnemyInfoLayer(const Value& enemyInfo);
};

#pragma once

#include "scene/Sprite.h"

namespace ed {

class Unit;

// A unit's HP or MP. A loss shows at once and leaves a yellow rest that runs out behind it; a gain grows.
class HpBar : public Node {
public:
    // The small one floats over the unit, and hides while nothing changes.
    enum Kind { Small, Hp, Rage };

    HpBar(const Unit& unit, Kind kind);

    void update(double dt);
    // Of the whole, as the unit stands now.
    double share() const;

private:
    const Unit& unit_;
    Kind kind_;
    double shown_, trailing_, visibleFor_ = 0;
    Sprite* warning_ = nullptr;
    ProgressBar* rest_;
    ProgressBar* front_;
};

}  // namespace ed

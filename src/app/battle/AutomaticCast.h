#pragma once

namespace ed {

class Unit;

// What a tap on a hero's card would do: cast with full MP, cast for less, release what the hero is charging.
enum class Readiness { None, Cast, Switch, Trigger };
Readiness readinessOf(const Unit& unit);

// In automatic combat a hero holds a ready ultimate back for half a second.
class AutomaticCast {
public:
    // Once a step of the fight. True when the ultimate is to be cast now.
    bool step(const Unit& unit);
    // The ultimate was cast in another way.
    void startAnew();

private:
    Readiness readiness_ = Readiness::None;
    int steps_ = 0;
};

}  // namespace ed

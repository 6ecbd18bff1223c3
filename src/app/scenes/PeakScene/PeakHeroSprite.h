#pragma once

#include "app/scenes/StageScene/HeroSprite.h"

// A hero among those for the three line-ups of the peak arena, with the badge of the one in which he stands.
class PeakHeroSprite : public HeroSprite {
public:
    explicit PeakHeroSprite(const Value& hero);

    // Counted from 0; absent for none. Those of the line-up that is being changed are ticked.
    void showTeam(std::optional<std::size_t> team, std::size_t current);

private:
    Weak<Node> badge_;
};

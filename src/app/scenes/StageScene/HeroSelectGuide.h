#pragma once

#include <cstddef>

#include "app/ui/GuideHelper.h"

class HeroSelectLayer;

// The tutorial in the line-up picker: the first three heroes and the way into the first fight, later the heroes
// that join, and once the mercenaries.
class HeroSelectGuide {
public:
    explicit HeroSelectGuide(HeroSelectLayer& picker) : picker_(picker) {}

    void check();

private:
    void chooseHero(int step);
    void addNewHeros(std::size_t index);
    void showMercenaries();
    // At the icon of the hero with this place in the list, if it is in view.
    void pointAtHero(std::size_t index, std::function<void()> chosen, const GuideOptions& options);

    HeroSelectLayer& picker_;
    Weak<GuideClickAtPosLayer> pointer_;
};

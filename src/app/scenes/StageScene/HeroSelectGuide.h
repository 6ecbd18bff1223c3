#pragma once

#include <cstddef>

#include "app/ui/GuideHelper.h"
#include "core/Value.h"

class HeroSelectLayer;

// The tutorial in the line-up picker: the first three heroes and the way into the first fight, later the heroes
// that join, and once the mercenaries. Looked at anew whenever a hero was added or another list is shown.
class HeroSelectGuide {
public:
    explicit HeroSelectGuide(HeroSelectLayer& picker) : picker_(picker) {}

    void check();

private:
    void chooseHero(int step);
    void addNewHero();
    // At the hero's icon, if it is in view.
    void pointAtHero(const Value& hero, std::function<void()> chosen, const GuideOptions& options);
    void point(const char* button, std::optional<std::string> text, std::function<void()> tapped);

    HeroSelectLayer& picker_;
    Weak<GuideClickAtPosLayer> pointer_;
    // So many of the first heroes were in the line-up already.
    std::size_t added_ = 0;
};

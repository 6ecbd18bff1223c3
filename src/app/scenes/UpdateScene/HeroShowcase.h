#pragma once
// Something to look at while an update is under way: heroes with their stories and skills, each for ten seconds
// or as long as the player likes.

#include "app/ui/Panel.h"

class HeroShowcase : public Panel {
public:
    HeroShowcase();
    // Frees the heroes' data: the hub does not need it.
    void onExit() override;

private:
    void tick();
    // On through the heroes, or back.
    void turn(int step);
    void showFigure();
    void showSkills();

    int hero_ = 0;
    int secondsLeft_ = 0;
};

#pragma once
// The card board: the hero's picture with name, stars and skills, framed in the colour of its rank. A tap
// turns the card on its side and fills the screen with it, another one brings it back.

#include "app/scenes/HeroScene/HeroBoard.h"

class HeroCardLayer : public HeroBoard {
public:
    HeroCardLayer(ShownHero hero, bool isOwn);

    void refresh() override;
    void moveOff() override;

private:
    void turnCard();
    void freeTheScreen();

    Vec2 home_;
    float homeScale_;
    bool fullScreen_ = false;
    RunningAction turning_;
};

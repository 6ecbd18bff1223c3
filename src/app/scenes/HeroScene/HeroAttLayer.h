#pragma once
// The attribute board: who the hero is, with whom it fights better, and all its numbers.

#include "app/scenes/HeroScene/HeroBoard.h"
#include "app/ui/Column.h"

class HeroAttLayer : public HeroBoard {
public:
    HeroAttLayer(ShownHero hero, bool isOwn) : HeroBoard("HeroAttLayer", "attLayer", std::move(hero), isOwn) {}

    void refresh() override;
};

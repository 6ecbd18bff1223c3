#pragma once
// The attribute board: who the hero is, with whom it fights better, and all its numbers.

#include "app/scenes/HeroScene/HeroBoard.h"
#include "app/ui/Column.h"

class HeroAttLayer : public HeroBoard {
public:
    explicit HeroAttLayer(bool isOwn) : HeroBoard("HeroAttLayer", "attLayer", isOwn) {}

    void refresh(const Value& hero) override;
};

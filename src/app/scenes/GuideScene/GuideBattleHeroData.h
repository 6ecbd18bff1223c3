#pragma once

#include "app/battle/Engine.h"

struct GuideBattleLineUps {
    std::vector<ed::HeroFightInfo> left, right;
};

// Of the story's fights, counted from 1.
const GuideBattleLineUps& guideBattleHeroData(int number);

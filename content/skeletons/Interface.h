#pragma once
// Animations of screens: glows on buttons, chests, bursts when something was gained, the cards of a fight.

#include <vector>

#include "content/skeletons/Skeleton.h"

// Under "bones/Effects/UI".
std::vector<Skeleton> interfaceEffects();
// Those that the battle screen looks for under "bones/Effects/effects".
std::vector<Skeleton> battleScreenEffects();

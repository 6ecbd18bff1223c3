#pragma once
// What blows, spells and their marks look like: effects of fights, by the names of ../data/effects.txt and
// ../data/themes.txt, and the few that the battle screen itself plays.

#include <string>
#include <vector>

#include "content/common/Stock.h"
#include "content/skeletons/Skeleton.h"

// `folder` is content/skeletons.
std::vector<Skeleton> battleEffects(const std::string& folder);
// A missile that is only a picture.
void drawSmallRocket(const std::string& file);

#pragma once
// Pictures of heroes and bosses that are no skeletons: portraits, speakers of dialogues, cards. All show the
// figure that stands on the stage.

#include <string>
#include <vector>

#include "content/common/Stock.h"
#include "content/skeletons/Skeleton.h"

// figures: with the nicknames of ../data/heroes.txt, which must outlive the stock.
art::Stock portraits(const std::vector<Skeleton>& figures, const std::string& folder);

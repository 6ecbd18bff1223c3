#pragma once
// Pictures of heroes and bosses that are no skeletons: portraits, speakers of dialogues, cards, merchants, the
// first story. All show the figure that stands on the stage.

#include <string>
#include <string_view>
#include <vector>

#include "content/common/Stock.h"
#include "content/skeletons/Skeleton.h"

// figures: with the nicknames of ../data/heroes.txt, which must outlive the stock.
art::Stock portraits(const std::vector<Skeleton>& figures, const std::string& folder);

void addMerchants(art::Stock& stock, const std::vector<Skeleton>& figures);
void addStory(art::Stock& stock, const std::vector<Skeleton>& figures, const std::string& folder);

// By nickname; throws for somebody unknown.
const Skeleton& find(const std::vector<Skeleton>& figures, std::string_view nickname);

#pragma once
// The pictures that players share. They are drawn once and never come onto the stage.

#include <memory>
#include <string_view>

#include "app/ui/Panel.h"
#include "app/util/NotifyName.h"
#include "core/Value.h"
#include "scene/Node.h"

std::shared_ptr<Node> makeNewHeroPicture(std::string_view heroId);
// By the hero's record after the step.
std::shared_ptr<Node> makeRankUpPicture(const Value& hero);
std::shared_ptr<Node> makeStarUpPicture(const Value& hero);
std::shared_ptr<Node> makeLevelUpPicture();
std::shared_ptr<Node> makeBestRankPicture(const BestRankChange& change);
// The same numbers on the pop-up that offers the picture.
void showBestRank(Panel& panel, const BestRankChange& change);

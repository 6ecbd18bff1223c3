/*
 * Ranks the guild's members by their damage in one chapter, each with a bar measured against the
 * highest damage. The list and that maximum are read once from the same table and stay constant,
 * so the window shows the state at its opening.
 */
#include "app/scenes/StageScene/TeamDamageRankLayer.h"

#include <cmath>

#include "app/data/PlayerData.h"
#include "app/data/TeamStages.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/Common.h"

TeamDamageRankLayer::TeamDamageRankLayer(int chapter)
    : Window("TeamFBOnceDamageRankLayer"),
      players_(teamStages->getTeamChapterDamageRankInfo(chapter).rows()),
      most_(TeamStages::getTeamChapterMaxPlayerDamage(teamStages->getTeamChapterDamageRankInfo(chapter))) {
    closeOnTapOutside();
    setShown("nobody", players_.empty());
    showCells(
        owner.node("tableViewRect"), "TeamFBOnceDamageRankCell", [this] { return static_cast<int>(players_.size()); },
        [this](int index, Panel& cell) { createRankCell(index, cell); });
}

void TeamDamageRankLayer::createRankCell(int index, Panel& cell) const {
    const Value& player = players_[static_cast<std::size_t>(index)];
    const double score = player["score"].number();
    // The player's own row gets another background.
    if (player["id"].sameId(playerData->getId())) cell.setImage("cellBg", "adventureShop_cell_bg.png");
    cell.put("rank", createNumberText(std::to_string(index + 1), "white"));
    showPlayer(cell, player, {.headIcon = "heroHeadIcon", .name = "playerName"});
    cell.setText("damage", std::floor(score));
    // With a maximum of 2000, a score of 500 fills 25 percent. A maximum of 0 gives an empty bar
    // instead of a division by zero.
    cell.owner.get<ProgressBar>("progress")->setPercent(most_ > 0 ? static_cast<float>(100 * score / most_) : 0);
}

/*
 * Fills both halves of a fight panel with player, heroes and opposite result icons.
 */
#include "app/scenes/ArenaScene/PlaybackSides.h"

#include "app/ui/Players.h"

void showSides(Panel& panel, const Value& left, const Value& right, bool isLeftWinner) {
    showPlayer(panel, left, {"leftHeadIcon", "leftLevel", "leftName"});
    showPlayer(panel, right, {"rightHeadIcon", "rightLevel", "rightName"});
    // A side with `heros` shows that team; only without the field is `defensive` taken.
    showTeam(panel, "leftHeroIcon%d", left.has("heros") ? left["heros"] : left["defensive"]);
    showTeam(panel, "rightHeroIcon%d", right.has("heros") ? right["heros"] : right["defensive"]);
    panel.setImage("leftResultIcon", isLeftWinner ? "pvp_win.png" : "pvp_lose.png");
    panel.setImage("rightResultIcon", isLeftWinner ? "pvp_lose.png" : "pvp_win.png");
}

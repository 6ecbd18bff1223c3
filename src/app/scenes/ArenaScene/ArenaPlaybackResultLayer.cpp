/*
 * Shows both sides and the winner of a replay, and leads on to another run, to the damage figures
 * or out of the battle. Replaying and closing first ask whether a battle scene stands behind
 * `battleEngine`: if so, the engine replays or the scene leaves; if not, the window merely closes.
 */
#include "app/scenes/ArenaScene/ArenaPlaybackResultLayer.h"

#include "app/scenes/ArenaScene/PlaybackSides.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/FightDataLayer.h"
#include "app/scenes/FightScene/FightHost.h"

ArenaPlaybackResultLayer::ArenaPlaybackResultLayer(const Value& outcome, std::string_view layout)
    : Window(layout),
      damageData_(outcome["damageData"]),
      names_{outcome["leftPlayer"]["name"].text(), outcome["rightPlayer"]["name"].text()} {
    // The defender of an arena fight sees himself as the player.
    if (battleEngine.player_index == 2) std::swap(names_[0], names_[1]);
    // Only the names for the damage window were swapped; the sides stay as the outcome has them.
    showSides(*this, outcome["leftPlayer"], outcome["rightPlayer"], outcome["result"].number() > 0);
    onTap("againItem", &ArenaPlaybackResultLayer::againItemHandler, 1);
    onTap("fightDataItem", &ArenaPlaybackResultLayer::fightDataItemHandler);
}

void ArenaPlaybackResultLayer::againItemHandler() {
    if (ed::BattleScene::of(battleEngine)) return battleEngine.replay();
    close();
}

void ArenaPlaybackResultLayer::fightDataItemHandler() {
    // A further tap replaces the open window instead of laying another over it.
    if (fightData_) fightData_->remove();
    fightData_ = add<FightDataLayer>(damageData_, names_[0], names_[1]);
}

void ArenaPlaybackResultLayer::closeItemHandler() {
    if (ed::BattleScene* scene = ed::BattleScene::of(battleEngine)) return scene->leave();
    close();
}

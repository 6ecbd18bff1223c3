/*
 * Shows the pause menu and stops the fight for as long as it stands. Opening pauses the battle
 * under a key; resume gives that key back, while the exit button ends the stage as Quit.
 */
#include "app/scenes/FightScene/PauseMenu.h"

#include "app/scenes/FightScene/BattleScene.h"
#include "app/ui/Window.h"
#include "app/util/Display.h"
#include "app/util/Touches.h"

namespace ed {

namespace {

constexpr const char* menuName = "pauseMenu";
// pauseBattle and resumeBattle have to be given the same key.
constexpr const char* lock = "pauseBatton";

}  // namespace

void PauseMenu::open(BattleScene& scene) {
    // What has ended can neither stand still nor be left: its result is on the way.
    if (!scene.engine.stage_ended && !scene.find(menuName)) openWindow<PauseMenu>(scene);
}

PauseMenu::PauseMenu(BattleScene& scene)
    : Panel("BattlePauseLayer", retina), scene_(scene), buttons_(owner.node("buttons")) {
    setName(menuName);
    scene.pauseBattle(lock);
    registerTouchLayerEvent(this, true);
    onTap("resumeItem", &PauseMenu::resume);
    onTap("exitItem", [this] { scene_.engine.exitStage(Result::Quit, true); });
    buttons_->setScale(0);
    buttons_->run(easeBackOut(scaleTo(0.2, 1)));
}

void PauseMenu::resume() {
    // The fight goes on only when the buttons have shrunk away, and remove comes last because the
    // step still needs this menu.
    buttons_->run(sequence(easeBackIn(scaleTo(0.2, 0)), call([this] {
                               scene_.resumeBattle(lock);
                               remove();
                           })));
}

}  // namespace ed

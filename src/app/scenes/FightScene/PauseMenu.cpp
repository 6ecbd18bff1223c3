#include "app/scenes/FightScene/PauseMenu.h"

#include "app/scenes/FightScene/BattleScene.h"
#include "app/util/Display.h"
#include "app/util/Touches.h"

namespace ed {

namespace {

constexpr const char* menuName = "pauseMenu";
constexpr const char* lock = "pauseBatton";
constexpr int layer = 400;

}  // namespace

void PauseMenu::open(BattleScene& scene) {
    if (!scene.find(menuName)) scene.addChild(std::make_shared<PauseMenu>(scene), layer);
}

PauseMenu::PauseMenu(BattleScene& scene) : scene_(scene) {
    setName(menuName);
    scene.pauseBattle(lock);
    registerTouchLayerEvent(this, true);
    Layout layout = readLayout("BattlePauseLayer", retina);
    buttons_ = layout.owner.node("buttons");
    addChild(std::move(layout.root));
    registerMenuItemClickEvent(layout.owner.get<Button>("resumeItem"), [this] { resume(); });
    registerMenuItemClickEvent(layout.owner.get<Button>("exitItem"),
                               [this] { scene_.engine.exitStage(Result::Quit, true); });
    buttons_->setScale(0);
    buttons_->run(easeBackOut(scaleTo(0.2, 1)));
}

void PauseMenu::resume() {
    buttons_->run(sequence(easeBackIn(scaleTo(0.2, 0)), call([this] {
                               scene_.resumeBattle(lock);
                               remove();
                           })));
}

}  // namespace ed

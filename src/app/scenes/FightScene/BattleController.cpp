#include "app/scenes/FightScene/BattleController.h"

#include "app/scenes/FightScene/BattleScene.h"
#include "app/util/Localizable.h"

void BattleController::stopToTalk(std::vector<TalkLine> talk, std::function<void()> callback) {
    ed::BattleScene* scene = ed::BattleScene::of(engine);
    if (!scene) return;
    constexpr const char* lock = "talk";
    scene->pauseBattle(lock);
    scene->add<BattleDialog>(std::move(talk), [scene, callback = std::move(callback)] {
        scene->resumeBattle(lock);
        if (callback) callback();
    });
}

void BattleController::stopToGuideAtPos(Vec2 point, std::function<void()> clickCallback) {
    const std::string text = LocalizedString("guide.skill");
    if (clickGuide_)
        clickGuide_->updateGuideGesturePos(point, text, std::move(clickCallback));
    else
        clickGuide_ = GuideHelper::guideAtPos(point, text, std::move(clickCallback));
}

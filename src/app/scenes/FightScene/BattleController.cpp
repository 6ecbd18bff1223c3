/*
 * Ties a fight's script to the running scene. Talk holds a named lock on the scene until its
 * dialog calls back, and the guide's pointer is moved while its layer lives and made anew
 * afterwards.
 */
#include "app/scenes/FightScene/BattleController.h"

#include "app/scenes/FightScene/BattleScene.h"
#include "app/util/Localizable.h"

void BattleController::stopToTalk(std::vector<TalkLine> talk, std::function<void()> callback) {
    ed::BattleScene* scene = ed::BattleScene::of(engine);
    if (!scene) return;
    // Two may speak at once; the fight waits for both.
    const std::string lock = "talk" + std::to_string(++talks_);
    // Locked before the dialog exists and released before the callback runs, so a callback may
    // start the next talk.
    scene->pauseBattle(lock);
    scene->add<BattleDialog>(std::move(talk), [scene, lock, callback = std::move(callback)] {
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

/*
 * Shows how far a chapter's stars have come towards the next chest and lets the player open it.
 * display derives the state from the stage data, and both the picture and the effect of a tap
 * follow from it. A claim goes to the server; its answer plays the opening, shows the reward and
 * calls display again for the next level.
 */
#include "app/scenes/StageScene/StageStarBox.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/StageScene/StageStarRewards.h"
#include "app/ui/Skeletons.h"
#include "app/util/Touches.h"

namespace {

constexpr double openingSeconds = 1.0 / 3;

const char* metalOf(int level) { return level == 2 ? "silver" : level == 3 ? "gold" : "bronze"; }

}  // namespace

StageStarBox::StageStarBox() : Panel("StageStarBox") {
    effects_ = owner.node("boxSp")->parent()->add<Node>();
    // Lifts the effects above the chest's picture.
    effects_->setZOrder(1);
    registerClickEvent(owner.node("boxSp"), [this](Vec2) { tap(); });
}

void StageStarBox::display(int chapter, int stageType) {
    chapter_ = chapter;
    stageType_ = stageType;
    box_ = stageData->getNextLevelStageStar(chapter, stageType);
    // The test for stars also protects the division below from a zero.
    setVisible(stageType != STAGE_TYPE_UNION && box_.star > 0);
    if (!isVisible()) return;

    const int stars = stageData->getChapterStageStar(chapter, stageType);
    // The order matters: once all is claimed the stars still suffice, and the chest would go on
    // shaking. With 12 of 15 stars it is closed and the bar stands at 80 percent.
    state_ = box_.isAllClaimed ? State::Open : stars >= box_.star ? State::Shaking : State::Closed;
    setText("starProgress", std::to_string(stars) + "/" + std::to_string(box_.star));
    owner.get<ProgressBar>("star_progress_sp")
        ->setPercent(100 * static_cast<float>(stars) / static_cast<float>(box_.star));
    const std::string look = state_ == State::Open ? "_open.png" : "_close.png";
    setImage("boxSp", std::string("stageStar_box_") + metalOf(box_.level) + look);
    animate();
}

void StageStarBox::animate() {
    // Removes the effects of the previous state, which would otherwise pile up with each display.
    effects_->removeAllChildren();
    const bool shakes = state_ == State::Shaking;
    // Invisible it still takes touches.
    owner.node("boxSp")->setOpacity(shakes ? 0 : 255);
    if (!shakes) return;
    const auto shaking = createUpdateSkeleton(std::string("newbox_") + metalOf(box_.level));
    shaking->play("Shake", Loop::Forever);
    shaking->setPosition(chest()->position() - Vec2{0, 27});
    shaking->setScale(0.5f);
    effects_->addChild(shaking);
    const auto lightning = createUpdateSkeleton("eff_ui_lightning");
    lightning->play("Start", Loop::Forever);
    lightning->setPosition(owner.node("star_progress_lighting")->position());
    effects_->addChild(lightning);
}

void StageStarBox::tap() {
    if (touched_.isRunning()) return;
    // An empty action that merely runs for a second; while it does, the test above ignores taps.
    touched_ = after(1, [] {});
    if (state_ == State::Closed) openWindow<StageStarShowRewardLayer>(box_.star, box_.reward);
    if (state_ == State::Shaking) claim();
    if (state_ == State::Open) openWindow<StageStarAllRewardLayer>(box_.reward);
}

void StageStarBox::claim() {
    // Anything but elite is claimed as a campaign chest, which holds because the raid's tab hides
    // the box.
    const auto request =
        stageType_ == STAGE_TYPE_ELITE ? request::STAGE_GETELITE_STAGESTAR : request::STAGE_GETNORMAL_STAGESTAR;
    // The player may have turned the page by the time the answer comes.
    dispatcher.doAction(request, {getChapterIdByIndex(chapter_)}, bind([this, reward = box_.reward] { open(reward); }));
}

void StageStarBox::open(const Value& reward) {
    // Effects without an "Opening" animation are passed over. If the page was turned meanwhile
    // there may be none to play, and the reward still appears.
    for (const auto& effect : effects_->children())
        if (auto* chest = dynamic_cast<Armature*>(effect.get()); chest && chest->has("Opening"))
            chest->play("Opening", Loop::Once);
    after(openingSeconds, [this, reward] {
        openWindow<StageStarRewardedLayer>(reward);
        // Uses the chapter shown by now, which need not be the one the reward came from.
        display(chapter_, stageType_);
    });
}

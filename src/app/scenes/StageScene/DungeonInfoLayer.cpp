/*
 * Fits the stage window to two kinds of dungeon, told apart by the stage id. The constructor
 * settles the kind once, and the overrides ask isTrial() for the picture, sign, line-up key, hero
 * limits and server request.
 */
#include "app/scenes/StageScene/DungeonInfoLayer.h"

#include "app/data/HeroTrialData.h"
#include "app/data/TimeCaveData.h"
#include "app/network/ReplyCodes.h"
#include "app/util/Display.h"

namespace {

constexpr int womensTrial = 3;

}  // namespace

DungeonInfoLayer::DungeonInfoLayer(std::string_view stageId)
    : StageInfoLayer(stageId, stageId.starts_with("DE") ? STAGE_TYPE_TRAIL : STAGE_TYPE_TIMECAVE, false) {}

void DungeonInfoLayer::displayBg() {
    if (isTrial()) return StageInfoLayer::displayBg();
    auto* background = owner.get<Sprite>("bgSprite");
    background->setImage("battle_bg/bbg_time_two.jpg");
    background->setScale(retina);
}

void DungeonInfoLayer::displayStageFrame() {
    setShown("stageFrame", true);
    setShown("stageNormalFrame", false);
    // Chapter 3 shows herotrial_bg_3.png in the trial and timecave_button_3.png in the cave.
    setImage("roomSign", (isTrial() ? "herotrial_bg_" : "timecave_button_") + std::to_string(chapter) + ".png");
    setShown("roomSign", true);
}

std::string DungeonInfoLayer::getFormatZoneId() const {
    return isTrial() ? heroTrialData->getStageFormatKey(chapter) : timeCaveData->getStageFormatKey(chapter);
}

HeroSelectLimits DungeonInfoLayer::getHeroSelectLimits() const {
    // The general limits stay in force; a trial only adds to them, so chapter 3 also sets sex to
    // 1.
    HeroSelectLimits limits = StageInfoLayer::getHeroSelectLimits();
    if (!isTrial()) return limits;
    if (chapter == womensTrial) limits.sex = 1;
    limits.tipDesp = heroTrialData->getDEPageDespById(heroTrialData->getStageKey(chapter));
    return limits;
}

HttpAction DungeonInfoLayer::getBattleAction() const {
    return isTrial() ? request::PRACTISE_FIGHT_AWARD : request::TIME_CAVE_AWARD;
}

// A new day has begun while the heroes were chosen.
void DungeonInfoLayer::refused(int code) {
    // Any other code leaves the picker open for another try.
    if (code == stageClosed) stepBack();
}

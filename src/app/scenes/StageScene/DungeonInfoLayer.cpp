#include "app/scenes/StageScene/DungeonInfoLayer.h"

#include "app/data/ConfigureStorage.h"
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
}

std::string DungeonInfoLayer::getFormatZoneId() const {
    return (isTrial() ? "FORMAT_TRIAL" : "FORMAT_TIMECAVE") + std::to_string(chapter);
}

HeroSelectLimits DungeonInfoLayer::getHeroSelectLimits() const {
    HeroSelectLimits limits = StageInfoLayer::getHeroSelectLimits();
    if (!isTrial()) return limits;
    if (chapter == womensTrial) limits.sex = 1;
    limits.tipDesp = config("dungeon_DEpage")[formatText("DEstage_%02d", chapter)]["desp"].text();
    return limits;
}

HttpAction DungeonInfoLayer::getBattleAction() const {
    return isTrial() ? request::PRACTISE_FIGHT_AWARD : request::TIME_CAVE_AWARD;
}

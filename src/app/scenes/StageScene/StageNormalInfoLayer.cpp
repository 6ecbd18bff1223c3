/*
 * Adapts the shared campaign window to normal stages: the stage's sign, the number of sweeps, and
 * the tutorial. The tutorial touches both ends, as checkGuide points at the next button and
 * getBattleParameters sends along where to resume.
 */
#include "app/scenes/StageScene/StageNormalInfoLayer.h"

#include <algorithm>

#include "app/battle/StageType.h"
#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Localizable.h"

namespace {

constexpr int mostSweeps = 10;

}  // namespace

StageNormalInfoLayer::StageNormalInfoLayer(std::string_view stageId, bool isPoint)
    : CampaignInfoLayer(stageId, STAGE_TYPE_NORMAL, isPoint) {}

void StageNormalInfoLayer::displayStageFrame() {
    setImage("stageSign", getStageIcon(stageId));
    setShown("stageSign", true);
}

void StageNormalInfoLayer::displayInfo() {
    CampaignInfoLayer::displayInfo();
    setText("sweepMulti", LocalizedString("raid.sweapMul", mostSweeps));
}

// As many as there are tickets; without any the player is asked for diamonds.
int StageNormalInfoLayer::getSweepableTimes() const {
    // The limit is applied before the cast, so a very large count still fits an int. 3 tickets
    // give 3 sweeps and 25 give 10; none give 10 as well.
    const auto tickets = static_cast<int>(std::min<double>(itemData->getSweepCardNum(), mostSweeps));
    return tickets > 0 ? tickets : mostSweeps;
}

Value StageNormalInfoLayer::getBattleParameters(const HeroIds& heroes, const Value& mercenary) const {
    // The tutorial step must come last, after the entries of the base class.
    Value parameters = CampaignInfoLayer::getBattleParameters(heroes, mercenary);
    // The server keeps where the tutorial goes on after this fight.
    if (guideData->getStep() == STAGE_NEXT_WAVE) parameters.append(EQUIP_CLICK_MENU);
    return parameters;
}

void StageNormalInfoLayer::checkGuide() {
    const int step = guideData->getStep();
    if (step == STAGE_CLICK_ENTER_STAGE)
        GuideHelper::guideAtNode(owner.node("startItem"), {}, [] { guideData->setStep(STAGE_CLICK_HERO_1); },
                                 {.swallowTouches = true, .ani = true});
    // A window opened for one marked stage has no menu to point at.
    if (step == SKILL_CLICK_HERO && menu) menu->pointAt("heroItem", LocalizedString("guide.tip14"), SKILL_CHOOSE_HERO);
}

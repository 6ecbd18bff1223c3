/*
 * Adds a talk and tutorial panels to a stage fight. onTick waits for the right moment of the last
 * wave and starts the talk once; with or without a dialogue, control then goes to
 * pointAtReadyCard. This is needed because onSkillReady shows nothing while a talk is still due,
 * so cards that became ready in the meantime have to be looked through again.
 */
#include "app/scenes/StageScene/NormalStageBattleController.h"

#include <algorithm>

#include "app/battle/AutomaticCast.h"
#include "app/battle/Engine.h"
#include "app/battle/StageType.h"
#include "app/data/GuideData.h"
#include "app/data/StageData.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/views/HeroPanel.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"

namespace {

constexpr int lastWave = 3;

// The panel stands in the same place whatever it points at, and hides no fighter.
Vec2 panelOffset(float x) { return {director.center().x - x, 275 * retina}; }

}  // namespace

void NormalStageBattleController::onEnterStage() {
    // Noted on entering, because onShowNextButton goes by this flag and not by the step.
    if (guideData->getStep() == STAGE_NEXT_WAVE) enableNextWaveGuide_ = true;
}

bool NormalStageBattleController::isToTalk() const {
    return !hasTalked_ && engine.wave_id == lastWave && !engine.teach && engine.stageType == STAGE_TYPE_NORMAL;
}

void NormalStageBattleController::onTick() {
    if (!isToTalk()) return;
    // Nobody speaks into an ultimate, or into what it brings.
    constexpr double secondsOfUltimate = 2.4;
    // Moves on with each tick of the freeze: if the last frozen tick is at 10 seconds, the talk
    // starts at 12.4 at the earliest.
    if (engine.freeze_level > 0) talksAt_ = std::max(talksAt_, tick + secondsOfUltimate);
    if (tick < talksAt_) return;
    // Set before talk(), which may go straight to pointAtReadyCard; while isToTalk() still held,
    // onSkillReady would turn every card away.
    hasTalked_ = true;
    talk();
}

void NormalStageBattleController::talk() {
    const std::string stageId = engine.extra_info["stageId"].text();
    const Value talk = getStageDialogue(stageId), hero = talk["hero"], boss = talk["boss"];
    const ed::Unit* speaker = engine.findFirstHero();
    // Without a dialogue, a living speaker or leave from stageData the talk is skipped, but the
    // ready cards still get their turn.
    if (!talk || !speaker || !stageData->canShowStageTalk(stageId)) return pointAtReadyCard();
    const char* line = "0";
    for (const ed::Unit& unit : engine.foreachAliveUnit(ed::emCampPlayer)) {
        // The first hero found speaks line "0", unless the one named as "special" is alive in the
        // team: then that hero speaks line "1".
        if (unit.info.uid != hero["special"].text()) continue;
        speaker = &unit;
        line = "1";
    }
    std::vector<TalkLine> lines{{speaker->info.uid, false, hero["talk"][line].text()},
                                {boss["ID"].text(), true, boss["talk"].text()}};
    // The hero's line stands first and keeps its place when both orders are equal.
    if (boss["order"].number() < hero["order"].number()) std::swap(lines[0], lines[1]);
    stopToTalk(std::move(lines), [this] { pointAtReadyCard(); });
}

void NormalStageBattleController::pointAtReadyCard() {
    for (ed::Unit& unit : engine.foreachAliveUnit(ed::emCampPlayer))
        if (ed::readinessOf(unit) == ed::Readiness::Cast) onSkillReady(unit);
}

void NormalStageBattleController::onShowNextButton() {
    ed::BattleScene* scene = ed::BattleScene::of(engine);
    if (!enableNextWaveGuide_ || !scene) return;
    // Who fell last lies on the ground before she speaks.
    constexpr double secondsToFall = 1.1;
    const Rect button = scene->next_btn->worldBox();
    GuideHelper::guideAtNode(scene->next_btn, LocalizedString("guide.tip22"),
                             [] { guideData->setStep(EQUIP_FIGHT_RESULT_OK); },
                             {.swallowTouches = true,
                              .ani = true,
                              .wait = secondsToFall,
                              .offset = panelOffset(button.x + button.width / 2)});
}

void NormalStageBattleController::onSkillReady(ed::Unit& unit) {
    // One panel at a time: while skillGuide_ still holds one, further ready cards are passed over.
    auto* card = dynamic_cast<ed::HeroPanel*>(unit.heroPanel);
    // The talk would cut her short.
    if (!card || skillGuide_ || isToTalk() || !guideData->shallGuideBattleSkill()) return;
    const Vec2 portrait = card->toWorld({0, ed::HeroPanel::getCenterIconHeight()});
    const auto cast = card->bind([card] { card->onSkillTap(); });
    skillGuide_ =
        GuideHelper::guideAtPos(portrait, LocalizedString("guide.skill"), cast,
                                {.ani = true, .offset = panelOffset(portrait.x), .bindingType = GuideOptions::Left});
}

void NormalStageBattleController::onSkillDisabled(ed::Unit&) {
    // The panel goes whichever unit lost its skill, since the unit is not compared.
    if (skillGuide_) skillGuide_->remove();
}

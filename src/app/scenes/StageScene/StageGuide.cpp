/*
 * Plays the tutorial on the chapter map. check reads the current step, and playStep points at the
 * stage, the chest or the menu entry that belongs to it; other steps show nothing. Independently
 * of that, check offers the tasks and the elite tab while their settings are on. Hints that lead
 * through the menu are left out when the map has none.
 */
#include "app/scenes/StageScene/StageGuide.h"

#include "app/battle/StageType.h"
#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/data/LevelGuideData.h"
#include "app/scenes/StageScene/StageLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

namespace {

constexpr const char* firstStage = "stageN_01_01";
constexpr GuideOptions forced{.swallowTouches = true, .ani = true};

}  // namespace

void StageGuide::check() {
    map_.displayFrameUI();
    // Read once: playStep may move the stored step on, but the test for the tasks goes by the step
    // from before.
    const int step = guideData->getStep();
    playStep(step);
    // Both lead through the menu: tasks wait until skills are learned.
    if (map_.menu_ && step != SKILL_CLICK_HERO && settings.get(getTaskGuideKey()).flag()) showTasks();
    const bool isAtElite = map_.type_ == STAGE_TYPE_ELITE;
    // A setting that was never written counts as on here, so the hint appears as soon as elite
    // battles are open.
    if (isFuncOpen(ELITEBATTLE) && !isAtElite && settings.get(getEliteGuideKey()).flag(true)) showElite();
}

void StageGuide::playStep(int step) {
    if (step == STAGE_CLICK_STAGE) return pointAtFirstStage();
    if (step == STAGESTAR_CLICK_BOX) return pointAtFirstChest();
    if (map_.menu_) playMenuStep(step);
}

void StageGuide::pointAtFirstStage() {
    Node* stage = map_.map_ ? map_.map_->stage(firstStage) : nullptr;
    // With no map, or one without this stage, the step stays as it is and a later check can try
    // again.
    if (!stage) return;
    GuideOptions options = forced;
    options.offset = {270 * retina, -80 * retina};
    GuideHelper::guideAtNode(
        stage, LocalizedString("guide.tip20"), [] { guideData->setStep(STAGE_CLICK_ENTER_STAGE); }, options);
}

void StageGuide::pointAtFirstChest() {
    // The player may have gone on to later chapters.
    map_.showChapter(1);
    GuideHelper::guideAtNode(
        map_.starBox_->chest(), LocalizedString("guide.stageStarTip1"), [] { guideData->setStep(STAGESTAR_GET_AWARD); },
        forced);
}

// The way from the map to heroes and tasks leads through the menu.
void StageGuide::playMenuStep(int step) {
    PopMenuLayer* menu = map_.menu_;
    switch (step) {
        case EQUIP_CLICK_MENU:
            if (getItemNum("equip_1001") <= 0) return;
            // Moved on before the fold is pointed at: its callback runs check again, which then
            // finds EQUIP_CLICK_HERO and points at the hero entry.
            guideData->setStep(EQUIP_CLICK_HERO);
            return (void)menu->pointAtFold(
                LocalizedString("guide.tip6"), [this] { check(); }, Vec2{-300, -50} * retina);
        case EQUIP_CLICK_HERO: return (void)menu->pointAt("heroItem", {}, EQUIP_CHOOSE_HERO);
        case TASK_CLICK_TASK: return (void)menu->pointAt("taskItem", {}, TASK_GET_AWARD);
        case SUMMON_CLICK_HERO:
            return (void)menu->pointAt("heroItem", LocalizedString("guide.tip25"), SUMMON_CHOOSE_HERO);
        case SKILL_CLICK_HERO:
            notifications.post(NOTI_CLEAR_WINDOW);
            return (void)menu->pointAt("heroItem", LocalizedString("guide.tip14"), SKILL_CHOOSE_HERO);
        default: return;
    }
}

void StageGuide::showTasks() {
    // Switched off before the hint appears, as the check in the callback below would otherwise
    // come back here and start over.
    settings.set(getTaskGuideKey(), false);
    notifications.post(NOTI_CLEAR_WINDOW);
    map_.menu_->pointAtFold({}, [this] {
        guideData->setStep(TASK_CLICK_TASK);
        check();
    });
}

void StageGuide::showElite() {
    map_.setShown("guideLayer", true);
    registerClickEvent(map_.owner.node("guideCircle"), [this](Vec2) {
        // Switched off only at the tap, so a hint that was left alone returns with the next check.
        settings.set(getEliteGuideKey(), false);
        map_.setShown("guideLayer", false);
        map_.showTab(STAGE_TYPE_ELITE);
    });
}

/*
 * Shows how far the unfinished one-time goals are and steers the tutorial through this window.
 * checkGuide runs on entering and again after a claim, so one visit can lead from the first reward
 * on to the summoning hint.
 */
#include "app/scenes/TaskScene/OnceTaskLayer.h"

#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/scenes/StageScene/StageSources.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

OnceTaskLayer::OnceTaskLayer() : TaskLayer("task.tittle", &TaskData::getOnceMissions, request::GET_ONCE_AWARD) {
    whenEnter([this] { checkGuide(); });
}

void OnceTaskLayer::showOpen(Panel& cell, const MissionRow& mission) {
    showProgress(cell, mission);
    if (const Value stage = getMissionConfById(mission.key)["goto"])
        showGoto(cell, LocalizedString("task.goto"), [stage = stage.text()] { openStageSource(stage); });
}

void OnceTaskLayer::checkGuide() {
    const GuideOptions options{.swallowTouches = true, .ani = true};
    if (guideData->getStep() == TASK_GET_AWARD) {
        // Those that can be claimed stand at the top.
        Node* first = list()->row(0);
        // Without a first row there may be no mission either, so this test must come before
        // front().
        if (!first || !taskData->canGetAward(missions().front())) return;
        GuideHelper::guideAtNode(
            first->find("icon_" + missions().front().key), {}, [] { guideData->setStep(GUIDE_END); }, options);
    } else if (itemData->checkGuideSummon() && settings.get(getSummonGuideKey()).text().size() < 2) {
        // The step is stored before the notification goes out, so that a listener who asks for it
        // finds the new one.
        const auto leave = [] {
            guideData->setStep(SUMMON_CLICK_HERO);
            notifications.post(NOTI_GUIDE, 0);
        };
        GuideHelper::guideAtNode(owner.node("closeItem"), LocalizedString("guide.callHeroTip"), leave, options);
    }
}

#include "app/scenes/StageScene/StageGuide.h"

#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/data/LevelGuideData.h"
#include "app/scenes/StageScene/StageLayer.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/LoadingLayer.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

namespace {

constexpr const char* firstStage = "stageN_01_01";
constexpr GuideOptions forced{.swallowTouches = true, .ani = true};

// After the movement that makes room for it. Nothing else can be touched meanwhile.
void pointLater(Node& screen, double seconds, std::function<void()> point) {
    screen.after(seconds, [mask = std::make_shared<LoadingMask>(true), point = std::move(point)]() mutable {
        mask.reset();
        point();
    });
}

}  // namespace

void StageGuide::check() {
    map_.displayFrameUI();
    playStep(guideData->getStep());
    if (map_.menu_ && settings.get(getTaskGuideKey()).flag()) showTasks();
    const bool isAtElite = map_.type_ == STAGE_TYPE_ELITE;
    if (isFuncOpen(ELITEBATTLE) && !isAtElite && settings.get(getEliteGuideKey()).flag(true)) showElite();
}

void StageGuide::playStep(int step) {
    if (step == STAGE_CLICK_STAGE && isFirst(step)) return pointAtFirstStage();
    if (step == STAGESTAR_CLICK_BOX && isFirst(step)) return pointAtStarBox();
    if (map_.menu_) playMenuStep(step);
}

void StageGuide::pointAtFirstStage() {
    Node* stage = map_.map_ ? map_.map_->stage(firstStage) : nullptr;
    if (!stage) return;
    const auto open = map_.bind([this] {
        guideData->setStep(STAGE_CLICK_ENTER_STAGE);
        if (map_.detail_) map_.detail_->remove();
        map_.openStage(firstStage);
    });
    GuideOptions options = forced;
    options.offset = {270 * retina, -80 * retina};
    GuideHelper::guideAtNode(stage, LocalizedString("guide.tip20"), open, options);
}

void StageGuide::pointAtStarBox() {
    pointLater(map_, 0.3, [this] {
        const auto claim = map_.bind([this] {
            guideData->setStep(STAGESTAR_GET_AWARD);
            map_.starBox_->claim();
        });
        GuideHelper::guideAtNode(map_.starBox_->chest(), LocalizedString("guide.stageStarTip1"), claim, forced);
    });
}

// The way from the map to heroes and tasks leads through the menu.
void StageGuide::playMenuStep(int step) {
    PopMenuLayer* menu = map_.menu_;
    if (step == EQUIP_CLICK_MENU && getItemNum("equip_1001") > 0 && isFirst(step)) {
        menu->popUpMenu();
        guideData->setStep(EQUIP_CLICK_HERO);
        pointLater(map_, 0.1, [this, menu] {
            const auto unfold = map_.bind([this, menu] {
                menu->popMenuItemHandler();
                check();
            });
            GuideOptions options = forced;
            options.offset = {-300 * retina, -50 * retina};
            GuideHelper::guideAtNode(menu->item("popMenuItem"), LocalizedString("guide.tip6"), unfold, options);
        });
    } else if (step == EQUIP_CLICK_HERO && isFirst(step)) {
        const auto open = menu->bind([menu] {
            guideData->setStep(EQUIP_CHOOSE_HERO);
            menu->heroItemHandler();
        });
        GuideHelper::guideAtNode(menu->item("heroItem"), {}, open, forced);
    } else if (step == TASK_CLICK_TASK && isFirst(step)) {
        const auto open = [] {
            guideData->setStep(TASK_GET_AWARD);
            openScreen(Screen::Tasks);
        };
        GuideHelper::guideAtNode(menu->item("taskItem"), {}, open, forced);
    } else if (step == SUMMON_CLICK_HERO && isFirst(step)) {
        menu->popDownMenu();
    } else if (step == SKILL_CLICK_HERO && isFirst(step)) {
        notifications.post(NOTI_CLEAR_WINDOW);
        menu->popDownMenu();
    }
}

void StageGuide::showTasks() {
    settings.set(getTaskGuideKey(), false);
    notifications.post(NOTI_CLEAR_WINDOW);
    map_.menu_->popUpMenu();
    pointLater(map_, 0.5, [this] {
        const auto unfold = map_.bind([this] {
            guideData->setStep(TASK_CLICK_TASK);
            map_.menu_->popMenuItemHandler();
            check();
        });
        GuideHelper::guideAtNode(map_.menu_->item("popMenuItem"), {}, unfold, forced);
    });
}

void StageGuide::showElite() {
    map_.setShown("guideLayer", true);
    registerClickEvent(map_.owner.node("guideCircle"), [this](Vec2) {
        settings.set(getEliteGuideKey(), false);
        map_.setShown("guideLayer", false);
        map_.showTab(STAGE_TYPE_ELITE);
    });
}

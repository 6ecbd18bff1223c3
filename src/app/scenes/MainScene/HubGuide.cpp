#include "app/scenes/MainScene/HubGuide.h"

#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/LoadingLayer.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

namespace {

constexpr double scrollDelay = 0.5, packageDelay = 0.3, rechargeDelay = 0.2;
constexpr const char* lessonEquipment = "equip_1001";

}  // namespace

bool HubGuide::check(int announcedStep) {
    const auto isPointing = [this] { return pointer_ || waiting_.isRunning(); };
    if (isPointing()) return true;
    const int step = guideData->getStep();
    return playStep(step, announcedStep == 0) || offerSummon();
}

bool HubGuide::playStep(int step, bool isForAll) {
    const auto enter = [this](Screen screen, int nextStep) {
        return [this, screen, nextStep] {
            guideData->setStep(nextStep);
            hub_.buildings.enter(screen);
        };
    };
    switch (step) {
        case ENTER_BOX: pointAtPlace("tavernItem", "guide.tip1", enter(Screen::Tavern, CLICK_BRONZE_BOX)); return true;
        case CLICK_GOLDEN_BOX:
            if (!isForAll) return false;
            pointAtPlace("tavernItem", "guide.tip1", enter(Screen::Tavern, CLICK_GOLDEN_BOX));
            return true;
        case FIRST_CREATEROLE:
            if (!playerData->getName().empty()) return false;
            pointAtPlace("heroNameBg", "guide.tip100", [this] {
                guideData->setStep(SETNAME);
                hub_.playerPlate.openInfo();
            });
            return true;
        case STAGE_ENTER_STAGE:
            if (!isFirstTime(step)) return false;
            pointAtPlace("pveItem", "guide.tip19", enter(Screen::Campaign, STAGE_CLICK_STAGE));
            return true;
        case STAGESTAR_ENTER_STAGE:
            if (!isFirstTime(step)) return false;
            pointAtPlace("pveItem", "guide.tip24", enter(Screen::Campaign, STAGESTAR_CLICK_BOX));
            return true;
        case EQUIP_CLICK_MENU:
        case EQUIP_CLICK_HERO:
            if (!isForAll || getItemNum(lessonEquipment) <= 0) return false;
            if (step == EQUIP_CLICK_HERO && !isEquipmentLesson_) return false;
            teachEquipment();
            return true;
        case EXP_CLICK_MENUITEM:
            if (!isForAll || !isFirstTime(step)) return false;
            pointAtMenu("packageItem", LocalizedString("guide.expGuide.clickPackage"), packageDelay, [this] {
                guideData->setStep(EXP_CLICK_EXPITEM);
                hub_.menu.packageItemHandler();
            });
            return true;
        case SKILL_CLICK_HERO:
            if (!isFirstTime(step)) return false;
            notifications.post(NOTI_CLEAR_WINDOW);
            pointAtMenu("heroItem", LocalizedString("guide.tip14"), scrollDelay,
                        [this] { openHeroes(SKILL_CHOOSE_HERO); });
            return true;
        case SUMMON_CLICK_HERO:
            if (!isFirstTime(step)) return false;
            pointAtMenu("heroItem", LocalizedString("guide.tip25"), scrollDelay,
                        [this] { openHeroes(SUMMON_CHOOSE_HERO); });
            return true;
        case FIRSTCHARGE_START: clearAllWindow(hub_.scene.bind([this] { offerFirstRecharge(); })); return true;
        default: return false;
    }
}

// --- lessons

void HubGuide::teachEquipment() {
    if (guideData->getStep() == EQUIP_CLICK_HERO) {
        return point(hub_.menu.item("heroItem"), {}, {}, [this] {
            guideData->setStep(EQUIP_CHOOSE_HERO);
            hub_.menu.heroItemHandler();
        });
    }
    isEquipmentLesson_ = true;
    hub_.menu.popUpMenu();
    guideData->setStep(EQUIP_CLICK_HERO);
    wait(scrollDelay, [this] {
        point(hub_.menu.item("popMenuItem"), LocalizedString("guide.tip6"), {}, [this] {
            hub_.menu.popMenuItemHandler();
            wait(scrollDelay, [this] { check(0); });
        });
    });
}

// Enough soul stones for the first hero who can be called with them.
bool HubGuide::offerSummon() {
    const bool isDone = settings.get(getSummonGuideKey()).text().size() > 1;
    if (isDone || isSummonOffered_ || !itemData->checkGuideSummon()) return false;
    isSummonOffered_ = true;
    hub_.menu.popUpMenu();
    wait(scrollDelay, [this] {
        point(hub_.menu.item("popMenuItem"), LocalizedString("guide.tip25"), {}, [this] {
            guideData->setStep(SUMMON_CLICK_HERO);
            hub_.menu.popMenuItemHandler();
            wait(scrollDelay, [this] { check(0); });
        });
    });
    return true;
}

void HubGuide::offerFirstRecharge() {
    if (!hub_.buttonRow.button(Screen::FirstCharge)) return;
    wait(rechargeDelay, [this] {
        const Node* button = hub_.buttonRow.button(Screen::FirstCharge);
        if (!button) return;
        point(button, LocalizedString("guide.firstChargeTip"), Vec2{0, -200} * retina, [] {
            guideData->setStep(FIRSTCHARGE_END);
            openScreen(Screen::FirstCharge);
        });
    });
}

void HubGuide::openHeroes(int nextStep) {
    notifications.post(NOTI_CLEAR_WINDOW);
    guideData->setStep(nextStep);
    hub_.menu.heroItemHandler();
}

// --- pointing

void HubGuide::pointAtPlace(const char* place, const char* text, Call tapped) {
    const Node* node = hub_.layout.node(place);
    hub_.landscape.moveTo(node);
    wait(scrollDelay, [=, this] { point(node, LocalizedString(text), {}, tapped); });
}

void HubGuide::pointAtMenu(const char* item, Text text, double seconds, Call tapped) {
    hub_.menu.popDownMenu();
    wait(seconds, [=, this] { point(hub_.menu.item(item), text, {}, tapped); });
}

void HubGuide::point(const Node* target, Text text, Vec2 offset, Call tapped) {
    pointer_ = GuideHelper::guideAtNode(target, std::move(text), hub_.scene.bind([this, tapped = std::move(tapped)] {
        pointer_ = nullptr;
        tapped();
    }),
                                        {.swallowTouches = true, .ani = true, .offset = offset});
}

void HubGuide::wait(double seconds, Call next) {
    auto mask = std::make_shared<LoadingMask>(true);
    waiting_ = hub_.scene.after(seconds, [this, mask = std::move(mask), next = std::move(next)]() mutable {
        waiting_ = {};
        mask.reset();
        next();
    });
}

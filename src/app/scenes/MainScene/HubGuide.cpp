#include "app/scenes/MainScene/HubGuide.h"

#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/LoadingLayer.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

namespace {

constexpr double pointerDelay = 0.5;
constexpr const char* lessonEquipment = "equip_1001";

enum Repeats { Always, Once };
// Whether the hub also answers when another screen is meant to go on.
enum Addressee { Anybody, TheHub };

}  // namespace

struct HubGuide::Lesson {
    int step;
    Addressee addressee;
    Repeats repeats;
    // A node of the town, or an entry of the menu.
    const char *place, *entry, *text;
    int nextStep;
    Screen screen;
};

const HubGuide::Lesson HubGuide::lessons[] = {
    {ENTER_BOX, Anybody, Always, "tavernItem", nullptr, "guide.tip1", CLICK_BRONZE_BOX, Screen::Tavern},
    {CLICK_GOLDEN_BOX, TheHub, Always, "tavernItem", nullptr, "guide.tip1", CLICK_GOLDEN_BOX, Screen::Tavern},
    {FIRST_CREATEROLE, Anybody, Always, "heroNameBg", nullptr, "guide.tip100", SETNAME, Screen::PlayerInfo},
    {STAGE_ENTER_STAGE, Anybody, Once, "pveItem", nullptr, "guide.tip19", STAGE_CLICK_STAGE, Screen::Campaign},
    {EXP_CLICK_MENUITEM, TheHub, Once, nullptr, "packageItem", "guide.expGuide.clickPackage", EXP_CLICK_EXPITEM,
     Screen::Package},
    {SUMMON_CLICK_HERO, Anybody, Once, nullptr, "heroItem", "guide.tip25", SUMMON_CHOOSE_HERO, Screen::Heroes},
    {SKILL_CLICK_HERO, Anybody, Once, nullptr, "heroItem", "guide.tip14", SKILL_CHOOSE_HERO, Screen::Heroes},
    {STAGESTAR_ENTER_STAGE, Anybody, Once, "pveItem", nullptr, "guide.tip24", STAGESTAR_CLICK_BOX, Screen::Campaign},
};

bool HubGuide::check(int announcedStep) {
    if (pointer_ || waiting_.isRunning()) return true;
    const int step = guideData->getStep();
    const bool isForHub = announcedStep == 0;
    for (const Lesson& lesson : lessons) {
        if (lesson.step == step && (isForHub || lesson.addressee == Anybody) && play(lesson)) return true;
    }
    if (step == FIRSTCHARGE_START) {
        clearAllWindow(hub_.scene.bind([this] { offerFirstRecharge(); }));
        return true;
    }
    return (isForHub && teachEquipment(step)) || offerSummon();
}

bool HubGuide::play(const Lesson& lesson) {
    if (lesson.step == FIRST_CREATEROLE && !playerData->getName().empty()) return false;
    if (lesson.repeats == Once && !played_.insert(lesson.step).second) return false;
    const auto tapped = [this, &lesson] {
        guideData->setStep(lesson.nextStep);
        open(lesson.screen);
    };
    if (lesson.place) {
        const Node* place = hub_.layout.node(lesson.place);
        hub_.landscape.moveTo(place);
        pointSoon([place] { return place; }, lesson.text, tapped);
        return true;
    }
    // Nothing may hide the menu.
    if (lesson.screen == Screen::Heroes) notifications.post(NOTI_CLEAR_WINDOW);
    hub_.menu.popDownMenu();
    pointSoon([this, &lesson] { return hub_.menu.item(lesson.entry); }, lesson.text, tapped);
    return true;
}

void HubGuide::open(Screen screen) {
    switch (screen) {
        case Screen::PlayerInfo: return hub_.playerPlate.openInfo();
        case Screen::Package: return hub_.menu.packageItemHandler();
        case Screen::Heroes: notifications.post(NOTI_CLEAR_WINDOW); return hub_.menu.heroItemHandler();
        default: hub_.buildings.enter(screen);
    }
}

// --- lessons that go through the folded menu

bool HubGuide::teachEquipment(int step) {
    if (getItemNum(lessonEquipment) <= 0) return false;
    if (step == EQUIP_CLICK_MENU) {
        isEquipmentLesson_ = true;
        leadThroughMenu("guide.tip6", EQUIP_CLICK_HERO);
        return true;
    }
    // The chapter map has a menu of its own for those who begin there.
    if (step != EQUIP_CLICK_HERO || !isEquipmentLesson_) return false;
    pointSoon([this] { return hub_.menu.item("heroItem"); }, nullptr,
              [this] {
                  guideData->setStep(EQUIP_CHOOSE_HERO);
                  hub_.menu.heroItemHandler();
              });
    return true;
}

// Enough soul stones for the first hero who can be called with them.
bool HubGuide::offerSummon() {
    const bool isDone = settings.get(getSummonGuideKey()).text().size() > 1;
    if (isDone || isSummonOffered_ || !itemData->checkGuideSummon()) return false;
    isSummonOffered_ = true;
    leadThroughMenu("guide.tip25", SUMMON_CLICK_HERO);
    return true;
}

void HubGuide::leadThroughMenu(const char* text, int nextStep) {
    hub_.menu.popUpMenu();
    pointSoon([this] { return hub_.menu.item("popMenuItem"); }, text,
              [this, nextStep] {
                  guideData->setStep(nextStep);
                  hub_.menu.popMenuItemHandler();
                  wait([this] { check(0); });
              });
}

void HubGuide::offerFirstRecharge() {
    const auto button = [this] { return hub_.buttonRow.button(Screen::FirstCharge); };
    if (!button()) return;
    const auto tapped = [] {
        guideData->setStep(FIRSTCHARGE_END);
        openScreen(Screen::FirstCharge);
    };
    pointSoon(button, "guide.firstChargeTip", tapped, Vec2{0, -200} * retina);
}

// --- pointing

void HubGuide::pointSoon(std::function<const Node*()> target, const char* text, Call tapped, Vec2 offset) {
    wait([=, this] {
        const Node* node = target();
        if (!node) return;
        const auto words = text ? std::optional(LocalizedString(text)) : std::nullopt;
        const auto answer = hub_.scene.bind([=, this] {
            pointer_ = nullptr;
            tapped();
        });
        pointer_ =
            GuideHelper::guideAtNode(node, words, answer, {.swallowTouches = true, .ani = true, .offset = offset});
    });
}

void HubGuide::wait(Call next) {
    auto mask = std::make_shared<LoadingMask>(true);
    waiting_ = hub_.scene.after(pointerDelay, [this, mask = std::move(mask), next = std::move(next)]() mutable {
        waiting_ = {};
        mask.reset();
        next();
    });
}

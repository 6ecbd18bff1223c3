/*
 * Chooses the tutorial pointer that the hub shows for the present step. The table of lessons comes
 * first, then the first recharge, the equipment lesson and the offer to summon, and the first that
 * applies ends the search. Lessons behind the folded menu take two rounds: a tap on the fold sets
 * the next step and calls check() again, which finds the entry to point at. The weak pointer_
 * keeps a second lesson from starting while the first pointer is there.
 */
#include "app/scenes/MainScene/HubGuide.h"

#include "app/data/GuideData.h"
#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/ui/GuideHelper.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

namespace {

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
};

const HubGuide::Lesson HubGuide::lessons[] = {
    {ENTER_BOX, Anybody, Always, "tavernItem", nullptr, "guide.tip1", CLICK_BRONZE_BOX},
    {CLICK_GOLDEN_BOX, TheHub, Always, "tavernItem", nullptr, "guide.tip1", CLICK_GOLDEN_BOX},
    {FIRST_CREATEROLE, Anybody, Always, "heroNameBg", nullptr, "guide.tip100", SETNAME},
    {STAGE_ENTER_STAGE, Anybody, Once, "pveItem", nullptr, "guide.tip19", STAGE_CLICK_STAGE},
    {EXP_CLICK_MENUITEM, TheHub, Once, nullptr, "packageItem", "guide.expGuide.clickPackage", EXP_CLICK_EXPITEM},
    {SUMMON_CLICK_HERO, Anybody, Once, nullptr, "heroItem", "guide.tip25", SUMMON_CHOOSE_HERO},
    {SKILL_CLICK_HERO, Anybody, Once, nullptr, "heroItem", "guide.tip14", SKILL_CHOOSE_HERO},
    {STAGESTAR_ENTER_STAGE, Anybody, Once, "pveItem", nullptr, "guide.tip24", STAGESTAR_CLICK_BOX},
};

bool HubGuide::check(int announcedStep) {
    if (pointer_) return true;
    const int step = guideData->getStep();
    // A step of 0 speaks to the hub itself. With any other number the rows marked TheHub and the
    // equipment lesson are passed over.
    const bool isForHub = announcedStep == 0;
    for (const Lesson& lesson : lessons) {
        if (lesson.step == step && (isForHub || lesson.addressee == Anybody) && play(lesson)) return true;
    }
    if (step == FIRSTCHARGE_START) {
        // The offer is made in the callback, so check() answers true before there is a pointer.
        clearAllWindow(hub_.scene.bind([this] { offerFirstRecharge(); }));
        return true;
    }
    return (isForHub && teachEquipment(step)) || offerSummon();
}

bool HubGuide::play(const Lesson& lesson) {
    // Whoever has a name already is not asked for one; false lets check() go on to the later
    // cases.
    if (lesson.step == FIRST_CREATEROLE && !playerData->getName().empty()) return false;
    // The insertion fails if the step is already in the set, so a second call for such a lesson
    // shows nothing.
    if (lesson.repeats == Once && !played_.insert(lesson.step).second) return false;
    if (lesson.place) {
        Node* place = hub_.layout.owner.node(lesson.place);
        hub_.landscape.moveTo(place);
        point(place, lesson.text, lesson.nextStep);
        return true;
    }
    // Nothing may hide the heroes.
    if (std::string_view(lesson.entry) == "heroItem") notifications.post(NOTI_CLEAR_WINDOW);
    pointer_ = hub_.menu.pointAt(lesson.entry, LocalizedString(lesson.text), lesson.nextStep);
    return true;
}

// --- lessons that go through the folded menu

bool HubGuide::teachEquipment(int step) {
    if (getItemNum(lessonEquipment) <= 0) return false;
    // First round: the flag remembers that the lesson began here. The tap sets EQUIP_CLICK_HERO,
    // and the check that follows gets past the test below only with this flag.
    if (step == EQUIP_CLICK_MENU) {
        isEquipmentLesson_ = true;
        leadThroughMenu("guide.tip6", EQUIP_CLICK_HERO);
        return true;
    }
    // The chapter map has a menu of its own for those who begin there.
    if (step != EQUIP_CLICK_HERO || !isEquipmentLesson_) return false;
    pointer_ = hub_.menu.pointAt("heroItem", {}, EQUIP_CHOOSE_HERO);
    return true;
}

// Enough soul stones for the first hero who can be called with them.
bool HubGuide::offerSummon() {
    const bool isDone = settings.get(getSummonGuideKey()).text().size() > 1;
    if (isDone || isSummonOffered_ || !itemData->checkGuideSummon()) return false;
    // Set before the pointer appears, so that this object makes the offer once at most, even if
    // the player does not follow it.
    isSummonOffered_ = true;
    // The tap sets SUMMON_CLICK_HERO, whose row in the table then points at the heroes' entry.
    leadThroughMenu("guide.tip25", SUMMON_CLICK_HERO);
    return true;
}

void HubGuide::leadThroughMenu(const char* text, int nextStep) {
    pointer_ = hub_.menu.pointAtFold(LocalizedString(text), [this, nextStep] {
        guideData->setStep(nextStep);
        check(0);
    });
}

void HubGuide::offerFirstRecharge() {
    Node* button = hub_.buttonRow.button(Screen::FirstCharge);
    // Who has had it is left in peace from now on.
    if (!button) return guideData->setStep(GUIDE_END);
    point(button, "guide.firstChargeTip", FIRSTCHARGE_END, Vec2{0, -200} * retina);
}

void HubGuide::point(Node* control, const char* text, int nextStep, Vec2 offset) {
    pointer_ = GuideHelper::guideAtNode(control, LocalizedString(text), [nextStep] { guideData->setStep(nextStep); },
                                        {.swallowTouches = true, .ani = true, .offset = offset});
}

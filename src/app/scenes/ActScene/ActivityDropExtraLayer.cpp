/*
 * Announces the items that fights drop in addition, each with the names of the modes that drop it,
 * built anew from the event's settings in each refreshUI.
 */
#include "app/scenes/ActScene/ActivityDropExtraLayer.h"

#include "app/util/Localizable.h"

namespace {

// By the number of a mode in the event's settings.
constexpr const char* modes[] = {"act.extraFlop.normalStage", "act.extraFlop.eliteStage", "act.dropHeroTrail",
                                 "act.timeCave"};

std::vector<std::string> modesOf(const Value& award) {
    std::vector<std::string> names;
    for (const Value& mode : award["duplicate"].rows()) {
        const int number = mode.whole();
        // Modes count from 1 and the array from 0, so mode 3 is modes[2]. Numbers outside 1 to 4
        // are left out, and an award with no known mode still gets its entry, with an empty list.
        if (number >= 1 && number <= static_cast<int>(std::size(modes)))
            names.push_back(LocalizedString(modes[number - 1]));
    }
    return names;
}

}  // namespace

ActivityDropExtraLayer::ActivityDropExtraLayer()
    : BonusPage("ActivityDropExtraLayer", "extraFlop", request::ACTIVITY_EXTRAFLOP_GET_MAININFO) {}

void ActivityDropExtraLayer::refreshUI() {
    std::vector<Thing> extra;
    for (const Value& award : settings()["awards"].rows())
        extra.push_back({award["itemId"].text(), {.title = LocalizedString("equip.get"), .content = modesOf(award)}});
    announce(extra, LocalizedString("act.extraFlop.extraGoods"));
}

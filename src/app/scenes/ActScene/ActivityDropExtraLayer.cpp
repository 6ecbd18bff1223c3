#include "app/scenes/ActScene/ActivityDropExtraLayer.h"

#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"

namespace {

// By the number of a mode in the event's settings.
constexpr const char* modes[] = {"act.extraFlop.normalStage", "act.extraFlop.eliteStage", "act.dropHeroTrail",
                                 "act.timeCave"};

std::vector<std::string> modesOf(const Value& award) {
    std::vector<std::string> names;
    for (const Value& mode : award["duplicate"].rows()) {
        const int number = mode.whole();
        if (number >= 1 && number <= static_cast<int>(std::size(modes)))
            names.push_back(LocalizedString(modes[number - 1]));
    }
    return names;
}

}  // namespace

ActivityDropExtraLayer::ActivityDropExtraLayer()
    : ActivityPage("ActivityDropExtraLayer", "extraFlop", request::ACTIVITY_EXTRAFLOP_GET_MAININFO) {}

void ActivityDropExtraLayer::refreshUI() {
    const std::vector<Value> awards = settings()["awards"].rows();
    showGrid(
        owner.node("tableViewRect"), {104, 104}, [count = static_cast<int>(awards.size())] { return count; },
        [awards](int index, Node& cell) {
            const Value& award = awards[static_cast<std::size_t>(index)];
            const std::string id = award["itemId"].text();
            Node* icon = cell.addChild(createItemIcon(id));
            icon->setAnchor({0.5f, 0.5f});
            icon->setPosition(52, 52);
            registerItemTip(icon, id, {.title = LocalizedString("equip.get"), .content = modesOf(award)});
        });
}

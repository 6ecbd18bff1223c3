/*
 * Turns the list of equipment for one attribute tab into numbered pages of cells. Choosing a tab
 * refills equips_ and goes back to page 1, while an arrow or a swipe moves currentPage_; both then
 * call createPageView, which draws the cells from these two fields alone. Tapping an unlocked icon
 * opens its crafting window, and tapping a locked one shows a tip.
 */
#include "app/scenes/PackageScene/HandbookLayer.h"

#include <algorithm>

#include "app/data/EquipData.h"
#include "app/data/GuideData.h"
#include "app/data/HandbookData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/PackageScene/EquipCraft.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Icons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "platform/Settings.h"

namespace {

constexpr int cellsAPage = 12;
constexpr float swipeDistance = 30;

struct Tab {
    const char *button, *title;
    std::vector<std::string_view> attributes;
};
// The first name of each row must be that of a button in the layout: the constructor collects the
// buttons by it, and clickTag finds its way back from a button to its row by the same lookup. A
// tab may ask for more than one attribute, as "critItem" does.
const Tab tabs[] = {{"allItem", "package.allItem", {}},
                    {"strengthItem", "package.str", {"str"}},
                    {"agilitylItem", "package.agi", {"agi"}},
                    {"brainItem", "package.int", {"int"}},
                    {"lifeItem", "package.totalhp", {"hp"}},
                    {"attackItem", "package.ap", {"ap"}},
                    {"harmItem", "package.sp", {"sp"}},
                    {"armorItem", "package.ad", {"ad"}},
                    {"critItem", "package.cri", {"acri", "scri"}},
                    {"bloodItem", "package.hpr", {"hpr"}},
                    {"blueItem", "package.mpr", {"mpr"}},
                    {"treatmentItem", "package.hlp", {"hlp"}}};

}  // namespace

HandbookLayer::HandbookLayer() : Window("HandbookLayer") {
    joinWindowCollection();
    listenToSwipes();
    onTap("leftArrowItem", [this] { turnPage(-1); });
    onTap("rightArrowItem", [this] { turnPage(1); });
    std::vector<Button*> buttons;
    for (const Tab& tab : tabs) buttons.push_back(owner.get<Button>(tab.button));
    const TabLook look{"handbook_button.png", "handbook_button_selected.png", tab_normal_color, tab_pressed_color};
    tabs_.emplace(buttons, look, [this](const Button* tab) { clickTag(tab); });
    tabs_->setSelectedTab(buttons.front());
    checkGuide();
}

void HandbookLayer::listenToSwipes() {
    // Both touch callbacks run after this method has returned, so the starting x lives in shared
    // storage that they own together.
    const auto start = std::make_shared<float>();
    registerTouchLayerEvent(this, true,
                            {.began = [start](Vec2 point) { *start = point.x; },
                             .ended =
                                 [this, start](Vec2 point) {
                                     const float moved = point.x - *start;
                                     // A finger moving left turns forward, as in a paper book.
                                     // With a retina of 2 the threshold is 60: a move of -61 turns
                                     // forward, 61 turns back, and exactly 60 either way does
                                     // nothing.
                                     if (moved < -swipeDistance * retina) turnPage(1);
                                     if (moved > swipeDistance * retina) turnPage(-1);
                                 }});
}

void HandbookLayer::clickTag(const Button* button) {
    // The result is used without a test for the end, so the button has to be one of those named in
    // tabs. The tab controller is built from just these.
    const Tab& tab = *std::find_if(std::begin(tabs), std::end(tabs),
                                   [&](const Tab& each) { return owner.node(each.button) == button; });
    equips_ = getHandbookEquips(tab.attributes);
    // The page reached under a longer tab may not exist under this one.
    currentPage_ = 1;
    setText("tittleLabel", LocalizedString(tab.title));
    createPageView();
}

// Rounds up: 12 pieces give 23 / 12 = 1 page, 13 give 24 / 12 = 2, and an empty list gives 11 / 12
// = 0.
int HandbookLayer::pageCount() const { return (static_cast<int>(equips_.size()) + cellsAPage - 1) / cellsAPage; }

void HandbookLayer::turnPage(int by) {
    // The lower bound is applied last, so that an empty list with its 0 pages still leaves the
    // page at 1 and the index in createPageView cannot go negative. On page 3 of 3 a step forward
    // gives min(4, 3) = 3.
    currentPage_ = std::max(1, std::min(currentPage_ + by, pageCount()));
    playEffect(AudioFileTable::flip_book_page);
    createPageView();
}

void HandbookLayer::createPageView() {
    setText("pageNum", formatText("%d / %d", currentPage_, pageCount()));
    // Pages count from 1 and places from 0: page 3 starts at place 24 and ends at 35.
    const std::size_t first = static_cast<std::size_t>(currentPage_ - 1) * cellsAPage;
    for (int cell = 0; cell < cellsAPage; ++cell) {
        const std::size_t place = first + static_cast<std::size_t>(cell);
        // Each cell is emptied before it is filled, or a last page that is not full would keep
        // icons and names of the page before. The nodes in the layout are numbered from 1.
        clear("frameIcon" + std::to_string(cell + 1));
        setText("name" + std::to_string(cell + 1), "");
        if (place < equips_.size()) showCell(cell + 1, equips_[place]);
    }
}

void HandbookLayer::showCell(int cell, const std::string& equipId) {
    const std::string number = std::to_string(cell);
    // A piece without a wear level counts as level 0.
    const int wearLevel = getEquipWearLv(equipId).value_or(0);
    const bool isOpen = getLimitLevel() >= wearLevel;
    const Icon icon = isOpen ? createItemIcon(equipId) : std::make_shared<Sprite>("handbook_icon_lock.png");
    setText("name" + number, isOpen ? getItemName(equipId) : LocalizedString("package.openAt", wearLevel));
    icon->setName(equipId);
    put("frameIcon" + number, icon);
    // The id is copied into the handler, because equipId refers to an element of equips_, which
    // the next tab replaces.
    registerCellTouchedWithScaleEvent(icon.get(), [isOpen, equipId](Vec2) {
        if (isOpen)
            openWindow<EquipCraft>(equipId);
        else
            co::showTipText(LocalizedString("package.unlockTip"));
    });
}

void HandbookLayer::checkGuide() {
    // The flag is set by the guide's callback and not when the guide appears, under the same key
    // that is checked here.
    const std::string key = getHandbookGuideKey();
    if (settings.get(key).flag()) return;
    add<GuideHandbookLayer>([key] { settings.set(key, true); });
}

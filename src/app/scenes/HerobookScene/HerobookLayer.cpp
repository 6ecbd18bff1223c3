/*
 * Shows a filtered list of heroes in pages of twelve cells and opens a detail window for the hero
 * that is touched. A tab leads to showTag, which fetches a new list and goes back to page 1;
 * refreshUI then writes the page number and refills the cells. Arrows and swipes both end in
 * turnPage, which moves currentPage_ and redraws. The same twelve cells serve every page, so
 * showHero has to show or hide its cell on each pass.
 */
#include "app/scenes/HerobookScene/HerobookLayer.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/data/HerobookData.h"
#include "app/scenes/HerobookScene/HerobookDetailLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr int cells = 12, aboveThePage = 99;
constexpr float swipe = 30;
// Every hero shows itself at its best.
constexpr int shownStars = 5, shownRank = 10;

// Each tab is named after its tag.
constexpr const char* tags[] = {"all", "masterT", "deputyT", "physicalDmg", "magicDmg", "holyDmg", "singleDmg",
                                "AOE", "DOT",     "heal",    "control",     "buff",     "shield"};

std::string numbered(const char* name, int number) { return name + std::to_string(number); }

}  // namespace

HerobookLayer::HerobookLayer() : Window("HeroHandbookLayer") {
    onTap("backItem", &HerobookLayer::close);
    onTap("leftArrowItem", [this] { turnPage(-1); });
    onTap("rightArrowItem", [this] { turnPage(1); });
    observe(NOTI_HEROBOOK, &HerobookLayer::createPageView);

    std::vector<Button*> items;
    for (const char* tag : tags) items.push_back(owner.get<Button>(std::string(tag) + "Item"));
    tabs_.emplace(
        items, TabLook{"herobook_button.png", "herobook_button_selected.png", tab_pressed_color, tab_pressed_color},
        [this](Button* item) {
            // The button carries no tag, so the tag is found again by its name: "healItem" leads
            // to "heal".
            for (const char* tag : tags)
                if (item->name() == std::string(tag) + "Item") showTag(tag);
        },
        items.front());

    Node* swipes = addChild(std::make_shared<Node>(), aboveThePage);
    registerTouchLayerEvent(swipes, false,
                            {.began = [this](Vec2 point) { touchX_ = point.x; },
                             .ended =
                                 [this](Vec2 point) {
                                     // The move has to be longer than 30 times retina. With retina
                                     // 2, a touch from x 300 to x 230 covers 70, more than 60, and
                                     // turns to the next page; one that ends at 250 turns nothing.
                                     if (touchX_ - point.x > swipe * retina) turnPage(1);
                                     if (point.x - touchX_ > swipe * retina) turnPage(-1);
                                 }});
}

void HerobookLayer::showTag(std::string_view tag) {
    // The first tag stands for no filter and becomes the empty type.
    heroType_ = tag == tags[0] ? "" : tag;
    heroes_ = getHeroListByType(heroType_);
    currentPage_ = 1;
    setText("titleLabel", LocalizedString("hero.book." + std::string(tag)));
    refreshUI();
}

// Rounds up: 25 heroes give (25 + 11) / 12 = 3 pages, 24 give 2 and an empty list gives 0.
int HerobookLayer::pageCount() const { return (static_cast<int>(heroes_.size()) + cells - 1) / cells; }

void HerobookLayer::turnPage(int step) {
    // Stops at both ends instead of going round. The sound and the redraw come even when the page
    // stays the same.
    currentPage_ = step < 0 ? std::max(1, currentPage_ - 1) : std::min(pageCount(), currentPage_ + 1);
    playEffect(AudioFileTable::flip_book_page);
    refreshUI();
}

void HerobookLayer::refreshUI() {
    setText("pageNum", formatText("%d / %d", currentPage_, pageCount()));
    createPageView();
}

void HerobookLayer::createPageView() {
    for (int cell = 0; cell < cells; ++cell) showHero(cell);
}

void HerobookLayer::showHero(int cell) {
    // Cell 3 of page 2 is place 15. On an empty list turnPage can lead to page 0, whose places -12
    // to -1 count as absent.
    const int place = (currentPage_ - 1) * cells + cell;
    const bool exists = place >= 0 && place < static_cast<int>(heroes_.size());
    setShown(numbered("contentBg", cell + 1), exists);
    if (!exists) return;

    const auto index = static_cast<std::size_t>(place);
    const std::string& heroId = heroes_[index];
    Node* icon = put(numbered("itemIcon", cell + 1), createHeroIcon(heroId, shownStars, shownRank));
    icon->setName(heroId);
    // The handler keeps the index and not the id, so whoever replaces heroes_ must refill the
    // cells, as showTag does.
    registerCellTouchedWithScaleEvent(icon, [this, index](Vec2) { touchHero(index); });
    setText(numbered("name", cell + 1), getHeroNameById(heroId));
    setShown(numbered("point", cell + 1), isHeroUnseen(heroId));
}

void HerobookLayer::touchHero(std::size_t index) {
    if (!isHeroDisplay(heroes_[index])) return (void)co::showTipText(LocalizedString("hero.book.notOpen"));
    // While a detail window stands, another touch opens no second one. It gets the whole filtered
    // list along with the index.
    if (!detail_) detail_ = openWindow<HerobookDetailLayer>(heroes_, index);
}

/*
 * Lists heroes two to a row, with a title row between those owned or ready to be called and those
 * still being collected. Choosing a tab or news of soul stones reads the roster again into joined_
 * and others_, from which the table fills its rows. A tap on a card branches by its status. While
 * a hero's board is open the roster is left alone, and the closing notification brings it up to
 * date. The tutorial points at cards or menu items according to the current step.
 */
#include "app/scenes/HeroScene/HeroLayer.h"

#include <algorithm>

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/HeroScene/HeroDetailLayer.h"
#include "app/scenes/HeroScene/SoulAccessLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/ui/Lists.h"
#include "app/util/Display.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"

namespace {

constexpr Notification<Value> SUMMON_SUCCESS{"SUMMON_SUCCESS"};

constexpr Size titleRow{750, 55}, cardRow{750, 155};
constexpr float columnWidth = 376;
constexpr std::string_view firstHero = "hero_1001";

struct Tab {
    const char* button;
    int position;
};
constexpr Tab tabs[] = {{"allItem", -1}, {"frontItem", 0}, {"middleItem", 1}, {"backItem", 2}};

std::vector<Button*> tabButtons(const Owner& owner) {
    std::vector<Button*> buttons;
    for (const Tab& tab : tabs) buttons.push_back(owner.get<Button>(tab.button));
    return buttons;
}

}  // namespace

HeroLayer::HeroLayer()
    : MenuPage("HeroLayer"), tabs_(tabButtons(owner), tabLook, [this](Button* button) {
          for (const Tab& tab : tabs)
              if (button->name() == tab.button) showPosition(tab.position);
      }) {
    joinWindowCollection();
    TableView::Source source;
    // Two cards share a row, rounded up, plus one row for the title: 3 joined and 4 others give 2
    // + 1 + 2 = 5 rows, with the title at index 2.
    source.count = [this] { return summonRows() + 1 + (static_cast<int>(others_.size()) + 1) / 2; };
    source.sizeOf = [this](int index) { return index == summonRows() ? titleRow : cardRow; };
    source.fill = [this](int index, Node& row) { fillRow(index, row); };
    list_ = showList(owner.node("tPosLayer"), std::move(source));
    // The list has to exist by now, since the tab handler ends in rebuild, which reloads it.
    tabs_.setSelectedTab(owner.get<Button>("allItem"));

    observe(SUMMON_SUCCESS, &HeroLayer::summonHandler);
    observe(NOTI_ITEM_SOUL, &HeroLayer::rebuild);
    observe(NOTI_GUIDE, &HeroLayer::checkGuide);
    observe(DETAIL_CLOSE, [this] {
        // Cleared first, or reload would take the board for open and return.
        board_ = nullptr;
        reload();
    });
}

void HeroLayer::onEnter() {
    MenuPage::onEnter();
    // A fight that was begun from here may have changed everybody.
    reload();
    checkGuide();
}

// --- the list

void HeroLayer::showPosition(int position) {
    position_ = position;
    rebuild();
}

// Heroes ready to be called come first, then the owned ones; both go into joined_ and so stand
// above the title.
void HeroLayer::readHeroes() {
    const Roster roster = getAllHerosWithLimit(position_);
    joined_.clear();
    others_.clear();
    for (const Value& hero : roster.summonable) joined_.push_back({hero, HeroListCell::Summonable});
    for (const Value& hero : roster.owned) joined_.push_back({hero, HeroListCell::Summoned});
    for (const Value& hero : roster.others) others_.push_back({hero, HeroListCell::Collecting});
}

// Never below an open board, which pages through the heroes as they stood.
void HeroLayer::reload() {
    if (board_) return;
    readHeroes();
    list_->reloadInPlace();
}

void HeroLayer::rebuild() {
    if (board_) return;
    readHeroes();
    list_->reload();
}

void HeroLayer::fillRow(int index, Node& row) {
    if (index == summonRows()) return (void)row.add<Panel>("RosterTitle");
    const bool isJoined = index < summonRows();
    const Cards& cards = isJoined ? joined_ : others_;
    // Below the title, the joined rows and the title itself are taken off the index: with 2 joined
    // rows, index 4 becomes (4 - 2 - 1) * 2 = 2, the third of the others.
    const std::size_t first = static_cast<std::size_t>(isJoined ? index : index - summonRows() - 1) * 2;
    // An odd count leaves the last row with one card.
    for (std::size_t i = first; i < std::min(first + 2, cards.size()); ++i)
        addCard(cards[i], static_cast<int>(i - first), row);
}

void HeroLayer::addCard(const Card& card, int column, Node& row) {
    auto* cell = row.add<HeroListCell>(card.hero, card.status);
    cell->setName(cell->heroId());
    cell->setPosition(static_cast<float>(column) * columnWidth, 5);
    // The id and status are copied, so the handler does not reach into the cell for them.
    const auto tapped = [this, heroId = cell->heroId(), status = card.status](Vec2) { touchCard(heroId, status); };
    registerCellTouchedEvent(cell, tapped);
}

// --- the cards

void HeroLayer::touchCard(const std::string& heroId, HeroListCell::SummonStatus status) {
    switch (status) {
        case HeroListCell::Summoned: return openBoard(heroId);
        case HeroListCell::Summonable: return summon(heroId);
        case HeroListCell::Collecting:
            if (!access_) access_ = openWindow<SoulAccessLayer>(heroId);
    }
}

// Paging covers the owned heroes under the chosen tab, so the index is counted in this filtered
// list. With one callable hero ahead of the owned B and C, a tap on C passes {B, C} and index 1.
void HeroLayer::openBoard(const std::string& heroId) {
    if (board_) return;
    std::vector<std::string> heroIds;
    for (const Card& card : joined_)
        if (card.status == HeroListCell::Summoned) heroIds.push_back(card.hero["heroId"].text());
    const auto place = std::find(heroIds.begin(), heroIds.end(), heroId);
    if (place == heroIds.end()) return;
    board_ = openWindow<HeroDetailLayer>(heroIds, static_cast<std::size_t>(place - heroIds.begin()));
}

void HeroLayer::summon(const std::string& heroId) {
    const auto ask = [heroId] {
        dispatcher.doAction(request::COMBINE_SHARD, {getHeroSoulIdById(heroId)}, SUMMON_SUCCESS);
    };
    openWindow<CostTipDialog>(LocalizedString("hero.summonTip", getHeroNameById(heroId)), getSummonCost(heroId), "gold",
                              ask, showAddGoldTip);
}

// The new hero's id is the first key in the reply. The list is read again by the callback handed
// on with the notification, not here.
void HeroLayer::summonHandler(const Value& reply) {
    const auto heroes = reply["info"]["heroInfo"].entries();
    if (heroes.empty()) return;
    notifications.post(NOTI_GET_NEW_HERO,
                       {.heroId = heroes.front().first, .callback = bind([this] { reload(); }), .canShare = true});
}

// --- the tutorial

void HeroLayer::checkGuide() {
    const Vec2 besideMenu = Vec2{-300, -150} * retina;
    switch (guideData->getStep()) {
        case EQUIP_CHOOSE_HERO:
            return guideAtCard(findCard(HeroListCell::Summoned, firstHero), "guide.tip7", EQUIP_CLICK_EQUIP);
        case SKILL_CHOOSE_HERO:
            return guideAtCard(findCard(HeroListCell::Summoned), "guide.tip16", SKILL_CLICK_SKILL_TAG);
        case SUMMON_CHOOSE_HERO: return guideAtCard(findCard(HeroListCell::Summonable), "guide.tip26", GUIDE_END);
        case EXP_CLICK_MENUITEM:
            return (void)menu->pointAtFold(
                LocalizedString("guide.expGuide.clickPopItem"),
                [this] {
                    guideData->setStep(EXP_CLICK_PACKAGE);
                    // Runs again for the step just set, so the pointer goes on to the package
                    // item.
                    checkGuide();
                },
                besideMenu);
        case EXP_CLICK_PACKAGE:
            return (void)menu->pointAt("packageItem", LocalizedString("guide.expGuide.clickPackage"), EXP_CLICK_EXPITEM,
                                       besideMenu);
        default: return;
    }
}

// Searches just the rows above the title and skips those the list has no node for, so a hero who
// exists may still not be found. An empty id accepts the first card with that status.
HeroListCell* HeroLayer::findCard(HeroListCell::SummonStatus status, std::string_view heroId) const {
    for (int index = 0; index < summonRows(); ++index) {
        const Node* row = list_->row(index);
        if (!row) continue;
        for (const auto& child : row->children()) {
            auto* card = dynamic_cast<HeroListCell*>(child.get());
            if (card && card->summonStatus() == status && (heroId.empty() || card->heroId() == heroId)) return card;
        }
    }
    return nullptr;
}

void HeroLayer::guideAtCard(HeroListCell* card, const char* text, int nextStep) {
    // Without a card the step stays as it is, and a later checkGuide can try again.
    if (!card) return;
    const auto tapped = [isCall = card->summonStatus() == HeroListCell::Summonable, nextStep] {
        guideData->setStep(nextStep);
        if (isCall) settings.set(getSummonGuideKey(), "DONE");
    };
    GuideHelper::guideAtNode(card, LocalizedString(text), tapped, {.swallowTouches = true, .ani = true});
}

/*
 * Lets the player put together a line-up from his own heroes and those for hire, then hands it to
 * the callback. Tabs and mode buttons lead to showHeros, which rebuilds the list and its icons.
 * Taps on icons go through tapHero, and those on the line-up through removeHero; LineUp holds the
 * choice, and the icons only mirror it. The window must have been entered before the mode changes,
 * since onEnter makes the tabs.
 */
#include "app/scenes/StageScene/HeroSelectLayer.h"

#include <algorithm>
#include <cmath>

#include "app/data/GuildData.h"
#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/StageScene/AssistLayer.h"
#include "app/scenes/StageScene/HireCostTipLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/util/AudioFile.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

constexpr Size heroCell{126, 122}, hireCell{186, 196};
constexpr float tipHeight = 44;
constexpr float heroScale = 1.35f;
constexpr Color withCombination{90, 240, 250}, tooExpensive{255, 90, 70};
constexpr std::string_view lineTabs[] = {"allItem", "frontItem", "middleItem", "backItem"};

std::string idOf(const Value& hero) { return hero["heroId"].text(); }
// Two members may lend the same hero.
std::string keyOf(const Value& hero) { return idOf(hero) + hero["id"].text(); }

}  // namespace

HeroSelectLayer::HeroSelectLayer(std::string_view zoneId, HeroSelectLimits limits, Callback callback)
    : Window("StageSelectHeroLayer"), zoneId_(zoneId), limits_(std::move(limits)), callback_(std::move(callback)) {
    std::array<Node*, LineUp::places> slots;
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i] = owner.node("hero" + std::to_string(i + 1));
    lineUp_ = slots[0]->parent()->addChild(
        std::make_shared<LineUp>(slots, limits_, [this](const std::string& heroId) { removeHero(heroId); }), 10);

    for (const char* name : {"hireItem", "playerItem"}) setShown(name, limits_.isHireAllowed);
    onTap("playerItem", [this] { changeMode(HERO_MODE); });
    onTap("hireItem", &HeroSelectLayer::hireItemHandler);
    onTap("assistItem", &HeroSelectLayer::assistItemHandler);
    onTap(
        "battleItem", [this] { battleItemHandler(); }, 0.3);
    if (!limits_.confirmText.empty()) setText("battleItem", limits_.confirmText);
    observe(NOTI_GUIDE, [this](int) { guide_.check(); });
}

void HeroSelectLayer::onEnter() {
    Window::onEnter();
    // Entering again must neither fill the line-up twice nor start a second countdown.
    if (lines_) return;
    std::vector<Button*> tabs;
    for (std::string_view tab : lineTabs) tabs.push_back(owner.get<Button>(tab));
    // Comes before the lists, because each icon asks the line-up whether it is selected when it is
    // made.
    preselect();
    lines_.emplace(
        tabs, TabLook{"classbtn.png", "classbtnselected.png", tab_normal_color, tab_pressed_color},
        [this](Button* tab) { lineClicked(tab); }, tabs[0]);
    refreshHeroFP();
    if (limits_.time) every(1, [this] { countDown(); });
}

void HeroSelectLayer::preselect() {
    // A line-up given in the limits wins over the saved one, even when it is empty. Saved heroes
    // whom the player does not own are left out.
    for (const std::string& id : limits_.lineUp ? *limits_.lineUp : getHeroFormat(zoneId_))
        if (heroData->hasHero(id)) lineUp_->add(heroData->getHeroByHeroId(id), false);
    if (limits_.isHiredReady) lineUp_->add(limits_.hired, true);
}

// --- the lists

void HeroSelectLayer::changeMode(Mode mode) {
    if (mode == mode_) return;
    mode_ = mode;
    const auto look = [&](const char* button, Mode of) {
        owner.get<Button>(button)->setImages(mode == of ? "hero_select_tab_button_selected.png"
                                                        : "hero_select_tab_button.png");
    };
    look("playerItem", HERO_MODE);
    look("hireItem", EMPLOY_MODE);
    // Each list remembers its row.
    const std::string_view tab = lineTabs[line_[mode] + 1];
    // A tab that is already selected needs no change, so the list is rebuilt directly; otherwise
    // the new tab brings it about.
    if (lines_->selected() == owner.node(tab))
        showHeros();
    else
        lines_->setSelectedTab(owner.get<Button>(tab));
}

void HeroSelectLayer::hireItemHandler() {
    // The guild is asked once per picker; a mercenary named in the limits makes the question
    // needless.
    if (knowsMercenaries_ || limits_.hired)
        showMercenaries();
    else
        dispatcher.doAction(request::GUILD_GET_ALL_EMPLOY, {}, bind([this] { showMercenaries(); }));
}

void HeroSelectLayer::showMercenaries() {
    knowsMercenaries_ = true;
    changeMode(EMPLOY_MODE);
}

void HeroSelectLayer::lineClicked(Button* tab) {
    // The tab's place gives the row: middleItem stands at 2 and becomes row 1, allItem at 0
    // becomes -1. A tab must therefore bear one of the names in lineTabs.
    const auto index = std::find(std::begin(lineTabs), std::end(lineTabs), tab->name()) - std::begin(lineTabs);
    line_[mode_] = static_cast<int>(index) - 1;
    showHeros();
}

void HeroSelectLayer::showHeros() {
    const HeroData::Limits limits = limits_.listed(line_[mode_]);
    const bool showsOwn = mode_ == HERO_MODE;
    // Refers to the member and not to a copy, so cells that are filled after this function has
    // returned can still read their hero from it.
    std::vector<Value>& listed = showsOwn ? heros_ : mercenaries_;
    if (showsOwn)
        listed = heroData->getOwnedHerosWithLimit(limits);
    else
        listed = limits_.hired ? guildData->getCrusadeEmployData(limits) : guildData->getAllEmployData(limits);
    setShown("noHeros", listed.empty());
    setText("noHeros", LocalizedString(showsOwn ? "stage.noHeros" : "hire.nobody"));

    // Forgets the old icons before the new rows add theirs; otherwise a hero could be matched with
    // an icon of the other list.
    icons_.clear();
    Node* place = owner.node("tableViewRect");
    const float width = place->contentSize().width;
    const auto count = static_cast<int>(listed.size());
    std::vector<ListRow> rows;
    if (!tip().empty())
        rows.push_back({tipHeight, [this, width](Node& row) {
                            tip_ = addCell(row, "HeroSelectTip");
                            tip_->setPosition(width / 2, tipHeight / 2);
                            tip_->setText("tip", tip());
                        }});
    const auto heroAt = [&listed](int index) { return listed[static_cast<std::size_t>(index)]; };
    if (showsOwn)
        addGrid(rows, width, heroCell, count, [=, this](int index, Node& cell) { fillHero(heroAt(index), cell); });
    else
        addGrid(rows, width, hireCell, count, [=, this](int index, Node& cell) { fillMercenary(heroAt(index), cell); });
    showRows(place, std::move(rows));
    // Runs last, as the guide can only point at icons that exist by now.
    guide_.check();
}

void HeroSelectLayer::fillHero(const Value& hero, Node& cell) {
    HeroSprite* icon = addIcon(hero, false, cell);
    icon->setScale(heroScale);
    icon->setPosition(heroCell.width / 2, heroCell.height / 2);
}

void HeroSelectLayer::fillMercenary(const Value& hero, Node& place) {
    const Value cost = hero["employCost"];
    Panel* cell = addCell(place, "HireHeroTableCell");
    cell->setText("ownerName", hero["name"].text());
    cell->setText("hirePrice", cost.number());
    // The colour only warns; the price does not keep the mercenary from being chosen here.
    if (cost.number() > playerData->getGold()) cell->setColor("hirePrice", tooExpensive);
    for (const char* price : {"goldIcon", "hirePrice"}) cell->setShown(price, cost.present());
    cell->setShown("free", !cost);
    HeroSprite* icon = addIcon(hero, true, *cell->owner.node("heroIcon"));
    icon->setScale(1.2f);
}

HeroSprite* HeroSelectLayer::addIcon(const Value& hero, bool isHire, Node& place) {
    HeroSprite* icon = place.add<HeroSprite>(hero, isHire, limits_);
    icon->setName("pick_" + idOf(hero));
    icon->setSelected(isSelected(hero, isHire));
    registerCellTouchedEvent(icon, [this, hero, isHire, icon](Vec2) { tapHero(hero, isHire, *icon); },
                             {.sound = AudioFileTable::common_add_queue});
    icons_[keyOf(hero)] = icon;
    return icon;
}

bool HeroSelectLayer::isSelected(const Value& hero, bool isHire) const {
    const Value mercenary = lineUp_->mercenary();
    const bool isHired = idOf(mercenary) == idOf(hero);
    // A hired hero counts as selected only with the same lender. The player's own hero of the same
    // id stays unselected while the hired one holds the place.
    return isHire ? isHired && mercenary["id"].sameId(hero["id"]) : !isHired && lineUp_->has(idOf(hero));
}

// --- choosing

void HeroSelectLayer::tapHero(const Value& hero, bool isHire, HeroSprite& icon) {
    const std::string id = idOf(hero);
    if (!icon.refusal().empty()) return (void)co::showTipText(icon.refusal());
    // Comes before the questions below: a chosen hero is in the line-up too, and would get the
    // same-name tip instead of leaving. A full line-up can also still give up a hero this way.
    if (isSelected(hero, isHire)) return removeHero(id);
    if (isHire && lineUp_->mercenary()) return (void)co::showTipText(LocalizedString("hire.heroFullTip"));
    if (lineUp_->has(id)) return (void)co::showTipText(LocalizedString("hire.sameNameTip"));
    if (lineUp_->isFull()) return lineUp_->flash();

    if (!isHire) playEffect(getHeroShowSound(id));
    // The middle of the icon in world coordinates: a box at x 100 with width 40 gives 120.
    const Rect box = icon.worldBox();
    lineUp_->add(hero, isHire, Vec2{box.x + box.width / 2, box.y + box.height / 2});
    icon.setSelected(true);
    refreshHeroFP();
    guide_.check();
}

// Takes in a partner from the assist window without the questions of tapHero. A hero whose icon is
// not in view is added all the same.
void HeroSelectLayer::addHero(const std::string& heroId) {
    lineUp_->add(heroData->getHeroByHeroId(heroId), false);
    if (const auto& icon = icons_[heroId]) icon->setSelected(true);
    refreshHeroFP();
}

// The icon flies back to the list, if it is in view there.
void HeroSelectLayer::removeHero(const std::string& heroId) {
    const Value mercenary = lineUp_->mercenary();
    // The key must tell a hired hero from an own one. In the other list no icon answers to it, and
    // the hero leaves without a place to fly to.
    const auto& icon = icons_[idOf(mercenary) == heroId ? keyOf(mercenary) : heroId];
    std::optional<Vec2> home;
    if (icon) {
        const Rect box = icon->worldBox();
        home = {box.x + box.width / 2, box.y + box.height / 2};
    }
    lineUp_->remove(heroId, home);
    if (icon) icon->setSelected(false);
    refreshHeroFP();
}

void HeroSelectLayer::refreshHeroFP() {
    // Rounded down, so 1234.9 shows as 1234.
    setText("fPoint", std::floor(lineUp_->fightPower()));
    setColor("fPoint", lineUp_->hasCombination() ? withCombination : Color());
}

void HeroSelectLayer::assistItemHandler() {
    if (lineUp_->isEmpty()) return (void)co::showTipText(LocalizedString("assist.noHaveAssit"));
    openWindow<AssistLayer>(lineUp_->ids(), limits_, bind([this](const HeroIds& partners) {
                                // Partners go in one by one, each refreshing the fight power.
                                for (const std::string& id : partners) addHero(id);
                            }));
}

// --- into the fight

void HeroSelectLayer::battleItemHandler() {
    // A mercenary does not fight alone.
    if (lineUp_->ownIds().empty()) return (void)co::showTipText(LocalizedString("stage.selectHeroTip"));
    // Warns only if a place is free and the own list, as last built, has enough heroes for all
    // places. With five places and four heroes listed the fight starts at once.
    if (lineUp_->isFull() || heros_.size() < LineUp::places) return start();
    co::newConfirmDialog(LocalizedString("stage.dangerTip"), bind([this] { start(); }));
}

void HeroSelectLayer::start() {
    const Value mercenary = lineUp_->mercenary();
    // The mercenary is kept from this moment, while the own heroes are read when the callback is
    // finally made.
    const std::function<void()> go = bind([this, mercenary] { callback_(lineUp_->ownIds(), mercenary); });
    // Only a mercenary from the guild's list leads past the cost window; one given by the limits
    // was not chosen from it.
    if (!mercenary || limits_.hired) return go();
    addChild(std::make_shared<HireCostTipLayer>(mercenary["name"].text(), getHeroNameById(idOf(mercenary)),
                                                mercenary["employCost"].number(), go));
}

// A running time takes the place of both descriptions. An empty text makes showHeros leave out the
// row.
std::string HeroSelectLayer::tip() const {
    if (limits_.time) return LocalizedString("team.selectHero.tip", *limits_.time);
    return mode_ == HERO_MODE ? limits_.tipDesp : limits_.hireDesp;
}

void HeroSelectLayer::countDown() {
    // Zero is still shown for a second: starting from 2, the ticks give 1 and 0, and the third
    // closes the window.
    if (--*limits_.time < 0) return remove();
    // While the line is out of view only the number runs on; its row asks tip() again when it is
    // filled.
    if (tip_) tip_->setText("tip", tip());
}

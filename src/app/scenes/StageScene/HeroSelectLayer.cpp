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
#include "app/util/Common.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

namespace {

constexpr Size heroCell{126, 122};
constexpr float heroScale = 1.35f;
constexpr Color withCombination{90, 240, 250}, tooExpensive{255, 90, 70};
constexpr std::string_view lineTabs[] = {"allItem", "frontItem", "middleItem", "backItem"};

std::string idOf(const Value& hero) { return hero["heroId"].text(); }
bool isMercenary(const Value& hero) { return hero.has("id"); }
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
    observe(NOTI_GUIDE, [this](int) { guide_.check(); });
}

void HeroSelectLayer::onEnter() {
    Window::onEnter();
    if (lines_) return;
    std::vector<Button*> tabs;
    for (std::string_view tab : lineTabs) tabs.push_back(owner.get<Button>(tab));
    preselect();
    lines_.emplace(
        tabs, TabLook{"classbtn.png", "classbtnselected.png", tab_normal_color, tab_pressed_color},
        [this](Button* tab) { lineClicked(tab); }, tabs[0]);
    refreshHeroFP();
    if (limits_.time) every(1, [this] { countDown(); });
}

void HeroSelectLayer::preselect() {
    for (const std::string& id : limits_.lineUp ? *limits_.lineUp : getHeroFormat(zoneId_)) {
        if (idOf(limits_.hired) == id)
            lineUp_->add(limits_.hired, true);
        else if (heroData->hasHero(id))
            lineUp_->add(heroData->getHeroByHeroId(id), false);
    }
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
    if (lines_->selected() == owner.node(tab))
        showHeros();
    else
        lines_->setSelectedTab(owner.get<Button>(tab));
}

void HeroSelectLayer::hireItemHandler() {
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
    const auto index = std::find(std::begin(lineTabs), std::end(lineTabs), tab->name()) - std::begin(lineTabs);
    line_[mode_] = static_cast<int>(index) - 1;
    showHeros();
}

HeroData::Limits HeroSelectLayer::limitsOf(int line) const {
    return {.pos = line, .sex = limits_.sex, .level = limits_.level};
}

void HeroSelectLayer::showHeros() {
    const HeroData::Limits limits = limitsOf(line_[mode_]);
    if (mode_ == HERO_MODE) {
        heros_ = heroData->getOwnedHerosWithLimit(limits);
        ownListed_ = heros_.size();
    } else {
        heros_ = limits_.hired ? std::vector{limits_.hired} : guildData->getAllEmployData(limits);
    }
    const std::string& tip = mode_ == HERO_MODE ? limits_.tipDesp : limits_.hireDesp;
    setShown("tipBg", !tip.empty() || limits_.time);
    if (!limits_.time) setText("tip", tip);
    setShown("noHeros", heros_.empty());

    icons_.clear();
    Node* place = owner.node("tableViewRect");
    const auto count = [this] { return static_cast<int>(heros_.size()); };
    const auto heroAt = [this](int index) { return heros_[static_cast<std::size_t>(index)]; };
    if (mode_ == HERO_MODE)
        showGrid(place, heroCell, count, [this, heroAt](int index, Node& cell) { fillHero(heroAt(index), cell); });
    else
        showCells(place, "HireHeroTableCell", count,
                  [this, heroAt](int index, Panel& cell) { fillMercenary(heroAt(index), cell); });
    guide_.check();
}

void HeroSelectLayer::fillHero(const Value& hero, Node& cell) {
    HeroSprite* icon = addIcon(hero, cell);
    icon->setScale(heroScale);
    icon->setPosition(heroCell.width / 2, heroCell.height / 2);
}

void HeroSelectLayer::fillMercenary(const Value& hero, Panel& cell) {
    const Value cost = hero["employCost"];
    cell.setText("ownerName", hero["name"].text());
    cell.setText("hirePrice", cost ? formatNumber(cost.number()) : LocalizedString("box.free"));
    if (cost.number() > playerData->getGold()) cell.setColor("hirePrice", tooExpensive);
    cell.setShown("goldIcon", cost.present());
    HeroSprite* icon = addIcon(hero, *cell.owner.node("heroIcon"));
    icon->setScale(1.2f);
}

HeroSprite* HeroSelectLayer::addIcon(const Value& hero, Node& place) {
    HeroSprite* icon = place.add<HeroSprite>(hero, isMercenary(hero), limits_);
    icon->setName("pick_" + idOf(hero));
    icon->setSelected(isSelected(hero));
    registerCellTouchedEvent(icon, [this, hero, icon](Vec2) { tapHero(hero, *icon); },
                             {.sound = AudioFileTable::common_add_queue});
    icons_[keyOf(hero)] = icon;
    return icon;
}

bool HeroSelectLayer::isSelected(const Value& hero) const {
    const Value mercenary = lineUp_->mercenary();
    const bool isHired = idOf(mercenary) == idOf(hero);
    return isMercenary(hero) ? isHired && mercenary["id"].sameId(hero["id"]) : !isHired && lineUp_->has(idOf(hero));
}

// --- choosing

void HeroSelectLayer::tapHero(const Value& hero, HeroSprite& icon) {
    const std::string id = idOf(hero);
    if (!icon.refusal().empty()) return (void)co::showTipText(icon.refusal());
    if (isSelected(hero)) return removeHero(id);
    if (isMercenary(hero) && lineUp_->mercenary()) return (void)co::showTipText(LocalizedString("hire.heroFullTip"));
    if (lineUp_->has(id)) return (void)co::showTipText(LocalizedString("hire.sameNameTip"));
    if (lineUp_->isFull()) return lineUp_->flash();

    if (!isMercenary(hero)) playEffect(getHeroShowSound(id));
    const Rect box = icon.worldBox();
    lineUp_->add(hero, isMercenary(hero), Vec2{box.x + box.width / 2, box.y + box.height / 2});
    icon.setSelected(true);
    refreshHeroFP();
    guide_.check();
}

void HeroSelectLayer::addHero(const std::string& heroId) {
    lineUp_->add(heroData->getHeroByHeroId(heroId), false);
    if (const auto& icon = icons_[heroId]) icon->setSelected(true);
    refreshHeroFP();
}

// The icon flies back to the list, if it is in view there.
void HeroSelectLayer::removeHero(const std::string& heroId) {
    const Value mercenary = lineUp_->mercenary();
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
    setText("fPoint", formatNumber(std::floor(lineUp_->fightPower())));
    setColor("fPoint", lineUp_->hasCombination() ? withCombination : Color());
}

void HeroSelectLayer::assistItemHandler() {
    if (lineUp_->isEmpty()) return (void)co::showTipText(LocalizedString("assist.noHaveAssit"));
    openWindow<AssistLayer>(lineUp_->ids(), bind([this](const HeroIds& partners) {
                                for (const std::string& id : partners) addHero(id);
                            }));
}

// --- into the fight

void HeroSelectLayer::battleItemHandler() {
    // A mercenary does not fight alone.
    if (lineUp_->ownIds().empty()) return (void)co::showTipText(LocalizedString("stage.selectHeroTip"));
    if (lineUp_->isFull() || ownListed_ < LineUp::places) return start();
    co::newConfirmDialog(LocalizedString("stage.dangerTip"), bind([this] { start(); }));
}

void HeroSelectLayer::start() {
    const Value mercenary = lineUp_->mercenary();
    const std::function<void()> go = bind([this, mercenary] { callback_(lineUp_->ownIds(), mercenary); });
    if (!mercenary || limits_.hired) return go();
    addChild(std::make_shared<HireCostTipLayer>(mercenary["name"].text(), getHeroNameById(idOf(mercenary)),
                                                mercenary["employCost"].number(), go));
}

void HeroSelectLayer::countDown() {
    setText("tip", LocalizedString("team.selectHero.tip", --*limits_.time));
    if (*limits_.time < 0) remove();
}

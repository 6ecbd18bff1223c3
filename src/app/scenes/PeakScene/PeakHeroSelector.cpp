/*
 * Three line-ups are edited in turn over one shared set of places, with the heroes to choose from
 * in a grid below tabs. A tap on a hero ends in addHero or removeHero, which change the current
 * line-up and then call refreshUI to bring counts, tabs, fight power and badges up to date. No
 * hero is put into two line-ups. The ok button walks from one line-up to the next; on the last one
 * all three are checked before their ids go to the callback.
 */
#include "app/scenes/PeakScene/PeakHeroSelector.h"

#include <algorithm>
#include <cmath>

#include "app/data/HeroData.h"
#include "app/scenes/PeakScene/PeakHeroSprite.h"
#include "app/scenes/PeakScene/PeakTeams.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/AudioFile.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"

namespace {

constexpr Size heroCell{144, 133};
constexpr float heroScale = 1.4f;
constexpr std::string_view lineTabs[] = {"allItem", "frontItem", "midItem", "backItem"};

std::string idOf(const Value& hero) { return hero["heroId"].text(); }

}  // namespace

PeakHeroSelector::PeakHeroSelector(const PeakTeams& format, const Value& enemy, Callback callback)
    : Window("PeakHeroSelectorLayer"), enemy_(enemy), callback_(std::move(callback)) {
    std::array<Node*, LineUp::places> slots;
    for (std::size_t i = 0; i < slots.size(); ++i) slots[i] = owner.node("herobust" + std::to_string(i + 1));
    for (LineUp*& team : teams_) {
        // All three line-ups use the same places, so each starts hidden and selectFormat shows one
        // at a time. The callback leads back to removeHero, so that a hero leaving this way also
        // refreshes the badges in the list.
        team = slots[0]->parent()->addChild(
            std::make_shared<LineUp>(slots, limits_, [this](const std::string& heroId) { removeHero(heroId); }), 10);
        team->setVisible(false);
    }
    // Has to follow the loop above, because it adds heroes to the line-ups made there.
    preselect(format);

    showTeamNames(*this);
    setShown("atkLayer", enemy_.present());
    for (std::size_t team = 0; team < teams_.size(); ++team)
        onTap("teamItem" + std::to_string(team + 1), [this, team] { selectFormat(team); });
    onTap("okItem", &PeakHeroSelector::okItemHandler, 0.3);
}

// Leaves out heroes whom the player does not have and those already placed. With all of them
// owned, {a, b} and {b, c} become {a, b} and {c}: the earlier line-up keeps b.
void PeakHeroSelector::preselect(const PeakTeams& format) {
    for (std::size_t team = 0; team < teams_.size(); ++team)
        for (const std::string& id : format[team])
            if (heroData->hasHero(id) && !teamOf(id)) teams_[team]->add(heroData->getHeroByHeroId(id), false);
}

void PeakHeroSelector::onEnter() {
    Window::onEnter();
    // Entering the stage again must not throw the player back to the first line-up or build the
    // tabs twice.
    if (lines_) return;
    selectFormat(0);
    std::vector<Button*> tabs;
    for (std::string_view tab : lineTabs) tabs.push_back(owner.get<Button>(tab));
    lines_.emplace(
        tabs, TabLook{"classbtn.png", "classbtnselected.png", tab_normal_color, tab_pressed_color},
        [this](const Button* tab) { tabClicked(tab); }, tabs[0]);
}

// The old line-up is hidden before current_ changes. On the first call both are line-up 0, which
// is hidden and then shown.
void PeakHeroSelector::selectFormat(std::size_t team) {
    teams_[current_]->setVisible(false);
    current_ = team;
    teams_[current_]->setVisible(true);
    refreshUI();
}

void PeakHeroSelector::refreshUI() {
    for (std::size_t team = 0; team < teams_.size(); ++team) {
        const std::string number = std::to_string(team + 1);
        setText("num" + number, formatText("(%d/%d)", teams_[team]->size(), LineUp::places));
        setImage("teamItem" + number,
                 team == current_ ? "hero_select_tab_button_selected.png" : "hero_select_tab_button.png");
    }
    const char* done = enemy_ ? "stage.fight" : "arena.defend";
    // Line-ups 0 and 1 offer the next one; only at 2 does the button speak of fighting or
    // defending.
    setText("okLabel", LocalizedString(current_ + 1 < teams_.size() ? "peak.nextFormat" : done));
    setText("fpoint", std::floor(teams_[current_]->fightPower()));
    // An icon whose cell has gone is empty here and is passed over; createHeroCell gives a new one
    // its badge.
    for (const auto& [id, icon] : icons_)
        if (icon) icon->showTeam(teamOf(id), current_);
    if (enemy_) showEnemyFormat();
}

void PeakHeroSelector::showEnemyFormat() {
    setImage("point", peakTeamLooks[current_].flag);
    setText("teamName", LocalizedString(peakTeamLooks[current_].name));
    showTeam(*this, "enemyIcon%d", farthestFirst(enemy_[std::to_string(current_)].rows()));
}

// --- the heroes to choose from

void PeakHeroSelector::tabClicked(const Button* tab) {
    // The position of the tab, less one, is the limit: allItem gives -1, frontItem 0, midItem 1
    // and backItem 2.
    const auto index = std::find(std::begin(lineTabs), std::end(lineTabs), tab->name()) - std::begin(lineTabs);
    // Replaced before the grid is built, since the grid's callbacks read heros_ by index.
    heros_ = heroData->getOwnedHerosWithLimit({.pos = static_cast<int>(index) - 1});
    icons_.clear();
    showGrid(
        owner.node(enemy_ ? "atkRect" : "tableViewRect"), heroCell, [this] { return static_cast<int>(heros_.size()); },
        [this](int i, Node& cell) { createHeroCell(heros_[static_cast<std::size_t>(i)], cell); });
}

void PeakHeroSelector::createHeroCell(const Value& hero, Node& cell) {
    auto* icon = cell.add<PeakHeroSprite>(hero);
    icon->setName("pick_" + idOf(hero));
    icon->setScale(heroScale);
    icon->setPosition(heroCell.width / 2, heroCell.height / 2);
    icon->showTeam(teamOf(idOf(hero)), current_);
    registerCellTouchedEvent(icon, [this, hero](Vec2) { tapHero(hero); }, {.sound = AudioFileTable::common_add_queue});
    // A hero whose cell is made again replaces his old entry, so the map points at his latest
    // icon.
    icons_[idOf(hero)] = icon;
}

std::optional<std::size_t> PeakHeroSelector::teamOf(const std::string& heroId) const {
    for (std::size_t team = 0; team < teams_.size(); ++team)
        if (teams_[team]->has(heroId)) return team;
    return {};
}

// The middle of the hero's icon in world coordinates, or nothing when he has no icon in view. A
// box at x 100 that is 40 wide gives 120. Looking up an unknown hero leaves an empty entry, which
// refreshUI skips.
std::optional<Vec2> PeakHeroSelector::placeInList(const std::string& heroId) {
    const Weak<PeakHeroSprite>& icon = icons_[heroId];
    if (!icon) return {};
    const Rect box = icon->worldBox();
    return Vec2{box.x + box.width / 2, box.y + box.height / 2};
}

// The order of the checks matters. A hero of the current line-up is taken out first, so this works
// in a full one too; a full line-up then refuses before anything is asked about moving a hero from
// another.
void PeakHeroSelector::tapHero(const Value& hero) {
    const std::optional<std::size_t> team = teamOf(idOf(hero));
    if (team == current_) return removeHero(idOf(hero));
    if (teams_[current_]->isFull()) {
        co::showTipText(LocalizedString("stage.fullHero"));
        return teams_[current_]->flash();
    }
    if (!team) return addHero(hero);
    co::newConfirmDialog(LocalizedString("peak.changeFormatTip", getHeroNameById(idOf(hero))),
                         bind([this, hero, from = *team] {
                             // No refresh is needed between the two steps, as addHero ends with
                             // one that covers both line-ups.
                             teams_[from]->remove(idOf(hero));
                             addHero(hero);
                         }));
}

void PeakHeroSelector::addHero(const Value& hero) {
    playEffect(getHeroShowSound(idOf(hero)));
    teams_[current_]->add(hero, false, placeInList(idOf(hero)));
    refreshUI();
}

void PeakHeroSelector::removeHero(const std::string& heroId) {
    // The place in the list is passed along when the hero is in view; otherwise it is absent.
    teams_[current_]->remove(heroId, placeInList(heroId));
    refreshUI();
}

// --- done

void PeakHeroSelector::okItemHandler() {
    // The tabs can lead to the last line-up past the others, so all three are checked from the
    // start, not just this one.
    if (current_ + 1 == teams_.size()) return checkFrom(0);
    checkFormat(current_, [this] { selectFormat(current_ + 1); });
}

// Each check gets the next one as its continuation: 0, 1, 2, and at 3 the ids are collected and
// handed over. Where a check does not go on, the chain ends and the ok button has to start it
// anew.
void PeakHeroSelector::checkFrom(std::size_t team) {
    if (team < teams_.size()) return checkFormat(team, [this, team] { checkFrom(team + 1); });
    PeakTeams chosen;
    for (std::size_t i = 0; i < chosen.size(); ++i) chosen[i] = teams_[i]->ids();
    callback_(chosen);
}

// A full line-up goes on at once and a partly filled one after the player agrees. An empty one
// never calls `next`: its dialog leads back to that line-up.
void PeakHeroSelector::checkFormat(std::size_t team, std::function<void()> next) {
    if (teams_[team]->isFull()) return next();
    if (teams_[team]->isEmpty())
        co::newTipDialog(LocalizedString("peak.noHeroSelectedTip", team + 1),
                         bind([this, team] { selectFormat(team); }));
    else
        co::newConfirmDialog(LocalizedString("peak.dangerTip", team + 1, LineUp::places), bind(std::move(next)));
}

/*
 * Builds the parts that the screens after a fight have in common. The constructor picks sound and
 * tags by the outcome and lets the battle scene behind it, if there is one, set up its closing
 * picture; derived screens then call the display methods they need. Heroes and loot are skipped
 * where the layout has no place for them. Pop-ins and bars are staggered by index, so the rows
 * fill from left to right.
 */
#include "app/scenes/FightScene/BattleResultBaseLayer.h"

#include "app/battle/Engine.h"
#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/scenes/FightScene/BattleScene.h"
#include "app/scenes/FightScene/FightDataLayer.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/ui/Icons.h"
#include "app/ui/Skeletons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/RandomManager.h"
#include "scene/TableView.h"

namespace {

// Each has its picture and its text.
constexpr const char* tips[] = {"equipEvolution", "gearForging",    "herolevelup",
                                "heroupgrade",    "skillUpgrading", "wornEquipment"};

// Holds the bar as a plain pointer, so the action must run on a node that does not outlive it;
// createHeroCell() runs it on the bar itself.
Action fill(ProgressBar* bar, double seconds, float from, float to) {
    return progress(seconds, [=](double part) { bar->setPercent(from + static_cast<float>(part) * (to - from)); });
}

// Fills the bar once for every level that was gained.
Action growth(ProgressBar* bar, Node* icon, const HeroLevel& before, const HeroLevel& now) {
    // From level 10 at 40 percent to level 12 at 25 the bar fills 40 to 100, 0 to 100 and 0 to 25.
    // Without a new level the last fill alone remains, from the old share to the new one.
    std::vector<Action> steps;
    float from = before.percent();
    for (int level = before.level; level < now.level; ++level, from = 0) {
        steps.push_back(fill(bar, 0.3, from, 100));
        steps.push_back(call([icon] {
            playEffect(AudioFileTable::common_hero_lvlup);
            playOnce(*icon->parent(), lightOfLevel, "Start", icon->position())->setScale(0.8f);
        }));
    }
    steps.push_back(fill(bar, 0.5, from, now.percent()));
    return sequence(std::move(steps));
}

void popIn(Node* node, double delaySeconds) {
    // The node's present scale is where it comes to rest, so it has to be set before this call: an
    // icon at 0.88 swells to 0.968 and settles at 0.88.
    const float scale = node->scaleX();
    node->setVisible(false);
    node->run(sequence(delay(delaySeconds), show(), scaleTo(0.15, 1.1f * scale), scaleTo(0.1, scale)));
}

std::shared_ptr<Panel> createHeroCell(const Value& hero, const std::string& heroId, double gain, int index) {
    auto cell = std::make_shared<Panel>("FightResultHeroCell");
    // The total already includes this fight; the state before it is found by taking the gain off
    // again.
    const double total = hero["expAll"].number();
    const HeroLevel now = getHeroLevelByExp(total);
    // Of a hired hero only his level is known.
    const int level = hero["level"].whole(now.level);
    Node* icon = cell->put("icon", createHeroIcon(heroId, starOf(hero), rankOf(hero), level));
    if (hero["isHire"]) icon->add<Sprite>("heroselect_tag_hire.png")->setPosition(0, icon->contentSize().height);
    popIn(icon, (index + 1) * 0.3);

    // The limit level alone is not enough: until nothing is missing there, the hero still shows
    // what he gained.
    const bool isFull = now.missing == 0 && now.level == getLimitLevel();
    cell->setText("gain", isFull ? LocalizedString("hero.fullExp") : "EXP+" + formatNumWithComma(gain));
    auto* bar = cell->owner.get<ProgressBar>("exp");
    // The final state is set first, so a cell that returns early is already right; the others are
    // wound back below and then filled.
    bar->setPercent(now.percent());
    // A hired hero learns at home.
    if (isFull || gain <= 0 || hero["isHire"]) return cell;
    const HeroLevel before = getHeroLevelByExp(total - gain);
    bar->setPercent(before.percent());
    bar->run(sequence(delay(index * 0.4 + 0.25), growth(bar, icon, before, now)));
    return cell;
}

}  // namespace

BattleResultBaseLayer::BattleResultBaseLayer(std::string_view layout, Outcome outcome, const Value& damageData,
                                             Sounds sounds)
    : Window(layout, Entrance::IsThere), damageData_(damageData) {
    // A new level may lie above it.
    whenEnter([this, sound = outcome == Outcome::Won ? sounds.won : sounds.lost] {
        // celebrate() is virtual and is called from here, long after construction, so that the
        // derived screen's version runs; a call in the constructor would reach the empty one.
        whenSeen([this, sound] {
            playEffect(sound);
            celebrate();
        });
    });
    onTap("stageDoneItem", &BattleResultBaseLayer::stageDoneItemHandler);
    onTap("fightDataItem", &BattleResultBaseLayer::fightDataItemHandler);
    Node* light = owner.node("shineLight");
    if (light) light->run(repeatForever(rotateBy(0.1, 10)));
    if (ed::BattleScene* scene = ed::BattleScene::of(battleEngine)) {
        // Running out of time counts as a defeat here as it does for the sound: the enemies take
        // the bow. The call comes before the light is moved, since both put something into the
        // scene's background layer.
        scene->curtainCall(outcome == Outcome::Won ? ed::emCampPlayer : ed::emCampEnemy);
        if (light) scene->shineBehindFigures(*light);
    }
    // The stage has its own light.
    keepBrightBehind();
    if (outcome != Outcome::TimeOut) return;
    setShown("failedTag", false);
    setShown("timeOut", true);
    setText("failedText", LocalizedString("battle.timeOut"));
}

void BattleResultBaseLayer::stageDoneItemHandler() {
    // Leaving the scene ends this window too; without a scene the window is all there is to close.
    if (ed::BattleScene* scene = ed::BattleScene::of(battleEngine)) return scene->leave();
    remove();
}

void BattleResultBaseLayer::fightDataItemHandler() {
    // The old table goes first, so a second tap replaces it instead of laying another on top.
    if (fightData_) fightData_->remove();
    fightData_ = add<FightDataLayer>(damageData_);
}

void BattleResultBaseLayer::displayPlayerInfo(double exp, double gold) {
    setText("level", std::to_string(playerData->getLevel()));
    setText("exp", "+" + formatNumWithComma(exp));
    setText("gold", "+" + formatNumWithComma(gold));
}

void BattleResultBaseLayer::displayHeros(const Value& heros, double addExp) {
    Node* place = owner.node("heroIcon");
    if (!place) return;
    std::vector<std::pair<std::string, Value>> entries = heros.entries();
    if (heros.isList())
        for (const Value& hero : heros.rows()) entries.emplace_back(hero["heroId"].text(), hero);

    std::vector<std::shared_ptr<Panel>> cells;
    // A record's own id and gain win over its key and the common gain.
    for (const auto& [key, hero] : entries)
        cells.push_back(createHeroCell(hero, hero["heroId"].text(key), hero["addExp"].number(addExp),
                                       static_cast<int>(cells.size())));
    const Size room = place->contentSize();
    const float count = static_cast<float>(cells.size());
    for (std::size_t i = 0; i < cells.size(); ++i) {
        const float width = cells[i]->contentSize().width;
        // Three cells of 120 in a room of 600 start at 120, 240 and 360. A row wider than the room
        // sticks out equally on both sides.
        cells[i]->setPosition((room.width - count * width) / 2 + static_cast<float>(i) * width, 0);
        place->addChild(cells[i]);
    }
}

void BattleResultBaseLayer::displayLoot(const Value& loot) {
    Node* place = owner.node("tableViewRect");
    const std::vector<Value> stacks = loot.rows();
    if (!place || stacks.empty()) return;
    // In the middle, unless there is more than can be seen: five stacks fit.
    const Size room = place->contentSize(), cell{room.width / 5, room.height};
    const float width = std::min(room.width, cell.width * static_cast<float>(stacks.size()));
    TableView::Source source;
    // The stacks are captured by value because the list goes on asking after this method has
    // returned.
    source.count = [stacks] { return static_cast<int>(stacks.size()); };
    source.sizeOf = [cell](int) { return cell; };
    source.fill = [this, stacks](int index, Node& cell) {
        fillLoot(stacks[static_cast<std::size_t>(index)], index, cell);
    };
    auto* list = place->add<TableView>(Size{width, room.height}, source, TableView::Direction::Horizontal);
    list->setPosition((room.width - width) / 2, 0);
    list->reload();
}

void BattleResultBaseLayer::fillLoot(const Value& stack, int index, Node& cell) {
    Node* icon = cell.addChild(createItemIcon(stack["itemId"].text()));
    icon->setAnchor({0.5f, 0.5f});
    icon->setScale(0.88f);
    icon->setPosition(cell.contentSize().width / 2, cell.contentSize().height / 2);
    if (const double amount = stack["itemAmount"].number(); amount > 1) showAmount(*icon, amount);
    registerItemTip(icon, stack["itemId"].text());
    // The list may fill the same index again while it is scrolled; the set lets each icon pop in
    // just the first time.
    if (shownLoot_.insert(index).second) popIn(icon, index * 0.3);
}

void BattleResultBaseLayer::displayTips() {
    constexpr int count = std::size(tips);
    // An offset from 1 to 5 among six tips cannot lead back to the first: 4 and an offset of 3
    // give 7 % 6, which is 1.
    const int first = randomBetween(0, count - 1), second = (first + randomBetween(1, count - 1)) % count;
    showTip("1", tips[first]);
    showTip("2", tips[second]);
}

void BattleResultBaseLayer::showTip(const std::string& place, const std::string& tip) {
    setImage("failed" + place, "battledone_failed_" + tip + ".png");
    setText("failedDesp" + place, LocalizedString("battle.tip." + tip));
}

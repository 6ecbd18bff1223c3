/*
 * Keeps the chosen heroes in one list, sorted by reach, and shows each as an icon at the slot with
 * the same index. Both add and remove change the list first, then let arrange move the icons, and
 * finally call noteCombinations, which compares the enabled combinations with those stored for
 * each fighter. The queries read the same list, so ids, mercenary and fight power follow each
 * change at once.
 */
#include "app/scenes/StageScene/LineUp.h"

#include <algorithm>

#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/ui/Skeletons.h"
#include "app/util/TextStyles.h"
#include "app/util/Touches.h"

namespace {

constexpr double flySeconds = 0.12;
constexpr float iconScale = 1.25f, above = 3;
constexpr int front = 10;
constexpr Color bonusColor{162, 255, 0};

std::string idOf(const Value& hero) { return hero["heroId"].text(); }

}  // namespace

LineUp::LineUp(std::array<Node*, places> slots, const HeroSelectLimits& limits, std::function<void(std::string)> tapped)
    : slots_(slots), limits_(limits), tapped_(std::move(tapped)) {}

void LineUp::add(const Value& hero, bool isHire, std::optional<Vec2> from) {
    const std::string id = idOf(hero);
    // A hero too many or one who already stands here is dropped without a word. This also keeps
    // every index into slots_ below within its five places.
    if (isFull() || has(id)) return;
    loadSkeletonAhead(getHeroConfById(id)["nickname"].text(), "bones/hero");
    const auto icon = std::make_shared<HeroSprite>(hero, isHire, limits_);
    icon->setName("lineUp_" + id);
    icon->setScale(iconScale);
    if (from) icon->setPosition(toOwn(*from));
    // Starts faint; the fade in arrange brings it to full strength on the way.
    if (from) icon->setOpacity(50);
    registerClickEvent(icon.get(), [this, id](Vec2) { tapped_(id); });
    fighters_.push_back({hero, isHire, addChild(icon, front), getAtkRange(id), {}});
    // Stable, so that heroes of equal reach stay in the order in which they joined: reaches of
    // 100, 300 and 100 end as first, third, second.
    std::stable_sort(fighters_.begin(), fighters_.end(),
                     [](const Fighter& a, const Fighter& b) { return a.reach < b.reach; });
    arrange(from.has_value());
    // A newcomer can complete a combination of someone else, so all fighters are looked at. While
    // the line-up is hidden, combinations are only recorded and no text rises.
    for (std::size_t i = 0; i < fighters_.size(); ++i)
        noteCombinations(fighters_[i], isVisible(), slots_[i]->position());
}

void LineUp::remove(std::string_view heroId, std::optional<Vec2> to) {
    const auto found =
        std::find_if(fighters_.begin(), fighters_.end(), [&](const Fighter& one) { return idOf(one.hero) == heroId; });
    if (found == fighters_.end()) return;
    HeroSprite* icon = found->icon;
    // Erased before arrange and noteCombinations run, so neither counts the one who leaves. The
    // icon pointer is taken out first, since the iterator is invalid from here on.
    fighters_.erase(found);
    // The icon may still be flying off when the same hero is added again; without name and touches
    // it does not get in the way of the new one.
    icon->setName("");
    unableTouchEvent(icon);
    icon->stopActions();
    if (to)
        icon->run(sequence(together(moveTo(flySeconds, toOwn(*to)), fadeOut(flySeconds)), removeSelf()));
    else
        icon->remove();
    arrange(true);
    // What the loss has broken announces itself again when it is whole again.
    for (Fighter& fighter : fighters_) noteCombinations(fighter, false, {});
}

void LineUp::arrange(bool animated) {
    for (std::size_t i = 0; i < fighters_.size(); ++i) {
        HeroSprite* icon = fighters_[i].icon;
        // The slot's position is used unconverted, so this node has to share the coordinates of
        // the slots' parent.
        const Vec2 place = slots_[i]->position() + Vec2{0, above};
        // A move still under way would otherwise go on pulling the icon to its former slot.
        icon->stopActions();
        if (animated)
            icon->run(together(moveTo(flySeconds, place), fadeIn(flySeconds)));
        else
            icon->setPosition(place);
    }
}

// --- combinations

void LineUp::noteCombinations(Fighter& fighter, bool announces, Vec2 place) const {
    const std::string id = idOf(fighter.hero);
    std::vector<std::string> present;
    std::size_t number = 0;
    // The number counts known combinations too, so a new one behind a known one is number 2.
    for (const AssistInfo& assist : heroData->getEnabledAssists(id, ids())) {
        ++number;
        present.push_back(heroData->getAssistUid(id, assist));
        const bool isNew =
            std::find(fighter.announced.begin(), fighter.announced.end(), present.back()) == fighter.announced.end();
        if (announces && isNew) announce(assist.attr, number, place);
    }
    // Replaced as a whole and not extended: a combination that is no longer enabled is forgotten
    // and counts as new when it returns.
    fighter.announced = std::move(present);
}

void LineUp::announce(const Value& bonuses, std::size_t number, Vec2 place) const {
    double wait = 0;
    for (const Value& bonus : bonuses.rows()) {
        // Spreads the texts, which all rise from one place: two bonuses of combination 1 start
        // after 0.3 and 0.6 seconds, those of combination 2 after 0.6 and 1.2.
        wait += 0.3 * static_cast<double>(number);
        const auto text = std::make_shared<Label>(formatBonus(bonus), bodyText(18));
        text->setColor(bonusColor);
        text->setPosition(place);
        text->setVisible(false);
        text->run(sequence(delay(wait), show(), moveBy(0.7, {0, 60}), removeSelf()));
        slots_[0]->parent()->addChild(text, 100);
    }
}

bool LineUp::hasCombination() const {
    return std::any_of(fighters_.begin(), fighters_.end(),
                       [](const Fighter& fighter) { return !fighter.announced.empty(); });
}

// --- who stands there

bool LineUp::has(std::string_view heroId) const {
    return std::any_of(fighters_.begin(), fighters_.end(),
                       [&](const Fighter& fighter) { return idOf(fighter.hero) == heroId; });
}

HeroIds LineUp::ids() const {
    HeroIds ids;
    for (const Fighter& fighter : fighters_) ids.push_back(idOf(fighter.hero));
    return ids;
}

HeroIds LineUp::ownIds() const {
    HeroIds ids;
    for (const Fighter& fighter : fighters_)
        if (!fighter.isHire) ids.push_back(idOf(fighter.hero));
    return ids;
}

Value LineUp::mercenary() const {
    for (const Fighter& fighter : fighters_)
        if (fighter.isHire) return fighter.hero;
    return {};
}

double LineUp::fightPower() const {
    const HeroIds companions = ids();
    double power = 0;
    for (const Fighter& fighter : fighters_) {
        // The power in a mercenary's record counts as it stands; own heroes, and a mercenary
        // without that entry, are worked out by getHeroFP.
        const Value known = fighter.isHire ? fighter.hero["heroFP"] : Value();
        power += known ? known.number() : getHeroFP(fighter.hero, companions);
    }
    return power;
}

void LineUp::flash() const {
    for (const Node* slot : slots_) playOnce(*slot->parent(), "eff_UI_craft_below", "Start", slot->position());
}

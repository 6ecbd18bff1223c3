/*
 * Reads the parameters of a request, charges and rewards its player, and builds the answer in
 * info. Parameters and prices go through require() before anything is done with them. pay() and
 * award() change the player and then have note() add the same amounts to info, so that both agree.
 * gain() is award() without its result, and award() calls gain() in turn for the souls of a hero
 * already owned and the stamina of a new level. The tell methods put the present state into info,
 * not differences.
 */
#include "server/Call.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "app/data/Currency.h"

namespace {

constexpr std::int64_t largestCount = 1'000'000;

int refusalFor(std::string_view id) {
    if (id == "gold") return notEnoughGold;
    if (id == "diamond") return notEnoughDiamonds;
    if (id == "strength") return notEnoughStamina;
    // Currencies without a refusal of their own share one; whatever is no currency counts as an
    // item.
    return isCurrency(id) ? tooFewCoins : notEnoughItems;
}

// The table behind a key, made when it is missing.
Value inside(Value table, std::string_view key) {
    // The parameter is a copy that shares its contents with the caller's table, so what is set
    // here shows there. Where that is not wanted, copy() is called.
    if (!table[key].isTable()) table.set(key, Value::table());
    return table[key];
}

}  // namespace

// --- parameters

Value Call::parameter(std::size_t place) const {
    // Parameters come as a list or as a table with the keys "0", "1" and so on.
    return parameters_.isTable() ? parameters_[std::to_string(place)] : parameters_.at(place);
}

std::string Call::asText(const Value& value) {
    require(value.isText() || value.isNumber(), badParameters);
    return value.text();
}

std::int64_t Call::asCount(const Value& value) {
    const double number = value.number();
    // Checked as a double, before the conversion: 2.5 differs from its floor, and what is not a
    // number fails the first comparison.
    require(number >= 1 && number <= largestCount && number == std::floor(number), badParameters);
    return static_cast<std::int64_t>(number);
}

// Gives at least one entry, sorted by id, each id once and each count from 1 to largestCount.
Call::Counts Call::counts(std::size_t place) const {
    Counts counts;
    for (const auto& [id, count] : parameter(place).entries()) counts.emplace_back(id, asCount(count));
    require(!counts.empty(), noMaterial);
    // A text may hold a key twice.
    std::sort(counts.begin(), counts.end());
    const auto same = [](const auto& a, const auto& b) { return a.first == b.first; };
    require(std::adjacent_find(counts.begin(), counts.end(), same) == counts.end(), badParameters);
    return counts;
}

Value Call::ownHero(const std::string& heroId) const {
    const Value hero = player.heros()[heroId];
    require(hero.present(), unknownThing);
    return hero;
}

// Moves forward only: at 10401, a 10305 is passed over and a 10502 is kept. Other numbers are
// ignored, not refused.
void Call::noteGuideStep(std::size_t place) const {
    static constexpr std::array steps{10305, 10309, 10401, 10502, 10508, 99999};
    const std::int64_t step = parameter(place).integer();
    // Every change of name brings a step along, also long after the tutorial.
    if (std::find(steps.begin(), steps.end(), step) == steps.end() || step <= player.profile()["step"].integer())
        return;
    player.profile().set("step", step);
}

// --- changes

void Call::note(const char* direction, std::string_view id, std::int64_t amount) {
    // Amounts of one request add up: 30 gold and then 20 are told as 50. Items stand one table
    // deeper than currencies. The player must be changed before this is called, because the total
    // below is read from there.
    Value changes = inside(info, direction);
    Value place = isCurrency(id) ? changes : inside(changes, "items");
    place.set(id, place[id].integer() + amount);
    // Clients add no coins of the crusade up; they take the total. Those of the arena come with its whole state.
    if (id == "goldTOR") inside(info, "tower").set(id, player.amount(id));
}

void Call::pay(std::string_view id, std::int64_t amount) {
    if (amount == 0) return;
    // A negative price would add to what the player has.
    require(amount > 0, badParameters);
    require(player.amount(id) >= amount, refusalFor(id));
    player.add(id, -amount);
    note("pay", id, amount);
}

void Call::pay(const Value& prices) {
    for (const auto& [id, amount] : prices.entries()) pay(id, amount.integer());
}

void Call::gain(std::string_view id, std::int64_t amount) { award(id, amount); }

void Call::gain(const Value& amounts) {
    for (const auto& [id, amount] : amounts.entries()) gain(id, amount.integer());
}

void Call::find(const Value& loot) {
    // Has to be a copy, as fitting() changes the table in place. Putting it back forgets what of
    // this loot did not fit, but keeps what was waiting before.
    const Value waiting = unfitting_.copy();
    gain(loot);
    unfitting_ = waiting;
}

std::int64_t Call::fitting(std::string_view id, std::int64_t amount) {
    const Value most = tables.item(id)["num_limit"];
    if (!most) return amount;
    // With a limit of 100 and 90 held, 25 more leave room for 10: these are returned and 15 are
    // noted in unfitting_. Whoever already holds more than the limit has room for 0, not less.
    const std::int64_t room = std::max<std::int64_t>(most.integer() - player.amount(id), 0);
    if (amount <= room) return amount;
    unfitting_.set(id, unfitting_[id].integer() + amount - room);
    return room;
}

Value Call::award(std::string_view id, std::int64_t amount) {
    // Made before the amount is cut, so the entry shows what was awarded even if only a part of it
    // fits.
    Value entry = Value::table({{"itemId", id}, {"amount", amount}});
    amount = fitting(id, amount);
    if (amount <= 0) return entry;
    if (id.starts_with("hero_")) {
        if (player.heros().has(id)) {
            entry.set("isHave", true);
            // Owned heroes turn into souls: 3 of one with a surplusSoul of 10 give 30. They go
            // through gain(), so a limit on souls holds here too.
            gain(soulOf(id), tables.row("heroConfig_hero", id)["surplusSoul"].integer() * amount);
        } else {
            inside(inside(info, "gain"), "heros").set(id, addHero(id));
        }
        return entry;
    }
    // Must be read before add(), since experience may raise the level.
    const int levelBefore = player.level();
    player.add(id, amount);
    note("gain", id, amount);
    if (id == "expAll") {
        // Each level passed counts: from 3 to 5, the rewards of 4 and 5 are given.
        for (int level = levelBefore + 1; level <= player.level(); ++level) reachLevel(level);
    }
    return entry;
}

void Call::reachLevel(int level) {
    gain("strength", tables.row("levelGuide_levelGuide", level)["addEnergy"].integer());
}

// Only stores the hero; telling the client is left to the caller. award() first asks whether the
// player has it, as a new one would take the place of one already raised.
Value Call::addHero(std::string_view heroId) const {
    Value skills = Value::table(), equip = Value::table();
    for (const char* slot : {"0", "1", "2", "3"}) skills.set(slot, 1);
    for (const char* slot : {"0", "1", "2", "3", "4", "5"}) equip.set(slot, "");
    const Value hero = Value::table({{"heroId", heroId},
                                     {"expAll", 0},
                                     {"starLevel", tables.row("heroConfig_hero", heroId)["summonStar"]},
                                     {"rankLevel", 1},
                                     {"skills", skills},
                                     {"equip", equip}});
    player.heros().set(heroId, hero);
    return hero;
}

void Call::raiseHero(Value hero, double experience) {
    // The player's level sets the ceiling. With a ceiling of 400, 300 and 200 more give 400, but a
    // hero that already holds 500 keeps them.
    const double held = hero["expAll"].number(), most = std::max(held, tables.mostHeroExp(player.level()));
    hero.set("expAll", std::min(held + experience, most));
    tellHero(hero);
}

void Call::tellHero(const Value& hero) { inside(info, "heroInfo").set(hero["heroId"].text(), hero); }

void Call::tellProfile(std::initializer_list<const char*> fields) {
    // Taken from the whole profile, so that the counters of the day can be asked for like other
    // fields.
    const Value whole = wholeProfile();
    Value told = inside(info, "player");
    for (const char* field : fields) told.set(field, whole[field]);
    // Clients take a profile without it for one whose name was never changed.
    told.set("renameLastTime", whole["renameLastTime"]);
}

Value Call::wholeProfile() const {
    // A copy, so that the counters of the day do not get into the stored profile.
    Value profile = player.profile().copy();
    for (const char* counter : {"addGoldWithDiamond", "addStrengthWithDiamond", "addSkillPointWithDiamond"})
        profile.set(counter, Value::table({{"times", timesToday(counter)}}));
    // Counts down while the three above count up: with 10 free messages and 3 sent, 7 are told.
    const std::int64_t freeMessages = tables["player_talkWorldFreeTimes"].integer() - timesToday("talkWorld");
    profile.set("talkWorld", Value::table({{"times", std::max<std::int64_t>(freeMessages, 0)}}));
    return profile;
}

// --- limits and chance

std::int64_t Call::onceMoreToday(std::string_view what, std::int64_t limit, int refusal) const {
    // A limit of 3 lets the third time pass and refuses the fourth. The new number is stored only
    // after the check.
    const std::int64_t times = timesToday(what) + 1;
    require(times <= limit, refusal);
    player.daily().set(what, times);
    return times;
}

// The number drawn is at least 0 and below 1, so a chance of 0 never happens and one of 1 always
// does.
bool Call::happens(double chance) const { return std::uniform_real_distribution<>(0, 1)(game.random) < chance; }

// Gives a place from 0 to count - 1. The count must not be 0, from which the subtraction would
// wrap around to the largest number.
std::size_t Call::anyOf(std::size_t count) const {
    return std::uniform_int_distribution<std::size_t>(0, count - 1)(game.random);
}

/*
 * Reads and changes one player's record by the rules of the game tables. Most access goes through
 * `part`, which creates what is missing, and dropEmptyParts removes what stayed empty. `arriveAt`
 * applies the passing of time, so it has to run before counters or recovering amounts are relied
 * on.
 */
#include "server/Player.h"

#include "app/battle/FightTables.h"
#include "app/data/Currency.h"
#include "server/WallClock.h"

Value Player::part(std::string_view name) const {
    if (const Value held = record_[name]) return held;
    const Value made = Value::table();
    record_.set(name, made);
    return made;
}

void Player::dropEmptyParts() const {
    for (const auto& [name, part] : record_.entries())
        if (part.isTable() && part.empty()) record_.erase(name);
}

bool Player::hasOpened(std::string_view feature) const {
    const Value rule = (*tables_)["levelGuide_open"][feature];
    // A feature without a rule counts as closed, while a rule without a stage asks for the level
    // alone.
    if (!rule || level() < rule["condition"]["level"].integer()) return false;
    const Value stage = rule["condition"]["stage"];
    return !stage || record_["stages"][stage.text()]["result"].number() > 0;
}

std::int64_t Player::amount(std::string_view id) const {
    return (isCurrency(id) ? profile() : part("items"))[id].integer();
}

void Player::add(std::string_view id, std::int64_t change) const {
    const std::int64_t left = amount(id) + change;
    Value owned = isCurrency(id) ? profile() : part("items");
    // An item that reaches 0 leaves the record, a currency stays as 0. Nothing here checks that
    // enough is held, so `amount` has to be asked before taking away.
    owned.set(id, left == 0 && !isCurrency(id) ? Value() : Value(left));
}

std::int64_t Player::mostStamina() const {
    return tables_->row("levelGuide_levelGuide", level())["upEnergy"].integer();
}

int Player::heroLevel(const Value& hero) const { return tables_->fights->getHeroLevel(hero); }

bool Player::arriveAt(std::int64_t now) const {
    // Earlier versions noted the day beside its page.
    if (const Value day = record_["day"]) daily().set("day", day), record_.erase("day");
    const bool isNewDay = turnTo(record_, "daily", "day", tables_->gameDay(now));
    const bool isStronger = recover("strength", "lastStrengthTime", "player_strengthTime", mostStamina(), now);
    // This `recover` stands first, so that it runs even when one of the others has already changed
    // something.
    return recover("skillPoint", "lastSkillTime", "player_skillTime", vip("skillPoint"), now) || isStronger || isNewDay;
}

// The client counts by the same rule between two replies.
bool Player::recover(const char* amount, const char* since, const char* secondsTable, std::int64_t most,
                     std::int64_t now) const {
    Value profile = this->profile();
    const std::int64_t seconds = (*tables_)[secondsTable].integer(), passed = secondsSince(profile, since, now);
    if (seconds <= 0 || passed <= seconds) return false;
    const std::int64_t held = profile[amount].integer(), points = passed / seconds;
    const bool fills = held + points > most;
    if (held < most) profile.set(amount, fills ? most : held + points);
    // The unfinished part of an interval is kept: with 300 seconds a point, 700 passed give 2
    // points and leave 100 running. When full, the clock restarts at `now`, so no points pile up
    // for later. An amount above `most` is left as it is.
    profile.set(since, fills ? now : now - passed % seconds);
    return true;
}

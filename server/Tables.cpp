/*
 * Answers look-ups in the game's dictionary and turns experience, VIP scores and times into levels
 * and game days. row() and equip() refuse what is not there by throwing Refused, while item()
 * returns an absent Value and leaves the decision to the caller.
 */
#include "server/Tables.h"

#include <algorithm>

#include "app/battle/FightTables.h"
#include "server/Refused.h"
#include "server/WallClock.h"

// Members are initialised in the order of their declaration: `fights` gets the dictionary before
// it is moved away, and teamLevels_ must read the member, not the parameter.
Tables::Tables(Value dictionary)
    : fights(std::make_shared<ed::FightTables>(dictionary)),
      dictionary_(std::move(dictionary)),
      teamLevels_(dictionary_["levelGuide_levelGuide"], "upExp") {
    dictionary_["vip_config"].eachItem([&](const Value& row) { vipScores_.push_back(row["score"].number()); });
}

Value Tables::row(std::string_view table, std::string_view key) const {
    const Value found = dictionary_[table][key];
    require(found.present(), unknownThing);
    return found;
}

int Tables::teamLevel(double expAll) const {
    return std::min(teamLevels_.completedBy(expAll) + 1, teamLevels_.count());
}

// Needs the scores in ascending order. With 0, 10 and 50, a score of 10 passes two of them and
// gives level 1; below the first it gives -1, which vip() treats as 0.
int Tables::vipLevel(double score) const {
    return static_cast<int>(std::upper_bound(vipScores_.begin(), vipScores_.end(), score) - vipScores_.begin()) - 1;
}

std::int64_t Tables::vip(int level, std::string_view column) const {
    return dictionary_["vip_config"].at(static_cast<std::size_t>(std::max(level, 0)))[column].integer();
}

double Tables::mostHeroExp(int teamLevel) const {
    return fights->heroLevels().upTo(std::max(1, row("levelGuide_levelGuide", teamLevel)["unLevel"].whole()));
}

// atoi() stops at the colon: 5 hours give 18000 seconds, so gameDay() still counts 04:59 to the
// day before.
std::int64_t Tables::secondsToNewDay() const {
    // "05:00:00"
    return std::atoi(dictionary_["player_resetTime"].text().c_str()) * 3600;
}

std::int64_t Tables::gameDay(std::int64_t time) const { return wallClock(time - secondsToNewDay()).day; }

std::int64_t Tables::beginningOf(std::int64_t gameDay) const { return timeAt(gameDay, 0) + secondsToNewDay(); }

Value Tables::item(std::string_view id) const {
    for (const char* table :
         {"item_equip", "item_scroll", "item_equip_shard", "item_scroll_shard", "item_item", "item_soul", "bag"}) {
        if (Value row = dictionary_[table][id]) return row;
    }
    return {};
}

std::string Tables::equip(std::string_view heroId, std::int64_t rank, std::int64_t slot) const {
    const Value pieces = row("heroRank_equip", heroId)["rank" + std::to_string(rank)];
    require(slot >= 0 && slot < static_cast<std::int64_t>(pieces.size()), unknownThing);
    return pieces.at(static_cast<std::size_t>(slot)).text();
}

// Replaces the first four characters; substr() throws if the id has fewer.
std::string soulOf(std::string_view heroId) { return "soul" + std::string(heroId.substr(4)); }

#include "server/Tables.h"

#include <algorithm>
#include <array>
#include <ctime>

#include "server/Refused.h"

namespace {

std::vector<double> sumsOf(const Value& rows, std::string_view column) {
    std::vector<double> sums;
    double sum = 0;
    for (const Value& row : rows.rows()) sums.push_back(sum += row[column].number());
    return sums;
}

}  // namespace

Tables::Tables(Value dictionary)
    : dictionary_(std::move(dictionary)),
      teamExp_(sumsOf(dictionary_["levelGuide_levelGuide"], "upExp")),
      heroExp_(sumsOf(dictionary_["heroExp_exp"], "exp")) {
    dictionary_["vip_config"].eachItem([&](const Value& row) { vipScores_.push_back(row["score"].number()); });
}

Value Tables::row(std::string_view table, std::string_view key) const {
    const Value found = dictionary_[table][key];
    require(found.present(), unknownThing);
    return found;
}

int Tables::teamLevel(double expAll) const {
    const auto reached = std::upper_bound(teamExp_.begin(), teamExp_.end(), expAll);
    return static_cast<int>(std::min<std::ptrdiff_t>(reached - teamExp_.begin() + 1, std::ssize(teamExp_)));
}

// Unlike a team, a hero whose bar is just full still stands at the level.
int Tables::heroLevel(double expAll) const {
    const auto reached = std::lower_bound(heroExp_.begin(), heroExp_.end(), expAll);
    return static_cast<int>(std::min<std::ptrdiff_t>(reached - heroExp_.begin() + 1, std::ssize(heroExp_)));
}

int Tables::vipLevel(double score) const {
    return static_cast<int>(std::upper_bound(vipScores_.begin(), vipScores_.end(), score) - vipScores_.begin()) - 1;
}

std::int64_t Tables::vip(int level, std::string_view column) const {
    return dictionary_["vip_config"].at(static_cast<std::size_t>(std::max(level, 0)))[column].integer();
}

double Tables::mostHeroExp(int teamLevel) const {
    const std::int64_t cap = row("levelGuide_levelGuide", teamLevel)["unLevel"].integer();
    return heroExp_.at(static_cast<std::size_t>(std::clamp<std::int64_t>(cap, 1, std::ssize(heroExp_))) - 1);
}

std::int64_t Tables::gameDay(std::int64_t time) const {
    // "05:00:00"
    const std::time_t moved = time - std::atoi(dictionary_["player_resetTime"].text().c_str()) * 3600;
    std::tm local{};
    localtime_r(&moved, &local);
    return timegm(&local) / 86400;
}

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

bool isCurrency(std::string_view id) {
    static constexpr std::array<std::string_view, 12> currencies{"gold",     "diamond",  "strength", "skillPoint",
                                                                 "expAll",   "vipScore", "goldTOR",  "goldPVP",
                                                                 "goldRaid", "goldPeak", "goldLuck", "diamondLuck"};
    return std::find(currencies.begin(), currencies.end(), id) != currencies.end();
}

std::string soulOf(std::string_view heroId) { return "soul" + std::string(heroId.substr(4)); }

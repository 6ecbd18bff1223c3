#pragma once
// The game data that the server hands out, with the look-ups that many requests share.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/battle/Levels.h"
#include "core/Value.h"

namespace ed {
class FightTables;
}

class Tables {
public:
    explicit Tables(Value dictionary);

    Value operator[](std::string_view table) const { return dictionary_[table]; }
    // Heroes and fighters, by the rules that clients use too.
    const std::shared_ptr<const ed::FightTables> fights;
    // Refuses ids and numbers that the table does not know.
    Value row(std::string_view table, std::string_view key) const;
    Value row(std::string_view table, std::int64_t number) const { return row(table, std::to_string(number)); }

    // --- levels from what was gathered
    int teamLevel(double expAll) const;
    int vipLevel(double score) const;
    // The column of a VIP level: a limit, or not 0 for a privilege.
    std::int64_t vip(int level, std::string_view column) const;
    int topVipLevel() const { return static_cast<int>(vipScores_.size()) - 1; }
    // What a hero may gather at most while the team has this level.
    double mostHeroExp(int teamLevel) const;

    // Counts the days of the game, which begin some hours after midnight.
    std::int64_t gameDay(std::int64_t time) const;
    std::int64_t beginningOf(std::int64_t gameDay) const;
    // The first day on which a month card no longer pays. Its `endTime` is any hour of that day.
    std::int64_t endOfMonthCard(const Value& card) const { return gameDay(card["endTime"].integer()); }

    // --- items
    // The row of an item of any kind; absent for currencies, heroes and unknown ids.
    Value item(std::string_view id) const;
    // The piece that a slot takes at a rank.
    std::string equip(std::string_view heroId, std::int64_t rank, std::int64_t slot) const;

private:
    std::int64_t secondsToNewDay() const;

    Value dictionary_;
    ed::Levels teamLevels_;
    std::vector<double> vipScores_;
};

std::string soulOf(std::string_view heroId);

#pragma once
// Lists in the order of a score: places in the arena, fight power, the coins of a week ...
//
//     rankings.set("power", id, power);
//     for (const Ranked& one : rankings.from("power", 1, 50)) ...
//
// The highest score stands first; equal ones by the higher `tie`, then by the lower id. A list begins with its
// first member. Changes belong to the request, as those of records do.

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "server/Database.h"

struct Ranked {
    std::string id;
    // From 1 on; 0: not listed.
    std::int64_t place = 0;
    std::int64_t score = 0, tie = 0;
    // The place when the game day began; 0: not listed then.
    std::int64_t yesterday = 0;
};

class Rankings {
public:
    explicit Rankings(Database& database);

    void set(std::string_view list, std::string_view id, std::int64_t score, std::int64_t tie = 0);
    // For lists in which places are fought for: newcomers begin at the end, and winners take the loser's place.
    void append(std::string_view list, std::string_view id);
    void swap(std::string_view list, std::string_view id, std::string_view other);
    void remove(std::string_view list, std::string_view id);
    void removeList(std::string_view list);
    // Today's places become yesterday's, in all lists.
    void keepPlaces();

    Ranked find(std::string_view list, std::string_view id) const;
    std::int64_t place(std::string_view list, std::string_view id) const { return find(list, id).place; }
    std::vector<Ranked> from(std::string_view list, std::int64_t place, std::int64_t count) const;
    std::vector<Ranked> all(std::string_view list) const { return from(list, 1, -1); }
    // Those whose scores are the closest to this one, the closest first.
    std::vector<Ranked> near(std::string_view list, std::int64_t score, std::int64_t count) const;

private:
    Database& database_;
    Database::Statement set_, append_, remove_, removeList_, keepPlaces_, find_, from_, near_;
};

#pragma once
// A player's record, and the rules that hold whatever is asked: levels, recovery, the turn of the day.
//
// The record has parts: "profile" with names and currencies as the client knows them, "items" {id: count},
// "heros" {id: hero record}, and one for each feature that keeps something, which begins as an empty table.
// The part "daily" begins anew with each game day: limits of a day simply count there. What belongs to another span of
// the calendar is a page of its own, and nothing of either is for what the player cannot get again.

#include <string>
#include <string_view>

#include "core/Value.h"
#include "server/Tables.h"
#include "server/WallClock.h"

// Above it every gain of stamina that is asked for is refused.
inline constexpr std::int64_t staminaCeiling = 500;

class Player {
public:
    Player() = default;
    Player(Value record, const Tables& tables) : record_(std::move(record)), tables_(&tables) {}

    bool exists() const { return record_.has("profile"); }
    Value part(std::string_view name) const;
    // So that a part which was only read is not stored.
    void dropEmptyParts() const;
    Value profile() const { return part("profile"); }
    Value heros() const { return part("heros"); }
    Value daily() const { return part("daily"); }
    // See `turnTo`.
    Value page(std::string_view name, std::string_view number, std::int64_t present) const {
        turnTo(record_, name, number, present);
        return part(name);
    }

    std::string id() const { return profile()["id"].text(); }
    int level() const { return tables_->teamLevel(profile()["expAll"].number()); }
    int vipLevel() const { return tables_->vipLevel(profile()["vipScore"].number()); }
    bool hasTopVip() const { return vipLevel() == tables_->topVipLevel(); }
    // What the VIP level allows: a limit, or not 0 for a privilege.
    std::int64_t vip(std::string_view column) const { return tables_->vip(vipLevel(), column); }
    // Team level and cleared stage that the feature asks for.
    bool hasOpened(std::string_view feature) const;

    // Of an item or a currency.
    std::int64_t amount(std::string_view id) const;
    void add(std::string_view id, std::int64_t amount) const;
    int heroLevel(const Value& hero) const;

    // Brings the record up to this moment of the server's clock, and tells whether time has changed anything.
    bool arriveAt(std::int64_t now) const;
    std::int64_t mostStamina() const;

private:
    bool recover(const char* amount, const char* since, const char* secondsTable, std::int64_t most,
                 std::int64_t now) const;

    // A handle: copies are the same player.
    mutable Value record_;
    const Tables* tables_ = nullptr;
};

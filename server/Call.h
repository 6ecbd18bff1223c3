#pragma once
// One request while it is being answered: what was asked, who asks, and what the reply tells.
//
// Parameters come from outside. The readers here refuse whatever is not what it should be, so that a handler
// can go on with good values.

#include <initializer_list>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "server/Game.h"
#include "server/Player.h"
#include "server/Refused.h"

class Call {
public:
    Call(Game& game, Value parameters, std::int64_t now) : game(game), now(now), parameters_(std::move(parameters)) {}

    Game& game;
    const Tables& tables = game.tables;
    const std::int64_t now;
    // Nobody in requests that lead to a log-in.
    Player player;
    // Where the other side reaches this server.
    std::string address;
    // See Request.
    std::string number;
    // What the reply carries; pay, gain and heroes are filled in by the calls below.
    Value info = Value::table();

    // --- parameters, counted from 0
    Value parameter(std::size_t place) const;
    std::string text(std::size_t place) const { return asText(parameter(place)); }
    std::int64_t count(std::size_t place) const { return asCount(parameter(place)); }
    static std::string asText(const Value& value);
    // A whole number from 1 to a million.
    static std::int64_t asCount(const Value& value);
    // {id: count}, at least one; each id once.
    using Counts = std::vector<std::pair<std::string, std::int64_t>>;
    Counts counts(std::size_t place) const;
    // The record of a hero that the player owns.
    Value ownHero(std::size_t place) const { return ownHero(text(place)); }
    Value ownHero(const std::string& heroId) const;
    // Where the tutorial goes on at the next log-in, when the request brings it along.
    void noteGuideStep(std::size_t place) const;

    // --- changes that the reply tells by itself
    // Refuses when the player has less.
    void pay(std::string_view id, std::int64_t amount);
    void pay(const Value& prices);
    // An item, a currency or a hero; a hero that is owned already turns into soul stones.
    void gain(std::string_view id, std::int64_t amount);
    void gain(const Value& amounts);
    // The same for what lay around in a fight: whatever the bag has no room for stays there. Not for rewards.
    void find(const Value& loot);
    // The same for a list that players are shown: {itemId, amount, isHave}.
    Value award(std::string_view id, std::int64_t amount);
    // Experience, up to what the team's level allows.
    void raiseHero(Value hero, double experience);
    // The hero has changed.
    void tellHero(const Value& hero);
    // Fields of the profile have changed other than by pay and gain.
    void tellProfile(std::initializer_list<const char*> fields);
    Value wholeProfile() const;
    // What the bag had no room for, {item id: count}. It waits in a mail.
    const Value& unfitting() const { return unfitting_; }

    // --- what the player has done: "stage" (won), "skill", "box" ... Missions, merchants and events hear of it
    // when the request is granted.
    void did(const char* deed, std::int64_t times = 1) { deeds_[deed] += times; }
    const std::map<std::string, std::int64_t>& deeds() const { return deeds_; }
    std::int64_t timesDone(const char* deed) const { return deeds_.contains(deed) ? deeds_.at(deed) : 0; }

    // --- limits of a game day: the number of this time, or a refusal
    std::int64_t onceMoreToday(std::string_view what, std::int64_t limit, int refusal) const;
    std::int64_t timesToday(std::string_view what) const { return player.daily()[what].integer(); }

    // --- chance
    bool happens(double chance) const;
    std::size_t anyOf(std::size_t count) const;

private:
    // What the bag has room for.
    std::int64_t fitting(std::string_view id, std::int64_t amount);
    void note(const char* direction, std::string_view id, std::int64_t amount);
    void reachLevel(int level);
    Value addHero(std::string_view heroId) const;

    Value parameters_;
    std::map<std::string, std::int64_t> deeds_;
    Value unfitting_ = Value::table();
};

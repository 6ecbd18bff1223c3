#pragma once
// Events of limited time: which are held now, and what a player has done in them.
//
// The table "calendar" of the game data lists them. Most come round: `from` is their first day in a round of 28 days,
// which is the same for everybody. Events for newcomers say `newcomer` instead, a day counted from the player's first.
// `days` is how long they last, `claimDays` for how long rewards can be claimed after that. With `always` they never
// end. What players share in an event, its ranking and its last winners, stands in EventRankings.h.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "server/Call.h"

struct Event {
    std::string key;
    // Of this time that it is held.
    std::string uid;
    // Of the calendar.
    Value row;
    std::int64_t open = 0, end = 0, claimEnd = 0;

    bool isHeld(std::int64_t now) const { return now < end; }
    Value awardRow(std::string_view row) const { return this->row["config"]["awards"][row]; }
};

// Those that are held, and those whose rewards can still be claimed.
std::vector<Event> eventsOf(const Call& call);
std::optional<Event> findEvent(const Call& call, std::string_view key);
// Of those that are the same for everybody.
std::optional<Event> townEvent(const Tables& tables, const std::string& key, std::int64_t now);
// The one that the request names by the uid at this place of its parameters; of any kind when no key is given. Refuses
// one that is over.
Event askedEvent(const Call& call, std::string_view key = {}, std::size_t place = 0);
// For requests that name none.
Event heldEvent(const Call& call, std::string_view key);
// What the player has done in it, and what was claimed. Begins as an empty table.
Value progressIn(const Call& call, const Event& event);

// The welfare of a player's first days: today's row of "noviceWelfare", absent without one.
Value welfareOf(const Call& call);

// Diamonds were bought for money. No family follows that by itself.
void countRecharge(const Call& call, std::int64_t diamonds);
void countDailyRecharge(const Call& call, std::int64_t diamonds);

// --- how an event is told

struct EventKind {
    // Its name in replies, and in the calendar.
    std::string_view key;
    // Adds what the player has reached and claimed. `pointer` 1 makes the event's red point.
    void (*tell)(const Call& call, const Event& event, Value told) = nullptr;
    // Rewards that wait to be claimed. They make the red point, too.
    std::int64_t (*countReady)(const Call& call, const Event& event) = nullptr;
};
// Each family of events lists its own.
std::vector<EventKind> milestoneEvents();
std::vector<EventKind> dailyRecharge();
std::vector<EventKind> eventShops();
std::vector<EventKind> rankedEvents();
std::vector<EventKind> luckyWheels();
std::vector<EventKind> drawnEvents();
std::vector<EventKind> sales();
std::vector<EventKind> invitationEvents();

// Into the reply, where more can be added to it.
Value tellEvent(Call& call, const Event& event);
// Of events with more rewards to be claimed than the client knows of, so that it marks them at once.
void tellNewRewards(Call& call);
// Answers the question for an event. A reply that tells of none closes its page.
template <const char* key>
void askEvent(Call& call) {
    if (const std::optional<Event> event = findEvent(call, key)) tellEvent(call, *event);
}
// The table behind a key, made when it is missing.
Value inside(Value table, std::string_view key);
// Prizes to draw from, {"0": {itemId, number, luckValue, isNews}}, in any order: so many (`count`) of the `things` in
// each group of the calendar's `fields`. `luck` and `isNews` are the same for all of a group.
Value layOutPrizes(const Call& call, const Event& event);
// Gives {id: amount}, and makes of it the list that players are shown.
Value awardAll(Call& call, const Value& items);

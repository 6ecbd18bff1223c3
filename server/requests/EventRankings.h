#pragma once
// What players share in an event: a ranking of who does the most while it is held, and the last winners.
//
// In the calendar `places` lists the prizes, {start, end, items}, and `keenest` is what the busiest of the residents
// adds to his score each day. From the event's end to that of its claim days everybody listed takes the prize of his
// place; what nobody has taken by then comes by mail.

#include <string_view>
#include <vector>

#include "server/requests/Events.h"

inline constexpr std::int64_t placesInRanking = 50;

// Does nothing when the event is not held.
void addScore(const Call& call, std::string_view key, std::int64_t points);
// Equals stand in the order of their VIP levels. Once an event is over, nobody's place changes: prizes are being taken.
void followVipLevel(const Call& call);
std::vector<Ranked> rankingOf(const Call& call, const Event& event);
// The asker's; place 0 when he is not among those that are told.
Ranked standingIn(const Call& call, const Event& event);
// The prizes as clients know them: {"0": {start, end, items {"0": {itemId, number}}}}.
Value prizesOf(const Event& event);
bool hasTakenPrize(const Call& call, const Event& event);
bool canTakePrize(const Call& call, const Event& event);
// The list that players are shown. Refuses when there is nothing to take, or not yet.
Value takePrize(Call& call, const Event& event);

// --- the last who had luck, the newest first: {"0": {name, gainawards}}
// Gives what a resident has just won.
using LetWin = Value (*)(const Call& call, const Event& event);
Value winnersOf(const Call& call, const Event& event, LetWin letWin);
void noteWinner(const Call& call, const Event& event, const Value& gained);

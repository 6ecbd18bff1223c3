// Two events in which players draw for diamonds: the mountain that gives back more than a dig costs, and six cards of
// which each is as likely as the others.

#include <algorithm>

#include "app/data/EventRules.h"
#include "server/requests/EventRankings.h"
#include "server/requests/Families.h"

namespace {

// --- the diamond mountain

constexpr char mountain[] = "diamondMountain";

// Rows are numbered from 1, so a player without digs gets row "1". Past the last row the result is
// absent, which `dig` takes as the end of the mountain.
Value nextDig(const Call& call, const Event& event) {
    return event.awardRow(std::to_string(progressIn(call, event)["digs"].integer() + 1));
}

// Any whole amount between both ends is as likely as the others.
std::int64_t drawDiamonds(const Call& call, const Value& dig) {
    const auto least = static_cast<std::int64_t>(foundByDig(dig, "min"));
    const auto most = static_cast<std::int64_t>(foundByDig(dig, "max"));
    // Both ends belong to the range, hence the 1: from 10 to 12 there are three amounts, and a
    // draw of 0 to 2 is added to 10.
    return least + static_cast<std::int64_t>(call.anyOf(static_cast<std::size_t>(most - least + 1)));
}

void tellMountain(const Call& call, const Event& event, Value told) {
    told.set("times", progressIn(call, event)["digs"].integer());
    // The first dig is worth a look.
    told.set("pointer", progressIn(call, event).has("digs") ? 0 : 1);
}

// The row is read before the count goes up, since cost and find both belong to the dig now being
// made. Payment comes before the draw, so a dig that cannot be paid finds nothing.
void dig(Call& call) {
    const Event event = askedEvent(call, mountain);
    const Value next = nextDig(call, event);
    require(next.present(), goodsBought);
    call.pay("diamond", next["cost"].integer());
    const std::int64_t found = drawDiamonds(call, next);
    Value progress = progressIn(call, event);
    progress.set("digs", progress["digs"].integer() + 1);
    const Value gained = call.award("diamond", found);
    // Puts the find at the head of the list that `getDiggers` shows to everyone.
    noteWinner(call, event, Value::table({{"amount", found}}));
    tellEvent(call, event).set("gainawards", gained);
}

// Invents a find for someone of the town; `winnersOf` calls it for each name it adds. Any row may
// come up, so residents seem to be at different depths of the mountain.
Value letResidentDig(const Call& call, const Event& event) {
    const std::vector<Value> digs = event.row["config"]["awards"].rows();
    return Value::table({{"amount", drawDiamonds(call, digs[call.anyOf(digs.size())])}});
}

void getDiggers(Call& call) {
    const std::optional<Event> event = findEvent(call, mountain);
    if (!event) return;
    const Value winners = winnersOf(call, *event, letResidentDig);
    inside(inside(call.info, "activity"), mountain).set("awardsList", winners);
}

// --- the cards

constexpr char cardFlip[] = "reversalCard";

// Starts a round: new prizes by place, none of them drawn, and the price back at its beginning.
// The free draws of the day are counted elsewhere and do not come back with it.
void layOutCards(const Call& call, const Event& event) {
    Value progress = progressIn(call, event), laidOut = Value::table();
    for (const auto& [place, prize] : layOutPrizes(call, event).entries())
        laidOut.set(place, Value::table({{"itemId", prize["itemId"]}, {"amount", prize["number"]}}));
    progress.set("cards", laidOut);
    progress.set("drawn", Value::table());
    // What a draw costs follows from how many cards lie open.
    progress.set("draws", 0);
}

// Free draws are counted by day under the event's `uid`, apart from the `draws` of the round.
bool isNextFree(const Call& call, const Event& event) {
    return call.timesToday(event.uid) < event.row["config"]["freeAmount"].integer();
}

void tellCards(const Call& call, const Event& event, Value told) {
    const Value progress = progressIn(call, event);
    // The first look lays out the cards. They are stored, so later looks show the same ones.
    if (!progress.has("cards")) layOutCards(call, event);
    told.set("times", progress["draws"]);
    // The number of free draws already used today, not of those left.
    told.set("freeTimes", call.timesToday(event.uid));
    told.set("record", progress["drawn"]);
    told.set("flop", progress["cards"]);
}

// An empty table takes the tree away.
void getCards(Call& call) {
    if (const std::optional<Event> event = findEvent(call, cardFlip)) return (void)tellEvent(call, *event);
    inside(inside(call.info, "activity"), cardFlip);
}

// Free draws go first, and they raise `draws` as well. With one free draw a day, the first card is
// free and the second costs row "1" of the prices; row "0" applies when the day's free draw was
// used in an earlier round.
void payForCard(Call& call, const Event& event) {
    Value progress = progressIn(call, event);
    const std::int64_t draws = progress["draws"].integer();
    if (isNextFree(call, event)) {
        call.player.daily().set(event.uid, call.timesToday(event.uid) + 1);
    } else {
        const Value price = event.row["config"]["cardPrice"][std::to_string(draws)];
        call.pay(price["type"].text(), price["price"].integer());
    }
    progress.set("draws", draws + 1);
}

// Picks among the places still covered, so a card cannot come twice in a round. The client has no
// say in the place and learns it from the event told at the end.
void drawCard(Call& call) {
    const Event event = heldEvent(call, cardFlip);
    const Value progress = progressIn(call, event);
    std::vector<std::string> covered;
    for (const auto& [place, prize] : progress["cards"].entries())
        if (!progress["drawn"].has(place)) covered.push_back(place);
    // Also refuses a player whose cards were never laid out, before anything is paid.
    require(!covered.empty(), goodsBought);
    payForCard(call, event);
    const std::string place = covered[call.anyOf(covered.size())];
    // `drawn` is keyed by place and not by item, as two places may hold the same prize.
    progress["drawn"].set(place, 1);
    const Value prize = progress["cards"][place];
    call.gain(prize["itemId"].text(), prize["amount"].integer());
    tellEvent(call, event);
}

// Free once all six are drawn.
void layOutNewCards(Call& call) {
    const Event event = heldEvent(call, cardFlip);
    const Value progress = progressIn(call, event), price = event.row["config"]["refresh"];
    // Fewer drawn than laid out means that covered cards are given up, and that costs the refresh
    // price.
    if (progress["drawn"].size() < progress["cards"].size()) call.pay(price["type"].text(), price["price"].integer());
    layOutCards(call, event);
    tellEvent(call, event);
}

}  // namespace

std::vector<EventKind> drawnEvents() { return {{mountain, tellMountain}, {cardFlip, tellCards}}; }

// `getCards` serves both the request and the telling of state, so an event that is not found
// clears the client's cards in either case.
Family eventDraws() {
    return {.requests = {{request::ACTIVITY_DIAMONDMON_GET_MAININFO, askEvent<mountain>},
                         {request::ACTIVITY_DIAMONDMON_GET_AWARDS, dig},
                         {request::ACTIVITY_DIAMONDMON_REFRESH_LIST, getDiggers},
                         {request::ACTIVITY_REVERSALCARD_GETMAININFO, getCards},
                         {request::ACTIVITY_REVERSALCARD, drawCard},
                         {request::ACTIVITY_REVERSALCARD_REFRESH, layOutNewCards}},
            .tellState = getCards};
}

// Daily and one-off missions. What players do is counted where they do it (`Call::did`); here it is compared with
// what the missions ask for, and paid.

#include <algorithm>
#include <cstdio>

#include "server/WallClock.h"
#include "server/requests/Families.h"

namespace {

// Keeps today's counts and claims in the player's daily record, and one-off claims in his
// "missions" part. Claims for meals, sweep tickets and month cards have their own rules; other
// daily missions compare a count with their row, while one-off missions are measured afresh from
// the player's level, heroes and stages. After a request, tellChanges first adds what was done to
// the counts, then rebuilds both maps and compares them with those it sent last.
constexpr const char* sweepTicket = "stuff_012";
// Its row follows from the VIP level.
constexpr const char* guildMission = "mission_worship";

// --- every day

Value todays(const Call& call, const char* what) {
    Value daily = call.player.daily();
    // The table is created on first use and stays in the daily record, so callers can write
    // through the value they get back.
    if (!daily.has(what)) daily.set(what, Value::table());
    return daily[what];
}
Value counts(const Call& call) { return todays(call, "missions"); }
Value claims(const Call& call) { return todays(call, "claimedMissions"); }

// The guild mission has one row for each VIP level, so at level 3 it is read from row "3"; the
// others are found by their own name.
Value rowOf(const Call& call, const std::string& mission) {
    if (mission == guildMission) return call.tables["missionDaily_unionReward"][std::to_string(call.player.vipLevel())];
    return call.tables["missionDaily_else"][mission];
}

// An unknown mission has an empty row and is not offered, which claimDaily relies on to refuse
// invented names. A row without a feature to open is offered to everybody.
bool isOffered(const Call& call, const std::string& mission, const Value& row) {
    const std::string feature = row["opens"].text();
    return row && !claims(call).has(mission) && (feature.empty() || call.player.hasOpened(feature));
}

// Seconds since midnight: "12:30:00" gives (12 * 60 + 30) * 60 = 45000. Parts missing from the
// text stay 0.
int secondOf(const Value& timeOfDay) {
    int hour = 0, minute = 0, second = 0;
    std::sscanf(timeOfDay.text().c_str(), "%d:%d:%d", &hour, &minute, &second);
    return (hour * 60 + minute) * 60 + second;
}

// The month card that pays now: they run one after the other.
std::string runningCard(const Call& call) {
    std::string first;
    const Value cards = call.player.part("monthCards");
    for (const auto& [key, card] : cards.entries()) {
        if (call.tables.endOfMonthCard(card) <= call.tables.gameDay(call.now)) continue;
        // The card that ends first is the one running now, since later ones were lined up behind
        // it.
        if (first.empty() || card["endTime"].integer() < cards[first]["endTime"].integer()) first = key;
    }
    return first;
}

Value cardsOf(const Call& call) {
    Value told = Value::table();
    for (const auto& [key, card] : call.player.part("monthCards").entries()) {
        if (call.tables.endOfMonthCard(card) <= call.tables.gameDay(call.now)) continue;
        // Changed in a copy, because the player's own card has to keep its stored end; the client
        // is told the beginning of the end day instead.
        Value record = card.copy();
        record.set("endTime", call.tables.beginningOf(call.tables.endOfMonthCard(card)));
        record.set("config", call.tables["cashShop_items"][key]);
        told.set(key, record);
    }
    return told;
}

Value dailyMissions(const Call& call) {
    Value meals = Value::table();
    for (const auto& [meal, row] : call.tables["missionDaily_energy"].entries())
        meals.set(meal, claims(call).has(meal) ? 1 : 0);
    const Value tickets = call.player.part("missions")["sweep"];
    // The tickets are copied because tellChanges keeps this map for its next comparison. If it
    // shared the player's table, new tickets would show up in the kept map too and the change
    // would go unnoticed.
    Value told = Value::table({{"mission_energy", meals},
                               {"mission_sweep", tickets ? tickets.copy() : Value("")},
                               {"mission_monthcard", cardsOf(call)}});
    const auto offer = [&](const std::string& mission) {
        if (isOffered(call, mission, rowOf(call, mission)))
            told.set(mission, Value::table({{"progress", counts(call)[mission].integer()}}));
    };
    for (const auto& [mission, row] : call.tables["missionDaily_else"].entries()) offer(mission);
    offer(guildMission);
    return told;
}

// Refuses and marks in one step. Callers use it before they hand anything out, and what they put
// into the name decides how often a reward can be had in a day.
void claimOnceToday(const Call& call, const std::string& reward) {
    require(!claims(call).has(reward), nothingToClaim);
    claims(call).set(reward, 1);
}

void eat(Call& call) {
    // Only stamina above the ceiling refuses the meal, so eating may carry the player beyond it.
    require(call.player.amount("strength") <= staminaCeiling, staminaFull);
    const int now = wallClock(call.now).second;
    for (const auto& [meal, row] : call.tables["missionDaily_energy"].entries()) {
        // Both ends of the mealtime belong to it. The first meal that is open and not yet eaten is
        // paid, and one request never pays two.
        if (claims(call).has(meal) || now < secondOf(row["beginTime"]) || now > secondOf(row["endTime"])) continue;
        claims(call).set(meal, 1);
        return call.gain(row["reward"]);
    }
    throw Refused{nothingToClaim};
}

// One claim a day for each VIP level: who rises gets the tickets of the new level too.
void takeTickets(Call& call) {
    const std::string level = std::to_string(call.player.vipLevel());
    require(call.player.vipLevel() > 0, levelTooLow);
    Value missions = call.player.part("missions");
    if (!missions.has("sweep")) missions.set("sweep", Value::table());
    claimOnceToday(call, "mission_sweep" + level);
    missions["sweep"].set(level, Value::table({{"lastTime", call.now}}));
    call.gain(sweepTicket, call.player.vip("sweepNum"));
}

void takeCardDiamonds(Call& call) {
    const std::string key = runningCard(call);
    require(!key.empty(), nothingToClaim);
    Value card = call.player.part("monthCards")[key];
    // The key of the card is part of the claim, so each card has its own mark for the day.
    claimOnceToday(call, "mission_monthcard" + key);
    card.set("lastTime", call.now);
    call.gain("diamond", call.tables.row("cashShop_items", key)["dayAward"].integer());
}

void claimDaily(Call& call) {
    const std::string mission = call.text(0);
    if (mission == "mission_energy") return eat(call);
    if (mission == "mission_sweep") return takeTickets(call);
    if (mission == "mission_monthcard") return takeCardDiamonds(call);
    const Value row = rowOf(call, mission);
    require(isOffered(call, mission, row), nothingToClaim);
    // The count may run past the goal and is not used up by the claim; the mark made next is what
    // prevents a second reward.
    require(counts(call)[mission].integer() >= row["progress"].integer(), nothingToClaim);
    claimOnceToday(call, mission);
    call.gain(row["reward"]);
}

// --- once

Value claimedForGood(const Call& call) {
    Value missions = call.player.part("missions");
    if (!missions.has("claimed")) missions.set("claimed", Value::table());
    return missions["claimed"];
}

// Any kind other than level or heroes asks for a stage: 1 once the player has a record of the one
// named in "goto", else 0.
std::int64_t progressOf(const Call& call, const Value& row) {
    const std::string kind = row["progress"]["of"].text();
    if (kind == "level") return call.player.level();
    if (kind == "heroes") return static_cast<std::int64_t>(call.player.heros().size());
    return call.player.part("stages").has(row["goto"].text()) ? 1 : 0;
}

// What is fulfilled, and the next goal of each kind.
Value onceMissions(const Call& call) {
    Value told = Value::table(), pursued = Value::table();
    for (const auto& [mission, row] : call.tables["missionConfig_once"].entries()) {
        if (claimedForGood(call).has(mission)) continue;
        const std::int64_t progress = progressOf(call, row);
        if (progress < row["progress"]["end"].integer()) {
            const std::string kind = row["progress"]["of"].text();
            // Relies on the order of the table. With level goals 10, 20 and 30 in that order and a
            // player at level 12, 10 is told as fulfilled and 20 as the next, while 30 is left
            // out.
            if (pursued.has(kind)) continue;
            pursued.set(kind, true);
        }
        told.set(mission, Value::table({{"progress", progress}}));
    }
    return told;
}

void claimOnce(Call& call) {
    const std::string mission = call.text(0);
    const Value row = call.tables.row("missionConfig_once", mission);
    // Once claimed, a mission is refused for good; the level or heroes that fulfilled it are not
    // spent.
    require(!claimedForGood(call).has(mission), nothingToClaim);
    require(progressOf(call, row) >= row["progress"]["end"].integer(), nothingToClaim);
    claimedForGood(call).set(mission, 1);
    call.gain(row["reward"]);
}

// --- telling

// Both maps replace those that the client has, so they are sent whole, and only when something in them is new.
void tellChanges(Call& call) {
    // The deeds have to be added before the maps are built below, or the client would hear of them
    // one request late. A deed counts for the mission named "mission_" and the deed.
    for (const auto& [deed, times] : call.deeds()) {
        const std::string mission = "mission_" + deed;
        counts(call).set(mission, counts(call)[mission].integer() + times);
    }
    Value missions = call.player.part("missions");
    for (const auto& [key, now] :
         {std::pair("missionDaily", dailyMissions(call)), {"missionOnce", onceMissions(call)}}) {
        // The map sent last is kept with the player, so an unchanged one costs nothing; the first
        // time there is none, and both are sent.
        if (missions[key] == now) continue;
        missions.set(key, now);
        call.info.set(key, now);
    }
}

// Sends both maps without comparing, and leaves the kept ones as they are.
void tellAll(Call& call) {
    call.info.set("missionDaily", dailyMissions(call));
    call.info.set("missionOnce", onceMissions(call));
}

}  // namespace

Family missions() {
    return {.requests = {{request::GET_DAILY_AWARD, claimDaily}, {request::GET_ONCE_AWARD, claimOnce}},
            .tellState = tellAll,
            .follow = tellChanges};
}

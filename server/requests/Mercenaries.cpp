// The camp of a guild, where members lend each other heroes. `lent` of a member holds {hero id: {slot, since, rate
// (gold an hour), earned (from who hired him)}}; how strong the heroes are stands on the lender's card.

#include "server/requests/Mercenaries.h"

#include <algorithm>

#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Residents.h"

namespace {

constexpr std::int64_t shortestStay = 30 * 60, longestPaidStay = 7 * secondsADay;

// Gold an hour by level: a hero of level 30 earns 600 and, by hireCost below, costs 3000 to hire.
constexpr std::int64_t hourlyPay(int level) { return 20 * level; }
std::int64_t hireCost(const Value& hero) { return 100 * hero["level"].integer(); }

std::int64_t payForStay(const Value& terms, std::int64_t now) {
    // Time beyond seven days earns nothing more, and a start that lies in the future counts as
    // none.
    const std::int64_t stay = std::clamp<std::int64_t>(now - terms["since"].integer(), 0, longestPaidStay);
    // Multiplied before it is divided, so parts of an hour count: 90 minutes at 600 an hour are
    // 5400 * 600 / 3600 = 900. Fractions of a coin are dropped.
    return stay * terms["rate"].integer() / 3600;
}

// --- who is for hire

// The strongest, the weakest and the one between them lend two each.
bool lends(const std::vector<std::string>& residents, const std::string& id) {
    // Of five residents, those at places 0, 2 and 4 lend. The list must not be empty, as its first
    // and last are read.
    return id == residents.front() || id == residents[residents.size() / 2] || id == residents.back();
}

// The heroes one member offers: for players those on their card, for residents up to two of their
// arena team.
std::vector<Value> lentBy(Game& game, const std::vector<std::string>& residents, const std::string& member) {
    if (!isResident(game, Value(member))) return game.documents.look("card", member)["lent"].rows();
    if (!lends(residents, member)) return {};
    std::vector<Value> team = defendersOf(game, member, "arena").rows();
    // The smaller of both sizes, because resize would otherwise pad a team of one with an empty
    // hero.
    team.resize(std::min<std::size_t>(team.size(), 2));
    return team;
}

void tellPool(Call& call) {
    const std::string guild = guildOf(call);
    const std::vector<std::string> residents = residentsOf(call.game, guild);
    Value pool = Value::table();
    for (const std::string& member : membersOf(call.game, guild)) {
        const std::vector<Value> heroes = lentBy(call.game, residents, member);
        if (heroes.empty()) continue;
        const Value person = personOf(call.game, member);
        Value entry = Value::table({{"id", person["id"]}, {"name", person["name"]}});
        for (const Value& hero : heroes) {
            // The price is added to a copy, for the hero belongs to the lender's card or team.
            Value offered = hero.copy();
            offered.set("employCost", hireCost(hero));
            entry.set(hero["heroId"].text(), offered);
        }
        pool.set(member, entry);
    }
    call.info.set("allEmploy", pool);
}

// Looks the offer up afresh instead of relying on the list the client saw earlier. No guild, a
// lender from another guild and a hero no longer offered are all refused alike.
Value lentHero(Call& call, const std::string& lender, const std::string& heroId) {
    const std::string guild = guildOf(call);
    require(!guild.empty() && guildOf(call.game, lender) == guild, mercenaryGone);
    const std::vector<Value> heroes = lentBy(call.game, residentsOf(call.game, guild), lender);
    const auto hero = std::ranges::find_if(heroes, [&](const Value& one) { return one["heroId"].sameId(heroId); });
    require(hero != heroes.end(), mercenaryGone);
    return *hero;
}

void getPool(Call& call) {
    tellPool(call);
    // Whom the player has hired today, by mode; an empty table stands for nobody.
    const Value hired = call.player.daily()["hired"];
    call.info.set("employ", hired ? hired : Value::table());
}

void getDetail(Call& call) {
    const Value owner = personOf(call.game, call.text(0));
    call.info.set("heroDetail", lentHero(call, call.text(0), call.text(1)));
    for (const char* field : {"headIcon", "headFrame", "level", "name"}) call.info.set(field, owner[field]);
}

// --- the player's own

Value ownLent(Call& call) {
    Value member = ownGuild(call)["members"][call.player.id()];
    if (!member["lent"]) member.set("lent", Value::table());
    return member["lent"];
}

// Joins two records: the terms from the guild and the hero from the player's card. An entry whose
// hero is not on the card is left out.
void tellCamp(Call& call) {
    const Value card = call.game.documents.look("card", call.player.id());
    Value camp = Value::table();
    for (const auto& [id, terms] : ownLent(call).entries()) {
        const std::vector<Value> heroes = card["lent"].rows();
        const auto hero = std::ranges::find_if(heroes, [&](const Value& one) { return one["heroId"].sameId(id); });
        if (hero == heroes.end()) continue;
        // Keyed by slot, which is also what callBack is asked with. The rewards are hire money so
        // far plus pay for the stay up to now.
        camp.set(terms["slot"].text(),
                 Value::table({{"heroInfo", *hero},
                               {"rewards", terms["earned"].integer() + payForStay(terms, call.now)},
                               {"lastTime", terms["since"]}}));
    }
    call.info.set("condottiere", camp);
    tellPool(call);
}

// The lowest number not taken: with 0 and 2 in use it is 1. Since sendToCamp first checks that
// fewer heroes are lent than there are slots, the result stays below that number.
std::int64_t freeSlot(const Value& lent) {
    std::vector<std::int64_t> taken;
    for (const auto& [id, terms] : lent.entries()) taken.push_back(terms["slot"].integer());
    std::int64_t slot = 0;
    while (std::ranges::find(taken, slot) != taken.end()) ++slot;
    return slot;
}

void sendToCamp(Call& call) {
    const Value hero = call.ownHero(0);
    Value lent = ownLent(call);
    const std::int64_t slots = call.player.vip("mercenary");
    require(!lent.has(hero["heroId"].text()), unknownThing);
    require(static_cast<std::int64_t>(lent.size()) < slots, campFull);
    lent.set(hero["heroId"].text(), Value::table({{"slot", freeSlot(lent)},
                                                  {"since", call.now},
                                                  {"rate", hourlyPay(call.player.heroLevel(hero))},
                                                  {"earned", 0}}));
    // The card has to be renewed before the camp is told, because tellCamp and the pool take the
    // lent heroes from it.
    renewCard(call);
    tellCamp(call);
}

void callBack(Call& call) {
    Value lent = ownLent(call);
    const std::int64_t slot = call.parameter(0).integer();
    const auto all = lent.entries();
    const auto found = std::ranges::find_if(all, [&](const auto& one) { return one.second["slot"].integer() == slot; });
    require(found != all.end(), unknownThing);
    const Value terms = found->second;
    require(secondsSince(terms, "since", call.now) >= shortestStay, stayTooShort);
    const std::int64_t stay = payForStay(terms, call.now), earned = terms["earned"].integer();
    // Both sums are gained as one amount, though the reply lists them apart.
    if (stay + earned > 0) call.gain("gold", stay + earned);
    call.info.set("stayReward", Value::table({{"gold", stay}}));
    call.info.set("employReward", Value::table({{"gold", earned}}));
    lent.erase(found->first);
    renewCard(call);
    tellCamp(call);
}

}  // namespace

// Hires the hero that the parameter at `place` names, for one mode of play, and returns it as the
// lender offers it. A parameter without a hero means nobody is wanted: nothing is paid and the
// result is empty.
Value hire(Call& call, std::size_t place, std::string_view mode) {
    const Value wanted = call.parameter(place);
    if (!wanted["heroId"]) return {};
    const std::string lender = Call::asText(wanted["playerId"]), heroId = Call::asText(wanted["heroId"]);
    require(lender != call.player.id(), unknownThing);
    const Value hero = lentHero(call, lender, heroId);
    require(hero["level"].integer() <= call.player.level(), heroTooStrong);
    Value daily = call.player.daily();
    // Goes through the hires of all modes, so one lender can be hired from once a day, whichever
    // hero or mode it is.
    for (const auto& [part, hired] : daily["hired"].entries()) require(!hired.has(lender), hiredToday);
    call.pay("gold", hireCost(hero));

    // Each level of the table must exist before the next can be set in it.
    if (!daily["hired"]) daily.set("hired", Value::table());
    if (!daily["hired"][mode]) daily["hired"].set(mode, Value::table());
    daily["hired"][mode].set(lender, heroId);
    // The whole price goes to the lender, who gets it with the pay when the hero leaves the camp.
    // Residents have no such terms to add it to.
    if (!isResident(call.game, Value(lender))) {
        Value terms = ownGuild(call)["members"][lender]["lent"][heroId];
        terms.set("earned", terms["earned"].integer() + hireCost(hero));
    }
    return hero;
}

// What all of a member's lent heroes have brought in by now, reckoned as in callBack but without
// asking for a shortest stay. The terms are left as they are, so a caller who pays this out has to
// end them as well.
std::int64_t payForLentHeroes(const Value& member, std::int64_t now) {
    std::int64_t pay = 0;
    for (const auto& [id, terms] : member["lent"].entries()) pay += terms["earned"].integer() + payForStay(terms, now);
    return pay;
}

Family mercenaries() {
    return {.requests = {{request::GUILD_GET_EMPLOY_DATA, tellCamp},
                         {request::GUILD_GET_ALL_EMPLOY, getPool},
                         {request::GUILD_EMPLOY_DETAIL, getDetail},
                         {request::GUILD_SEND_EMPLOY, sendToCamp},
                         {request::GUILD_BACK_TEAM, callBack}}};
}

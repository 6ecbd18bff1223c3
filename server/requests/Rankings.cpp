// The lists by which players are compared, and how places have changed since yesterday.

#include "server/Cards.h"
#include "server/Ladder.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/PeakCoins.h"

namespace {

void tellArenaRanking(Call& call) { tellRanking(call, "arena"); }
void tellPeakRanking(Call& call) { tellRanking(call, "peak"); }
void tellPower(Call& call) { tellRanking(call, "power", "heroFP"); }
void tellTopFive(Call& call) { tellRanking(call, "topFive", "heroFP"); }
void tellPeakPower(Call& call) { tellRanking(call, "peakPower", "heroFP"); }
void tellStars(Call& call) { tellRanking(call, "stars", "heroStar"); }

// A request handler takes nothing but the call, so the week is a template argument: 0 for the
// current list, 1 for the one before.
template <int weeksAgo>
void tellCoins(Call& call) {
    tellRanking(call, coinRanking(call.game, call.now, weeksAgo), "goldPeak");
}

// --- guilds

Value guildCard(Game& game, std::string_view id) {
    const Value guild = game.documents.look("guild", id);
    Value card = Value::table({{"memberCount", guild["members"].size()}});
    for (const char* field : {"id", "name", "icon", "notice"}) card.set(field, guild[field]);
    // The guild's record gives no name here; it is looked up from the president's own card, so a
    // new name shows at once.
    card.set("presidentId", personOf(game, presidentOf(game, id))["name"]);
    return card;
}

// Members gather and spend activity all day; the list is brought up to date for whoever looks. Of equals the larger
// guild stands first.
void rankGuilds(Game& game) {
    // Guilds that are gone must be taken out separately, since the loop below only sets those that
    // still exist.
    for (const Ranked& one : game.rankings.all("guilds"))
        if (!game.documents.look("guild", one.id)) game.rankings.remove("guilds", one.id);
    for (const std::string& id : guildsOf(game)) {
        const Value guild = game.documents.look("guild", id);
        // Activity is the score and the number of members decides between equals: 500 with 20
        // members stands before 500 with 12.
        game.rankings.set("guilds", id, guild["activeValue"].integer(),
                          static_cast<std::int64_t>(guild["members"].size()));
    }
}

void tellGuilds(Call& call) {
    // Must come before the list is told, or the asker would see the activity of the last refresh.
    rankGuilds(call.game);
    tellRanking(call, "guilds", "activeValue", guildCard, guildOf(call));
}

// --- who somebody is

// `defensive` {"0"..: hero}
void tellArenaDetail(Call& call) {
    const std::string id = call.text(0);
    const std::int64_t place = call.game.rankings.place("arena", id);
    // A place of 0 means that the id is not in the list; such a request is refused before anything
    // is told.
    require(place > 0, unknownThing);
    call.info = showRival(call.game, arenaLadder, id);
    // Despite its name this is the current place here, unlike in tellPeakDetail.
    call.info.set("lastRank", place);
    call.info.set("defensive", defendersOf(call.game, id, "arena"));
}

// The place of the last morning; `defensive` {"0".."2": {"0"..: hero}}.
void tellPeakDetail(Call& call) {
    const std::string id = call.text(0);
    const Ranked one = call.game.rankings.find("peak", id);
    require(one.place > 0, unknownThing);
    call.info = showRival(call.game, peakLadder, id);
    // Somebody who came in after the last morning has no place from yesterday and is shown with
    // the current one. Yesterday 7 and now 4 gives 7; yesterday 0 and now 4 gives 4.
    call.info.set("lastRank", one.yesterday > 0 ? one.yesterday : one.place);
    Value teams = Value::table();
    // Each of the three waves has a defending team of its own, found under "peak.0" to "peak.2".
    for (const char* wave : {"0", "1", "2"}) teams.set(wave, defendersOf(call.game, id, std::string("peak.") + wave));
    call.info.set("defensive", teams);
}

// The guild list is otherwise refreshed only when somebody looks, so it is brought up to date
// first; the places kept for comparison then include the activity of the whole day.
void keepPlaces(Game& game, std::int64_t) {
    rankGuilds(game);
    game.rankings.keepPlaces();
}

}  // namespace

Family rankings() {
    return {.requests = {{request::RANKING_LIST_GET_ARENA_RANKING, tellArenaRanking},
                         {request::RANKING_LIST_GET_PEAK_RANKING, tellPeakRanking},
                         {request::RANKING_GOLDPEAK, tellCoins<0>},
                         {request::RANKING_GOLDPEAK_LAST, tellCoins<1>},
                         {request::RANKING_HEROFP, tellPower},
                         {request::RANKING_TOPFIVE, tellTopFive},
                         {request::RANKING_PEAK_HEROFP, tellPeakPower},
                         {request::RANKING_HEROSTAR, tellStars},
                         {request::RANKING_GUILD, tellGuilds},
                         {request::RANKING_LIST_GET_ARENA_DETAIL, tellArenaDetail},
                         {request::RANKING_LIST_GET_PEAK_DETAIL, tellPeakDetail}},
            // Families.cpp settles these before the arenas fight: a place lost in the morning was held yesterday.
            .due = {{newDay, endCoinDay}, {newDay, keepPlaces}}};
}

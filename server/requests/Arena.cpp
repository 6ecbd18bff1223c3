// The arena: five heroes against the five that somebody has left to defend his place. See server/Ladder.h for what it
// has in common with the peak arena.

#include "server/requests/Arena.h"

#include <algorithm>
#include <map>

#include "app/battle/StageType.h"
#include "server/Cards.h"
#include "server/Fights.h"
#include "server/Ladder.h"
#include "server/requests/Families.h"
#include "server/requests/Mail.h"
#include "server/requests/Residents.h"
#include "server/requests/Town.h"

namespace {

// From this place on the whole town hears of it.
constexpr std::int64_t famous = 50;

// --- what players are told

Value opponent(Game& game, const std::string& id) {
    Value told = showRival(game, arenaLadder, id);
    told.set("defensive", defendersOf(game, id, "arena"));
    return told;
}

// Keys count from "1" in the order of the rivals: size() is read before the entry is added.
Value opponents(Call& call, const std::vector<std::string>& rivals) {
    Value told = Value::table();
    for (const std::string& id : rivals) told.set(std::to_string(told.size() + 1), opponent(call.game, id));
    return told;
}

// Clients add no gained coins up.
void tellGainedCoins(Call& call) {
    if (call.info["gain"].has("goldPVP")) tellArena(call);
}

// Runs before the arena or its rivals are told. The place held at the first visit is kept as the
// best so far, from which noteBestPlace() measures; later visits leave it alone.
void enter(Call& call) {
    enterLadder(call, arenaLadder);
    Value profile = call.player.profile();
    if (profile["headFramePVP"]) return;
    profile.set("headFramePVP", call.game.rankings.place("arena", call.player.id()));
    call.tellProfile({"headFramePVP"});
}

void getArena(Call& call) {
    enter(call);
    tellArena(call);
}

void getRivals(Call& call) {
    enter(call);
    for (const auto& [place, rival] : opponents(call, offerRivals(call, arenaLadder)).entries())
        call.info.set(place, rival);
}

void getRivalDetail(Call& call) {
    const std::string id = call.text(0);
    // Place 0 means not listed, so ids outside the arena are refused.
    require(call.game.rankings.place("arena", id) > 0, unknownThing);
    call.info = opponent(call.game, id);
}

void rankings(Call&) {}

// --- fights

void chooseDefence(Call& call) {
    const std::vector<Value> team = ownTeam(call, 0);
    require(!team.empty(), badLineUp);
    chooseDefenders(call, "arena", team);
    call.info.set("defensive", idsOf(lineUpOf(call.tables, team)));
}

// For each place that the player has never reached before.
std::int64_t rewardFor(const Call& call, std::int64_t best, std::int64_t place) {
    std::int64_t diamonds = 0;
    for (const Value& row : call.tables["pvp_rewardOnce"].rows()) {
        // Cuts each row's span to the places from the new one up to just before the old best. From
        // 100 to 40, a row for 1 to 50 with 2 diamonds covers 40 to 50, which is 11 places, so 22
        // diamonds. A row outside gives a count below 1, which becomes 0.
        const std::int64_t from = std::max(place, row["min"].integer()), to = std::min(best - 1, row["max"].integer());
        diamonds += std::max<std::int64_t>(0, to - from + 1) * row["diamond"].integer();
    }
    return diamonds;
}

// Must run after the fight is settled, since it reads the new place from the rankings, and before
// tellArena(), which takes the reward from call.info["arena"] into the state it puts there.
void noteBestPlace(Call& call) {
    Value profile = call.player.profile();
    const std::int64_t place = call.game.rankings.place("arena", call.player.id());
    const std::int64_t best = profile["headFramePVP"].integer();
    if (place >= best) return;
    // `best` still holds the old place, which rewardFor() needs below.
    profile.set("headFramePVP", place);
    call.tellProfile({"headFramePVP"});
    const std::int64_t diamonds = rewardFor(call, best, place);
    sendMail(call.game, call.player.id(), "arenaBest", Value::table({{"diamond", diamonds}}), call.now);
    tellMails(call);
    call.info.set("arena", Value::table({{"reward", diamonds}}));
    if (place <= famous) announce(call, "pk", {place});
}

// What the heroes of a team of this level learn by a fight: a fiftieth of what the level takes.
std::int64_t experienceOf(const Call& call) {
    // Whole division: 120 gives 1 + 2 = 3, and anything from 0 to 49 still gives 1.
    return 1 + call.tables["heroExp_exp"][std::to_string(call.player.level())]["exp"].integer() / 50;
}

// The fight is decided here and sent as a playback. A Refused from any step also takes back what
// the steps before it changed, such as the challenge taken.
void fight(Call& call) {
    const std::vector<Value> team = ownTeam(call, 0);
    require(!team.empty(), badLineUp);
    const std::string own = call.player.id(), rival = rivalAt(call, arenaLadder, call.parameter(1));
    takeChallenge(call, arenaLadder);

    const Value left = fighter(call.game, own, "heros", lineUpOf(call.tables, team));
    const Value right = fighter(call.game, rival, "defensive", defendersOf(call.game, rival, "arena"));
    const Value decided = decide(call.game, left, right, STAGE_TYPE_ARENA);
    const bool isWon = decided["result"].integer() > 0;
    // The fight is kept as a list of one, which playAgain() reads with front().
    settleFight(call.game, arenaLadder, {own, rival, isWon, keepFight(call.game, call.now, {decided})}, call.now);
    call.did("arena");
    if (isWon) call.did("arenaWon");

    call.info.set("playback", decided);
    call.info.set("addExp", experienceOf(call));
    for (const Value& hero : team) call.raiseHero(hero, static_cast<double>(experienceOf(call)));
    noteBestPlace(call);
    // Comes before tellArena(), which lists the player's rivals, so that the offer made after the
    // fight is the one told.
    offerRivals(call, arenaLadder);
    tellArena(call);
}

void getFights(Call& call) {
    Value told = Value::table();
    // Here keys count from "0", unlike those of opponents().
    for (const Value& one : fightsOf(call.game, arenaLadder, call.player.id()))
        told.set(std::to_string(told.size()), one);
    call.info.set("battleLog", told);
    noteRead(call.game, arenaLadder, call.player.id());
}

void playAgain(Call& call) {
    const Value fight = keptFight(call.game, call.text(0)).front();
    // A fight of another stage is answered like one that is gone.
    require(fight["stageType"].sameId(STAGE_TYPE_ARENA), fightForgotten);
    for (const char* field : {"left", "right", "seed", "result"}) call.info.set(field, fight[field]);
}

// --- what is for sale

void tellChallenges(Call& call) {
    // Puts the fields at the top of the reply, while tellArena() nests the same ones under
    // "arena".
    challengesOf(call, arenaLadder).eachEntry([&](std::string_view field, const Value& value) {
        call.info.set(field, value);
    });
}

void clearWait(Call& call) {
    endWait(call, arenaLadder);
    tellChallenges(call);
}

void buyFights(Call& call) {
    buyTicket(call, arenaLadder);
    tellChallenges(call);
}

// --- what happens by itself

void letResidentsFight(Game& game, std::int64_t now) {
    for (const auto& [challenger, player] : challengersToday(game, arenaLadder)) {
        // Both sides line up as their defenders, since no request brings a team for the
        // challenger.
        const Value decided =
            decide(game, fighter(game, challenger, "heros", defendersOf(game, challenger, "arena")),
                   fighter(game, player, "defensive", defendersOf(game, player, "arena")), STAGE_TYPE_ARENA);
        settleFight(game, arenaLadder,
                    {challenger, player, decided["result"].integer() > 0, keepFight(game, now, {decided})}, now);
    }
}

// For the better of the places that a player has in both arenas.
void payPlaces(Game& game, std::int64_t now) {
    std::map<std::string, std::int64_t> places;
    for (const char* list : {"arena", "peak"}) {
        for (const Ranked& one : game.rankings.all(list)) {
            if (isResident(game, one.id)) continue;
            // emplace() leaves an existing entry alone: with place 12 in the arena and 5 in the
            // peak list, `best` goes from 12 to 5, and the player gets one mail, not two.
            std::int64_t& best = places.emplace(one.id, one.place).first->second;
            best = std::min(best, one.place);
        }
    }
    const std::vector<Value> rows = game.tables["pvp_rewardDaily"].rows();
    for (const auto& [id, place] : places) {
        const auto row = std::ranges::find_if(rows, [place = place](const Value& one) {
            return one["min"].integer() <= place && place <= one["max"].integer();
        });
        // A place outside all rows gets no mail.
        if (row != rows.end()) sendMail(game, id, "arena", (*row)["reward"], now);
    }
}

}  // namespace

// Builds the state anew and replaces call.info["arena"], so whatever must survive there, such as
// the reward, has to be copied over. A player without a place is told the coins alone.
void tellArena(Call& call) {
    Game& game = call.game;
    const std::string own = call.player.id();
    // They do take off what the same reply says was paid.
    const std::int64_t coins = call.player.amount("goldPVP") + call.info["pay"]["goldPVP"].integer();
    Value state = Value::table({{"goldPVP", coins}});
    if (const std::int64_t place = game.rankings.place("arena", own)) {
        state.set("currentRank", place);
        state.set("highestRank", call.player.profile()["headFramePVP"]);
        // Of a new best place, while the client has yet to hear of it.
        state.set("reward", call.info["arena"]["reward"]);
        state.set("defensive", idsOf(defendersOf(game, own, "arena")));
        state.set("battleTemp", opponents(call, rivalsOf(call, arenaLadder)));
        // 1 while there are attacks to read about, the condition that tellAttacks() goes by too.
        state.set("isRead", wasAttacked(game, arenaLadder, own) ? 1 : 0);
        challengesOf(call, arenaLadder).eachEntry([&](std::string_view field, const Value& value) {
            state.set(field, value);
        });
    }
    call.info.set("arena", state);
}

void tellAttacks(Call& call) {
    if (wasAttacked(call.game, arenaLadder, call.player.id())) tellArena(call);
}

// Ties the handlers to their request codes. What is `due` runs without a player's request, so its
// functions get the game and the time instead of a Call.
Family arena() {
    return {.requests = {{request::ARENA_GET_ARENA, getArena},
                         {request::ARENA_GET_ARENA_RANK, rankings},
                         {request::ARENA_GET_ENEMY, getRivals},
                         {request::ARENA_GETENEMYDETAIL, getRivalDetail},
                         {request::ARENA_ADJUST_DEFENSIVE, chooseDefence},
                         {request::ARENA_BATTLE_ARENA_NEW, fight},
                         {request::ARENA_GET_PLAY_BACK, getFights},
                         {request::ARENA_PLAY_BACK, playAgain},
                         {request::ARENA_RESET_BATTLE_CD, clearWait},
                         {request::ARENA_RESET_BATTLE_TIMES, buyFights}},
            .tellState = tellArena,
            .follow = tellGainedCoins,
            .due = {{newDay, forgetFights}, {newDay, letResidentsFight}, {21, payPlaces}}};
}

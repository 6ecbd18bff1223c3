// The peak arena: three line-ups against the three that somebody has left to defend his place, one after the other;
// whoever wins two fights has won. See server/Ladder.h for what it has in common with the arena, PeakCoins.h for what a
// place earns.

#include "server/requests/PeakArena.h"

#include <algorithm>
#include <array>

#include "app/battle/FightPower.h"
#include "app/battle/StageType.h"
#include "server/Cards.h"
#include "server/Fights.h"
#include "server/Ladder.h"
#include "server/requests/Families.h"
#include "server/requests/PeakCoins.h"

namespace {

// Runs matches between stored line-ups, both for players and for the residents who attack at the
// start of a day. A player's fight checks his teams and his rival, takes a challenge, plays the
// waves, settles the result on the ladder and only then tells him his new standing. Defenders lie
// in the player's "defenders" part under one key for each wave, and entering the arena fills them
// if they are missing. Answers are collected in one "peakarena" table, to which the functions here
// add field by field.
constexpr std::size_t waves = 3, toWin = 2, largestTeam = 5;
using Teams = std::array<std::vector<Value>, waves>;
// As others see them.
using LineUps = std::array<Value, waves>;

// The key of a wave's defenders: the second wave, number 1, is kept under "peak.1".
std::string placeOf(std::size_t wave) { return "peak." + std::to_string(wave); }

LineUps defendersOf(Game& game, const std::string& id) {
    LineUps teams;
    for (std::size_t wave = 0; wave < waves; ++wave) teams[wave] = defendersOf(game, id, placeOf(wave));
    return teams;
}

// {"0".."2": what is shown of each}
template <class Show>
Value each(const LineUps& teams, Show show) {
    Value told = Value::table();
    // The size before each insertion serves as the next key, so the teams are numbered from "0" in
    // their order.
    for (const Value& team : teams) told.set(std::to_string(told.size()), show(team));
    return told;
}

// The request names three line-ups; no hero stands in two of them.
Teams ownTeams(const Call& call, std::size_t place) {
    const std::vector<Value> named = call.parameter(place).rows();
    require(named.size() == waves, badLineUp);
    Teams teams;
    Value all = Value::list();
    for (std::size_t wave = 0; wave < waves; ++wave) {
        teams[wave] = ownHeroes(call, named[wave]);
        // Each wave needs at least one hero, so a player cannot give up a fight by leaving its
        // team empty.
        require(!teams[wave].empty(), badLineUp);
        for (const Value& hero : teams[wave]) {
            // Compares with the heroes of earlier waves and of this one, and has to come before
            // the hero is added, or he would be found to repeat himself.
            require(std::ranges::none_of(all.rows(), [&](const Value& id) { return id.sameId(hero["heroId"]); }),
                    badLineUp);
            all.append(hero["heroId"]);
        }
    }
    return teams;
}

void setDefenders(Call& call, const Teams& teams) {
    for (std::size_t wave = 0; wave < waves; ++wave) chooseDefenders(call, placeOf(wave), teams[wave]);
}

// Three teams of equal strength, until the player chooses others.
void chooseFirstDefenders(Call& call) {
    // The teams are written together, so the first one's key tells whether the player has any.
    // Without this check his own choice would be replaced each time he enters.
    if (call.player.part("defenders").has(placeOf(0))) return;
    std::vector<Value> heroes;
    for (const auto& [id, hero] : call.player.heros().entries()) heroes.push_back(hero);
    // The strongest come first, and heroes of equal power keep their order.
    std::ranges::stable_sort(heroes, std::greater(),
                             [&](const Value& hero) { return ed::getHeroFP(*call.tables.fights, hero); });
    Teams teams;
    // Dealt out in turn, at most 15 of them: with seven heroes the first team gets the 1st, 4th
    // and 7th, the second the 2nd and 5th, the third the 3rd and 6th. With fewer than three heroes
    // the last teams stay empty.
    for (std::size_t i = 0; i < std::min(heroes.size(), waves * largestTeam); ++i)
        teams[i % waves].push_back(heroes[i]);
    setDefenders(call, teams);
}

// --- what players are told

void tell(Call& call, std::string_view field, const Value& value) {
    // The table is created by the first field told and shared by the later ones; telling a field
    // again replaces it.
    if (!call.info.has("peakarena")) call.info.set("peakarena", Value::table());
    call.info["peakarena"].set(field, value);
}

void tellChallenges(Call& call) {
    challengesOf(call, peakLadder).eachEntry([&](std::string_view field, const Value& value) {
        tell(call, field, value);
    });
}

void tellDefenders(Call& call) { tell(call, "defensive", each(defendersOf(call.game, call.player.id()), idsOf)); }

void tellReward(Call& call) {
    const std::int64_t coins = gatherCoins(call.game, call.player.id(), call.now);
    // The coins were gathered up to this moment just before, so nothing is left to report as not
    // settled.
    tell(call, "reward", Value::table({{"settled", coins}, {"notSettled", Value::table({{"amount", 0}})}}));
}

void tellPeakArena(Call& call) {
    const std::string own = call.player.id();
    tell(call, "goldPeak", call.player.amount("goldPeak"));
    const std::int64_t place = call.game.rankings.place("peak", own);
    // Place 0 means that the player is not on the ladder, so he has neither challenges nor
    // defenders to be told of; his coins are told all the same.
    if (place == 0) return;
    tell(call, "currentRank", place);
    tell(call, "isRead", wasAttacked(call.game, peakLadder, own) ? 1 : 0);
    tellChallenges(call);
    tellDefenders(call);
    tellReward(call);
}

// Passes on only what a rival may see of each hero: who he is, his stars, rank and level.
Value rivalCard(const Value& lineUp) {
    Value cards = Value::table();
    for (const Value& hero : lineUp.rows()) {
        Value card = Value::table({{"id", hero["heroId"]}});
        for (const char* field : {"starLevel", "rankLevel", "level"}) card.set(field, hero[field]);
        cards.set(std::to_string(cards.size()), card);
    }
    return cards;
}

void enter(Call& call) {
    enterLadder(call, peakLadder);
    // Whoever has a place can be attacked, so the first defenders are chosen in the same request.
    chooseFirstDefenders(call);
}

void getArena(Call& call) {
    enter(call);
    tellPeakArena(call);
}

void getRivals(Call& call) {
    enter(call);
    Value rivals = Value::table();
    for (const std::string& id : offerRivals(call, peakLadder)) {
        Value rival = showRival(call.game, peakLadder, id);
        rival.set("defensive", each(defendersOf(call.game, id), rivalCard));
        rivals.set(std::to_string(rivals.size()), rival);
    }
    tell(call, "enemy", rivals);
    tell(call, "currentRank", call.game.rankings.place("peak", call.player.id()));
}

// --- defenders

void changeDefenders(Call& call) {
    enter(call);
    setDefenders(call, ownTeams(call, 0));
    tellDefenders(call);
}

void changeOrder(Call& call) {
    enter(call);
    const std::vector<Value> order = call.parameter(0).rows();
    const Value chosen = call.player.part("defenders").copy();
    std::array<bool, waves> isTaken{};
    require(order.size() == waves, badLineUp);
    Teams teams;
    for (std::size_t wave = 0; wave < waves; ++wave) {
        // Anything that is not a number becomes -1 and is refused with the numbers out of range.
        const std::int64_t from = order[wave].integer(-1);
        require(from >= 0 && from < static_cast<std::int64_t>(waves), badLineUp);
        // The exchange marks the team and returns whether it was marked before. Three different
        // numbers from 0 to 2 use each team exactly once, so no line-up is lost or doubled.
        require(!std::exchange(isTaken[static_cast<std::size_t>(from)], true), badLineUp);
        // The order [2, 0, 1] puts the former third team first. Heroes are looked up anew by their
        // ids, and one whom the player no longer has is left out.
        for (const Value& id : chosen[placeOf(static_cast<std::size_t>(from))].rows())
            if (const Value hero = call.player.heros()[id.text()]) teams[wave].push_back(hero);
    }
    // Written only after all teams are gathered; storing them one by one would overwrite a line-up
    // that is still to be moved.
    setDefenders(call, teams);
    tellDefenders(call);
}

// --- matches

struct Match {
    // One for each wave that was needed.
    std::vector<Value> fights;
    bool isWon = false;
};

Match play(Game& game, const std::string& attacker, const LineUps& left, const std::string& defender) {
    const LineUps right = defendersOf(game, defender);
    Match match;
    std::size_t won = 0, lost = 0;
    // Needs no bound on the wave: each fight counts for one side, so after three fights one of
    // them has two. Two wins in a row end the match without a third fight, while a win, a loss and
    // a win take all three.
    for (std::size_t wave = 0; won < toWin && lost < toWin; ++wave) {
        match.fights.push_back(decide(game, fighter(game, attacker, "heros", left[wave]),
                                      fighter(game, defender, "heros", right[wave]), STAGE_TYPE_PEAK));
        // Only a result above 0 counts for the attacker; a draw is lost to him.
        ++(match.fights.back()["result"].integer() > 0 ? won : lost);
    }
    match.isWon = won == toWin;
    return match;
}

void settle(Game& game, const std::string& attacker, const std::string& defender, const Match& match,
            std::int64_t now) {
    // Coins depend on the place held, so both players are paid up to now before the fight can
    // change their places. Afterwards the time already spent would be reckoned at the new place.
    for (const std::string& id : {attacker, defender}) gatherCoins(game, id, now);
    settleFight(game, peakLadder, {attacker, defender, match.isWon, keepFight(game, now, match.fights)}, now);
}

void fight(Call& call) {
    const Teams teams = ownTeams(call, 0);
    // The teams and the rival are settled before the challenge is taken, so a refused request does
    // not cost one.
    const std::string own = call.player.id(), rival = rivalAt(call, peakLadder, call.parameter(1));
    takeChallenge(call, peakLadder);

    LineUps left;
    for (std::size_t wave = 0; wave < waves; ++wave) left[wave] = lineUpOf(call.tables, teams[wave]);
    const Match match = play(call.game, own, left, rival);
    // Comes before the telling below, so that the place and coins in the answer are those after
    // the match.
    settle(call.game, own, rival, match, call.now);

    Value told = Value::table();
    for (const Value& one : match.fights)
        told.set(std::to_string(told.size()), Value::table({{"left", one["left"]["heros"]},
                                                            {"fightInfo", one["right"]["heros"]},
                                                            {"seed", one["seed"]},
                                                            {"result", one["result"]}}));
    tell(call, "battleInfo", told);
    tell(call, "finalResult", match.isWon ? 1 : -1);
    tellPeakArena(call);
}

void getFights(Call& call) {
    Value told = Value::table();
    for (const Value& one : fightsOf(call.game, peakLadder, call.player.id())) {
        // Fields are renamed for the client in a copy, so the kept entry retains its own names.
        Value entry = one.copy();
        for (const auto& [from, to] :
             {std::pair{"key", "playbackKey"}, {"rankChange", "rankChance"}, {"lastTime", "battleTime"}}) {
            entry.set(to, entry[from]);
            entry.erase(from);
        }
        told.set(std::to_string(told.size()), entry);
    }
    tell(call, "playback", told);
    noteRead(call.game, peakLadder, call.player.id());
}

// Clients take a result for the attacker's own when the player attacked, and for the defender's whoever else watches.
void playAgain(Call& call) {
    const std::vector<Value> fights = keptFight(call.game, call.text(0));
    // A fight of another kind is refused in the same way as one that is no longer kept.
    require(fights.front()["stageType"].sameId(STAGE_TYPE_PEAK), fightForgotten);
    // Read from the first fight, as the attacker is the same in all waves. For anybody else the
    // results are negated below: a 1 for the attacker is shown as -1.
    const bool isAttacker = fights.front()["left"]["id"].sameId(call.player.id());
    Value told = Value::table(), players = Value::table();
    for (const Value& one : fights)
        told.set(std::to_string(told.size()),
                 Value::table({{"left", one["left"]["heros"]},
                               {"right", one["right"]["heros"]},
                               {"seed", one["seed"]},
                               {"result", isAttacker ? one["result"].integer() : -one["result"].integer()}}));
    for (const char* side : {"left", "right"}) {
        // Copied before the heroes are taken out, since the kept fight still needs them for the
        // next time it is watched.
        players.set(side, fights.front()[side].copy());
        players[side].erase("heros");
    }
    tell(call, "playback", told);
    tell(call, "battlePlayer", players);
}

// --- coins, and what is for sale

void getReward(Call& call) {
    fetchCoins(call);
    tellReward(call);
}

void clearWait(Call& call) {
    endWait(call, peakLadder);
    tellChallenges(call);
}

void buyFights(Call& call) {
    buyTicket(call, peakLadder);
    tellChallenges(call);
}

// --- what happens by itself

void letResidentsFight(Game& game, std::int64_t now) {
    // The pairs are drawn up once, before the first fight moves anybody. Challengers attack with
    // the line-ups they left as defenders, and the match is settled like a player's own, coins
    // included.
    for (const auto& [challenger, player] : challengersToday(game, peakLadder))
        settle(game, challenger, player, play(game, challenger, defendersOf(game, challenger), player), now);
}

}  // namespace

void tellPeakAttacks(Call& call) {
    // Adds the whole state of the arena to an answer only when the player was attacked; otherwise
    // the answer stays as it is.
    if (wasAttacked(call.game, peakLadder, call.player.id())) tellPeakArena(call);
}

Family peakArena() {
    return {.requests = {{request::PEAK_GET_ARENA, getArena},
                         {request::PEAK_GET_ENEMY, getRivals},
                         {request::PEAK_CHANGE_DEFENSIVE, changeDefenders},
                         {request::PEAK_ADJUST, changeOrder},
                         {request::PEAK_BATTLE, fight},
                         {request::PEAK_GET_BATTLE_LOG, getFights},
                         {request::PEAK_PLAY_BACK, playAgain},
                         {request::PEAK_GET_REWARD, getReward},
                         {request::PEAK_RESET_BATTLE_CD, clearWait},
                         {request::PEAK_RESET_BATTLE_TIMES, buyFights}},
            .tellState = tellPeakArena,
            .due = {{newDay, letResidentsFight}}};
}

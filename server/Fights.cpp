/*
 * Plays out fights between two sides, and books what fights against the computer cost and bring. A
 * duel follows from its line-ups, seed and stage type, so decide returns these with a digest,
 * keepFight stores them, and keptFight plays them again and compares. Against the computer,
 * beginFight takes part of the stamina and leaves stage and loot in the player's "fight" part
 * under the mode; endFight accepts only that stage, removes the entry and pays out. Nothing is
 * committed here, so a refusal halfway relies on the caller's rollBack.
 */
#include "server/Fights.h"

#include <algorithm>

#include "app/battle/Duel.h"
#include "app/battle/FightTables.h"
#include "app/battle/Playout.h"
#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/EventBonuses.h"
#include "server/requests/Mercenaries.h"

namespace {

constexpr std::size_t largestTeam = 5;
constexpr std::int64_t daysKept = 14;

// The level is worked out now and the other fields are copied, so raising a hero later leaves
// line-ups already taken as they were.
Value snapshotOf(const Tables& tables, const Value& hero) {
    Value shown = Value::table({{"heroId", hero["heroId"]}, {"level", tables.fights->getHeroLevel(hero)}});
    for (const char* field : {"starLevel", "rankLevel", "skills", "equip"}) shown.set(field, hero[field].copy());
    return shown;
}

// Uses a new engine and nothing but its arguments, so the same input gives the same digest.
// keptFight relies on that.
Value play(const Tables& tables, const Value& left, const Value& right, const Value& seed, int stageType) {
    ed::Engine engine(tables.fights);
    const ed::Outcome outcome = playFight(engine, ed::duel(*tables.fights, left, right, seed, stageType));
    return Value::table({{"left", left},
                         {"right", right},
                         {"seed", seed},
                         {"stageType", stageType},
                         {"result", ed::hasLeftWon(engine) ? 1 : -1},
                         {"digest", outcome.digestText()}});
}

}  // namespace

std::vector<Value> ownTeam(const Call& call, std::size_t place) { return ownHeroes(call, call.parameter(place)); }

std::vector<Value> ownHeroes(const Call& call, const Value& ids) {
    std::vector<Value> team;
    for (const Value& id : ids.rows()) {
        const Value hero = call.player.heros()[id.text()];
        // The number 3 and the text "3" lead to the same hero, so records are compared rather than
        // ids.
        const bool twice = std::ranges::any_of(team, [&](const Value& other) { return other.sameRecord(hero); });
        require(hero && !twice, badLineUp);
        team.push_back(hero);
    }
    require(team.size() <= largestTeam, badLineUp);
    return team;
}

Value lineUpOf(const Tables& tables, const std::vector<Value>& heroes) {
    Value lineUp = Value::table();
    // The size is read before set adds the entry, so the keys run "0", "1", "2" in the order of
    // the team.
    for (const Value& hero : heroes) lineUp.set(std::to_string(lineUp.size()), snapshotOf(tables, hero));
    return lineUp;
}

Value idsOf(const Value& lineUp) {
    Value ids = Value::table();
    for (const Value& hero : lineUp.rows()) ids.set(std::to_string(ids.size()), hero["heroId"]);
    return ids;
}

// --- between players

Value fighter(Game& game, const std::string& id, const char* place, const Value& lineUp) {
    Value side = personOf(game, id);
    side.set(place, lineUp);
    return side;
}

Value decide(Game& game, const Value& left, const Value& right, int stageType) {
    return play(game.tables, left, right, ed::fairSeed(game.random()), stageType);
}

std::string keepFight(Game& game, std::int64_t now, const std::vector<Value>& fights) {
    int number = 1;
    // Made anew at each call from the present number, so the loop tries "1700000000-1", then
    // "1700000000-2". look also finds fights kept earlier in the same request, since open has put
    // them in memory.
    const auto key = [&] { return std::to_string(now) + "-" + std::to_string(number); };
    while (game.documents.look("fight", key())) ++number;
    game.documents.open("fight", key()).set("fights", Value::list(fights));
    return key();
}

std::vector<Value> keptFight(Game& game, std::string_view key) {
    const std::vector<Value> fights = game.documents.look("fight", key)["fights"].rows();
    require(!fights.empty(), fightForgotten);
    // One fight that comes out differently refuses the whole set.
    const bool isStillTrue = std::ranges::all_of(fights, [&](const Value& fight) {
        const int stageType = fight["stageType"].whole();
        return play(game.tables, fight["left"], fight["right"], fight["seed"], stageType)["digest"] == fight["digest"];
    });
    require(isStillTrue, rulesChanged);
    return fights;
}

void forgetFights(Game& game, std::int64_t now) {
    // Keys are compared as text, which agrees with time while the seconds have equally many
    // digits. With a limit of 1698790400, "1698790399-2" goes and "1698790400-1" stays. The next
    // commit deletes the cleared records.
    for (const std::string& key : game.documents.keysBefore("fight", std::to_string(now - daysKept * secondsADay)))
        game.documents.open("fight", key).clear();
}

// --- against the computer

std::int64_t staminaOf(const Value& row) { return row["pay"]["enter"].integer() + row["pay"]["win"].integer(); }

// Adds to what extraDrops gives. If that is one of an item, and the stage's own chance hits with
// timesDropped at 2, the count is 3; on a miss it stays 1.
Value drawLoot(const Call& call, const std::string& stageId, const Value& row) {
    Value loot = extraDrops(call, stageId);
    for (const auto& [id, chance] : row["drops"].entries())
        if (call.happens(chance.number())) loot.set(id, loot[id].integer() + timesDropped(call, stageId, id));
    return loot;
}

Value listed(const Value& amounts) {
    Value list = Value::table();
    for (const auto& [id, amount] : amounts.entries())
        list.set(std::to_string(list.size()), Value::table({{"itemId", id}, {"itemAmount", amount}}));
    return list;
}

void beginFight(Call& call, const char* mode, const std::string& stageId, const Value& row, const Value& loot,
                std::size_t mercenaryPlace) {
    // Both parts must be there although only the first is taken now. With 1 to enter and 5 to win,
    // the player needs 6 and pays 1.
    require(call.player.amount("strength") >= staminaOf(row), notEnoughStamina);
    call.pay("strength", row["pay"]["enter"].integer());
    if (const Value hired = hire(call, mercenaryPlace, mode)) call.info.set("hireHero", hired);
    // Replaces a fight of the same mode that was begun and not ended, loot included.
    call.player.part("fight").set(mode, Value::table({{"stage", stageId}, {"loot", loot}}));
}

bool endFight(Call& call, const char* mode, const std::string& stageId, const Value& row,
              const std::vector<Value>& team, bool isWon) {
    const Value fight = call.player.part("fight")[mode];
    require(fight["stage"].sameId(stageId), unknownThing);
    // Erased before anything is paid, and on defeat as well, so one beginning can be ended only
    // once.
    call.player.part("fight").erase(mode);
    if (!isWon) {
        for (const Value& hero : team) call.tellHero(hero);
        return false;
    }
    // Stamina may have been spent since the beginning. With 5 due and 3 left, 3 are asked for, and
    // the victory still brings everything below.
    call.pay("strength", std::min(row["pay"]["win"].integer(), call.player.amount("strength")));
    call.info.set("exp", staminaOf(row));
    const std::int64_t gold = goldOf(call, stageId, row);
    call.info.set("gold", gold);
    call.info.set("addExp", row["heroExp"]);
    call.info.set("loot", listed(fight["loot"]));
    call.gain("gold", gold);
    fight["isPromised"] ? call.gain(fight["loot"]) : call.find(fight["loot"]);
    call.gain("expAll", staminaOf(row));
    // Each hero gets the whole of heroExp; it is not divided among the team.
    for (const Value& hero : team) call.raiseHero(hero, row["heroExp"].number());
    return true;
}

void beginStage(Call& call, const char* mode, const std::string& stageId, const Value& row) {
    const Value loot = drawLoot(call, stageId, row);
    beginFight(call, mode, stageId, row, loot, 1);
    Value falling = Value::list();
    // {"7": 2, "9": 1} becomes ["7", "7", "9"], one entry for each piece that falls.
    for (const auto& [id, count] : loot.entries()) {
        for (std::int64_t i = 0; i < count.integer(); ++i) falling.append(id);
    }
    call.info.set("loot", falling);
}

bool endStage(Call& call, const char* mode, const Value& row) {
    return endFight(call, mode, call.text(1), row, ownTeam(call, 0), call.parameter(2).integer() > 0);
}

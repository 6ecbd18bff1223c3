// The prophecy pool shows another boss each day. Each difficulty pays more for its first victory; a victory uses up one
// of the day's challenges.

#include "server/Fights.h"
#include "server/requests/Families.h"

namespace {

constexpr const char* mode = "prophecy";

struct Boss {
    // In the rotation, from 1 on.
    std::int64_t place;
    std::string id;
};

Boss bossOfToday(const Call& call) {
    const Value rotation = call.tables["prophecyPool_sequence"];
    const std::int64_t place = call.tables.gameDay(call.now) % static_cast<std::int64_t>(rotation.size()) + 1;
    return {place, rotation[std::to_string(place)]["bossID"].text()};
}

// {difficulty: victories}
Value victoriesOver(const Call& call, const std::string& boss) { return call.player.part(mode)[boss]; }

void tellPool(Call& call) {
    const Boss boss = bossOfToday(call);
    Value victories = Value::table();
    for (const auto& [difficulty, row] : call.tables["prophecyPool_" + boss.id].entries())
        victories.set(difficulty, victoriesOver(call, boss.id)[difficulty].integer());
    call.info.set(mode,
                  Value::table({{"bossSeqIndex", boss.place}, {"times", call.timesToday(mode)}, {"data", victories}}));
}

// What the boss of the named place drops: for a first victory what was promised, later what chance gives.
Value lootOf(const Call& call, const std::string& boss, const std::string& difficulty, const Value& row) {
    if (victoriesOver(call, boss)[difficulty].integer() == 0) return row["lootFirstTime"].copy();
    return drawLoot(call, boss, Value::table({{"drops", call.tables["prophecyPool_" + boss + "_loot"][difficulty]}}));
}

void enter(Call& call) {
    const Boss boss = bossOfToday(call);
    require(call.player.hasOpened("prophecyPoo"), levelTooLow);
    require(call.count(0) == boss.place, bossLeft);
    const std::string difficulty = std::to_string(call.count(1));
    const Value row = call.tables.row("prophecyPool_" + boss.id, difficulty);
    require(call.player.level() >= row["enterLv"].integer(), levelTooLow);
    require(call.timesToday(mode) < call.tables["prophecyPool_Boss"][boss.id]["enterTime"].integer(), noChallengesLeft);
    require(!ownTeam(call, 2).empty() || call.parameter(3)["heroId"], badLineUp);

    const Value loot = lootOf(call, boss.id, difficulty, row);
    beginFight(call, mode, boss.id + "#" + difficulty, row, loot, 3);
    Value fight = call.player.part("fight")[mode];
    fight.set("day", call.tables.gameDay(call.now));
    if (victoriesOver(call, boss.id)[difficulty].integer() == 0) fight.set("isPromised", true);
    tellPool(call);
    call.info[mode].set("loot", loot);
}

void endBattle(Call& call) {
    const std::string boss = call.tables.row("prophecyPool_sequence", call.count(0))["bossID"].text();
    const std::string difficulty = std::to_string(call.count(1));
    const Value row = call.tables.row("prophecyPool_" + boss, difficulty);
    const std::int64_t day = call.player.part("fight")[mode]["day"].integer();
    const bool isWon = endFight(call, mode, boss + "#" + difficulty, row, ownTeam(call, 3), call.parameter(2).flag());
    call.did("pool");
    if (isWon) {
        Value bosses = call.player.part(mode);
        if (!bosses[boss]) bosses.set(boss, Value::table());
        bosses[boss].set(difficulty, bosses[boss][difficulty].integer() + 1);
        // A fight that began before the turn of the day takes no challenge of the new one.
        if (day == call.tables.gameDay(call.now)) call.player.daily().set(mode, call.timesToday(mode) + 1);
    }
    tellPool(call);
}

}  // namespace

Family prophecyPool() {
    return {.requests = {{request::PROPHECY_GETDATA, tellPool},
                         {request::PROPHECY_ENTER, enter},
                         {request::PROPHECY_BATTLE, endBattle}}};
}

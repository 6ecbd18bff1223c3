/*
 * Builds the fight between two players' line-ups and tells afterwards whether the left one has
 * won. For each side, duel() turns the sent records into fighters, then writes the mode into
 * extra_info and takes over the seed. Once the engine has run that fight, hasLeftWon() reads its
 * stars, or compares what is left of both sides.
 */
#include "app/battle/Duel.h"

#include "app/battle/Assists.h"

namespace ed {

namespace {

std::vector<Wave> wavesOf(const FightTables& tables, const Value& side, const HeroFightExtra& extra) {
    std::vector<HeroFightInfo> fighters;
    std::vector<std::string> lineUp;
    for (const Value& hero : duelistsOf(side)) {
        // A record may be older than the game.
        if (!tables.getHeroConfById(hero["heroId"].text())) continue;
        fighters.push_back(tables.getHeroFightInfo(hero, extra));
        lineUp.push_back(fighters.back().id);
    }
    // Assists need the ids of the whole side, so they are fixed only after the loop above has
    // gathered them.
    std::vector<Wave> waves = tables.fight({fighters}, {})[0];
    for (Wave& wave : waves)
        for (UnitFightInfo& unit : wave) fixAssistHeroFightInfo(tables, unit, lineUp);
    return waves;
}

struct Strength {
    int standing = 0;
    double damage = 0;

    // Compares in the order of the fields: 2 standing with 10 damage beat 1 standing with 900.
    auto operator<=>(const Strength&) const = default;
};

Strength strengthOf(const Engine& engine, int camp) {
    Strength strength;
    for (const Unit* unit : engine.unit_list) {
        if (unit->camp != camp) continue;
        strength.standing += unit->isAlive();
        strength.damage += unit->dmg_statistics;
    }
    return strength;
}

}  // namespace

std::vector<Value> duelistsOf(const Value& side) {
    for (const char* key : {"heros", "defensive"})
        if (const Value heroes = side[key]) return heroes.rows();
    return side.rows();
}

Fight duel(const FightTables& tables, const Value& left, const Value& right, const Value& seed, int stageType) {
    const bool isPeak = stageType == STAGE_TYPE_PEAK;
    const HeroFightExtra extra{.arena = !isPeak, .peakArena = isPeak};
    Fight fight;
    fight.fight_info = {wavesOf(tables, left, extra), wavesOf(tables, right, extra)};
    fight.extra_info = Value::table({{"waves", 1}, {"stageType", stageType}});
    if (isPeak) {
        fight.extra_info.set("peak", true);
    } else {
        fight.extra_info.set("stageId", "pvp");
        fight.extra_info.set("arena", true);
        fight.extra_info.set("pvpInfo", Value::table({{"pvpMode", "attack"}}));
    }
    fight.seed = seed;
    return fight;
}

bool hasLeftWon(const Engine& engine) {
    const int left = engine.player_index == 1 ? emCampPlayer : emCampEnemy;
    // Stars are signed from the player's view. With player_index 2 and -1 star the player on the
    // right has lost, both comparisons are false, and the left has won.
    if (engine.result_stars != 0) return (engine.result_stars > 0) == (left == emCampPlayer);
    // No stars means time ran out. A complete tie is no win for the left.
    return engine.peak_mode && strengthOf(engine, left) > strengthOf(engine, -left);
}

}  // namespace ed

#pragma once
// What all guilds know of each other in the raid: records `feats` / stage id {highest, first}, and / chapter id
// {fastest}.

#include "server/Call.h"

struct RaidFight {
    std::string player, guild;
    // {"0"..: {heroId, starLevel, rankLevel}}
    Value heroes;
    // The final boss counts twice.
    double damage = 0;
};

// Each player stands there once, with his best.
void keepDamage(Game& game, const std::string& stage, const RaidFight& fight);
void keepFirstVictory(Game& game, const std::string& stage, const RaidFight& fight, std::int64_t now);
void keepFastest(Game& game, const std::string& chapter, const std::string& guild, std::int64_t begin,
                 std::int64_t end);

void tellFeats(Call& call);

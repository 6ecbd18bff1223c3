/*
 * Turns table rows into fighters and into the health that a raid has to bring down. stageFighter
 * packs a stage row into a token for the tables to convert, and getTeamStageHeroHp reads the total
 * off the result. Boss health skips that path: it is worked out straight from the boss row, first
 * per life and then times the number of lives.
 */
#include "app/battle/StageFighters.h"

#include "app/battle/StageType.h"

namespace ed {

HeroFightInfo stageFighter(const FightTables& tables, const Value& stage, std::string_view heroId, bool isBoss,
                           std::string_view key) {
    NpcToken token;
    token.id = heroId;
    token.lv = stage["npcLv"].whole(1);
    token.rank = stage["npcRank"].whole(1);
    token.star = stage["npcStar"].whole(1);
    token.fix = Fix(stage["attper"][isBoss ? "boss" : "mob"]);
    token.boss = isBoss ? BOSS_TYPE_STAGE : 0;
    token.key = key;
    return tables.convertNpcAttr(token);
}

double getTeamStageHeroHp(const FightTables& tables, std::string_view stageId, std::string_view wave,
                          std::string_view enemy) {
    const Value stage = tables["raid_stage"][stageId];
    const std::string heroId = stage["npc"][wave][enemy].text();
    const std::optional<UnitFightInfo> unit =
        tables.fightInfo(stageFighter(tables, stage, heroId, enemy == "boss", enemy));
    return unit ? unit->fightingAttributes().totalhp : 0;
}

double getTeamBossPerLife(const FightTables& tables, std::string_view bossId) {
    const Value boss = tables["raid_bossconfig"][bossId];
    if (!boss) return 0;
    // Growth counts from level 1: a str of 100 that grows by 10 is 140 at level 5.
    const double strength = boss["attr"]["str"].number() + (boss["lv"].number(1) - 1) * boss["grow"]["str"].number();
    return strength * 18 + boss["attr"]["hp"].number();
}

double getFinalBossHp(const FightTables& tables, std::string_view bossId) {
    return getTeamBossPerLife(tables, bossId) * tables["raid_bossconfig"][bossId]["lifenum"].number(10);
}

}  // namespace ed

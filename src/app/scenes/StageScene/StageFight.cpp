/*
 * Turns a line-up and a stage's enemies into the data a fight starts from. makeFightAgainst builds
 * both sides, adjusts the combinations and draws the seed; makeStageFight calls it first and then
 * adds the stage's own entries to the same extra_info.
 */
#include "app/scenes/StageScene/StageFight.h"

#include "app/battle/Battle.h"
#include "app/battle/FightTables.h"
#include "app/battle/Random.h"
#include "app/data/BattleData.h"
#include "app/data/Stages.h"
#include "app/util/RandomManager.h"

namespace {

constexpr int waves = 3;

std::vector<ed::HeroFightInfo> fightersOf(const StageLineUp& lineUp, HeroFightExtra mode) {
    std::vector<ed::HeroFightInfo> fighters;
    for (const std::string& id : lineUp.heroes)
        fighters.push_back(getHeroFightInfo(heroData->getHeroByHeroId(id), mode));
    // Switched on only after the own heroes are done; mode is a copy, so the caller's stays as it
    // was.
    mode.hire = true;
    if (lineUp.hired) fighters.push_back(getHeroFightInfo(lineUp.hired, mode));
    return fighters;
}

Value listOf(const HeroIds& ids) {
    Value list = Value::list();
    for (const std::string& id : ids) list.append(id);
    return list;
}

}  // namespace

ed::Fight makeFightAgainst(const StageEnemies& enemies, const StageLineUp& lineUp, const HeroFightExtra& mode) {
    ed::Fight fight;
    fight.fight_info = fightTables().fight({fightersOf(lineUp, mode)}, enemies.waves);
    // Index 1 is the enemies' side, index 0 the line-up's.
    fight.battle_info[1] = enemies.starts;
    // A hired hero has no companions, and nobody has it for one.
    for (ed::Wave& wave : fight.fight_info[0])
        for (ed::UnitFightInfo& unit : wave) fixAssistHeroFightInfo(unit, lineUp.heroes);
    // Holds the own heroes only; makeStageFight passes the hired one on as "hireInfo".
    fight.extra_info.set("herolist", listOf(lineUp.heroes));
    fight.seed = ed::fairSeed(randomBetween(1, 1000));
    return fight;
}

ed::Fight makeStageFight(const StageLineUp& lineUp, const StageEnemies& enemies, std::string_view stageId,
                         int stageType) {
    ed::Fight fight = makeFightAgainst(enemies, lineUp);
    Value& extra = fight.extra_info;
    extra.set("waves", waves);
    extra.set("stageId", stageId);
    extra.set("stageType", stageType);
    extra.set("param", Value::table({{"stageId", stageId}, {"hireInfo", lineUp.hired}}));
    Value backgrounds = Value::list(), buffs = Value::list();
    // Waves count from 1 here, so the list holds the backgrounds of waves 1, 2 and 3 in this
    // order.
    for (int wave = 1; wave <= waves; ++wave) backgrounds.append(getStageBattleBg(stageId, wave));
    // An id of a single character, such as "0", counts as no buff, and the list stays empty.
    if (const std::string buff = getStageConfByStageId(stageId)["enemyBuffID"].text(); buff.size() > 1)
        buffs.append(Value::table({{"buff_id", buff}, {"camp", ed::emCampEnemy}}));
    extra.set("battleBg", backgrounds);
    extra.set("buff", buffs);
    return fight;
}

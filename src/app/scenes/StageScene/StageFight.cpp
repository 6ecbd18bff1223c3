#include "app/scenes/StageScene/StageFight.h"

#include "app/data/BattleData.h"
#include "app/data/Stages.h"
#include "app/util/RandomManager.h"

namespace {

constexpr int waves = 3;

std::vector<ed::HeroFightInfo> fightersOf(const StageLineUp& lineUp) {
    std::vector<ed::HeroFightInfo> fighters;
    for (const std::string& id : lineUp.heroes) fighters.push_back(getHeroFightInfo(heroData->getHeroByHeroId(id)));
    if (lineUp.hired) fighters.push_back(getHeroFightInfo(lineUp.hired, {.hire = true}));
    return fighters;
}

Value listOf(const HeroIds& ids) {
    Value list = Value::list();
    for (const std::string& id : ids) list.append(id);
    return list;
}

}  // namespace

ed::Fight makeStageFight(const StageLineUp& lineUp, const StageEnemies& enemies, std::string_view stageId,
                         int stageType) {
    const Value stage = getStageConfByStageId(stageId);
    ed::Fight fight;
    fight.fight_info = fightTables().fight({fightersOf(lineUp)}, enemies.waves);
    fight.battle_info[1] = enemies.starts;
    // A hired hero has no companions, and nobody has it for one.
    for (ed::Wave& wave : fight.fight_info[0])
        for (ed::UnitFightInfo& unit : wave) fixAssistHeroFightInfo(unit, lineUp.heroes);

    Value backgrounds = Value::list(), buffs = Value::list();
    for (int wave = 1; wave <= waves; ++wave) backgrounds.append(getStageBattleBg(stageId, wave));
    if (const std::string buff = stage["enemyBuffID"].text(); buff.size() > 1)
        buffs.append(Value::table({{"buff_id", buff}, {"camp", ed::emCampEnemy}}));
    fight.extra_info = Value::table({{"waves", waves},
                                     {"stageId", stageId},
                                     {"stageType", stageType},
                                     {"herolist", listOf(lineUp.heroes)},
                                     {"param", Value::table({{"stageId", stageId}, {"hireInfo", lineUp.hired}})},
                                     {"battleBg", backgrounds},
                                     {"buff", buffs}});
    fight.seed = randomBetween(1, 1000);
    return fight;
}

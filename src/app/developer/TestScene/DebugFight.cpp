/*
 * Leads from a choice of heroes to a running debug fight through a chain of windows. The hero
 * picker hands its heroes to the stage selector, whose choice goes to fight(); that builds both
 * sides and opens the editor on the first enemy. Only when the editor is confirmed is the random
 * generator seeded and the fight entered.
 */
#include "app/developer/TestScene/DebugFight.h"

#include "app/battle/Battle.h"
#include "app/data/BattleData.h"
#include "app/data/StageNpc.h"
#include "app/developer/TestScene/StageMonsterAttEditor.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/StageScene/HeroSelectLayer.h"
#include "app/ui/GameCommon.h"
#include "app/util/AudioFile.h"
#include "app/util/RandomManager.h"

namespace developer {

namespace {

// Waves are counted from 1, so wave 1 reads index 0. Wave 0 or a negative one wraps to a huge
// index in the unsigned subtraction, and the range check turns it into an empty list like a wave
// past the end.
std::vector<ed::HeroFightInfo> enemiesOf(const StageMonsters& monsters) {
    const auto waves = stageNpc(monsters.stageId, Value::table()).waves;
    const auto place = static_cast<std::size_t>(monsters.waveId) - 1;
    if (place >= waves.size()) return {};
    std::vector<ed::HeroFightInfo> enemies = waves[place];
    // An empty id keeps the whole wave. Otherwise each enemy with that id stays, which may be
    // none.
    if (!monsters.monsterId.empty())
        std::erase_if(enemies, [&](const ed::HeroFightInfo& enemy) { return enemy.id != monsters.monsterId; });
    return enemies;
}

Value startBuffs(const StageMonsters& monsters) {
    Value buffs = Value::list();
    // A buff that was left out adds no entry, so the list holds zero to two.
    const auto add = [&](std::optional<int> buff, int camp) {
        if (buff) buffs.append(Value::table({{"buff_id", *buff}, {"camp", camp}}));
    };
    add(monsters.heroBuff, ed::emCampPlayer);
    add(monsters.monsterBuff, ed::emCampEnemy);
    return buffs;
}

}  // namespace

void testFight() {
    // Static because the callbacks use them after this function has returned.
    static Weak<HeroSelectLayer> picker;
    static Weak<StageMonsterSelector> selector;
    picker = openWindow<HeroSelectLayer>("FORMAT_STAGE", HeroSelectLimits{}, [](const HeroIds& heroes, const Value&) {
        picker->remove();
        selector = showWindow(std::make_shared<StageMonsterSelector>([heroes](const StageMonsters& chosen) {
            // On failure the selector stays open for another choice.
            if (!fight("pve", heroes, chosen)) return (void)co::showTipText("没有这样的敌人!");
            selector->remove();
        }));
    });
}

bool fight(std::string_view mode, const HeroIds& heroes, const StageMonsters& monsters) {
    std::vector<ed::HeroFightInfo> own;
    for (const std::string& id : heroes) own.push_back(getHeroFightInfo(id));
    const auto fight = std::make_shared<ed::Fight>();
    fight->fight_info = fightTables().fight({own}, {mode == "pvp" ? own : enemiesOf(monsters)});
    if (fight->fight_info[1].empty()) return false;
    fight->extra_info = Value::table({{"waves", 1}, {"debug", true}, {"buff", startBuffs(monsters)}});
    // The editor keeps a reference into this record. The callback's shared pointer keeps the
    // record alive until confirmation, when it is moved into the fight.
    showWindow(std::make_shared<StageMonsterAttEditor>(fight->fight_info[1][0][0], [fight] {
        battleEngine.random.srand(ed::fairSeed(randomBetween(1, 1000)));
        playEffect(AudioFileTable::battle_begin);
        enterFight(std::move(*fight));
    }));
    return true;
}

}  // namespace developer

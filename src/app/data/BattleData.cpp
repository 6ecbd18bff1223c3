/*
 * Prepares heroes for the fight calculations and tells which battle speeds a player may use. A
 * hero's record, or a hero imagined at its maximum, becomes a HeroFightInfo, from which the fight
 * tables work out the attributes. The speed functions share one configuration table and rely on
 * its rows going from slow to fast.
 */
#include "app/data/BattleData.h"

#include "app/battle/StageType.h"
#include "app/data/EquipData.h"
#include "app/data/PlayerData.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"

ed::HeroFightInfo getHeroFightInfo(const Value& hero, const HeroFightExtra& extra) {
    return fightTables().getHeroFightInfo(heroRecord(hero), extra);
}

// Needs no record of the player's: takes all equipment of the rank at its highest enchantment and
// the unlocked skills at the highest level that `level` allows.
ed::HeroFightInfo getHeroFightInfoMax(std::string_view heroId, int level, int rankLevel, int star) {
    ed::HeroFightInfo info;
    info.id = heroId;
    info.level = level;
    info.rank = rankLevel;
    info.star = star;
    for (const std::string& equip : getAllEquip(heroId, rankLevel))
        info.equips.push_back({equip, getMaxEnchantLevel(getEquipRank(equip).value_or(0))});
    const Value skills = getSkillsByHeroId(heroId);
    // Slots count from 0 in the skill list but from 1 for getMaxSkillLevel.
    for (int slot = 0; slot < heroData->skillUnlock(rankLevel); ++slot)
        info.skills.push_back({skills.at(static_cast<std::size_t>(slot)).text(), getMaxSkillLevel(level, slot + 1)});
    return info;
}

PanelAttributes getPanelAttributes(const ed::HeroFightInfo& hero) {
    const ed::FightTables& tables = fightTables();
    const auto panel = [&](const ed::HeroFightInfo& shown) {
        ed::Attributes attributes = tables.culcHeroAttr(shown);
        ed::fixAttr(getHeroTypeById(hero.id), attributes);
        return attributes;
    };
    // Works on a copy, since the whole hero is still needed for the second set of attributes.
    ed::HeroFightInfo bare = hero;
    bare.equips.clear();
    bare.skills.clear();
    return {panel(bare), panel(hero)};
}

double getMaxHeroHp(const Value& hero) { return hero ? getPanelAttributes(getHeroFightInfo(hero)).full.totalhp : 0; }

void fixAssistHeroFightInfo(ed::UnitFightInfo& unit, const std::vector<std::string>& lineUp) {
    ed::fixAssistHeroFightInfo(fightTables(), unit, lineUp);
}

// --- battle speeds

namespace {

// Limits are inclusive: `lv` 20 is met at level 20.
bool isOpen(const Value& speed) {
    const Value unlock = speed["unlock"];
    return unlock["lv"].number() <= playerData->getLevel() && unlock["vip"].number() <= playerData->getVipLevel();
}

}  // namespace

double getBaseBattleSpeed() { return 1; }

double getMaxSpeedLevel() {
    const std::vector<Value> speeds = config("accelerate_accelerate").rows();
    // From the fastest down, so the first open row is the answer; with none open the slowest row
    // counts.
    for (std::size_t i = speeds.size(); i-- > 0;)
        if (isOpen(speeds[i])) return speeds[i]["speed"].number();
    return speeds.empty() ? 1 : speeds.front()["speed"].number();
}

// Steps through the speeds in a circle, locked ones included: with rows 1, 1.5 and 2, 1.5 leads to
// 2 and 2 back to 1.
double getNextSpeedLevel() {
    for (const Value& speed : config("accelerate_accelerate").rows())
        if (speed["speed"].number() > globle->battleSpeed) return speed["speed"].number();
    return getBaseBattleSpeed();
}

// Empty when the speed can be used.
std::string whyNotOpenSpeed(double speed) {
    if (getMaxSpeedLevel() >= speed) return {};
    Value level, vip;
    for (const Value& row : config("accelerate_accelerate").rows()) {
        // Rows at least as fast as the wished speed count, and each limit comes from the first of
        // them that has it, so the two may stem from different rows.
        if (row["speed"].number() < speed) continue;
        if (!level) level = row["unlock"]["lv"];
        if (!vip) vip = row["unlock"]["vip"];
    }
    std::string tip;
    if (level) tip += LocalizedString("battle_speed.level_limit", level);
    if (level && vip) tip += LocalizedString("battle_speed.or");
    if (vip) tip += LocalizedString("battle_speed.vip_limit", vip);
    return tip + LocalizedString("battle_speed.unlock_speed");
}

std::string getBattleNameByStageType(int stageType) {
    if (stageType == STAGE_TYPE_ARENA) return LocalizedString("arena.arena");
    if (stageType == STAGE_TYPE_PEAK) return LocalizedString("peak.despTittle");
    return "unknown name";
}

Value getSkillAttrBySid(std::string_view skillId) {
    const Value attributes = config("skillAttr_skillAttr")[skillId];
    return attributes ? attributes : Value::table();
}

#include "app/data/BattleData.h"

#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/EquipData.h"
#include "app/data/PlayerData.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"

ed::FightTables fightTables() { return ed::FightTables(configureStorage->dictionary()); }

namespace {

// Before or after the combat attributes are derived; attributes of neither kind take no bonus.
std::vector<ed::AssistAttr> assistAttrs(const Value& attrs, std::string_view when) {
    std::vector<ed::AssistAttr> found;
    for (const Value& entry : attrs.rows()) {
        const std::string name = entry["attr"].text();
        const ed::Attribute attribute = ed::findAttribute(name);
        if (!attribute || config("assist_priority")[name]["set"].text() != when) continue;
        found.push_back({attribute, entry["type"].text() == "1", entry["value"].number()});
    }
    return found;
}

Value fixOfMode(const HeroFightExtra& extra) {
    if (extra.arena) return config("pvp_pvp")["fix"];
    if (extra.peakArena) return config("peakArena_peakArena")["fix"];
    if (extra.crusade) return config("expedition_attackAttrFix")[std::to_string(extra.crusade)]["fix"];
    return {};
}

std::string skillOfSlot(const Value& skills, int slot) { return skills.at(static_cast<std::size_t>(slot)).text(); }

}  // namespace

ed::HeroFightInfo getHeroFightInfo(const Value& hero, const HeroFightExtra& extra) {
    ed::HeroFightInfo info;
    info.id = hero["heroId"].text();
    const Value exp = hero["expAll"];
    info.level = exp ? getHeroLevelByExp(exp.number()).level : hero["level"].whole();
    info.rank = hero["rankLevel"].whole();
    info.star = hero["starLevel"].whole();

    const std::vector<std::string> equips = getAllEquip(info.id, info.rank);
    for (std::size_t slot = 0; slot < equips.size(); ++slot) {
        const Value worn = hero["equip"][std::to_string(slot)];
        if (!worn.isTable()) continue;
        const int rank = getEquipRank(equips[slot]).value_or(0);
        info.equips.push_back({equips[slot], getEnchantLevelByExp(rank, worn["enchantExp"]["expAll"].number())});
    }

    const Value skills = getSkillsByHeroId(info.id);
    for (int slot = 0; slot < heroData->skillUnlock(info.rank); ++slot)
        if (const Value level = hero["skills"][std::to_string(slot)])
            info.skills.push_back({skillOfSlot(skills, slot), level.whole()});

    info.fix = ed::Fix(fixOfMode(extra));
    info.hire = extra.hire;
    return info;
}

ed::HeroFightInfo getHeroFightInfoMax(std::string_view heroId, int level, int rankLevel, int star) {
    ed::HeroFightInfo info;
    info.id = heroId;
    info.level = level;
    info.rank = rankLevel;
    info.star = star;
    for (const std::string& equip : getAllEquip(heroId, rankLevel))
        info.equips.push_back({equip, getMaxEnchantLevel(getEquipRank(equip).value_or(0))});
    const Value skills = getSkillsByHeroId(heroId);
    for (int slot = 0; slot < heroData->skillUnlock(rankLevel); ++slot)
        info.skills.push_back({skillOfSlot(skills, slot), getMaxSkillLevel(level, slot + 1)});
    return info;
}

PanelAttributes getPanelAttributes(const ed::HeroFightInfo& hero) {
    const ed::FightTables tables = fightTables();
    const auto panel = [&](const ed::HeroFightInfo& shown) {
        ed::Attributes attributes = tables.culcHeroAttr(shown);
        ed::fixAttr(getHeroTypeById(hero.id), attributes);
        return attributes;
    };
    ed::HeroFightInfo bare = hero;
    bare.equips.clear();
    bare.skills.clear();
    return {panel(bare), panel(hero)};
}

double getMaxHeroHp(const Value& hero) { return hero ? getPanelAttributes(getHeroFightInfo(hero)).full.totalhp : 0; }

// --- assists

std::vector<ed::AssistAttr> getAssistPreCulcAttrs(const Value& attrs) { return assistAttrs(attrs, "2"); }
std::vector<ed::AssistAttr> getAssistPostCulcAttrs(const Value& attrs) { return assistAttrs(attrs, "1"); }

ed::Attributes getAssistAttrs(const Value& hero, const AssistInfo& assist) {
    ed::Attributes attributes = fightTables().culcHeroAttr(getHeroFightInfo(hero));
    ed::Attributes gain = ed::culcAssistAttrs(attributes, getAssistPreCulcAttrs(assist.attr));
    ed::fixAttr(getHeroTypeById(hero["heroId"].text()), attributes);
    gain.add(ed::culcAssistAttrs(attributes, getAssistPostCulcAttrs(assist.attr)).toValue());
    return gain;
}

double HeroData::getAssistFP(const Value& hero, const AssistInfo& assist) const {
    return attributesWorth(getAssistAttrs(hero, assist).toValue());
}

void fixAssistHeroFightInfo(ed::UnitFightInfo& unit, const std::vector<std::string>& lineUp) {
    for (const AssistInfo& assist : heroData->getEnabledAssists(unit.uid, lineUp)) {
        ed::culcAssistAttrs(unit.attr, getAssistPreCulcAttrs(assist.attr));
        unit.assistAttrs = getAssistPostCulcAttrs(assist.attr);
    }
}

// --- battle speeds

namespace {

bool isOpen(const Value& speed) {
    const Value unlock = speed["unlock"];
    return unlock["lv"].number() <= playerData->getLevel() && unlock["vip"].number() <= playerData->getVipLevel();
}

}  // namespace

double getBaseBattleSpeed() { return 1; }

double getMaxSpeedLevel() {
    const std::vector<Value> speeds = config("accelerate_accelerate").rows();
    for (std::size_t i = speeds.size(); i-- > 0;)
        if (isOpen(speeds[i])) return speeds[i]["speed"].number();
    return speeds.empty() ? 1 : speeds.front()["speed"].number();
}

double getNextSpeedLevel() {
    for (const Value& speed : config("accelerate_accelerate").rows())
        if (speed["speed"].number() > globle->battleSpeed) return speed["speed"].number();
    return getBaseBattleSpeed();
}

std::string whyNotOpenSpeed(double speed) {
    if (getMaxSpeedLevel() >= speed) return {};
    Value level, vip;
    for (const Value& row : config("accelerate_accelerate").rows()) {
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

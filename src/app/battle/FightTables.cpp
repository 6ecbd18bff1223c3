/*
 * Turns heroes, computer-controlled fighters and bosses into units with finished numbers. Each
 * kind has its own way to a HeroFightInfo; from there all go through fightInfo, which takes
 * attributes from culcHeroAttr and grows the active skills with levelSkill. Passive skills end up
 * in the attributes, the others in the unit's skill list. side and fight then arrange the units in
 * waves. The configuration tables are shared by all these steps, so rows are copied before growth
 * is written into them.
 */
#include "app/battle/FightTables.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "app/battle/Recycler.h"
#include "app/battle/StageType.h"
#include "core/Log.h"

namespace ed {

namespace {

bool isRaidBoss(std::string_view id) { return id.starts_with("boss_"); }
bool isPoolBoss(std::string_view id) { return id.starts_with("poolBoss_"); }

// Skill slots 3 and 4 of a computer-controlled fighter lag behind its level.
int npcSkillLevel(const NpcToken& token, std::size_t slot) {
    // Slots count from 0 here. At level 50 with 5 extra, slot 3 gets 50 - 40 + 5 = 15; at level 30
    // without extra it would be -10 and is held at 1.
    const int behind = slot == 2 ? 20 : slot == 3 ? 40 : 0;
    return std::max(1, token.lv - behind + token.skill);
}

double randomMp() {
    // One generator per thread, so callers on different threads share no state. It is seeded by
    // itself and has no tie to the seed of a fight. Both 0 and 1000 can come up.
    static thread_local std::mt19937 generator{std::random_device{}()};
    return std::uniform_int_distribution<int>(0, 1000)(generator);
}

}  // namespace

// heroLevels_ reads tables_, so tables_ must stay declared before it in the class: members are
// initialised in that order.
FightTables::FightTables(Value dictionary)
    : tables_(std::move(dictionary)), heroLevels_(tables_["heroExp_exp"], "exp") {
    tables_["enchant_rank"].eachEntry([this](std::string_view rank, const Value& row) {
        enchantLevels_[Value(rank).whole()] = Levels(row["stageValue"]);
    });
}

// ---- Heroes ----

// Unlike with a team, a bar that is just full still belongs to its level.
int FightTables::getHeroLevel(const Value& hero) const {
    const Value exp = hero["expAll"];
    // A record without experience is taken at its stored level. Otherwise 4 surpassed levels mean
    // level 5, and the result stays between 1 and the last level of the table.
    if (!exp) return hero["level"].whole();
    return std::max(1, std::min(heroLevels_.surpassedBy(exp.number()) + 1, heroLevels_.count()));
}

// Ranks 2, 4 and 7 open the second, third and fourth slot.
int FightTables::skillUnlock(int rank) { return rank < 2 ? 1 : rank < 4 ? 2 : rank < 7 ? 3 : 4; }

std::vector<std::string> FightTables::getAllEquip(std::string_view heroId, int rank) const {
    const Value equips = tables_["heroRank_equip"][heroId]["rank" + std::to_string(rank)];
    if (!equips) trace("no heroRank_equip config for heroId at rank:", heroId, rank);
    std::vector<std::string> ids;
    for (const Value& id : equips.rows()) ids.push_back(id.text());
    return ids;
}

const Levels& FightTables::enchantLevels(int equipRank) const {
    // A reference is returned, so the empty answer has to be an object that outlives the call.
    static const Levels none;
    const auto found = enchantLevels_.find(equipRank);
    return found == enchantLevels_.end() ? none : found->second;
}

std::vector<HeroFightInfo::Equip> FightTables::getWornEquip(const Value& hero) const {
    const std::vector<std::string> equips = getAllEquip(hero["heroId"].text(), hero["rankLevel"].whole());
    std::vector<HeroFightInfo::Equip> worn;
    for (std::size_t slot = 0; slot < equips.size(); ++slot) {
        // The record tells only whether a slot is filled and how much experience its piece has;
        // which piece it is follows from hero and rank. Empty slots are left out, so a place in
        // `worn` is not a slot number.
        const Value piece = hero["equip"][std::to_string(slot)];
        if (!piece.isTable()) continue;
        const Levels& levels = enchantLevels(tables_["item_equip"][equips[slot]]["rank"].whole());
        worn.push_back({equips[slot], levels.completedBy(piece["enchantExp"]["expAll"].number())});
    }
    return worn;
}

HeroFightInfo FightTables::getHeroFightInfo(const Value& hero, const HeroFightExtra& extra) const {
    HeroFightInfo info;
    info.id = hero["heroId"].text();
    info.level = getHeroLevel(hero);
    info.rank = hero["rankLevel"].whole();
    info.star = hero["starLevel"].whole();
    info.equips = getWornEquip(hero);
    const Value skills = tables_["heroConfig_hero"][info.id]["skill"];
    // Ids come from the configuration and levels from the record, matched by slot. A slot without
    // a recorded level is left out.
    for (int slot = 0; slot < skillUnlock(info.rank); ++slot)
        if (const Value level = hero["skills"][std::to_string(slot)])
            info.skills.push_back({skills.at(static_cast<std::size_t>(slot)).text(), level.whole()});
    info.fix = fixOfMode(extra);
    info.hire = extra.hire;
    return info;
}

Fix FightTables::fixOfMode(const HeroFightExtra& extra) const {
    // The first mode that is set wins; fixes of several modes are not combined.
    if (extra.arena) return Fix(tables_["pvp_pvp"]["fix"]);
    if (extra.peakArena) return Fix(tables_["peakArena_peakArena"]["fix"]);
    if (extra.crusade) return Fix(tables_["expedition_attackAttrFix"][std::to_string(extra.crusade)]["fix"]);
    return {};
}

// ---- Fighters ----

Value FightTables::getHeroConfById(std::string_view id) const {
    if (isRaidBoss(id)) return tables_["raid_bossconfig"][id];
    if (isPoolBoss(id)) return tables_["prophecyPool_Boss"][id];
    return tables_["heroConfig_hero"][id];
}

std::string FightTables::findHeroId(const std::string& nickname) const {
    // Ids are tried first, those of bosses included; nicknames are searched among heroes only.
    if (getHeroConfById(nickname)) return nickname;
    std::string found;
    tables_["heroConfig_hero"].eachEntry([&](std::string_view id, const Value& hero) {
        if (found.empty() && hero["nickname"].text() == nickname) found = id;
    });
    return found;
}

BuffInfo FightTables::getBuffInfo(int id) const {
    const auto known = buffs_.find(id);
    if (known != buffs_.end()) return known->second;
    const Value row = tables_["skillConfignew_buff"][std::to_string(id)];
    // A missing row is remembered as null too, so each id is looked up in the table once.
    return buffs_[id] = row.present() ? make<BuffRow>(readBuffRow(row)) : nullptr;
}

Value FightTables::attributeRow(const HeroFightInfo& hero) const {
    // A pool boss has a table of its own with a row per difficulty, so `key` must be set before
    // this is called.
    if (isPoolBoss(hero.id)) return tables_["prophecyPool_" + hero.id][hero.key];
    return getHeroConfById(hero.id);
}

// What the equipment consumed by the rank-ups so far has left behind.
Value FightTables::rankAttr(const std::string& id, int rank) const {
    // Entry 0 belongs to rank 2; rank 1 has no rank-up behind it.
    return rank < 2 ? Value() : tables_["heroRank_attr"][id]["rankAttr"].at(rank - 2);
}

Attributes FightTables::culcHeroAttr(const HeroFightInfo& hero) const {
    const Value row = attributeRow(hero);
    const bool isBoss = isRaidBoss(hero.id) || isPoolBoss(hero.id);
    Attributes attr(row["attr"]);

    // Heroes grow by a row for their star level, bosses by a single one. Each attribute's growth
    // is rounded down by itself: 2.35 at level 10 adds 23.
    const Value grow = isBoss ? row["grow"] : row["grow"][std::to_string(hero.star)];
    grow.eachEntry([&](std::string_view name, const Value& growth) {
        if (Attribute attribute = findAttribute(name)) attr.add(attribute, std::floor(growth.number() * hero.level));
    });
    if (!isBoss) {
        attr.add(rankAttr(hero.id, hero.rank));
        attr.add(tables_["heroRank_dft"][std::to_string(hero.rank - 1)]["attr"]);
    }
    for (const HeroFightInfo::Equip& equip : hero.equips) {
        attr.add(tables_["item_equip"][equip.id]["att"]);
        attr.add(tables_["enchant_enchant"][equip.id]["attr_enchant"], equip.level);
    }

    // Read before the loop, so a passive skill that raises sklv does not lift the passive skills
    // after it.
    const double sklv = attr.sklv;
    for (const Value& skillId : row["skill"].rows()) {
        const Value skill = tables_["skillConfignew_skill"][skillId.text()];
        const std::optional<int> level = hero.skillLevel(skillId.text());
        // Only passive skills that are known and unlocked count here; fightInfo leaves out exactly
        // the passive ones.
        if (!skill || !level || skill["cast"]["type"].text() != "psv" || skill["unlock"].number() > hero.rank) continue;
        const Value grown = levelSkill(skill, *level + sklv + skill["initLevel"].number());
        if (Attribute attribute = findAttribute(grown["passiveAttr"].text()))
            attr.add(attribute, grown["add"].number());
    }

    // Up to here `hp` collected the maximum. It moves to totalhp, and hp is cleared along with its
    // flag so that side can later enter a start value there.
    attr.totalhp = attr.hp;
    attr.hp = 0;
    attr.hasHp = false;
    return attr;
}

Value FightTables::levelSkill(const Value& row, double level) const {
    Value skill = row.copy();
    // The buff's row is copied as well, because growth may be written into it and the table must
    // keep its original values.
    if (row["buffId"].number() > 0) skill.set("buff_info", tables_["skillConfignew_buff"][row["buffId"].text()].copy());
    for (const char* digit : {"1", "2", "3", "4"}) {
        const std::string growth = std::string("growth") + digit;
        const std::string field = row[growth + "Field"].text();
        if (field.empty()) continue;
        Value buff = skill["buff_info"], buffAttr = buff["attr"];
        // Growth goes to the first holder that has the field as a plain value: the skill, then the
        // buff's attributes, then the buff. A field of 100 with growth 12.5 becomes 225 at level
        // 10.
        for (Value holder : {skill, buffAttr, buff}) {
            if (!holder.has(field) || holder[field].isTable()) continue;
            holder.set(field, holder[field].number() + row[growth + "Value"].number() * level);
            break;
        }
    }
    return skill;
}

HeroFightInfo FightTables::convertNpcAttr(const NpcToken& token) const {
    HeroFightInfo hero;
    hero.id = token.id;
    hero.level = token.lv;
    hero.rank = token.rank;
    hero.star = token.star;
    hero.fix = token.fix;
    hero.boss = token.boss;
    hero.key = token.key;

    const std::vector<Value> skills = tables_["heroConfig_hero"][token.id]["skill"].rows();
    for (std::size_t slot = 0; slot < skills.size(); ++slot) {
        // `slot` is the place in the configuration, so a locked skill does not shift the level lag
        // of those behind it.
        const Value skill = tables_["skillConfignew_skill"][skills[slot].text()];
        if (!skill || skill["unlock"].number() > token.rank) continue;
        hero.skills.push_back({skills[slot].text(), npcSkillLevel(token, slot)});
    }
    const Value equips = tables_["heroRank_equip"][token.id]["rank" + std::to_string(token.rank)];
    for (const Value& id : equips.rows()) {
        const Value equip = tables_["item_equip"][id.text()];
        if (!equip || equip["WearLv"].number() > token.lv) continue;
        // The wish for enchantment is capped by the rank of the piece: 5 wanted with a limit of 3
        // gives 3.
        const int highest = tables_["enchant_rank"][equip["rank"].text()]["time"].whole();
        hero.equips.push_back({id.text(), std::min(token.enchant, highest)});
    }

    if (token.mp >= 0) hero.mp = std::min(token.mp, 1000.0);
    if (token.mp == -1) hero.mp = randomMp();
    // This needs the equipment list filled above. A rank bonus of 100 and one piece with 20, plus
    // 3 for each of 5 enchant levels, make 135.
    if (token.mp == -2) {
        hero.mp = rankAttr(token.id, token.rank)["mpr"].number();
        for (const HeroFightInfo::Equip& equip : hero.equips)
            hero.mp += tables_["item_equip"][equip.id]["att"]["mpr"].number() +
                       tables_["enchant_enchant"][equip.id]["attr_enchant"]["mpr"].number() * equip.level;
    }
    return hero;
}

HeroFightInfo FightTables::getBossFightInfo(const std::string& bossId, int rank, int star, const Fix& fix) const {
    const Value row = tables_["raid_bossconfig"][bossId];
    HeroFightInfo boss{.id = bossId, .level = row["lv"].whole(), .rank = rank, .star = star, .fix = fix};
    boss.boss = BOSS_TYPE_TEAM;
    // Every skill stands at the boss's level. Rank still matters, since fightInfo drops skills
    // that unlock later.
    for (const Value& skill : row["skill"].rows()) boss.skills.push_back({skill.text(), boss.level});
    return boss;
}

HeroFightInfo FightTables::getPoolBossFightInfo(const std::string& bossId, int difficulty) const {
    // Id and key come first because attributeRow finds the row of the difficulty by them.
    HeroFightInfo boss{.id = bossId, .key = std::to_string(difficulty)};
    const Value row = attributeRow(boss);
    boss.level = std::max(1, row["bossLv"].whole());
    boss.rank = std::max(1, row["bossRank"].whole());
    boss.star = std::max(1, row["bossStar"].whole());
    boss.boss = BOSS_TYPE_PROPHECY;
    for (const Value& skill : row["skill"].rows()) boss.skills.push_back({skill.text(), boss.level});
    return boss;
}

std::optional<UnitFightInfo> FightTables::fightInfo(const HeroFightInfo& hero) const {
    const Value conf = getHeroConfById(hero.id);
    if (!conf) {
        trace("No fighter has the id", hero.id);
        return {};
    }
    UnitFightInfo unit;
    unit.uid = hero.id;
    unit.name = conf["name"].text();
    unit.nickname = conf["nickname"].text();
    unit.level = hero.level;
    unit.rank = hero.rank;
    unit.star = hero.star;
    unit.heroType = conf["type"].whole();
    unit.attr = culcHeroAttr(hero);
    unit.fix = hero.fix;
    unit.boss = hero.boss;
    unit.key = hero.key;
    unit.gold = hero.gold;
    unit.loot = hero.loot;
    unit.hire = hero.hire;

    unit.Script = conf["Script"].text();
    // The value already in the unit serves as the fallback, so the defaults live in UnitFightInfo
    // alone.
    unit.CollideRadius = conf["CollideRadius"].number(unit.CollideRadius);
    unit.mpGainRate = conf["mpGainRate"].number(unit.mpGainRate);
    if (conf.has("position")) unit.position = conf["position"].whole();
    unit.impactHeight = tables_["heroConfig_hero"][hero.id]["impactHeight"].number(unit.impactHeight);
    // `death` is a view and owns no text, so the text goes through keepText first.
    unit.death = keepText(tables_["heroConfig_hero"][hero.id]["death"].text());
    unit.flight = tables_["tag_hero"][hero.id]["flight"].flag();

    std::vector<std::string> skillIds;
    // A pool boss brings the skills of its difficulty's row; for the others the configuration
    // entry decides.
    if (isPoolBoss(hero.id))
        for (const HeroFightInfo::SkillLevel& skill : hero.skills) skillIds.push_back(skill.id);
    else
        for (const Value& id : conf["skill"].rows()) skillIds.push_back(id.text());
    for (const std::string& id : skillIds) {
        const Value row = tables_["skillConfignew_skill"][id];
        // A skill that the fighter does not list counts as level 1, while a listed level of 0 or
        // less switches it off.
        const int given = hero.skillLevel(id).value_or(1);
        if (!row || given <= 0 || row["unlock"].number() > hero.rank || row["cast"]["type"].text() == "psv") continue;
        // Growth uses the exact level, the unit shows the whole one: 10 given and 2.5 from sklv,
        // with no initLevel, grow by 12.5 and show 12.
        const double level = given + unit.attr.sklv + row["initLevel"].number();
        SkillInfo skill{keepText(id), static_cast<int>(level), readSkillRow(levelSkill(row, level)), {}};
        tables_["skillAttr_skillAttr"][id].eachEntry(
            [&](std::string_view word, const Value&) { skill.attrs.push_back(keepText(word)); });
        unit.skills.push_back(std::move(skill));
    }
    return unit;
}

std::vector<Wave> FightTables::side(const std::vector<std::vector<HeroFightInfo>>& waves) const {
    std::vector<Wave> units;
    for (const auto& heroes : waves) {
        Wave wave;
        for (const HeroFightInfo& hero : heroes) {
            // Somebody unknown keeps his place, because start values go by it; the engine leaves him out.
            UnitFightInfo& unit = wave.emplace_back(fightInfo(hero).value_or(UnitFightInfo{.uid = hero.id}));
            // For a team boss the given HP replaces the maximum; for anyone else it is the HP to
            // start with, and the maximum stays as computed.
            if (hero.hp && hero.team_boss)
                unit.attr.totalhp = *hero.hp;
            else if (hero.hp)
                unit.attr.add(&Attributes::hp, *hero.hp);
        }
        // A wave of unknown fighters is not empty, as their placeholders fill it.
        if (!wave.empty()) units.push_back(std::move(wave));
    }
    return units;
}

FightInfo FightTables::fight(const std::vector<std::vector<HeroFightInfo>>& left,
                             const std::vector<std::vector<HeroFightInfo>>& right) const {
    return {side(left), side(right)};
}

}  // namespace ed

#pragma once
// The records that a fight is built from, in three steps:
//
//     NpcToken       a fighter as a stage or a script describes it
//     HeroFightInfo  any fighter: an owned hero, another player's, an enemy, a boss
//     UnitFightInfo  the same with all its numbers worked out; the engine builds a unit from it

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "app/battle/Rows.h"

namespace ed {

// Multiplies attributes once everything else has been added up; `hp` stands for the total HP.
struct Fix {
    struct Factor {
        Attribute attribute = nullptr;
        double factor = 1;
    };
    std::vector<Factor> factors;

    Fix() = default;
    explicit Fix(const Value& map);

    void set(Attribute attribute, double factor);
    void apply(Attributes& attributes) const;
    // 1 when there is none.
    double factor(Attribute attribute) const;
    // Of HP that travels from fight to fight, without it and with it again; so never 0.
    double healthFactor() const;
};

struct NpcToken {
    std::string id;
    int lv = 1, rank = 1, star = 1;
    int skill = 0;    // added to the level of every skill
    int enchant = 0;  // enchant level wanted for the equipment
    double mp = 0;    // -1: any; -2: what rank and equipment regain
    Fix fix;
    int boss = 0;
    std::string key;

    NpcToken() = default;
    // A stage's own record; numbers may be texts.
    explicit NpcToken(const Value& record);
};

struct HeroFightInfo {
    struct SkillLevel {
        std::string id;
        int level = 1;
    };
    struct Equip {
        std::string id;
        int level = 0;  // of its enchantment
    };

    std::string id;
    int level = 1, rank = 1, star = 1;
    std::vector<SkillLevel> skills;
    std::vector<Equip> equips;
    std::optional<double> hp;
    bool team_boss = false;  // the final boss of a guild-raid chapter: `hp` is its total HP
    double mp = 0;
    Fix fix;
    int boss = 0;
    double gold = 0;
    Value loot = Value::list();
    bool hire = false;
    std::string key;

    std::optional<int> skillLevel(std::string_view skillId) const;
};

struct SkillInfo {
    std::string_view skillId;
    int level = 0;
    SkillRow conf;
    // Words such as "fire" or "ice".
    FixedVector<std::string_view, 4> attrs;
};

// Where a unit stands when a fight begins, when it does not start fresh.
struct ExtraData {
    std::optional<double> hp, mp;
    double custom_data = 0;  // of the unit's script; travels from fight to fight
};

// How a hero goes on from an earlier fight of a crusade: the record carries `hp`, free of what a stage makes of it,
// `mp` and `times`. Who carries nothing starts fresh.
ExtraData readWounds(const Value& hero, const Fix& fix);

struct UnitFightInfo {
    std::string uid;  // the configuration id, also reported as `cid`
    std::string name, nickname;
    int level = 1, rank = 1, star = 1;
    int heroType = 0;  // main attribute: 0 str, 1 int, 2 agi
    Attributes attr;
    std::vector<SkillInfo> skills;
    Fix fix;
    int boss = 0;
    std::string key;
    double gold = 0;
    Value loot = Value::list();
    bool hire = false;
    std::vector<AssistAttr> assistAttrs;
    ExtraData extraData;

    // From the configuration entry.
    std::string Script;
    double CollideRadius = 20;
    double impactHeight = 60;
    double mpGainRate = 1000;
    int position = -1;  // in the line-up: 0 front, 1 middle, 2 back; -1 unknown
    bool flight = false;
    std::string_view death;  // sound

    const SkillInfo* basicSkill() const;
    // What the unit begins a fight with, when nobody strengthens it.
    Attributes fightingAttributes() const;
};

using Wave = std::vector<UnitFightInfo>;
// What enterStage takes: the left and the right side, each a list of waves.
using FightInfo = std::array<std::vector<Wave>, 2>;

// Start values by side, wave and place in the wave, as the line-up was handed over.
using BattleInfo = std::array<std::vector<std::vector<ExtraData>>, 2>;

struct Fight {
    FightInfo fight_info;
    BattleInfo battle_info;
    // Mode and report keys: waves, stageId, stageType, pvpInfo ...
    Value extra_info = Value::table();
    // For a replay; entering a fight does not draw from it.
    Value seed;
};

}  // namespace ed

#pragma once
// A battlefield for tests: units are put where a test wants them, and nothing moves until it says so.

#include <fstream>
#include <iterator>

#include "app/battle/Engine.h"
#include "core/Json.h"
#include "core/Log.h"

namespace ed {

inline std::string readText(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(file), {});
}

inline std::shared_ptr<const FightTables> recordedTables() {
    static const auto tables = std::make_shared<FightTables>(parseJson(readText("tests/battle/fighters.json")));
    return tables;
}

// The game's own data: tests that use them hold whatever the numbers are tuned to.
inline std::shared_ptr<const FightTables> gameTables() {
    static const auto tables = std::make_shared<FightTables>(parseJson(readText(RESOURCES "/server/settings.en.json")));
    return tables;
}

// A basic attack that hits for 100, and whatever a test changes about it.
inline SkillInfo strike(std::string_view name = "atk", CastType type = CastType::dft) {
    SkillInfo skill;
    skill.conf.skillName = name;
    skill.conf.cast.type = type;
    skill.conf.targetType = TargetType::target;
    skill.conf.affectedCamp = -1;
    skill.conf.dmgType = DamageType::holy;
    skill.conf.add = 100;
    skill.conf.maxRange = 100;
    skill.conf.ani.push_back("atk");
    skill.level = 30;
    return skill;
}

struct Battlefield {
    Engine engine;

    explicit Battlefield(Value extra_info = Value::table(),
                         std::shared_ptr<const FightTables> tables = recordedTables())
        : engine(std::move(tables)) {
        setLogToStderr(false);
        Fight fight;
        fight.extra_info = std::move(extra_info);
        engine.enterStage(std::move(fight));
    }

    static UnitFightInfo fighter(std::vector<SkillInfo> skills = {strike()}, double hp = 1000) {
        UnitFightInfo record;
        record.uid = "somebody";
        record.nickname = "TA";
        record.level = 30;
        record.attr.totalhp = hp;
        record.skills = std::move(skills);
        return record;
    }

    Unit& add(int camp, Point position, UnitFightInfo record = fighter()) {
        Unit& unit = engine.createUnit(std::move(record), camp);
        unit.position = position;
        engine.addUnit(unit);
        return unit;
    }

    // Of the whole fight.
    void run(double seconds) {
        for (double time = 0; time < seconds - 0.001; time += 0.06) engine.update(0.06);
    }
};

inline BuffInfo buffRow(std::initializer_list<ControlEffect> effects, double time = 5) {
    const auto row = std::make_shared<BuffRow>();
    row->time = time;
    for (ControlEffect effect : effects) row->ControlEffects.push_back(effect);
    return row;
}

}  // namespace ed

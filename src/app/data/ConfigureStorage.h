#pragma once
// The rules of the game: tables of prices, rewards, heroes, skills and texts that the server publishes
// and the client only reads. Readers get the stored tables themselves.

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "app/battle/Levels.h"
#include "core/Module.h"
#include "core/Value.h"

namespace ed {
class FightTables;
}

class ConfigureStorage {
public:
    ConfigureStorage();

    // A full load: ordinary tables that the dictionary lacks become absent, core tables keep what they hold.
    void fromDic(const Value& dic);
    void cacheDic(const Value& dic);
    void cacheCoreDic(const Value& dic);

    Value operator[](std::string_view table) const { return tables_[table]; }
    // All tables by name.
    const Value& dictionary() const { return tables_; }
    // Of the team, by its experience.
    const ed::Levels& teamLevels() const { return teamLevels_; }
    // Made anew with each load.
    const std::shared_ptr<const ed::FightTables>& fights() const { return fights_; }

private:
    Value tables_ = Value::table();
    ed::Levels teamLevels_;
    std::shared_ptr<const ed::FightTables> fights_;
};

extern Module<ConfigureStorage> configureStorage;

// `config("vip_config")`: a table by name, absent while nothing is loaded.
Value config(std::string_view table);
// Of a table of rules for players, in order.
std::vector<std::string> configTexts(std::string_view table);
// Fights and fighters by the rules of the loaded configuration.
const ed::FightTables& fightTables();

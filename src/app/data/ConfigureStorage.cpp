#include "app/data/ConfigureStorage.h"

#include <algorithm>

#include "app/battle/FightTables.h"
#include "core/Log.h"

Module<ConfigureStorage> configureStorage{"app/data/ConfigureStorage"};

namespace {

// What a fight is built from; read again before battles.
constexpr std::string_view coreTables[] = {
    "heroConfig_hero", "heroConfig_star", "heroConfig_skillUnlock", "heroRank_equip",      "heroRank_attr",
    "heroRank_dft",    "heroExp_exp",     "skillConfignew_skill",   "skillConfig_hitRate", "skillConfignew_buff",
    "assist_assist",   "assist_priority",
};
// An older name for the skills.
constexpr std::string_view skillTable = "skillConfig_skill";

bool isOfFights(std::string_view table) {
    return table == skillTable || std::ranges::find(coreTables, table) != std::end(coreTables);
}

}  // namespace

ConfigureStorage::ConfigureStorage() : fights_(std::make_shared<ed::FightTables>(tables_)) {}

void ConfigureStorage::fromDic(const Value& dic) {
    if (!dic.isTable()) return trace("dic is a nil value");
    cacheDic(dic);
    cacheCoreDic(dic);
}

void ConfigureStorage::cacheDic(const Value& dic) {
    if (!dic.isTable()) return trace("dic is nil");
    // An absent table is absent from now on.
    for (const auto& [name, table] : tables_.entries())
        if (!isOfFights(name)) tables_.erase(name);
    for (const auto& [name, table] : dic.entries())
        if (!isOfFights(name)) tables_.set(name, table);
    teamLevels_ = ed::Levels(tables_["levelGuide_levelGuide"], "upExp");
    fights_ = std::make_shared<ed::FightTables>(tables_);
}

void ConfigureStorage::cacheCoreDic(const Value& dic) {
    for (std::string_view key : coreTables)
        if (const Value table = dic[key]; !table.isAbsent()) tables_.set(key, table);
    tables_.set(skillTable, tables_["skillConfignew_skill"]);
    fights_ = std::make_shared<ed::FightTables>(tables_);
}

Value config(std::string_view table) { return configureStorage.isLoaded() ? (*configureStorage)[table] : Value(); }

std::vector<std::string> configTexts(std::string_view table) {
    std::vector<std::string> texts;
    for (const Value& row : config(table).rows()) texts.push_back(row["desp"].text());
    return texts;
}

const ed::FightTables& fightTables() { return *configureStorage->fights(); }

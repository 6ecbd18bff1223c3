#pragma once
// Heroes who are stronger in certain company. Some of their bonuses count before the combat attributes are
// derived, the others after.

#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

namespace ed {

class FightTables;
struct Attributes;
struct UnitFightInfo;

// One combination of heroes that strengthens a hero when all of them stand in the line-up.
struct AssistInfo {
    std::vector<std::string> heros;
    std::string name;
    // Entries {attr, type, value}.
    Value attr;
};

std::vector<AssistInfo> getAssistInfo(const FightTables& tables, std::string_view heroId);
std::vector<AssistInfo> getEnabledAssists(const FightTables& tables, std::string_view heroId,
                                          const std::vector<std::string>& companions);
// What one assist gives the hero, by attribute.
Attributes getAssistAttrs(const FightTables& tables, const Value& hero, const AssistInfo& assist);
// Gives a fighter the bonuses that its line-up enables. Of the later kind only the last assist's count.
void fixAssistHeroFightInfo(const FightTables& tables, UnitFightInfo& unit, const std::vector<std::string>& lineUp);

}  // namespace ed

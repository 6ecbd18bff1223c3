#pragma once
// The one number by which heroes and line-ups are ranked.

#include "app/battle/Assists.h"

namespace ed {

// The fight power of a table of attributes.
double attributesWorth(const FightTables& tables, const Value& attributes);
// Without the company that a hero keeps.
double getBasicFP(const FightTables& tables, const Value& hero);
double getAssistFP(const FightTables& tables, const Value& hero, const AssistInfo& assist);
// `companions` are the ids of the line-up; their assists count.
double getHeroFP(const FightTables& tables, const Value& hero, const std::vector<std::string>& companions = {});

}  // namespace ed

#pragma once
// What is written about a skill.

#include <string>
#include <string_view>

#include "app/ui/Column.h"
#include "core/Value.h"

// The numbers of a skill's text grow with its level; empty when it has none.
std::string skillLevelText(const Value& skill, int level);
// "Element:" and its signs; nothing for a skill without one.
void addSkillAttributes(Column& column, std::string_view skillId);

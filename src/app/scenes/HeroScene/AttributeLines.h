#pragma once
// A hero's attributes as players read them: "Attack 120 +30".

#include <initializer_list>
#include <span>
#include <string_view>

#include "app/data/BattleData.h"
#include "app/ui/Column.h"

// From strength, intelligence and agility on; the derived ones follow them.
extern const std::span<const std::string_view> attributeNames;
inline constexpr std::size_t mainAttributes = 3;

// What a level gives at this star.
void addGrowth(Column& column, std::string_view heroId, int star,
               std::initializer_list<std::string_view> names = {"str", "int", "agi"});
// Whether shares carry their sign.
enum class Percents { Signed, Plain };
void addAttributes(Column& column, const PanelAttributes& attributes, std::span<const std::string_view> names,
                   Percents percents = Percents::Signed);

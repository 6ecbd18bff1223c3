#pragma once
// The game's tables in an older design, each under a name of its own. Filled from a dictionary, or from sheets
// (Converter.h).

#include <string_view>

#include "core/Value.h"

namespace developer {

class Config {
public:
    // Does nothing without a dictionary.
    void init(const Value& confDic);
    void set(std::string_view field, const Value& table) { fields_.set(field, table); }
    Value operator[](std::string_view field) const { return fields_[field]; }

    // --- copies of rows; absent without one
    Value getHeroConfig(std::string_view heroId) const { return copyOf("heroConfig", heroId); }
    Value getEquipConfig(std::string_view equipId) const { return copyOf("equip", equipId); }
    Value getSkillConfig(std::string_view skillId) const { return copyOf("skillConfig", skillId); }
    Value getTitleConfig(std::string_view titleId) const { return copyOf("titleConfig", titleId); }
    Value getShadowConfig(std::string_view shadowId) const { return copyOf("shadowData", shadowId); }

    // --- what things are worth; 0 for what is missing
    double getHeroPriceConfig(std::string_view heroId) const;
    double getEquipPrice(std::string_view equipId, double level) const { return priceOf("equip", equipId, level); }
    double getSkillPrice(std::string_view skillId, double level) const {
        return priceOf("skillConfig", skillId, level);
    }
    double getBattleShipAttr(std::string_view type, double level) const;

    // {skillId, skillType, skillName, skillLevel, skillRank, attr, per, range}
    Value getSkill(std::string_view skillId, double level, std::string_view heroId = {}) const;

private:
    Value copyOf(std::string_view table, std::string_view id) const;
    double priceOf(std::string_view table, std::string_view id, double level) const;

    Value fields_ = Value::table();
};

// One for all who work with it.
Config& legacyConfig();

// Rounds down what is meant to be whole: 100 x 1.15 is 115.
double wholePart(double number);

}  // namespace developer

#pragma once

#include "app/battle/FixedVector.h"
#include "app/battle/Rows.h"

namespace ed {

class Unit;

enum class Field : std::uint8_t { hp, mp };

// A hit on its way to a unit.
struct Damage {
    double amount = 0;
    DamageType type = DamageType::None;
    Field field = Field::hp;
    Unit* source = nullptr;
    double coefficient = 1;  // scales the target's defence
    double crit_mod = 1;     // scales the critical chance
    double extraDmgPer = 0;  // share added to the final loss
    // Words of the skill, such as "fire"; some bosses look at them.
    FixedVector<std::string_view, 4> skillAttrs = {};
};

// What a unit sets against a hit.
struct Resistance {
    double immunity = 0;  // percent of the loss that is spared; 100 spares everything
    double armour = 0;    // counts for more against small hits
    double critical = 0;  // chance that a critical hit comes through
};

// A hit behind armour and shields.
struct Blow {
    double damage = 0;
    bool isCritical = false;
};

}  // namespace ed

#pragma once
// The numbers a fighter fights with, from the panel of the hero screen to the last buff.

#include <span>
#include <string_view>

#include "core/Value.h"

namespace ed {

struct Attributes {
    double str = 0, int_ = 0, agi = 0;  // strength, intelligence, agility
    double ap = 0, sp = 0;              // physical and magic power
    double ad = 0, sd = 0;              // physical and magic defence
    double acri = 0, scri = 0;          // physical and magic critical rating
    double dod = 0;                     // dodge
    double atkspd = 0, movespd = 0;     // speed of cooldowns and of movements
    double hit = 0;
    double totalhp = 0;
    double hpt = 0, mpt = 0, spt = 0;  // HP, MP and magic power a second
    double vmp = 0;                    // lifesteal
    double map = 0, msp = 0;           // physical and magic damage reduction in percent
    double mpm = 0;                    // share of MP costs that is saved
    double hlp = 0;                    // healing given
    double hpr = 0, mpr = 0;           // HP and MP regained between waves
    double iad = 0, isd = 0;           // physical and magic penetration
    double hri = 0;                    // factor on healing received

    // Not for the battlefield: base HP in the game data, and a bonus to every skill's level.
    double hp = 0, sklv = 0;

    // Absent counts as 0, save for these two: without `hri` healing is not scaled at all, and without
    // `hp` a fighter is at full health.
    bool hasHri = false, hasHp = false;

    Attributes() = default;
    explicit Attributes(const Value& map) { add(map); }

    void add(double Attributes::*attribute, double amount);
    // Adds each entry of a map from attribute name to amount; what is no attribute is left out.
    void add(const Value& map, double factor = 1);
    bool has(double Attributes::*attribute) const;
    // Holds everything within numbers that a fight can work with. False when something was beyond them.
    bool restrain();

    Value toValue() const;
};

using Attribute = double Attributes::*;

struct AttributeName {
    std::string_view name;
    Attribute attribute;
};

// The attributes of the battlefield, in the order in which buffs add to them.
inline constexpr std::size_t attrib_count = 27;
extern const std::span<const AttributeName, attrib_count> attrib_names;

// Also finds "hp" and "sklv"; nothing for any other word.
Attribute findAttribute(std::string_view name);

// Adds what the three primary attributes are worth. heroType is the main one: 0 str, 1 int, 2 agi. Only
// for a fresh copy of the panel attributes: a second call adds again.
void fixAttr(int heroType, Attributes& attr);

// A bonus that a hero has for the company it keeps.
struct AssistAttr {
    Attribute attr = nullptr;
    bool isFlat = false;  // an amount; otherwise a share of what is there
    double value = 0;
};

// Adds the bonuses and returns what they came to. Of several amounts for one attribute the last counts.
Attributes culcAssistAttrs(Attributes& attr, std::span<const AssistAttr> assists);

}  // namespace ed

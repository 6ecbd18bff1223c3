#pragma once
// Players of an older design: heroes with equipment, skill books, shadows and training, warships, titles, and a
// formation of seven beside the one for battle. All rules come from the legacy Config.
//
// `hid` is the uid of an owned hero, `eid` that of a piece of equipment.

#include <string>
#include <utility>

#include "core/Value.h"

namespace developer {

enum ENUM_COMBO_TYPE { HERO = 1, EQUIP, SKILL };
enum ENUM_SKILL_TYPE { BUFF = 1, PER_BUFF };

class PlayerBase {
public:
    explicit PlayerBase(const Value& info);

    // --- heroes
    Value getHero(const std::string& hid) const;
    Value getHeroSkills(const std::string& hid) const;
    double getHeroAttrPrice(const std::string& hid) const;
    double getHeroPrice(const std::string& hid) const;
    double getHeroTrainLevel(const std::string& hid) const;
    bool bHeroOnForm(const Value& heroId) const;
    bool bSkillOnHero(const Value& skillId, const std::string& hid) const;
    bool bEquipOnHero(const Value& equipId, const std::string& hid) const;
    // Whether each bond of the hero is active: [{name, flag, param}]
    Value getCombo(const std::string& hid) const;

    // --- equipment
    Value getEquip(const std::string& eid) const;
    Value getHeroEquips(const std::string& hid) const;
    Value getOwnerByEid(const std::string& eid) const;

    // --- attributes, {name: number}
    Value getHeroBasicAttrs(const std::string& hid) const;
    // Flat ones, and shares that they grow by.
    std::pair<Value, Value> getHeroAttrs(const std::string& hid) const;
    Value getHeroCalc(const std::string& hid) const;
    Value getSevenFormAttr() const;
    static Value getShadowAttr(const std::string& shadowId, const Value& level);

    // --- the formation of seven; places count from 1
    int getFormSevenMax() const;
    Value getHidOnFormSeven(int index) const;
    // 0 locked by level, 1 not opened yet, 2 empty, 3 taken
    int formSevenState(int index) const;

    // --- titles and shadows
    Value getDefaultTitles() const;
    double getAllFame() const;
    bool bOpenShadow() const;

    Value heroes, form, sevenForm, attrFix, equips, skills, shadows, titles, extraBuff;
    std::string name;
    double level;

private:
    Value calcEquipAttr(const Value& equip) const;
    bool isComboActive(const Value& row, const std::string& hid) const;
};

class Player : public PlayerBase {
public:
    using PlayerBase::PlayerBase;
    void addExp(Value hero, double exp) const;
    void upgradeHeroes() const;
};

class Opponent : public PlayerBase {
public:
    using PlayerBase::PlayerBase;
};

}  // namespace developer

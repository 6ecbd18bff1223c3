/*
 * A fixture that puts real fighters and plain targets on one Battlefield. Tests place them with
 * add or dummy, set off attack events themselves, and read the result from lost or from the
 * projectiles in flight.
 */
#pragma once
// Scripted fighters on an otherwise empty field, where tests have them cast what they want to see.

#include <gtest/gtest.h>

#include "tests/battle/Battlefield.h"

namespace ed {

class FightersTest : public ::testing::Test {
protected:
    explicit FightersTest(std::shared_ptr<const FightTables> tables = gameTables())
        : field(Value::table(), std::move(tables)) {}

    // The prefix of the id chooses the table function: pool bosses and bosses have their own,
    // anyone else is built as an NPC of level 60. The nickname must be known, since the record is
    // dereferenced unchecked.
    Unit& add(const char* nickname, int camp, Point position) {
        const FightTables& tables = *field.engine.tables;
        const std::string id = tables.findHeroId(nickname);
        HeroFightInfo hero;
        if (id.starts_with("poolBoss_")) {
            hero = tables.getPoolBossFightInfo(id, 3);
        } else if (id.starts_with("boss_")) {
            hero = tables.getBossFightInfo(id, 8, 3);
        } else {
            NpcToken token;
            token.id = id;
            token.lv = 60;
            token.rank = 8;
            token.star = 3;
            hero = tables.convertNpcAttr(token);
        }
        Unit& unit = field.engine.createUnit(*tables.fightInfo(hero), camp);
        // Place and direction are set before addUnit, so the unit joins the fight already in
        // position.
        unit.position = position;
        unit.direction = camp;
        field.engine.addUnit(unit);
        return unit;
    }

    Unit& dummy(int camp, Point position, double hp = 1e6) {
        return field.add(camp, position, Battlefield::fighter({strike()}, hp));
    }

    // The attack events of a cast, one after the other.
    static void strikeAll(Skill& skill, int events) {
        for (int i = 0; i < events; ++i) skill.onAttackFrame();
    }

    static double lost(const Unit& unit) { return unit.attribs.totalhp - unit.getHp(); }

    static void hit(Unit& unit, double amount, Unit* source = nullptr) {
        unit.takeDamage({.amount = amount, .type = DamageType::holy, .source = source});
    }

    // A wrong index or another kind of projectile throws, which fails the test at this point.
    Projectile& projectile(std::size_t index) {
        return dynamic_cast<Projectile&>(*field.engine.projectile_list.at(index));
    }

    Battlefield field;
};

}  // namespace ed

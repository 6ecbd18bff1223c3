/*
 * Checks how buffs land on a unit, change it and leave it again. Each test sets up its own
 * Battlefield, gives buffs through giveBuff or addBuff and reads the outcome from the unit: its
 * effects, its list of buffs, its attributes or the damage takeDamage returns. Only the last test
 * advances the engine; the others see their results at once.
 */
#include <gtest/gtest.h>

#include "tests/battle/Battlefield.h"

namespace ed {
namespace {

using enum ControlEffect;

// The order of landing decides: a stun after uncontrollable is refused and not listed, while a
// stun before it stays listed with its own effect masked. The disableAI which that stun brought
// remains in force, since uncontrollable does not cancel it.
TEST(Buff, ControlEffectsIncludeOthersAndYieldToImmunity) {
    const struct {
        const char* what;
        std::vector<BuffInfo> landed;
        ControlEffects inForce;
        std::size_t staying;
    } cases[] = {
        {"a frost stuns", {buffRow({frozen})}, {frozen, stun, immoblilize, silence, disarm, disableAI}, 1},
        {"a later stun is refused", {buffRow({uncontrollable}), buffRow({stun})}, {uncontrollable}, 1},
        {"an earlier one waits", {buffRow({stun}), buffRow({uncontrollable})}, {disableAI, uncontrollable}, 2},
        {"the weak form lets silence through",
         {buffRow({uncontrollableweak}), buffRow({silence}), buffRow({frozen})},
         {uncontrollableweak, silence},
         2},
        {"a prison keeps what nobody is immune to",
         {buffRow({imprisonment}), buffRow({uncontrollable})},
         {disableAI, untargetable, invulnerable, uncontrollable},
         2},
    };
    for (const auto& [what, landed, inForce, staying] : cases) {
        Battlefield field;
        Unit& unit = field.add(emCampPlayer, {100, 0});
        for (const BuffInfo& row : landed) unit.giveBuff(row, nullptr);
        EXPECT_EQ(unit.buff_effects, inForce) << what;
        EXPECT_EQ(unit.buff_list.size(), staying) << what;
    }
}

TEST(Buff, RefusedBuffLeavesNoTrace) {
    Battlefield field;
    UnitFightInfo record = Battlefield::fighter();
    record.attr.str = 10;
    Unit& unit = field.add(emCampPlayer, {100, 0}, record);
    unit.giveBuff(buffRow({uncontrollable}), nullptr);
    const Attributes before = unit.attribs;
    // The writable copy adds a bonus and a puppet to the stun, so a refused buff that applied
    // either one would show below.
    const auto row = std::make_shared<BuffRow>(*buffRow({stun}));
    row->setBonus(&Attributes::ap, 500);
    row->Puppet = "SilverDragon";
    int removals = 0;
    // Made by hand instead of through giveBuff, so that onRemoved can be overridden before the
    // buff is added.
    const auto buff = make<Buff>(row, unit, nullptr, nullptr);
    buff->onRemoved.override([&](auto base, Buff&) {
        ++removals;
        base();
    });
    unit.addBuff(buff);
    EXPECT_EQ(unit.attribs.ap, before.ap);
    EXPECT_EQ(unit.attribs.totalhp, before.totalhp) << "derived attributes count once";
    EXPECT_EQ(unit.puppet_stack.size(), 1u);
    // One call of the handler is the total for the refusal and this removal together.
    unit.removeBuff(buff);
    EXPECT_EQ(removals, 1);
}

TEST(Buff, BonusesGrowWithTheCasterAsItStood) {
    Battlefield field;
    UnitFightInfo strong = Battlefield::fighter();
    strong.attr.ap = 200;
    Unit& caster = field.add(emCampPlayer, {100, 0}, strong);
    Unit& unit = field.add(emCampPlayer, {200, 0});
    const auto row = std::make_shared<BuffRow>();
    row->attr.push_back({&Attributes::ap, 10, &Attributes::ap, 0.5});
    unit.giveBuff(row, &caster);
    // If the bonus were read anew after both rebuilds it would be 10; it stays at 10 + 0.5 * 200 =
    // 110.
    caster.info.attr.ap = 0;
    caster.rebuild();
    unit.rebuild();
    EXPECT_EQ(unit.attribs.ap, 110);
}

TEST(Buff, ShieldsPassOnWhatTheyCannotHold) {
    Battlefield field;
    UnitFightInfo record = Battlefield::fighter({strike()}, 1000);
    record.fix.set(&Attributes::hp, 3);
    Unit& unit = field.add(emCampPlayer, {100, 0}, record);
    const auto row = std::make_shared<BuffRow>();
    row->ShieldValue = 100;
    row->ShieldType = ShieldType::ap;
    const auto first = unit.giveBuff(row, nullptr), second = unit.giveBuff(row, nullptr);
    EXPECT_EQ(first->shield, 300) << "grows with its owner's HP";
    const auto hit = [&](double amount, DamageType type) { return unit.takeDamage({.amount = amount, .type = type}); };
    // An ap shield lets sp damage through in full. The ap hits then use up 200 of the first
    // shield, its last 100 with 150 of the second, and finally the remaining 150, so that 50 of
    // the last 200 get through.
    EXPECT_EQ(hit(50, DamageType::sp), 50);
    EXPECT_EQ(hit(200, DamageType::ap), 0);
    EXPECT_EQ(hit(250, DamageType::ap), 0) << "the second shield takes the rest";
    EXPECT_TRUE(first->isRemoved);
    EXPECT_EQ(second->shield, 150);
    EXPECT_EQ(hit(200, DamageType::ap), 50);
}

TEST(Buff, LastsItsTimeInSteps) {
    Battlefield field;
    Unit& unit = field.add(emCampPlayer, {100, 0});
    field.add(emCampEnemy, {900, 0});
    unit.giveBuff(buffRow({silence}, 5), nullptr);
    // 83 steps of 0.06 make 4.98 seconds, just short of 5; the 84th reaches 5.04 and ends the
    // buff.
    for (int i = 0; i < 83; ++i) field.engine.update(0.06);
    EXPECT_EQ(unit.buff_list.size(), 1u);
    field.engine.update(0.06);
    EXPECT_TRUE(unit.buff_list.empty());
}

}  // namespace
}  // namespace ed

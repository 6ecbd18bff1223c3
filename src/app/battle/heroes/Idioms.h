#pragma once
// What several hero and boss scripts do alike. README.md in this folder shows how a script is written.

#include <functional>

#include "app/battle/Engine.h"

namespace ed {

// A skill's row, changed for as long as this object lives:
//
//     RowPatch patch(skill);
//     patch->coe *= 3;
//     return base(target, source);
class RowPatch {
public:
    explicit RowPatch(Skill& skill) : skill_(skill), kept_(skill.conf) {}
    ~RowPatch() { skill_.conf = kept_; }
    RowPatch(const RowPatch&) = delete;
    RowPatch& operator=(const RowPatch&) = delete;

    SkillRow* operator->() { return &skill_.conf; }

private:
    Skill& skill_;
    SkillRow kept_;
};

// 1 for those who begin on the left of the field, -1 on the right. A camp is the player's or the others', and may
// begin on either side.
int sideOf(const Unit& unit);

// A copy of a buff's row with another number for one attribute; nothing for an id without a row.
BuffInfo buffWith(const Engine& engine, int id, Attribute attribute, double amount);

// Charged ultimate: its first attack event begins to gather strength, and the second one, a tap on the
// hero card or an interruption releases it, with the share of its power that was gathered. `onRelease`
// runs right after the strike.
void chargeUltimate(Skill& ultimate, double fullCharge, std::function<void()> onRelease = nullptr);

// Walks on while casting, to stop `distance` short of a point after that time.
void dashTowards(Unit& unit, Point point, double distance, double time);

// The caster begins each cast at its own edge of the field, `start` from the middle, and runs towards the
// middle until the first attack event, at a speed that would take it `way` in the whole phase.
void runInFromEdge(Skill& skill, double start, double way);

// The first attack event leaps at the target. The others strike it, each after its price was paid.
void leapAndPay(Skill& skill, void (*pay)(Skill& skill));
// Such a price: scriptArg1 percent of the caster's HP. The buff gives scriptArg2 of physical power for it.
void payForStrength(Skill& skill, int buff);

// Adds speed in the straight direction from the projectile down to a point on the ground.
void kick(Projectile& projectile, Point ground, double speed);

// The skill's projectiles fly towards the ground this far below the target's feet, as the screen shows it.
void throwAtGround(Skill& skill, double depth);

// After the base update of a missile: cancels its gravity, and bends its flight towards the unit if there
// is one.
void steer(Projectile& missile, const Unit* unit, double rate, double dt);

// An effect on the field, shifted and layered like the point effect of the skill's row.
void playEffectAt(const Skill& skill, std::string_view name, Point ground, EffectLayer otherwise = AmongUnits);

// The picture of an ultimate that flies or jumps stands at its caster, from the first strike on.
void pictureAtCaster(Skill& ultimate);
// What is thrown at one foe hits no ground: there the picture comes with the first hit of a cast.
void pictureAtFirstHit(Skill& ultimate);

// While the field darkens for the hand-cast ultimate, its target stays bright like its caster.
void keepTargetLit(Unit& unit, Skill& ultimate);

// The same, and whoever the ultimate is meant for gets this buff when the cast begins.
void markTarget(Unit& unit, Skill& ultimate, int buff);

// The caster wears this buff while it casts the skill.
void wearWhileCasting(Skill& skill, int buff);

// The skill's hits also take as much energy as its scriptArg1 says.
void burnEnergy(Skill& skill);

// As long as `walk` runs, the unit stops walking this far from where it wants to go.
void walkWithReach(DecisionMaker& ai, double reach, const auto& walk) {
    const double own = std::exchange(ai.owner.attack_range, reach);
    walk();
    ai.owner.attack_range = own;
}

// Who comes when a unit summons a hero of the game data, at its own star and rank. Change it as you like
// before it is summoned.
HeroFightInfo summonInfo(const Unit& summoner, std::string_view id, int level);

// Builds the summon and places it, looking where its summoner looks. Nothing when the game data lack it.
Unit* summonAt(Point position, Unit& summoner, const HeroFightInfo& summon);

}  // namespace ed

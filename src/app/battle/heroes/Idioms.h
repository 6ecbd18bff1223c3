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

// A copy of a buff's row with another number for one attribute; nothing for an id without a row.
BuffInfo buffWith(const Engine& engine, int id, Attribute attribute, double amount);

// Charged ultimate: its first attack event begins to gather strength, and the second one, a tap on the
// hero card or an interruption releases it, with the share of its power that was gathered. `onRelease`
// runs right after the strike.
void chargeUltimate(Skill& ultimate, double fullCharge, std::function<void()> onRelease = nullptr);

// Walks on while casting, to stop `distance` short of a point after that time.
void dashTowards(Unit& unit, Point point, double distance, double time);

// Begins a cast at the caster's own edge of the field, `start` from its middle, and runs `way` towards the
// middle while the phase lasts.
void runInFromEdge(Skill& skill, double start, double way, double time);

// Where the caster's side stands: 1 on the left of the field, -1 on the right.
int sideOf(const Unit& unit);

// Adds speed in the straight direction from the projectile down to the unit's feet.
void kick(Projectile& projectile, const Unit& unit, double speed);

// After the base update of a missile: cancels its gravity, and bends its flight towards the unit if there
// is one.
void steer(Projectile& missile, const Unit* unit, double rate, double dt);

// An effect at the caster, shifted and layered like the point effect of the skill's row.
void playCasterEffect(const Skill& skill, std::string_view name);

// Who comes when a unit summons a hero of the game data, at its own star and rank. Change it as you like,
// turn it into a record with the engine's tables, build a unit from that with createUnit, and place it with
// summonUnit.
HeroFightInfo summonInfo(const Unit& summoner, std::string_view id, int level);

}  // namespace ed

#pragma once

#include "app/battle/Op.h"
#include "app/battle/Rows.h"

namespace ed {

class Skill;
class Unit;

// A timed effect on one unit: bonuses, control effects, a shield, a transformation.
class Buff {
public:
    // Caster and skill may be missing: a stage, too, gives buffs.
    Buff(BuffInfo info, Unit& owner, Unit* caster, Skill* skill);

    // Adds bonuses and control effects to the owner, who has just emptied its own. False when the owner is
    // immune, and the buff is gone.
    bool apply();
    void onAddedServer();
    void onAddedClient();
    // Whether its shield takes damage of this type.
    bool absorbs(DamageType type) const;
    void showAbsorbed() const;

    void updateBase(double dt);
    double onDamagedBase(double damage, DamageType type);
    void onRemovedBase();

    // One step.
    Op<&Buff::updateBase> update{this};
    // Gives the damage that passes on.
    Op<&Buff::onDamagedBase> onDamaged{this};
    // Runs once, however the buff ends: time, death, a broken shield, the end of the wave.
    Op<&Buff::onRemovedBase> onRemoved{this};

    BuffInfo info;
    double time;  // left
    Unit& owner;
    Unit* caster;
    Attributes caster_attribs;  // as they stood when the buff was made
    Skill* skill;
    double shield = 0;  // left; 0 with hasShield is a shield that breaks at the next hit
    bool hasShield = false;
    bool isRemoved = false;

    // On the owner's view, for whoever wants to hide it for a while.
    int effect_id = 0;

private:
    bool applyEffect(ControlEffect effect);

    int shader_id = 0;
    int puppet_id = 0;
};

}  // namespace ed

#pragma once
// The hero TB and the raid boss TB wear the same form and send the same illusions.

#include "app/battle/heroes/Idioms.h"

namespace ed {

// While the buff of his ultimate lasts, his basic attack is a projectile with a long reach that earns no
// MP. The form ends with the buff's time or with his MP.
class TBForm {
public:
    explicit TBForm(Unit& unit);

    bool isWorn() const { return isWorn_; }
    // Removes all buffs and hides behind the mask while the ultimate is cast, steps back when it ends.
    void attachUltimate(Skill& ult);
    // The illusion that TB_atk2 sends, with its share of the original's numbers.
    std::optional<UnitFightInfo> simulacrumRecord(const Skill& atk2) const;
    // In the form that TB wears now, and for as long as it lives.
    void summonSimulacrum(const Skill& atk2, const UnitFightInfo& record, Point position);

private:
    std::shared_ptr<Buff> wear(std::shared_ptr<Buff> buff);
    void takeOff();

    Unit& unit_;
    bool isWorn_ = false;
    double attackRange_ = 0;  // of the basic attack out of form
    // The basic attack as it was.
    SkillRow row_;
    double cd_ = 0, rangeSQ_ = 0;
};

}  // namespace ed

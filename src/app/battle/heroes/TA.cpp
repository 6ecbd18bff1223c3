// TA strikes from behind the curtain. Her ultimate appears behind a foe, strikes, and breaks the floor open
// where it stood; after a kill a curtain takes the next blows; her cuts go on into whoever stands beside.
#include <algorithm>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr int unseenBuff = 214, steadyBuff = 213;
constexpr double behind = 120;

// Her shield: it takes a fixed part of each blow, and a number of blows.
struct Curtain {
    // Null while no curtain is up; the buff's onRemoved hook clears it.
    std::shared_ptr<Buff> buff;
    int lifeNum = 0;
    bool hasKilled = false;  // since it was last raised
};

// What one attack event of the ultimate leaves for the later ones: where she set out, where the
// foe stood, and whom she picked.
struct Ambush {
    Point startPos;
    std::optional<Point> aoePos;
    Unit* selectedTarget = nullptr;
};

// ---- Ultimate ----

void showCurtain(const Curtain& curtain, bool isShown) {
    // Clears the effect id as it removes the effect, so hiding twice does no harm and showing
    // again never leaves two effects behind.
    if (!curtain.buff || !curtain.buff->owner.actor) return;
    Buff& buff = *curtain.buff;
    if (buff.effect_id) buff.owner.actor->removeEffectWithID(std::exchange(buff.effect_id, 0));
    if (isShown && !buff.info->effect.empty())
        buff.effect_id = buff.owner.actor->addEffect(buff.info->effect, 0, true, {});
}

// Over the whole stage, so that nobody sees her go.
void shutCurtain(const Skill& ult) {
    if (!ult.engine.scene) return;
    const StageRect& stage = ult.engine.stage_rect;
    ult.engine.scene->playEffectOnScene("eff_point_TA_ult", {(stage.minX + stage.maxX) / 2, 0}, {1, 1}, 0,
                                        OverInterface);
}

void appearBehind(Skill& ult, Ambush& ambush) {
    if (!ult.target) return;
    ambush.selectedTarget = ult.target;
    ambush.aoePos = ult.target->position;
    shutCurtain(ult);
    // The step follows her own direction, so she lands beyond the foe: facing 1 with the foe at x
    // 400, she stands at 520.
    ult.caster.setPosition(ult.target->position + Point{ult.caster.direction * behind, 0});
}

// Puts her back where she started, then strikes around the remembered spot, wherever the foe has
// gone since. The damage is dealt directly, without takeEffectOn.
void breakFloor(Skill& ult, const Ambush& ambush) {
    Unit& caster = ult.caster;
    shutCurtain(ult);
    caster.setPosition(ambush.startPos);
    if (!ambush.aoePos) return;
    for (Unit& unit : ult.engine.foreachAliveUnit(ult.affectedCamp()))
        if (ult.reaches(unit, *ambush.aoePos))
            unit.takeDamage({.amount = ult.power(caster, unit).value, .type = ult.conf.dmgType, .source = &caster});
}

void attachAmbush(Unit& unit, Skill& ult, const Curtain& curtain) {
    Ambush& ambush = unit.remember<Ambush>();
    ult.start.override([&ambush, &curtain](auto base, Skill& skill, Unit* proposed) {
        // Noted before base, while she still stands at her own place; breakFloor brings her back
        // here. The curtain's effect stays hidden until finish.
        ambush.startPos = skill.caster.position;
        showCurtain(curtain, false);
        base(proposed);
    });
    ult.startPhase.override([](auto base, Skill& skill, int idx) {
        skill.caster.giveBuff(idx == 1 ? unseenBuff : steadyBuff, skill.caster);
        base(idx);
    });
    // The attack counter leads through the ultimate: 1 moves her behind the foe, 2 is the blow and
    // the only event that reaches base, 3 breaks the floor.
    ult.takeEffectAt.override([&ambush](auto base, Skill& skill, Point location, Entity* source) {
        const bool isAlive = ambush.selectedTarget && ambush.selectedTarget->isAlive();
        if (skill.attack_counter == 1) appearBehind(skill, ambush);
        if (skill.attack_counter == 2) {
            if (isAlive) skill.target = ambush.selectedTarget;
            base(location, source);
        }
        if (skill.attack_counter == 3) breakFloor(skill, ambush);
    });
    ult.takeEffectOn.override([&ambush](auto base, Skill&, Unit&, Entity* source) {
        // The unit passed in is ignored in favour of the one picked at the first event. Taking the
        // pointer out lets the blow land once per ambush, however often this is called.
        Unit* target = std::exchange(ambush.selectedTarget, nullptr);
        return target && target->isAlive() ? base(*target, source) : Effect{};
    });
    ult.finish.override([&curtain](auto base, Skill&) {
        showCurtain(curtain, true);
        base();
    });
}

// ---- Curtain ----

double takeLayer(Buff& buff, Curtain& curtain, double damage, DamageType type, double bonusMp) {
    // A kind of damage the buff does not absorb passes whole and costs no layer.
    if (!buff.absorbs(type)) return damage;
    Unit& owner = buff.owner;
    if (--curtain.lifeNum <= 0) owner.removeBuff(buff);
    owner.takeHeal(bonusMp, Field::mp);
    if (owner.engine.scene)
        owner.engine.scene->playEffectOnScene("eff_buff_TA_atk2_impact", owner.position - Point{0, 14}, {0.8, 0.8}, 0,
                                              UnderUnits);
    buff.showAbsorbed();
    // The blow that uses up the last layer is still reduced. With a shield of 60, a blow of 100
    // does 40 and one of 50 does nothing.
    return std::max(0.0, damage - buff.shield);
}

// A curtain that is still up is not replaced: its blows and its time are filled up again. Only a
// new one gets the hooks, so a blow is not counted twice.
void drawCurtain(Skill& atk2, Curtain& curtain) {
    if (!curtain.buff) {
        curtain.buff = atk2.createBuff(atk2.caster);
        curtain.buff->onDamaged.override([&curtain, &atk2](auto, Buff& buff, double damage, DamageType type) {
            return takeLayer(buff, curtain, damage, type, atk2.conf.script(1, 80));
        });
        curtain.buff->onRemoved.override([&curtain](auto base, Buff&) {
            base();
            // Without this the next cast would refill a curtain that is gone instead of making a
            // new one.
            curtain.buff = nullptr;
        });
        atk2.caster.addBuff(curtain.buff);
    }
    curtain.lifeNum = static_cast<int>(atk2.conf.script(2, 5));
    if (curtain.buff) curtain.buff->time = curtain.buff->info->time;
}

void attachCurtain(Unit& unit, Skill& atk2, Curtain& curtain) {
    atk2.start.override([&curtain](auto base, Skill&, Unit* proposed) {
        // Each cast uses up the kill that allowed it. A kill made after this point counts for the
        // next curtain.
        curtain.hasKilled = false;
        base(proposed);
    });
    atk2.canCastWithTarget.override([&curtain](auto base, Skill&, Unit* target) {
        const CastCheck check = base(target);
        // The kill is an extra condition on base's answer; the refusal passed on is still base's
        // own.
        return CastCheck{check && curtain.hasKilled, check.refusal};
    });
    atk2.takeEffectOn.override([&curtain](auto, Skill& skill, Unit&, Entity*) {
        // The target is ignored, since the curtain always goes to the caster.
        if (skill.caster.isAlive() && skill.conf.buff_info) drawCurtain(skill, curtain);
        return Effect{};
    });
    unit.killUnit.override([&curtain](auto base, Unit&, Unit& dead) {
        curtain.hasKilled = true;
        base(dead);
    });
    unit.nextBattle.override([&curtain](auto base, Unit&) {
        curtain.hasKilled = false;
        base();
    });
    // The curtain does not wait for her to get her breath back.
    unit.ai.findSkillToCast.override([&atk2](auto, DecisionMaker& ai) -> Skill* {
        // Replaces the usual choice: the first ready skill in list order wins. While global_cd is
        // running, ready skills other than atk2 are passed over.
        for (const auto& skill : ai.owner.skill_list) {
            const bool isReady = ai.mayCast(*skill) && skill->canCastWithTarget(ai.target) && skill->willCast();
            if (isReady && (skill.get() == &atk2 || ai.owner.global_cd <= 0)) return skill.get();
        }
        return nullptr;
    });
}

// ---- Cuts ----

void splash(Skill& atk4, const Unit& target) {
    // The reach is measured from the struck foe, who is left out because the cut itself has
    // already hit him. With scriptArg1 at 30, a power of 200 does 60 to each neighbour, as holy
    // damage whatever the skill's own type is.
    Unit& caster = atk4.caster;
    for (Unit& unit : atk4.engine.foreachAliveUnit(atk4.affectedCamp())) {
        if (&unit == &target || !atk4.reaches(unit, target.position)) continue;
        unit.takeDamage({.amount = atk4.power(caster, unit).value * atk4.conf.scriptArg1 / 100,
                         .type = DamageType::holy,
                         .source = &caster});
        unit.addEffect(atk4.conf.impactEffect, atk4.conf.impactZorder, {0, 60});
    }
}

}  // namespace

void TA(Unit& unit) {
    // Remembered even when a skill is missing, because the ultimate and atk2 hold references to
    // the same curtain.
    Curtain& curtain = unit.remember<Curtain>();
    if (Skill* ult = unit.skill("TA_ult")) attachAmbush(unit, *ult, curtain);
    if (Skill* atk2 = unit.skill("TA_atk2")) attachCurtain(unit, *atk2, curtain);
    if (Skill* atk3 = unit.skill("TA_atk3")) {
        // Opened seams do not care for a foe's level.
        atk3->takeEffectOn.override([](auto, Skill& skill, Unit& target, Entity*) {
            if (target.isAlive() && skill.conf.buff_info) target.addBuff(skill.createBuff(target));
            return Effect{};
        });
    }
    if (Skill* atk4 = unit.skill("TA_atk4")) {
        atk4->takeEffectAt.override([](auto, Skill& skill, Point location, Entity* source) {
            // Base is not called: the cut lands on the target first, then spreads from where he
            // stands.
            skill.takeEffectOn(*skill.target, source);
            splash(skill, *skill.target);
            if (!skill.conf.pointEffect.empty())
                playEffectAt(skill, skill.conf.pointEffect, location + Point{0, 40 - skill.conf.aniyShift});
        });
    }
}

}  // namespace ed::heroes

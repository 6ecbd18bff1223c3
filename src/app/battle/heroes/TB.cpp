/*
 * Gives a unit a shooting form for as long as a buff lasts, and lets its second skill summon an
 * image with a share of its attributes. The ultimate's buff passes through wear, which saves the
 * basic attack's values and rewrites them; when the buff is removed, takeOff puts them back.
 * Walking, the check for a new ultimate and the image's equipment all depend on whether the form
 * is worn. The hooks hold a pointer to the TBForm, so it has to live as long as they do.
 */
#include "app/battle/heroes/TB.h"

namespace ed {

namespace {

constexpr double extra_atkRange = 230;
constexpr double ult_tileXYSpeed = 1500;
constexpr double back_distance = -180;
constexpr int maskBuff = 90, mirrorBuff = 89, simulacrumFormBuff = 203;

void shootFromAfar(Skill& atk, double range) {
    atk.conf.maxRange = range;
    atk.conf.trackType = TrackType::projectile;
    atk.conf.aoeOrigin = AoeOrigin::None;
    atk.conf.tileArt = "eff_tile_TB_ult";
    atk.conf.tileXYSpeed = ult_tileXYSpeed;
    atk.conf.tileZSpeed = 0;
    atk.conf.time.hard = 1;
    atk.cd = 1.5;
    // The squared range is kept apart from conf.maxRange, so both must change together.
    atk.max_range_sq = range * range;
}

}  // namespace

// The range is read once, before the form changes it, so the longer reach is always counted from
// the plain one and does not grow with each wearing.
TBForm::TBForm(Unit& unit) : unit_(unit), attackRange_(unit.basic_skill ? unit.basic_skill->conf.maxRange : 0) {
    unit.ai.walkTo.override([this](auto base, DecisionMaker& ai, Destination destination) {
        if (!isWorn_) return base(destination);
        walkWithReach(ai, attackRange_ + extra_atkRange, [&] { base(destination); });
    });
}

void TBForm::attachUltimate(Skill& ult) {
    ult.start.override([](auto base, Skill& skill, Unit* proposed) {
        // The clearing comes first, or it would take the mask away as well.
        skill.caster.removeAllBuffs();
        skill.caster.giveBuff(maskBuff, skill.caster);
        base(proposed);
    });
    ult.createBuff.override([this](auto base, Skill&, Unit& target) { return wear(base(target)); });
    ult.finish.override([](auto base, Skill& skill) {
        base();
        // The shift comes after base has finished the cast; where sideOf gives 1, x falls by 180.
        skill.caster.position.x += back_distance * sideOf(skill.caster);
        skill.caster.setAction("Idle", false);
    });
}

std::shared_ptr<Buff> TBForm::wear(std::shared_ptr<Buff> buff) {
    buff->update.override([](auto base, Buff& buff, double dt) {
        base(dt);
        // Base may have ended the buff in this very step, so it is not removed twice. The form
        // ends when the mp runs out.
        if (!buff.isRemoved && buff.owner.getMp() <= 0) buff.owner.removeBuff(buff);
    });
    buff->onRemoved.override([this](auto base, Buff&) {
        takeOff();
        base();
    });
    // Only the first wearing saves the row. Saving again while the form is on would store the
    // shooting values as the plain ones, and takeOff could not bring the old attack back.
    const bool wasWorn = std::exchange(isWorn_, true);
    if (Skill* atk = unit_.basic_skill) {
        if (!wasWorn) {
            row_ = atk->conf;
            cd_ = atk->cd;
            rangeSQ_ = atk->max_range_sq;
        }
        shootFromAfar(*atk, attackRange_ + extra_atkRange);
        atk->conf.aimTarget = true;
        atk->conf.mp = 0;
    }
    if (unit_.heroPanel) {
        unit_.heroPanel->changePortrait("boss_0109");
        unit_.heroPanel->showMpMarker(true);
    }
    return buff;
}

void TBForm::takeOff() {
    isWorn_ = false;
    if (Skill* atk = unit_.basic_skill) {
        atk->conf = row_;
        atk->cd = cd_;
        atk->max_range_sq = rangeSQ_;
    }
    // A cast begun in the form must not run on with the restored values.
    if (unit_.current_skill) unit_.current_skill->interrupt();
    if (unit_.heroPanel) {
        unit_.heroPanel->changePortrait(unit_.info.uid);
        unit_.heroPanel->showMpMarker(false);
    }
}

std::optional<UnitFightInfo> TBForm::simulacrumRecord(const Skill& atk2) const {
    HeroFightInfo hero = summonInfo(unit_, "hero_3210", atk2.level);
    hero.skills.clear();
    // No record, or one without skills, means no image; the erase below needs at least one skill.
    std::optional<UnitFightInfo> record = unit_.engine.tables->fightInfo(hero);
    if (!record || record->skills.empty()) return {};
    record->skills.erase(record->skills.begin(), record->skills.end() - 1);  // the basic attack stays

    // With scriptArg1 30, growth 1 and level 20 the share is 0.5, so a factor of 0.8 becomes 0.4.
    const double share = (atk2.conf.scriptArg1 + atk2.conf.growth1Value * atk2.level) / 100;
    using A = Attributes;
    const Attribute shared[] = {&A::scri, &A::acri, &A::sp,  &A::ap,  &A::sd, &A::ad,
                                &A::dod,  &A::iad,  &A::isd, &A::hit, &A::hp};
    const Attribute none[] = {&A::str, &A::int_, &A::agi, &A::hpt, &A::mpt, &A::spt, &A::vmp,
                              &A::map, &A::msp,  &A::mpm, &A::hlp, &A::hpr, &A::mpr, &A::hri};
    for (Attribute attribute : shared) record->fix.set(attribute, share * record->fix.factor(attribute));
    for (Attribute attribute : none) record->fix.set(attribute, 0);
    return record;
}

void TBForm::summonSimulacrum(const Skill& atk2, const UnitFightInfo& record, Point position) {
    Unit& simulacrum = unit_.engine.createUnit(record, unit_.camp, emUnitType_Simulacrum);
    simulacrum.direction = unit_.direction;
    simulacrum.giveBuff(mirrorBuff, simulacrum);
    simulacrum.dieEffect = atk2.conf.mirrorDieEffect;
    // The image takes the form its summoner has at this moment. The reach is copied into the hook,
    // so a later change of form leaves the image as it is.
    if (isWorn_) {
        simulacrum.giveBuff(simulacrumFormBuff, unit_);
        const double reach = attackRange_ + extra_atkRange;
        if (simulacrum.basic_skill) shootFromAfar(*simulacrum.basic_skill, reach);
        simulacrum.ai.walkTo.override([reach](auto base, DecisionMaker& ai, Destination destination) {
            walkWithReach(ai, reach, [&] { base(destination); });
        });
    }
    // It enters the field only after its buffs, range and walking are set.
    unit_.engine.summonUnit(simulacrum, position, unit_);
}

namespace heroes {

void TB(Unit& unit) {
    TBForm& form = unit.remember<TBForm>(unit);
    if (Skill* ult = unit.skill("TB_ult")) {
        form.attachUltimate(*ult);
        ult->canCastWithTarget.override([&form](auto base, Skill& skill, Unit* target) {
            // Besides base's conditions he needs 500 mp and must not be wearing the form already.
            return CastCheck{base(target) && skill.caster.getMp() >= 500 && !form.isWorn()};
        });
    }
    if (Skill* atk2 = unit.skill("TB_atk2")) {
        atk2->takeEffectOn.override([&form](auto, Skill& skill, Unit& target, Entity*) {
            if (const auto record = form.simulacrumRecord(skill))
                form.summonSimulacrum(skill, *record, target.position + Point{0, 80});
            return Effect{};
        });
    }
}

}  // namespace heroes

}  // namespace ed

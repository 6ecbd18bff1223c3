// The lamp burns cold. After the transformation everything hits harder, wider and without a pause.
#include "app/battle/boss/BossIdioms.h"

namespace ed::boss {

namespace {

constexpr std::string_view attacks[] = {"Coco_ult", "Coco_atk", "Coco_atk2", "Coco_atk3"};

// Shared by the closures below, which hold it by reference. isMega goes up when the transformation
// starts and is not lowered again; bonus is read from the row of Coco_mega, and stays 0 for a boss
// without that skill.
struct Lamp {
    bool isMega = false;
    double bonus = 0;
};

void setRow(Unit& boss, std::string_view skillName, const auto& change) {
    if (Skill* skill = boss.skill(skillName)) change(skill->conf);
}

// Swaps in a changed copy of the buff row, so that others who hold the old one see no difference.
// A row without a buff is left as it is.
void freezeWhatItHits(SkillRow& row) {
    if (!row.buff_info) return;
    const std::shared_ptr<BuffRow> buff = make<BuffRow>(*row.buff_info);
    buff->effect = "eff_impact_Coco_mega_ult";
    buff->ControlEffects = {ControlEffect::frozen};
    row.buff_info = buff;
}

// Fields left out keep what was set at the beginning: the cooldown of Coco_atk2 falls from 9 to 6,
// while Coco_ult stays at 12 and keeps its hard time of 2.
void burnCold(Unit& boss) {
    setPace(boss, {{.skill = "Coco_ult", .cd = 12},
                   {.skill = "Coco_atk", .cd = 3, .hard = 0},
                   {.skill = "Coco_atk2", .cd = 6, .hard = 0},
                   {.skill = "Coco_atk3", .cd = 6, .hard = 0}});
    setRow(boss, "Coco_ult", [](SkillRow& row) {
        row.tileDistance = 1080;
        row.tileXYSpeed = 250;
        row.tileArt = "eff_point_light";
        row.yShift = 100;
        freezeWhatItHits(row);
    });
    setRow(boss, "Coco_atk2", [](SkillRow& row) {
        row.aoeOrigin = AoeOrigin::self;
        row.aoeShape = AoeShape::rectangle;
        row.shapeArg1 = 1080;
        row.shapeArg2 = 480;
    });
    setRow(boss, "Coco_atk3", [](SkillRow& row) {
        row.aoeOrigin = AoeOrigin::self;
        row.aoeShape = AoeShape::circle;
        row.shapeArg1 = 500;
    });
}

void attachUltimate(Skill& ult, const Lamp& lamp) {
    ult.onAttackFrame.override([&lamp](auto base, Skill& skill) {
        base();
        if (!lamp.isMega && skill.attack_counter == 1) playEffectAt(skill, "eff_point_Coco_ult", skill.caster.position);
    });
    // The cold light comes in from behind the boss.
    ult.launchPoint.override([&lamp](auto base, Skill& skill) {
        LaunchPoint launch = base();
        if (!lamp.isMega) return launch;
        const StageRect& stage = skill.engine.stage_rect;
        const double facing = skill.caster.direction;
        // With minX at 0 and a launch at x = 400 facing right, 400 - 650 = -250 is held at 0;
        // facing left, the limit is maxX instead.
        const double x = launch.ground.x - 650 * facing;
        return LaunchPoint{{facing > 0 ? std::max(x, stage.minX) : std::min(x, stage.maxX), -70}, 10};
    });
}

void attachStorm(Skill& atk2, const Lamp& lamp) {
    atk2.takeEffectAt.override([&lamp](auto base, Skill& skill, Point location, Entity* source) {
        // The transformed storm shows its picture on the targets instead, in takeEffectOn, so the
        // one for the place is taken out of the row before the base runs.
        if (lamp.isMega) skill.conf.pointEffect = {};
        base(location, source);
    });
    atk2.takeEffectOn.override([&lamp](auto base, Skill& skill, Unit& target, Entity* source) {
        if (lamp.isMega && skill.engine.scene)
            skill.engine.scene->playEffectOnScene("eff_point_Coco_atk2", target.position, {skill.caster.direction, 1});
        return base(target, source);
    });
}

void attachMega(Skill& mega, Lamp& lamp) {
    lamp.bonus = mega.conf.scriptArg1;
    mega.start.override([&lamp](auto base, Skill& skill, Unit* target) {
        lamp.isMega = true;
        // The old buffs are cleared before the new one is given, or it would go with them.
        skill.caster.removeAllBuffs();
        skill.caster.giveBuff(static_cast<int>(skill.conf.scriptArg2), skill.caster);
        base(target);
        freezeAllBut(skill.caster);
    });
    // The skills get their new rows while the field still stands; only then does the thaw let the
    // fight go on.
    mega.finish.override([](auto base, Skill& skill) {
        showMega(skill.caster);
        burnCold(skill.caster);
        base();
        skill.engine.unfreeze();
    });
    // No control effect holds the transformation up.
    mega.canCastWithTarget.override([](auto base, Skill& skill, Unit* target) {
        // The three effects are lifted for the length of the base check alone and put back
        // afterwards, so for anything else they still hold the boss.
        const ControlEffects effects = skill.caster.buff_effects;
        skill.caster.buff_effects.remove({ControlEffect::stun, ControlEffect::disarm, ControlEffect::silence});
        const CastCheck check = base(target);
        skill.caster.buff_effects = effects;
        return check;
    });
}

}  // namespace

void Coco(Unit& unit) {
    Lamp& lamp = unit.remember<Lamp>();
    castFreely(unit, "Coco_ult");
    setPace(
        unit,
        {{"Coco_ult", 12, 2, 2, 3.5}, {"Coco_atk", 3, 2, 2}, {"Coco_atk2", 9, 9, 2, 2}, {"Coco_atk3", 6, 10, 2, 1.5}});
    for (std::string_view name : attacks) {
        Skill* skill = unit.skill(name);
        if (!skill) continue;
        skill->attack.override([&lamp](auto, Skill&, Unit& target, Damage damage) {
            // Read anew at each hit, so the bonus counts from the moment the transformation
            // starts. The base is not called: the damage goes straight to the target.
            damage.extraDmgPer = lamp.isMega ? lamp.bonus : 0;
            return target.takeDamage(damage);
        });
    }
    if (Skill* ult = unit.skill("Coco_ult")) attachUltimate(*ult, lamp);
    if (Skill* atk2 = unit.skill("Coco_atk2")) attachStorm(*atk2, lamp);
    if (Skill* mega = unit.skill("Coco_mega")) attachMega(*mega, lamp);
}

}  // namespace ed::boss

/*
 * Gives bosses their common traits in two ways. Some helpers wrap a unit's methods, so that later
 * calls pass through the added layer first; the others change the unit, its skills or the engine
 * on the spot, which lets them serve in mid-fight as well. Whoever calls freezeAllBut must call
 * the engine's unfreeze later.
 */
#include "app/battle/boss/BossIdioms.h"

namespace ed {

void makeImmobile(Unit& boss, double width, double viewScale) {
    boss.engine.stage_rect.maxX -= width;
    boss.setAction.override(
        [](auto base, Unit&, std::string_view name, bool loop) { base(name == "Move" ? "Idle" : name, loop); });
    boss.update.override([](auto base, Unit& boss, double dt) {
        // Cleared ahead of the base, so that no speed gathered since the last update can move the
        // boss.
        boss.walk_v = boss.knockup_v = {};
        boss.knockup_time = 0;
        base(dt);
    });
    // Its picture is never mirrored.
    boss.getRuntimeScale.override([viewScale](auto, Unit& boss) {
        const double scale = (boss.manually_casting ? 1.2 : 1) * viewScale;
        return Scale{scale, scale};
    });
}

void freezeAllBut(Unit& boss) {
    boss.engine.freeze();
    boss.unfreeze();
}

void thinMagicDefence(const Damage& hit, Resistance& resistance) {
    if (hit.type == DamageType::sp) resistance.armour *= 0.75;
}

void atFirstUpdate(Unit& boss, std::function<void(Unit& boss)> what) {
    bool& hasBegun = boss.remember<bool>();
    boss.update.override([&hasBegun, what = std::move(what)](auto base, Unit& boss, double dt) {
        // The flag is up before `what` runs, so even an update from inside it would not start it
        // again.
        if (!std::exchange(hasBegun, true)) what(boss);
        base(dt);
    });
}

void showMega(Unit& boss) {
    if (boss.actor) boss.actor->setImageSuffix("mega");
}

void setPace(Unit& boss, std::initializer_list<Pace> skills) {
    for (const Pace& pace : skills) {
        Skill* skill = boss.skill(pace.skill);
        if (!skill) continue;
        SkillRow& row = skill->conf;
        skill->cd = pace.cd.value_or(skill->cd);
        row.firstcd = pace.firstcd.value_or(row.firstcd);
        row.time.hard = pace.hard.value_or(row.time.hard);
        row.coe = pace.coe.value_or(row.coe);
        // Only a new priority calls for sorting; an entry without one leaves the order alone.
        if (!pace.pri) continue;
        row.pri = *pace.pri;
        boss.sortSkills();
    }
}

void castFreely(Unit& boss, std::string_view ultimate) {
    if (Skill* skill = boss.skill(ultimate)) skill->conf.cast = {CastType::Other, 0};
}

}  // namespace ed

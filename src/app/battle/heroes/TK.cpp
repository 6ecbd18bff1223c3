// TK's rockets look for whomever he aims at now. Every third one of his ultimate is a large one.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double turnRate = 700;

void loadRocket(SkillRow& row, int event) {
    const bool isLarge = event % 3 == 2;
    row.tileArt = isLarge ? "eff_tile_TK_atk3" : "TK_atk2_tile.png";
    row.tileOTTHeight = isLarge ? row.scriptArg4 : 0;
    row.tileXYSpeed = isLarge ? row.scriptArg5 : row.scriptArg2;
    row.tileZSpeed = isLarge ? row.scriptArg6 : 0;
}

std::shared_ptr<Projectile> lookForTarget(std::shared_ptr<Projectile> rocket) {
    if (!rocket) return rocket;
    rocket->update.override([](auto base, Projectile& rocket, double dt) {
        base(dt);
        const Unit* target = rocket.skill.target;
        const bool isFalling = rocket.zSpeed < rocket.tileGravity * dt;
        steer(rocket, target, turnRate, dt);
        if (isFalling && target) rocket.zSpeed -= turnRate * dt;
    });
    return rocket;
}

}  // namespace

void TK(Unit& unit) {
    if (Skill* ult = unit.skill("TK_ult")) {
        pictureAtFirstHit(*ult);
        // Rockets are heard where they land, and one that finds nobody to look for is not counted.
        ult->onAttackFrame.override([](auto base, Skill& skill) {
            RowPatch patch(skill);
            patch->onitornot = {};
            base();
            if (!skill.target) --skill.attack_counter;
        });
        ult->createProjectile.override([](auto base, Skill& skill) {
            loadRocket(skill.conf, skill.attack_counter);
            return lookForTarget(base());
        });
    }
    if (Skill* atk3 = unit.skill("TK_atk3"))
        atk3->createProjectile.override([](auto base, Skill&) { return lookForTarget(base()); });
}

}  // namespace ed::heroes

// OM cannot count helpings: each of his skills strikes as often as chance will have it.
#include <algorithm>
#include <array>
#include <cmath>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

// Percent for one, two, three and four strikes.
using Chances = std::array<double, 4>;
// Each row adds up to 100. The ladle's leading 0 means that his ultimate strikes at least twice.
constexpr Chances ladle{0, 40, 35, 25}, dumplings{60, 32, 8, 0}, helping{50, 35, 10, 5};

// Takes the shares off the roll one by one until it falls below zero. For the dumplings a roll of
// 70 leaves 10 after the first share and -22 after the second: two strikes. The fourth share is
// not tested, as four is what remains.
int rollStrikes(const Skill& skill, const Chances& chances) {
    constexpr std::string_view words[] = {"multicast_x2", "multicast_x3", "multicast_x4"};
    double roll = skill.engine.random.rand() * 100;
    int strikes = 1;
    for (; strikes < 4; ++strikes)
        if ((roll -= chances[strikes - 1]) < 0) break;
    // The words begin at two strikes, hence the index shifted by 2; a single strike shows nothing.
    if (strikes > 1 && skill.engine.scene)
        skill.engine.scene->popup(words[strikes - 2], skill.caster.camp == emCampPlayer ? "red" : "blue", skill.caster,
                                  false, "text");
    return strikes;
}

struct Lot {
    double number;
    Unit* unit;
};

// Everybody draws a lot, and the highest ones are served.
List<Unit*> pickTargets(const Skill& skill, const Chances& chances) {
    // Rolled before anyone is counted, so the word on the scene may promise more strikes than
    // there are units to serve.
    int strikes = rollStrikes(skill, chances);
    List<Lot> lots;
    for (Unit& unit : skill.engine.foreachAliveUnit(skill.affectedCamp()))
        lots.push_back({skill.engine.random.rand(), &unit});
    List<Unit*> picked;
    for (; strikes > 0 && !lots.empty(); --strikes) {
        const auto highest = std::ranges::max_element(lots, {}, &Lot::number);
        picked.push_back(highest->unit);
        // Whoever is served leaves the draw, so nobody is picked twice.
        lots.erase(highest);
    }
    return picked;
}

// So that it comes down on that spot.
void lobTo(Projectile& projectile, Point ground) {
    const double gravity = projectile.tileGravity, rise = projectile.zSpeed;
    if (gravity >= 0) return;
    // The later root of height + rise * t + gravity * t * t / 2 = 0, that is, the moment of
    // landing. Gravity -10, rise 10 and height 15 give (-10 - 20) / -10 = 3. Gravity that does not
    // pull down was turned away above, which also keeps the division from zero.
    const double time = (-rise - std::sqrt(rise * rise - 2 * gravity * projectile.height)) / gravity;
    projectile.velocity = (ground - projectile.position) * (1 / time);
}

}  // namespace

void OM(Unit& unit) {
    if (Skill* ult = unit.skill("OM_ult")) {
        ult->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
            Effect sum;
            for (int left = rollStrikes(skill, ladle); left > 0; --left) {
                const Effect effect = base(target, source);
                // The caller sees one effect: applied if one strike was, with the damages added
                // up.
                sum = {sum.applied || effect.applied, sum.damage + effect.damage};
            }
            return sum;
        });
    }
    if (Skill* atk2 = unit.skill("OM_atk2")) {
        atk2->createProjectile.override([](auto base, Skill& skill) {
            for (const Unit* foe : pickTargets(skill, dumplings)) {
                const std::shared_ptr<Projectile> dumpling = base();
                lobTo(*dumpling, foe->position);
                skill.engine.addProjectile(dumpling);
            }
            return std::shared_ptr<Projectile>();
        });
    }
    if (Skill* atk3 = unit.skill("OM_atk3")) {
        atk3->takeEffectOn.override([](auto base, Skill& skill, Unit&, Entity* source) {
            // The unit passed in is ignored; the guests are drawn afresh from the affected camp.
            for (Unit* guest : pickTargets(skill, helping)) base(*guest, source);
            return Effect{};
        });
    }
}

}  // namespace ed::heroes

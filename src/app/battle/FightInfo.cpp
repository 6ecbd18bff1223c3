/*
 * Fills fighter records from configuration values and turns their multipliers into the numbers of
 * a fight. A Fix keeps one factor per attribute; fightingAttributes applies it last, while
 * readWounds uses its HP factor alone to scale carried HP. Lookups that find nothing answer with a
 * neutral value, an empty optional or a null pointer.
 */
#include "app/battle/FightInfo.h"

#include <algorithm>

namespace ed {

Fix::Fix(const Value& map) {
    map.eachEntry([&](std::string_view name, const Value& factor) {
        // Names that are no attribute are dropped without a word.
        if (Attribute attribute = findAttribute(name)) set(attribute, factor.number());
    });
}

void Fix::set(Attribute attribute, double factor) {
    for (Factor& entry : factors) {
        if (entry.attribute != attribute) continue;
        entry.factor = factor;
        return;
    }
    factors.push_back({attribute, factor});
}

double Fix::factor(Attribute attribute) const {
    for (const Factor& entry : factors)
        if (entry.attribute == attribute) return entry.factor;
    return 1;
}

double Fix::healthFactor() const {
    // A factor of 0 or less counts as 1, so HP can be divided by the result.
    const double health = factor(&Attributes::hp);
    return health > 0 ? health : 1;
}

void Fix::apply(Attributes& attributes) const {
    for (const Fix::Factor& entry : factors) {
        // The factor goes to totalhp; hp, the amount a unit starts with, is left alone.
        if (entry.attribute == &Attributes::hp)
            attributes.totalhp *= entry.factor;
        else if (entry.attribute == &Attributes::hri && !attributes.hasHri)
            attributes.add(entry.attribute, entry.factor);
        else
            attributes.*entry.attribute *= entry.factor;
    }
}

NpcToken::NpcToken(const Value& record)
    : id(record["id"].text()),
      lv(record["lv"].whole()),
      rank(record["rank"].whole()),
      star(record["star"].whole()),
      skill(record["skill"].whole()),
      enchant(record["enchant"].whole()),
      mp(record["mp"].number()),
      fix(record["fix"]),
      boss(record["boss"].whole()),
      key(record["key"].text()) {}

std::optional<int> HeroFightInfo::skillLevel(std::string_view skillId) const {
    // Callers read an empty result differently: culcHeroAttr skips the passive skill, fightInfo
    // assumes level 1.
    for (const SkillLevel& skill : skills)
        if (skill.id == skillId) return skill.level;
    return {};
}

ExtraData readWounds(const Value& hero, const Fix& fix) {
    ExtraData start{.custom_data = hero["times"].number()};
    // A recorded 500 under an HP factor of 1.5 starts at 750; without a record the optional stays
    // empty.
    if (const Value hp = hero["hp"]) start.hp = hp.number() * fix.healthFactor();
    if (const Value mp = hero["mp"]) start.mp = mp.number();
    return start;
}

const SkillInfo* UnitFightInfo::basicSkill() const {
    // The pointer leads into `skills`, so it lasts only until that vector changes.
    for (const SkillInfo& skill : skills)
        if (skill.conf.cast.type == CastType::dft) return &skill;
    return nullptr;
}

Attributes UnitFightInfo::fightingAttributes() const {
    Attributes attributes = attr;
    // Works on a copy, and fixAttr comes first so that the factors multiply its result too.
    fixAttr(heroType, attributes);
    fix.apply(attributes);
    return attributes;
}

}  // namespace ed

/*
 * Keeps one table that ties attribute names to members, and does all lookups, sums, limits and
 * conversions through it. Maps from the game data come in through add, which drops unknown names,
 * and go out through toValue. On top of that, fixAttr derives combat values from the primary
 * attributes, and culcAssistAttrs applies bonuses while keeping a separate record of what they
 * came to.
 */
#include "app/battle/Attributes.h"

#include <algorithm>
#include <cmath>

namespace ed {

namespace {

// The last two are not for the battlefield.
constexpr AttributeName names[] = {
    {"str", &Attributes::str}, {"int", &Attributes::int_},        {"agi", &Attributes::agi},
    {"ap", &Attributes::ap},   {"sp", &Attributes::sp},           {"ad", &Attributes::ad},
    {"sd", &Attributes::sd},   {"acri", &Attributes::acri},       {"scri", &Attributes::scri},
    {"dod", &Attributes::dod}, {"atkspd", &Attributes::atkspd},   {"movespd", &Attributes::movespd},
    {"hit", &Attributes::hit}, {"totalhp", &Attributes::totalhp}, {"hpt", &Attributes::hpt},
    {"mpt", &Attributes::mpt}, {"spt", &Attributes::spt},         {"vmp", &Attributes::vmp},
    {"map", &Attributes::map}, {"msp", &Attributes::msp},         {"mpm", &Attributes::mpm},
    {"hlp", &Attributes::hlp}, {"hpr", &Attributes::hpr},         {"mpr", &Attributes::mpr},
    {"iad", &Attributes::iad}, {"isd", &Attributes::isd},         {"hri", &Attributes::hri},
    {"hp", &Attributes::hp},   {"sklv", &Attributes::sklv},
};
// A new battlefield attribute must go before `hp` and raise attrib_count, or the span below cuts
// the list in the wrong place.
static_assert(std::size(names) == attrib_count + 2);

// Beyond these a number has no meaning in a fight, and its square must still be one.
constexpr double largest = 1e12, fastest = 10000;

}  // namespace

const std::span<const AttributeName, attrib_count> attrib_names{names, attrib_count};

Attribute findAttribute(std::string_view name) {
    for (const AttributeName& entry : names)
        if (entry.name == name) return entry.attribute;
    return nullptr;
}

void Attributes::add(Attribute attribute, double amount) {
    // One NaN would spread through every later sum, so an amount that is not finite changes
    // nothing, not even the flags below.
    if (!std::isfinite(amount)) return;
    this->*attribute = std::clamp(this->*attribute + amount, -largest, largest);
    // Set even for an amount of 0, since an `hri` or `hp` of 0 means something other than none.
    if (attribute == &Attributes::hri) hasHri = true;
    if (attribute == &Attributes::hp) hasHp = true;
}

void Attributes::add(const Value& map, double factor) {
    map.eachEntry([&](std::string_view name, const Value& amount) {
        if (Attribute attribute = findAttribute(name)) add(attribute, amount.number() * factor);
    });
}

bool Attributes::has(Attribute attribute) const {
    if (attribute == &Attributes::hri) return hasHri;
    if (attribute == &Attributes::hp) return hasHp;
    return this->*attribute != 0;
}

bool Attributes::restrain() {
    bool isSane = true;
    for (const AttributeName& entry : names) {
        const bool isSpeed = entry.attribute == &Attributes::atkspd || entry.attribute == &Attributes::movespd;
        const double limit = isSpeed ? fastest : largest;
        double& value = this->*entry.attribute;
        // NaN and infinities become 0 rather than the limit. A movespd of 12000 is held at 10000
        // and makes the result false.
        const double held = std::isfinite(value) ? std::clamp(value, -limit, limit) : 0;
        // Compared before `value` is overwritten, as it refers to the member itself; NaN equals
        // nothing and so also counts as beyond the limits.
        isSane = isSane && held == value;
        value = held;
    }
    return isSane;
}

Value Attributes::toValue() const {
    Value map = Value::table();
    for (const AttributeName& entry : names)
        if (has(entry.attribute)) map.set(entry.name, this->*entry.attribute);
    return map;
}

// With heroType 0, str 100 and agi 50, totalhp grows by 1800 and ap by 100 + 20 = 120. Any type
// other than 1 or 2 counts as strength.
void fixAttr(int heroType, Attributes& attr) {
    const double main = heroType == 1 ? attr.int_ : heroType == 2 ? attr.agi : attr.str;
    attr.totalhp += attr.str * 18;
    // Needs the raised totalhp from the line above: HP of the fighter's own is capped by it, and a
    // fighter without any starts full.
    attr.hp = attr.hasHp ? std::min(attr.hp, attr.totalhp) : attr.totalhp;
    attr.hasHp = true;
    attr.ap += main + attr.agi * 0.4;
    attr.sp += attr.int_ * 2.4;
    attr.ad += attr.str / 6.5 + attr.agi / 13;
    attr.sd += attr.int_ / 10;
    attr.acri += attr.agi / 2.5;
}

// Amounts go in before shares, so shares are taken of the raised values. With ap 100, amounts 10
// and 20 and shares 0.1 and 0.2, ap first becomes 120, then gains 0.3 of that, 36; the returned
// gain is 56.
Attributes culcAssistAttrs(Attributes& attr, std::span<const AssistAttr> assists) {
    Attributes gains;
    const auto gain = [&](Attribute attribute, double amount) {
        // A bonus to `hp` is recorded under `hp` alone, although it raises totalhp as well.
        gains.add(attribute, amount);
        // More health raises the full bar; a fighter without `hp` of its own stays at the top of it.
        if (attribute == &Attributes::hp) attr.add(&Attributes::totalhp, amount);
        if (attribute != &Attributes::hp || attr.hasHp) attr.add(attribute, amount);
    };
    for (const AttributeName& entry : names) {
        const AssistAttr* last = nullptr;
        for (const AssistAttr& assist : assists)
            if (assist.isFlat && assist.attr == entry.attribute) last = &assist;
        if (last) gain(entry.attribute, last->value);
    }
    for (const AttributeName& entry : names) {
        double share = 0;
        for (const AssistAttr& assist : assists)
            if (!assist.isFlat && assist.attr == entry.attribute) share += assist.value;
        // A share of `hp` gives nothing to a fighter without `hp` of its own, as there is no value
        // to take it of.
        if (share != 0 && attr.has(entry.attribute)) gain(entry.attribute, attr.*entry.attribute * share);
    }
    return gains;
}

}  // namespace ed

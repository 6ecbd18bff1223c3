/*
 * Works out what a player's heroes, equipment, titles and formations amount to, from the player's
 * own tables and the rows in legacyConfig(). Attributes grow in three steps: getHeroBasicAttrs
 * takes the hero alone, getHeroAttrs adds what comes from outside and keeps amounts and shares
 * apart, and getHeroCalc applies the shares. Nothing is cached, so a result follows every change
 * of the tables. The views are copies with fields added, while addExp writes into the hero it is
 * given.
 */
#include "app/developer/legacy/PlayerBase.h"

#include <algorithm>
#include <cmath>

#include "app/developer/legacy/Config.h"

namespace developer {

namespace {

constexpr const char* equipSlots[] = {"0", "1", "2"};
constexpr int sevenPlaces = 7;

// A missing part becomes an empty table, so that the methods can look things up and loop without
// asking.
Value tableOf(const Value& info, const char* key) { return info.has(key) ? info[key] : Value::table(); }
Value heroRow(const Value& hero) { return legacyConfig()["heroConfig"][hero["heroId"].text()]; }
Value equipRow(const Value& equip) { return legacyConfig()["equip"][equip["equipId"].text()]; }
// What a hero needs from its level to the next: the level's value2 times the hero's own factor, as
// 100 x 1.5 = 150. It is 0 where the table has no such level, which addExp takes as the end.
double level2Exp(const Value& hero) {
    return legacyConfig()["levelExp"][hero["level"].text()]["value2"].number() * heroRow(hero)["exp"].number();
}

// The handle is passed by value, but the sum lands in the caller's table. A name not there yet
// starts from 0.
void add(Value attributes, std::string_view name, double amount) {
    attributes.set(name, attributes[name].number() + amount);
}
void addAll(Value attributes, const Value& more, double factor = 1) {
    more.eachEntry([&](std::string_view name, const Value& value) { add(attributes, name, value.number() * factor); });
}
void copyFields(Value view, const Value& row, std::initializer_list<const char*> fields) {
    for (const char* field : fields) view.set(field, row[field]);
}

// The keys of a table by their numbers.
std::vector<std::pair<std::string, Value>> sorted(const Value& table) {
    auto entries = table.entries();
    // By number, because as text "10" would come before "5".
    std::ranges::stable_sort(entries, {}, [](const auto& entry) { return Value(entry.first).number(); });
    return entries;
}

template <class Holds>
bool allOf(const Value& ids, Holds holds) {
    // std::ranges::all_of holds for an empty list, so without the first test a bond that names
    // nothing would be active for everyone.
    const std::vector<Value> list = ids.rows();
    return !list.empty() && std::ranges::all_of(list, holds);
}

}  // namespace

// Some saved names differ from the fields: "heros", "form_seven", and "books" for the skills.
PlayerBase::PlayerBase(const Value& info)
    : heroes(tableOf(info, "heros")),
      form(tableOf(info, "form")),
      sevenForm(tableOf(info, "form_seven")),
      attrFix(tableOf(info, "attrFix")),
      equips(tableOf(info, "equips")),
      skills(tableOf(info, "books")),
      shadows(tableOf(info, "shadows")),
      titles(tableOf(info, "titles")),
      extraBuff(tableOf(info, "extraBuff")),
      name(info["name"].text()),
      level(info["level"].number()) {}

// --- heroes

Value PlayerBase::getHero(const std::string& hid) const {
    const Value hero = heroes[hid];
    if (!hero) return {};
    // Name, price and the rest go into a copy and stay out of the player's own record.
    Value view = hero.copy();
    copyFields(view, heroRow(hero), {"name", "rank", "desp"});
    view.set("expMax", level2Exp(hero));
    // Asks by the id in the record, which therefore has to equal the key in `heroes`.
    view.set("price", getHeroPrice(hero["id"].text()));
    return view;
}

Value PlayerBase::getHeroSkills(const std::string& hid) const {
    const Value hero = heroes[hid];
    Value found = Value::table();
    // The first skill lies in the hero's record itself, while the other two slots hold keys into
    // `skills`. A slot without a book is left out.
    found.set("0", hero["skill_default"]);
    for (const char* slot : {"1", "2"})
        if (const Value book = hero["skills_ex"][slot]) found.set(slot, skills[book.text()]);
    return found;
}

// The hero's worth plus three quarters of all points gained. Growth is rounded down for each
// attribute, the total once more: worth 50, growth 2.5 at level 4 and 5 trained points give 50 +
// wholePart(0.75 x (7 + 5)) = 59.
double PlayerBase::getHeroAttrPrice(const std::string& hid) const {
    const Value hero = heroes[hid];
    double sum = 0;
    heroRow(hero)["grow"].eachEntry([&](std::string_view, const Value& growth) {
        sum += wholePart(growth.number() * (hero["level"].number() - 1));
    });
    hero["attrFix"].eachEntry([&](std::string_view, const Value& trained) { sum += trained.number(); });
    return legacyConfig().getHeroPriceConfig(hero["heroId"].text()) + wholePart(0.75 * sum);
}

double PlayerBase::getHeroPrice(const std::string& hid) const {
    double price = getHeroAttrPrice(hid);
    for (const char* slot : equipSlots) {
        const Value equip = equips[heroes[hid]["equip"][slot].text()];
        // What an empty slot lacks has no row, and priceOf gives 0 for that.
        price += legacyConfig().getEquipPrice(equip["equipId"].text(), equip["level"].number());
    }
    getHeroSkills(hid).eachEntry([&](std::string_view, const Value& skill) {
        price += legacyConfig().getSkillPrice(skill["skillId"].text(), skill["level"].number());
    });
    return price;
}

double PlayerBase::getHeroTrainLevel(const std::string& hid) const {
    return heroes[hid]["discipline"]["level"].number();
}

bool PlayerBase::bHeroOnForm(const Value& heroId) const {
    // The formations hold keys of `heroes`, but the question is about the kind of hero, so each
    // key is first led to its heroId. Standing in either formation is enough.
    const auto stands = [&](const auto& place) { return heroes[place.second.text()]["heroId"].sameId(heroId); };
    const auto battle = form.entries(), seven = sevenForm.entries();
    return std::ranges::any_of(battle, stands) || std::ranges::any_of(seven, stands);
}

bool PlayerBase::bSkillOnHero(const Value& skillId, const std::string& hid) const {
    const auto known = getHeroSkills(hid).entries();
    return std::ranges::any_of(known, [&](const auto& skill) { return skill.second["skillId"].sameId(skillId); });
}

bool PlayerBase::bEquipOnHero(const Value& equipId, const std::string& hid) const {
    return std::ranges::any_of(equipSlots, [&](const char* slot) {
        return equips[heroes[hid]["equip"][slot].text()]["equipId"].sameId(equipId);
    });
}

// Everything the bond names has to be there. Heroes are sought in the player's formations, whoever
// `hid` is; equipment and skills on this hero alone. An unknown type is never active.
bool PlayerBase::isComboActive(const Value& row, const std::string& hid) const {
    switch (row["type"].whole()) {
        case HERO: return allOf(row["heroes"], [&](const Value& id) { return bHeroOnForm(id); });
        case EQUIP: return allOf(row["equips"], [&](const Value& id) { return bEquipOnHero(id, hid); });
        case SKILL: return allOf(row["books"], [&](const Value& id) { return bSkillOnHero(id, hid); });
        default: return false;
    }
}

Value PlayerBase::getCombo(const std::string& hid) const {
    Value bonds = Value::list();
    // Bonds that are not active are listed as well, so a user of `param` has to look at `flag`.
    for (const Value& row : legacyConfig()["combo"][heroes[hid]["heroId"].text()].rows())
        bonds.append(Value::table({{"name", row["name"]}, {"flag", isComboActive(row, hid)}, {"param", row["param"]}}));
    return bonds;
}

// --- equipment

Value PlayerBase::calcEquipAttr(const Value& equip) const {
    const Value row = equipRow(equip);
    // Each refinement stage raises the growth per level. With updateEffect 10, refine 2 and stage
    // 3 it is 16, so an initial 100 becomes 100 + 16 x 4 = 164 at level 5. The same growth goes to
    // every attribute of the row.
    const double growth = row["updateEffect"].number() + row["refine"].number() * equip["stage"].number();
    Value attributes = Value::table();
    addAll(attributes, row["initial"]);
    for (const auto& [attribute, value] : attributes.entries())
        add(attributes, attribute, wholePart(growth * (equip["level"].number() - 1)));
    return attributes;
}

Value PlayerBase::getEquip(const std::string& eid) const {
    const Value equip = equips[eid];
    if (!equip) return {};
    Value view = equip.copy();
    copyFields(view, equipRow(equip),
               {"rank", "name", "updateSilver", "icon", "updateEffect", "type", "desp", "refinelv"});
    view.set("attr", calcEquipAttr(equip));
    view.set("price", legacyConfig().getEquipPrice(equip["equipId"].text(), equip["level"].number()));
    // The owner is a full view from getHero. That one prices equipment straight from the tables
    // and never calls getEquip, or the two would call each other without end.
    view.set("owner", getOwnerByEid(eid));
    return view;
}

Value PlayerBase::getHeroEquips(const std::string& hid) const {
    Value worn = Value::table();
    for (const char* slot : equipSlots) worn.set(slot, getEquip(heroes[hid]["equip"][slot].text()));
    return worn;
}

Value PlayerBase::getOwnerByEid(const std::string& eid) const {
    // Looks through the battle formation alone: what a hero outside it wears has no owner here.
    for (const auto& [place, hid] : form.entries())
        for (const char* slot : equipSlots)
            if (heroes[hid.text()]["equip"][slot].sameId(eid)) return getHero(hid.text());
    return {};
}

// --- attributes

Value PlayerBase::getHeroBasicAttrs(const std::string& hid) const {
    const Value hero = heroes[hid];
    // Absent rather than empty for an unknown hero; getHeroAttrs and getSevenFormAttr rely on that
    // to stop or skip.
    if (hero["heroId"].text().empty()) return {};
    const Value row = heroRow(hero);
    Value attributes = Value::table();
    // Base, growth, training and breakthroughs are added up in turn. Base 100, growth 2.5 at level
    // 4, 5 trained points and two breaks of 20 make 100 + 7 + 5 + 40 = 152.
    addAll(attributes, row["attr"]);
    row["grow"].eachEntry([&](std::string_view attribute, const Value& growth) {
        add(attributes, attribute, wholePart(growth.number() * (hero["level"].number() - 1)));
    });
    addAll(attributes, hero["attrFix"]);
    if (hero["break"].number() > 0) addAll(attributes, row["breakattr"], hero["break"].number());
    return attributes;
}

// Gives amounts and shares as two tables. They must not be mixed here, since a share applies to
// the whole amount, which is known only at the end. Both are absent for an unknown hero.
std::pair<Value, Value> PlayerBase::getHeroAttrs(const std::string& hid) const {
    Value flat = getHeroBasicAttrs(hid), shares = Value::table();
    if (!flat) return {};
    const Value hero = heroes[hid], special = heroRow(hero)["specialadd"];
    if (const double trained = getHeroTrainLevel(hid); trained > 0)
        add(flat, special["attr"].text(),
            wholePart(special["value"].number() + (trained - 1) * special["lv"].number()));
    for (const char* slot : equipSlots)
        if (const Value equip = equips[hero["equip"][slot].text()]) addAll(flat, calcEquipAttr(equip));
    // These are the player's levels for the ship and serve every hero, unlike the hero's own
    // attrFix, which holds trained points.
    attrFix.eachEntry([&](std::string_view attribute, const Value& ship) {
        add(flat, attribute, legacyConfig().getBattleShipAttr(attribute, ship["level"].number()));
    });
    // Every hero gains from the seven, whether it is one of them or not.
    addAll(flat, getSevenFormAttr());
    for (const Value& uid : hero["shadows"].rows()) {
        const Value shadow = shadows[uid.text()];
        // A key whose shadow the player no longer has is passed over.
        if (!shadow) continue;
        const Value given = getShadowAttr(shadow["shadowId"].text(), shadow["level"]);
        add(flat, given["type"].text(), given["value"].number());
    }
    getCombo(hid).eachItem([&](const Value& bond) {
        if (bond["flag"]) addAll(shares, bond["param"]);
    });
    getHeroSkills(hid).eachEntry([&](std::string_view, const Value& known) {
        const Value skill =
            legacyConfig().getSkill(known["skillId"].text(), known["level"].number(), hero["heroId"].text());
        // The type says whether the skill's numbers are shares or amounts. Skills of other types
        // add nothing here.
        if (skill["skillType"].sameId(PER_BUFF)) addAll(shares, skill["attr"]);
        if (skill["skillType"].sameId(BUFF)) addAll(flat, skill["attr"]);
    });
    return {flat, shares};
}

Value PlayerBase::getHeroCalc(const std::string& hid) const {
    auto [flat, shares] = getHeroAttrs(hid);
    for (const auto& [attribute, share] : shares.entries())
        flat.set(attribute, wholePart(flat[attribute].number() * (1 + share.number())));
    return flat;
}

Value PlayerBase::getSevenFormAttr() const {
    Value attributes = Value::table();
    const std::vector<Value> rows = legacyConfig()["formSevenAttr"].rows();
    for (int index = 1; index <= std::min<int>(sevenPlaces, static_cast<int>(rows.size())); ++index) {
        // Takes the basic attributes on purpose: getHeroAttrs calls this method, and asking it
        // here would never end.
        const Value basic = getHeroBasicAttrs(getHidOnFormSeven(index).text());
        if (!basic) continue;
        const Value row = rows[static_cast<std::size_t>(index - 1)], own = basic[row["attr"].text()];
        // A hero who has the attribute gives at least 1: 30 x 0.02 is 0.6, rounded down to 0 and
        // lifted to 1. One who lacks it gives 0.
        add(attributes, row["attr"].text(), own ? std::max(wholePart(own.number() * row["per"].number()), 1.0) : 0);
    }
    return attributes;
}

Value PlayerBase::getShadowAttr(const std::string& shadowId, const Value& level) {
    const Value row = legacyConfig()["shadowData"][shadowId];
    return Value::table({{"type", row["property"]}, {"value", row["level"][level.text()]}});
}

// --- the formation of seven

int PlayerBase::getFormSevenMax() const {
    int most = 0;
    // The keys are player levels, the values the places open from there on. With {5: 1, 10: 2, 20:
    // 3} a player of level 12 has 2, and one below level 5 none. The loop may stop at the first
    // key too high only because they are sorted.
    for (const auto& [from, count] : sorted(legacyConfig()["formSevenMax"])) {
        if (Value(from).number() > level) break;
        most = count.whole();
    }
    return most;
}

// Places count from 1 for the callers and from "0" in the table.
Value PlayerBase::getHidOnFormSeven(int index) const { return sevenForm[std::to_string(index - 1)]; }

// 0 is a place not open yet, 1 an open one without an entry, 2 one whose entry is empty, 3 one
// with a hero. The order of the tests matters, as an entry beyond the limit still counts as
// closed.
int PlayerBase::formSevenState(int index) const {
    if (index > getFormSevenMax()) return 0;
    const Value hid = getHidOnFormSeven(index);
    if (hid.isAbsent()) return 1;
    return hid.text().empty() ? 2 : 3;
}

// --- titles and shadows

Value PlayerBase::getDefaultTitles() const {
    std::vector<Value> found;
    legacyConfig()["titleConfig"].eachEntry([&](std::string_view id, const Value& row) {
        if (row["outer"].number() != 0)
            found.push_back(Value::table({{"conf", row.copy()}, {"title", titles[id].copy()}}));
    });
    // Rows whose `outer` is 0 were left out above; the others stand by it, and equal ones keep the
    // table's order.
    std::ranges::stable_sort(found, {}, [](const Value& title) { return title["conf"]["outer"].number(); });
    return Value::list(std::move(found));
}

// Titles come in three kinds. A baseValue of 1 or more gives fame; a smaller one is a share,
// either of the titles in targetID or, without those, of the whole. Say one title gives 120, a
// second adds 0.1 of it, which is 12, and a third has a share of 0.05: then 132 x 1.05 = 138.6,
// and the result is 138.
double PlayerBase::getAllFame() const {
    const auto valueOf = [](const Value& row, const Value& title) {
        return row["baseValue"].number() + row["updateValue"].number() * (title["level"].number() - 1);
    };
    double fame = 0, share = 0;
    for (const auto& [id, title] : titles.entries()) {
        if (title["level"].number() <= 0) continue;
        const Value row = legacyConfig()["titleConfig"][id];
        const double own = valueOf(row, title);
        if (row["baseValue"].number() >= 1) {
            fame += own;
        } else if (row["targetID"]) {
            for (const Value& target : row["targetID"].rows()) {
                if (const Value held = titles[target.text()])
                    fame += wholePart(valueOf(legacyConfig()["titleConfig"][target.text()], held) * own);
            }
        } else {
            share += own;
        }
    }
    return wholePart(fame * (1 + share));
}

bool PlayerBase::bOpenShadow() const {
    const Value row = legacyConfig()["levelOpen"]["shadow"];
    return row && level >= row["level"].number();
}

// --- experience

void Player::addExp(Value hero, double exp) const {
    add(hero, "exp_now", exp);
    add(hero, "exp_all", exp);
    const Value rank = heroRow(hero)["rank"];
    // Each turn is one level, and the need is asked anew because it depends on the level. With
    // needs of 100, 150 and 200, a hero of level 1 holding 330 rises to level 3 and keeps 80.
    for (double need; (need = level2Exp(hero)) > 0;) {
        const double now = hero["exp_now"].number();
        // A hero gets no further than three times the player's level. There exp_now stays one
        // short of the need and the surplus leaves exp_all too, so the two still agree: with 130
        // of 100, exp_now becomes 99 and exp_all loses 31.
        if (hero["level"].number() >= 3 * level) {
            if (now <= need) return;
            hero.set("exp_now", need - 1);
            return add(hero, "exp_all", -(now - need + 1));
        }
        if (now < need) return;
        add(hero, "exp_now", -need);
        add(hero, "level", 1);
        add(hero, "point", legacyConfig()["heroRecuit"][rank.text()]["capacity"].number());
    }
}

void Player::upgradeHeroes() const {
    // The entries are handles to the player's own records, so the gain stays although the method
    // is const.
    for (const auto& [hid, hero] : heroes.entries()) addExp(hero, 100);
}

}  // namespace developer

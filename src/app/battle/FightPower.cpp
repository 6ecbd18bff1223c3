/*
 * Adds up a hero's fight power from separate worths: start value and level, rank, skills,
 * equipment used up by earlier ranks, and equipment worn now. Equipment and assists are first
 * turned into attribute tables, which attributesWorth weighs with one coefficient per attribute.
 * getBasicFP sums and rounds the hero's own part; getHeroFP puts the assists of the companions on
 * top.
 */
#include "app/battle/FightPower.h"

#include <algorithm>

#include "app/battle/FightTables.h"
#include "core/Rounding.h"

namespace ed {

namespace {

// Rank 1 is worth nothing; rank 3 adds the rows "2" and "3" and multiplies their sum by 2.7.
double rankWorth(const FightTables& tables, int rank) {
    double sum = 0;
    for (int reached = 2; reached <= rank; ++reached)
        sum += tables["fightPower_rank"][std::to_string(reached)].number();
    return sum * 3 * 0.9;
}

double skillsWorth(const FightTables& tables, const Value& hero, int rank) {
    const Value power = tables["fightPower_hero"][hero["heroId"].text()];
    const int slots = FightTables::skillUnlock(rank);
    double sum = 0;
    // Each skill level counts 4, and each slot opened after the first adds a bonus of its own. At
    // rank 4 three slots are open: levels 10, 8 and 5 give 92, plus WtoG and GtoB.
    for (int slot = 0; slot < slots; ++slot) sum += hero["skills"][std::to_string(slot)].number() * 4;
    if (slots > 1) sum += power["WtoG"].number();
    if (slots > 2) sum += power["GtoB"].number();
    if (slots > 3) sum += power["BtoP"].number();
    return sum;
}

// What earlier ranks consumed still counts.
double consumedWorth(const FightTables& tables, const std::string& heroId, int rank) {
    double sum = 0;
    for (int consumed = 1; consumed < rank; ++consumed)
        for (const std::string& equip : tables.getAllEquip(heroId, consumed))
            sum += attributesWorth(tables, tables["item_equip"][equip]["att"]);
    return sum;
}

double wornWorth(const FightTables& tables, const Value& hero) {
    double sum = 0;
    // The enchantment's attributes are those of one level, so a piece at level 0 counts with its
    // own attributes alone.
    for (const HeroFightInfo::Equip& equip : tables.getWornEquip(hero))
        sum += attributesWorth(tables, tables["item_equip"][equip.id]["att"]) +
               equip.level * attributesWorth(tables, tables["enchant_enchant"][equip.id]["attr_enchant"]);
    return sum;
}

}  // namespace

double attributesWorth(const FightTables& tables, const Value& attributes) {
    const Value worth = tables["fightPower_attr"];
    double sum = 0;
    attributes.eachEntry([&](std::string_view name, const Value& amount) {
        sum += worth[name]["coefficient"].number() * amount.number();
    });
    return sum;
}

double getBasicFP(const FightTables& tables, const Value& hero) {
    const std::string heroId = hero["heroId"].text();
    // Records come from outside, and each rank is counted up to.
    const int rank = std::min(hero["rankLevel"].whole(), tables["heroRank_else"]["up"]["set"].whole(99));
    // The star level chooses how much one hero level is worth; the hero chooses the start value.
    const double initial = tables["fightPower_hero"][heroId]["initial"].number();
    const double perLevel = tables["fightPower_evo"][hero["starLevel"].text()].number();
    // The parts are summed with their fractions and rounded once, since rounding each part could
    // raise the total.
    return roundUp(initial + tables.getHeroLevel(hero) * perLevel + rankWorth(tables, rank) +
                   skillsWorth(tables, hero, rank) + consumedWorth(tables, heroId, rank) + wornWorth(tables, hero));
}

double getAssistFP(const FightTables& tables, const Value& hero, const AssistInfo& assist) {
    return attributesWorth(tables, getAssistAttrs(tables, hero, assist).toValue());
}

double getHeroFP(const FightTables& tables, const Value& hero, const std::vector<std::string>& companions) {
    // This part is already rounded, so it can be returned as it is when there are no companions.
    // Assists add fractions again, hence the second rounding below.
    double sum = getBasicFP(tables, hero);
    if (companions.empty()) return sum;
    for (const AssistInfo& assist : getEnabledAssists(tables, hero["heroId"].text(), companions))
        sum += getAssistFP(tables, hero, assist);
    return roundUp(sum);
}

}  // namespace ed

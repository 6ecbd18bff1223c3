// Raising heroes: equipment, ranks, stars, skills and experience.

#include "server/requests/Enchanting.h"
#include "server/requests/Families.h"
#include "server/requests/Town.h"

namespace {

// Raises a hero in exchange for items, souls, gold or skill points. Each request takes the hero
// from the asker's own, checks the conditions, pays and then changes him. wear and upRank depend
// on each other: six worn pieces make a rank, which empties the slots for the next set. A slot
// holds a table while a piece is worn and an empty text otherwise.
constexpr std::int64_t slots = 6;
// From here on the whole town hears of it.
constexpr std::int64_t famousRank = 7, famousStar = 3;

void wear(Call& call) {
    const Value hero = call.ownHero(0);
    const std::string slot = call.text(1);
    const std::string piece =
        call.tables.equip(call.text(0), hero["rankLevel"].integer(), call.parameter(1).integer(-1));
    Value equip = hero["equip"];
    // Refuses slots that the hero does not have, and slots where a piece is worn already, which
    // would be lost.
    require(equip.has(slot) && !equip[slot].isTable(), unknownThing);
    require(call.player.heroLevel(hero) >= call.tables.row("item_equip", piece)["WearLv"].integer(), levelTooLow);
    call.pay(piece, 1);
    equip.set(slot, Value::table({{"enchantExp", Value::table({{"expAll", 0}})}}));
    call.noteGuideStep(2);
    call.tellHero(hero);
}

// Uses up the six worn pieces. Part of what was put into their enchanting comes back as material.
void upRank(Call& call) {
    Value hero = call.ownHero(0);
    const std::int64_t rank = hero["rankLevel"].integer();
    require(rank < call.tables["heroRank_else"]["up"]["set"].integer(), unknownThing);
    // The loop only reads and collects. If the last of the six pieces is missing, the refusal
    // leaves the hero and his equipment untouched.
    double enchanted = 0;
    Value bare = Value::table();
    for (std::int64_t slot = 0; slot < slots; ++slot) {
        const Value piece = hero["equip"][std::to_string(slot)];
        require(piece.isTable(), notEnoughItems);
        enchanted += piece["enchantExp"]["expAll"].number();
        bare.set(std::to_string(slot), "");
    }
    // Counted over all six pieces together, before their enchanting disappears with them.
    returnEnchantMaterial(call, enchanted);
    hero.set("equip", bare);
    hero.set("rankLevel", rank + 1);
    if (rank + 1 >= famousRank) announce(call, "heroRankUP", {call.text(0)});
    call.tellHero(hero);
}

void upStar(Call& call) {
    Value hero = call.ownHero(0);
    const std::int64_t star = hero["starLevel"].integer();
    const Value now = call.tables.row("heroConfig_star", star), next = call.tables.row("heroConfig_star", star + 1);
    // Souls in the table add up over the stars, so only the difference is due: from a row with 30
    // to one with 80 it is 50. Gold is taken from the next row as it stands.
    call.pay(soulOf(call.text(0)), next["soul"].integer() - now["soul"].integer());
    call.pay("gold", next["gold"]["evolution"].integer());
    hero.set("starLevel", star + 1);
    if (star + 1 >= famousStar) announce(call, "heroStarUP", {call.text(0), star + 1});
    call.tellHero(hero);
}

void upSkill(Call& call) {
    const Value hero = call.ownHero(0);
    const std::int64_t heroLevel = call.player.heroLevel(hero);
    for (const auto& [slot, levels] : call.counts(1)) {
        Value skills = hero["skills"];
        require(skills.has(slot), unknownThing);
        const std::int64_t place = Value(slot).integer(), level = skills[slot].integer();
        const Value unlock = call.tables["heroConfig_skillUnlock"].at(static_cast<std::size_t>(place));
        require(hero["rankLevel"].integer() >= unlock["rank"].integer(), levelTooLow);
        // For a hero of level 40 and a limit of 10 a skill ends at 30. From 28 two more levels are
        // fine, three are refused.
        require(level + levels <= heroLevel - unlock["lvLimit"].integer(), levelTooLow);
        call.pay("skillPoint", levels);
        call.did("skill", levels);
        // Each level has its own price, read from the row of the level it starts from. Going from
        // 5 to 8 pays rows 5, 6 and 7. Places count from 0 but the price columns from 1.
        for (std::int64_t from = level; from < level + levels; ++from) {
            call.pay("gold", call.tables.row("skillConfig_lvPay", from)[std::to_string(place + 1)].integer());
        }
        skills.set(slot, level + levels);
    }
    call.tellHero(hero);
}

void feed(Call& call) {
    const std::string food = call.text(1);
    const Value row = call.tables.row("item_item", food);
    require(row["type"].sameId("exp"), unknownThing);
    for (const auto& [heroId, count] : call.counts(0)) {
        // Paid for one hero at a time, before he gets the experience. Three pieces worth 60 give
        // him 180.
        call.pay(food, count);
        call.raiseHero(call.ownHero(heroId), row["params"].number() * static_cast<double>(count));
    }
    call.noteGuideStep(2);
}

}  // namespace

Family heroes() {
    return {.requests = {{request::HERO_ACCOUNTER_EQUIP, wear},
                         {request::HERO_UPRANK, upRank},
                         {request::HERO_UPSTAR, upStar},
                         {request::HERO_UP_SKILL, upSkill},
                         {request::HERO_ADD_EXP, feed}}};
}

// How heroes grow: experience, stars, ranks with their equipment, skill levels, fight power and assists.

#include <array>
#include <cmath>
#include <map>

#include "content/data/Game.h"
#include "content/data/Skills.h"

namespace {

// Each rank of a hero wears the tier of the same number, in the six kinds of the role.
int countRanks(const Game& game) { return static_cast<int>(game.rows("tiers.txt").size()); }

// Builds the equipment ids from rank and kind number just as ItemMaker does, and reads their
// attributes from item_equip. Both must keep the same id scheme, and addItems must have run
// before.
void addRanks(Game& game) {
    const int ranks = countRanks(game);
    std::map<std::string, std::string> numbers;
    for (const Value& kind : game.rows("gear.txt")) numbers[kind["kind"].text()] = kind["no"].text();
    std::map<std::string, Value> outfits;
    for (const Value& role : game.rows("roles.txt")) outfits[role["role"].text()] = plainValue(role["gear"].text());

    for (const Value& fighter : game.fighters) {
        const std::string hero = fighter["id"].text();
        // Wider than isCollectable: heroes that players cannot own still get their ranks and
        // attributes, but are left out of the wearers below.
        if (!hero.starts_with("hero_")) continue;
        Value byRank = Value::table(), consumed = Value::list(), sum = Value::table();
        for (int rank = 1; rank <= ranks; ++rank) {
            Value ids = Value::list();
            entryOf(outfits, fighter["role"].text(), "roles.txt").eachItem([&](const Value& kind) {
                const std::string id = "equip_" + std::to_string(rank) + entryOf(numbers, kind.text(), "gear.txt");
                ids.append(id);
                // The sum is not reset between ranks, so it holds what all pieces up to the
                // current rank give together.
                game.table("item_equip")[id]["att"].eachEntry([&](std::string_view name, const Value& amount) {
                    sum.set(name, sum[name].number() + amount.number());
                });
                // A new table is stored only once a collectable hero goes into it, which leaves no
                // empty entries behind for the others.
                Value wearers = game.table("itemDetail_hero")[id];
                if (!wearers) wearers = Value::table();
                if (Game::isCollectable(hero)) {
                    wearers.set(hero, Value::list({rank}));
                    game.table("itemDetail_hero").set(id, wearers);
                }
            });
            byRank.set("rank" + std::to_string(rank), ids);
            // The copy is needed because sum goes on growing; without it the entries would share
            // one table and all show the last total. The highest rank is left out, as no further
            // rank uses up its pieces. With three ranks the list holds the totals of rank 1 and of
            // ranks 1 and 2.
            if (rank < ranks) consumed.append(sum.copy());
        }
        game.table("heroRank_equip").set(hero, byRank);
        game.table("heroRank_attr").set(hero, Value::table({{"rankAttr", consumed}}));
    }
    for (int rank = 2; rank <= ranks; ++rank) {
        // Stored under the rank that is left behind: reaching rank 2 gives 2 under "1", reaching
        // rank 3 gives 4 under "2".
        const int bonus = 2 * (rank - 1);
        const Value attr = Value::table({{"str", bonus}, {"int", bonus}, {"agi", bonus}});
        game.table("heroRank_dft").set(std::to_string(rank - 1), Value::table({{"attr", attr}}));
    }
    game.table("heroRank_else").set("up", Value::table({{"set", ranks}}));
}

// The three arrays run in parallel by star and must stay equally long, since souls alone sets the
// loop. The first star costs 10 souls and 1000 gold to summon, and its evolution is 0.
void addStarsAndSkills(Game& game) {
    constexpr std::array souls{10, 30, 80, 180, 330};
    constexpr std::array summon{1000, 10000, 50000, 200000, 500000};
    constexpr std::array evolution{0, 10000, 50000, 200000, 500000};
    for (std::size_t star = 0; star < souls.size(); ++star) {
        const Value gold = Value::table({{"summon", summon[star]}, {"evolution", evolution[star]}});
        game.table("heroConfig_star")
            .set(std::to_string(star + 1), Value::table({{"soul", souls[star]}, {"gold", gold}}));
    }
    Value unlock = Value::list();
    // The position in the list tells which skill is meant, so the order must be kept; the fourth
    // opens at rank 7 with a limit of 40.
    for (const auto& [rank, level] : std::array<std::pair<int, int>, 4>{{{1, 0}, {2, 0}, {4, 20}, {7, 40}}}) {
        unlock.append(Value::table({{"rank", rank}, {"lvLimit", level}}));
    }
    game.tables.set("heroConfig_skillUnlock", unlock);
}

void addFightPower(Game& game) {
    // Also decides which attributes get an assist priority, because addAssists goes through the
    // table made from it.
    const Value worth = Value::table(
        {{"str", 2.2},  {"int", 2.2}, {"agi", 2.2}, {"hp", 0.08}, {"ap", 1},    {"sp", 0.6},   {"ad", 4},
         {"sd", 5},     {"acri", 1},  {"scri", 1},  {"dod", 1.5}, {"hit", 1},   {"atkspd", 3}, {"movespd", 2},
         {"hpr", 0.05}, {"mpr", 0.3}, {"hlp", 200}, {"vmp", 1},   {"mpm", 300}, {"iad", 3},    {"isd", 3}});
    worth.eachEntry([&](std::string_view name, const Value& coefficient) {
        game.table("fightPower_attr").set(name, Value::table({{"coefficient", coefficient}}));
    });
    // From 5.5 at one star to 11.5 at five.
    for (int star = 1; star <= 5; ++star) game.table("fightPower_evo").set(std::to_string(star), 4 + 1.5 * star);
    // Starts at rank 2 with 16 and rises by 4 a rank; rank 1 gets no entry.
    for (int rank = 2; rank <= countRanks(game); ++rank)
        game.table("fightPower_rank").set(std::to_string(rank), 8 + 4 * rank);
    game.table("heroConfig_hero").eachEntry([&](std::string_view id, const Value& hero) {
        const double initial = 50 + 10 * hero["summonStar"].number();
        game.table("fightPower_hero")
            .set(id, Value::table({{"initial", initial}, {"WtoG", 40}, {"GtoB", 120}, {"BtoP", 300}}));
    });
}

// Turns each group of heroes around: every member gets an entry that lists the others. In a group
// of A, B and C, the entry of B names A and C.
void addAssists(Game& game) {
    for (const Value& assist : game.rows("assists.txt")) {
        const Value heroes = plainValue(assist["heroes"].text());
        const std::string attribute = assist["attribute"].text();
        const Value entry =
            Value::table({{"attr", attribute}, {"type", assist["type"]}, {"value", assist["value"].number()}});
        heroes.eachItem([&](const Value& hero) {
            Value companions = Value::list();
            heroes.eachItem([&](const Value& other) {
                if (!(other == hero)) companions.append(other);
            });
            Value table = game.table("assist_assist");
            if (!table.has(hero.text())) table.set(hero.text(), Value::table({{"assist", Value::table()}}));
            // This shares its data with the stored table, so the set below fills the configuration
            // directly. Numbering by size keeps the keys at "1", "2" and so on when a hero belongs
            // to several groups.
            Value assists = table[hero.text()]["assist"];
            assists.set(std::to_string(assists.size() + 1), Value::table({{"hero", companions},
                                                                          {"name", game.say(assist["name"].text())},
                                                                          {"attr", Value::table({{"1", entry}})}}));
        });
    }
    // What feeds other attributes must be there before they are derived.
    for (const auto& [name, worth] : game.table("fightPower_attr").entries()) {
        const bool isPrimary = name == "str" || name == "int" || name == "agi";
        game.table("assist_priority").set(name, Value::table({{"set", isPrimary ? "2" : "1"}}));
    }
}

}  // namespace

// Ranks need the finished equipment, and assists need the attributes that addFightPower has
// listed; without them no priorities would be written.
void addHeroProgress(Game& game) {
    addRanks(game);
    addStarsAndSkills(game);
    addFightPower(game);
    addAssists(game);
}

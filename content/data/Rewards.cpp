// Tavern chests, the monthly sign-in and the loot of the prophecy pool.

#include <algorithm>
#include <array>
#include <cmath>

#include "content/data/Game.h"

namespace {

// The stars are read from the sixth character of the id, so '2' picks ids such as "hero_2...". The
// result keeps the order of game.fighters.
std::vector<std::string> collectableHeroes(const Game& game, char stars) {
    std::vector<std::string> ids;
    for (const Value& fighter : game.fighters) {
        const std::string id = fighter["id"].text();
        if (Game::isCollectable(id) && id[5] == stars) ids.push_back(id);
    }
    return ids;
}

// Swaps the first four characters for "soul" and keeps the rest, so that "hero_2..." becomes
// "soul_2...".
std::string soulOf(const std::string& hero) { return "soul" + hero.substr(4); }

// One line of a chest's preview. The title is English and gets translated in addChest, the color
// also picks the background image. Within each chest below the probabilities add up to 1.
struct Group {
    std::string_view title, color;
    double probability;
    std::vector<std::string> items;
};

// Every group gets its title and probability in the group set, but only those from index
// firstListed on get a table of items.
void addChest(Game& game, const std::string& kind, const std::vector<Group>& groups, std::size_t firstListed = 0) {
    for (std::size_t i = 0; i < groups.size(); ++i) {
        // Gives three digits for up to nine groups, and the same number names both the group and
        // its item table.
        const std::string number = "00" + std::to_string(i + 1);
        game.table("box_" + kind + "PreviewGroupSet")
            .set("group" + number, Value::table({{"boardBG", "box_" + std::string(groups[i].color) + ".png"},
                                                 {"probability", groups[i].probability},
                                                 {"desp", game.say(groups[i].title)},
                                                 {"color", groups[i].color}}));
        if (i < firstListed) continue;
        // This is the game's own table, not a copy, so what is set here arrives there. Items are
        // numbered from one.
        Value table = game.table("box_" + kind + "PreviewGroup" + number);
        for (const std::string& id : groups[i].items) {
            table.set(std::to_string(table.size() + 1), Value::table({{"itemID", id}}));
        }
    }
}

// Equipment, scroll shards and fighters must be loaded before, since the groups are drawn from
// them.
void addChests(Game& game) {
    std::vector<std::string> plain, rare, souls, heroes = collectableHeroes(game, '1');
    game.table("item_equip").eachEntry([&](std::string_view id, const Value& row) {
        if (row["rank"].integer() == 1) plain.emplace_back(id);
    });
    game.table("item_scroll_shard").eachEntry([&](std::string_view id, const Value&) { rare.emplace_back(id); });
    // Souls are gathered for heroes of all three star counts. The list of heroes already began
    // with those of one star, so only the others are added, or the first would appear twice.
    for (const char stars : {'1', '2', '3'}) {
        for (const std::string& hero : collectableHeroes(game, stars)) {
            souls.push_back(soulOf(hero));
            if (stars != '1') heroes.push_back(hero);
        }
    }
    // Chest A offers one-star heroes only; the list above has grown by the others meanwhile.
    std::vector<std::string> firstHeroes = collectableHeroes(game, '1');
    addChest(game, "A",
             {{"Heroes", "purple", 0.02, firstHeroes},
              {"Rare things", "blue", 0.1, {"stuff_007", "stuff_011", "stuff_012"}},
              {"Good things", "green", 0.3, {"stuff_006", "stuff_010", "stuff_015"}},
              {"Ordinary things", "white", 0.38, {"stuff_005", "stuff_009", "stuff_014"}},
              {"Plain equipment", "white", 0.2, plain}});
    addChest(game, "B",
             {{"Heroes", "orange", 0.12, heroes},
              {"Soul stones", "purple", 0.25, souls},
              {"Treasures", "purple", 0.13, {"stuff_008", "stuff_013", "stuff_017", "stuff_020"}},
              {"Rare things", "blue", 0.25, rare},
              {"Good things", "green", 0.25, {"stuff_011", "stuff_016", "stuff_018"}}});
    // The first four groups of the soul chest change with the day; the server names them.
    addChest(game, "C",
             {{"Heroes", "orange", 0.1, {}},
              {"Soul stones", "purple", 0.2, {}},
              {"Soul stones", "purple", 0.2, {}},
              {"Soul stones", "purple", 0.2, {}},
              {"Treasures", "blue", 0.3, {"stuff_008", "stuff_011", "stuff_013", "stuff_016"}}},
             4);
    // Ten at once cost nine times the single price, 22500 for 2500; in box_B it is 2590, just
    // under 9 * 288 = 2592.
    game.table("box_price")
        .set("box_A", Value::table({{"price", Value::table({{"value", 2500}, {"ten", 22500}, {"type", 0}})},
                                    {"cd", 600},
                                    {"dailyFree", 5}}));
    game.table("box_price")
        .set("box_B", Value::table({{"price", Value::table({{"value", 288}, {"ten", 2590}, {"type", 1}})},
                                    {"cd", 172800},
                                    {"dailyFree", 1}}));
    // This chest has no price for ten and no free opening.
    game.table("box_price").set("box_C", Value::table({{"price", Value::table({{"value", 400}, {"type", 1}})}}));
}

// Writes one table per month, with the same gifts every month except that the hero changes.
void addSignIn(Game& game) {
    constexpr std::array<std::size_t, 12> days{31, 28, 31, 30, 31, 30, 31, 31, 30, 31, 30, 31};
    // There must be at least one two-star hero, because the month is taken modulo their number.
    // With five of them, June begins again with the first.
    const std::vector<std::string> heroes = collectableHeroes(game, '2');
    const std::vector<Value> gifts = game.rows("signin.txt");
    const int vipLevels = static_cast<int>(game.rows("vip.txt").size());
    for (std::size_t month = 0; month < days.size(); ++month) {
        const std::string hero = heroes[month % heroes.size()];
        Value table = game.table("SignIn_reward_" + std::to_string(month + 1));
        for (std::size_t day = 0; day < days[month]; ++day) {
            // signin.txt needs 31 rows, as at() throws when a day has none. Shorter months leave
            // the last rows out.
            const Value gift = gifts.at(day);
            const std::string id = gift["gift"].text();
            Value vip = Value::list();
            // One factor per VIP level, counted from 0. With vip 3, levels 0 to 2 get 1 and those
            // from 3 on get 2; a value of vipLevels is reached by nobody, so all get 1.
            for (int level = 0; level < vipLevels; ++level) vip.append(level >= gift["vip"].whole(vipLevels) ? 2 : 1);
            // "hero" and "soul" stand for the hero of the month and the matching soul stone; any
            // other gift is an item id already.
            table.set(std::to_string(day + 1), Value::table({{"reward", id == "hero"   ? hero
                                                                        : id == "soul" ? soulOf(hero)
                                                                                       : id},
                                                             {"amount", gift["amount"]},
                                                             {"vip", vip}}));
        }
    }
}

// Completes the rows of each boss in place, so the pool tables must already hold bossLv and pay.
void addPoolLoot(Game& game) {
    for (const auto& [bossId, boss] : game.table("prophecyPool_Boss").entries()) {
        Value all = Value::list(), loot = game.table("prophecyPool_" + bossId + "_loot");
        // Counted by the order of the rows, not read from their keys. The first two difficulties
        // give the lesser experience and polish items, later ones the better.
        int difficulty = 0;
        for (auto& [key, row] : game.table("prophecyPool_" + bossId).entries()) {
            ++difficulty;
            const std::string exp = difficulty < 3 ? "stuff_010" : "stuff_011",
                              polish = difficulty < 3 ? "stuff_006" : "stuff_007";
            // The third difficulty gives 150 diamonds, 15 stuff_011 and one stuff_023.
            row.set("lootFirstTime",
                    Value::table({{"diamond", 50 * difficulty}, {exp, 5 * difficulty}, {"stuff_023", 1}}));
            // As much as the same stamina gives elsewhere.
            const int level = row["bossLv"].whole();
            const double stamina = row["pay"]["enter"].number() + row["pay"]["win"].number();
            // A point of stamina is a point of team experience, so stamina / teamExp is the share
            // of a team level a fight brings, and a hero gets the same share of a hero level. At
            // level 15 with 12 stamina: 360 * 12 / 168 = 25.7, rounded up to 26.
            row.set("heroExp", std::ceil(heroExp(level) * stamina / teamExp(level)));
            row.set("lootDisp", Value::list({exp, polish, "stuff_016"}));
            loot.set(key, Value::table({{exp, 0.8}, {polish, 0.8}, {"stuff_016", 0.2}}));
        }
        // Covers the items of all difficulties and of the first victory; an item added above has
        // to be added here too.
        for (const char* id : {"stuff_010", "stuff_011", "stuff_006", "stuff_007", "stuff_016", "stuff_023"})
            all.append(id);
        // The loop hands out boss as const. A second Value shares the same row and may change it.
        Value(boss).set("lootOverview", all);
    }
}

}  // namespace

void addRewards(Game& game) {
    addChests(game);
    addSignIn(game);
    addPoolLoot(game);
    // Positions 1 to 3 fill lootEquip1 to 3, and 4 and 5 fill lootStuff1 and 2. The six
    // difficulties match those TrialMaker creates.
    for (int position = 1; position <= 5; ++position) {
        // What the trials and caves may give, by difficulty, beside their own loot.
        const std::string table = position <= 3 ? "dungeon_lootEquip" + std::to_string(position)
                                                : "dungeon_lootStuff" + std::to_string(position - 3);
        for (int difficulty = 1; difficulty <= 6; ++difficulty) {
            game.table(table).set(std::to_string(difficulty),
                                  Value::table({{"stuff_005", 2 * difficulty}, {"gold", 500 * difficulty}}));
        }
    }
}

// Sorts the goods into one list per shop. A row for "parts" stands for many goods: each kind of
// gear in each tier that fits its levels.
static Value makeGoods(const Game& game) {
    const std::vector<Value> gear = game.rows("gear.txt");
    const std::vector<Tier> tiers = readTiers(game);
    Value shops = Value::table();
    const auto add = [&](const Value& good, const std::string& item, double price, int from, int to) {
        const std::string shop = good["shop"].text();
        // The list of a shop is created with its first item, so a shop without goods has no entry.
        if (!shops.has(shop)) shops.set(shop, Value::list());
        shops[shop].append(Value::table({{"item", item},
                                         {"amount", good["amount"].number()},
                                         {"currency", good["currency"]},
                                         {"price", price},
                                         {"from", from},
                                         {"to", to}}));
    };
    for (const Value& good : game.rows("goods.txt")) {
        const int from = good["from"].whole(), to = good["to"].whole();
        if (good["item"].text() != "parts") {
            add(good, good["item"].text(), good["price"].number(), from, to);
            continue;
        }
        for (std::size_t i = 0; i < tiers.size(); ++i) {
            // From when a tier can be worn until the one after the next can.
            const int first = std::max(from, tiers[i].level - 3);
            // With from 1, to 90 and tiers worn from levels 1, 10 and 20, the first tier is sold
            // from 1 to 20 and the second from 7 to 90. The last two tiers have no tier two steps
            // on and stay until the end.
            const int last = std::min(to, i + 2 < tiers.size() ? tiers[i + 2].level : to);
            // Drops tiers that lie wholly outside the levels of the row.
            if (first > last) continue;
            for (const Value& kind : gear) {
                // The listed price is that of tier 1: at 100, a part of tier 3 costs 300.
                add(good, partOf(tiers[i].number, kind["no"].text()), good["price"].number() * tiers[i].number, first,
                    last);
            }
        }
    }
    return shops;
}

static Value makeGiftCodes(const Game& game) {
    Value codes = Value::table();
    for (const Value& row : game.rows("codes.txt")) codes.set(row["code"].text(), readAmounts(row["gift"].text()));
    return codes;
}

// The result holds ids, amounts and prices rather than sentences, so one language is enough.
Value makeServerTables(const std::string& folder) {
    const Game game(folder, "en");
    return Value::table({{"goods", makeGoods(game)}, {"codes", makeGiftCodes(game)}});
}

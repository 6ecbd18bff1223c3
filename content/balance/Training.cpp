// What a guest does for his heroes: food, equipment, ranks, stars and skills.

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/EquipData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "content/balance/Guest.h"

namespace {

constexpr int slots = 6;
// How far wantedParts looks ahead: for a hero of level 18 it still counts pieces worn from level
// 20.
constexpr int levelsAhead = 2;

bool isWorn(const Value& hero, int slot) { return hero["equip"][std::to_string(slot)].isTable(); }

// What a piece still lacks, down to the parts that are found. `stock` is used up.
void countMissing(const std::string& id, std::map<std::string, double>& stock, std::map<std::string, double>& missing) {
    // The first question for an item loads the number in the bag; later ones see what earlier
    // pieces have left. So one part is not promised twice: if three are needed and two are there,
    // the third goes to `missing`.
    double& left = stock.try_emplace(id, getItemNum(id)).first->second;
    if (left >= 1) return static_cast<void>(--left);
    const CraftList list = getEquipCraftList(id);
    // Only items made by a recipe are taken apart further; anything else has to be found and is
    // itself what is missing.
    if (list.way != CraftList::Recipe) return static_cast<void>(++missing[id]);
    for (const Ingredient& part : list.recipe)
        for (int i = 0; i < part.amount; ++i) countMissing(part.itemId, stock, missing);
}

// A trial on fresh maps, which changes nothing in the bag. A piece already in the bag also gives
// true, so dress looks there first.
bool canCraftNow(const std::string& id) {
    std::map<std::string, double> stock, missing;
    countMissing(id, stock, missing);
    return missing.empty();
}

// The parts first, which are all there.
void craft(Guest& guest, const std::string& id) {
    bool isOfShards = false;
    std::string shard;
    // Makes parts that are short by calling itself. Shards are not made but remembered, since they
    // are joined by a request that names the shard and not the finished piece.
    for (const Ingredient& part : getEquipCraftList(id).recipe) {
        isOfShards = isItemEquipShard(part.itemId) || isItemScrollShard(part.itemId);
        shard = part.itemId;
        if (!isOfShards)
            while (getItemNum(part.itemId) < part.amount) {
                const double before = getItemNum(part.itemId);
                craft(guest, part.itemId);
                // If the number has not grown, the server has refused somewhere below; going on
                // would repeat the same attempt without end.
                if (getItemNum(part.itemId) <= before) return;
            }
    }
    if (isOfShards)
        guest.ask(request::COMBINE_SHARD, {shard, 1});
    else
        guest.ask(request::COMBINE_ITEM, {id});
}

void feed(Guest& guest, const std::string& id) {
    for (const char* food : {"stuff_013", "stuff_011", "stuff_010", "stuff_009"}) {
        // Read again for each food, since the one before has added experience.
        const double room = getHeroMaxExp() - heroData->getHeroByHeroId(id)["expAll"].number();
        // Whole portions only, so none goes over the limit. With room for 1000, a food worth 300
        // and five in the bag, he eats 3. The lower bound of 1 avoids a division by zero where the
        // settings give no worth.
        const int portions = static_cast<int>(
            std::min(getItemNum(food), room / std::max(1.0, getItemConfById(food)["params"].number())));
        if (portions > 0) guest.ask(request::HERO_ADD_EXP, {Value::table({{id, portions}}), food});
    }
}

void dress(Guest& guest, const std::string& id) {
    // Each round dresses one rank and then raises it, so a hero with enough parts climbs several
    // ranks in a visit. The bound only makes sure that it ends.
    for (int rank = 0; rank < heroData->getMaxRankLevel(); ++rank) {
        // After a new rank, both the worn pieces and the list of pieces are different, so they are
        // read again.
        const Value hero = heroData->getHeroByHeroId(id);
        const std::vector<std::string> pieces = getAllEquip(id, rankOf(hero));
        int worn = 0;
        for (int slot = 0; slot < slots; ++slot) {
            const std::string& piece = pieces[static_cast<std::size_t>(slot)];
            if (isWorn(hero, slot)) {
                ++worn;
                continue;
            }
            // A piece without a wear level counts as level 0 and can be worn at once.
            if (getEquipWearLv(piece).value_or(0) > levelOf(hero)) continue;
            if (getItemNum(piece) < 1 && canCraftNow(piece)) craft(guest, piece);
            if (getItemNum(piece) >= 1 && guest.ask(request::HERO_ACCOUNTER_EQUIP, {id, slot})) {
                ++worn;
                guest.play(2);
            }
        }
        // All slots must be filled before the server is asked for the next rank.
        if (worn < slots || !guest.ask(request::HERO_UPRANK, {id})) return;
        guest.play(5);
    }
}

void summonAndRaise(Guest& guest) {
    for (const auto& [soul, row] : config("item_soul").entries()) {
        const std::string id = row["hero"].text();
        // Souls of a hero he does not have summon him; otherwise they pay for the next star, at
        // most one for each hero in a visit.
        if (!heroData->hasHero(id)) {
            if (getItemNum(soul) >= getSoulsToSummon(id)) guest.ask(request::COMBINE_SHARD, {soul});
        } else if (const int star = heroData->getHeroStar(id);
                   star < HeroData::getMaxStarLevel() && getItemNum(soul) >= getSoulToUpStar(star + 1)) {
            // The souls were counted just before, so a refusal is put down to gold.
            if (!guest.ask(request::HERO_UPSTAR, {id})) ++guest.today.obstacles["gold for a star"];
        }
    }
}

// With what nothing else needs.
void enchant(Guest& guest, const std::string& id) {
    // Gold that enchanting must not touch: at level 20 it is 100000.
    const double savings = 5000 * playerData->getLevel();
    if (!isFuncOpen(EQUIPSTRENGTH)) return;
    const std::vector<std::string> pieces = getAllEquip(id, rankOf(heroData->getHeroByHeroId(id)));
    for (int slot = 0; slot < slots; ++slot)
        for (const char* stone : {"stuff_008", "stuff_007", "stuff_006", "stuff_005"}) {
            const Value worn = heroData->getHeroByHeroId(id)["equip"][std::to_string(slot)];
            // An empty slot has nothing to enchant, so the other stones are skipped for it.
            if (!worn.isTable()) break;
            const int rank = getEquipRank(pieces[static_cast<std::size_t>(slot)]).value_or(0);
            const ed::Levels& levels = fightTables().enchantLevels(rank);
            // Three limits in stones: those in the bag, those the piece can still take, and those
            // the spare gold pays for. With 130000 gold, 100000 saved, a stone worth 10 and 100
            // gold a point, he can afford 30. Below the savings the number is negative, and no
            // request is made.
            const double missing = levels.upTo(levels.count()) - worn["enchantExp"]["expAll"].number(),
                         value = getEnchantValue(stone),
                         affordable = (playerData->getGold() - savings) / (value * getEnchantCostPerExp(rank));
            const int count = static_cast<int>(std::min({getItemNum(stone), missing / value, affordable}));
            if (count > 0 && guest.ask(request::EQUIP_ENCHANT, {id, slot, Value::table({{stone, count}})}))
                guest.play(4);
        }
}

// The lowest skill of the team first.
void learn(Guest& guest) {
    // One level for each round, chosen anew, so the points spread evenly over the team.
    while (playerData->getSkillPoint() >= 1) {
        std::string learner;
        int place = -1, lowest = 1000;
        for (const std::string& id : guest.bestTeam()) {
            const Value hero = heroData->getHeroByHeroId(id);
            for (int skill = 0; skill < 4; ++skill) {
                const int level = hero["skills"][std::to_string(skill)].whole();
                if (!hasUnlockSkill(skill, rankOf(hero), levelOf(hero)) ||
                    level >= levelOf(hero) - getSkillUnlockLevel(skill))
                    continue;
                // Adding the unlock level makes early and late skills comparable: level 5 of a
                // skill unlocked at 20 counts as 25, so a skill unlocked at 0 with level 24 is
                // raised first. On a tie the hero and skill found first win.
                if (const int key = level + getSkillUnlockLevel(skill); key < lowest)
                    lowest = key, learner = id, place = skill;
            }
        }
        // Points can remain when every skill is locked or at its limit; without this the loop
        // would go on for ever.
        if (place < 0) return;
        if (!guest.ask(request::HERO_UP_SKILL, {learner, Value::table({{std::to_string(place), 1}})})) {
            ++guest.today.obstacles["gold for skills"];
            return;
        }
        guest.play(1);
    }
}

}  // namespace

// Summoning comes first, so that a new hero can already be in the team. The team is chosen again
// before enchanting, as training changes the strengths, and enchanting is last because it lives on
// the gold that is left.
void trainHeroes(Guest& guest) {
    summonAndRaise(guest);
    for (const std::string& id : guest.bestTeam()) {
        feed(guest, id);
        dress(guest, id);
    }
    learn(guest);
    for (const std::string& id : guest.bestTeam()) enchant(guest, id);
}

// What can be worn soon.
std::map<std::string, double> wantedParts(const Guest& guest) {
    // Shared by the whole team, so a part in the bag serves only one hero, the one earlier in the
    // team. `missing` is separate for each hero.
    std::map<std::string, double> stock;
    std::vector<std::pair<double, std::map<std::string, double>>> plans;
    for (const std::string& id : guest.bestTeam()) {
        const Value hero = heroData->getHeroByHeroId(id);
        const std::vector<std::string> pieces = getAllEquip(id, rankOf(hero));
        std::map<std::string, double> missing;
        for (int slot = 0; slot < slots; ++slot) {
            const std::string& piece = pieces[static_cast<std::size_t>(slot)];
            if (!isWorn(hero, slot) && getEquipWearLv(piece).value_or(0) <= levelOf(hero) + levelsAhead)
                countMissing(piece, stock, missing);
        }
        double size = 0;
        for (const auto& [part, count] : missing) size += count;
        // A hero who lacks nothing makes no plan and does not lower the worth of the others.
        if (size > 0) plans.emplace_back(size, missing);
    }
    std::ranges::sort(plans, {}, [](const auto& plan) { return plan.first; });
    std::map<std::string, double> worth;
    double next = 1;
    for (const auto& [size, missing] : plans) {
        // Plans go from the fewest missing parts to the most, with worths of 1, 0.6, 0.36 and so
        // on. A part that several heroes need keeps the highest of them. shopAt only looks at
        // whether a part is in the map.
        for (const auto& [part, count] : missing) worth[part] = std::max(worth[part], next);
        next *= 0.6;
    }
    return worth;
}

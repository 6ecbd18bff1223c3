/*
 * Tests game tables against each other and returns the contradictions it finds as lines of text
 * instead of stopping at the first. The constant lists at the top say which ids must be known,
 * which tables need matching rows and how long price tables must be. A Checker first collects the
 * known ids by kind, then its methods walk the tables and append to one shared list, `faults`.
 * findFaults runs them in a fixed order and lets the broad search of checkIds run only while that
 * list is still empty.
 */
#include "content/data/Check.h"

#include <algorithm>
#include <array>
#include <functional>
#include <map>
#include <set>

#include "app/battle/AnimTimings.h"
#include "app/battle/Rows.h"
#include "app/battle/Scripts.h"
#include "app/data/Currency.h"
#include "app/data/ShopKinds.h"
#include "core/Log.h"

namespace {

// One rule for follow: wherever the path ends, the id found there must be in the set that
// Checker::known holds for the kind. A kind that the constructor never fills has an empty set, so
// each id checked against it would be a fault.
struct Reference {
    // Steps into the tables: a name, "*" for every entry or "name*" for some, "#" for every key.
    std::string_view path;
    // One of the kinds below.
    std::string_view kind;
};

// Paths into the game's tables. A path whose end is absent gives no fault, because fields may be
// optional. A table or field misspelt here therefore goes unnoticed, and renaming one in the data
// means renaming it here too.
constexpr std::array references{
    Reference{"heroConfig_hero/*/skill/*", "skill"},
    Reference{"raid_bossconfig/*/skill/*", "skill"},
    Reference{"prophecyPool_Boss/*/skill/*", "skill"},
    Reference{"prophecyPool_Boss/*/recommendHero/*", "hero"},
    Reference{"prophecyPool_Boss/*/lootOverview/*", "item"},
    Reference{"prophecyPool_sequence/*/bossID", "poolBoss"},
    Reference{"skillConfignew_skill/*/buffId", "buff"},
    Reference{"heroRank_equip/*/*/*", "equipment"},
    Reference{"assist_assist/*/assist/*/hero/*", "hero"},
    Reference{"assist_assist/*/assist/*/attr/*/attr", "attribute"},
    Reference{"item_equip/*/att/#", "attribute"},
    Reference{"item_equip/*/Synthesis_list/#", "item"},
    Reference{"item_equip/*/rank", "enchantRank"},
    Reference{"item_scroll/*/Synthesis_list/#", "item"},
    Reference{"item_equip_shard/*/Synthesis", "equipment"},
    Reference{"item_scroll_shard/*/Synthesis", "scroll"},
    Reference{"item_soul/*/hero", "hero"},
    Reference{"item_soul/*/Access/*", "stage"},
    Reference{"bag/*/content/#", "reward"},
    Reference{"itemDetail_access/#", "item"},
    Reference{"itemDetail_access/*/stage/*", "stage"},
    Reference{"itemDetail_equip/*/equip/*", "item"},
    Reference{"itemDetail_hero/*/#", "hero"},
    Reference{"enchant_enchant/*/attr_enchant/#", "attribute"},
    Reference{"stageConfig_page/*/pageStageNormal/*", "stage"},
    Reference{"stageConfig_page/*/pageStageElite/*", "stage"},
    Reference{"stageConfig_stage/*/pageID", "chapter"},
    Reference{"stageConfig_stage/*/npc/*/*", "hero"},
    Reference{"stageConfig_stage/*/ui/*", "hero"},
    Reference{"stageConfig_stage/*/lootDisplay/*", "item"},
    Reference{"stageConfig_stage/*/drops/#", "item"},
    Reference{"stageConfig_stage/*/dialogue", "talk"},
    Reference{"stageConfig_talk/*/hero/special", "hero"},
    Reference{"stageConfig_talk/*/boss/ID", "hero"},
    Reference{"stageStar_Reward/*/*/reward/#", "reward"},
    Reference{"raid_page/#", "chapter"},
    Reference{"raid_page/*/open/normal", "stage"},
    Reference{"raid_page/*/open/elite", "stage"},
    Reference{"raid_page/*/open/raid", "raidStage"},
    Reference{"raid_page/*/lootextra/*", "item"},
    Reference{"raid_stage/*/pageID", "chapter"},
    Reference{"raid_stage/*/npc/*/*", "hero"},
    Reference{"raid_stage/*/npc/final", "raidBoss"},
    Reference{"raid_stage/*/lootDisplay/*", "item"},
    Reference{"dungeon_DSpage/*/pageDungeon/*", "cave"},
    Reference{"dungeon_DEpage/*/pageDungeon/*", "trial"},
    Reference{"dungeon_stuff/*/npc/*/*", "hero"},
    Reference{"dungeon_stuff/*/lootDisplay/*", "item"},
    Reference{"dungeon_stuff/*/enemyBuffID", "buff"},
    Reference{"dungeon_equip/*/npc/*/*", "hero"},
    Reference{"dungeon_equip/*/lootDisplay/*", "item"},
    Reference{"dungeon_equip/*/enemyBuffID", "buff"},
    Reference{"levelGuide_levelGuide/*/newFunction/*", "feature"},
    Reference{"levelGuide_open/*/condition/stage", "stage"},
    Reference{"missionConfig_once/*/goto", "stage"},
    Reference{"missionConfig_once/*/reward/#", "reward"},
    Reference{"missionDaily_else/*/reward/#", "reward"},
    Reference{"missionDaily_else/*/opens", "feature"},
    Reference{"missionDaily_sweep/*/reward", "item"},
    Reference{"enchant_returnItem/*", "item"},
    Reference{"shop_*/*/cost/type", "currency"},
    Reference{"invitation_inviter_reward/*/reward/#", "reward"},
    Reference{"invitation_invited_reward/*/reward/#", "reward"},
    Reference{"cashShop_firstCashAward/*/items/*/itemId", "reward"},
    Reference{"pvp_rewardDaily/*/reward/#", "reward"},
    Reference{"sevenGift_reward/*/itemID", "reward"},
    Reference{"SignIn_reward_*/*/reward", "reward"},
    Reference{"calendar/*/config/awards/*/items/#", "reward"},
    Reference{"calendar/*/config/awards/*/itemId", "reward"},
    Reference{"calendar/*/config/awards/*/itemsCost/*/itemId", "reward"},
    Reference{"calendar/*/config/awards/*/itemsGain/*/itemId", "reward"},
    Reference{"calendar/*/config/items/*", "item"},
    Reference{"calendar/*/config/cardPrice/*/type", "currency"},
    Reference{"calendar/*/config/refresh/type", "currency"},
    Reference{"calendar/*/fields/*/things/#", "reward"},
    Reference{"calendar/*/places/*/items/#", "reward"},
    Reference{"vipBag/*/reward/#", "reward"},
    Reference{"vipBag_weekBag/*/reward/*/#", "reward"},
    Reference{"playerHead_default/*/head", "hero"},
    Reference{"heroAtlas_sort/*/#", "tag"},
    Reference{"skillConfignew_skill/*/cast/type", "castType"},
};

// The same kind of rules for the server's own tables. Their ids are looked up among those of the
// game's tables, so a shop can only offer what the game itself knows.
constexpr std::array ownReferences{
    Reference{"goods/#", "shop"},
    Reference{"goods/*/*/item", "reward"},
    Reference{"goods/*/*/currency", "currency"},
    Reference{"codes/*/#", "reward"},
};

// A row in the first table needs one of the same key in the second.
constexpr std::array<std::pair<std::string_view, std::string_view>, 7> companions{{
    {"heroConfig_hero", "heroRank_equip"},
    {"heroConfig_hero", "heroRank_attr"},
    {"heroConfig_hero", "fightPower_hero"},
    {"heroAtlas_sort", "expedition_energy"},
    {"heroAtlas_sort", "heroAtlas_desp"},
    {"item_equip", "enchant_enchant"},
    {"fightPower_attr", "assist_priority"},
}};

// Price tables must reach as far as the best VIP level may buy.
constexpr std::array<std::pair<std::string_view, std::string_view>, 3> limits{{
    {"buyMoney", "getMoney_getMoney"},
    {"physicalBuy", "buyEnergy_config"},
    {"eliteReset", "stageConfig_LRefresh"},
}};

// The tables whose keys count as items. The list feeds the kind "item", and through it "reward",
// and is also where checkRecipes looks for recipes, so a table added here takes part in all of
// these.
constexpr std::array items{"item_equip", "item_scroll", "item_equip_shard", "item_scroll_shard", "item_item",
                           "item_soul",  "bag"};

// The constructor must have filled `known` before any check runs. The checks report by appending
// to `faults` and carry on, so one run shows as many problems as possible.
struct Checker {
    explicit Checker(const Value& tables) : tables(tables) {
        // Adds to the set of a kind rather than replacing it, so several tables can share one
        // kind, as the item tables do.
        const auto keysOf = [&](std::string_view kind, std::initializer_list<const char*> names) {
            for (const char* name : names) {
                tables[name].eachEntry([&](std::string_view key, const Value&) { known[kind].emplace(key); });
            }
        };
        keysOf("skill", {"skillConfignew_skill"});
        // Marks an empty place in a fighter's list of skills. It passes as a reference although no
        // table has to hold a row for it.
        known["skill"].insert("noskill");
        keysOf("buff", {"skillConfignew_buff"});
        keysOf("hero", {"heroConfig_hero"});
        keysOf("raidBoss", {"raid_bossconfig"});
        keysOf("poolBoss", {"prophecyPool_Boss"});
        keysOf("equipment", {"item_equip"});
        keysOf("scroll", {"item_scroll"});
        keysOf("attribute", {"fightPower_attr"});
        keysOf("enchantRank", {"enchant_rank"});
        keysOf("stage", {"stageConfig_stage"});
        keysOf("raidStage", {"raid_stage"});
        keysOf("chapter", {"stageConfig_page"});
        keysOf("talk", {"stageConfig_talk"});
        keysOf("cave", {"dungeon_stuff"});
        keysOf("trial", {"dungeon_equip"});
        keysOf("feature", {"levelGuide_open"});
        keysOf("tag", {"heroAtlas_tagDesp"});
        keysOf("castType", {"heroAtlas_skillDesp"});
        for (const char* table : items) keysOf("item", {table});
        // This copies the set as it stands, so all item tables must have been read by now.
        // Currencies and heroes are then added to the copy alone: they can be rewards without
        // being items.
        known["reward"] = known["item"];
        known["reward"].insert(std::begin(currencyIds), std::end(currencyIds));
        keysOf("reward", {"heroConfig_hero"});
        // The assignment starts the set with the one shop that is added by hand; the loop after it
        // adds the types from shopKinds. The order matters, since assigning later would throw
        // those away.
        known["shop"] = {"adventure"};
        for (const ShopKind& kind : shopKinds) known["shop"].emplace(kind.type);
        known["currency"].insert(std::begin(goodsCurrencies), std::end(goodsCurrencies));
    }

    // `where` is the path to the place of the id and is only used for the message. Nothing is
    // added to the set of the kind, so an unknown id is reported again at each place that uses it.
    void expectKnown(const std::string& id, std::string_view kind, const std::string& where) {
        if (!known[kind].contains(id))
            faults.push_back(where + ": there is no " + std::string(kind) + " \"" + id + "\"");
    }

    void follow(const Value& value, std::string_view path, std::string_view kind, const std::string& where) {
        if (path.empty()) {
            // A missing value is no fault here, and neither is a table, which has no id of its own
            // to check. Checks that need a value to be present have to be made elsewhere.
            if (!value.isTable() && !value.isAbsent()) expectKnown(value.text(), kind, where);
            return;
        }
        const std::string_view step = path.substr(0, path.find('/'));
        const std::string here = where.empty() ? "" : where + "/";
        // The last step has no slash behind it, so its size plus one lies past the end of the path
        // and substr would throw. The minimum turns that into an empty rest, which ends the
        // descent in the next call.
        const std::string_view rest = path.substr(std::min(path.size(), step.size() + 1));
        // What stands before the star is a prefix that keys must have: "shop_*" takes only tables
        // whose names begin with "shop_", while for "*" the prefix is empty and every key fits.
        if (step.ends_with('*')) {
            value.eachEntry([&](std::string_view key, const Value& entry) {
                if (key.starts_with(step.substr(0, step.size() - 1)))
                    follow(entry, rest, kind, here + std::string(key));
            });
            // Items of a list have no key, so the prefix does not apply to them and a fault names
            // the list without the position in it.
            value.eachItem([&](const Value& item) { follow(item, rest, kind, where); });
        } else if (step == "#") {
            // Here the keys are the ids, as in a table from item to amount. The values are not
            // looked at and the rest of the path is ignored, so "#" belongs at the end of a path.
            value.eachEntry([&](std::string_view key, const Value&) { expectKnown(std::string(key), kind, where); });
        } else {
            follow(value[step], rest, kind, here + std::string(step));
        }
    }

    // "stuff_010" is of the family "stuff_"; empty for what ends without a number.
    static std::string_view familyOf(std::string_view id) {
        // With nothing but digits the search finds no character, and npos plus one wraps round to
        // 0, so the family is empty. The same happens for an empty id. For "stuff_010" the last
        // other character is at index 5, the length is 6 of 9, and "stuff_" remains.
        const std::size_t length = id.find_last_not_of("0123456789") + 1;
        return length < id.size() ? id.substr(0, length) : std::string_view();
    }

    // Whatever looks like the id of an item or a hero is one, wherever it stands.
    void checkIds() {
        // The families are views into the strings of known["reward"]. They stay valid because
        // checking only looks ids up in that set and never changes it.
        std::set<std::string_view> families;
        for (const std::string& id : known["reward"]) families.insert(familyOf(id));
        // Ids without a number and pure numbers have the empty family. Left in, it would make
        // every ordinary word or number in the tables count as an id.
        families.erase("");
        const auto check = [&](std::string_view text, const std::string& where) {
            if (families.contains(familyOf(text))) expectKnown(std::string(text), "reward", where);
        };
        // A lambda cannot call itself by name through auto, hence the std::function. It goes
        // through lists and tables to any depth and tests keys as well as texts, since ids are
        // used as both.
        const std::function<void(const Value&, const std::string&)> visit = [&](const Value& value,
                                                                                const std::string& where) {
            if (value.isText()) return check(value.view(), where);
            value.eachItem([&](const Value& item) { visit(item, where); });
            value.eachEntry([&](std::string_view key, const Value& entry) {
                check(key, where);
                visit(entry, where + "/" + std::string(key));
            });
        };
        tables.eachEntry([&](std::string_view name, const Value& table) { visit(table, std::string(name)); });
    }

    // Works in one direction only: a row in the second table without a partner in the first is not
    // reported.
    void checkCompanions() {
        for (const auto& [first, second] : companions) {
            tables[first].eachEntry([&](std::string_view key, const Value&) {
                if (!tables[second].has(key))
                    faults.push_back(std::string(second) + " has no row for " + std::string(key));
            });
        }
    }

    void checkLimits() {
        for (const auto& [column, prices] : limits) {
            // The maximum is taken over all rows, so the best level need not be the last one. If
            // it allows 50 purchases, a price table of 50 rows passes and one of 49 is a fault.
            double most = 0;
            tables["vip_config"].eachItem([&](const Value& row) { most = std::max(most, row[column].number()); });
            if (static_cast<double>(tables[prices].size()) < most) {
                faults.push_back(std::string(prices) + " ends before the " + std::string(column) +
                                 " of the best VIP level");
            }
        }
    }

    // Follows each item down to its parts, depth first. An item met again while its own parts are
    // still being followed is part of a circle. If A needs B and B needs A, the visits go A, B, A,
    // and the third finds state 1 and reports A.
    void checkRecipes() {
        std::map<std::string, int> state;  // 1 = being followed, 2 = sound
        const std::function<void(const std::string&)> visit = [&](const std::string& id) {
            if (state[id] == 2) return;
            if (state[id] == 1) {
                faults.push_back("the recipe of " + id + " leads back to itself");
                return;
            }
            state[id] = 1;
            // An id does not tell which table it is from, so its recipe is looked for in all of
            // them. An item without a recipe has no parts and is done at once.
            for (const char* table : items) {
                tables[table][id]["Synthesis_list"].eachEntry(
                    [&](std::string_view part, const Value&) { visit(std::string(part)); });
            }
            // Set after a fault as well, so later visits stop here and the same circle is not
            // reported again from another of its members.
            state[id] = 2;
        };
        for (const char* table : items) {
            for (const auto& [id, row] : tables[table].entries()) visit(id);
        }
        // Shards and the whole they make have to agree both ways: the shard names the whole in
        // "Synthesis", and the recipe of that whole must ask for a positive number of this very
        // shard.
        for (const auto& [shards, whole] :
             {std::pair{"item_equip_shard", "item_equip"}, {"item_scroll_shard", "item_scroll"}}) {
            tables[shards].eachEntry([&](std::string_view id, const Value& shard) {
                if (tables[whole][shard["Synthesis"].text()]["Synthesis_list"][id].number() > 0) return;
                faults.push_back(shard["Synthesis"].text() + " is not made of its shards " + std::string(id));
            });
        }
    }

    // Every movement that a skill plays must exist, and one that is meant to strike must do so.
    void checkMovements() {
        for (const char* table : {"heroConfig_hero", "raid_bossconfig", "prophecyPool_Boss"}) {
            tables[table].eachEntry([&](std::string_view id, const Value& fighter) {
                fighter["skill"].eachItem([&](const Value& skillId) {
                    // A skill without a row is passed over, since the references already report
                    // it. The types "psv" and "aura" are exempt from having a movement.
                    const Value skill = tables["skillConfignew_skill"][skillId.text()];
                    const std::string type = skill["cast"]["type"].text();
                    if (!skill || type == "psv" || type == "aura") return;
                    Value movements = skill["ani"];
                    // "ani" holds either one movement or a list of them. Wrapping the single one
                    // lets both go through the same loop.
                    if (!movements.isList()) movements = Value::list({movements});
                    movements.eachItem([&](const Value& movement) {
                        checkMovement(std::string(id), fighter["nickname"].text(), skillId.text(), movement.text());
                    });
                });
            });
        }
    }

    void checkMovement(const std::string& fighter, const std::string& nickname, const std::string& skill,
                       const std::string& movement) {
        // Timings are found by nickname, not by id, so fighters that share a nickname are measured
        // against the same skeleton.
        const auto skeleton = std::ranges::find(ed::animTimings, nickname, &ed::SkeletonTimings::skeleton);
        const auto strikes = [](const ed::ActionTiming& timing) { return !timing.events.empty(); };
        // Without a skeleton of that name, or when none of its actions has an event, there is
        // nothing to compare with, so the fighter passes.
        if (skeleton == ed::animTimings.end() || std::ranges::none_of(skeleton->actions, strikes)) return;
        const auto timing = std::ranges::find(skeleton->actions, movement, &ed::ActionTiming::Action);
        if (timing == skeleton->actions.end()) {
            faults.push_back(fighter + ": " + skill + " plays \"" + movement + "\", which " + nickname + " cannot do");
        } else if (timing->events.empty()) {
            faults.push_back(fighter + ": \"" + movement + "\" of " + skill + " never strikes");
        }
    }

    // Players pay for every level of their heroes' skills.
    void checkSkillLevels() {
        // Only heroes listed in heroAtlas_sort are looked at. The last entry of the list is taken
        // for the basic attack and dropped, so the order of the skills matters here. "noskill"
        // gets no exemption among the others.
        tables["heroAtlas_sort"].eachEntry([&](std::string_view id, const Value&) {
            std::vector<Value> skills = tables["heroConfig_hero"][id]["skill"].rows();
            if (!skills.empty()) skills.pop_back();  // the basic attack has none
            for (const Value& skillId : skills)
                if (!tables["skillConfignew_skill"][skillId.text()].has("growth1Value"))
                    faults.push_back(skillId.text() + ": its levels change nothing");
        });
    }

    void checkScripts() {
        for (const char* table : {"heroConfig_hero", "raid_bossconfig", "prophecyPool_Boss"})
            tables[table].eachEntry([&](std::string_view id, const Value& fighter) {
                // A fighter without a script is fine; only a name that hasScript does not know is
                // a fault.
                const std::string script = fighter["Script"].text();
                if (!script.empty() && !ed::hasScript(script))
                    faults.push_back(std::string(id) + ": src/app/battle/Scripts.cpp has no " + script);
            });
    }

    // A misspelt field would be passed over, a misspelt word only be logged in each fight.
    void checkFightRows() {
        // The fields allowed in the small tables within a row. The test of the row's own fields
        // sees only the names of these tables, not what is in them.
        const std::map<std::string, std::vector<std::string_view>> inner{
            {"cast", {"type", "mp"}}, {"time", {"hard"}}, {"desp", {"skill", "lv", "lvnum"}}};
        std::string where;
        // While the rows are read, each logged line becomes a fault of the row that `where` names.
        // The listener refers to this local string, so the former listener has to be back in place
        // before the method returns.
        const LogListener before =
            setLogListener([&](std::string_view line, bool) { faults.push_back(where + ": " + std::string(line)); });
        const auto check = [&](const char* table, auto read, auto isField) {
            tables[table].eachEntry([&](std::string_view id, const Value& row) {
                where = std::string(table) + "/" + std::string(id);
                read(row);
                row.eachEntry([&](std::string_view field, const Value&) {
                    if (!isField(field)) faults.push_back(where + ": nobody reads \"" + std::string(field) + "\"");
                });
                row["attr"].eachEntry([&](std::string_view name, const Value&) {
                    // Only the part before the first underscore has to be an attribute, so "hp_x"
                    // is looked up as "hp". A name without an underscore is looked up whole.
                    if (!ed::findAttribute(name.substr(0, name.find('_'))))
                        faults.push_back(where + ": there is no attribute \"" + std::string(name) + "\"");
                });
                for (const auto& [table, fields] : inner)
                    row[table].eachEntry([&](std::string_view field, const Value&) {
                        if (std::ranges::find(fields, field) == fields.end())
                            faults.push_back(where + ": nobody reads \"" + std::string(field) + "\" in \"" + table +
                                             "\"");
                    });
            });
        };
        check("skillConfignew_buff", ed::readBuffRow, ed::isBuffField);
        // Skill rows also carry fields that isSkillField need not know. These are listed by name,
        // except that anything beginning with "growth" passes, such as the growth1Value that
        // checkSkillLevels asks for.
        check("skillConfignew_skill", ed::readSkillRow, [](std::string_view field) {
            constexpr std::array others{"icon", "desp", "unlock", "initLevel", "buffId"};
            return ed::isSkillField(field) || field.starts_with("growth") ||
                   std::ranges::find(others, field) != others.end();
        });
        setLogListener(before);
    }

    // Only a reference, so the tables must live as long as the Checker.
    const Value& tables;
    // Ids by kind. The kinds are views, which works because they all come from string literals.
    std::map<std::string_view, std::set<std::string, std::less<>>> known;
    // In the order in which the checks ran. Being empty is also the condition for checkIds.
    std::vector<std::string> faults;
};

}  // namespace

// An empty result means that no check found anything. The server's own tables only go through
// ownReferences; all other checks see the game's tables alone.
std::vector<std::string> findFaults(const Value& tables, const Value& ownTables) {
    Checker checker(tables);
    for (const Reference& reference : references) checker.follow(tables, reference.path, reference.kind, "");
    for (const Reference& reference : ownReferences) checker.follow(ownTables, reference.path, reference.kind, "");
    checker.checkCompanions();
    checker.checkLimits();
    checker.checkRecipes();
    checker.checkMovements();
    checker.checkSkillLevels();
    checker.checkScripts();
    checker.checkFightRows();
    // The references above name what is missing more precisely.
    if (checker.faults.empty()) checker.checkIds();
    return checker.faults;
}

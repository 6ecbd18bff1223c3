// Heroes, monsters and bosses: their rows, skills and buffs, from heroes.txt and fighters/*.txt.

#include <algorithm>
#include <array>
#include <cmath>
#include <filesystem>
#include <map>
#include <set>

#include "app/battle/Attributes.h"
#include "content/common/Columns.h"
#include "content/data/Game.h"
#include "content/data/Skills.h"

namespace {

// The order counts: common stores the place in this list as the "type" of a fighter, so str is 0,
// int is 1 and agi is 2.
constexpr std::array attributes{"str", "int", "agi"};
// Growth at one to five stars, as factors on that of roles.txt.
constexpr std::array starGrowth{0.6, 0.8, 1.0, 1.25, 1.55};
// The rank at which the skill in each place opens; the fifth is the normal attack.
constexpr std::array openingRank{1, 2, 4, 7, 1, 1};

// The game counts what heroes.txt says in words.
template <std::size_t count>
std::size_t placeAmong(const std::array<const char*, count>& words, const Value& fighter, const char* column) {
    // The result counts from zero, so of front, middle and back "middle" gives 1. A word that is
    // not in the list, or an empty column, stops the build with the fighter's nickname in the
    // message instead of passing as some number.
    const std::string word = fighter[column].text();
    const auto found = std::ranges::find(words, word);
    if (found == words.end())
        throw std::runtime_error("heroes.txt: " + fighter["nickname"].text() + " has the " + column + " \"" + word +
                                 "\"");
    return static_cast<std::size_t>(found - words.begin());
}

// Rounds to one decimal: 2.46 becomes 24.6, then 25, then 2.5.
double tenths(double number) { return std::round(number * 10) / 10; }

// One maker serves all fighters. Rows for fighters go straight into the game's tables, while
// skills and buffs gather in `skills` until addFighters stores them at the end.
struct FighterMaker {
    // Roles and plans are kept by name for the lookups of each fighter. If a name occurs twice in
    // a file, the later row replaces the earlier one.
    explicit FighterMaker(Game& game) : game(game), skills(game.folder, game.say) {
        for (const Value& role : game.rows("roles.txt")) roles[role["role"].text()] = role;
        for (const Value& plan : game.rows("plans.txt")) plans[plan["plan"].text()] = plan;
    }

    // Besides the listed fields a header may name any attribute, with a factor for it. Anything
    // else throws, so a misspelt field cannot silently do nothing.
    static void checkHeader(const Section& header, const std::string& path) {
        constexpr std::array known{"like", "Script", "info", "talk", "tip", "recommendHero", "modelScale"};
        header.fields.eachEntry([&](std::string_view field, const Value&) {
            if (std::ranges::find(known, field) == known.end() && !ed::findAttribute(field))
                throw std::runtime_error(path + ": nobody reads \"" + std::string(field) + "\"");
        });
    }

    // A fighter's own file, or the one of its nickname; "like" puts that of another hero underneath.
    Sections sources(const Value& fighter) const {
        // The file named after the id is tried first, so a fighter can differ from others of its
        // nickname. The first file that exists decides, and the other is not read.
        for (const char* key : {"id", "nickname"}) {
            const std::string path = game.folder + "/fighters/" + fighter[key].text() + ".txt";
            if (!std::filesystem::exists(path)) continue;
            Sections own = readSections(path);
            checkHeader(own[0], path);
            if (!own[0].fields.has("like")) return own;
            // Goes one level deep: a "like" in the file fetched here is not followed.
            Sections all = readSections(game.folder + "/fighters/" + own[0].fields["like"].text() + ".txt");
            // Has to run before the merge, which moves sections out of `own` and changes `all`, so
            // that afterwards the two could no longer be compared.
            checkStrikes(path, own, all);
            for (Section& section : own) {
                const auto same = std::ranges::find(all, section.name, &Section::name);
                if (same == all.end()) {
                    all.push_back(std::move(section));
                } else {
                    // An untitled section only lays its fields over the inherited ones, and its
                    // words are not taken over. A section with a title counts as a new skill and
                    // replaces the inherited one whole, so nothing of the old remains.
                    section.fields.eachEntry(
                        [&](std::string_view name, const Value& value) { same->fields.set(name, value); });
                    if (!section.title.empty()) *same = std::move(section);
                }
            }
            return all;
        }
        // A fighter without a file still gets one empty section, because the callers read
        // sections[0] as the header without asking.
        return Sections{{Section{}}};
    }

    // How many strikes count is the script's doing: another script has to say it anew.
    static void checkStrikes(const std::string& path, const Sections& own, const Sections& inherited) {
        // With the same script, or none on both sides, the inherited numbers of hits still hold.
        // Otherwise each inherited section that has "hits" must be given them anew or be replaced
        // by a titled one. An inherited [ult] with hits, under another script and not mentioned in
        // the own file, therefore throws.
        if (own[0].fields["Script"].text() == inherited[0].fields["Script"].text()) return;
        for (const Section& section : inherited) {
            const Section* same = own.find(section.name);
            if (!section.fields.has("hits") || (same && (same->fields.has("hits") || !same->title.empty()))) continue;
            throw std::runtime_error(path + ": [" + section.name + "] needs \"hits\" of its own");
        }
    }

    // Takes the last four characters as a number, so an id ending in "0012" gives 12. A shorter
    // id, or one whose last four characters do not begin with a number, makes this throw.
    static int numberOf(const Value& fighter) {
        const std::string id(fighter["id"].text());
        return std::stoi(id.substr(id.size() - 4));
    }

    // What a role can do without a skill of its own. Casters throw what their ultimate is made of.
    Section normalAttack(const Value& fighter, const Sections& sections) const {
        Section attack{.name = "atk"};
        const std::string line = fighter["line"].text();
        // Nobody reaches quite as far as the next one, or they would stand in a column and hide each other.
        const int reach = (line == "front" ? 140 : line == "middle" ? 252 : 402) + numberOf(fighter) % 7 * 8;
        // The remainder by 7 times 8 adds 0 to 48, so front reaches 140 to 188, middle 252 to 300
        // and back 402 to 450, and the bands never overlap. Number 1012 leaves 4, which puts a
        // middle fighter at 284. An unknown line does not get here, because common runs earlier
        // and throws for it.
        attack.fields.set("maxRange", std::to_string(reach));
        if (line == "front") {
            attack.words = {"strike"};
            return attack;
        }
        attack.words = {"shot"};
        const Section* ultimate = sections.find("ult");
        // An archer's shot has no theme set here, and neither has that of a fighter without an
        // "ult" section.
        if (ultimate && fighter["role"].text() != "archer") {
            attack.fields.set("theme", skills.expand(*ultimate)["theme"]);
        }
        return attack;
    }

    // Scales the role's three attributes. The fighter's own attribute takes the column "main"
    // instead of the one of its name, so one role serves fighters of each attribute. A main value
    // of 2.5 with factor 1.25 gives 3.125, stored as 3.1.
    Value grow(const Value& role, const std::string& attribute, double factor) const {
        Value map = Value::table();
        for (const char* name : attributes) {
            map.set(name, tenths(role[name == attribute ? "main" : name].number() * factor));
        }
        return map;
    }

    // Skill ids in the order of the places 1 to 4, the normal attack as the fifth, then what bosses have besides.
    Value addSkills(const Value& fighter, Sections sections, const std::string& skillPrefix, bool isBoss) {
        // The sections are a copy, so completing the attack here does not change those of the
        // caller. The usual attack is worked out even if the file has one, since that may be only
        // a change to it.
        const Section usual = normalAttack(fighter, sections);
        if (!sections.find("atk")) sections.push_back(usual);
        // The search cannot fail, as an "atk" section was added just above if there was none.
        // Nothing may be added to the sections while this reference is in use.
        Section& own = *std::ranges::find(sections, "atk", &Section::name);
        // Without a word for what it does, a section only changes the usual attack.
        if (own.words.empty()) {
            own.words = usual.words;
            // Only fills gaps, so what the file says wins over the usual value.
            usual.fields.eachEntry([&](std::string_view name, const Value& value) {
                if (!own.fields.has(name)) own.fields.set(name, value);
            });
        }
        // The normal attack of a hero is always of level 1, so that of a monster may not grow either.
        Value& attack = own.fields;
        if (!attack.has("add")) attack.set("add", "10");
        const int number = numberOf(fighter);
        // All five places exist from the start, so a missing skill leaves "noskill" in its place
        // and the normal attack stays fifth.
        Value ids = Value::list(std::vector<Value>(5, "noskill"));
        for (const Section& section : sections) {
            // A section without a name is no skill. Skipping it also keeps back() from being
            // called on an empty string.
            if (section.name.empty()) continue;
            const char last = section.name.back();
            // The place comes from the name: "atk" is 5, a name ending in 2, 3 or 4 has that
            // place, "mega" is 6 and all others, such as "ult", are 1.
            int place = section.name == "atk"        ? 5
                        : last >= '2' && last <= '4' ? last - '0'
                        : section.name == "mega"     ? 6
                                                     : 1;
            // The first section to claim a place keeps it, so the order in the file counts. If two
            // names end in 2, the second gets the place after the end of the list, which is 6
            // while only the five are there.
            if (place <= 5 && ids.at(place - 1).text() != "noskill") place = static_cast<int>(ids.size()) + 1;
            // Skills of bosses are told apart by section name, those of others by place, so the
            // fifth skill of number 1012 ends in "1012_05".
            const std::string id = skillPrefix + (isBoss ? section.name : "0" + std::to_string(place));
            // Place 3 opens at openingRank[2], which is rank 4; places from 6 on share the last
            // entry, and skills of bosses are open from 1. For number 1012 and place 3 the buff id
            // is 100000 + 10120 + 3 = 110123. Each fighter has ten numbers, so with places below
            // 10 its ids do not run into those of the next number, nor heroes' into those of
            // bosses.
            skills.add(id, section,
                       {.nickname = fighter["nickname"].text(),
                        .isPlayers = Game::isCollectable(fighter["id"].text()),
                        .unlock = isBoss ? 1 : openingRank[std::min(place, 6) - 1],
                        .buffId = (isBoss ? 200000 : 100000) + number * 10 + place});
            if (place <= 5) {
                ids.setAt(place - 1, id);
            } else {
                ids.append(id);
            }
        }
        return ids;
    }

    // The part of a row that heroes and both sorts of bosses share. The callers run it before
    // addSkills, so a wrong attribute, line or sex in heroes.txt throws before any skill of that
    // fighter is added.
    Value common(const Value& fighter, const Sections& sections) const {
        const Value plan = entryOf(plans, fighter["plan"].text(), "plans.txt");
        const Value& header = sections[0].fields;
        Value row = Value::table({{"name", game.say(fighter["name"].text())}, {"nickname", fighter["nickname"]}});
        row.set("type", placeAmong(attributes, fighter, "attribute"));
        row.set("position", placeAmong(std::array{"front", "middle", "back"}, fighter, "line"));
        row.set("sex", placeAmong(std::array{"male", "female"}, fighter, "sex"));
        for (const char* field : {"CollideRadius", "impactHeight", "HPHeight"}) row.set(field, plan[field].number());
        row.set("death", plan["death"]);
        if (fighter.has("look")) row.set("skin", fighter["look"]);
        // A collectable hero gets the script named after its nickname unless the header gives
        // another, and "none" leaves it without one. Any other fighter has a script only if its
        // header says so.
        const std::string script = header["Script"].text("app/battle/heroes/" + fighter["nickname"].text());
        const bool isScripted = Game::isCollectable(fighter["id"].text()) || header.has("Script");
        if (isScripted && script != "none") row.set("Script", script);
        return row;
    }

    Value attributesOf(const Value& fighter, const Sections& sections) const {
        const Value role = entryOf(roles, fighter["role"].text(), "roles.txt");
        // The starting values are eight times the role's numbers, through the same function that
        // makes the growth.
        Value attr = grow(role, fighter["attribute"].text(), 8);
        attr.set("hp", role["hp"].number());
        attr.set("ap", 12);
        attr.set("ad", role["ad"].number());
        attr.set("sd", role["sd"].number());
        // Factors of the fighter's own file, for what the role does not get right.
        sections[0].fields.eachEntry([&](std::string_view name, const Value& factor) {
            // Header fields that are no attribute of this map, such as "info", fall through here.
            // A value of 20 with a factor of 1.15 becomes 23, as the results are rounded to whole
            // numbers.
            if (attr.has(name)) attr.set(name, std::round(attr[name].number() * factor.number()));
        });
        return attr;
    }

    Value bossRow(const Value& fighter, const Value& strength, const Sections& sections) const {
        const Value role = entryOf(roles, fighter["role"].text(), "roles.txt");
        Value attr = attributesOf(fighter, sections);
        // Replaces the role's value after the factors were applied, so a factor for hp in a boss's
        // own file has no effect.
        attr.set("hp", strength["hp"].number());
        // A boss wears no equipment and has five heroes against it.
        Value growth = grow(role, fighter["attribute"].text(), strength["grow"].number());
        // With "grow" at 1.5 this adds 12 for ap and 7.5 for sp. A boss has this one growth map
        // where a hero has one for each star, and the factors of the header are not applied to it.
        growth.set("ap", tenths(8 * strength["grow"].number()));
        growth.set("sp", tenths(5 * strength["grow"].number()));
        return Value::table({{"attr", attr}, {"grow", growth}});
    }

    void addRaidBoss(const Value& fighter, const Value& strength) {
        const std::string id = fighter["id"].text();
        const Sections sections = sources(fighter);
        Value row = common(fighter, sections);
        // Without an "info" of its own the fighter is described by its title from heroes.txt.
        // addHero does the same.
        row.set("info", game.say(sections[0].fields["info"].text(fighter["title"].text())));
        row.set("lv", strength["level"].number());
        row.set("lifenum", strength["bars"].number());
        bossRow(fighter, strength, sections).eachEntry([&](std::string_view name, const Value& map) {
            row.set(name, map);
        });
        row.set("skill", addSkills(fighter, sections, "skill_" + id + "_", true));
        game.table("raid_bossconfig").set(id, row);
    }

    // One row for the boss, and a table of its own with a row for each difficulty.
    void addPoolBoss(const Value& fighter, const std::vector<Value>& strengths) {
        const std::string id = fighter["id"].text();
        const Sections sections = sources(fighter);
        const Value& header = sections[0].fields;
        Value row = common(fighter, sections);
        // Done once for all difficulties, which then share the ids. Inside the loop below it would
        // add the same skills again for each row.
        const Value ids = addSkills(fighter, sections, "skill_" + id + "_", true);
        row.set("skill", ids);
        row.set("recommendHero", plainValue(header["recommendHero"].text()));
        row.set("strategyDesp", game.say(header["tip"].text()));
        row.set("enterTime", 3);
        row.set("modelScale", header["modelScale"].number(1));
        // Counts only sections with a title, so the numbers have no gaps: the first titled one
        // fills skillName001 and skillDesp001 even if untitled ones stand before it.
        int place = 0;
        for (const Section& section : sections) {
            if (section.title.empty()) continue;
            const std::string number = "00" + std::to_string(++place);
            row.set("skillName" + number, game.say(section.title));
            row.set("skillDesp" + number, game.say(section.fields["desp"].text()));
        }
        game.table("prophecyPool_Boss").set(id, row);

        Value difficulties = game.table("prophecyPool_" + id);
        for (const Value& strength : strengths) {
            Value difficulty = bossRow(fighter, strength, sections);
            difficulty.set("enterLv", strength["level"].number());
            difficulty.set("pay", Value::table({{"enter", 2}, {"win", 10}}));
            difficulty.set("bossLv", strength["level"].number());
            difficulty.set("bossStar", strength["star"].number());
            difficulty.set("bossRank", strength["rank"].number());
            difficulty.set("skill", ids);
            // The key is the next free number, so the difficulties are numbered in the order of
            // the boss's rows in bosses.txt, and moving a row there renumbers them.
            difficulties.set(std::to_string(difficulties.size() + 1), difficulty);
        }
    }

    void addHero(const Value& fighter) {
        // Cuts off the five characters of "hero_", so the callers must only pass ids that begin
        // with it. The rest goes into the skill ids, and its first digit is used again below.
        const std::string id = fighter["id"].text(), number = id.substr(5);
        const Sections sections = sources(fighter);
        const Value& header = sections[0].fields;
        const Value role = entryOf(roles, fighter["role"].text(), "roles.txt");
        Value row = common(fighter, sections);
        row.set("info", game.say(header["info"].text(fighter["title"].text())));
        if (header.has("talk")) row.set("talk", game.say(header["talk"].text()));
        row.set("skill", addSkills(fighter, sections, "skill_" + number + "_", false));
        row.set("attr", attributesOf(fighter, sections));
        Value stars = Value::table();
        for (std::size_t star = 1; star <= starGrowth.size(); ++star) {
            Value growth = grow(role, fighter["attribute"].text(), starGrowth[star - 1]);
            // The factors that changed the starting values in attributesOf apply to the growth of
            // each star as well, here rounded to tenths: 3.1 with factor 1.2 gives 3.7.
            header.eachEntry([&](std::string_view name, const Value& factor) {
                if (growth.has(name)) growth.set(name, tenths(growth[name].number() * factor.number()));
            });
            stars.set(std::to_string(star), growth);
        }
        row.set("grow", stars);
        row.set("weight", Value::table({{"loot", 1}}));
        if (Game::isCollectable(id)) {
            // The first digit of the number decides: an id beginning with "hero_2" gets 2, 18 and
            // blue. Digits other than 1 and 2 share 30 and purple.
            const int star = number[0] - '0';
            row.set("summonStar", star);
            row.set("surplusSoul", star == 1 ? 7 : star == 2 ? 18 : 30);
            row.set("isdisplay", 1);
            row.set("showtime", "show");
            row.set("BgColor", star == 1 ? "green" : star == 2 ? "blue" : "purple");
        }
        game.table("heroConfig_hero").set(id, row);
        if (std::ranges::find(sections[0].words, "flies") != sections[0].words.end()) {
            game.table("tag_hero").set(id, Value::table({{"flight", true}}));
        }
    }

    Game& game;
    // Used by normalAttack and addSkills for all fighters, so it is complete only after the last
    // of them.
    Skills skills;
    std::map<std::string, Value> roles, plans;
};

}  // namespace

void addFighters(Game& game) {
    FighterMaker maker(game);
    std::map<std::string, std::vector<Value>> strengths;
    // Rows of one boss keep the order of the file. A raid boss takes only the first of them, a
    // pool boss makes a difficulty of each.
    for (const Value& boss : game.rows("bosses.txt")) strengths[boss["boss"].text()].push_back(boss);
    std::set<std::string> ids;
    for (const Value& fighter : game.fighters) {
        const std::string id = fighter["id"].text();
        // Fighters without an id may occur any number of times, as the test for duplicates skips
        // them and they match none of the prefixes below. Two with the same id would overwrite
        // each other's rows, so that throws.
        if (!id.empty() && !ids.insert(id).second) throw std::runtime_error("heroes.txt: two fighters are " + id);
        if (id.starts_with("hero_")) maker.addHero(fighter);
        if (id.starts_with("boss_")) maker.addRaidBoss(fighter, entryOf(strengths, id, "bosses.txt").front());
        if (id.starts_with("poolBoss_")) maker.addPoolBoss(fighter, entryOf(strengths, id, "bosses.txt"));
    }
    // Must come after the loop, since each hero and boss adds to these collections.
    game.tables.set("skillConfignew_skill", maker.skills.skills);
    game.tables.set("skillConfignew_buff", maker.skills.buffs);
    game.tables.set("skillAttr_skillAttr", maker.skills.attributes);
}

// The hero handbook: its texts, and the tags that follow from what the skills do. Also the small tables
// that have a row for each hero.

#include <map>

#include "content/data/Game.h"

namespace {

// Looked up with at(), so a collectable hero whose role is missing here stops the build with an
// exception. The texts are also the keys for their translations.
const std::map<std::string_view, std::string_view> roleTexts{
    {"tank", "Stands in front and takes the blows for everybody."},
    {"bruiser", "Wades in, takes a lot and gives it back."},
    {"assassin", "Quick and deadly, best against one foe at a time."},
    {"archer", "Strikes from afar, again and again."},
    {"mage", "Great harm to many, little health of their own."},
    {"healer", "Keeps the others on their feet."},
    {"control", "Decides who may act, and who may not."},
};

// Adds tags and takes none away, so the calls for one hero's skills sum up in the same table. One
// skill can earn several: "sp" damage with an aoeOrigin and a buff whose hpt is negative gives
// magicDmg, AOE and DOT.
void tagSkill(Value& tags, const Value& skill, const Value& buff) {
    const auto mark = [&](const char* tag) { tags.set(tag, true); };
    const std::string damage = skill["dmgType"].text();
    if (skill["cast"]["type"].text() == "dft") return;
    if (damage == "ap") mark("physicalDmg");
    if (damage == "sp") mark("magicDmg");
    if (damage == "holy") mark("holyDmg");
    // Healing that affects mp counts as a buff, not as a heal.
    if (damage == "heal") mark(skill.has("affectMp") ? "buff" : "heal");
    if (damage == "ap" || damage == "sp") mark(skill.has("aoeOrigin") ? "AOE" : "singleDmg");
    if (buff["attr"]["hpt"].number() < 0) mark("DOT");
    if (buff["ShieldValue"].number() > 0) mark("shield");
    if (buff.has("ControlEffects") && skill["affectedCamp"].integer() == -1) mark("control");
    if ((buff.has("attr") && skill["affectedCamp"].integer() == 1) || skill["cast"]["type"].text() == "aura")
        mark("buff");
}

}  // namespace

void addHandbook(Game& game) {
    Value heads = Value::list();
    for (const Value& fighter : game.fighters) {
        const std::string id = fighter["id"].text();
        if (!Game::isCollectable(id)) continue;
        // Reads the finished hero and skill tables, so this has to run after they are filled.
        const Value hero = game.table("heroConfig_hero")[id];
        Value tags = Value::table();
        if (fighter["role"].text() == "tank") tags.set("masterT", true);
        if (fighter["role"].text() == "bruiser") tags.set("deputyT", true);
        hero["skill"].eachItem([&](const Value& skillId) {
            const Value skill = game.table("skillConfignew_skill")[skillId.text()];
            tagSkill(tags, skill, game.table("skillConfignew_buff")[skill["buffId"].text()]);
        });
        game.table("heroAtlas_sort").set(id, tags);

        // The first skill in the hero's list is the one the handbook describes, so the order of
        // that list matters.
        const Value ultimate = game.table("skillConfignew_skill")[hero["skill"].at(0).text()];
        // The "\\n" puts a backslash and an n into the text, not a line break.
        game.table("heroAtlas_desp")
            .set(id, Value::table({{"isOpen", 1},
                                   {"boastDesp", game.say(fighter["title"].text()) + "\\n" +
                                                     game.say(roleTexts.at(fighter["role"].text()))},
                                   {"skillDesp", ultimate["name"].text() + "\\n" + ultimate["desp"]["skill"].text()},
                                   {"baikeDesp", hero["info"]},
                                   {"action1", "atk"},
                                   {"action2", "atk2"},
                                   {"action3", "ult"},
                                   {"action4", "Cheer"}}));
        // Old hands of the stage start the crusade with more energy.
        const int stars = hero["summonStar"].whole();
        // One star gives 100 to 400, three stars give 300 to 800.
        game.table("expedition_energy").set(id, Value::table({{"iniMin", 100 * stars}, {"iniMax", 200 + 200 * stars}}));
        // Heroes that start with one star supply the default heads; the list is stored once, after
        // the loop.
        if (stars == 1) heads.append(Value::table({{"head", id}}));
    }
    game.tables.set("playerHead_default", heads);
}

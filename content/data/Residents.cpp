// The people whom the server invents, so that players are never alone: residents.txt, guilds.txt and smalltalk.txt.

#include <set>

#include "content/data/Game.h"

// Gathers everything for one language. Guilds are read before residents, since each resident is
// entered in the member list of a guild.
Value makeResidents(const std::string& folder, std::string_view language) {
    const Game game(folder, language);
    Value guilds = Value::table(), names = Value::list();
    for (const Value& row : game.rows("guilds.txt")) {
        const std::string id = row["guild"].text();
        guilds.set(id, Value::table({{"id", id},
                                     {"name", game.say(row["name"].text())},
                                     {"notice", game.say(row["notice"].text())},
                                     {"icon", row["icon"]},
                                     {"typeForJoin", row["join"].whole()},
                                     {"levelForJoin", row["level"].whole()},
                                     {"members", Value::list()}}));
    }
    // Hero names are collected in the chosen language, because residents are compared in that
    // language too.
    std::set<std::string> heroes;
    for (const Value& fighter : game.fighters)
        if (Game::isCollectable(fighter["id"].text())) heroes.insert(game.say(fighter["name"].text()));
    for (const Value& row : game.rows("residents.txt")) {
        const std::string name = row[language].text();
        // A resident who shares a name with a collectable hero stops the whole build.
        if (heroes.contains(name)) throw std::runtime_error("residents.txt: a hero is called " + name + ", too");
        names.append(name);
        // Members are positions in names counted from one: the first resident is 1, as the name
        // has just been appended.
        guilds[row["guild"].text()]["members"].append(names.size());
    }
    Value lines = Value::table({{"world", Value::list()}, {"guild", Value::list()}});
    for (const Value& row : game.rows("smalltalk.txt")) {
        const std::string channel = row["to"].text();
        // Only the two channels set up above exist; any other word in the column "to" is an error.
        if (!lines.has(channel)) throw std::runtime_error("smalltalk.txt: nobody hears \"" + channel + "\"");
        lines[channel].append(game.say(row["line"].text()));
    }
    // Comes after the last game.say, so that all texts have been asked for.
    requireTranslations(game);
    return Value::table({{"names", names}, {"guilds", guilds}, {"lines", lines}});
}

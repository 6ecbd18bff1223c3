#pragma once
// The game configuration in the making: what the sources say, and the tables made from it so far.
// Each add... function fills the tables of its file; later ones may read what earlier ones made.

#include <stdexcept>
#include <string>
#include <vector>

#include "content/data/Words.h"
#include "core/Value.h"

struct Game {
    Game(std::string folder, std::string_view language);

    // A table of the configuration; writing to it fills the dictionary.
    Value table(std::string_view name);
    // Whether players can own this fighter. Monsters have no stars, and the last one is only called in fights.
    static bool isCollectable(std::string_view id);
    // The id of a monster, boss or hero by its nickname; "Serpent.eel" for one with a look.
    std::string fighterId(std::string_view name) const;
    // A column file of this folder.
    std::vector<Value> rows(std::string_view file) const;

    std::string folder;
    Words say;
    Value tables = Value::table();
    std::vector<Value> fighters;  // heroes.txt
};

// What was read from this file under a name; says so when there is nothing.
const auto& entryOf(const auto& entries, const std::string& name, const char* file) {
    const auto found = entries.find(name);
    if (found == entries.end()) throw std::runtime_error(std::string(file) + " has no " + name);
    return found->second;
}

// Equipment of a hero rank, from tiers.txt.
struct Tier {
    int number, quality, level;
    // The second is what players read of its pieces.
    std::string name, says;
};
std::vector<Tier> readTiers(const Game& game);

// Experience that the team and a hero need for the next level.
double teamExp(int level);
double heroExp(int level);

// What is collected for a piece of equipment: the piece itself, pieces of its pattern, or its parts.
std::string partOf(int tier, std::string_view kindNumber);

// "gold=5000 stuff_010=5" as a table of amounts.
Value readAmounts(std::string_view text);

// tables/*.json: tables that stand there as the client gets them. Texts for players begin with "@".
void addPlainTables(Game& game);
void addFighters(Game& game);
void addItems(Game& game);
void addCampaign(Game& game);
void addSideStages(Game& game);
void addHeroProgress(Game& game);
void addPlayerProgress(Game& game);
void addVip(Game& game);
void addRewards(Game& game);
void addHandbook(Game& game);
// Where items come from and what they are good for; reads the finished tables.
void addItemSources(Game& game);

// What the server keeps to itself: the "goods" of the shops, which it lays out, and the gift "codes" with what they
// give.
Value makeServerTables(const std::string& folder);

// {"names": one for each resident, "guilds": {id: the guild, with the numbers of its `members`}, "lines": what they say
// to the "world" and in a "guild"}
Value makeResidents(const std::string& folder, std::string_view language);

// Throws and names the texts that have no translation.
void requireTranslations(const Game& game);

// Everything, in the order in which it builds on each other.
Value makeConfiguration(const std::string& folder, std::string_view language);

#pragma once
// The game configuration in the making: what the sources say, and the tables made from it so far.
// Each add... function fills the tables of its file; later ones may read what earlier ones made.

#include <string>
#include <vector>

#include "content/data/Words.h"
#include "core/Value.h"

struct Game {
    Game(std::string folder, std::string_view language);

    // A table of the configuration; writing to it fills the dictionary.
    Value table(std::string_view name);
    // A column file of this folder.
    std::vector<Value> rows(std::string_view file) const;

    std::string folder;
    Words say;
    Value tables = Value::table();
    std::vector<Value> fighters;  // heroes.txt
};

void addFighters(Game& game);

// Everything, in the order in which it builds on each other.
Value makeConfiguration(const std::string& folder, std::string_view language);

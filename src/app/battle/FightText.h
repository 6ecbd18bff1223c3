#pragma once
// Fights written as a line of text, for the program `fight`, recorded fights and tests:
//
//     AM,CM Axe,boss_0111 --mode campaign --seed 7
//
// Fighters by nickname or id with commas between, waves parted by "/". A fighter may have its own level,
// rank and star: AM:40:7:3. A boss of the prophecy pool has a difficulty: poolBoss_0001:2.

#include <stdexcept>
#include <string>
#include <vector>

#include "app/battle/Engine.h"

namespace ed {

struct FightText {
    std::vector<std::string> lineUps;
    std::string mode = "arena";
    int level = 60, rank = 8, star = 3, seed = 1;

    // Takes the words that describe the fight and leaves the others; throws std::invalid_argument. What they do not
    // say is as in the given fight.
    static FightText take(std::vector<std::string>& words, FightText fight);
    static FightText take(std::vector<std::string>& words) { return take(words, {}); }
    Fight build(const FightTables& tables) const;
};

std::vector<std::string> wordsOf(const std::string& line);
std::vector<std::string> splitText(const std::string& text, char separator);
int readWholeNumber(const std::string& text);

}  // namespace ed

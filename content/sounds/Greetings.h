#pragma once
// What a hero plays when joining the line-up: three notes, by the instrument of the role and in the voice of the
// body, always the same for the same hero.

#include <string>
#include <vector>

#include "content/sounds/Score.h"

struct Greeting {
    std::string nickname, file;
    Score score;
};

// From heroes.txt of the game data.
std::vector<Greeting> greetings(const std::string& heroes);

#pragma once
// Short sounds, from effects.txt and ingredients.txt.

#include <string>
#include <vector>

#include "content/sounds/Score.h"

struct Effect {
    std::string file;
    Score score;
    double loudness;
};

// Of what is played in several takes, the first has the sound's own name, the next ends in "_2".
std::vector<Effect> readEffects(const std::string& folder);

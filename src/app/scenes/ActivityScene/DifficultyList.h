#pragma once
// The difficulties of a trial, a cave or a boss, side by side. What the team cannot enter yet is grey and says when it
// can; a price that is too high is red. A long row begins with the hardest open one in view.

#include <functional>
#include <vector>

#include "scene/Node.h"

struct Difficulty {
    double strengthCost = 0;
    // Of the team.
    int openLevel = 0;
};

// `choose` gets the number of an open one, counted from 1.
void showDifficulties(Node* place, std::vector<Difficulty> difficulties, std::function<void(int number)> choose);

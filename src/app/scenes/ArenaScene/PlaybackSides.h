#pragma once

#include "app/ui/Panel.h"
#include "core/Value.h"

// Both players of a fight with their heroes (`heros` or `defensive`), and who has won: the nodes of the common layout
// "FightSides".
void showSides(Panel& panel, const Value& left, const Value& right, bool isLeftWinner);

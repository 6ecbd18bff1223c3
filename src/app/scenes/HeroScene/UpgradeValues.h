#pragma once
// What a new rank or star has changed, for the window that tells it and for the picture that is shared.

#include "app/ui/Panel.h"
#include "core/Value.h"

// Into the labels of "RankUpValues.ccbi", by the hero's record after the step.
void showRankUpValues(Panel& panel, const Value& hero);
// Into those of "NewSkill.ccbi": the skill that the rank opened.
void showNewSkill(Panel& panel, const Value& skill, int rank);
// Into those of "StarUpValues.ccbi".
void showStarUpValues(Panel& panel, const Value& hero);

// The record as it was, all else being equal.
Value beforeRankUp(const Value& hero);

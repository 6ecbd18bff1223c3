#pragma once
// What a new rank or star has changed, for the window that tells it and for the picture that is shared.

#include "core/Value.h"
#include "scene/Layout.h"

// Into the labels of "RankUpValues.ccbi", by the hero's record after the step.
void showRankUpValues(const Owner& owner, const Value& hero);
// Into those of "NewSkill.ccbi": the skill that the rank opened.
void showNewSkill(const Owner& owner, const Value& skill, int rank);
// Into those of "StarUpValues.ccbi".
void showStarUpValues(const Owner& owner, const Value& hero);

// The record as it was, all else being equal.
Value beforeRankUp(const Value& hero);

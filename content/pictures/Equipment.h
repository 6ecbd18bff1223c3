#pragma once
// Equipment by the kinds of content/data/gear.txt, and the ground that lies behind every item and skill.

#include <string_view>

#include "content/common/Canvas.h"

// In a square of 100 by 100. grade: 0 plain, 1 good, 2 splendid. Throws for an unknown kind. Returns the
// place for an emblem.
art::Point drawPiece(art::Canvas& canvas, std::string_view kind, art::Color main, art::Color metal, int grade = 0);
// Fills the square, without transparency.
void drawItemGround(art::Canvas& canvas, art::Color color);

#pragma once
// The three fights of the story. Who fights and how strong stands in their line-ups; a script for each talks,
// casts the ultimates that the story needs, and leaves the battle screen when its scene is over, whoever wins.

// Counted from 1.
void enterGuideBattle(int number);

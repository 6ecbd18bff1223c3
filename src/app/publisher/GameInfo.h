#pragma once
// Tells the publisher who plays.

// After the log-in.
void initGameInfo();
// From now on, whenever the team rises; to publishers who want that.
void reportLevels();

#pragma once
// The game configuration as the client keeps it between runs: the server's dictionary of tables,
// enciphered, in the writable directory.

#include "core/Value.h"

// Fills the configuration store from the file. Without one the log-in downloads the configuration.
void loadConfig();
// Rebuilds the tables that fights read, undoing whatever happened to them in memory since.
void reloadConfig();
// Keeps a downloaded dictionary. False when the disk refuses.
bool saveConfig(const Value& dictionary);

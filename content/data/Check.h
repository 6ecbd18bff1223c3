#pragma once
// Finds what does not hang together in a game configuration: ids that no table knows, rows that readers
// need and that are missing, recipes that lead back to themselves. Each fault is one readable line.

#include <string>
#include <vector>

#include "core/Value.h"

// `ownTables` are those of the server alone.
std::vector<std::string> findFaults(const Value& tables, const Value& ownTables);

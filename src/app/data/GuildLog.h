#pragma once
// What has happened in the guild. Each entry, {timestamp, action, params {"0"..}}, is told by a template of the game
// data with marks for the parameters, like "$s1 joined the guild".

#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "core/Value.h"

// A text, or the number of a parameter, counted from 1.
using LogPiece = std::variant<std::string, int>;

// Empty for an action that the game data does not know.
std::string getGuildLogDesp(std::string_view action);
std::vector<LogPiece> getGuildLogConf(std::string_view desp);

// The entries of one day, the newest first.
struct LogDay {
    std::int64_t key = 0;
    std::vector<Value> entries;
};
// The newest day first.
std::vector<LogDay> getSortedLogData(const Value& entries);

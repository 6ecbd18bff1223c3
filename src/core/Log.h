#pragma once
// The log has no levels: a line is worth writing or it is not. Never log a session id, token or key.

#include <functional>
#include <string>
#include <string_view>

#include "core/Format.h"

void writeLog(std::string_view line);

// Writes its arguments on one line, separated by tabs.
template <class... Arguments>
void trace(const Arguments&... arguments) {
    std::string line;
    ((line += Value(arguments).text("nil"), line += '\t'), ...);
    if (!line.empty()) line.pop_back();
    writeLog(line);
}

// Writes a record as JSON.
void traceTable(const Value& table);

// Something that a player would see as broken: a missing picture, text or layout node, a handler
// that failed. Tests of screens fail on any such line.
void reportFault(std::string_view what, std::string_view which);

// Where the lines go besides stderr; tests and the developer log listen here. Returns the former one.
using LogListener = std::function<void(std::string_view line, bool isFault)>;
LogListener setLogListener(LogListener listener);
// stderr can be silenced, for a program whose own output is read.
void setLogToStderr(bool enabled);

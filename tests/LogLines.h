/*
 * Hooks into the log when built and gives the earlier listener back when destroyed, so objects
 * that overlap must end in reverse order.
 */
#pragma once
// Collects what is logged while it lives.

#include <string>
#include <vector>

#include "core/Log.h"

class LogLines {
public:
    LogLines() {
        before_ = setLogListener([this](std::string_view line, bool isFault) {
            lines.emplace_back(line);
            if (isFault) faults.emplace_back(line);
        });
    }
    ~LogLines() { setLogListener(before_); }
    LogLines(const LogLines&) = delete;

    // Counts lines, not occurrences: a line that holds the part twice adds one.
    int count(std::string_view part) const {
        int found = 0;
        for (const std::string& line : lines) found += line.find(part) != std::string::npos;
        return found;
    }

    std::vector<std::string> lines, faults;

private:
    LogListener before_;
};

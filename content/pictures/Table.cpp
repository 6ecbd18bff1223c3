/*
 * Reads a table with readColumns and keeps its order, turning a row whose name holds a range into
 * one row per number.
 */
#include "content/pictures/Table.h"

#include <cstdio>

#include "content/common/Columns.h"

std::vector<Value> readPictureTable(const std::string& path) {
    std::vector<Value> result;
    for (const Value& row : readColumns(path)) {
        const std::string name = row["name"].text();
        const std::size_t open = name.find('{');
        int first = 0, last = 0;
        // Without two numbers in braces the row passes through unchanged.
        if (open == std::string::npos || std::sscanf(name.c_str() + open, "{%d-%d}", &first, &last) != 2) {
            result.push_back(row);
            continue;
        }
        // Both ends count; a range that runs backwards gives no rows.
        for (int number = first; number <= last; ++number) {
            Value copy = Value::table();
            row.eachEntry([&](std::string_view column, const Value& cell) {
                std::string text = cell.text();
                // Only the first "{}" of a cell is filled in.
                if (const std::size_t place = text.find("{}"); place != std::string::npos) {
                    text.replace(place, 2, std::to_string(number));
                }
                copy.set(column, text);
            });
            // Set last, to replace the name just copied with its braces.
            copy.set("name", name.substr(0, open) + std::to_string(number) + name.substr(name.find('}') + 1));
            result.push_back(copy);
        }
    }
    return result;
}

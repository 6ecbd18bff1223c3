#pragma once
// Tables that people edit: plain text, one row a line, columns parted by two blanks or more.
//
//     # a comment
//     nickname  id         name
//     Coco      hero_1001  Marlo
//
// The first line names the columns. "-" stands for an empty cell, and cells at the end may be left out. A column that
// begins with a number holds nothing else.

#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

// A row is a table from column name to text. Throws std::runtime_error naming file and line when the
// file is missing, or a row has more cells than there are columns or a word among numbers.
std::vector<Value> readColumns(const std::string& path);
std::vector<Value> parseColumns(std::string_view text, std::string_view source);

// Of a cell or line, parted by blanks.
std::vector<std::string> wordsOf(const std::string& text);

// The whole file; throws when it is missing.
std::string readText(const std::string& path);

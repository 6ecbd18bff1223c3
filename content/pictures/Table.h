#pragma once
// Tables of pictures: columns as in content/common/Columns.h, in which one line may stand for many.

#include <string>
#include <vector>

#include "core/Value.h"

// "vip{1-15}.png" in the first column makes fifteen rows; "{}" in any other cell is the number.
std::vector<Value> readPictureTable(const std::string& path);

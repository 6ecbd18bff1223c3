#pragma once
// What moves in battlefields, rooms and maps; life.txt says what is where.

#include <string>
#include <vector>

#include "content/skeletons/Skeleton.h"

// One for each picture, named after it; its upper left corner is the origin. Throws std::runtime_error naming the line
// that it does not understand.
std::vector<Skeleton> lifeOfPlaces(const std::string& folder);

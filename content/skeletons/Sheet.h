#pragma once
// Sheets for the eye: skeletons side by side, or their movements as strips.

#include <string>
#include <string_view>
#include <vector>

#include "content/skeletons/Skeleton.h"

// names, acts: parted by commas; all skeletons, and their pose at rest, where they are empty. A name may be
// the beginning of one.
void writeSheet(const std::vector<Skeleton>& skeletons, const std::string& file, std::string_view names,
                std::string_view acts);

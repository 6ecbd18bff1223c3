#pragma once
// Sheets for the eye: all figures side by side, or their movements as strips.

#include <string>
#include <string_view>
#include <vector>

#include "content/skeletons/Figures.h"

// names, movements: parted by commas; empty for all figures and for their pose at rest.
void writeSheet(const std::vector<Figure>& figures, const std::string& folder, const std::string& file,
                std::string_view names, std::string_view movements);

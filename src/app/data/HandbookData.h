#pragma once
// The pages of the equipment codex.

#include <span>
#include <string>
#include <string_view>
#include <vector>

// The equipment catalogued under one of these attributes, or all there is without any; plain pieces first.
std::vector<std::string> getHandbookEquips(std::span<const std::string_view> attributes = {});

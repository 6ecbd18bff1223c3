#pragma once

#include <string_view>

class Call;

// The merchant who keeps a shop, by its kind; nothing for shops that are always open.
const char* merchantOf(std::string_view shop);
bool isInTown(const Call& call, const char* merchant);

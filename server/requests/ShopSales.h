#pragma once

#include <string_view>

#include "server/Call.h"

// What a shop takes of its prices now, in tenths, while the town holds a sale; 10 otherwise. The name is the shop's in
// replies.
double saleIn(const Call& call, std::string_view shop);

#pragma once

#include "server/Call.h"

// The hero that a parameter {playerId, heroId} hires for one fight, paid to whoever lent him; absent when it names
// nobody.
Value hire(Call& call, std::size_t place, std::string_view mode);

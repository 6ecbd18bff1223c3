#pragma once

#include "server/Call.h"

// The hero that a parameter {playerId, heroId} hires for one fight, paid to whoever lent him; absent when it names
// nobody. From each member players hire once a day, in whatever mode.
Value hire(Call& call, std::size_t place, std::string_view mode);

// What a member of a guild has earned with his heroes and not yet been paid.
std::int64_t payForLentHeroes(const Value& member, std::int64_t now);

#pragma once
// What proves to a game server that the publisher signed an account in.

#include <string>
#include <string_view>

std::string accountToken(std::string_view accountId);

#pragma once
// What proves to a game server that the publisher says something.

#include <string>
#include <string_view>

// This account is signed in.
std::string accountToken(std::string_view accountId);
// This order was paid.
std::string orderProof(std::string_view orderId, std::string_view passThrough);

#pragma once
// Stands in for a publisher's server, which tells the game server of every order that was paid.

#include <functional>
#include <string>

// Answers whether the player got what was bought.
void reportPaidOrder(const std::string& orderId, const std::string& passThrough, std::function<void(bool)> answer);

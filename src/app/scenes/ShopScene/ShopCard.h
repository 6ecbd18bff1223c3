#pragma once

#include <memory>
#include <string_view>

#include "core/Value.h"
#include "scene/Node.h"

// Of the currency that the goods are paid in; true for one that nobody knows.
bool canPay(const Value& goods);

// One slot of a shop's shelf, as large as its cell, on a ground in the shop's colour.
std::shared_ptr<Node> createShopCard(const Value& goods, std::string_view ground);

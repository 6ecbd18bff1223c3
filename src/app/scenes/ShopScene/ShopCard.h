#pragma once

#include <string_view>

#include "app/ui/Panel.h"
#include "core/Value.h"

// Of the currency that the goods are paid in; true for one that nobody knows.
bool canPay(const Value& goods);

// One slot of a shop's shelf, "ShopTableViewCell", on a ground in the shop's colour.
void fillShopCard(const Value& goods, std::string_view ground, Panel& card);

#pragma once
// Buying with real money, the same for every screen that offers it. The publisher sells, the server credits.

#include "app/data/CashShopData.h"
#include "app/publisher/SSOAdapter.h"
#include "app/ui/Panel.h"

// The package names no edition, and so no shop of ours: the publisher's own page then offers the products.
bool hasPublishersShop();

void buyProduct(const CashProduct& product, Answer success, Answer failure);
// An offer of the publisher's, beside the products.
void openMyCard();

// What a month card gives, or when it can be bought again.
std::string describeMonthCard(const CashProduct& card);

// VIP level, points, and the way to the next level, on every layout with a "VipHeader".
void showVipHeader(Panel& panel);

#pragma once
// Sells everything at once that is only there to be sold.

#include <string>
#include <vector>

#include "app/ui/Window.h"

class SaleItemLayer : public Window {
public:
    explicit SaleItemLayer(std::vector<std::string> items);

private:
    void getItemHandler();

    const std::vector<std::string> items_;
};

// Whenever the player has such things.
void offerSaleOfItems();

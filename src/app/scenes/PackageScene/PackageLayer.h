#pragma once
// The bag: everything the player owns, to be looked at, used and sold.

#include "app/scenes/PackageScene/InventoryPage.h"

class PackageLayer : public InventoryPage {
public:
    PackageLayer();

private:
    void describe(const ItemView& item) override;
    void use(const ItemView& item) override;

    void useItemSucc(const Value& reply);
    void useItemSuccHandler(const Value& reply);
    void showGain(const Value& reply, const char* currency, const char* name);
    void checkGuide();
};

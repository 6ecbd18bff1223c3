/*
 * A count picker that sells the chosen number of one item.
 */
#pragma once

#include "app/scenes/PackageScene/CountPicker.h"

class SaleItemConfirmLayer : public CountPicker {
public:
    explicit SaleItemConfirmLayer(const ItemView& item);

private:
    void refreshUI() override;
    void saleItemHandler();
};

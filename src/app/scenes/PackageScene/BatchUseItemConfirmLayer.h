/*
 * Picks a count of one item and sends its use.
 */
#pragma once

#include "app/scenes/PackageScene/CountPicker.h"
#include "app/scenes/PackageScene/ItemRequests.h"

class BatchUseItemConfirmLayer : public CountPicker {
public:
    BatchUseItemConfirmLayer(const ItemView& item, const ItemUse& use);

private:
    void refreshUI() override;
};

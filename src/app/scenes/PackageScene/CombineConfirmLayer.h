#pragma once

#include "app/scenes/PackageScene/CountPicker.h"

class CombineConfirmLayer : public CountPicker {
public:
    explicit CombineConfirmLayer(const ItemView& shard);

private:
    void refreshUI() override;
    // So many wholes; none when the recipe does not name the shard.
    double most() const override;
    double cost() const;
    void combineItemHandler();

    // As the price was last shown.
    bool enoughGold_ = false;
};

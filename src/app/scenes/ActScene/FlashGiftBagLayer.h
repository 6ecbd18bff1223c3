#pragma once

#include "app/scenes/ActScene/ActivityPage.h"

// Bundles at a reduced price, for a few days. Several such events may run at once, each under a key of its own.
class FlashGiftBagLayer : public ActivityPage {
public:
    explicit FlashGiftBagLayer(const std::string& key);

private:
    void refreshUI() override;
    void fill(int row, Panel& cell);
    int timesLeft(int row) const;
    void refuse(int row) const;
    void buyTimeGiftBag(int row);

    Value bag(int row) const { return settings()["awards"][std::to_string(row)]; }
};

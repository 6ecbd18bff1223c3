#pragma once

#include "app/scenes/ActScene/ActivityPage.h"

// A sale in some of the shops: one card for each, with the way there.
class ActivityDiscountLayer : public ActivityPage {
public:
    ActivityDiscountLayer();

private:
    void refreshUI() override;
    void fill(const Value& sale, Panel& card);
    // Asks the server again as long as a card has no sale to tell of.
    void showTime(const Value& sale, Panel& card);

    // For all cards at once.
    bool isAsking_ = false;
};

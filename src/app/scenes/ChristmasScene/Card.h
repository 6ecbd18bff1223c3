#pragma once

#include <string>

#include "app/data/ChristmasData.h"
#include "app/ui/Panel.h"
#include "core/Value.h"

// A card with a prize on its face and the price of a draw on its back.
class Card : public Panel {
public:
    static constexpr double turnSeconds = 0.5;

    // The slot that its prize came from, counted from 0. It lies open.
    Card(int slot, const Value& prize, bool isDrawn);

    int slot() const { return slot_; }
    bool isDrawn() const { return isDrawn_; }
    void setSelected(bool isDrawn);
    void setPrice(const ChristmasData::Price& price);
    // Both take the other's slot and prize, and stay where they are.
    void swapPrize(Card& other);
    void turn(bool isOpen);

private:
    void showPrize();

    int slot_;
    Value prize_;
    bool isDrawn_ = false, isOpen_ = true;
};

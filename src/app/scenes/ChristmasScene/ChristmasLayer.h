#pragma once

#include <vector>

#include "app/scenes/ChristmasScene/Card.h"
#include "app/ui/Window.h"

// Under the lucky tree. Six prizes lie open; they are covered and shuffled, the player draws one, and sees where the
// others lay.
class ChristmasLayer : public Window {
public:
    ChristmasLayer();

    // Asks the server first whether the tree still stands.
    static void visit();

private:
    // Looking at the prizes, picking a card, and all six drawn.
    enum class Status { Normal, Start, Refresh };

    void refresh();
    void addCards();
    void showPrice(const char* icon, const char* label, const ChristmasData::Price& price);
    void countDown();
    static Status statusNow() { return christmasData->isAllCardReversed() ? Status::Refresh : Status::Normal; }

    void startItemHandler();
    void backItemHandler();
    void shuffle();
    Vec2 placeOf(std::size_t slot) const;
    void turnOthers(bool isOpen);

    void drawCard(Card& tapped);
    void reveal(Card& tapped);

    void refreshItemHandler();
    void layOutNewCards();

    Status status_ = statusNow();
    // In the order in which they were laid out.
    std::vector<Card*> cards_;
    bool isOver_ = false;
};

#pragma once
// The box of received rewards. Its button closes it and lets the rewards fly to where they belong.

#include <string>
#include <vector>

#include "app/ui/Window.h"

// An item or currency and its amount, or a line of text between them (`itemId` "text").
struct Reward {
    std::string itemId;
    double amount = 0;
    std::string content;
};
using AwardList = std::vector<Reward>;

// From a reply's list: heroes that the player has already come as their soul stones.
AwardList readAwards(const Value& list);
// From a table of amounts, in the order in which players see rewards.
AwardList sortedAwards(const Value& amounts);
// Icon, name and amount.
std::shared_ptr<Node> createRewardRow(const Reward& reward);
// Reveals the heroes of such a list one after another, the last one first.
void announceHeroes(const Value& list);

class GetItemLayer : public Window {
public:
    GetItemLayer(std::string_view tittle, AwardList items);

private:
    void showList();
    void showTable();
    void shine();
    void collect();

    AwardList items_;
};

// Every entry in one column, without the flight.
class GetItemCannotSlidingLayer : public Window {
public:
    GetItemCannotSlidingLayer(std::string_view tittle, const AwardList& items);
};

#pragma once
// Rewards: read from whatever form they arrive in, shown on a row's places, and the box of what was gained, whose
// button lets the gains fly to where they belong.
//
//     fillRewards(cell, readItems(row["items"]));
//     showGains(LocalizedString("act.vipBagGetReward"), reply["info"]["share"]["gainawards"]);

#include <string>
#include <vector>

#include "app/ui/Window.h"
#include "core/Value.h"

// An item or currency and its amount, or a line of text between them (`itemId` "text").
struct Reward {
    std::string itemId;
    double amount = 0;
    std::string content;
};
using AwardList = std::vector<Reward>;

// From a list of records or of small tables of amounts, in its order; heroes that the player has already come as
// their soul stones. Or from one table of amounts, in the order in which players see rewards.
AwardList readItems(const Value& list);
// Icons with their amounts at "itemIcon1" and on, as far as the layout has such places; the rest is cleared.
void fillRewards(Panel& panel, const AwardList& items, std::string_view places = "itemIcon%d");
// Of an item or a currency, all of one size.
std::shared_ptr<Node> createRewardIcon(std::string_view itemId);
// Icon, name and amount, so wide at most.
std::shared_ptr<Node> createRewardRow(const Reward& reward, float width);

// The box of rewards, and above it the heroes among them.
void showGains(std::string_view tittle, const Value& gained, bool canShare = false, Height least = Height::Window);
// Reveals the heroes of such a list one after another, the last one first.
void announceHeroes(const Value& list, bool canShare = false);

class GetItemLayer : public Window {
public:
    GetItemLayer(std::string_view tittle, AwardList items);

protected:
    using Rows = std::vector<std::shared_ptr<Node>>;
    static Rows oneBelowTheOther(const AwardList& items, float width);
    // As high as so many rows; more than that scroll.
    GetItemLayer(std::string_view tittle, AwardList items, std::size_t rowsInView,
                 Rows (*createRows)(const AwardList&, float width) = oneBelowTheOther,
                 std::string_view layout = "GetItemLayer");
    virtual void collect();

private:
    void shine();

    const AwardList items_;
};

// Shows every entry at once, and nothing flies.
class GetItemCannotSlidingLayer : public GetItemLayer {
public:
    GetItemCannotSlidingLayer(std::string_view tittle, AwardList items);

private:
    void collect() override;
};

#pragma once
// What an icon stands for, shown while a finger rests on it:
//
//     registerItemTip(icon, "equip_1001");
//
// A screen needs nothing else: the bubble finds its place beside the icon, and goes with the finger.

#include <string>
#include <string_view>
#include <vector>

#include "app/ui/Panel.h"
#include "scene/Label.h"

// A header from a layout, and texts below it that lengthen the bubble.
class TipBubble : public Node {
public:
    // In the layout's points.
    Size getSize() const { return contentSize(); }

protected:
    explicit TipBubble(std::string_view header);
    void addText(std::string_view text, Color color, float gap = 10);

    Panel& header;

private:
    std::vector<Label*> texts_;
};

// Further lines below the description.
struct ItemTipExtra {
    std::string title;
    std::vector<std::string> content;
};

// Of an item, a hero or a currency.
class StageItemDespLayer : public TipBubble {
public:
    // A layout of another kind may show less.
    explicit StageItemDespLayer(std::string_view itemId, const ItemTipExtra& extra = {},
                                std::string_view layout = "StageItemDespLayer");

private:
    void showItem(std::string_view itemId);
};

// Of a fighter as it stands in a line-up; level 0 is not shown.
class StageHeroDespLayer : public TipBubble {
public:
    StageHeroDespLayer(std::string_view heroId, int rankLevel, int starLevel, int level = 0, bool isBoss = false);
};

void registerItemTip(Node* icon, std::string itemId, ItemTipExtra extra = {});
// The same with any bubble.
void registerTip(Node* icon, std::function<std::shared_ptr<Node>()> makeBubble);

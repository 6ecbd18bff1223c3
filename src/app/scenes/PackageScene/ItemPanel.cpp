/*
 * Fills the item panel and moves it in and out of the screen. The constructor places it beyond the
 * left edge; show then slides it according to the amount owned and sets name, amount and price,
 * while the page adds the rest through describe, setUse and setWarning. isIn_ remembers which way
 * the last slide went.
 */
#include "app/scenes/PackageScene/ItemPanel.h"

#include "app/ui/Column.h"
#include "app/ui/Icons.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Places.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float margin = 12;
// Beyond its own width, so that it is gone on wide screens too.
constexpr float beyond = 200;

// The text wraps first, and the frame takes its height from the result. At a width of 300 the
// words get 300 - 24 = 276, and if they come out 50 high the frame becomes 74.
std::shared_ptr<Node> frameText(std::string_view text, float width) {
    TextStyle style = bodyText(20);
    style.align = Align::Left;
    style.box = {width - 2 * margin, 0};
    const auto words = std::make_shared<Label>(text, style);
    auto frame = std::make_shared<NineSlice>("basic_frame.png");
    frame->setContentSize({width, words->contentSize().height + 2 * margin});
    words->setPosition(width / 2, frame->contentSize().height / 2);
    frame->addChild(words);
    return frame;
}

}  // namespace

ItemPanel::ItemPanel(std::function<void()> sell, std::function<void()> use) : Panel("ItemSaleLayer", retina) {
    onTap("saleItem", std::move(sell));
    onTap("funcItem", std::move(use));
    Node* layer = owner.node("itemLayer");
    home_ = layer->position();
    away_ = home_ - Vec2{getRealContentWidth(owner.node("itemBg")) + beyond * retina, 0};
    layer->setPosition(away_);
}

void ItemPanel::slide(bool in) {
    // Choosing another item while the panel is in must not start the slide again.
    if (isIn_ == in) return;
    isIn_ = in;
    // A slide may still be running when the direction changes, and two moves would then pull at
    // the same node.
    sliding_.stop();
    sliding_ = owner.node("itemLayer")->run(moveTo(0.2, in ? home_ : away_));
}

void ItemPanel::show(const ItemView& item) {
    // The amount is asked for anew instead of taken from item.number, since the page may pass a
    // copy made before a sale or a use.
    slide(getItemNum(item.key) > 0);
    put("itemIcon", createItemIcon(item.key));
    setText("itemName", item.name);
    setText("itemNum", getItemNum(item.key));
    setText("price", getItemPrice(item.key));
}

void ItemPanel::describe(std::string_view framed, std::string_view below) {
    Node* place = owner.node("attrRect");
    const auto column = std::make_shared<Column>(place->contentSize().width);
    // Without a framed text no empty frame is drawn, but the text below is still set.
    if (!framed.empty()) column->put(frameText(withLineBreaks(framed), place->contentSize().width));
    column->skip(margin);
    column->putText(withLineBreaks(below), plainText(20), ink);
    showColumn(place, column);
}

void ItemPanel::setUse(std::string_view caption) { setText("funcLabel", caption); }

void ItemPanel::setWarning(std::string_view text) { setText("openLabel", text); }

void ItemPanel::showGrowthPopup(std::string_view text, double amount) {
    // Stays when the panel goes because this was the last one.
    Label* label = add<Label>(std::string(text) + " +" + formatNumber(amount), bodyText(24));
    // The label is a child of the panel and not of the icon, so the icon's place is converted
    // through world coordinates.
    const Rect icon = standingAt(*owner.node("itemIcon"))->worldBox();
    label->setAnchor({0, 0.5f});
    label->setPosition(toOwn({icon.x, icon.y + icon.height / 2}));
    label->setScale(retina);
    label->setVisible(false);
    // Stays hidden for 0.2 seconds, then rises for 0.7 and removes itself. The colons are needed
    // because the member show would hide the action of that name.
    label->run(sequence(delay(0.2), ::show(), moveBy(0.7, {0, 60 * retina}), removeSelf()));
}

#include "app/scenes/PackageScene/ItemPanel.h"

#include "app/ui/Column.h"
#include "app/ui/Icons.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/TextStyles.h"

namespace {

constexpr float margin = 12;
// Beyond its own width, so that it is gone on wide screens too.
constexpr float beyond = 200;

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

ItemPanel::ItemPanel(std::function<void()> sell, std::function<void()> use) {
    Layout layout = readLayout("ItemSaleLayer", retina);
    owner_ = std::move(layout.owner);
    addChild(std::move(layout.root));
    registerMenuItemClickEvent(owner_.get<Button>("saleItem"), std::move(sell));
    registerMenuItemClickEvent(owner_.get<Button>("funcItem"), std::move(use));
    Node* layer = owner_.node("itemLayer");
    home_ = layer->position();
    away_ = home_ - Vec2{getRealContentWidth(owner_.node("itemBg")) + beyond * retina, 0};
    layer->setPosition(away_);
}

void ItemPanel::slide(bool in) {
    if (isIn_ == in) return;
    isIn_ = in;
    sliding_.stop();
    sliding_ = owner_.node("itemLayer")->run(moveTo(0.2, in ? home_ : away_));
}

void ItemPanel::show(const ItemView& item) {
    slide(getItemNum(item.key) > 0);
    if (icon_) icon_->remove();
    icon_ = replaceNode(owner_.node("itemIcon"), createItemIcon(item.key));
    owner_.get<Label>("itemName")->setText(item.name);
    owner_.get<Label>("itemNum")->setText(getItemNum(item.key));
    owner_.get<Label>("price")->setText(getItemPrice(item.key));
}

void ItemPanel::describe(std::string_view framed, std::string_view below) {
    if (description_) description_->remove();
    Node* place = owner_.node("attrRect");
    const auto column = std::make_shared<Column>(place->contentSize().width);
    if (!framed.empty()) column->put(frameText(withLineBreaks(framed), place->contentSize().width));
    column->skip(margin);
    column->putText(withLineBreaks(below), plainText(20), ink);
    description_ = showColumn(place, column);
}

void ItemPanel::setUse(std::string_view caption) { owner_.get<Label>("funcLabel")->setText(caption); }

void ItemPanel::setWarning(std::string_view text) { owner_.get<Label>("openLabel")->setText(text); }

void ItemPanel::showGrowthPopup(std::string_view text, double amount) {
    const Node* icon = owner_.node("itemIcon");
    const auto label = std::make_shared<Label>(std::string(text) + "+" + formatNumber(amount), bodyText(24));
    label->setPosition(icon->position());
    label->setScale(retina);
    label->setVisible(false);
    constexpr int aboveTheRest = 100;
    icon->parent()
        ->addChild(label, aboveTheRest)
        ->run(sequence(delay(0.2), ::show(), moveBy(0.7, {0, 60 * retina}), removeSelf()));
}

/*
 * Loads a layout, takes over its named nodes and timelines, and lets callers fill, recolour, swap
 * and bind these by name. Lookups go through `owner`; where another node may have been put in a
 * place, standingAt leads to the one that stands there now. Every tap handler is wrapped by
 * whileOpen, which asks at the moment of the tap whether the panel or one around it is closing.
 */
#include "app/ui/Panel.h"

#include <cmath>

#include "app/util/Places.h"
#include "app/util/TextStyles.h"
#include "app/util/Touches.h"
#include "scene/Director.h"

namespace {

constexpr Color walnut{74, 47, 39};

}  // namespace

Panel::Panel(std::string_view layout, float scale) {
    Layout read = readLayout(layout, scale);
    owner = std::move(read.owner);
    timelines = std::move(read.timelines);
    setContentSize({getRealContentWidth(read.root.get()), getRealContentHeight(read.root.get())});
    addChild(std::move(read.root));
}

void Panel::setText(std::string_view name, std::string_view text) {
    Node* node = owner.node(name);
    // A button is replaced by its title here, so that the same call serves captions and plain
    // labels.
    if (auto* button = dynamic_cast<Button*>(node)) node = button->title();
    if (auto* label = dynamic_cast<Label*>(node)) label->setText(text);
}

void Panel::setText(std::string_view name, double number) {
    // Whole numbers get commas, those with a fraction go through formatNumber: 1200 takes the
    // first way, 2.5 the second.
    setText(name, number == std::trunc(number) ? formatNumWithComma(number) : formatNumber(number));
}

void Panel::setColor(std::string_view name, Color color) {
    if (Node* node = owner.node(name)) standingAt(*node)->setColor(color);
}

void Panel::setImage(std::string_view name, std::string_view picture) {
    // For an unknown name this is null, and each cast of null gives null again, so nothing
    // happens.
    Node* node = owner.node(name);
    if (auto* sprite = dynamic_cast<Sprite*>(node)) sprite->setImage(picture);
    if (auto* frame = dynamic_cast<NineSlice*>(node)) frame->setImage(picture);
    if (auto* button = dynamic_cast<Button*>(node)) button->setImages(picture);
}

void Panel::setMain(std::string_view name, bool isMain) {
    Button* button = owner.get<Button>(name);
    const std::string look = isMain ? "button_main" : "button_plain";
    button->setImages(look + ".png", look + "_pressed.png");
    TextStyle caption = button->title()->style();
    // Starts from the caption's present style, so font and size stay; only the outline and the
    // colour tell the two looks apart.
    caption.outlineWidth = isMain ? 2 : 0;
    button->title()->setStyle(caption);
    button->title()->setColor(isMain ? bone : walnut);
}

void Panel::setShown(std::string_view name, bool shown) {
    if (Node* node = owner.node(name)) standingAt(*node)->setVisible(shown);
}

void Panel::clear(std::string_view place) {
    if (Node* marked = owner.node(place)) restoreNode(*marked);
}

Node* Panel::release(std::string_view place) {
    Node* marked = owner.node(place);
    return marked ? releaseNode(*marked) : nullptr;
}

void Panel::onTap(std::string_view name, std::function<void()> handler, double pauseSeconds) {
    Node* node = owner.node(name);
    if (!node) return;
    // Binds what stands in the place now, so a node that is to react itself has to be put there
    // before this call.
    node = standingAt(*node);
    if (auto* button = dynamic_cast<Button*>(node))
        return registerMenuItemClickEvent(button, whileOpen(std::move(handler)), pauseSeconds);
    // The handler takes no point, so the one that the touch delivers is dropped here.
    registerCellTouchedWithScaleEvent(
        node, [handler = whileOpen(std::move(handler))](Vec2) { handler(); }, pauseSeconds);
}

void Panel::onTap(std::function<void()> handler) {
    registerCellTouchedWithScaleEvent(this, [handler = whileOpen(std::move(handler))](Vec2) { handler(); });
}

std::function<void()> Panel::whileOpen(std::function<void()> handler) const {
    return [this, handler = std::move(handler)] {
        // Goes up through all parents, since a cell knows nothing of the window that holds it: a
        // row in a closing window is silent although the row itself is not closing.
        for (const Node* node = this; node; node = node->parent())
            if (const auto* panel = dynamic_cast<const Panel*>(node); panel && panel->isClosing()) return;
        handler();
    };
}

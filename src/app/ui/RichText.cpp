/*
 * Builds a node for each element and lays it out at once, so the members always describe what has
 * been placed so far. Without a content width a line simply grows to the right; with one it breaks
 * into rows that first run downwards from the origin, and createWithData lifts them all at the
 * end.
 */
#include "app/ui/RichText.h"

#include <algorithm>

#include "app/ui/Skeletons.h"
#include "app/util/TextStyles.h"
#include "app/util/Touches.h"
#include "core/Format.h"
#include "scene/Sprite.h"

namespace {

constexpr float itemScale = 0.5f;

std::shared_ptr<Node> build(const RichElement& element) {
    if (element.type == RichElement::Text) {
        auto label = std::make_shared<Label>(element.content, bodyText(element.size));
        label->setColor(element.color);
        return label;
    }
    if (element.type == RichElement::Frame) {
        auto sprite = std::make_shared<Sprite>(element.content + "01.png");
        playPictures(*sprite, element.content + "%02d.png", element.num, element.interval);
        return sprite;
    }
    auto sprite = std::make_shared<Sprite>(element.content + ".png");
    if (element.type == RichElement::Item) {
        Sprite* frame = sprite->add<Sprite>("equip_frame_purple.png");
        frame->setPosition(sprite->contentSize().width / 2, sprite->contentSize().height / 2);
    }
    return sprite;
}

}  // namespace

void RichText::addElement(const RichElement& element) {
    const std::shared_ptr<Node> node = build(element);
    // A scale of 0 means the kind's own: half size for an item, full size for the others.
    const float scale = element.scale ? element.scale : element.type == RichElement::Item ? itemScale : 1;
    node->setScale(scale);
    node->setAnchor({0, 0.5f});
    if (element.callback) registerClickEvent(node.get(), [callback = element.callback](Vec2) { callback(); });
    const Size size = node->contentSize();
    // The content size does not include the node's scale, so the box is scaled here, before the
    // layout adds it up.
    place(*addChild(node), {size.width * scale, size.height * scale});
}

void RichText::place(Node& element, Size box) {
    if (direction_ == Column) {
        element.setPosition(0, height_ - box.height / 2);
        height_ += box.height;
        width_ = width_ ? std::min(width_, box.width) : box.width;
        return;
    }
    if (contentWidth_ <= 0) {
        // Elements are anchored at the middle of their left edge, so those of different heights
        // share one centre line at y = 0.
        element.setPosition(width_, 0);
        width_ += box.width;
        height_ = std::max(height_, box.height);
        setContentSize({width_, height_});
        return;
    }
    // With a width of 100, boxes of 60 and 50 break, since 110 is too much. A first element that
    // is itself too wide adds no empty row, because `rowHeight_` is still 0.
    if (width_ + box.width > contentWidth_) {
        height_ += rowHeight_;
        width_ = 0;
        rowHeight_ = 0;
    }
    rowHeight_ = std::max(rowHeight_, box.height);
    // `height_` holds only the finished rows, so each row stands on a base that lies that far
    // below the origin.
    element.setPosition(width_, box.height / 2 - height_);
    width_ += box.width;
    setContentSize({contentWidth_, height_ + rowHeight_});
}

RichText* RichText::createWithData(const std::vector<RichElement>& elements) {
    for (const RichElement& element : elements) addElement(element);
    // Two rows of 30 stand on 0 and -30 before this, and on 30 and 0 after it. Every child is
    // lifted, so a second call would move the earlier ones again.
    if (contentWidth_ > 0)
        for (const auto& child : children()) child->setPosition(child->position() + Vec2{0, height_});
    return this;
}

Size RichText::getSize() const { return {contentWidth_ > 0 ? contentWidth_ : width_, height_ + rowHeight_}; }

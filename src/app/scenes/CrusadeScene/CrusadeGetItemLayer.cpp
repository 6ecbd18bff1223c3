/*
 * Lays rewards out in a single row. The constructor hands sideBySide to GetItemLayer as the
 * builder of its rows; sideBySide makes one entry for each reward, either a plain text or an icon
 * with its amount, and spaces them evenly.
 */
#include "app/scenes/CrusadeScene/CrusadeGetItemLayer.h"

#include "app/util/Display.h"
#include "app/util/TextStyles.h"
#include "scene/Label.h"

namespace {

constexpr float rowHeight = 120;

std::shared_ptr<Node> createEntry(const Reward& reward) {
    const bool isText = reward.itemId == "text";
    const auto label =
        std::make_shared<Label>(isText ? reward.content : " " + countText(reward.amount), plainText(isText ? 18 : 22));
    label->setColor(ink);
    if (isText) return label;
    auto entry = std::make_shared<Node>();
    const auto icon = createRewardIcon(reward.itemId);
    const float iconWidth = icon->contentSize().width * icon->scaleX();
    entry->setContentSize({iconWidth + label->contentSize().width, rowHeight});
    entry->setAnchor({0.5f, 0.5f});
    float x = 0;
    for (const std::shared_ptr<Node>& part : {icon, std::shared_ptr<Node>(label)}) {
        part->setAnchor({0, 0.5f});
        part->setPosition(x, rowHeight / 2);
        entry->addChild(part);
        // Fits just these two parts: the icon stands at 0, the label at iconWidth, and the step
        // after the label goes unused.
        x += iconWidth;
    }
    return entry;
}

}  // namespace

CrusadeGetItemLayer::CrusadeGetItemLayer(std::string_view tittle, AwardList items)
    : GetItemLayer(tittle, std::move(items), 2, sideBySide, "GetItemCannotSlidingLayer") {}

GetItemLayer::Rows CrusadeGetItemLayer::sideBySide(const AwardList& items, float width) {
    const auto row = std::make_shared<Node>();
    row->setContentSize({width, rowHeight});
    // One gap more than there are items keeps the row off both edges: two items in a width of 300
    // stand at 100 and 200.
    const float step = width / static_cast<float>(items.size() + 1);
    float x = 0;
    for (const Reward& item : items) row->addChild(createEntry(item))->setPosition(x += step, rowHeight / 2);
    return {row};
}

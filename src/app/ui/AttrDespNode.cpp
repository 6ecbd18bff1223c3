#include "app/ui/AttrDespNode.h"

#include <algorithm>

#include "app/data/ItemData.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"
#include "scene/TableView.h"

namespace {

constexpr float margin = 10, side = 16;

}  // namespace

AttrDespNode::AttrDespNode(const Value& attrs, const Value& enhanceAttrs, float width, float maxHeight,
                           const Colors& colors) {
    const auto lines = std::make_shared<Node>();
    const float fullHeight = addLines(*lines, attrs, enhanceAttrs, width - 2 * side, colors);
    const float height = std::min(fullHeight, maxHeight);
    setContentSize({width, height});

    NineSlice* frame = add<NineSlice>("basic_frame.png");
    frame->setContentSize({width, height});
    frame->setAnchor({0, 1});
    cellBg_ = frame;
    if (fullHeight <= maxHeight) {
        addChild(lines);
        return;
    }
    const Size view{width, maxHeight - 2 * margin};
    TableView::Source source;
    source.count = [] { return 1; };
    source.sizeOf = [width, fullHeight](int) { return Size{width, fullHeight}; };
    source.fill = [lines, fullHeight](int, Node& row) {
        lines->detach();
        lines->setPosition(0, fullHeight);
        row.addChild(lines);
    };
    TableView* list = add<TableView>(view, std::move(source));
    list->setPosition(0, margin - maxHeight);
    list->reload();
}

float AttrDespNode::addLines(Node& container, const Value& attrs, const Value& enhanceAttrs, float width,
                             const Colors& colors) {
    float y = -margin;
    attrs.eachEntry([&](std::string_view key, const Value& value) {
        Node* line = container.add<Node>();
        line->setPosition(side, y);
        float x = 0, height = 0;
        const auto addPart = [&](const std::string& text, Color color) {
            Label* label = line->add<Label>(text, bodyText());
            label->setColor(color);
            label->setAnchor({0, 1});
            label->setPosition(x, 0);
            x += label->contentSize().width;
            height = std::max(height, label->contentSize().height);
        };
        addPart(LocalizedString("public." + std::string(key)) + ": ", colors.attKeyColor);
        addPart(formatAttribute(key, value.number()), colors.attValueColor);
        if (const Value bonus = enhanceAttrs[key]; !bonus.isAbsent())
            addPart(" +" + formatAttribute(key, bonus.number()), colors.extraValueColor);
        line->setScale(std::min(1.0f, width / x));
        y -= height;
    });
    return margin - y;
}

void AttrDespNode::removeBg() {
    if (cellBg_) cellBg_->remove();
}

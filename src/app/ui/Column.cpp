#include "app/ui/Column.h"

#include "app/ui/Lists.h"

Column::Column(float width) : body_(add<Node>()) { setContentSize({width, 0}); }

Node* Column::put(std::shared_ptr<Node> node, Align align) {
    const float part = align == Align::Left ? 0 : align == Align::Center ? 0.5f : 1;
    const float height = node->contentSize().height * node->scaleY();
    node->setAnchor({part, 1});
    node->setPosition(part * contentSize().width, -contentSize().height);
    skip(height);
    return body_->addChild(std::move(node));
}

Label* Column::putText(std::string_view text, TextStyle style, Color color, Align align) {
    if (text.empty()) return nullptr;
    style.align = align;
    style.box = {contentSize().width, 0};
    const auto label = std::make_shared<Label>(text, std::move(style));
    label->setColor(color);
    put(label);
    return label.get();
}

Node* Column::putLine(const std::vector<RichElement>& parts) {
    auto line = std::make_shared<RichText>();
    line->createWithData(parts);
    if (line->contentSize().width > contentSize().width) {
        line = std::make_shared<RichText>();
        line->setContentWidth(contentSize().width);
        line->createWithData(parts);
        return put(line, Align::Left);
    }
    // Its parts stand around its lower edge.
    for (const auto& part : line->children())
        part->setPosition(part->position() + Vec2{0, line->contentSize().height / 2});
    return put(line, Align::Left);
}

void Column::skip(float height) {
    setContentSize({contentSize().width, contentSize().height + height});
    body_->setPosition(0, contentSize().height);
}

Node* showColumn(Node* place, std::shared_ptr<Column> column) {
    const bool fits = column->contentSize().height <= place->contentSize().height;
    TableView::Source source;
    source.count = [] { return 1; };
    source.sizeOf = [size = column->contentSize()](int) { return size; };
    source.fill = [column](int, Node& row) { row.addChild(column); };
    TableView* list = showList(place, std::move(source));
    if (fits) list->setScrollable(false);
    return list;
}

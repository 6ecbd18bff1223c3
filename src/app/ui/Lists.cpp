#include "app/ui/Lists.h"

#include <algorithm>

#include "app/util/Common.h"
#include "app/util/Display.h"

void generateCellAction(TableView& list, int rowCount, float rowWidth) {
    int base = 0, previous = 0;
    for (int index = 0; index < rowCount; ++index) {
        Node* row = list.row(index);
        if (!row) continue;
        if (index - previous > 1) base = index;
        previous = index;
        const Vec2 place = row->position();
        row->stopActions();
        row->setPosition(place + Vec2{rowWidth, 0});
        row->run(sequence(delay(0.12 * (index - base)), moveTo(0.2, place), moveTo(0.08, place + Vec2{15 * retina, 0}),
                          moveTo(0.08, place)));
    }
}

TableView* showList(Node* place, TableView::Source source, TableView::Direction direction) {
    const auto list = std::make_shared<TableView>(place->contentSize(), std::move(source), direction);
    list->setAnchor(place->anchor());
    list->reload();
    return replaceNode(place, list);
}

TableView* showCells(Node* place, std::string_view layout, std::function<int()> count,
                     std::function<void(int index, Panel& cell)> fill) {
    const Size cell = readLayout(layout).root->contentSize();
    const float width = place->contentSize().width;
    const int columns = std::max(1, static_cast<int>(width / cell.width));
    const Size slot{width / static_cast<float>(columns), cell.height};
    const auto fillSlot = [layout = std::string(layout), slot, fill = std::move(fill)](int index, Node& container) {
        Panel* row = container.add<Panel>(layout);
        row->setAnchor({0.5f, 0.5f});
        row->setPosition(slot.width / 2, slot.height / 2);
        fill(index, *row);
    };
    return showList(place, gridSource(columns, slot, std::move(count), fillSlot));
}

TableView* showRows(Node* place, std::vector<ListRow> rows) {
    const auto shared = std::make_shared<const std::vector<ListRow>>(std::move(rows));
    const auto rowAt = [shared](int index) -> const ListRow& { return (*shared)[static_cast<std::size_t>(index)]; };
    TableView::Source source;
    source.count = [shared] { return static_cast<int>(shared->size()); };
    source.sizeOf = [rowAt, width = place->contentSize().width](int index) { return Size{width, rowAt(index).height}; };
    source.fill = [rowAt](int index, Node& row) { rowAt(index).fill(row); };
    return showList(place, std::move(source));
}

TableView::Source gridSource(int columns, Size cell, std::function<int()> count,
                             std::function<void(int index, Node& cell)> fill) {
    TableView::Source source;
    source.count = [columns, count] { return (count() + columns - 1) / columns; };
    source.sizeOf = [columns, cell](int) { return Size{static_cast<float>(columns) * cell.width, cell.height}; };
    source.fill = [columns, cell, count, fill = std::move(fill)](int row, Node& container) {
        const int first = row * columns, end = std::min(first + columns, count());
        for (int index = first; index < end; ++index) {
            Node* place = container.add<Node>();
            place->setContentSize(cell);
            place->setPosition(static_cast<float>(index - first) * cell.width, 0);
            fill(index, *place);
        }
    };
    return source;
}

/*
 * Builds scrolling tables that take the place of a layout's marker node. showGrid, showCells and
 * showRows each describe their content as a source of rows and end in showList, which makes the
 * table, loads it and swaps it in. A grid becomes table rows that hold several cells each, and
 * showCells fills such cells with panels of one layout. addGrid does the same inside a list of
 * mixed rows, by appending to the vector that showRows takes over later. generateCellAction runs
 * separately, on a table whose rows are already there.
 */
#include "app/ui/Lists.h"

#include <algorithm>

#include "app/util/Display.h"
#include "app/util/Places.h"

namespace {

// A seal in the middle of what the rows leave free. It shrinks with that, and goes when it would be too small. In an
// empty list it stands above the words that say so.
void showSeal(TableView& list) {
    constexpr float air = 24, smallest = 64, halfOfWords = 40;
    const auto seal = std::make_shared<Sprite>("seal.png");
    const float size = seal->contentSize().height;
    list.addChild(seal, -2);
    // The callback works with the seal's unscaled height, taken once, so that scaling it here does
    // not feed back into the next measurement.
    list.whenMeasured = [&list, size, seal = seal.get()] {
        const Size room = list.contentSize();
        // In a list 600 high without rows, `below` is 340 and 260 stay free: the seal may be 236
        // high, with its middle at 470. With rows 400 long, `below` is 0, 200 stay free at the
        // bottom, and the middle is at 100.
        const float below = list.lengthOfRows() > 0 ? 0 : room.height / 2 + halfOfWords;
        const float free = room.height - list.lengthOfRows() - below;
        const float fits = std::min({size, free - air, room.width - air});
        // Rows longer than the list make `fits` negative; the seal is then hidden, so the odd
        // scale that follows does not show.
        seal->setVisible(fits >= smallest);
        seal->setScale(fits / size);
        seal->setPosition(room.width / 2, below + free / 2);
    };
}

}  // namespace

void generateCellAction(TableView& list, int rowCount, float rowWidth) {
    int base = 0, previous = 0;
    for (int index = 0; index < rowCount; ++index) {
        Node* row = list.row(index);
        if (!row) continue;
        // Rows without a node are skipped, and a gap in the indexes starts the count anew, so the
        // delay depends on the order in view and not on the index. With rows 5 to 8 present,
        // `base` becomes 5 and they wait 0, 0.12, 0.24 and 0.36 seconds.
        if (index - previous > 1) base = index;
        previous = index;
        const Vec2 place = row->position();
        row->stopActions();
        row->setPosition(place + Vec2{rowWidth, 0});
        // Flies in to its place, slips a little past it to the right and comes back, so it ends
        // exactly where it was.
        row->run(sequence(delay(0.12 * (index - base)), moveTo(0.2, place), moveTo(0.08, place + Vec2{15 * retina, 0}),
                          moveTo(0.08, place)));
    }
}

TableView* showList(Node* place, TableView::Source source, TableView::Direction direction) {
    const auto list = std::make_shared<TableView>(place->contentSize(), std::move(source), direction);
    list->setAnchor(place->anchor());
    // The seal is laid out by the height that the rows leave free, which has a meaning only where
    // they are stacked.
    if (direction == TableView::Direction::Vertical) showSeal(*list);
    list->reload();
    return replaceNode(place, list);
}

TableView* showGrid(Node* place, Size cell, std::function<int()> count, std::function<void(int index, Node& cell)> fill,
                    TableView::Direction direction) {
    const bool isVertical = direction == TableView::Direction::Vertical;
    const Size room = place->contentSize();
    // At least one, even when a cell is larger than the place: `side` is a divisor below. The rest
    // of the room is spread over the slots: 500 with cells of 120 gives 4 cells in slots of 125.
    const int side = std::max(1, static_cast<int>(isVertical ? room.width / cell.width : room.height / cell.height));
    const Size slot = isVertical ? Size{room.width / static_cast<float>(side), cell.height}
                                 : Size{cell.width, room.height / static_cast<float>(side)};
    TableView::Source source;
    // Rounded up, so that a last row that is not full counts too: 9 cells at 4 a row make (9 + 3)
    // / 4 = 3 rows. `count` is asked anew each time, so the source follows a model that grows or
    // shrinks.
    source.count = [side, count] { return (count() + side - 1) / side; };
    source.sizeOf = [isVertical, room, slot](int) {
        return isVertical ? Size{room.width, slot.height} : Size{slot.width, room.height};
    };
    source.fill = [=, fill = std::move(fill)](int row, Node& container) {
        // The last row ends at the count: of 9 cells at 4 a row, row 2 holds only index 8.
        const int first = row * side, end = std::min(first + side, count());
        for (int index = first; index < end; ++index) {
            Node* place = container.add<Node>();
            place->setContentSize(cell);
            const float next = static_cast<float>(index - first);
            // In a horizontal grid a row of the table is a column on screen. It is filled from the
            // top, hence the subtraction, as y grows upwards.
            const Vec2 middle = isVertical ? Vec2{(next + 0.5f) * slot.width, slot.height / 2}
                                           : Vec2{slot.width / 2, room.height - (next + 0.5f) * slot.height};
            place->setPosition(middle - Vec2{cell.width / 2, cell.height / 2});
            fill(index, *place);
        }
    };
    return showList(place, std::move(source), direction);
}

TableView* showCells(Node* place, std::string_view layout, std::function<int()> count,
                     std::function<void(int index, Panel& cell)> fill, TableView::Direction direction) {
    // Read once here just for its size, since the grid has to know that before any cell exists.
    const Size size = readLayout(layout).root->contentSize();
    // The layout's name is copied into a string: the cells are filled long after this call, when
    // the caller's view may point to nothing.
    const auto fillCell = [layout = std::string(layout), fill = std::move(fill)](int index, Node& place) {
        fill(index, *addCell(place, layout));
    };
    return showGrid(place, size, std::move(count), fillCell, direction);
}

// Anchored in its middle and moved by half its size, the panel still covers the place from the
// lower left corner, but scales around its centre.
Panel* addCell(Node& place, std::string_view layout) {
    Panel* cell = place.add<Panel>(layout);
    cell->setAnchor({0.5f, 0.5f});
    cell->setPosition(cell->contentSize().width / 2, cell->contentSize().height / 2);
    return cell;
}

TableView* showRows(Node* place, std::vector<ListRow> rows) {
    // The three functions of the source share this one vector, which lives as long as any of them.
    // It is never changed, so the references that rowAt gives out stay valid.
    const auto shared = std::make_shared<const std::vector<ListRow>>(std::move(rows));
    const auto rowAt = [shared](int index) -> const ListRow& { return (*shared)[static_cast<std::size_t>(index)]; };
    TableView::Source source;
    source.count = [shared] { return static_cast<int>(shared->size()); };
    source.sizeOf = [rowAt, width = place->contentSize().width](int index) { return Size{width, rowAt(index).height}; };
    source.fill = [rowAt](int index, Node& row) { rowAt(index).fill(row); };
    return showList(place, std::move(source));
}

void addGrid(std::vector<ListRow>& rows, float width, Size cell, int count,
             std::function<void(int index, Node& cell)> fill) {
    const int side = std::max(1, static_cast<int>(width / cell.width));
    const float slot = width / static_cast<float>(side);
    // Each row keeps its own first index and a copy of `fill`. Seven cells at three a row add rows
    // that begin at 0, 3 and 6, the last with one cell; a count of 0 adds nothing. Unlike in
    // showGrid, the count is fixed now.
    for (int first = 0; first < count; first += side)
        rows.push_back({cell.height, [=](Node& row) {
                            for (int index = first; index < std::min(first + side, count); ++index) {
                                Node* place = row.add<Node>();
                                place->setContentSize(cell);
                                const float middle = (static_cast<float>(index - first) + 0.5f) * slot;
                                place->setPosition(middle - cell.width / 2, 0);
                                fill(index, *place);
                            }
                        }});
}

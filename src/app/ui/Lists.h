#pragma once

#include <functional>
#include <vector>

#include "app/ui/Panel.h"
#include "scene/TableView.h"

// The rows in view of a list that was just loaded fly in from the right, one after another.
void generateCellAction(TableView& list, int rowCount, float rowWidth);

// A list in the place that a layout marks for it.
TableView* showList(Node* place, TableView::Source source,
                    TableView::Direction direction = TableView::Direction::Vertical);

// Cells of one size, as many side by side as the place has room for. `fill` gets an empty one when it comes into
// view, which stands at its lower left corner.
TableView* showGrid(Node* place, Size cell, std::function<int()> count, std::function<void(int index, Node& cell)> fill,
                    TableView::Direction direction = TableView::Direction::Vertical);
// The same with cells of one layout, in its size.
TableView* showCells(Node* place, std::string_view layout, std::function<int()> count,
                     std::function<void(int index, Panel& cell)> fill,
                     TableView::Direction direction = TableView::Direction::Vertical);

// In a row or cell that is as large as the layout.
Panel* addCell(Node& place, std::string_view layout);

// Rows of different kinds, from top to bottom. Each is built when it comes into view.
struct ListRow {
    float height;
    std::function<void(Node& row)> fill;
};
TableView* showRows(Node* place, std::vector<ListRow> rows);
// A grid among them, in a list of this width.
void addGrid(std::vector<ListRow>& rows, float width, Size cell, int count,
             std::function<void(int index, Node& cell)> fill);

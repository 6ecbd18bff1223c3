#pragma once

#include "scene/TableView.h"

// The rows in view of a list that was just loaded fly in from the right, one after another.
void generateCellAction(TableView& list, int rowCount, float rowWidth);

// A vertical list in the place that a layout marks for it.
TableView* showList(Node* place, TableView::Source source);

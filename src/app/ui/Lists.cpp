#include "app/ui/Lists.h"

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

TableView* showList(Node* place, TableView::Source source) {
    const auto list = std::make_shared<TableView>(place->contentSize(), std::move(source));
    list->setAnchor(place->anchor());
    list->reload();
    return replaceNode(place, list);
}

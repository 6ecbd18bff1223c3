/*
 * Stacks two kinds of dialog to show which one a touch reaches. The scene's button opens a
 * DialogLayerCO, whose own button adds a DialogLayerCC as its child, so removing the first takes
 * the second along. Both are built from the same panel and table helpers.
 */
#include "app/developer/TestScene/DialogScene.h"

namespace developer {

namespace {

// Anchored at its lower left corner, the panel leaves a tenth of the height free above and below:
// on a screen 1000 high it reaches from 100 to 900.
NineSlice* addPanel(Node& dialog, float left) {
    const Size screen = director.designSize();
    NineSlice* panel = dialog.add<NineSlice>("images/art_mask.png");
    panel->setContentSize({screen.width / 2, screen.height * 0.8f});
    panel->setAnchor({0, 0});
    panel->setOpacity(125);
    panel->setPosition(left, screen.height * 0.1f);
    return panel;
}

// Thirty rows of 30 make 900, more than the 400 in view, so the table scrolls. firstNumber shifts
// the caption only: with 1, the row at index 0 is captioned 1 but logs 0 when tapped.
void addRows(Node& dialog, Vec2 place, int firstNumber) {
    const Size size{director.designSize().width / 3, 400};
    addColor(dialog, {0, 255, 255, 100}, size, place);
    TableView::Source source;
    source.count = [] { return 30; };
    source.sizeOf = [width = size.width](int) { return Size{width, 30}; };
    source.fill = [firstNumber](int index, Node& row) {
        addColor(row, {100, 100, 100, 125}, {600, 25});
        addLabel(row, formatText("第%d个TableViewCell", index + firstNumber), {120, 12}, 20);
    };
    source.tapped = [](int index) { trace("cell touched: " + std::to_string(index)); };
    addTable(dialog, size, place, std::move(source));
}

}  // namespace

DialogScene::DialogScene() {
    setName("DialogScene");
    addColor(*this, {0, 255, 0, 125}, director.designSize());
    addTextButton(*this, "test", director.center(), [this] { add<DialogLayerCO>(); });
}

DialogLayerCO::DialogLayerCO() {
    const Node* panel = addPanel(*this, director.designSize().width / 4);
    // Only the end of a touch is tested, so one that starts outside the panel and ends inside it
    // leaves the dialog open.
    registerTouchLayerEvent(this, true, {.ended = [this, panel](Vec2 point) {
                                if (!checkCollision(panel, point)) remove();
                            }});
    addRows(*this, {320, 150}, 0);
    addTextButton(*this, "popWindow", {director.center().x, 100}, [this] { add<DialogLayerCC>(); });
}

DialogLayerCC::DialogLayerCC() {
    registerTouchLayerEvent(this, true);
    addPanel(*this, 10);
    addRows(*this, {30, 150}, 1);
    addTextButton(*this, "close", {50, 100}, [this] { remove(); });
}

}  // namespace developer

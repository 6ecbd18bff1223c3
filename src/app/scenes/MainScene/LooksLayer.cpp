/*
 * Builds a window whose rows are gathered one by one first and put into its list together at the
 * end.
 */
#include "app/scenes/MainScene/LooksLayer.h"

#include "app/util/Localizable.h"

LooksLayer::LooksLayer(std::string_view title) : Window("ChangeHeadIconLayer") {
    setText("tittle", LocalizedString(title));
    closeOnTapOutside();
}

void LooksLayer::addTitle(std::string_view text) {
    addRow(48, [text = std::string(text)](Node& row) { row.add<Panel>("LooksTitle")->setText("title", text); });
}

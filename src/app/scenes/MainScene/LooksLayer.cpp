#include "app/scenes/MainScene/LooksLayer.h"

#include "app/ui/Lists.h"
#include "app/util/Localizable.h"
#include "scene/Label.h"

LooksLayer::LooksLayer(std::string_view title) : Window("ChangeHeadIconLayer") {
    setText("tittle", LocalizedString(title));
    closeOnTapOutside();
}

void LooksLayer::addTitle(std::string_view text) {
    addRow(48, [text = std::string(text)](Node& row) {
        Layout title = readLayout("LooksTitle");
        title.owner.get<Label>("title")->setText(text);
        row.addChild(std::move(title.root));
    });
}

void LooksLayer::showRows() {
    TableView::Source source;
    source.count = [this] { return static_cast<int>(rows_.size()); };
    const float width = owner.node("tableViewRect")->contentSize().width;
    source.sizeOf = [this, width](int index) { return Size{width, rows_[static_cast<std::size_t>(index)].height}; };
    source.fill = [this](int index, Node& row) { rows_[static_cast<std::size_t>(index)].fill(row); };
    showList(owner.node("tableViewRect"), std::move(source));
}

/*
 * Shows winners in a small view and moves on by turning the starting index, not the data. draw
 * builds the grid once and afterwards reloads it, and fill reads winners_ and first_ afresh for
 * each row.
 */
#include "app/scenes/ActScene/WinnersTicker.h"

#include "app/ui/Lists.h"

namespace {

constexpr std::size_t rowsInView = 3;
// Where the list fades out towards its next row.
constexpr float fadingEdge = 14;

}  // namespace

WinnersTicker::WinnersTicker(Panel& page, std::string_view place, Tell tell)
    : page_(page), place_(place), tell_(std::move(tell)) {
    // The timer and the grid hold this, so the object must stay in place while they can run.
    page.every(3, [this] {
        if (winners_.size() <= rowsInView) return;
        first_ = (first_ + 1) % winners_.size();
        draw();
    });
}

void WinnersTicker::show(const Value& winners) {
    winners_ = winners.rows();
    first_ = 0;
    draw();
}

void WinnersTicker::draw() {
    Node* place = page_.owner.node(place_);
    const Size row{place->contentSize().width, (place->contentSize().height - fadingEdge) / rowsInView};
    if (list_) return list_->reloadInPlace();
    list_ = showGrid(
        place, row, [this] { return static_cast<int>(winners_.size()); },
        [this](int index, Node& cell) { fill(index, cell); });
}

void WinnersTicker::fill(int row, Node& cell) const {
    // With 5 winners and first_ at 4, row 1 gives 5 % 5 = 0, the first winner again.
    const Value winner = winners_[(static_cast<std::size_t>(row) + first_) % winners_.size()];
    auto line = std::make_shared<RichText>();
    line->createWithData(tell_(winner));
    line->setPosition(0, cell.contentSize().height / 2);
    const float room = cell.contentSize().width;
    // Shrinks but never stretches: 300 in a room of 240 gives 0.8.
    if (line->contentSize().width > room) line->setScale(room / line->contentSize().width);
    cell.addChild(line);
}

/*
 * Lays cells end to end inside a view that moves under a clipping box, and turns touches into taps
 * or drags. A touch notes where the finger and the view started; while it moves, the current cell
 * shrinks and, past a threshold, the view follows. On release a tap goes to the current cell, and
 * a drag goes to a hook, where a PageControl chooses a page and scrolls to it.
 */
#include "app/ui/ScrollView.h"

#include <algorithm>
#include <cmath>

#include "app/util/Touches.h"

namespace {

// Measured along the view's direction only: a finger that moves across it remains a tap.
constexpr float dragThreshold = 10;
// A page changes once this part of it has been passed.
constexpr float pageTurn = 1.0f / 7;

}  // namespace

ScrollView::ScrollView(Size size, Direction direction, float minScale)
    : ClipNode(size), direction_(direction), minScale_(minScale), view_(add<Node>()) {
    TouchListener listener;
    listener.began = [this](Vec2 point) {
        if (cells_.empty() || !checkCollision(this, point)) return false;
        // A scroll still under way stops first, so that the drag starts from where the view is
        // now.
        view_->stopActions();
        touchStart_ = point;
        viewStart_ = view_->position();
        isTap_ = true;
        getCurrentCell()->onTouch("began", point);
        return true;
    };
    listener.moved = [this](Vec2 point) { drag(point); };
    listener.ended = [this](Vec2 point) { release(point); };
    setListener(std::move(listener));
}

ScrollViewCell* ScrollView::getCurrentCell() const {
    return current_ ? cells_[static_cast<std::size_t>(current_ - 1)] : nullptr;
}

float ScrollView::lengthOf(int index) const {
    const Size size = cells_[static_cast<std::size_t>(index - 1)]->contentSize();
    return isRow() ? size.width : size.height;
}

float ScrollView::startOf(int index) const {
    float start = 0;
    for (int before = 1; before < index; ++before) start += lengthOf(before);
    return start;
}

void ScrollView::insertCellAtIndex(std::shared_ptr<ScrollViewCell> cell, int index) {
    const int place = std::clamp(index, 1, cellCount() + 1);
    cells_.insert(cells_.begin() + place - 1, view_->addChild(std::move(cell)));
    reorder();
}

void ScrollView::removeCellAtIndex(int index) {
    if (index < 1 || index > cellCount()) return;
    cells_[static_cast<std::size_t>(index - 1)]->remove();
    cells_.erase(cells_.begin() + index - 1);
    reorder();
}

// The current index stays a number: a cell inserted before the current one makes its neighbour
// current. Without cells both bounds are 0, and the first cell raises the index to 1.
void ScrollView::reorder() {
    current_ = std::clamp(current_, std::min(1, cellCount()), cellCount());
    for (int index = 1; index <= cellCount(); ++index) {
        Node* cell = cells_[static_cast<std::size_t>(index - 1)];
        cell->setPosition(isRow() ? Vec2{startOf(index), 0} : Vec2{0, -startOf(index)});
        cell->setScale(index == current_ ? 1 : minScale_);
    }
}

void ScrollView::scrollToCell(int index, bool animated, double seconds) {
    current_ = std::clamp(index, std::min(1, cellCount()), cellCount());
    if (!current_) return;
    // The view moves against the cell's start: with cells 100 wide, cell 3 starts at 200 and the
    // view goes to x = -200.
    const Vec2 place = isRow() ? Vec2{-startOf(current_), 0} : Vec2{0, startOf(current_)};
    view_->stopActions();
    if (animated)
        view_->run(easeBackOut(moveTo(seconds, place)));
    else
        view_->setPosition(place);
    // Also when not animated: this gives back its size to a cell that a drag has shrunk.
    for (int each = 1; each <= cellCount(); ++each)
        cells_[static_cast<std::size_t>(each - 1)]->run(scaleTo(0.1, each == current_ ? 1 : minScale_));
}

void ScrollView::drag(Vec2 point) {
    const Vec2 way = point - touchStart_;
    const float distance = std::fabs(isRow() ? way.x : way.y);
    ScrollViewCell* cell = getCurrentCell();
    if (!cell) return;
    const float length = lengthOf(current_);
    // A cell 200 long, dragged by 30, has scale 0.85. A cell without length takes the smallest
    // scale instead of dividing by zero.
    cell->setScale(std::max(minScale_, length > 0 ? (length - distance) / length : minScale_));
    // Once cancelled, the touch stays a drag, even if the finger returns to its start.
    if (isTap_ && distance >= dragThreshold) {
        isTap_ = false;
        cell->onTouch("cancelled", point);
    }
    if (isTap_) return cell->onTouch("moved", point);
    view_->setPosition(viewStart_ + (isRow() ? Vec2{way.x, 0} : Vec2{0, way.y}));
}

void ScrollView::release(Vec2 point) {
    ScrollViewCell* cell = getCurrentCell();
    if (!cell) return;
    forward_ = isRow() ? point.x < touchStart_.x : point.y > touchStart_.y;
    if (!isTap_) return onTouchEndedWithoutTap(point);
    cell->setScale(1);
    cell->onTouch("ended", point);
    cell->onTap(point);
}

void PageControl::onTouchEndedWithoutTap(Vec2) {
    const float passed = scrolled();
    const int last = cellCount();
    if (isRow() && passed <= 0) return scrollToCell(-passed > lengthOf(1) * pageTurn ? last : 1);
    // A row wraps around at its end; a column stays there.
    int page = isRow() && movedForward() ? 1 : last;
    // With pages 140 wide the edge is 20. Forward from page 1, 30 passed gives page 2, and 10
    // gives page 1 again. Back from page 2, which starts at 140, 130 stays there and 110 gives
    // page 1.
    for (int index = 1; index <= last; ++index) {
        const float edge = lengthOf(index) * pageTurn;
        const bool back = isRow() && !movedForward();
        if (passed >= startOf(index) + (back ? -edge : edge)) continue;
        page = back ? std::max(1, index - 1) : index;
        break;
    }
    scrollToCell(page);
}

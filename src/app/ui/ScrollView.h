#pragma once
// Cells in a row or a column, the current one at full size and the others smaller. A PageControl snaps to a
// page when the finger is lifted.

#include "scene/Sprite.h"

class ScrollViewCell : public Node {
public:
    virtual void onTouch(const char* event, Vec2 point) { (void)event, (void)point; }
    virtual void onTap(Vec2 point) { (void)point; }
};

class ScrollView : public ClipNode {
public:
    enum Direction { DIRECTION_VERTICAL = 1, DIRECTION_HORIZONTAL = 2 };

    // Touches begin inside the view's box.
    ScrollView(Size size, Direction direction, float minScale = 0.7f);

    void addCell(std::shared_ptr<ScrollViewCell> cell) {
        insertCellAtIndex(std::move(cell), static_cast<int>(cells_.size()) + 1);
    }
    // Counted from 1, as everywhere here; 0 while there are no cells.
    void insertCellAtIndex(std::shared_ptr<ScrollViewCell> cell, int index);
    void removeCellAtIndex(int index);
    ScrollViewCell* getCurrentCell() const;
    int getCurrentIndex() const { return current_; }
    void setCurrentIndex(int index) { scrollToCell(index, false); }
    void scrollToCell(int index, bool animated = true, double seconds = 0.4);

protected:
    // The release after a drag.
    virtual void onTouchEndedWithoutTap(Vec2 point) { (void)point; }

    bool isRow() const { return direction_ == DIRECTION_HORIZONTAL; }
    float lengthOf(int index) const;
    // From the first cell's start to that of another.
    float startOf(int index) const;
    int cellCount() const { return static_cast<int>(cells_.size()); }
    // How far the view has moved towards its last cell.
    float scrolled() const { return isRow() ? -view_->position().x : view_->position().y; }
    bool movedForward() const { return forward_; }

private:
    void reorder();
    void drag(Vec2 point);
    void release(Vec2 point);

    Direction direction_;
    float minScale_;
    Node* view_;
    std::vector<ScrollViewCell*> cells_;
    int current_ = 0;
    Vec2 touchStart_, viewStart_;
    bool isTap_ = false, forward_ = false;
};

class PageControl : public ScrollView {
public:
    using ScrollView::ScrollView;

protected:
    void onTouchEndedWithoutTap(Vec2 point) override;
};

#pragma once
// A scrolling list that builds only the rows in view.
//
// The offset of a vertical list is the lower edge of its content relative to the lower edge of the
// view: 0 shows the end of the list, negative values move towards the start, positive ones are legal
// for short lists. That of a horizontal list is its left edge: 0 shows the start.

#include <functional>
#include <map>

#include "scene/Node.h"
#include "scene/Sprite.h"

class TableView : public ClipNode {
public:
    enum class Direction { Vertical, Horizontal };

    struct Source {
        std::function<int()> count;
        std::function<Size(int index)> sizeOf;
        // Fills an empty container, which stands at its lower left corner.
        std::function<void(int index, Node& container)> fill;
        // A touch that ended on the row without scrolling. May be absent.
        std::function<void(int index)> tapped;
    };

    TableView(Size size, Source source, Direction direction = Direction::Vertical);

    // Shows the first row. Builds the rows in view at once.
    void reload();
    // The same with the distance from the first row kept, held within the new length. Rows added before that one push
    // nothing away from whoever has scrolled down.
    void reloadInPlace(int added = 0);
    float offset() const { return offset_; }
    void setOffset(float offset, double seconds = 0);
    // The offset with which the list stands at its first row.
    float startOffset() const;
    // Nothing when the row is not built.
    Node* row(int index) const;
    // How much of the list its rows take; they may be longer than it is.
    float lengthOfRows() const { return edges_.back(); }
    // Called when they have been counted again.
    std::function<void()> whenMeasured;
    // Deaf to touches; its rows' own listeners still work.
    void setScrollable(bool scrollable);

private:
    bool isVertical() const { return direction_ == Direction::Vertical; }
    float along(Vec2 point) const { return isVertical() ? point.y : point.x; }
    float along(Size size) const { return isVertical() ? size.height : size.width; }
    float held(float offset) const;
    int rowAt(float distance) const;

    void measure();
    void moveTo(float offset);
    void buildRowsInView();
    void build(int index);

    void listen();
    void stop();
    bool grab(Vec2 point);
    void drag(Vec2 point);
    void glide();
    void tap(Vec2 point);

    Source source_;
    Direction direction_;
    float offset_ = 0;
    // Distances of the row edges from the start of the list; one more than there are rows.
    std::vector<float> edges_{0};
    Node* content_ = nullptr;
    std::map<int, Node*> rows_;

    RunningAction movement_;
    int finger_ = 0;
    Vec2 touchStart_;
    float offsetAtTouch_ = 0, speed_ = 0, draggedSinceFrame_ = 0;
    // The list follows the finger; the finger has been too far away for a tap.
    bool dragging_ = false, pulled_ = false;
};

#pragma once
// A scrolling list that builds only the rows in view and reuses their containers.
//
// The offset is the lower edge of the content relative to the lower edge of the view: 0 shows the end
// of the list, negative values move towards the start, positive ones are legal for short lists.

#include <functional>

#include "scene/Node.h"

class TableView : public Node {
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
    // The same with the place in the list kept, held within the new length.
    void reloadInPlace();
    float offset() const { return offset_; }
    void setOffset(float offset, double seconds = 0);
    // The offset with which the list stands at its first row.
    float startOffset() const;
    // Nothing when the row is not built.
    Node* row(int index) const;
    // Deaf to touches; its rows' own listeners still work.
    void setScrollable(bool scrollable);

private:
    Source source_;
    Direction direction_;
    float offset_ = 0;
    struct Rows;
    std::shared_ptr<Rows> rows_;
};

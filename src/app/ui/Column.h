#pragma once
// Things one below the other: texts, titles, rows of pictures. A long one scrolls in the place that a layout
// marks for it.

#include <memory>
#include <string_view>

#include "app/ui/RichText.h"
#include "scene/Label.h"

class Column : public Node {
public:
    explicit Column(float width);

    // Below everything so far. Texts keep their width and wrap.
    Node* put(std::shared_ptr<Node> node, Align align = Align::Center);
    Label* putText(std::string_view text, TextStyle style, Color color = {}, Align align = Align::Left);
    // Texts and pictures side by side, from the left edge. A line that is too long breaks between them.
    Node* putLine(const std::vector<RichElement>& parts);
    void skip(float height);

private:
    // Its origin is the upper left corner.
    Node* body_;
};

// Returns what can be removed to make room for the next one.
Node* showColumn(Node* place, std::shared_ptr<Column> column);

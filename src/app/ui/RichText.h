#pragma once
// A line or a column of texts and small pictures: a price with its icon between the words, a row of stars.

#include <memory>
#include <string>
#include <vector>

#include "scene/Node.h"

struct RichElement {
    enum Type {
        Text,
        Pic,
        // A picture in the frame of equipment.
        Item,
        // A picture that cycles through numbered files: "name01.png" and on.
        Frame
    } type = Text;
    // The text, or the picture's name without its ending.
    std::string content;
    Color color;
    float size = 20;
    int num = 1;
    double interval = 0.1;
    // 0 = the kind's own.
    float scale = 0;
    std::function<void()> callback;
};

class RichText : public Node {
public:
    enum Direction { Column = 0, Line = 1 };

    explicit RichText(Direction direction = Line) : direction_(direction) {}

    // A line breaks at this width. Set it before adding elements.
    void setContentWidth(float width) { contentWidth_ = width; }
    void addElement(const RichElement& element);
    // Adds all of them; wrapped rows end up above the origin, the last one standing on it.
    RichText* createWithData(const std::vector<RichElement>& elements);
    Size getSize() const;

private:
    void place(Node& element, Size box);

    Direction direction_;
    float contentWidth_ = 0;
    float width_ = 0, height_ = 0;
    // Of the row being filled.
    float rowHeight_ = 0;
};

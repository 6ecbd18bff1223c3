#pragma once
// The attributes of a piece of equipment, one a line, with what enchanting adds to them. Scrolls when the
// lines do not fit. The origin is the upper left corner.

#include "core/Value.h"
#include "scene/Node.h"

class AttrDespNode : public Node {
public:
    struct Colors {
        Color attKeyColor{245, 228, 148}, attValueColor{245, 228, 148}, extraValueColor{138, 255, 0};
    };

    AttrDespNode(const Value& attrs, const Value& enhanceAttrs, float width, float maxHeight, const Colors& colors);

    void removeBg();

private:
    float addLines(Node& container, const Value& attrs, const Value& enhanceAttrs, float width, const Colors& colors);

    Weak<Node> cellBg_;
};

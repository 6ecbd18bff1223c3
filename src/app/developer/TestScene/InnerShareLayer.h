#pragma once
// One line of the town's ticker, from a template and the values of a sample.

#include "core/Value.h"
#include "scene/Node.h"

namespace developer {

class InnerShareLayer : public Node {
public:
    InnerShareLayer();
    // Of the sample, counted from 1.
    Value getValue(const Value& place) const;

private:
    // Nothing for an entry of another kind.
    std::shared_ptr<Node> makePart(const Value& entry) const;

    Value data_, config_;
};

}  // namespace developer

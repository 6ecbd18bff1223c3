/*
 * Swaps a layout's placeholder for another node and back. The placeholder is hidden, not removed,
 * and gets a StandIn child that points weakly at the node put beside it. The other functions find
 * the node again through that child, so no table has to be kept elsewhere.
 */
#include "app/util/Places.h"

#include <algorithm>

#include "scene/Sprite.h"

namespace {

// Below a placeholder: remembers what stands for it.
class StandIn : public Node {
public:
    Weak<Node> shown;
};

StandIn* standInOf(const Node& placeholder) {
    for (const auto& child : placeholder.children())
        if (auto* found = dynamic_cast<StandIn*>(child.get())) return found;
    return nullptr;
}

}  // namespace

void takePlace(Node& placeholder, const std::shared_ptr<Node>& node) {
    // Clears an earlier node and its StandIn first: standInOf returns the first one it finds, so
    // there may be only one.
    restoreNode(placeholder);
    placeholder.setVisible(false);
    if (node->name().empty()) node->setName(placeholder.name());
    node->setPosition(placeholder.position());
    node->setScale(placeholder.scaleX(), placeholder.scaleY());
    placeholder.parent()->addChild(node, placeholder.zOrder());
    placeholder.add<StandIn>()->shown = node;
}

Node* standingAt(Node& placeholder) {
    const StandIn* put = standInOf(placeholder);
    return put && put->shown ? put->shown.get() : &placeholder;
}

Node* releaseNode(Node& placeholder) {
    StandIn* put = standInOf(placeholder);
    if (!put) return nullptr;
    // Read before remove(), which may destroy the StandIn. Null if the node is gone already; the
    // placeholder is shown again even then.
    Node* node = put->shown.get();
    put->remove();
    placeholder.setVisible(true);
    return node;
}

void restoreNode(Node& placeholder) {
    if (Node* node = releaseNode(placeholder)) node->remove();
}

void showFitting(Node& place, std::string_view picture) {
    const auto sprite = std::make_shared<Sprite>(picture);
    const Size room = place.contentSize(), size = sprite->contentSize();
    if (size.width <= 0 || size.height <= 0) return;
    // The smaller ratio keeps the proportions: a 200x200 picture in a 100x50 place gets min(0.5,
    // 0.25) = 0.25 and shows as 50x50.
    sprite->setScale(std::min(room.width / size.width, room.height / size.height));
    sprite->setPosition(room.width / 2, room.height / 2);
    place.addChild(sprite);
}

Node& partOfScene(Node& node) {
    Node* part = &node;
    while (part->parent() && part->parent()->parent()) part = part->parent();
    return *part;
}

float getRealContentWidth(const Node* node) { return node ? node->contentSize().width * node->scaleX() : 0; }
float getRealContentHeight(const Node* node) { return node ? node->contentSize().height * node->scaleY() : 0; }

#pragma once
// Putting a node in the place that a layout keeps for it.

#include <memory>

#include "scene/Node.h"

void takePlace(Node& placeholder, const std::shared_ptr<Node>& node);
// Hides the placeholder and puts the node beside it, with its position and scale. What was put there before goes.
template <class T>
T* replaceNode(Node* placeholder, const std::shared_ptr<T>& node) {
    takePlace(*placeholder, node);
    return node.get();
}
// What was put there goes, and the placeholder itself is seen again.
void restoreNode(Node& placeholder);
// The same, but what was put there stays where it is and may fly away. Nothing when nothing was.
Node* releaseNode(Node& placeholder);
// What was put there, or the placeholder itself.
Node* standingAt(Node& placeholder);
// As large as the place allows, in its middle. Nothing for a file that is no picture.
void showFitting(Node& place, std::string_view picture);
// The child of the scene that holds the node: a window, a part of the room.
Node& partOfScene(Node& node);
// With its scale; 0 for a missing node.
float getRealContentWidth(const Node* node);
float getRealContentHeight(const Node* node);

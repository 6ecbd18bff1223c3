/*
 * Plays the entrance of nodes that arrive: hidden and enlarged at first, they fade in while
 * shrinking to just under their own size, swell a little past it and settle.
 */
#include "app/ui/Landing.h"

void land(Node* node, double wait, float from) {
    // Read before the scale is changed: a node at 0.5 with `from` 2.2 starts at 1.1 and still ends
    // at 0.5.
    const float x = node->scaleX(), y = node->scaleY();
    const auto grow = [=](double seconds, float size) { return scaleTo(seconds, size * x, size * y); };
    node->setOpacity(0);
    node->setScale(from * x, from * y);
    node->run(sequence(delay(wait), together(fadeIn(0.05), easeIn(grow(secondsToLand, 0.9f), 2)), grow(0.06, 1.1f),
                       grow(0.08, 1)));
}

void landNumbers(const Panel& panel, std::initializer_list<std::string_view> labels, double wait) {
    for (const std::string_view label : labels) {
        land(panel.owner.node(label), wait, 1.7f);
        wait += 0.12;
    }
}

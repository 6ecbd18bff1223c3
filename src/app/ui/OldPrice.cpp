/*
 * Writes the former price and then stretches the line to 2 beyond the number's right end; the text
 * comes first because the number's width depends on it.
 */
#include "app/ui/OldPrice.h"

void showOldPrice(Panel& panel, double price) {
    panel.setText("originalPrice", price);
    const Node* number = panel.owner.node("originalPrice");
    Node* line = panel.owner.node("dropSp");
    if (!number || !line) return;
    const float end = number->position().x + number->contentSize().width;
    line->setContentSize({end - line->position().x + 2, line->contentSize().height});
}

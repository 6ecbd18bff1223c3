/*
 * Starts an endless sway of two seconds on both arrows, the previous one to the left first and the
 * next one to the right.
 */
#include "app/ui/PageArrows.h"

#include "app/util/Display.h"

void swayPageArrows(Node* previous, Node* next) {
    const auto sway = [](Node* arrow, float way) {
        arrow->run(repeatForever(sequence(easeSineInOut(moveBy(1, {way, 0})), easeSineInOut(moveBy(1, {-way, 0})))));
    };
    sway(previous, -10 * retina);
    sway(next, 10 * retina);
}

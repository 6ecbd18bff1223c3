/*
 * Chooses design size and scale from the frame's width: Android keeps its pixels, so a width of
 * 1280 gives scale 2, and unlisted widths elsewhere share one default.
 */
#include "app/util/Display.h"

float retina = 1;

DisplayFit fitDisplay(Size frame, bool android) {
    if (android) return {frame, frame.width / 640};
    if (frame.width == 2048) return {{2048, 1536}, 2};
    if (frame.width == 1136) return {{1136, 640}, 1};
    if (frame.width == 1024) return {{1024, 768}, 1};
    if (frame.width == 480) return {{480, 320}, 0.5f};
    return {{960, 650}, 1};
}

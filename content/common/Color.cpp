#include "content/common/Color.h"

#include <algorithm>

namespace art {

Color mix(Color from, Color to, double part) {
    Color result;
    result.red = from.red + (to.red - from.red) * part;
    result.green = from.green + (to.green - from.green) * part;
    result.blue = from.blue + (to.blue - from.blue) * part;
    result.alpha = from.alpha + (to.alpha - from.alpha) * part;
    return result;
}

Color shade(Color color) {
    // Towards violet, since blue would turn gold and skin green.
    constexpr Color cold = 0x43246B;
    Color dark = color;
    dark.red *= 0.80;
    dark.green *= 0.72;
    dark.blue *= 0.78;
    Color result = mix(dark, cold, 0.13);
    result.alpha = color.alpha;
    return result;
}

Color light(Color color) {
    constexpr Color warm = 0xFFF3D0;
    Color result = mix(color, warm, 0.55);
    result.alpha = color.alpha;
    return result;
}

double brightness(Color color) { return 0.3 * color.red + 0.59 * color.green + 0.11 * color.blue; }

Color grey(Color color) {
    Color result;
    result.red = result.green = result.blue = brightness(color);
    result.alpha = color.alpha;
    return result;
}

}  // namespace art

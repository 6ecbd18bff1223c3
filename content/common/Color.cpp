/*
 * Works out tones of a colour and turns words into colours. The tones rest on one plain blend of
 * two colours, and the lookup tries a fixed palette before it reads hex digits. The palette is
 * built once, on the first lookup, and only read after that.
 */
#include "content/common/Color.h"

#include <cstdlib>
#include <map>
#include <stdexcept>
#include <string>

namespace art {

// Part 0 gives the first colour and 1 the second; a part outside that range is not clamped. Alpha
// is blended too, so callers that must keep it put it back.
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
    // The violet is opaque, so without this an alpha of 0.25 would rise to about 0.35.
    result.alpha = color.alpha;
    return result;
}

Color light(Color color) {
    constexpr Color warm = 0xFFF3D0;
    Color result = mix(color, warm, 0.55);
    result.alpha = color.alpha;
    return result;
}

Color colorNamed(std::string_view name) {
    static const std::map<std::string_view, Color> palette = {
        {"ink", ink},
        {"walnut", walnut},
        {"leather", leather},
        {"brass", brass},
        {"lacquer", 0xE9AC3A},
        {"parchment", parchment},
        {"parchment_dark", 0xDCC49A},
        // Paper in four depths: laid on top, the ground of windows, pressed in, and shut.
        {"paper_high", 0xFFF4DC},
        {"paper", 0xEAD3A6},
        {"paper_low", 0xDCC295},
        {"paper_shut", 0xCDB085},
        {"bone", bone},
        {"moss", moss},
        {"teal", teal},
        {"night", night},
        {"dusk", dusk},
        {"ember", ember},
        {"rose", rose},
        {"white", rankWhite},
        {"green", rankGreen},
        {"blue", rankBlue},
        {"purple", rankPurple},
        {"gold", rankGold},
        {"orange", rankGold},
        {"red", damageRed},
        {"healing", healingGreen},
        {"yellow", energyYellow},
        {"steel", steel},
        {"iron", iron},
        {"wood", wood},
        {"skin", skin},
        {"grey", 0x8C857E},
    };
    if (const auto found = palette.find(name); found != palette.end()) return found->second;
    // Without one of the two prefixes the digits stay empty, so an unknown name fails the length
    // test below.
    const std::string digits(name.starts_with("0x") ? name.substr(2) : name.starts_with("#") ? name.substr(1) : "");
    char* end = nullptr;
    const auto rgb = static_cast<std::uint32_t>(std::strtoul(digits.c_str(), &end, 16));
    // Parsing stops at the first character that is no hex digit: "#12345G" leaves end on the G and
    // throws, and "#FFF" is too short.
    if (digits.size() != 6 || *end) throw std::runtime_error("no such colour: " + std::string(name));
    return rgb;
}

// The weights add up to 1, so white gives 1 and a grey keeps its value. Alpha plays no part.
double brightness(Color color) { return 0.3 * color.red + 0.59 * color.green + 0.11 * color.blue; }

Color grey(Color color) {
    Color result;
    result.red = result.green = result.blue = brightness(color);
    result.alpha = color.alpha;
    return result;
}

}  // namespace art

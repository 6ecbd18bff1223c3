#pragma once
// Colours of the whole game. Everything drawn takes them from here, so that one hand is visible in all.

#include <cstdint>
#include <string_view>

namespace art {

struct Color {
    double red = 0, green = 0, blue = 0, alpha = 1;

    constexpr Color() = default;
    constexpr Color(std::uint32_t rgb, double alpha = 1)
        : red((rgb >> 16 & 255) / 255.0), green((rgb >> 8 & 255) / 255.0), blue((rgb & 255) / 255.0), alpha(alpha) {}

    constexpr Color faded(double part) const {
        Color result = *this;
        result.alpha *= part;
        return result;
    }
};

Color mix(Color from, Color to, double part);
// The side away from the light: darker by a quarter and a little bluer.
Color shade(Color color);
// The edge that faces the light.
Color light(Color color);
Color grey(Color color);
// "brass", or "0xD9A441" or "#D9A441" where the palette has no name for it. Throws for anything else.
Color colorNamed(std::string_view name);
// How bright it looks, from 0 to 1.
double brightness(Color color);

inline constexpr Color ink = 0x2A1B22, walnut = 0x4A2F27, leather = 0x7A4B32, brass = 0xD9A441, parchment = 0xF1E0BD,
                       bone = 0xFFF6E0, moss = 0x6F9A3D, teal = 0x2E8C8C, night = 0x23304F, dusk = 0x6B4E8E,
                       ember = 0xD8542E, rose = 0xC8456B;
inline constexpr Color rankWhite = 0xE8E4DA, rankGreen = 0x5CC24A, rankBlue = 0x3FA0E8, rankPurple = 0xB25BE0,
                       rankGold = 0xF0B53C;
inline constexpr Color damageRed = 0xE8402C, healingGreen = 0x6FDB5A, energyYellow = 0xFFD84A;
inline constexpr Color steel = 0xA9B4BF, iron = 0x6C7680, gold = 0xF2BE4B, wood = 0x9A643C, skin = 0xF0BE94;

}  // namespace art

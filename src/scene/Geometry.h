#pragma once
// Points, sizes and colours as the whole engine uses them. The unit is the design point, y grows
// upwards, rotation is clockwise.

#include <algorithm>
#include <cstdint>

struct Vec2 {
    float x = 0, y = 0;

    constexpr Vec2 operator+(Vec2 other) const { return {x + other.x, y + other.y}; }
    constexpr Vec2 operator-(Vec2 other) const { return {x - other.x, y - other.y}; }
    constexpr Vec2 operator*(float factor) const { return {x * factor, y * factor}; }
    constexpr bool operator==(const Vec2&) const = default;
};

struct Size {
    float width = 0, height = 0;

    constexpr bool operator==(const Size&) const = default;
};

struct Rect {
    float x = 0, y = 0, width = 0, height = 0;

    constexpr float right() const { return x + width; }
    constexpr float top() const { return y + height; }
    constexpr bool isEmpty() const { return width <= 0 || height <= 0; }
    constexpr bool contains(Vec2 point) const {
        return point.x >= x && point.x <= right() && point.y >= y && point.y <= top();
    }
    constexpr Rect moved(Vec2 by) const { return {x + by.x, y + by.y, width, height}; }
    constexpr Rect joined(const Rect& other) const {
        if (isEmpty()) return other;
        if (other.isEmpty()) return *this;
        const float left = std::min(x, other.x), bottom = std::min(y, other.y);
        return {left, bottom, std::max(right(), other.right()) - left, std::max(top(), other.top()) - bottom};
    }
    constexpr Rect within(const Rect& other) const {
        const float left = std::max(x, other.x), bottom = std::max(y, other.y);
        return {left, bottom, std::max(std::min(right(), other.right()) - left, 0.0f),
                std::max(std::min(top(), other.top()) - bottom, 0.0f)};
    }
    constexpr bool operator==(const Rect&) const = default;
};

struct Color {
    std::uint8_t red = 255, green = 255, blue = 255, alpha = 255;

    constexpr bool operator==(const Color&) const = default;
    // Channel by channel, alpha included: what this one lets through of the other.
    constexpr Color operator*(Color other) const {
        return {part(red, other.red), part(green, other.green), part(blue, other.blue), part(alpha, other.alpha)};
    }
    static constexpr std::uint8_t part(int value, int of) {
        return static_cast<std::uint8_t>((value * of + 127) / 255);
    }
};

// Maps a node's own points to those of its parent or of the screen:
// x' = a x + c y + tx, y' = b x + d y + ty.
struct Transform {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;

    constexpr Vec2 apply(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // First the inner one, then this one.
    constexpr Transform after(const Transform& inner) const {
        return {a * inner.a + c * inner.b, b * inner.a + d * inner.b,        a * inner.c + c * inner.d,
                b * inner.c + d * inner.d, a * inner.tx + c * inner.ty + tx, b * inner.tx + d * inner.ty + ty};
    }
    Transform inverse() const;
    // The upright box around the transformed one.
    Rect apply(const Rect& box) const;
};

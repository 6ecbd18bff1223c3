#pragma once
// Pictures as the graphics card takes them.

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

struct Bitmap {
    // Repeats the edge of a picture around it, so that its neighbours on a shared page never shine through.
    static constexpr int border = 1;

    // In pixels, without the border.
    int width = 0, height = 0;
    int pixelsPerPoint = 1;
    // Nothing shines through.
    bool isOpaque = false;
    // Colours multiplied by alpha, rows from the top. Pictures that will share a page have their border.
    std::unique_ptr<std::uint8_t[]> pixels;

    // Large ones (backgrounds, skies) get a page of their own.
    bool sharesPage() const { return width <= 640 && height <= 640; }
    int edge() const { return sharesPage() ? border : 0; }
    std::size_t bytes() const { return std::size_t{4} * (width + 2 * edge()) * (height + 2 * edge()); }
    bool isEmpty() const { return !pixels; }

    // Of red, green, blue and alpha as they are.
    static Bitmap of(int width, int height, const std::uint8_t* pixels);
    // What is finer or larger than wanted comes out at half its size.
    struct Limits {
        int pixelsPerPoint, side;
    };
    // By its full path, on any thread. Empty when the file is missing or damaged.
    static Bitmap read(const std::string& file, Limits limits);
};

#pragma once
// A piece of graphics memory with one or many pictures on it. Goes with its last picture.

#include <cstddef>
#include <cstdint>
#include <optional>

#include "scene/PagePacker.h"

class TexturePage {
public:
    TexturePage(int pageWidth, int pageHeight, bool isShared, const std::uint8_t* pixels = nullptr);
    ~TexturePage();
    TexturePage(const TexturePage&) = delete;
    TexturePage& operator=(const TexturePage&) = delete;

    // What all pages take of the graphics memory.
    static std::size_t bytes();

    const int width, height;
    const unsigned id;
    // Of a page that takes more pictures.
    std::optional<PagePacker> packer;
};

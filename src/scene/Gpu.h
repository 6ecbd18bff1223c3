#pragma once
// The only place that speaks OpenGL. Without a context (tests of plain node behaviour, benchmarks that
// count the engine's own work) every call does nothing.

#include <array>
#include <cstdint>
#include <string>
#include <vector>

#include "scene/Geometry.h"

enum class Blend : std::uint8_t;

// One picture of at most this many different pages goes into one call.
inline constexpr int texturesPerCall = 4;

struct Vertex {
    float x, y, u, v;
    // Already multiplied by alpha; alpha 0 with colour adds light.
    Color color;
    std::uint8_t unit, grey, unused[2];
};

// In design points: nothing shows outside of the box, and it fades out between the clear part and the edge.
struct Clip {
    Rect box, edge, clear;

    bool fades() const { return clear != edge; }
    bool operator==(const Clip&) const = default;
};

struct DrawCall {
    Blend blend;
    unsigned shader;
    Clip clip;
    std::array<unsigned, texturesPerCall> textures;
    int textureCount;
    std::uint32_t firstQuad, quadCount;

    bool operator==(const DrawCall&) const = default;
};

// Lower left, lower right, upper left, upper right.
using Quad = std::array<Vertex, 4>;

struct DrawList {
    std::vector<Quad> quads;
    std::vector<DrawCall> calls;

    void clear();
    bool operator==(const DrawList& other) const;
};

namespace gpu {

inline constexpr std::uint32_t quadsPerCall = 16384;

bool isReady();
// The longest side, in pixels.
int largestTexture();

// Pixels are colours multiplied by alpha, rows from the top.
unsigned createTexture(int width, int height, const std::uint8_t* pixels = nullptr);
void fillTexture(unsigned texture, int x, int y, int width, int height, const std::uint8_t* pixels);
void clearTexture(unsigned texture);
void deleteTexture(unsigned texture);
std::vector<std::uint8_t> readTexture(unsigned texture, int width, int height);
// Counts every change of a texture's content.
std::uint64_t textureChanges();

// Programs in the source language of OpenGL ES 2, with the attributes and uniforms of the common ones in
// Gpu.cpp; 0 when they do not compile.
unsigned compileShader(const std::string& vertexSource, const std::string& fragmentSource);

// Where the picture of these design points goes, in pixels from the lower left corner.
struct Viewport {
    int x = 0, y = 0, width = 0, height = 0;
    Size points;
    bool operator==(const Viewport&) const = default;
};
// To the window, over black.
void drawToWindow(const DrawList& list, const Viewport& viewport);
// Into a texture, over what it holds.
void drawToTexture(const DrawList& list, unsigned texture, const Viewport& viewport);

}  // namespace gpu

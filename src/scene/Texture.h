#pragma once
// A picture that is ready to be drawn. Small pictures share a page of the graphics memory, so that
// many different ones can be drawn in one call; nobody else needs to know which.
//
// Everybody measures pictures in points. A file may have two pixels a point, and a texture has as many of them as the
// window can show.

#include <cstdint>
#include <memory>
#include <string_view>

#include "scene/Geometry.h"

class TexturePage;

class Texture {
public:
    // By its name in the search paths. Loaded once and shared. A missing or damaged file reports a
    // fault once and gives nothing.
    static std::shared_ptr<Texture> load(std::string_view file);
    // Makes it ready beside the game's loop, for whoever loads it soon.
    static void loadAhead(std::string_view file);
    // Still on its way.
    static bool isComing(std::string_view file);
    // Red, green, blue and alpha of each pixel, rows from the top.
    static std::shared_ptr<Texture> fromPixels(int width, int height, const std::uint8_t* pixels);
    // White, as opaque as each byte says: what a glyph is drawn with.
    static std::shared_ptr<Texture> fromCoverage(int width, int height, const std::uint8_t* coverage);
    // Empty, to draw into.
    static std::shared_ptr<Texture> asTarget(Size size, int pixelsPerPoint);

    // Where on its page it lies, in pixels.
    struct Place {
        std::shared_ptr<TexturePage> page;
        int x = 0, y = 0, width = 0, height = 0, pixelsPerPoint = 1;
        // Hides all that lies below it.
        bool isOpaque = false;
        // As the graphics card counts, in parts of the page: the upper left corner, and what a point takes.
        Vec2 corner = {}, point = {};
    };
    explicit Texture(Place place);
    ~Texture();
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    unsigned pageId() const;
    // Made before there was a window, and so never to be seen: it has to be made again.
    bool isLost() const;
    // In points.
    Size size() const;
    const Place& place() const { return place_; }
    // Whoever shows this one shows the other from now on.
    void swap(Texture& other) { std::swap(place_, other.place_); }

private:
    Place place_;
};

// How many pixels a point new textures have at most.
int finestPixelsPerPoint();
// After its size has changed: what nodes show becomes sharp again, beside the game's loop.
void fitTexturesToWindow();

// Frees the pictures that no node uses any more.
void dropUnusedTextures();
// The files may have changed: what is loaded from now on is read anew. Nodes keep what they show.
void forgetTextures();
// Of a picture file, in points; nothing when it is missing.
Size imageSize(std::string_view file);

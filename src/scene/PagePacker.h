#pragma once
// Finds places for pictures on a page. A free piece is cut in two until the picture fills one; the pieces grow
// together again when it goes.

#include <memory>
#include <optional>

class PagePacker {
public:
    struct Place {
        int x = 0, y = 0;
    };

    PagePacker(int width, int height) : page_{0, 0, width, height} {}

    // Nothing when the page has no room left.
    std::optional<Place> insert(int width, int height);
    void release(Place place);

private:
    struct Piece {
        int x = 0, y = 0, width = 0, height = 0;
        bool isTaken = false;
        // None, or two that fill it.
        std::unique_ptr<Piece[]> parts = nullptr;

        bool isFree() const { return !isTaken && !parts; }
        Piece* smallestFor(int neededWidth, int neededHeight);
        Piece& cut(int firstWidth, int firstHeight);
        void release(Place place);
    };

    Piece page_;
};

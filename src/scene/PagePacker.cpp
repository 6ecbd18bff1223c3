/*
 * Packs rectangles into a page by a tree of pieces, where a piece is free, taken or split in two.
 * insert looks for the smallest free piece that fits and cuts it down to size; release finds the
 * way back by the place alone.
 */
#include "scene/PagePacker.h"

PagePacker::Piece* PagePacker::Piece::smallestFor(int neededWidth, int neededHeight) {
    if (isTaken || width < neededWidth || height < neededHeight) return nullptr;
    if (!parts) return this;
    Piece* one = parts[0].smallestFor(neededWidth, neededHeight);
    Piece* other = parts[1].smallestFor(neededWidth, neededHeight);
    if (!one || !other) return one ? one : other;
    return one->width * one->height <= other->width * other->height ? one : other;
}

// Returns the part that comes nearer to the wanted size. The larger rest stays whole.
PagePacker::Piece& PagePacker::Piece::cut(int firstWidth, int firstHeight) {
    // A 100 x 100 piece for 30 x 20 leaves 70 and 80, so it is cut to 100 x 20 first; the next cut
    // gives 30 x 20.
    const int right = width - firstWidth, above = height - firstHeight;
    parts = std::make_unique<Piece[]>(2);
    if (right > above) {
        parts[0] = {x, y, firstWidth, height};
        parts[1] = {x + firstWidth, y, right, height};
    } else {
        parts[0] = {x, y, width, firstHeight};
        parts[1] = {x, y + firstHeight, width, above};
    }
    return parts[0];
}

void PagePacker::Piece::release(Place place) {
    if (!parts) {
        isTaken = false;
        return;
    }
    const Piece& second = parts[1];
    parts[place.x >= second.x && place.y >= second.y ? 1 : 0].release(place);
    // Runs on the way back up, so one release may join pieces at several levels.
    if (parts[0].isFree() && second.isFree()) parts.reset();
}

std::optional<PagePacker::Place> PagePacker::insert(int width, int height) {
    Piece* piece = page_.smallestFor(width, height);
    if (!piece) return {};
    while (piece->width != width || piece->height != height) piece = &piece->cut(width, height);
    piece->isTaken = true;
    return Place{piece->x, piece->y};
}

void PagePacker::release(Place place) { page_.release(place); }

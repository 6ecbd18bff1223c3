/*
 * Packs rectangles into a page that is cut into horizontal shelves, and these into spans from left
 * to right. The shelves cover the page's height and the spans of a shelf its width, in ascending
 * order and without gaps. Inserting picks a shelf, cuts an empty one to height if need be and
 * splits a free span. Releasing merges free neighbours again, so that two free spans do not stay
 * side by side.
 */
#include "scene/ShelfPacker.h"

#include <algorithm>

namespace {

// Shelf heights come in steps, so that pictures of nearly the same height share one.
constexpr int heightStep = 8;

int shelfHeightFor(int height) { return (height + heightStep - 1) / heightStep * heightStep; }

}  // namespace

ShelfPacker::ShelfPacker(int width, int height) : shelves_{{0, height, {{0, width, false}}}} {}

ShelfPacker::Span* ShelfPacker::Shelf::freeSpan(int width) {
    Span* best = nullptr;
    for (Span& span : spans) {
        if (!span.used && span.width >= width && (!best || span.width < best->width)) best = &span;
    }
    return best;
}

// The lowest shelf that holds the picture; an empty one, which is cut to fit, before a much too high one.
ShelfPacker::Shelf* ShelfPacker::shelfFor(int width, int height) {
    // A height of 17 gives 24, so a shelf in use is preferred up to a height of 24 + 6 = 30. A
    // higher one is taken only when no empty shelf has room.
    const int fitting = shelfHeightFor(height);
    Shelf *lowest = nullptr, *empty = nullptr;
    for (Shelf& shelf : shelves_) {
        if (shelf.height < height || !shelf.freeSpan(width)) continue;
        Shelf*& found = shelf.isEmpty() ? empty : lowest;
        if (!found || shelf.height < found->height) found = &shelf;
    }
    if (lowest && (!empty || lowest->height <= fitting + fitting / 4)) return lowest;
    if (!empty) return lowest;
    const auto index = static_cast<std::size_t>(empty - shelves_.data());
    cutTo(index, fitting);
    // The insertion in cutTo may move the shelves in memory, which makes `empty` invalid; the
    // index still holds.
    return &shelves_[index];
}

void ShelfPacker::cutTo(std::size_t index, int height) {
    const Shelf whole = shelves_[index];
    if (whole.height <= height) return;
    shelves_[index].height = height;
    // Only empty shelves are cut, so the copied spans are one free span of full width.
    shelves_.insert(shelves_.begin() + static_cast<std::ptrdiff_t>(index) + 1,
                    Shelf{whole.y + height, whole.height - height, whole.spans});
}

std::optional<ShelfPacker::Place> ShelfPacker::insert(int width, int height) {
    Shelf* shelf = shelfFor(width, height);
    if (!shelf) return {};
    Span* span = shelf->freeSpan(width);
    const Span rest{span->x + width, span->width - width, false};
    const Place place{span->x, shelf->y};
    *span = {span->x, width, true};
    if (rest.width > 0) shelf->spans.insert(shelf->spans.begin() + (span - shelf->spans.data()) + 1, rest);
    return place;
}

// The place must come from insert and still be in use: shelf and span are found by its corner
// alone.
void ShelfPacker::release(Place place) {
    const auto shelf = std::ranges::find(shelves_, place.y, &Shelf::y);
    auto& spans = shelf->spans;
    auto span = std::ranges::find(spans, place.x, &Span::x);
    span->used = false;
    // The next span is merged first, because erasing it leaves `span` valid for the merge with the
    // one before.
    if (const auto next = span + 1; next != spans.end() && !next->used) {
        span->width += next->width;
        spans.erase(next);
    }
    if (span != spans.begin() && !(span - 1)->used) {
        (span - 1)->width += span->width;
        spans.erase(span);
    }
    if (shelf->isEmpty()) joinEmptyShelves(static_cast<std::size_t>(shelf - shelves_.begin()));
}

void ShelfPacker::joinEmptyShelves(std::size_t index) {
    if (index + 1 < shelves_.size() && shelves_[index + 1].isEmpty()) {
        shelves_[index].height += shelves_[index + 1].height;
        shelves_.erase(shelves_.begin() + static_cast<std::ptrdiff_t>(index) + 1);
    }
    if (index > 0 && shelves_[index - 1].isEmpty()) {
        shelves_[index - 1].height += shelves_[index].height;
        shelves_.erase(shelves_.begin() + static_cast<std::ptrdiff_t>(index));
    }
}

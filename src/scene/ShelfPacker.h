#pragma once
// Finds room for small pictures on a page that they share. Pictures of like height stand side by side
// on a shelf; places that become free are used again.

#include <optional>
#include <vector>

class ShelfPacker {
public:
    struct Place {
        int x = 0, y = 0;
    };

    ShelfPacker(int width, int height);

    std::optional<Place> insert(int width, int height);
    void release(Place place);

private:
    struct Span {
        int x, width;
        bool used;
    };
    struct Shelf {
        int y, height;
        std::vector<Span> spans;

        bool isEmpty() const { return spans.size() == 1 && !spans[0].used; }
        Span* freeSpan(int width);
    };

    Shelf* shelfFor(int width, int height);
    void cutTo(std::size_t shelf, int height);
    void joinEmptyShelves(std::size_t shelf);

    std::vector<Shelf> shelves_;
};

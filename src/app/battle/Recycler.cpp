#include "app/battle/Recycler.h"

namespace ed::recycling {

namespace {

constexpr std::size_t step = 64, classes = 64;

struct Cell {
    Cell* next;
};

// Plain data, so that it still answers while the thread's or the program's last objects are destroyed.
struct Cells {
    Cell* free[classes];
    bool isClosed;
};
thread_local Cells cells;

// Gives the kept memory back when the thread ends.
struct Closer {
    ~Closer() {
        cells.isClosed = true;
        for (Cell*& first : cells.free)
            while (first) ::operator delete(std::exchange(first, first->next));
    }
    void open() {}
};
thread_local Closer closer;

constexpr std::size_t classOf(std::size_t bytes) { return (bytes + step - 1) / step; }

// The address sanitizer finds uses of freed memory only when it is really freed.
#if defined(__SANITIZE_ADDRESS__)
constexpr bool isRecycling = false;
#elif defined(__has_feature)
constexpr bool isRecycling = !__has_feature(address_sanitizer);
#else
constexpr bool isRecycling = true;
#endif

}  // namespace

void* take(std::size_t bytes) {
    const std::size_t size = classOf(bytes);
    if (size >= classes || !isRecycling) return ::operator new(bytes);
    if (Cell* cell = cells.free[size]) {
        cells.free[size] = cell->next;
        return cell;
    }
    closer.open();
    return ::operator new(size* step);
}

void giveBack(void* memory, std::size_t bytes) noexcept {
    const std::size_t size = classOf(bytes);
    if (size >= classes || !isRecycling || cells.isClosed) return ::operator delete(memory);
    cells.free[size] = new (memory) Cell{cells.free[size]};
}

}  // namespace ed::recycling

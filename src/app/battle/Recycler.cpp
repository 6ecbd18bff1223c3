#include "app/battle/Recycler.h"

namespace ed::recycling {

namespace {

constexpr std::size_t step = 64, classes = 32;
// Cells are fetched in batches, and every size has its first batch from the start: a fight that is under way
// meets its first large crowd without asking for memory.
constexpr std::size_t batchBytes = 16384;

struct Cell {
    Cell* next;
};

// Plain data, so that it still answers while the thread's or the program's last objects are destroyed.
struct Cells {
    Cell* free[classes];
    bool isClosed;
};
thread_local Cells cells;

void stock(std::size_t size) {
    for (std::size_t used = 0; used < batchBytes; used += size * step)
        cells.free[size] = new (::operator new(size* step)) Cell{cells.free[size]};
}

// Lives as long as its thread, and gives the kept memory back.
struct Keeper {
    Keeper() {
        for (std::size_t size = 1; size < classes; ++size) stock(size);
    }
    ~Keeper() {
        cells.isClosed = true;
        for (Cell*& first : cells.free)
            while (first) ::operator delete(std::exchange(first, first->next));
    }
    void open() {}
};
thread_local Keeper keeper;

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
    if (size >= classes || !isRecycling || cells.isClosed) return ::operator new(bytes);
    keeper.open();
    if (!cells.free[size]) stock(size);
    return std::exchange(cells.free[size], cells.free[size]->next);
}

void giveBack(void* memory, std::size_t bytes) noexcept {
    const std::size_t size = classOf(bytes);
    if (size >= classes || !isRecycling || cells.isClosed) return ::operator delete(memory);
    cells.free[size] = new (memory) Cell{cells.free[size]};
}

}  // namespace ed::recycling

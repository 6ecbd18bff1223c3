#pragma once
// Buffs, projectiles and what scripts hang on them come and go in the middle of a fight, and a fight that
// is warm must not allocate. Their memory is therefore kept and handed to the next object of that size.

#include <cstddef>
#include <memory>
#include <new>
#include <utility>
#include <vector>

namespace ed {

namespace recycling {

void* take(std::size_t bytes);
void giveBack(void* memory, std::size_t bytes) noexcept;

}  // namespace recycling

template <class T>
struct Recycler {
    using value_type = T;

    Recycler() = default;
    template <class Other>
    Recycler(const Recycler<Other>&) noexcept {}

    T* allocate(std::size_t count) { return static_cast<T*>(recycling::take(count * sizeof(T))); }
    void deallocate(T* memory, std::size_t count) noexcept { recycling::giveBack(memory, count * sizeof(T)); }
    template <class Other>
    bool operator==(const Recycler<Other>&) const noexcept {
        return true;
    }
};

template <class T>
using List = std::vector<T, Recycler<T>>;

template <class T, class... Arguments>
std::shared_ptr<T> make(Arguments&&... arguments) {
    return std::allocate_shared<T>(Recycler<T>(), std::forward<Arguments>(arguments)...);
}

}  // namespace ed

#pragma once

#include <algorithm>
#include <array>
#include <cstddef>
#include <initializer_list>

namespace ed {

// A list of a few items that lives inside its record, so that copying the record copies plain memory.
// Items beyond the capacity are left out; push_back says whether there was room.
template <class T, std::size_t Capacity>
class FixedVector {
public:
    FixedVector() = default;
    FixedVector(std::initializer_list<T> items) {
        for (const T& item : items) push_back(item);
    }

    bool push_back(const T& item) {
        if (size_ == Capacity) return false;
        items_[size_++] = item;
        return true;
    }
    void clear() { size_ = 0; }

    std::size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    T& operator[](std::size_t index) { return items_[index]; }
    const T& operator[](std::size_t index) const { return items_[index]; }
    T* begin() { return items_.data(); }
    T* end() { return items_.data() + size_; }
    const T* begin() const { return items_.data(); }
    const T* end() const { return items_.data() + size_; }
    bool contains(const T& item) const { return std::find(begin(), end(), item) != end(); }

private:
    std::array<T, Capacity> items_{};
    std::size_t size_ = 0;
};

}  // namespace ed

#pragma once
#include <cstddef>
#include <memory>
#include <stdexcept>
#include <type_traits>

// A short list that lies where it is made: for answers that are asked for many times a move.
template<class T, std::size_t capacity>
class FixedList {
    static_assert(std::is_trivially_copyable_v<T>);

public:
    FixedList() {}

    void Add(const T& item) {
        if (count == capacity) throw std::length_error("a list of the table is too long");
        std::construct_at(items + count++, item);
    }
    bool Has(const T& item) const {
        for (const T& other : *this) {
            if (other == item) return true;
        }
        return false;
    }

    std::size_t size() const { return count; }
    bool empty() const { return count == 0; }
    const T& operator[](std::size_t index) const { return items[index]; }
    T& back() { return items[count - 1]; }
    const T& back() const { return items[count - 1]; }
    const T* begin() const { return items; }
    const T* end() const { return items + count; }

private:
    union {
        T items[capacity]; // only as many as were added are there
    };
    std::size_t count = 0;
};

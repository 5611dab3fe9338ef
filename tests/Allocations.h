#pragma once
#include <cstddef>

// How much memory was asked for since it was made: a frame of the running game asks for none.
class Allocations {
public:
    Allocations() : before(Count()) {}
    std::size_t SinceThen() const { return Count() - before; }

private:
    static std::size_t Count();

    std::size_t before;
};

#pragma once
#include <cstddef>
#include <cstdint>

// Gives new bytes to the buffer that is bound at one of the driver's places, one after the other. The game
// never waits for them to arrive.
class BufferFiller {
public:
    BufferFiller(std::uint32_t place, std::size_t bytes);
    void Add(const void* data, std::size_t bytes);

private:
    std::uint32_t place;
    std::size_t filled = 0;
};

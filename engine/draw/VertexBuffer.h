#pragma once
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <span>

// Corners and the triangles between them, on the graphics chip. The corners are of any plain type, which is
// described once:
//
//     VertexBuffer buffer(sizeof(Corner), {{3, offsetof(Corner, position)}, {4, offsetof(Corner, color)}});
//
// The parts are the shader's inputs at location 0, 1, and so on.
class VertexBuffer {
public:
    struct Part {
        int count; // of numbers
        std::size_t offset;
        // Of each whole number, if they are such: all that it can hold is seen by the shader as 0 to 1, or as
        // -1 to 1 if it can be negative.
        int bytes = 0;
        bool isSigned = false;
    };
    VertexBuffer(std::size_t cornerSize, std::initializer_list<Part> parts);
    ~VertexBuffer();
    VertexBuffer(const VertexBuffer&) = delete;
    VertexBuffer& operator=(const VertexBuffer&) = delete;

    // Both may be called in every frame. The corners come in a vector or the like.
    template<class Corners>
    void SetCorners(const Corners& corners) {
        SetCorners(std::data(corners), std::size(corners) * sizeof(*std::data(corners)));
    }
    void SetIndexes(std::span<const std::uint32_t> indexes);

    // Three indexes a triangle.
    void Draw() const { Draw(0, indexCount); }
    void Draw(std::size_t firstIndex, std::size_t count) const;

private:
    void SetCorners(const void* corners, std::size_t bytes);

    std::uint32_t layout = 0;
    std::uint32_t corners = 0;
    std::uint32_t indexes = 0;
    std::size_t indexCount = 0;
};

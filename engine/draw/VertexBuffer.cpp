/*
 * Keeps corners and triangle indexes in two GL buffers, with a vertex array that remembers how the
 * corners are laid out and which index buffer belongs to them. The constructor records this once,
 * the setters replace the contents, and Draw only has to bind the array.
 */
#include "engine/draw/VertexBuffer.h"

#include "engine/Benchmark.h"
#include "engine/draw/BufferFiller.h"
#include "engine/draw/Shader.h"

#include <GLES3/gl3.h>
#include <optional>

namespace {

GLenum TypeOf(const VertexBuffer::Part& part) {
    if (part.bytes == 0) return GL_FLOAT;
    if (part.bytes == 1) return part.isSigned ? GL_BYTE : GL_UNSIGNED_BYTE;
    // Sizes other than 0 and 1 are taken as two bytes.
    return part.isSigned ? GL_SHORT : GL_UNSIGNED_SHORT;
}

const void* AsOffset(std::size_t bytes) {
    return reinterpret_cast<const void*>(bytes);
}

}

VertexBuffer::VertexBuffer(std::size_t cornerSize, std::initializer_list<Part> parts) {
    glGenVertexArrays(1, &layout);
    glGenBuffers(1, &corners);
    glGenBuffers(1, &indexes);
    glBindVertexArray(layout);
    // Has to be bound before the loop, as glVertexAttribPointer records the buffer that is bound
    // at the time.
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexes);
    GLuint location = 0;
    for (const Part& part : parts) {
        glEnableVertexAttribArray(location);
        glVertexAttribPointer(location++, part.count, TypeOf(part), part.bytes > 0,
                              static_cast<GLsizei>(cornerSize), AsOffset(part.offset));
    }
}

VertexBuffer::~VertexBuffer() {
    glDeleteBuffers(1, &indexes);
    glDeleteBuffers(1, &corners);
    glDeleteVertexArrays(1, &layout);
}

void VertexBuffer::SetCorners(const void* data, std::size_t bytes) {
    glBindBuffer(GL_ARRAY_BUFFER, corners);
    BufferFiller(GL_ARRAY_BUFFER, bytes).Add(data, bytes);
}

void VertexBuffer::SetIndexes(std::span<const std::uint32_t> data) {
    indexCount = data.size();
    // The index buffer is bound by way of the layout; without this the indexes would go to
    // whichever layout was bound last.
    glBindVertexArray(layout);
    BufferFiller(GL_ELEMENT_ARRAY_BUFFER, data.size_bytes()).Add(data.data(), data.size_bytes());
}

void VertexBuffer::Draw(std::size_t firstIndex, std::size_t count) const {
    std::optional<Benchmark::Part> part;
    if (Shader::TakeFirstDraw()) part.emplace("shaders");
    glBindVertexArray(layout);
    // GL counts the start in bytes: index 6 is at byte 24.
    glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(count), GL_UNSIGNED_INT,
                   AsOffset(firstIndex * sizeof(std::uint32_t)));
}

#include "engine/draw/BufferFiller.h"

#include <GLES3/gl3.h>
#include <algorithm>

namespace {

// For a larger piece the game would have to wait until a driver that works on a thread of its own has done
// all that came before.
constexpr std::size_t largestPiece = 4096;

}

BufferFiller::BufferFiller(std::uint32_t place, std::size_t bytes) : place(place) {
    glBufferData(place, static_cast<GLsizeiptr>(bytes), nullptr, GL_DYNAMIC_DRAW);
}

void BufferFiller::Add(const void* data, std::size_t bytes) {
    for (std::size_t done = 0; done < bytes;) {
        const std::size_t piece = std::min(largestPiece, bytes - done);
        glBufferSubData(place, static_cast<GLintptr>(filled), static_cast<GLsizeiptr>(piece),
                        static_cast<const char*>(data) + done);
        done += piece;
        filled += piece;
    }
}

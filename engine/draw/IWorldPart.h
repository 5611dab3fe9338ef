#pragma once
#include <cstdint>
#include <glm/mat4x4.hpp>

class SceneObject;

// Something in the world that draws itself, such as a text. It has its place among the shapes: by its order,
// as materials have one, and then by its distance. It is seen while it is added to WorldPainter.
struct IWorldPart {
    virtual ~IWorldPart() = default;
    virtual const SceneObject& Place() const = 0;
    virtual int Order() const = 0;
    // Another one whenever it looks different. Asked in each frame, before it is drawn.
    virtual std::uint64_t Version() = 0;
    virtual void Draw(const glm::mat4& toScreen) = 0;
};

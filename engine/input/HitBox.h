#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/Box.h"
#include "engine/scene/Component.h"

#include <optional>

// Lets fingers reach a 3D object: a tile can be touched where its box is. Switched off, they reach what lies
// behind it.
class HitBox : public Component {
public:
    glm::vec3 center{0}; // in the object's space
    glm::vec3 size{1};

    // The box around it, along the world's axes.
    Box WorldBounds() const;
    // Whether these boxes around the two overlap or touch.
    bool Overlaps(const HitBox& other) const { return WorldBounds().Overlaps(other.WorldBounds()); }

    // How far along the ray its surface is; nothing if the ray passes it by.
    std::optional<float> Meet(const Ray& ray) const;

    struct Hit {
        Ref<SceneObject> object; // empty where nothing was hit
        glm::vec3 position{0};   // in the world
    };
    // What lies under a point of the screen: of the camera that draws last, the nearest one that it sees.
    static Hit At(glm::vec2 screenPoint);

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;
};

#pragma once
#include "engine/draw/Color.h"
#include "engine/draw/Picture.h"
#include "engine/scene/Component.h"

#include <cstdint>
#include <glm/mat4x4.hpp>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <memory>
#include <vector>

class WorldPainter;

struct Ray {
    glm::vec3 from;
    glm::vec3 direction; // of length 1
};

// Sees a part of the world and draws it. Cameras draw in the order of their numbers, one over the other. An
// unturned camera looks along +z, with +x to the right and +y up; one that lies over the table has the angles
// 90 0 0, so that +z is up on the screen.
class Camera : public Component {
public:
    float fieldOfView = 60; // in degrees, from bottom to top
    float flatHeight = 0;   // if set: no perspective, this many units from bottom to top
    float aspect = 0;       // width to height; what it draws on decides if it is not set
    float nearest = 0.1f;
    float farthest = 100;
    float handDistance = 0; // if set: what is as near as this is in a hand, and shows its lower edge
    int order = 0;
    std::uint32_t layers = ~0u; // bit n: sees layer n
    bool clears = true;         // or leaves what was drawn before
    Color background{0, 0, 0, 1};
    Ref<Picture> target; // draws there instead of on the screen

    static Ref<Camera> Main();                       // the first active one that draws on the screen
    static const std::vector<Ref<Camera>>& Active(); // by their order

    // Draws now what it sees, also while it is switched off.
    void Draw();
    // The two steps of that: outdates the screen if it sees something new, and paints.
    void See();
    void Paint();

    // Screen points are in pixels from the lower left, with the distance from the camera as their depth.
    // Viewport points are the same from 0 to 1.
    glm::vec3 WorldToScreen(glm::vec3 point) const;
    glm::vec3 ScreenToWorld(glm::vec3 point) const;
    glm::vec3 WorldToViewport(glm::vec3 point) const;
    glm::vec3 ViewportToWorld(glm::vec3 point) const;
    Ray RayThrough(glm::vec2 screenPoint) const;

    glm::ivec2 PixelSize() const; // of what it draws on
    float Aspect() const;
    // What it sees at a distance, from the middle to the upper right.
    glm::vec2 HalfView(float distance) const;
    bool Sees(const SceneObject& object) const;

    // From the world into the camera's space: mirrored, since the world is left-handed.
    glm::mat4 View() const;
    glm::mat4 Projection() const;

    void Fields(FieldList& f) override;

protected:
    void Enabled() override;
    void Disabled() override;

private:
    std::shared_ptr<WorldPainter> painter; // made when it first draws
};

#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

class IDataService;
class SceneObject;

// What tiles cover of the table, seen from above, and whether two of them overlap.
class RectangleMathTools {
public:
    using Rectangle = std::array<glm::vec2, 4>; // corners in the world's x and z, one after the other

    explicit RectangleMathTools(IDataService& dataService);

    // A little more than the tile, so that neighbours keep a distance.
    Rectangle CornerVerticesWorldPositions(const SceneObject& tile) const;
    bool IsIntersecting2D(const SceneObject& a, const SceneObject& b) const;
    static bool IsIntersectingRectangle(const Rectangle& a, const Rectangle& b);

private:
    glm::vec3 boneSize;
};

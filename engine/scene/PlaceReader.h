#pragma once
#include "engine/scene/Place.h"

#include <array>
#include <glm/vec3.hpp>
#include <optional>
#include <string_view>

// Reads an object's place from its attributes in a template.
//
// In the world: position, angles, scale. In the interface also: size, width, height, pivot; left, right, top
// and bottom are distances from the parent's edges (both edges of a direction stretch it); anchors name what
// it keeps to ("stretch", "top-left", "stretch-top") or give it as four fractions; x and y lead from there to
// its pivot. It keeps to the parent's center if nothing is said. What a used template said holds as long as
// it is not overridden: an edge stays where it is when only the size is.
class PlaceReader {
public:
    struct World {
        glm::vec3 position;
        glm::vec3 angles;
        glm::vec3 scale;
    };

    PlaceReader(bool isInterface, const Place& place, const World& world)
        : isInterface(isInterface),
          place(place),
          world(world) {}

    // Whether the name is one of a place. HasError tells then whether the text was one.
    bool Read(std::string_view name, std::string_view text);
    bool HasError() const { return hasError; }

    bool IsInterface() const { return isInterface; }
    Place Result() const;
    const World& InWorld() const { return world; }

private:
    // What the attributes say of one direction.
    struct Axis {
        std::optional<float> low, high, size, offset, pivot;
        std::optional<std::pair<float, float>> anchors;
    };
    bool ReadWorld(std::string_view name, std::string_view text);
    bool ReadAnchors(std::string_view text);
    static void Apply(const Axis& axis, int index, Place& place);

    bool isInterface;
    bool hasError = false;
    std::array<Axis, 2> axes;
    Place place;
    World world;
};

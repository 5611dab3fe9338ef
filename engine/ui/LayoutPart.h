#pragma once
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

// What an object wants of the layout it lies in.
class LayoutPart : public Component {
public:
    glm::vec2 preferred{-1}; // its size there; -1: the one it has
    glm::vec2 stretch{0};    // its share of the room that is left
    bool isIgnored = false;  // stays where it is and takes no room

    void Fields(FieldList& f) override;
};

#pragma once
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

// Shows fixed pips on a tile, for pictures of the table.
class SampleTile : public Component {
public:
    glm::vec2 pips{0}; // of the top and the bottom half

    void Fields(FieldList& f) override;

protected:
    void Created() override;
};

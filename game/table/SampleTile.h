#pragma once
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

// Shows fixed pips on a tile, for pictures of the table.
class SampleTile : public Component {
public:
    // The numbers of the top and the bottom half.
    void Show(glm::vec2 newPips);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    glm::vec2 pips{0};
};

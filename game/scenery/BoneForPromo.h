#pragma once
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

// Shows fixed pips on a tile that nobody plays with: in pictures of the table, and as an ornament.
class BoneForPromo : public Component {
public:
    // The numbers of the top and the bottom half.
    void Show(glm::vec2 newBone);

    void Fields(FieldList& f) override { f("bone", bone); }

protected:
    void Created() override { Show(bone); }

private:
    glm::vec2 bone{0};
};

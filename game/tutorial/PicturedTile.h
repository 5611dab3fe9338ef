#pragma once
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

class Image;

// A tile in a picture that explains the game.
class PicturedTile : public Component {
public:
    glm::vec2 bone{0}; // its upper half and its lower one; of a lying tile the left and the right one

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    Ref<Image> first;
    Ref<Image> second;
};

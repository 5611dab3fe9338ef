#pragma once
#include "engine/scene/Component.h"

#include <glm/vec2.hpp>

class Image;

// A tile that is no more than a picture: where the game is explained, and where it is played for luck.
class PicturedTile : public Component {
public:
    glm::vec2 bone{0}; // its upper half and its lower one; of a lying tile the left and the right one

    void Show(glm::vec2 newBone);

    void Fields(FieldList& f) override;

protected:
    void Created() override { Show(bone); }

private:
    Ref<Image> first;
    Ref<Image> second;
};

#pragma once
#include "engine/scene/SceneObject.h"

class Text;

// How many of a player's matches ended in one way: the number, and a bar as high as its share of all.
class PlayerInfoStatisticElement : public Component {
public:
    void Init(int total, int current);

    void Fields(FieldList& f) override;

private:
    Ref<Text> countText;
    Ref<SceneObject> grafImage;
    float minHeight = 8;
    float maxHeight = 80;
    float maxHeightSquare = 80; // on squarer screens
};

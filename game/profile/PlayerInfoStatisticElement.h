#pragma once
#include "engine/scene/Component.h"

class Text;

// How many of a player's matches ended in one way: the number, and a bar as high as its share of all.
class PlayerInfoStatisticElement : public Component {
public:
    void Init(int total, int current);

    void Fields(FieldList& f) override;

private:
    Ref<Text> number;
    Ref<SceneObject> bar; // in its track
};

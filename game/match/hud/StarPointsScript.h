#pragma once
#include "engine/scene/Component.h"

class Particles;
class PlayerUI;
class Text;

// A star with the points that somebody has scored. It shows itself in the middle, flies to his panel and is
// gone.
class StarPointsScript : public Component {
public:
    Routine Play(int points, Ref<PlayerUI> player);

    void Fields(FieldList& f) override;

private:
    Ref<Text> pointsText;
    Ref<SceneObject> face;
    Ref<Particles> trail;
};

#pragma once
#include "engine/scene/SceneObject.h"

class Panel;
class Text;

// Keeps a table as busy as a match ever is, to measure how fast it is drawn: a tile flies, a player's time
// runs out, points are counted, the points of all rounds are shown, and much of the
// game waits for something.
class BusyTable : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Started() override;
    void Frame() override;

private:
    Routine Wait();

    Ref<SceneObject> tile;
    glm::vec3 tileFliesTo{0};
    Ref<Panel> time;
    Ref<Text> points;
    int counted = 999;
    Ref<SceneObject> round; // the example of all
};

#pragma once
#include "engine/scene/SceneObject.h"

class Grid;
class Text;

// Fits the player's tile skins and rings to the screen: on a square one they have room for two rows each.
class BonesContainerBehavior : public Component {
public:
    static bool IsSquareScreen();

    void Fields(FieldList& f) override;

protected:
    void Started() override;

private:
    float widescreenHeight = 0;
    float squareHeight = 0;
    Ref<SceneObject> bonesScrollTransform;
    Ref<Grid> bonesGrid;
    Ref<Grid> ringsGrid; // not everywhere, as the next one
    Ref<SceneObject> ringsScrollTransform;
    float paddingBottom = 0;
    float squareCellWidth = 0; // where the shorter rows would leave much of the strip empty
    float squareSpacingY = 0;
    float widescreenSpacingY = 0;
    int squareTopY = 0;
    int widescreenTopY = 0;
    Ref<Text> dominoSkin; // the titles
    Ref<Text> charm;
};

#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/DominoMatchType.h"

// The ribbon on a game that is new to the player: there until he has learned how it is played.
class RibbonHidder : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    Ref<SceneObject> image;
    DominoMatchType dominoMatchType = DominoMatchType::AllFive;
};

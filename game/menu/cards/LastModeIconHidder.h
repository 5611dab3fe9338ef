#pragma once
#include "engine/scene/SceneObject.h"
#include "game/data/DominoMatchType.h"

// The mark on the game that was played last.
class LastModeIconHidder : public Component {
public:
    void Fields(FieldList& f) override;

protected:
    void Enabled() override;

private:
    Ref<SceneObject> image;
    DominoMatchType dominoMatchType = DominoMatchType::AllFive;
};

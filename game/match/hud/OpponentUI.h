#pragma once
#include "game/match/hud/PlayerUI.h"

// The panel of another player, which also tells that he draws tiles.
class OpponentUI : public PlayerUI {
public:
    bool IsPlayer() const override { return false; }

    void ShowDrawBoneMessage();
    void HideDrawBoneMessage();

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> drawingBoneMessage;
};

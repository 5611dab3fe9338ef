#pragma once
#include "game/match/hud/PlayerUI.h"

// The panel of another player, which also tells that he draws tiles.
class OpponentUI : public PlayerUI {
public:
    bool IsPlayer() const override { return false; }

    void ShowDrawBoneMessage();
    void HideDrawBoneMessage();

    void ShowTheMessage(const ChatMessage& message, bool block = false, bool forever = false) override;
    void HideShadow() override;

    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> drawingBoneMessage;
    Ref<SceneObject> tapAnywhereMessageA; // below a message that halts the game
};

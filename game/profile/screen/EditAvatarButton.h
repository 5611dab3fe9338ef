#pragma once
#include "engine/scene/SceneObject.h"

class PlayerFullscreenWindowBehavior;
class PlayerName;
class PlayerScreenSubPageBehavior;

// The pencil at the player's portrait. It leads to the others that he could wear.
class EditAvatarButton : public Component {
public:
    void Press();

    void Show();
    void Hide();

    void Fields(FieldList& f) override;

private:
    void EndHide();

    Ref<PlayerName> playerName;
    Ref<PlayerFullscreenWindowBehavior> playerScreen;
    Ref<PlayerScreenSubPageBehavior> avatarsPage;
    bool interactable = true;
    Handle hiding;
};

#pragma once
#include "engine/scene/SceneObject.h"

// Knows between which parts of the match's interface the player's tiles have room.
class UIManager : public Component {
public:
    Ref<SceneObject> leftBotPanelRect;
    Ref<SceneObject> chatButton;

    void Fields(FieldList& f) override {
        f("leftBotPanelRect", leftBotPanelRect);
        f("chatButton", chatButton);
    }
};

#pragma once
#include "engine/scene/SceneObject.h"

class Canvas;
class ChatUIBehaviour;

// Where the match's interface leaves room: for the line of play beside the open chat, for the player's tiles
// between two of its parts, and for a banner advertisement.
class UIManager : public Component {
public:
    Ref<SceneObject> leftBotPanelRect;
    Ref<SceneObject> chatButton;

    // Keeps the interface before all that the player's eye may come to see of the table.
    void MoveToRightPosition();

    // How much of the screen the table has for itself, from its left edge: 1 is all of it.
    float PartBesideChat() const;

    // What is seen behind a banner at the top of the screen, in pixels.
    void ShowBannerBackground(float width, float height, float xPosition);
    void HideBannerBackground();

    void Fields(FieldList& f) override;

private:
    Ref<Canvas> canvas;
    Ref<SceneObject> bannerBackground;
    Ref<ChatUIBehaviour> chat;
    Ref<SceneObject> chatPlace;
};

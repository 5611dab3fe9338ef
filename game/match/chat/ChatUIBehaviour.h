#pragma once
#include "engine/scene/Component.h"

class Animator;
class ColorUIChatButton;
class IDataService;

// Opens and closes the panel with what the player can say. While it is open, the line of play moves out of
// its way.
class ChatUIBehaviour : public Component {
public:
    bool IsShown = false;

    void ButtonPressed();
    void AnimateChat() { Show(!IsShown); }
    void TriggerAnimation() { AnimateChat(); }
    void ShowChat() { Show(true); }
    void HideChat() { Show(false); }

    // Whether there is anything to say in this match.
    bool IsAvailable() const;
    void EnableChatConstantly();
    void DisableChatConstantly();

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Frame() override;
    void Disabled() override;

private:
    void Show(bool isNow);
    void MakeRoom() const;

    Ref<Animator> animator;   // the panel's
    Ref<Animator> blackCover; // the table's, below all plates
    Ref<ColorUIChatButton> chatButton;
    Ref<SceneObject> place; // the panel lies there
    Ref<IDataService> dataService;
    bool isBoneyardOnTable = false;
};

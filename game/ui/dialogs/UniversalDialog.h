#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Event.h"
#include "game/ui/dialogs/DialogBehavior.h"
#include "game/ui/dialogs/DialogTexts.h"

class Image;
class Text;
class UIShareButton;

// A message with one button, which closes it. The back key does that too, but without the button's action: it
// gives an answer only where somebody waits for it, or no screen is left to go back to. Most dialogs are one,
// and show something more.
class UniversalDialog : public DialogBehavior {
public:
    Callback<> OnButtonPress;
    Event<> OnDialogHide; // it has gone

    // A button without a label says "Close".
    void Initialize(const DialogTexts& texts);
    void SetPicture(std::string_view name);

    void HideDialog() override;
    virtual void Close(); // without the button's action
    void TakeBackKey() override;

    void Fields(FieldList& f) override;

protected:
    virtual void Answer() { HideDialog(); } // as the last of its buttons
    void ActivateOnDialogHide() override { OnDialogHide.Raise(); }

    static void ShowText(const Ref<Text>& view, const std::string& text);

    Ref<Text> header;
    Ref<Text> mainText;

private:
    Ref<SceneObject> rule; // below the header
    Ref<Image> picture;    // above the message
    Ref<Text> secondMessage;
    Ref<SceneObject> closeButton;
    Ref<UIShareButton> share;
    Ref<SceneObject> bttnCross;
};

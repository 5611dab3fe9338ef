#pragma once
#include "game/ui/dialogs/UniversalDialog.h"

// A question with two answers. The first press counts. If somebody waits for it, it is asked again once a
// more important dialog has gone.
class UniversalYesNoDialog : public UniversalDialog {
public:
    // What the player is expected to press.
    enum class Focus : std::uint8_t { Yes, Both, No };

    // Buttons without labels say "Yes" and "No".
    void Initialize(const DialogTexts& texts);
    // With the focus on no, yes means to leave something, and looks dangerous.
    void SetFocus(Focus focus);
    // The question goes, also unseen, once nobody is left who wants to know.
    void SetAnswers(const Callback<>& yes, const Callback<>& no);

    void YesPressed();
    void NoPressed();

    void GiveWay() override;
    bool IsWanted() const override { return !hasAsker || OnYesPressed || OnNoPressed; }

    void Fields(FieldList& f) override;

protected:
    void Answer() override { NoPressed(); }

private:
    Callback<> OnYesPressed;
    Callback<> OnNoPressed;
    Ref<SceneObject> yesButton;
    Ref<SceneObject> noButton;
    bool hasAsker = false;
};

/*
 * Adds two answers to the one-button dialog, as callbacks that the dialog's user sets and a press
 * clears.
 */
#pragma once
#include "game/ui/UniversalDialog.h"

// A question with two answers. The first press counts.
class UniversalYesNoDialog : public UniversalDialog {
public:
    Callback<> OnYesPressed;
    Callback<> OnNoPressed;

    void Initialize(const std::string& headerText, const std::string& text, const std::string& yesButtonText,
                    const std::string& noButtonText);
    void YesPressed();
    void NoPressed();

    // Adds the buttons and their actions to the base's fields.
    void Fields(FieldList& f) override;

private:
    Ref<SceneObject> yesButton;
    Ref<SceneObject> noButton;
};

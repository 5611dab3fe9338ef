/*
 * Asks a question and runs the callback of the button pressed. Either press clears both callbacks,
 * so later presses find them empty. Closing goes through the base class, and its back key runs
 * neither answer.
 */
#include "game/ui/UniversalYesNoDialog.h"

#include "engine/ui/Text.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

void UniversalYesNoDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("yesButton", yesButton);
    f("noButton", noButton);
    f.Action("YesPressed", &UniversalYesNoDialog::YesPressed);
    f.Action("NoPressed", &UniversalYesNoDialog::NoPressed);
}

void UniversalYesNoDialog::Initialize(const std::string& headerText, const std::string& text,
                                      const std::string& yesButtonText, const std::string& noButtonText) {
    header->text = headerText;
    mainText->text = text;
    const bool isUsual = yesButtonText.empty() && LocalizationService::I;
    yesButton->GetDown<Text>(true)->text =
        isUsual ? LocalizationService::I->GetString("menu_dialog_yes", true) : yesButtonText;
    noButton->GetDown<Text>(true)->text =
        isUsual ? LocalizationService::I->GetString("menu_dialog_no", true) : noButtonText;
}

void UniversalYesNoDialog::YesPressed() {
    // Taken out first and run last: the dialog is closed by then, so the answer may open another
    // one.
    const Callback<> yes = std::exchange(OnYesPressed, {});
    OnNoPressed = {};
    HideDialog();
    yes();
}

void UniversalYesNoDialog::NoPressed() {
    OnYesPressed = {};
    // Here the answer runs while the dialog still shows.
    std::exchange(OnNoPressed, {})();
    HideDialog();
}

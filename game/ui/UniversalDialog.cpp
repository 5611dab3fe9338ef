/*
 * Shows a message with one button and runs the button's callback once on closing. Initialize fills
 * the texts, and HideDialog is the way out for both the button and the back key, which drops the
 * callback first.
 */
#include "game/ui/UniversalDialog.h"

#include "engine/input/Keys.h"
#include "engine/ui/Text.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

namespace {

void ShowText(const Ref<Text>& view, const std::string& text) {
    // A template may leave a text out.
    if (!view) return;
    view->Object().SetActive(!text.empty());
    view->text = text;
}

}

void UniversalDialog::Fields(FieldList& f) {
    DialogBehavior::Fields(f);
    f("header", header);
    f("mainText", mainText);
    f("buttonLabel", buttonLabel);
    f.Action("HideDialog", &UniversalDialog::HideDialog);
}

void UniversalDialog::Initialize(const std::string& headerText, const std::string& text,
                                 const std::string& buttonText) {
    ShowText(header, headerText);
    ShowText(mainText, text);
    const bool isUsual = buttonText.empty() && LocalizationService::I;
    ShowText(buttonLabel, isUsual ? LocalizationService::I->GetString("menu_dialog_close") : buttonText);
}

void UniversalDialog::HideDialog() {
    // Emptied before it runs, so a second call finds nothing to do. An empty callback must be
    // callable, as the back key leaves it so.
    std::exchange(OnButtonPress, {})();
    if (DialogManager::Instance) DialogManager::Instance->DisableHighPriorityDialog();
    DialogBehavior::HideDialog();
}

// The back key closes without the button's action.
void UniversalDialog::Frame() {
    // A hidden dialog must not react to the key.
    if (!IsShown() || !Keys::IsBackPressed()) return;
    OnButtonPress = {};
    HideDialog();
}

/*
 * Adds two answers to the base dialog. SetAnswers stores the callbacks, and the first press
 * empties both before anything else runs, so at most one of them is called. Either press also goes
 * through HideDialog, and with it the base's OnButtonPress.
 */
#include "game/ui/dialogs/UniversalYesNoDialog.h"

#include "engine/scene/Errors.h"
#include "engine/ui/ButtonFace.h"
#include "engine/ui/Text.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

namespace {

Text& LabelOf(SceneObject& button) {
    return *button.GetDown<Text>(true);
}

void SetStyle(SceneObject& button, std::string_view style) {
    button.GetDown<ButtonFace>(true)->SetStyle(style);
}

}

void UniversalYesNoDialog::Fields(FieldList& f) {
    UniversalDialog::Fields(f);
    f("yesButton", yesButton);
    f("noButton", noButton);
    f.Action("YesPressed", &UniversalYesNoDialog::YesPressed);
    f.Action("NoPressed", &UniversalYesNoDialog::NoPressed);
}

void UniversalYesNoDialog::Initialize(const DialogTexts& texts) {
    UniversalDialog::Initialize(texts);
    const LocalizationService& service = *LocalizationService::I;
    // The yes text decides for both buttons: if it is empty, texts.no is ignored.
    const bool isUsual = texts.yes.empty();
    LabelOf(*yesButton).text = isUsual ? service.GetString("menu_dialog_yes", true) : texts.yes;
    LabelOf(*noButton).text = isUsual ? service.GetString("menu_dialog_no", true) : texts.no;
}

void UniversalYesNoDialog::SetFocus(Focus focus) {
    if (focus == Focus::Yes) return;
    SetStyle(*noButton, "mainButton");
    if (focus == Focus::Both) return;
    SetStyle(*yesButton, "dangerButton");
    LabelOf(*yesButton).color = Color::Named("ivoryLight");
    noButton->SetLast();
}

void UniversalYesNoDialog::SetAnswers(const Callback<>& yes, const Callback<>& no) {
    OnYesPressed = yes;
    OnNoPressed = no;
    // Lets IsWanted tell a question that never had callbacks, which stays wanted, from one whose
    // callbacks are both gone.
    hasAsker = yes || no;
}

void UniversalYesNoDialog::YesPressed() {
    if (!IsOpen()) return;
    const Callback<> yes = std::exchange(OnYesPressed, {});
    OnNoPressed = {};
    // Yes closes first and acts afterwards; NoPressed does it the other way round.
    HideDialog();
    Errors::Guard(*this, yes);
}

void UniversalYesNoDialog::NoPressed() {
    if (!IsOpen()) return;
    const Callback<> no = std::exchange(OnNoPressed, {});
    OnYesPressed = {};
    Errors::Guard(*this, no);
    HideDialog();
}

void UniversalYesNoDialog::GiveWay() {
    // Where nobody waits, the dialog closes without either answer. Otherwise it keeps its
    // callbacks and waits.
    if (!isAwaited) return HideDialog();
    if (DialogManager::Instance) DialogManager::Instance->DisableHighPriorityDialog();
    Wait();
}

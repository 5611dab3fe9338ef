/*
 * Fills a message dialog from its texts and closes it with or without the button's action.
 * HideDialog runs OnButtonPress and then calls Close, while Close alone skips the action;
 * TakeBackKey chooses between Answer and Close. Views are optional here, and a text that is empty
 * hides its view.
 */
#include "game/ui/dialogs/UniversalDialog.h"

#include "engine/scene/Errors.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/social/sharing/UIShareButton.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <utility>

void UniversalDialog::Fields(FieldList& f) {
    DialogBehavior::Fields(f);
    f("header", header);
    f("mainText", mainText);
    f("rule", rule);
    f("picture", picture);
    f("secondMessage", secondMessage);
    f("closeButton", closeButton);
    f("share", share);
    f("bttnCross", bttnCross);
    f.Action("HideDialog", &UniversalDialog::HideDialog);
    f.Action("Close", &UniversalDialog::Close);
}

void UniversalDialog::ShowText(const Ref<Text>& view, const std::string& text) {
    if (!view) return;
    view->Object().SetActive(!text.empty());
    view->text = text;
}

void UniversalDialog::Initialize(const DialogTexts& texts) {
    ShowText(header, texts.header);
    if (rule) rule->SetActive(!texts.header.empty());
    ShowText(mainText, texts.message);
    ShowText(secondMessage, texts.secondMessage);
    if (closeButton)
        closeButton->GetDown<Text>(true)->text =
            texts.yes.empty() ? LocalizationService::I->GetString("menu_dialog_close") : texts.yes;
    if (bttnCross) bttnCross->SetActive(texts.hasCross);
    if (share) {
        share->Object().SetActive(texts.share != ShareEvent::None);
        share->shareEvent = texts.share;
    }
}

void UniversalDialog::SetPicture(std::string_view name) {
    if (!picture || name.empty()) return;
    picture->picture = Picture::Load(name);
    picture->Object().Parent()->SetActive(true);
}

// The action is taken out before it runs, so it can't run twice. If it closes the dialog itself,
// the Close below finds it no longer open and returns.
void UniversalDialog::HideDialog() {
    if (!IsOpen()) return;
    const Callback<> press = std::exchange(OnButtonPress, {});
    Errors::Guard(*this, press);
    Close();
}

void UniversalDialog::Close() {
    if (!IsOpen()) return;
    if (!IsWaiting() && DialogManager::Instance) DialogManager::Instance->DisableHighPriorityDialog();
    // Named with its class: the virtual HideDialog would lead back to Close without end.
    DialogBehavior::HideDialog();
}

void UniversalDialog::TakeBackKey() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    isAwaited || (dialogs && dialogs->IsAllThatIsLeft()) ? Answer() : Close();
}

/*
 * Shows that something is loading, with a turning domino or a plate in its place. Initialize sets
 * the look, and HideDialog starts the way out and tells the manager. The dim back is let go later,
 * when the base class calls ActivateOnDialogHide after its delay.
 */
#include "game/ui/dialogs/LoadingBehavior.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

namespace {

constexpr float degreesPerSecond = 180;
constexpr float halfBlack = 0.15f; // over the back of all dialogs, which is dark already

}

void LoadingBehavior::Fields(FieldList& f) {
    DialogBehavior::Fields(f);
    f("back", back);
    f("domino", domino);
    f("autoDrawPlate", autoDrawPlate);
    f("loadingText", loadingText);
}

void LoadingBehavior::Initialize(const LoadingLook& look) {
    back->color = back->color.WithAlpha(look.fullBlackCover ? 1 : halfBlack);
    loadingText->Object().SetActive(look.showText || !look.message.empty());
    // A message of its own goes before the usual text. Without a localization service the message
    // is taken even if it has no words.
    const bool isUsual = look.message.empty() && LocalizationService::I;
    loadingText->text = isUsual ? LocalizationService::I->GetString("loading_start_screen") : look.message;
    domino->SetActive(!look.showAutoDraw);
    autoDrawPlate->SetActive(look.showAutoDraw);
}

// While it goes it still counts as loading, so that the dim back goes after it.
void LoadingBehavior::HideDialog() {
    if (!IsShown()) return;
    DialogBehavior::HideDialog();
    if (DialogManager::Instance) DialogManager::Instance->DisableLoading();
}

void LoadingBehavior::ActivateOnDialogHide() {
    if (DialogManager::Instance) DialogManager::Instance->HideBack();
}

void LoadingBehavior::Frame() {
    // At 180 degrees per second a frame of 0.02 seconds turns it by 3.6 degrees, and a full turn
    // takes 2 seconds.
    domino->SetAngles({0, 0, domino->Angles().z - degreesPerSecond * Clock::Delta()});
}

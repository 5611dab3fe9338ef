/*
 * Runs a wheel that is already turning when the window opens and that the player stops himself.
 * OnCreate fills in the texts and starts Proceed, which waits for the wheel's result and hands it
 * to the view model. The stop button only tells the wheel to stop; the result comes back through
 * gameResult.
 */
#include "game/minigames/side/FreeChipsRouletteView.h"

#include "engine/scene/Tween.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/minigames/side/FreeChipsRouletteViewModel.h"
#include "game/minigames/side/RouletteFreeChips.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr float shakeStrength = 0.1f;
constexpr float shakeSeconds = 3;
constexpr float shortestGame = 1; // seconds
constexpr float hiddenButtonHeight = -370;
constexpr float hideSeconds = 1;

}

void FreeChipsRouletteView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtFreeChips", txtFreeChips);
    f("txtStopThePointer", txtStopThePointer);
    f("txtStop", txtStop);
    f("bttnStop", bttnStop);
    f("bttnClose", bttnClose);
    f("roulette", roulette);
    f.Action("OnBttnStopHandler", &FreeChipsRouletteView::OnBttnStopHandler);
    f.Action("OnBttnCloseHandler", &FreeChipsRouletteView::OnBttnCloseHandler);
}

void FreeChipsRouletteView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<FreeChipsRouletteViewModel>("viewModel");
    txtFreeChips->text = viewModel->TxtFreeChips();
    txtStopThePointer->text = viewModel->TxtStopThePointer();
    txtStop->text = viewModel->TxtStop();
    Tween::ShakeScale(bttnStop->Object(), shakeStrength, shakeSeconds);
    SoundManager::PlayOneShot(SoundEffectType::NotificationDialog);
    Start(Proceed(viewModel));
}

// The view model is taken by value, so the routine holds a Ref to it until the result is there.
Routine FreeChipsRouletteView::Proceed(Ref<FreeChipsRouletteViewModel> viewModel) {
    roulette->InitializeRoulette(viewModel->Config().items);
    roulette->StartGame(gameResult);
    // A stop within the first second is not lost: gameResult keeps the segment, and it is passed
    // on once the second is over.
    co_await Seconds(shortestGame);
    SoundManager::PlayOneShot(SoundEffectType::SpinwheelEndRot);
    viewModel->OnRouletteResult(co_await gameResult);
}

void FreeChipsRouletteView::OnBttnStopHandler() {
    // Disabled first, as the button stays visible for a second while it slides away and could be
    // pressed again.
    bttnStop->SetInteractable(false);
    bttnClose->Object().SetActive(false);
    Tween::MoveY(bttnStop->Object(), hiddenButtonHeight, hideSeconds);
    roulette->StopGame();
}

/*
 * Ties the two buttons of the notice to the commands of the view model that arrives in the bundle.
 * Closing runs the callback at once, the other button opens the VIP offer first.
 */
#include "game/ads/AfterSecondInterstitialView.h"

#include "engine/ui/Bind.h"
#include "game/ui/windows/WindowService.h"

void AfterSecondInterstitialModel::StartTrial() const {
    // The same callback is passed twice, so the game goes on either way.
    windowService->ShowVipStatusUpsell(onPress, onPress);
}

void AfterSecondInterstitialView::Fields(FieldList& f) {
    Window::Fields(f);
    f("bttnClose", bttnClose);
    f("bttnStartFreeTrial", bttnStartFreeTrial);
}

void AfterSecondInterstitialView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<AfterSecondInterstitialViewModel>("viewModel");
    Bind(viewModel->closeCommand, bttnClose);
    Bind(viewModel->startTrialCommand, bttnStartFreeTrial);
}

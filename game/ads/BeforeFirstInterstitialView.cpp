/*
 * Binds both buttons of the notice to the one command of the view model in the bundle, so closing
 * and confirming do the same.
 */
#include "game/ads/BeforeFirstInterstitialView.h"

#include "engine/ui/Bind.h"

void BeforeFirstInterstitialView::Fields(FieldList& f) {
    Window::Fields(f);
    f("bttnClose", bttnClose);
    f("bttnOk", bttnOk);
}

void BeforeFirstInterstitialView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<BeforeFirstInterstitialViewModel>("viewModel");
    Bind(viewModel->pressCommand, bttnClose);
    Bind(viewModel->pressCommand, bttnOk);
}

/*
 * Connects the widgets of the update window, which Fields lists by name, with the texts and the
 * command of a ForceUpdateViewModel.
 */
#include "game/core/states/ForceUpdateView.h"

#include "engine/ui/Bind.h"
#include "engine/ui/Text.h"
#include "game/core/states/ForceUpdateViewModel.h"

void ForceUpdateView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtHeader", txtHeader);
    f("txtMessage", txtMessage);
    f("txtBttn", txtBttn);
    f("bttnGoToMarket", bttnGoToMarket);
}

void ForceUpdateView::OnCreate(const Bundle& bundle) {
    // Whoever opens the window must put the view model into the bundle under this key.
    const Ref<ForceUpdateViewModel> viewModel = bundle.Get<ForceUpdateViewModel>("viewModel");
    Bind(viewModel->Header, txtHeader, &Text::text);
    Bind(viewModel->Message, txtMessage, &Text::text);
    Bind(viewModel->BttnText, txtBttn, &Text::text);
    Bind(viewModel->ForceUpdateCommand, bttnGoToMarket);
}

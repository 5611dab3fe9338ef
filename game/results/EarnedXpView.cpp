/*
 * Binds the message of its view model to a text when the window is created, and dismisses the
 * window one second after it has started.
 */
#include "game/results/EarnedXpView.h"

#include "engine/ui/Bind.h"
#include "engine/ui/Text.h"

namespace {

constexpr float secondsToRead = 1;

}

void EarnedXpView::Fields(FieldList& f) {
    Window::Fields(f);
    f("txtXpMessage", txtXpMessage);
}

void EarnedXpView::OnCreate(const Bundle& bundle) {
    Bind(bundle.Get<EarnedXpViewModel>("viewModel")->TxtXpMessage, txtXpMessage, &Text::text);
}

void EarnedXpView::Started() {
    CallLater(secondsToRead, &EarnedXpView::DismissNow);
}

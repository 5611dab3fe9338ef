/*
 * Joins the comment line and the button to what a derived window gives to Bind, and lifts the
 * canvas of all windows to the front meanwhile. A click sends through the command, and also starts
 * the routine that puts the canvas back and closes the window after a second.
 */
#include "game/diagnostics/logs/SendLogsView.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Bind.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/TextField.h"
#include "game/ui/GlobalWindowManager.h"

#include <utility>

namespace {

constexpr int orderInFront = 10000;
constexpr float secondsUntilItGoes = 1;

}

void SendLogsView::Fields(FieldList& f) {
    Window::Fields(f);
    f("inputField", inputField);
    f("bttnSend", bttnSend);
}

// To be called once for a window: a second call would save 10000 as the order to return to.
void SendLogsView::Bind(Observable<std::string>& comment, Command& send) {
    RaiseCanvas();
    BindBothWays(comment, inputField);
    ::Bind(send, bttnSend);
    bttnSend->OnClick.Add(this, &SendLogsView::OnSendToChatServiceHandler);
}

void SendLogsView::RaiseCanvas() {
    const Ref<GlobalWindowManager> windows = Scenes::Find<GlobalWindowManager>();
    if (!windows) return;
    globalCanvas = windows->Object().Get<Canvas>();
    if (globalCanvas) cachedSortingOrder = std::exchange(globalCanvas->order, orderInFront);
}

void SendLogsView::OnSendToChatServiceHandler() {
    Start(waitAndDismissWindow());
}

Routine SendLogsView::waitAndDismissWindow() {
    // The window stays for another second, in which a second click must not send the log again.
    bttnSend->isInteractable = false;
    if (globalCanvas) globalCanvas->order = cachedSortingOrder;
    co_await Seconds(secondsUntilItGoes);
    Dismiss();
}

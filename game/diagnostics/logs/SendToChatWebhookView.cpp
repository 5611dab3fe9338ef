/*
 * Binds the window to a view-model that its opener has made. Sending goes through SendLogs, and so
 * to both services.
 */
#include "game/diagnostics/logs/SendToChatWebhookView.h"

#include "game/diagnostics/logs/SendLogs.h"

void SendToChatWebhookModel::Send() const {
    SendLogs(logsHandler, Comment);
}

void SendToChatWebhookView::OnCreate(const Bundle& bundle) {
    const auto viewModel = bundle.Get<SendToChatWebhookViewModel>("viewModel");
    Bind(viewModel->Comment(), viewModel->SendCommand);
}

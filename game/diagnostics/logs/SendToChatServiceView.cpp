/*
 * Makes the model and view-model over the handler from the bundle, and binds the window to them.
 * Sending reads the comment at that moment.
 */
#include "game/diagnostics/logs/SendToChatServiceView.h"

#include "game/diagnostics/logs/SendLogs.h"

void SendToChatServiceModel::SendToChatService() const {
    SendLogs(logsHandler, LogsComment);
}

void SendToChatServiceView::OnCreate(const Bundle& bundle) {
    viewModel = Make<SendToChatServiceViewModel>(
        Make<SendToChatServiceModel>(bundle.Get<Ref<ILogsHandler>>("logsHandler")));
    Bind(viewModel->Comment(), viewModel->SendToChatService);
}

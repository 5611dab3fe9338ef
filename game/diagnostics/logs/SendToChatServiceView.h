/*
 * A window with its model and view-model for sending a log with a comment. The view binds to the
 * model's comment through the view-model, whose command leads back to the model and on to
 * SendLogs.
 */
#pragma once
#include "game/diagnostics/logs/SendLogsView.h"

#include <utility>

class ILogsHandler;

class SendToChatServiceModel : public Host {
public:
    explicit SendToChatServiceModel(Ref<ILogsHandler> logsHandler) : logsHandler(logsHandler) {}

    Observable<std::string> LogsComment;

    void SendToChatService() const;

private:
    Ref<ILogsHandler> logsHandler;
};

class SendToChatServiceViewModel : public Host {
public:
    explicit SendToChatServiceViewModel(Own<SendToChatServiceModel> newModel) : model(std::move(newModel)) {}

    // A reference, so that what is typed arrives in the model itself.
    Observable<std::string>& Comment() { return model->LogsComment; }
    Command SendToChatService{[this] { model->SendToChatService(); }};

private:
    Own<SendToChatServiceModel> model;
};

// For whoever has a log's handler and no view-model: it makes its own over "logsHandler".
class SendToChatServiceView : public SendLogsView {
protected:
    void OnCreate(const Bundle& bundle) override;

private:
    // Kept here because the comment and the command that the window is bound to live in it.
    Own<SendToChatServiceViewModel> viewModel;
};

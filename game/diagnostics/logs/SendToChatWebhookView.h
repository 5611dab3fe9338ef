/*
 * The same chain of view, view-model and model as in SendToChatServiceView, except that the view
 * is given its view-model in the bundle and has no member to keep it.
 */
#pragma once
#include "game/diagnostics/logs/SendLogsView.h"

#include <utility>

class ILogsHandler;

class SendToChatWebhookModel : public Host {
public:
    explicit SendToChatWebhookModel(Ref<ILogsHandler> logsHandler) : logsHandler(logsHandler) {}

    Observable<std::string> Comment;

    void Send() const;

private:
    Ref<ILogsHandler> logsHandler;
};

class SendToChatWebhookViewModel : public Host {
public:
    explicit SendToChatWebhookViewModel(Own<SendToChatWebhookModel> newModel) : model(std::move(newModel)) {}

    Observable<std::string>& Comment() { return model->Comment; }
    // The command holds this object's address and looks at the model only when it runs.
    Command SendCommand{[this] { model->Send(); }};

private:
    Own<SendToChatWebhookModel> model;
};

// Opened by the developers' panel.
class SendToChatWebhookView : public SendLogsView {
protected:
    void OnCreate(const Bundle& bundle) override;
};

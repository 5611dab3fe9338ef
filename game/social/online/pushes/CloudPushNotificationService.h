/*
 * Passes what the phone's push messages bring on to whoever listens to the receiver. FinalizeInit
 * hooks the service to the token and the messages, and both handlers hand over to an Invoke of the
 * receiver, which raises the matching event.
 */
#pragma once
#include "engine/scene/AsyncResult.h"
#include "game/services/CloudService.h"
#include "game/social/online/pushes/IPushNotificationService.h"

struct PushMessage;

class CloudPushNotificationReceiver : public IPushNotificationReceiver {
public:
    const std::string& GetUserToken() const override { return token; }
    void Invoke(const std::string& userToken) override {
        // Stored before the event, so that a listener who calls GetUserToken already gets the new
        // one.
        token = userToken;
        OnUserTokenReceived.Raise(token);
    }
    // Unlike the token, a message is not stored here.
    void Invoke(const INotification& notification) override { OnNotificationReceived.Raise(notification); }

private:
    std::string token;
};

// The messages that the team sends to all phones, or to this one.
class CloudPushNotificationService : public CloudService, public IPushNotificationService {
public:
    IPushNotificationReceiver& Receiver() override { return receiver; }

protected:
    void FinalizeInit(bool successful) override;

private:
    void OnTokenReceivedHandler(const AsyncResult<std::string>& token) { receiver.Invoke(token.Value()); }
    void OnMessageReceivedHandler(const PushMessage& message);

    CloudPushNotificationReceiver receiver;
};

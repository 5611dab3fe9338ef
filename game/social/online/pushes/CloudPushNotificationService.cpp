#include "game/social/online/pushes/CloudPushNotificationService.h"

#include "engine/services/IPushMessages.h"
#include "game/services/Services.h"
#include "game/social/online/pushes/Notification.h"

namespace {

constexpr const char* allTopic = "all";

}

// Until it is released, which ends all that it listens to. Every phone stays with the topic.
void CloudPushNotificationService::FinalizeInit(bool successful) {
    const Ref<IPushMessages> messages = Services::Get<IPushMessages>();
    if (!successful || !messages) return;
    messages->Subscribe(allTopic);
    messages->Token().OnEnd().Add(this, &CloudPushNotificationService::OnTokenReceivedHandler);
    messages->OnMessage.AddForNow(this, &CloudPushNotificationService::OnMessageReceivedHandler);
}

void CloudPushNotificationService::OnMessageReceivedHandler(const PushMessage& message) {
    receiver.Invoke(Notification(message.title, message.body, message.data));
}

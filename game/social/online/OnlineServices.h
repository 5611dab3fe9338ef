#pragma once
#include "engine/scene/Component.h"
#include "game/data/ShareEvent.h"
#include "game/data/config/CloudRemoteConfigService.h"
#include "game/data/config/ScriptableConfig.h"
#include "game/services/CloudCrashReportService.h"
#include "game/social/online/OnlineEvents.h"
#include "game/social/online/links/CloudDynamicLinkService.h"
#include "game/social/online/links/DeepLinkRouter.h"
#include "game/social/online/processors/ScriptableProcessor.h"
#include "game/social/online/pushes/CloudPushNotificationService.h"
#include "game/social/online/pushes/NotificationHandler.h"

#include <cstdint>
#include <string>
#include <vector>

enum class RemoteConfigStatus : std::uint8_t { None, Local, Remote };

// Starts the outside services, and brings what they tell to those whom it concerns: the team's values to the
// configuration, links and push messages to the processors of assets/config/processors.
class OnlineServices : public Component {
public:
    static inline Ref<OnlineServices> Instance;

    RemoteConfigStatus ConfigStatus = RemoteConfigStatus::None; // whose values were applied last
    Ref<EventBase> OnRemoteConfigScriptableEvent;               // raised whenever some were
    Ref<StringEvent> onUserTokenReceived;                       // tells how messages reach this phone

    const Own<CloudCrashReportService> CrashReporter = Make<CloudCrashReportService>();
    const Own<CloudDynamicLinkService> DynamicLinks = Make<CloudDynamicLinkService>();
    const Own<CloudPushNotificationService> PushNotifications = Make<CloudPushNotificationService>();
    Own<CloudRemoteConfigService> RemoteConfig; // from the first frame on

    // Where friends of the player get to when he has told them of this.
    std::string GetShareLink(ShareEvent event) const;
    // Applies what the team has set once more.
    void UpdateConfig() { OnRemoteConfigFetchedHandler(RemoteConfig->Config()); }

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;
    void Disabled() override;

private:
    void InitCallbackReceivers();
    void OnRemoteConfigFetchedHandler(const IConfig& config) { Apply(config, RemoteConfigStatus::Remote); }
    void Apply(const IConfig& config, RemoteConfigStatus status);
    void OnNotificationReceivedHandler(const INotification& notification);
    void OnDeepLinkReceivedHandler(const Uri& link);
    void OnUserTokenReceivedHandler(const std::string& token);

    Ref<ScriptableConfig> remoteConfig; // the values that came with the game
    std::vector<Ref<ScriptableProcessor>> processors;
    bool allowMultipleProcessorsPerEvent = false;
    std::string shareAddress;

    const Own<DeepLinkRouter> router = Make<DeepLinkRouter>();
    const Own<NotificationHandler> handler = Make<NotificationHandler>();
};

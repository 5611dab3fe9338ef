/*
 * Connects the outside services to the game. Created makes the config service and subscribes the
 * handlers, Started then initialises the services, so that nothing they report at once is missed,
 * and Disabled releases them. Configs go through Apply into the data service, links and
 * notifications pass a length check on their way to the router or the handler, and the user token
 * goes out through a scene event.
 */
#include "game/social/online/OnlineServices.h"

#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/services/CloudServicesInitializer.h"
#include "game/services/Services.h"

#include <algorithm>
#include <array>

namespace {

constexpr std::size_t mostBytes = 4096; // no longer link or message is looked at

// Counts bytes, not letters: title "Hi", body "Go" and data {"a": "bc"} give 2 + 2 + 3 = 7.
std::size_t SizeOf(const INotification& notification) {
    std::size_t size = notification.Title().size() + notification.Body().size();
    for (const auto& [key, value] : notification.Data()) size += key.size() + value.size();
    return size;
}

// False, with a line in the log, if it is dropped.
bool IsShortEnough(std::size_t size, std::string_view what) {
    // The limit itself still passes: 4096 bytes are taken, 4097 are logged and refused.
    if (size > mostBytes) Log::Warning("[OnlineServices] - {} of {} bytes is too long", what, size);
    return size <= mostBytes;
}

// Those that have a page.
constexpr std::array sharedEvents = {
    ShareEvent::Invite,         ShareEvent::LeveledUp,
    ShareEvent::WinOnSpinwheel, ShareEvent::WinOnPremiumSpinwheel,
    ShareEvent::WinOnScratcher, ShareEvent::WinOnHiLo,
    ShareEvent::WinOnlineGame,  ShareEvent::UnlockedRingZozudo1,
    ShareEvent::WinGame,        ShareEvent::BeatRobot,
    ShareEvent::LoseGame,
};

}

void OnlineServices::Created() {
    Instance = this;
    CloudServicesInitializer::Initialize();
    InitCallbackReceivers();
    // Made here and not beside the other services because it needs remoteConfig. Started and
    // UpdateConfig dereference it, so they must come later.
    RemoteConfig = Make<CloudRemoteConfigService>(*remoteConfig);
    RemoteConfig->OnConfigFetched.AddForNow(this, &OnlineServices::OnRemoteConfigFetchedHandler);
    IPushNotificationReceiver& messages = PushNotifications->Receiver();
    messages.OnUserTokenReceived.AddForNow(this, &OnlineServices::OnUserTokenReceivedHandler);
    messages.OnNotificationReceived.AddForNow(this, &OnlineServices::OnNotificationReceivedHandler);
    DynamicLinks->Receiver().OnLinkReceived.AddForNow(this, &OnlineServices::OnDeepLinkReceivedHandler);
}

void OnlineServices::InitCallbackReceivers() {
    router->SetMultiProcessingEnabled(allowMultipleProcessorsPerEvent);
    handler->SetMultiProcessingEnabled(allowMultipleProcessorsPerEvent);
    for (const Ref<ScriptableProcessor>& processor : processors) {
        router->Register(*processor);
        handler->Register(*processor);
        // For a MessageProcessor this starts offering the notes that an earlier run of the game
        // has left in the prefs.
        processor->Resume();
    }
}

void OnlineServices::Started() {
    // Skipped if a remote config has already been applied, as the local values would overwrite it.
    if (ConfigStatus == RemoteConfigStatus::None) Apply(*remoteConfig, RemoteConfigStatus::Local);
    CrashReporter->Initialize();
    DynamicLinks->Initialize();
    RemoteConfig->Initialize();
    PushNotifications->Initialize();
}

void OnlineServices::Disabled() {
    CrashReporter->Release();
    DynamicLinks->Release();
    RemoteConfig->Release();
    PushNotifications->Release();
    // Comes last, the reverse of Created, so that the services are released before what they were
    // started on.
    CloudServicesInitializer::Release();
}

void OnlineServices::Apply(const IConfig& config, RemoteConfigStatus status) {
    // The data and ConfigStatus are set before the event is raised, so its listeners already find
    // the new state.
    Services::Get<IDataService>()->RemoteConfig().Update(config);
    ConfigStatus = status;
    const bool isRemote = status == RemoteConfigStatus::Remote;
    Log::Info("[OnlineServices] - {} config fetched!", isRemote ? "remote" : "local");
    Log::Info("Config status - {}", EnumNames<RemoteConfigStatus>::Of(status));
    if (OnRemoteConfigScriptableEvent) OnRemoteConfigScriptableEvent->Invoke();
}

void OnlineServices::OnNotificationReceivedHandler(const INotification& notification) {
    if (!IsShortEnough(SizeOf(notification), "a notification")) return;
    Log::Info("[OnlineServices] - notification received: {}", notification.ToString());
    handler->Handle(notification);
}

void OnlineServices::OnDeepLinkReceivedHandler(const Uri& link) {
    // The whole text is measured, since the router searches all of it once for each processor it
    // asks.
    if (!IsShortEnough(link.Text().size(), "a deep link")) return;
    Log::Info("[OnlineServices] - deep link received: {}", link.PathAndQuery());
    router->Handle(link);
}

void OnlineServices::OnUserTokenReceivedHandler(const std::string& token) {
    Log::Info("[OnlineServices] - user token received");
    if (!onUserTokenReceived) return;
    // Set before Invoke, so that a listener which reads param finds this token and not the one
    // before.
    onUserTokenReceived->param = token;
    onUserTokenReceived->Invoke();
}

std::string OnlineServices::GetShareLink(ShareEvent event) const {
    // An event that is not in sharedEvents gets the address of ShareEvent::None, so the link still
    // leads to a page name under shareAddress.
    const bool hasPage = std::ranges::find(sharedEvents, event) != sharedEvents.end();
    return fmt::format("{}/{}", shareAddress, EnumNames<ShareEvent>::Of(hasPage ? event : ShareEvent::None));
}

void OnlineServices::Fields(FieldList& f) {
    f("remoteConfig", remoteConfig);
    f("OnRemoteConfigScriptableEvent", OnRemoteConfigScriptableEvent);
    f("onUserTokenReceived", onUserTokenReceived);
    f("processors", processors);
    f("allowMultipleProcessorsPerEvent", allowMultipleProcessorsPerEvent);
    f("shareAddress", shareAddress);
}

/*
 * Feeds configuration values to the data service, first those that came with the game and then
 * those that are fetched. Created makes the fetching service and listens to it, Started applies
 * the local values and begins the fetch, and Disabled releases the service. Both kinds of values
 * go through Apply.
 */
#include "game/social/OnlineServices.h"

#include "engine/text/Log.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/RemoteConfigData.h"
#include "game/social/CloudServicesInitializer.h"

void OnlineServices::Created() {
    Instance = this;
    CloudServicesInitializer::Initialize();
    remoteConfigService = Make<CloudRemoteConfigService>(*remoteConfig);
    // Added before Started calls Initialize, so that a config that comes at once is not missed.
    remoteConfigService->OnConfigFetched.AddForNow(this, &OnlineServices::OnRemoteConfigFetchedHandler);
}

void OnlineServices::Started() {
    // Local values are applied only while there are none, so they cannot replace remote ones.
    if (ConfigStatus == RemoteConfigStatus::None) Apply(*remoteConfig, RemoteConfigStatus::Local);
    remoteConfigService->Initialize();
}

void OnlineServices::Disabled() {
    remoteConfigService->Release();
}

void OnlineServices::Apply(const IConfig& config, RemoteConfigStatus status) {
    Services::Get<IDataService>()->RemoteConfig().Update(config);
    ConfigStatus = status;
    const bool isRemote = status == RemoteConfigStatus::Remote;
    Log::Info("[OnlineServices] - {} config fetched!", isRemote ? "remote" : "local");
    Log::Info("Config status - {}", EnumNames<RemoteConfigStatus>::Of(status));
    // Raised last, so that listeners find the new values and the new status in place. The event
    // may be left unset.
    if (OnRemoteConfigScriptableEvent) OnRemoteConfigScriptableEvent->Invoke();
}

void OnlineServices::Fields(FieldList& f) {
    f("remoteConfig", remoteConfig);
    f("OnRemoteConfigScriptableEvent", OnRemoteConfigScriptableEvent);
}

#include "game/net/NetworkService.h"

#include "game/data/LogProvider.h"

NetworkService::NetworkService(Ref<IDataService> dataService, Ref<ILoadingCoverService> loadingCoverService,
                               Ref<SettingsDataMock> settingsDataMock)
    : log(LogProvider::GetLogger("NetworkService")),
      dataService(dataService),
      loadingCoverService(loadingCoverService),
      settingsDataMock(settingsDataMock) {}

NetworkService::~NetworkService() = default;

void NetworkService::Construct(Ref<WindowService> newWindowService,
                               Ref<LocalizationService> newLocalizationService,
                               Ref<NotificationService> newNotificationService) {
    windowService = newWindowService;
    localizationService = newLocalizationService;
    notificationService = newNotificationService;
}

void NetworkService::SetSignInComplete(bool isComplete) {
    if (isComplete == isSignInComplete) return;
    isSignInComplete = isComplete;
    OnIsSignInValueChanged.Raise();
}

AsyncResult<bool> NetworkService::FinishDrawOrBlockMatch(bool) {
    AsyncResult<bool> isKnown;
    isKnown.Cancel();
    return isKnown;
}

void NetworkService::AppendMainServer(std::string_view, bool) {
    log.Info("AppendMainServer from");
}
void NetworkService::SendToMainSocket(std::string_view, Json, const ResponseAction&, const SendOptions&) {}
void NetworkService::SendToGameSocket(std::string_view, Json, const ResponseAction&, const SendOptions&) {}

/*
 * Fills the developers' panel with options and carries them out, mostly by calls to the network
 * service and the main manager. The constructor opens the console, adds the options that are there
 * in every scene and starts to listen for scenes. While the match scene is loaded, its own options
 * are added and the ads banner follows the panel's visibility. Dispose ends the listening and the
 * keeping of logs.
 */
#include "game/diagnostics/panel/DebugService.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ViewLocator.h"
#include "game/ads/AdManagerBase.h"
#include "game/ads/ShowAdsConditions.h"
#include "game/basics/LogProvider.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/PlayerData.h"
#include "game/net/NetworkService.h"
#include "game/profile/LevelInfo.h"
#include "game/services/Constants.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/windows/WindowService.h"

namespace {

// One less than the 10000 to which SendLogsView raises the windows' canvas.
constexpr int consoleOrder = 9999; // in front of all but the window that sends the log
constexpr int leastExperience = 10;

// It stays from scene to scene.
Ref<DebugConsole> OpenConsole(ViewLocator& views) {
    SceneObject& place = SceneObject::New("DebugConsole");
    place.MakeInterface();
    // Without this the console would go with the scene in which it was made, while the service
    // still uses it.
    Scenes::KeepAcrossLoads(place);
    place.Add<Canvas>().order = consoleOrder;
    return views.LoadView<DebugConsole>("diagnostics/DebugConsole", place);
}

}

// The option lists are made in the initializer list. That works because they only note what to
// call: the services are used when an option is chosen.
DebugService::DebugService(const Ref<ViewLocator>& viewLocator, Ref<IDataService> dataService,
                           Ref<NetworkService> networkService, Ref<WindowService> windowService)
    : dataService(dataService),
      networkService(networkService),
      windowService(windowService),
      console(OpenConsole(*viewLocator)),
      currencyContainer(MakeCurrencyOptions()),
      coreContainer(MakeCoreOptions()) {
    LogProvider::Factory().ForceLogging = true; // also with the servers on which players' logs are empty
    console->AddOptionContainer(currencyContainer);
    console->AddOptionContainer(coreContainer);
    Scenes::OnLoaded.Add(this, &DebugService::OnSceneLoadedHandler);
    Scenes::OnUnloaded.Add(this, &DebugService::OnSceneUnloadedHandler);
}

void DebugService::Dispose() {
    // The scene events are static and outlive this service, so each listener added in the
    // constructor has to be taken off here.
    Scenes::OnLoaded.Remove(this, &DebugService::OnSceneLoadedHandler);
    Scenes::OnUnloaded.Remove(this, &DebugService::OnSceneUnloadedHandler);
    logsHandler->Dispose();
}

// --- What there is to choose

DebugConsole::OptionContainer DebugService::MakeCurrencyOptions() {
    struct Gift {
        const char* category;
        const char* name;
        void (DebugService::*earn)(int);
        int amount;
    };
    // Options with the same category text end up in one group, in the order of this table.
    constexpr Gift gifts[] = {
        {"Currency - chips", "+ 100", &DebugService::EarnChips, 100},
        {"Currency - chips", "+ 1k", &DebugService::EarnChips, 1'000},
        {"Currency - chips", "+ 50k", &DebugService::EarnChips, 50'000},
        {"Currency - chips", "+ 1.5M", &DebugService::EarnChips, 1'500'000},
        {"Currency - chips", "+ 200M", &DebugService::EarnChips, 200'000'000},
        {"Currency - goldbones", "+ 1", &DebugService::EarnGoldbones, 1},
        {"Currency - goldbones", "+ 5", &DebugService::EarnGoldbones, 5},
        {"Currency - goldbones", "+ 50", &DebugService::EarnGoldbones, 50},
        {"Currency - goldbones", "+ 500", &DebugService::EarnGoldbones, 500},
        {"Currency - tokens", "+ 1", &DebugService::EarnTokens, 1},
        {"Currency - tokens", "+ 5", &DebugService::EarnTokens, 5},
        {"Currency - tokens", "+ 50", &DebugService::EarnTokens, 50},
        {"Currency - tokens", "+ 500", &DebugService::EarnTokens, 500},
        {"Experience", "+ 1 lvl", &DebugService::EarnLevels, 1},
        {"Experience", "+ 10 lvl", &DebugService::EarnLevels, 10},
        {"Experience", "+ 50 lvl", &DebugService::EarnLevels, 50},
    };
    std::vector<DebugConsole::Option> options;
    for (const Gift& gift : gifts) {
        // The capture copies the whole entry, although the loop variable is a reference, so the
        // option still has its method and amount when the table is gone.
        options.push_back({gift.name, gift.category, {this, [=, this] { (this->*gift.earn)(gift.amount); }}});
    }
    return std::make_shared<const std::vector<DebugConsole::Option>>(std::move(options));
}

DebugConsole::OptionContainer DebugService::MakeCoreOptions() {
    constexpr const char* category = "- CORE -";
    return std::make_shared<const std::vector<DebugConsole::Option>>(std::vector<DebugConsole::Option>{
        {"Send logs", category, {this, &DebugService::OpenSendToChatServiceWindow}},
        {"Run Tutorial", category, {this, &DebugService::RunTutorial}},
        {"Run Server Match", category, {this, &DebugService::RunServer}},
        {"UpdateProfile", category, {this, [this] { networkService->UpdateProfile(); }}},
    });
}

// --- What the options do

void DebugService::EarnChips(int amount) {
    networkService->WinDominoChips(amount, CurrencyFlowPlace::Debug);
}
void DebugService::EarnGoldbones(int amount) {
    networkService->WinGoldBones(amount, CurrencyFlowPlace::Debug);
}
void DebugService::EarnTokens(int amount) {
    networkService->WinTokens(amount, CurrencyFlowPlace::Debug);
}

// Gives what is missing to the experience that CalculateXpForLevel names for the level. The
// fraction is dropped: 380.7 missing gives 380. If less than 1 is missing, or the player is past
// that point already, 10 are given, so that a choice always asks for some.
void DebugService::EarnExperience(int neededLevel) {
    const PlayerData& player = dataService->Player();
    const float missing = LevelInfo::CalculateXpForLevel(neededLevel) - static_cast<float>(player.XpAmount());
    networkService->WinExperience(missing >= 1 ? static_cast<int>(missing) : leastExperience);
}

// The end of the present one is the first of them.
void DebugService::EarnLevels(int count) {
    // At level 7, "+ 1 lvl" asks for the experience of level 7 and "+ 10 lvl" for that of level
    // 16.
    EarnExperience(dataService->Player().Level() + count - 1);
}

void DebugService::OpenSendToChatServiceWindow() {
    // The panel goes first, which also tells the listeners of its visibility, so at the table the
    // banner may come back.
    console->HidePanel();
    // The window only borrows the handler, which stays with this service. What it sends goes to
    // both chat services.
    windowService->ShowSendToChatWebhookView(logsHandler.get());
}

void DebugService::RunTutorial() {
    MainManager::StartMatch(MatchStartConfig::FirstMatch(dataService->Settings().GameplayConstants));
}

// Starts a match in a room made up here from fixed values, for two players and up to 50 points,
// instead of one that a server has described.
void DebugService::RunServer() {
    RoomFromServerData room;
    room.name = "Rock 'n' Roll";
    room.neededPlayersAmount = 2;
    room.prizeMultiplier = 47.5f;
    room.wager = 100;
    room.pointsToWinAmount = 50;
    MainManager::StartMatch(MatchStartConfig::Room(room, DominoMatchType::AllFive));
}

// Takes away two separate covers, the service's and that of BigLoadingBehaviour. Both must exist
// when this is called, as neither is tested for null.
void DebugService::HideLoadingScreen() {
    Services::Get<ILoadingCoverService>()->Hide(0);
    BigLoadingBehaviour::Instance->HideLoading();
}

// --- At the table: the banner makes room for the panel

void DebugService::OnSceneLoadedHandler(const std::string& scene) {
    // Other scenes leave the panel as it is. What is added here is taken off in
    // OnSceneUnloadedHandler under the same condition, so the match's options do not pile up from
    // one match to the next.
    if (scene != Constants::SceneName::Match) return;
    console->AddOptionContainer(matchContainer);
    console->OnPanelVisibilityChanged.Add(this, &DebugService::OnPanelVisibilityChangedHandler);
}

void DebugService::OnSceneUnloadedHandler(const std::string& scene) {
    if (scene != Constants::SceneName::Match) return;
    console->RemoveOptionContainer(matchContainer);
    console->OnPanelVisibilityChanged.Remove(this, &DebugService::OnPanelVisibilityChangedHandler);
}

// Runs when the panel is shown or hidden, not when the match scene loads.
void DebugService::OnPanelVisibilityChangedHandler(bool isVisible) {
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    if (!ads) return;
    // The main manager may not exist yet, so it is tested before its state is asked for.
    const bool isAtTable = MainManager::I && MainManager::I->State() == GameState::Game;
    // The banner comes back only if the panel is hidden, a game is on and the conditions for ads
    // allow it. In all other cases it is hidden, also when the panel closes outside a game.
    if (!isVisible && isAtTable && ShowAdsConditions::ShouldShowAdsBanner(*dataService)) {
        ads->ShowBanner();
    } else {
        ads->HideBanner();
    }
}

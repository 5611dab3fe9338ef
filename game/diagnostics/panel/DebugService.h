#pragma once
#include "engine/scene/Host.h"
#include "game/diagnostics/logs/OneSessionLogsHandler.h"
#include "game/diagnostics/panel/DebugConsole.h"

#include <string>

class IDataService;
class NetworkService;
class ViewLocator;
class WindowService;

// Fills the developers' panel: what they may give themselves, the ways into a match, and the log, which is
// kept in files from then on. Only a server that no other computer can reach gives anything.
class DebugService : public Host {
public:
    static inline bool isWanted = false; // ./play --debug

    DebugService(const Ref<ViewLocator>& viewLocator, Ref<IDataService> dataService,
                 Ref<NetworkService> networkService, Ref<WindowService> windowService);
    // The options stay, and do nothing any more once this has ended.
    virtual void Dispose();

    void EarnChips(int amount);
    void EarnGoldbones(int amount);
    void EarnTokens(int amount);
    void EarnExperience(int neededLevel); // as much as leads to its end, or a little if he has that
    void OpenSendToChatServiceWindow();
    void RunTutorial();
    void RunServer(); // a match of two on the server

    // For a game that does not come out from behind a cover.
    static void HideLoadingScreen();

private:
    DebugConsole::OptionContainer MakeCurrencyOptions();
    DebugConsole::OptionContainer MakeCoreOptions();
    void EarnLevels(int count);

    void OnSceneLoadedHandler(const std::string& scene);
    void OnSceneUnloadedHandler(const std::string& scene);
    void OnPanelVisibilityChangedHandler(bool isVisible);

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<WindowService> windowService;
    Own<OneSessionLogsHandler> logsHandler = Make<OneSessionLogsHandler>();
    Ref<DebugConsole> console;
    DebugConsole::OptionContainer currencyContainer;
    DebugConsole::OptionContainer coreContainer;
    DebugConsole::OptionContainer matchContainer = // for what helps at the table: nothing yet
        std::make_shared<const std::vector<DebugConsole::Option>>();
};

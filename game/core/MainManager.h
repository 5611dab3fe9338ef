#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/data/Situation.h"
#include "game/data/WindowType.h"
#include "game/data/rooms/SceneType.h"
#include "game/diagnostics/LogsUtility.h"

#include <utility>
#include <vector>

class ChooseRoomData;
class CountryCodes;
class GameStateMachine;
class IDataService;
class IEnvironmentService;
class ILoadingCoverService;
class NetworkService;
class RoomData;
class WindowService;
struct MatchStartConfig;

// The application's hub, which outlives all scenes. It knows what the player is at and whether the servers
// can be reached, and tells everybody when that changes. It also brings him from one place to another: into
// the menu, to a table, back after a lost connection, and through a restart. A restart ends it, with the
// tables, sounds and dialogs that all scenes share, and the start scene makes them anew.
class MainManager : public Component, public Situation {
public:
    static inline Ref<MainManager> I;
    static inline Ref<GameStateMachine> gStateMachine;

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<CountryCodes> countryCodesHolder;

    bool isProfileUpdated = false; // since the last match began

    ::WindowService& WindowService() const;
    IEnvironmentService& EnvironmentService() const;
    ILoadingCoverService& LoadingCoverService() const;
    LogsUtility& LogUtility() const { return *logsUtility; }

    // --- What the player is at

    GameState State() const { return state; }
    // A match that goes on without the main connection: he sits at a table, or has a seat at one.
    bool IsInMatch() const;

    // --- The connections. Both count as lost until they are heard of.

    void SetLostConnectionMain(bool isLost);
    void SetLostConnectionGame(bool isLost);

    // Tells the player. A match sees to it by itself.
    void SetLostConnectionModeMain();
    // The player is held for a moment if the line was there before.
    void EnableOnlineMode(bool isBack);
    // Holds the player while the connections come back by themselves.
    void Reconnect();

    // --- The main menu

    static inline Event<> OnMainMenuLoaded; // the profile may still be on its way
    Event<> OnPostLoadMainMenu;
    Event<> OnLoadingSkip;

    bool someDialogWasShownWhileLoadingMainMenu = false;

    // Opens this window there. Does nothing while the menu is being loaded already.
    void LoadMainMenu(WindowType window);
    void LoadMainMenu(Routine load) { loadMainMenuRoutine = Start(std::move(load)); } // after a match
    // The action runs there, also if the menu is being loaded already.
    void LoadMainMenuWithPayload(const Callback<>& action);
    // Now, or as soon as it has been loaded.
    void WhenInMenu(const Callback<>& action);
    void FireOnPostLoadMainMenu(); // for whoever has loaded it
    // From a match, or the search for one, back to where it was chosen, under a cover. Whoever has more to do
    // there takes it away himself.
    static void ReturnFromMatch(const Callback<>& whenInMenu = &UncoverMenu);
    static void UncoverMenu();
    // After a lost connection, from wherever the player is.
    void ReturnToMainMenu();
    void LocalLoadMainMenu(); // from the table

    bool Booted() const { return booted; } // the menu has been there
    static bool IsFirstLoading();          // since the game was installed
    static void SetFirstLoading(bool isFirst);
    float CompanyLogoShowingTime() const;

    // If the player has reached a new level, the callback runs in the menu, and elsewhere the menu tells him
    // when it is loaded next.
    void InvokeLevelDialog(const Callback<>& callback);
    void TryToShowNewRingDialogWhileLoadingMainMenu();
    void OnServerDialogError();

    // --- To a table. Most matches are a state of the application, which this enters.

    static void StartMatch(const MatchStartConfig& match);
    void LoadGameScene(RoomData& info, bool isFast);
    void LoadGameSceneFast(RoomData& roomData); // back to a match that runs
    void LoadGameSceneChallenge(RoomData& roomData);
    void StartMatchServer(RoomData& info, const ChooseRoomData& chooseData); // without the state
    void LoadGameSceneLocal(int playersCount);
    void LoadGameSceneTutorial();
    void StartTutorial();
    void LoadGameSceneTournament(const RoomData& info);
    void LoadTournamentMatch(Ref<SceneObject> tournamentScreen);
    void StopLoadGameScene();
    void StopLoadingGameSceneByDisconnect();

    // The first match on the server, at the table of the tutorial.
    void LoadMatchAfterTutorial(SceneType sceneType);
    void LoadBestMatchAfterTutorial() { LoadMatchAfterTutorial(GetBestRoom()); }
    void SetupRoomBySceneType(SceneType sceneType);
    SceneType GetBestRoom() const; // that the player can afford

    // --- Restart, maintenance, deletion

    void Restart();
    void RestartGame(); // out of any match
    void DeferredRestartGame(float deferredTime);
    // Ends the hub with all that it does, and loads nothing.
    void Dispose();

    bool IsMaintenance() const { return isMaintenance; }
    void SetMaintenance(bool isNow);
    void ProcessMaintenanceStart();
    void ProcessMaintenanceEnd();

    // The player is signed out, and starts anew.
    void DeleteProgress();
    // The callback hears whether the server has deleted the account.
    void TryDeleteAccount(const Callback<bool>& callback);
    // On this device, once the server has done it.
    void DeleteAccount();

    bool oldVersion = false; // the server no longer talks to this version
    void OnOldVersion();
    void GotoStoreForUpdate();

    // --- The end of the first match

    Event<> OnTutorialComplete;
    Event<> OnTutorialSkip;

    void OnTutorialPassed();
    void OnTutorialSkipped() { OnTutorialSkip.Raise(); }
    void UpdateTutorialState();

    // --- What others do through the hub

    void LoadProfileOffline();
    void ShowPrivacyPage();
    void ShowTermsOfService();
    void OnAuthFacebook();
    void ShowNoAdsBanner();
    void HideNoAdsBanner(bool useAnimation);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;
    void Frame() override;

private:
    void SubscribeEvents();
    Routine WaitAndDecide();
    void LeaveWithoutConnection();
    Routine StartUp();
    Routine LoadMainMenuAsync(WindowType window);
    void ShowMenu(WindowType window);
    void FinishMenu(WindowType window);
    Routine DoReturnToMainMenu();
    Routine RestartNow();
    void EndHub();
    void OnMaintenanceChangedHandler(bool isNow);

    Own<LogsUtility> logsUtility;

    bool booted = false;
    bool hadConnectionMain = false;
    bool hadConnectionGame = false;
    bool isMaintenance = false;

    std::vector<Callback<>> waitingForMenu;

    Handle lostConnectionMainProcess;
    Handle reconnectRoutine;
    Handle loadMainMenuRoutine;
    Handle returnToMainMenu;
    Handle loadSceneRoutine;
    Handle deferredRestartGameRoutine;
};

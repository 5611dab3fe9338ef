// How the screen switcher brings a player into the menu: by the registration, or with his profile.

#include "engine/scene/AsyncResult.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/core/MainManager.h"
#include "game/core/MenuEntrance.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/MiniGamesData.h"
#include "game/data/PromotionData.h"
#include "game/data/SettingsData.h"
#include "game/data/TournamentData.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/ProfileInfoStringParser.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MainMenuWindowsInfo.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/bars/FrontPanelController.h"
#include "game/menu/cards/MainMenuButtonScript.h"
#include "game/menu/player/PlayerInfoBlock.h"
#include "game/menu/sign/MainLogoContainer.h"
#include "game/net/NetworkService.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/store/offers/NewRoomsOfferManager.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "game/tutorial/FirstMatch.h"
#include "game/tutorial/TutorialDialogs.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/dialogs/LoadingCover.h"
#include "game/ui/windows/WindowService.h"

namespace {

constexpr double longestWaitForProfile = 10; // then the menu opens without it
constexpr double longestWaitForToday = 2;    // then the start goes on without what it brings
constexpr float coverStays = 1;

// Asks until the answer comes, with the next connection if it has to be.
RoutineOf<std::string> FetchProfile(Ref<Component> owner) {
    const Ref<NetworkService> network = MainManager::I->networkService;
    WebResponse answer = WebResponse::NoLine();
    while (answer.IsUnanswered()) {
        co_await Until([=] { return network->IsSignInComplete() && !MainManager::LostConnectionMain(); });
        network->RequestRooms();
        const AsyncResult<WebResponse> reply;
        network->RequestProfileInfo(
            "", {owner.Get(), [reply](const WebResponse& response) { reply.Complete(response); }});
        answer = co_await reply;
    }
    co_return answer.text;
}

bool HasBonus(IDataService& data) {
    return PW2118_LevelCondition(data.Player()).Condition();
}
bool HasMissions(IDataService& data) {
    return HasDailyMissions(data.RemoteConfig(), data.Player());
}
// The menu asks for both as soon as there is a profile.
bool IsTodayKnown(IDataService& data) {
    const bool isWaiting = (HasBonus(data) && data.LiveOps().type == LiveOpsData::Type::None) ||
                           (HasMissions(data) && data.Missions().Missions().empty());
    return !isWaiting || MainManager::LostConnectionMain();
}

void HideCovers() {
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
    if (DialogManager::Instance) DialogManager::Instance->HideLoading();
    Services::Get<ILoadingCoverService>()->Hide(coverStays);
}

}

void ScreenSwitcherMainMenu::UpdateState() {
    if (!IsSignedIn()) {
        MainMenuManager::I->menuHistory->history.clear();
        if (const Ref<MainLogoContainer> logo = MainMenuManager::I->mainLogoContainer)
            logo->ToWelcomeScreen();
        SwitchScreens(MainMenuManager::I->info->GetWindow(WindowType::LoginScreen));
        HideCovers();
    } else {
        GoToMainMenu(true);
    }
}

void ScreenSwitcherMainMenu::GoToMainMenu(bool updateProfile) {
    if (!updateProfile || MainManager::LostConnectionMain()) AfterProfile(true, true);
    if (updateProfile) Start(EnterWithProfile());
}

// Elsewhere the player may have come to another account, so all begins anew.
void ScreenSwitcherMainMenu::SocialWrapperBase_OnAuth(bool value) {
    if (!value) return;
    if (CurrentWindow() == WindowType::LoginScreen) {
        UpdateState();
    } else {
        MainManager::I->Restart();
    }
}

// Once the menu is open, the profile only brings it up to date.
Routine ScreenSwitcherMainMenu::EnterWithProfile() {
    const HandleOf<std::string> profile = Start(FetchProfile(this));
    const double end = Clock::Time() + longestWaitForProfile;
    co_await Until([=] { return !profile || Clock::Time() >= end; });
    if (profile) Enter();

    const std::string text = co_await profile;
    const Ref<MainManager> hub = MainManager::I;
    if (!hub) co_return; // maintenance ends it a moment before the menu
    const bool isRead = ProfileInfoStringParser(*hub->dataService).TryParse(text);
    if (!IsInMenu() || (isRead && ReturnToMatch())) co_return;
    if (isRead) hub->networkService->GetChatPacks();
    Enter();
    if (isRead) hub->networkService->OnLevelUp.Raise(); // if there is a new one
    const bool isNew = isRead && hub->dataService->User().gamesAmount.total == 0;
    // A restart ends the hub and its dialogs a moment before the menu.
    co_await Until([=] { return hub && hub->Booted(); });
    if (isNew && BeginFirstMatch()) co_return;
    OnTutorialSkippedHandler();
    co_await Until([this] {
        const Ref<DialogManager> dialogs = DialogManager::Instance;
        return dialogs && !CanNotSwitchWindow() && !dialogs->CheckOpenDialogsExists();
    });
    ShowStartWheel();
}

bool ScreenSwitcherMainMenu::IsOpen() const {
    return currentScreen && CurrentWindow() != WindowType::LoginScreen;
}

// Who has opened another screen by then stays there.
void ScreenSwitcherMainMenu::Enter() {
    if (!IsOpen()) AfterProfile(true, true);
    if (MainManager::PresentState() == GameState::WatingForProfile)
        MainManager::I->SetState(GameState::MainMenu);
}

void ScreenSwitcherMainMenu::AfterProfile(bool showMainMenu, bool hideLoading) {
    if (CurrentWindow() == WindowType::LoginScreen && !IsSignedIn()) return;
    MainMenuManager::I->menuHistory->history.clear();
    Services::Get<NetworkService>()->ClaimEarnings();
    MainMenuManager::I->abTestContainer->playerInfoBlockA->UpdateValues();
    if (const Ref<MainLogoContainer> logo = MainMenuManager::I->mainLogoContainer) logo->ToMainScreen();
    if (showMainMenu) {
        SwitchButtons(*MainMenu());
        SwitchScreens(MainMenu());
    }
    ReleaseButtons();
    if (hideLoading) HideCovers();
}

// --- What is offered to whoever comes in

// A free token leads to the wheel, once a start. All else waits until he has left it.
void ScreenSwitcherMainMenu::ShowStartWheel() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    OldUiFlow& flow = dataService->Settings().OldUiFlow;
    if (MainManager::LostConnectionMain() || !flow.ShowStartPopups) {
        Start(ShowToday({this, &ScreenSwitcherMainMenu::ShowNewRooms}));
        return;
    }
    if (!dataService->User().freeToken || CurrentWindow() != WindowType::MainMenuScroll || !CanGoToScene())
        return ShowTodayAndOffers();
    flow.DisableShowStartPopups();
    MainMenuManager::OnSpinwheelClose.Add(this, &ScreenSwitcherMainMenu::ShowTodayAndOffers);
    MainMenuManager::I->abTestContainer->topPanel->SetInteractibleToButtons(false);
    dataService->MiniGames().SpinWheelFromClicked = SpinWheelFromClicked::MainMenu;
    GoToScene(MainMenuButtonScript::SpinWheelSceneKey);
}

void ScreenSwitcherMainMenu::ShowTodayAndOffers() {
    Start(ShowToday({this, &ScreenSwitcherMainMenu::ShowStartOffers}));
}

// The bonus of the day, once on each, and the missions that are left. Whoever has done them all is left in
// peace, but for a room that was recommended to him. What the server does not tell of is passed over.
Routine ScreenSwitcherMainMenu::ShowToday(Callback<> next) {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const Ref<WindowService> windows = Services::Get<WindowService>();
    const double end = Clock::Time() + longestWaitForToday;
    co_await Until([=] { return IsTodayKnown(*dataService) || Clock::Time() >= end; });

    const LiveOpsData& bonus = dataService->LiveOps();
    const PW2118_StartAppShowCondition isNew;
    if (HasBonus(*dataService) && bonus.type != LiveOpsData::Type::None && isNew.Condition()) {
        const AsyncResult<> isClosed;
        windows->ShowTodayLiveOpsView(bonus.type, bonus.Timer(), isClosed);
        isNew.SetTodayTry();
        co_await isClosed;
    }

    const MissionsData& missions = dataService->Missions();
    if (HasMissions(*dataService) && !missions.Missions().empty()) {
        if (!PW1954_AppStartCondition(missions).Condition()) co_return ShowPromotedRoom();
        const AsyncResult<> isClosed;
        windows->ShowDailyMissionsView(isClosed);
        co_await isClosed;
    }
    next();
}

void ScreenSwitcherMainMenu::ShowStartOffers() {
    const Callback<> goOn(this, &ScreenSwitcherMainMenu::ShowNewRooms);
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    if (dataService->User().StarterPack() <= 0) return goOn();
    dataService->Settings().OldUiFlow.DisableShowStartPopups();
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::MainMenuSequence);
    const UniversalDialogType type = UniversalDialogType::StarterBundleTier2;
    if (!DialogManager::Instance->ShowStarterBundle(type, goOn, goOn)) goOn();
}

void ScreenSwitcherMainMenu::ShowNewRooms() {
    if (!NewRoomsOfferManager::I || !NewRoomsOfferManager::I->HaveOffer()) return ShowPromotedRoom();
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::MainMenuSequence);
    DialogManager::Instance->ShowNewRoomsOfferDialog();
}

void ScreenSwitcherMainMenu::ShowPromotedRoom() {
    const auto& promoted = Services::Get<IDataService>()->Promotions().PromotedRoomInfo;
    if (!promoted || promoted->sceneType != SceneType::ZezedaRirav) return;
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::MainMenuSequence);
    DialogManager::Instance->TryShowZezedaRiravPushDialog({}, {});
}

// Who only comes in hears of it after all else.
void ScreenSwitcherMainMenu::OnPromoteRoomHandler(const RoomPromotionInfo&) {
    if (IsOpen()) Start(TellOfPromotedRoom());
}

// Whoever is elsewhere in the menu hears of it once he is back at the games.
Routine ScreenSwitcherMainMenu::TellOfPromotedRoom() {
    co_await Until([this] {
        const Ref<DialogManager> dialogs = DialogManager::Instance;
        return MenuHistory::IsInMainMenuScroll() && !CanNotSwitchWindow() && dialogs &&
               !dialogs->CheckOpenDialogsExists();
    });
    ShowNewRooms();
}

// --- New players

void ScreenSwitcherMainMenu::Started() {
    MainManager::I->OnPostLoadMainMenu.AddForNow(this, &ScreenSwitcherMainMenu::OnTutorialSkippedHandler);
    Services::Get<NetworkService>()->OnPromoteRoom.AddForNow(this,
                                                             &ScreenSwitcherMainMenu::OnPromoteRoomHandler);
    // What came at a table; at the start its own sequence tells of it.
    if (MainManager::I->Booted()) Start(TellOfPromotedRoom());
    Tutorial& seen = Services::Get<IDataService>()->Tutorial().Tutorial;
    if (!seen[TutorialType::FirstEnterMainMenu]) seen.Set(TutorialType::FirstEnterMainMenu, true);
}

void ScreenSwitcherMainMenu::OnTutorialSkippedHandler() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const Tutorial& seen = dataService->Tutorial().Tutorial;
    const bool isNew = IsSignedIn() && dataService->User().gamesAmount.total == 0;
    const bool hasChips = seen[TutorialType::FirstEnterMainMenuAndGetRewardedChips];
    const bool isSkipped = dataService->Tutorial().IsTutorialPassed() && seen.IsFirstEnterTutorialSkipped();
    if (!isNew || hasChips || !isSkipped) return;
    if (Scenes::Find<TutorialDialogSkippedAfterFirstEnter>()) return;
    DialogManager::Instance->ShowTutorialDialogSkippedAfterFirstEnter({});
}

// --- Back to what goes on

void ScreenSwitcherMainMenu::FollowCall() {
    Start(ReturnWithProfile());
}

Routine ScreenSwitcherMainMenu::ReturnWithProfile() {
    const LoadingCover cover; // he would begin another match
    const std::string text = co_await Start(FetchProfile(this));
    const Ref<MainManager> hub = MainManager::I;
    if (!hub || !IsInMenu() || !ProfileInfoStringParser(*hub->dataService).TryParse(text)) co_return;
    if (ReturnToMatch() && DialogManager::Instance) DialogManager::Instance->CloseAllOpenDialogs();
}

bool ScreenSwitcherMainMenu::ReturnToMatch() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const std::string& roomId = dataService->User().roomId;
    RoomData::Sample sample;
    if (roomId.empty() || !RoomData::TryLoadRoomSampleData(sample)) return false;

    MatchStartConfig::Return(sample).Begin(*dataService);
    RoomData& room = dataService->Room();
    room.SetCurrentRoomId(roomId);
    dataService->Tournament().IsTournamentInitialized = room.isTournament;

    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->ShowLoading();
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    network->IgnoreOldVersionMessage = true;
    network->returningToMatchFromStart = true;
    if (!room.isTournament) network->AppendGameServer(true); // it waits for its scene
    MainManager::I->LoadGameSceneFast(room);
    return true;
}

/*
 * Ties the events of the network service to what the player sees and hears. AddServerReactions
 * registers the handlers, and the small functions above it do the work, mostly on a hub or on
 * dialogs that React looks up when an event is raised. If that object is absent at the moment, the
 * event passes without effect. What has to wait for the menu is handed to WhenInMenu, and what
 * takes several frames runs as a routine on the network service. The data, network and cover
 * services have to be registered before a handler asks for them.
 */
#include "game/core/ServerReactions.h"

#include "game/analytics/PurchaseAnalytics.h"
#include "game/core/MainManager.h"
#include "game/daily/FollowDays.h"
#include "game/data/IDataService.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/match/MatchStarts.h"
#include "game/match/level/Level.h"
#include "game/menu/ABTestFlowObjectsContainerMainMenuScene.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/menu/cards/BigBlocksGrid.h"
#include "game/menu/search/MatchmakingWindow.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/net/NetworkService.h"
#include "game/rewards/CollectedBonus.h"
#include "game/scenery/RoomLoader.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/Services.h"
#include "game/social/reminders/NotificationService.h"
#include "game/social/signin/SocialWrapperBase.h"
#include "game/store/upsells/LowChips.h"
#include "game/store/upsells/UpsellDialog.h"
#include "game/table/MatchData.h"
#include "game/tutorial/FirstMatch.h"
#include "game/ui/BigLoadingBehaviour.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <functional>
#include <utility>

namespace {

IDataService& Data() {
    return *Services::Get<IDataService>();
}
NetworkService& Network() {
    return *Services::Get<NetworkService>();
}
ILoadingCoverService& Cover() {
    return *Services::Get<ILoadingCoverService>();
}

// --- The account

void DeleteProgress() {
    // Asked here because this also runs from a dialog's button and at the end of a routine, when
    // the hub may be gone.
    if (MainManager::I) MainManager::I->DeleteProgress();
}

void AskGuest(DialogManager& dialogs) {
    // The cover has to go first, with no waiting, or the question would lie beneath it.
    Cover().Hide(0);
    dialogs.ShowGuestDeleteDialog({}, {});
}

bool IsSignOutTold() {
    // Without a dialog manager the answer is no, which also ends the wait in SignOutOnceRead
    // instead of leaving it hanging.
    return DialogManager::Instance &&
           DialogManager::Instance->DialogOfTypeExist(UniversalDialogType::Signout);
}

// The table is the other phone's by now. This one begins anew, however the player closes the message.
Routine SignOutOnceRead() {
    co_await NextFrame(); // the line that has told so is still in use
    Network().ReleaseGameSocket();
    // Waits for as long as the dialog exists and does not ask which button closed it.
    co_await While(&IsSignOutTold);
    DeleteProgress();
}

void EndSignIn(DialogManager& dialogs) {
    // A second notice while the dialog is open changes nothing. Otherwise two routines would wait
    // for the same dialog, and the progress would be deleted twice.
    if (IsSignOutTold()) return;
    if (Level::I) Level::I->StopTable();
    // The state changes before the dialog is shown, so the sign-out message is not among the
    // things that go with the match.
    Situation::SetState(GameState::None); // with which all that tells of his match goes
    dialogs.ShowSignoutDialog();
    Data().Match().LoseSeat();
    // The rest has to wait for the player, which an event handler cannot do, so a routine takes
    // over.
    Network().Start(SignOutOnceRead());
}

void AskWhichAccount(DialogManager& dialogs) {
    // The first callback gives up the progress on this phone, the second keeps it and only
    // uncovers the screen and steps back. The second looks the dialogs up anew, as it runs at a
    // later time than this function.
    dialogs.ShowProfileLinkedDialog(&DeleteProgress, [] {
        Cover().Hide(0);
        if (DialogManager::Instance) DialogManager::Instance->HideBack();
    });
}

// A new player begins with a match against a robot, also without an account. Who has had it and still has
// none hears that there is no server.
void LeadIntoGame(DialogManager& dialogs, bool hasAccount) {
    // BeginFirstMatch is tried first, whether or not there is an account. If it begins a match,
    // nothing more is said; if it does not, the dialog comes only for a player with no account.
    if (!BeginFirstMatch() && !hasAccount) dialogs.ShowOfflineSignInDialog({});
}

void TellOfLevel(MainManager& hub) {
    // The event is raised from within the callback, so its listeners hear of the new level when
    // the hub calls back and not when the server's message arrives.
    hub.InvokeLevelDialog([] { Network().OnNewLevel.Raise(); });
}

void RemindOfFreeChips(LocalizationService& texts) {
    // The notification service may be missing, and then no reminder is scheduled.
    if (const Ref<NotificationService> notes = Services::Get<NotificationService>())
        notes->ScheduleFreeChips(texts);
}

void ShowServerMessage(DialogManager& dialogs, const std::string& message) {
    dialogs.ShowServerMessageDialog(message);
}

// --- The match

void CoverTable() {
    // The cover receives the function itself and not its present answer, so it can ask about the
    // table later on.
    Cover().Show(true, &Situation::HasTable);
}

void UncoverTable(float waitingTime) {
    Cover().Hide(waitingTime);
}

void SetUpTable(Level& level, int playerCount) {
    // The flag is read and cleared in one step. The first table after a return from the app's
    // start is set up the special way, and the next one goes through SetUpLevel again.
    if (std::exchange(Network().returningToMatchFromStart, false)) {
        level.SetUpLevelFromAppStart(playerCount);
    } else {
        level.SetUpLevel(playerCount);
    }
    level.LeaverGotTableInfo();
    // Cleared last, so during the set-up and LeaverGotTableInfo the level still counts as
    // reconnecting if it was.
    level.IsReconnecting = false;
}

void HideLoadings(DialogManager& dialogs) {
    // Two separate loading displays can be up at the same time, so hiding one does not do for the
    // other; the big one exists only at times.
    dialogs.HideLoading();
    if (BigLoadingBehaviour::Instance) BigLoadingBehaviour::Instance->HideLoading();
}

void CloseAllLoadingsAndDialogs(DialogManager& dialogs) {
    dialogs.CloseAllOpenDialogs();
    HideLoadings(dialogs);
}

// The server may still seek opponents for a player who has come to a table that is gone.
void LeaveForMenu(MainManager& hub) {
    // The state has to be read before the menu is loaded, while it still tells whether a search
    // was going on.
    if (hub.State() == GameState::MatchMaking) Network().LeaveGameViaMatchmakingWindowClose();
    // The cover comes before the dialogs close and the scene changes, so the player does not see
    // the table being cleared away.
    Cover().ShowNow();
    if (DialogManager::Instance) DialogManager::Instance->CloseAllOpenDialogs();
    hub.LoadMainMenuWithPayload([] {
        // The payload runs apart from the code above, so it fetches the dialogs itself instead of
        // relying on those from before the load.
        const Ref<DialogManager> dialogs = DialogManager::Instance;
        if (dialogs && dialogs->matchmakingWindowA) dialogs->matchmakingWindowA->CloseMatchmaking();
        // Stands before the check for dialogs, since the menu must be uncovered even if there is
        // nothing to show the message with.
        Cover().Hide(0);
        if (!dialogs) return;
        dialogs->ShowNotificationMessageDialog("menu_dialog_match_lost_header",
                                               "menu_dialog_seat_gone_message", "menu_dialog_close",
                                               Callback<>());
    });
}

void PlayChipsAnimation(DialogManager& dialogs) {
    const Ref<MatchmakingWindow> window = dialogs.matchmakingWindowA;
    // The stakes fly only in an open matchmaking window that has a tab; if the player has closed
    // it meanwhile, the ready room is ignored.
    if (!window || !window->IsActive() || !window->currentTab) return;
    // The tab remembers that the stakes have flown, so a repeated event does not play them twice.
    if (!window->currentTab->haveStakesFlown) window->currentTab->PlayChipsAnimation();
}

void TellOfPoorConnection() {
    // Handed to WhenInMenu as a callback, so it looks for the dialogs at the time it is called.
    if (DialogManager::Instance) DialogManager::Instance->ShowPoorConnectionDialog();
}

// The line may have broken before the server has answered, or the server not know the player at all.
void EndSearch(DialogManager& dialogs) {
    // The loading goes even if no search window is open, as the lines below may return early.
    dialogs.HideLoading();
    const Ref<MatchmakingWindow> search = dialogs.matchmakingWindowA;
    if (!search || !search->IsActive()) return;
    search->EndSearch();
    // With a working line and a finished sign-in, a refused room ends the search without a
    // message. If either is missing, the player hears of a poor connection once he is in the menu.
    if (Situation::LostConnectionMain() || !Network().IsSignInComplete())
        MainManager::I->WhenInMenu(&TellOfPoorConnection);
}

// The next line calls him again.
void FollowCall() {
    // Both are asked when the menu is there, not when the call came in. If the line has broken by
    // then, this call is dropped.
    if (MainMenuManager::I && !Situation::LostConnectionMain())
        MainMenuManager::I->abTestContainer->ScreenSwitcher()->FollowCall();
}

void ReturnToSeat(MainManager& hub) {
    // Registered before the player is sent back, so the call is already waiting when the menu
    // appears. A player who is in another state than Victory stays where he is until he gets to
    // the menu.
    hub.WhenInMenu(&FollowCall);
    if (hub.State() == GameState::Victory) hub.ReturnFromMatch();
}

void HoldInBlack(DialogManager& dialogs) {
    dialogs.ShowLoading({.fullBlackCover = true});
}

void HoldPlayer(DialogManager& dialogs) {
    // Stays up until the answer's event calls HideLoading, so each event bound to this needs a
    // counterpart that does so.
    dialogs.ShowLoading();
}

// --- What was bought and won

// What a player is offered who lacks the currency for what he wants to buy.
void OfferCurrency(DialogManager& dialogs, StoreBuyableItem wanted, StoreBuyableItem lacking, int price) {
    // A skin leads to the gold bones offer whatever is lacking. An avatar or a chat pack leads
    // there for lacking gold bones, but to OfferChips for lacking chips; a chat pack with a price
    // of 500 chips thus ends in OfferChips(500). Other wishes get no offer.
    const bool isSkin = wanted == StoreBuyableItem::BoneSkin;
    if (!isSkin && wanted != StoreBuyableItem::Avatar && wanted != StoreBuyableItem::ChatPack) return;
    if (isSkin || lacking == StoreBuyableItem::GoldBones) {
        // Set before the dialog opens, so that what the offer reports already carries the reason.
        PurchaseAnalytics::SetPurchaseReason(PurchaseReason::LowBones);
        const Ref<UpsellDialog> offer = dialogs.ShowUpsellDialog(UniversalDialogType::UpsellGoldBonesTier1);
        // The price is in the currency that is lacking, so the gold bones offer shows it only if
        // gold bones are what lacks.
        if (offer && lacking == StoreBuyableItem::GoldBones) offer->ShowPrice(price);
    } else if (lacking == StoreBuyableItem::DominoChips) {
        OfferChips(price);
    }
}

// The player may be on his way to a match by then, over which nothing is to lie.
Routine ShowBonusAfterPrize(float secondsUntilShown) {
    co_await Seconds(secondsUntilShown);
    // Looked at after the pause, because the player can leave for a table while it lasts.
    const bool isOnWay = Situation::PresentState() == GameState::Loading || Situation::HasTable();
    if (!isOnWay) co_return co_await ShowCollectedBonus();
    // This routine ends here; once the menu is there a new one is started for the bonus.
    MainManager::I->WhenInMenu([] { Network().Start(ShowCollectedBonus()); });
}

void ShowBonus(float secondsUntilShown) {
    // Event handlers return at once, so the pause before the bonus has to live in a routine.
    Network().Start(ShowBonusAfterPrize(secondsUntilShown));
}

// --- Matches with friends

void WaitForFriend(DialogManager& dialogs, const std::string& name) {
    // The dialog's callback takes the challenge back at the server, so the friend is not left with
    // one that nobody awaits.
    dialogs.ShowChallengeInProgressDialog(name, [] { Network().SendRecallChallenge(); });
}

void GiveUpChallenge(MainManager& hub) {
    hub.WhenInMenu(&TellOfPoorConnection);
}

void TellThatFriendIsOffline(DialogManager& dialogs) {
    dialogs.ShowErrorMessage(LocalizationService::I->GetString("label_friend_offline"));
}

// Who was on his way to the match hears it once the menu is there.
void TellOfFriend(const DialogManager& dialogs, const Callback<>& tell) {
    const Ref<MatchmakingWindow> search = dialogs.matchmakingWindowA;
    // An open window alone is not enough: the player may be seeking strangers, and then the
    // message is shown right away.
    const bool isAwaitingFriend = search && search->IsActive() && search->CurrentSearch().isChallenge;
    isAwaitingFriend ? MainManager::I->WhenInMenu(tell) : tell();
}

void ShowRejection(DialogManager& dialogs, const std::string& name) {
    // The name is copied into the callback, as it may be called long after the event's own text is
    // gone. The dialogs are kept by reference.
    TellOfFriend(dialogs, {&dialogs, [=, &dialogs] { dialogs.ShowRejectedChallengeDialog(name); }});
}

void ShowWithdrawal(DialogManager& dialogs, const std::string& name) {
    TellOfFriend(dialogs, {&dialogs, [=, &dialogs] { dialogs.ShowRecalledChallengeDialog(name); }});
}

void ShowChallenge(DialogManager& dialogs, const std::string& roomName) {
    if (MainMenuManager::I) MainMenuManager::I->menuHistory->SetCameraAtTable();
    if (RoomLoader::I) RoomLoader::I->LoadRoom(roomName);
    SoundManager::I->SetMusic(Data().Room().SceneType);
    // Must come before the start dialog, or that would be closed along with the others.
    dialogs.CloseAllOpenDialogs();
    // The challenge knows both players; from the user's own id it finds the other one, who is to
    // be shown.
    dialogs.ShowChallengeStartDialog(Data().Challenge().FriendOf(Data().User().userId));
}

// The room of a match that does not come lies behind the menu no longer.
void ForgetRoomOfChallenge(MainMenuManager& menu) {
    const Ref<SceneObject> screen = menu.menuHistory->CurrentScreen();
    const Ref<BigBlocksGrid> row = screen ? screen->Get<BigBlocksGrid>() : nullptr;
    // While rooms are being chosen, the centred one is told that it is being scrolled to, as if
    // the player had just moved there, and so takes over from the challenge's room. The return
    // keeps the code below from clearing the room behind the selection.
    if (row && row->IsRoomSelectWindow()) {
        const Ref<BigBlockBehavior> room = row->CurrentCenteredElement();
        if (room) room->OnStartedScrollingToCenter.Raise();
        return;
    }
    // On other screens no room belongs behind the menu, so room, colours and music all go back to
    // what the menu has by itself.
    if (RoomLoader::I) RoomLoader::I->Clear();
    if (ColorfulUIData::I) ColorfulUIData::I->BackToDefault();
    menu.PlayMenuMusic();
}

void JoinFriend(MainManager& hub) {
    RoomData& room = Data().Room();
    // The colours follow the scene name of the room in the shared data, the same room that is then
    // loaded, so that data has to be filled before the join arrives.
    if (ColorfulUIData::I) ColorfulUIData::I->SetRoomColors(room.sceneName);
    hub.LoadGameSceneChallenge(room);
}

// Only while that place is there: the menu has no table, and a restarting game neither a hub nor dialogs.
template<auto& place, auto reaction, class... Args>
void React(Event<Args...>& event) {
    // The place is a template argument and not a captured pointer, so it is read anew at each
    // event. A manager that is replaced after registration is therefore found, and one that is
    // gone is passed over. Through std::invoke the reaction may be a method of the place or a
    // function that takes it as its first parameter.
    event.Add([](Args... args) {
        if (place) std::invoke(reaction, *place, args...);
    });
}
template<auto reaction, class... Args>
void ReactInHub(Event<Args...>& event) {
    React<MainManager::I, reaction>(event);
}
template<auto reaction, class... Args>
void ReactInDialogs(Event<Args...>& event) {
    React<DialogManager::Instance, reaction>(event);
}

}

void AddServerReactions(NetworkService& network) {
    // Data() is dereferenced here, so the data service has to be registered before this function
    // is called.
    Services::Add<MatchStarts>(Make<MatchStarts>(network, &Data()));
    network.Start(FollowDays());

    ReactInHub<&MainManager::SetLostConnectionMain>(network.OnMainConnectionChanged);
    ReactInHub<&MainManager::SetLostConnectionGame>(network.OnGameConnectionChanged);
    ReactInHub<&MainManager::OnOldVersion>(network.OnOldVersion);
    ReactInDialogs<&DialogManager::ShowServerErrorDialog>(network.OnServerError);
    ReactInDialogs<&ShowServerMessage>(network.OnServerMessage);

    ReactInHub<&MainManager::DeleteProgress>(network.OnAccountLost);
    ReactInDialogs<&AskGuest>(network.OnGuestLost);
    ReactInDialogs<&EndSignIn>(network.OnSignedOut);
    // Added without React, as it needs neither hub nor dialogs; the cover and bonus handlers below
    // are added directly for the same reason.
    network.OnSignInRefused.Add(&SocialWrapperBase::SendOnFailedAuth);
    ReactInDialogs<&AskWhichAccount>(network.OnLinkedElsewhere);
    ReactInDialogs<&LeadIntoGame>(network.OnRegistrationLeft);
    ReactInHub<&TellOfLevel>(network.OnLevelUp);
    // The texts are the place here: while none are loaded, no reminder is scheduled.
    React<LocalizationService::I, &RemindOfFreeChips>(network.OnFreeChipsCollect);
    // Sent and answered belong together: the first puts up the loading, the second takes it away.
    // The purchase events below work as the same kind of pair.
    ReactInDialogs<&HoldPlayer>(network.OnItemChangeSent);
    ReactInDialogs<&DialogManager::HideLoading>(network.OnItemChangeAnswered);

    network.OnTableCovered.Add(&CoverTable);
    // Needs a level, so table information that arrives when there is none is not used here.
    React<Level::I, &SetUpTable>(network.OnAwaitedTableInfo);
    network.OnTableUncovered.Add(&UncoverTable);
    ReactInDialogs<&CloseAllLoadingsAndDialogs>(network.OnGameError);
    ReactInHub<&LeaveForMenu>(network.OnTableNotFound);
    ReactInHub<&MainManager::Restart>(network.OnMatchUnreadable);
    ReactInDialogs<&PlayChipsAnimation>(network.OnRoomIsReady);
    ReactInDialogs<&EndSearch>(network.OnRoomRefused);
    ReactInHub<&ReturnToSeat>(network.OnCalledToTable);
    ReactInDialogs<&HoldInBlack>(network.OnSetAside);

    ReactInDialogs<&HoldPlayer>(network.OnPurchaseSent);
    ReactInDialogs<&DialogManager::HideLoading>(network.OnPurchaseAnswered);
    ReactInDialogs<&DialogManager::ShowSuccessfulPurchase>(network.OnPurchased);
    ReactInDialogs<&OfferCurrency>(network.OnPurchaseRefused);
    network.OnRewarded.Add(&ShowBonus);

    ReactInDialogs<&WaitForFriend>(network.OnChallengeSent);
    ReactInHub<&GiveUpChallenge>(network.OnChallengeUnanswered);
    ReactInDialogs<&TellThatFriendIsOffline>(network.OnFriendOffline);
    ReactInDialogs<&HideLoadings>(network.OnChallengeRecalled);
    ReactInDialogs<&ShowChallenge>(network.OnChallengeAccepted);
    ReactInDialogs<&ShowRejection>(network.OnChallengeRejected);
    ReactInDialogs<&ShowWithdrawal>(network.OnChallengeWithdrawn);
    ReactInHub<&JoinFriend>(network.OnJoin);
    // This event has a second handler above, which hides the loadings. They are kept apart because
    // each depends on a different place: the dialogs may be there when the menu is not.
    React<MainMenuManager::I, &ForgetRoomOfChallenge>(network.OnChallengeRecalled);
    React<MainMenuManager::I, &ForgetRoomOfChallenge>(network.OnChallengeOver);
}

/*
 * Shows the search for opponents: it seats those who come, moves the stakes and offers ways out.
 * ShowWindow or ShowTournamentMatchmaking has to come first, since they choose the tab on which
 * the other methods work. From then on the network's events fill and empty the seats. Once
 * matchStart is set, CloseWindow and EndSearch no longer lead back to the rooms. A search that is
 * given up passes through StopMatchmaking, which stops the loading of the table and ends the match
 * in the data service.
 */
#include "game/menu/search/MatchmakingWindow.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/search/MatchmakingWindowBackground.h"
#include "game/menu/search/MatchmakingWindowTab.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/theme/BlinkAnimation.h"

#include <algorithm>

namespace {

constexpr float secondsUntilFriendComes = 10;
constexpr float secondsUntilWayOut = 10; // without anybody

// The window can be closed before it was ever open.
IDataService& Data() {
    return *Services::Get<IDataService>();
}
// Null if there is no such service, so each caller tests it.
NetworkService* Network() {
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    return network ? &*network : nullptr;
}

void ReportEnd(ResultType result) {
    if (AnalyticsManager::I) AnalyticsManager::I->helper->OnMatchmakingEnd(result);
}

}

void MatchmakingWindow::Fields(FieldList& f) {
    f("twoPlayers", twoPlayers);
    f("fourPlayers", fourPlayers);
    f("tournament", tournament);
    f("matchmakingBackground", matchmakingBackground);
    f("playersBaseUI", playersBaseUI);
    f("badConnection", badConnection);
    f("roomLogo", roomLogo);
    f("roomName", roomName);
    f("txtFeeAmount", txtFeeAmount);
    f.Action("Leave", &MatchmakingWindow::Leave);
}

void MatchmakingWindow::Enabled() {
    Keys::OnPressed.AddForNow(this, &MatchmakingWindow::PressKey);
    if (MainManager::I)
        MainManager::I->OnLostConnectionMain.AddForNow(this, &MatchmakingWindow::OnLostConnectionMain);
    NetworkService* network = Network();
    // The keys and the lost connection are heard even without a network service, as an offline
    // search uses this window too.
    if (!network) return;
    network->OnPlayerEnter.AddForNow(this, &MatchmakingWindow::SeatPlayer);
    network->OnPlayerEntered.AddForNow(this, &MatchmakingWindow::OnPlayerEntered);
    network->OnPlayerLeft.AddForNow(this, &MatchmakingWindow::OnPlayerLeft);
    network->OnMatchStart.AddForNow(this, &MatchmakingWindow::OnMatchStart);
    network->OnMatchEnd.AddForNow(this, &MatchmakingWindow::OnMatchEnd);
    network->OnChallengeLeft.AddForNow(this, &MatchmakingWindow::ChallengeLeftHandler);
}

void MatchmakingWindow::Disabled() {
    // Whoever waits for CurrencyAnimationForLocalMatch would otherwise wait on a result that may
    // never be completed once the window is gone.
    animation.Cancel();
}

// Whose line is gone can give up his seat, as long as nobody can tell him how it goes on.
void MatchmakingWindow::Frame() {
    const NetworkService* network = Network();
    const bool isCutOff = !matchStart && Data().Match().HasSeat() && network && network->IsMatchOutOfReach();
    // The sign itself remembers the last state, so the rest runs only when the line breaks or
    // comes back.
    if (isCutOff == badConnection->IsActive()) return;
    badConnection->SetActive(isCutOff);
    currentTab->SetCrossButton(isCutOff);
    // With the line back, or the match started, the question whether to leave no longer stands.
    if (!isCutOff && DialogManager::Instance)
        DialogManager::Instance->HideOpenedDialog(UniversalDialogType::MatchLeave);
}

bool MatchmakingWindow::DoneMoving() const {
    return !currentTab || !currentTab->isCurrencyMoving;
}

// --- The search

void MatchmakingWindow::ShowWindow(const Search& newSearch) {
    // Closing the window sets this to true, so each new search has to take it back.
    if (NetworkService* network = Network()) network->IgnoreRoomIsReady = false;
    search = newSearch;
    matchStart = false;
    ShowTab(search.playerCount > 2 ? fourPlayers : twoPlayers);
    ShowRoom();
    ShowStakes();
    currentTab->SetupMyPlayer();
    const OfflineRoomData& room = Data().OfflineRoom();
    // The cross is missing at first for a challenge and for a player whose total is 1 or less.
    // With a total of 2 it is there from the start.
    const bool canLeave = !search.isChallenge && Data().User().gamesAmount.total > 1;
    // An offline room for All Fives, or one with IsRobot set, goes to InitRobots instead and gets
    // no cross.
    const bool comesOneByOne =
        search.isOffline && room.DominoType() != DominoMatchType::AllFive && !room.IsRobot;
    currentTab->SetCrossButton(canLeave && (comesOneByOne || !search.isOffline));
    if (comesOneByOne) {
        // The handle is kept because CurrencyAnimationForLocalMatch must not move the stakes
        // before everybody has come.
        arrivals = currentTab->Start(currentTab->InitDraw());
    } else if (search.isOffline) {
        currentTab->InitRobots();
    }
    // A challenge closes by itself if the friend stays away, while an open online search only gets
    // its cross.
    if (search.isChallenge) Start(CloseWithoutFriend());
    if (!search.isOffline && !search.isChallenge) Start(OfferWayOut());

    if (MainManager::I) MainManager::I->SetState(GameState::MatchMaking);
    if (AnalyticsManager::I) AnalyticsManager::I->helper->OnMatchmakingOpen(search.isOffline);
}

void MatchmakingWindow::ShowTournamentMatchmaking() {
    search = {};
    // The players are known already, so there is no search to give up: Frame, CloseWindow and
    // EndSearch take the match for started.
    matchStart = true;
    ShowTab(tournament);
    matchmakingBackground->HideBackground();
    currentTab->HideCrossButton();
    currentTab->SetupMyPlayer();
    for (const SimplePlayerInfo& player : Data().Match().players) currentTab->AddPlayer(player);
    if (MainManager::I) MainManager::I->SetState(GameState::MatchMaking);
}

void MatchmakingWindow::ShowTab(Ref<MatchmakingWindowTab> tab) {
    // Set before the window is made active, since events and Frame can reach the tab from that
    // moment.
    currentTab = tab;
    for (const Ref<MatchmakingWindowTab>& each : {twoPlayers, fourPlayers, tournament})
        each->Object().SetActive(each == tab);
    playersBaseUI->SetActive(tab != tournament);
    badConnection->SetActive(false);
    Object().SetActive(true);
    currentTab->Reset();
}

void MatchmakingWindow::ShowRoom() {
    // The tutorial takes its scene from the settings and not from the chosen room.
    const bool isTutorial = Data().Match().isTutorial;
    const RoomTheme& theme = RoomThemes::Of(isTutorial ? Data().Settings().GameplayConstants.TutorialSceneName
                                                       : Data().Room().sceneName);
    matchmakingBackground->ShowBackground();
    matchmakingBackground->SetupImageBySceneType(theme.type);
    roomLogo->picture = theme.Emblem();
    roomName->text = theme.name;
}

void MatchmakingWindow::ShowStakes() {
    currentTab->SetPrizeText(search.prize);
    const int wager = search.isOffline ? Data().OfflineRoom().wager : Data().Room().wager;
    txtFeeAmount->text = AmountHelper::GetFullText(wager);
}

void MatchmakingWindow::InitReplay() {
    currentTab->Reset();
    currentTab->SetupMyPlayer();
    for (const SimplePlayerInfo& player : Data().Match().players) {
        currentTab->AddPlayer(player);
        if (player.Id != Data().User().userId) currentTab->SetLeaver(player.Id); // until he says yes
    }
    if (MainManager::I) MainManager::I->SetState(GameState::MatchMaking);
}

Routine MatchmakingWindow::CurrencyAnimationForLocalMatch(AsyncResult<> result) {
    // Kept so that Disabled can cancel it.
    animation = result;
    if (arrivals) co_await While([this] { return static_cast<bool>(arrivals); });
    const OfflineRoomData& room = Data().OfflineRoom();
    std::uint64_t& chips = Data().User().dominoChipsAmount;
    // The amount is unsigned, so no more is taken than is there: a bet of 500 from 300 chips
    // leaves 0 and doesn't wrap round. A negative bet takes nothing.
    chips -= std::min<std::uint64_t>(chips, static_cast<std::uint64_t>(std::max(room.Bet, 0)));
    co_await currentTab->MoveStakes(room.wager);
    result.Complete();
}

// --- What the server tells

void MatchmakingWindow::SeatPlayer(const SimplePlayerInfo& player) {
    currentTab->AddPlayer(player);
    // Somebody has come, so the way out that OfferWayOut may have opened is closed again.
    currentTab->HideCrossButton();
}

void MatchmakingWindow::OnPlayerEntered(const SimplePlayerInfo& player, int) {
    SeatPlayer(player);
}

void MatchmakingWindow::OnPlayerLeft(const SimplePlayerInfo& player) {
    // Outside the search the seat is kept and its player marked as gone. During it the seat is
    // emptied for somebody else.
    if (MainManager::I && MainManager::I->State() != GameState::MatchMaking) {
        currentTab->SetLeaver(player.Id);
        return;
    }
    currentTab->Reset(player.Id);
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    // In a rematch the others were chosen, so the player is asked whether to seek new ones or go
    // back.
    if (Data().Match().isRematch && dialogs)
        dialogs->ShowPlayerLeftDialog({this, &MatchmakingWindow::SeekOthers}, player.FirstName(),
                                      {this, [this] { CloseWindow(true); }});
}

void MatchmakingWindow::SeekOthers() {
    // The next match is begun before chooseRoomData is read for the server, so this order has to
    // stay.
    MatchStartConfig::Last(Data()).PlayAgain().Begin(Data());
    currentTab->Reset();
    currentTab->SetupMyPlayer();
    if (NetworkService* network = Network()) network->ChooseRoom(Data().RoomsCollection().chooseRoomData);
}

void MatchmakingWindow::OnMatchStart(bool, bool) {
    if (Data().Match().IsNetworkGame) SoundManager::PlayOneShot(SoundEffectType::NetworkGameStarted);
    // Also ends the loop in OfferWayOut and bars the ways out.
    matchStart = true;
    currentTab->cup->Pulse();
    if (!Data().Match().IsRevenge()) currentTab->FillFreeSeats();
}

void MatchmakingWindow::OnMatchEnd(const std::string& winner, const std::vector<SimplePlayerInfo>&) {
    Data().Match().FastWinner = winner;
}

void MatchmakingWindow::ChallengeLeftHandler() {
    if (search.isChallenge) EndSearch();
}

// A friend who has accepted and doesn't come.
Routine MatchmakingWindow::CloseWithoutFriend() {
    co_await Seconds(secondsUntilFriendComes);
    // Nothing is closed if anybody else sits here by now or the player has his seat.
    if (!currentTab->IsAlone() || Data().Match().HasSeat()) co_return;
    if (NetworkService* network = Network()) {
        network->LeaveChallenge();
        // Tells the listeners of a rejection, as if the friend had refused. It must come before
        // EndSearch, which resets the challenge from which the friend is read.
        network->OnChallengeRejected.Raise(Data().Challenge().FriendOf(Data().User().userId));
    }
    EndSearch();
}

// New players are not to leave their first matches by mistake, but nobody has to wait for ever.
Routine MatchmakingWindow::OfferWayOut() {
    for (float seconds = 0; !matchStart; co_await NextFrame()) {
        // Only an unbroken wait counts: after 9 seconds alone and a guest who leaves again, the
        // full 10 begin anew.
        seconds = currentTab->IsAlone() ? seconds + Clock::Delta() : 0;
        if (seconds >= secondsUntilWayOut) currentTab->SetCrossButton(true);
    }
}

// The server would go on seeking, and take the stake. The hub tells of the broken line. Who has a seat keeps
// it.
void MatchmakingWindow::OnLostConnectionMain() {
    if (search.isOffline || Data().Match().HasSeat()) return;
    if (NetworkService* network = Network()) network->StopSeeking();
    // Closes without GoBackToRooms, so no cancelled search is reported and ReturnFromMatch isn't
    // called.
    StopMatchmaking();
}

// --- The ways out

void MatchmakingWindow::HideWindow() {
    // Only hides: the server isn't told, and the match in the data service isn't ended, unlike in
    // CloseWindow.
    if (currentTab) currentTab->Reset();
    Object().SetActive(false);
}

void MatchmakingWindow::CloseWindow(bool shouldSendEventToServer) {
    // Stands before the early return, so it takes effect even if the match has started or the
    // window isn't open.
    if (NetworkService* network = Network()) network->IgnoreRoomIsReady = true;
    if (matchStart || !IsActive()) return;
    if (shouldSendEventToServer && !search.isOffline && Network())
        Network()->LeaveGameViaMatchmakingWindowClose();
    GoBackToRooms();
}

void MatchmakingWindow::EndSearch() {
    if (matchStart || !IsActive()) return;
    // Stops the seeking, where CloseWindow tells the server that the player leaves the game.
    if (!search.isOffline && Network()) Network()->StopSeeking();
    GoBackToRooms();
}

void MatchmakingWindow::GoBackToRooms() {
    StopMatchmaking();
    ReportEnd(ResultType::Canceled);
    MainManager::ReturnFromMatch();
}

// A question that opened at once would take the same press for an answer.
void MatchmakingWindow::PressKey(Keys::Key key) {
    // The key does what the cross does, and only while the tab allows leaving.
    if (key == Keys::Key::Back && currentTab->CanLeave()) CallLater(0, &MatchmakingWindow::Leave);
}

// His stake may be at the table already.
void MatchmakingWindow::Leave() {
    const Callback<> leave(this, [this] { CloseWindow(true); });
    if (!Data().Match().HasSeat()) return leave();
    if (DialogManager::Instance) DialogManager::Instance->ShowMatchLeaveDialog(leave, {}, {});
}

void MatchmakingWindow::StopMatchmaking() {
    // A table that is already loading would otherwise still open after the search was given up.
    if (MainManager::I) MainManager::I->StopLoadGameScene();
    CloseMatchmaking();
}

void MatchmakingWindow::CloseMatchmaking() {
    if (NetworkService* network = Network()) network->IgnoreRoomIsReady = true;
    Object().SetActive(false);
    // The challenge and the match are gone after this, so callers must read what they need of them
    // beforehand.
    Data().Challenge().Reset();
    MatchStartConfig::End(Data());
}

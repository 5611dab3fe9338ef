/*
 * Keeps two web socket connections, a main one for the signed-in player and one for his table, and
 * turns their status changes into events, sign-in steps and ways back to a match. Each new
 * connection replaces the old one of its kind and gets its handlers at once; server messages then
 * go to the main or game message object, and replies to the callback sent along with the request.
 * What has to wait runs in routines whose handles are kept, so that a new status or a release can
 * stop them. The table's connection needs the stored address and the current room to be set
 * beforehand.
 */
#include "game/net/NetworkService.h"

#include "engine/scene/Clock.h"
#include "engine/services/IPhone.h"
#include "engine/store/Preferences.h"
#include "engine/text/Utf8.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2591.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomData.h"
#include "game/net/SettingsDataMock.h"
#include "game/net/WebSocketProvider.h"
#include "game/net/http/StoredHttpRequests.h"
#include "game/net/messages/GameServerMessages.h"
#include "game/net/messages/MainServerMessages.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"

namespace {

// In seconds of real time.
constexpr double timeBetweenPis = 2;
constexpr double timeToReopen = 1; // where the server closes the connection to the table again and again
// The wait for the server's description of the table before "play" is sent again.
constexpr double timeForTable = 10;

// A header has only ASCII letters.
std::string PrintForHeader(const Json& who) {
    const std::string text = who.Print();
    std::string header;
    // Next moves the position past the letter that it reads, so the loop has no step of its own.
    for (std::size_t at = 0; at < text.size();) {
        const char32_t letter = Utf8::Next(text, at);
        if (letter < 0x80) {
            header += static_cast<char>(letter);
        } else if (letter < 0x10000) {
            header += fmt::format("\\u{:04x}", static_cast<unsigned>(letter));
        } else { // in two halves
            const unsigned rest = letter - 0x10000;
            header += fmt::format("\\u{:04x}\\u{:04x}", 0xD800 + (rest >> 10), 0xDC00 + (rest & 0x3FF));
        }
    }
    return header;
}

// Who waits for a reply is told.
void LetGo(Own<WebSocketProvider>& connection) {
    // The pointer is cleared only after CloseSocket has returned, so during that call the member
    // still holds the old connection.
    if (connection) connection->CloseSocket();
    connection = nullptr;
}

// Asks the connection to leave but does not drop it, unlike LetGo.
void SendCloseMe(const Ref<WebSocketProvider>& connection) {
    if (connection) connection->Leave();
}

}

// Members are built in the order of the class. The helpers get *this before later members such as
// the sockets and the unpaid claims exist, so their constructors must not use those.
NetworkService::NetworkService(Ref<IDataService> dataService, Ref<SettingsDataMock> settingsDataMock)
    : log(LogProvider::GetLogger("NetworkService")),
      dataService(dataService),
      settingsDataMock(settingsDataMock),
      mainMessages(Make<MainServerMessages>(*this, dataService, settingsDataMock)),
      gameMessages(Make<GameServerMessages>(*this, dataService, settingsDataMock)),
      storedHttpRequests(Make<StoredHttpRequests>(*this, settingsDataMock)) {
    unpaidPrizes.ReleaseAll(); // of games that ended with the game itself
}

NetworkService::~NetworkService() = default;

void NetworkService::Dispose() {
    // Otherwise the routine would go on waking every two seconds with no connection to send on.
    DeactivatePiSending();
    LetGo(mainSocketProvider);
    LetGo(gameSocketProvider);
}

// Only what both connections share. The handlers for status and server messages differ, and
// whoever opens the connection adds them.
void NetworkService::ListenTo(WebSocketProvider& connection) {
    connection.OnReloginNeeded.Add(this, &NetworkService::OnReloginNeeded);
    connection.OnSignedOut.Add(this, &NetworkService::TellSignedOut);
    connection.OnUnanswered.Add(this, &NetworkService::TellOfNoLine);
}

void NetworkService::TellOfNoLine(const ResponseAction& response) {
    if (response) Start(SayThatThereIsNoLine(response));
}

// The response is taken by value because the routine outlives the call, and the caller's own may
// be gone by the next frame.
Routine NetworkService::SayThatThereIsNoLine(ResponseAction response) {
    co_await NextFrame();
    response(WebResponse::NoLine());
}

// --- The main connection

void NetworkService::AppendMainServer(std::string_view token, bool forReconnecting) {
    log.Info("AppendMainServer from");
    // Both early returns come before LetGo, so without a token or an address the present
    // connection stays as it is.
    if (token.empty()) return;
    if (settingsDataMock->actualServerUrl.empty()) {
        log.Info("No game server is known yet");
        return;
    }
    Json who;
    who.Add("token", token);
    who.Add("deviceHash", Services::Get<IPhone>()->DeviceId());

    LetGo(mainSocketProvider);
    mainSocketProvider = Make<WebSocketProvider>("main", settingsDataMock->actualServerUrl,
                                                 Header{"auth", PrintForHeader(who)}, forReconnecting);
    mainSocketProvider->OnSocketStatusChanged.Add(this, &NetworkService::OnMainSocketStatusChangedHandler);
    mainSocketProvider->OnServerResponse.Add(mainMessages.get(), &MainServerMessages::OnMainServerResponse);
    mainSocketProvider->staysOpen = true;
    ListenTo(*mainSocketProvider);
}

void NetworkService::OnMainSocketStatusChangedHandler(InternalSocketStatus status) {
    // Each change of status ends a sign-in that still waits for stored results; an opened line
    // starts it from the beginning.
    Stop(completingSignIn);
    switch (status) {
    case InternalSocketStatus::Closed:
        SetSignInComplete(false);
        ForgetChallenge();
        break;
    case InternalSocketStatus::ClosedAfterError:
        // Unlike after Closed, isSignInComplete keeps its value. If it was true, the next
        // CompleteSignIn raises OnSignInComplete again, but not OnIsSignInValueChanged.
        ReportSlowConnectionMain(true);
        ForgetChallenge();
        break;
    case InternalSocketStatus::Opened:
    case InternalSocketStatus::OpenedReconnect:
        ReportSlowConnectionMain(false);
        // A leave that was never answered is repeated before the profile is asked for. The body is
        // passed as a copy, so the call may change the member.
        if (unheardLeave) LeaveUntilHeard(*unheardLeave);
        completingSignIn = Start(CompleteSignIn());
        break;
    }
}

// What the player has won without the server counts in the profile that he then sees.
Routine NetworkService::CompleteSignIn() {
    const AsyncResult<> areResultsSent;
    storedHttpRequests->SendAllBefore({this, [=] { areResultsSent.Complete(); }});
    co_await Until([=] { return areResultsSent.IsDone(); }); // in this frame if there are none
    // Set before the event, so that whoever hears OnSignInComplete already finds
    // IsSignInComplete() true.
    SetSignInComplete(true);
    ClaimEarnings();
    OnSignInComplete.Raise();
    // By the time of its answer he has been told where his table is, if there is one.
    const auto returnToSeat = [this](const WebResponse& reply) {
        const bool isAwaited =
            dataService->Match().HasSeat() && Situation::PresentState() == GameState::MatchMaking;
        if (!isAwaited || reply.IsUnanswered()) return;
        GoToTable();
        // Still no connection means that no address was stored and AppendGameServer returned
        // early: the seat cannot be reached.
        if (!gameSocketProvider) gameMessages->GiveUpTable();
    };
    RequestProfileInfo("", {this, returnToSeat});
    RequestRooms();
}

void NetworkService::SetSignInComplete(bool isComplete) {
    if (isComplete == isSignInComplete) return;
    isSignInComplete = isComplete;
    OnIsSignInValueChanged.Raise();
}

void NetworkService::ResetSignIn() {
    // The routines go first, so that none of them carries on a sign-in while the connections are
    // taken down.
    for (const Handle& question : {signingIn, linking, completingSignIn}) Stop(question);
    ReleaseGameSocket();
    LetGo(mainSocketProvider);
    // Written directly and not through SetSignInComplete, so this line raises no event.
    isSignInComplete = hasGivenUpSeat = false;
    unheardLeave.reset(); // whoever signs in next has left nothing
}

void NetworkService::OnReloginNeeded() {
    const bool isGuest = IsGuestLoginNow || StoredAccount::IsPresentUser();
    (isGuest ? OnGuestLost : OnAccountLost).Raise();
}

void NetworkService::SendToMainSocket(std::string_view name, Json body, const ResponseAction& response,
                                      const SendOptions& options) {
    // The body is not kept for a later connection: the request is over, and whoever sent it must
    // ask again.
    if (!mainSocketProvider) return TellOfNoLine(response);
    mainSocketProvider->Send(name, std::move(body), response, options);
}

void NetworkService::CleanMainQueue() {
    if (mainSocketProvider) mainSocketProvider->ClearLists();
}

void NetworkService::SendCloseMeMainSocket() {
    SendCloseMe(mainSocketProvider.get());
}

// Not one that has been opened meanwhile.
void NetworkService::DisposeMainSocket(float waitSeconds) {
    CallLater(waitSeconds, [present = Ref(mainSocketProvider.get())] { SendCloseMe(present); });
}

// --- The connection to the table

void NetworkService::AppendGameServer(bool forReconnecting) {
    log.Info("AppendGameServer from");
    // Here the old connection goes before the address is checked, so without an address there is
    // none afterwards. CompleteSignIn relies on that.
    ReleaseGameSocket();
    const std::string url = Preferences::Text("gameServerUrl");
    if (url.empty()) return;
    // He is going to a table now; an old leave must not be repeated when the main line next opens.
    unheardLeave.reset();
    goOfflineAfterGameMiss = false; // he stayed away from the table before
    const RoomData& room = dataService->Room();
    // The current room may change while this connection is open; IsOnWayToTable compares the two.
    roomOfGameSocket = room.GetCurrentRoomId();
    const PlayerData& player = dataService->Player();
    Json who;
    who.Add("roomId", room.GetCurrentRoomId());
    who.Add("tableIndex", room.GetCurrentTableIndex());
    who.Add("userId", dataService->User().userId);
    who.Add("name", PlayerData::FullName(player.firstName, player.lastName));

    gameSocketProvider =
        Make<WebSocketProvider>("game", url, Header{"game", PrintForHeader(who)}, forReconnecting);
    gameSocketProvider->OnSocketStatusChanged.Add(this, &NetworkService::OnGameSocketStatusChangedHandler);
    gameSocketProvider->OnServerResponse.Add(gameMessages.get(), &GameServerMessages::OnGameServerResponse);
    ListenTo(*gameSocketProvider);
}

void NetworkService::ReleaseGameSocket() {
    // ReopenGameSocket gets here through AppendGameServer and so stops itself, which is why that
    // call has to remain its last step.
    Stop(reopening);
    Stop(endingPause);
    DeactivatePiSending();
    LetGo(gameSocketProvider);
    // Set by hand, or IsGameSocketOpen could still say yes of a connection that is gone.
    gameSocketStatus = InternalSocketStatus::Closed;
    // awaitingTableInfo and its repeated question stay untouched, so a wait for the table outlasts
    // the change of connection.
    isReturning = false;
}

void NetworkService::GoToTable() {
    // A connection that already leads to the current room is kept, along with the requests that
    // wait on it.
    if (!IsOnWayToTable()) AppendGameServer();
}

// He is there, or his line will come back by itself.
bool NetworkService::IsOnWayToTable() const {
    return gameSocketProvider && !gameSocketProvider->IsOver() &&
           roomOfGameSocket == dataService->Room().GetCurrentRoomId();
}

bool NetworkService::IsMatchOutOfReach() const {
    // On the way to a table only its own line counts, even if the main one is down. Otherwise the
    // main one has to bring the news.
    return IsOnWayToTable() ? gameSocketStatus == InternalSocketStatus::ClosedAfterError
                            : Situation::LostConnectionMain();
}

bool NetworkService::IsGameSocketOpen() const {
    return gameSocketStatus == InternalSocketStatus::Opened ||
           gameSocketStatus == InternalSocketStatus::OpenedReconnect;
}

void NetworkService::OnGameSocketStatusChangedHandler(InternalSocketStatus status) {
    gameSocketStatus = status;
    // The new line has to be accepted first: SendPlay starts them again after a positive answer to
    // "play".
    DeactivatePiSending();
    // roundBonus is kept, so the next DeactivateRoundPause sends it.
    Stop(endingPause);
    switch (status) {
    case InternalSocketStatus::Closed: reopening = Start(ReopenGameSocket()); break;
    case InternalSocketStatus::Opened: ReportSlowConnectionGame(false); break;
    case InternalSocketStatus::ClosedAfterError:
        ReportSlowConnectionGame(true);
        if (awaitingTableInfo) OnTableUncovered.Raise(0); // the player is told, and may not want to wait
        break;
    case InternalSocketStatus::OpenedReconnect:
        isReturning = true;
        ReportSlowConnectionGame(false);
        // With no table on this side there is nothing to return to, so the restored line is ended
        // again.
        if (!Situation::HasTable()) DisposeGameSocket();
        break;
    }
}

// During a match the server closes the connection only by mistake.
Routine NetworkService::ReopenGameSocket() {
    // Reopened at 50.0 and closed at 50.4, it waits a full second; closed at 51.2, it goes on at
    // once. The initial -1 gives a sum of 0, so the first attempt does not wait.
    if (Clock::RealTime() < gameReopenedAt + timeToReopen) co_await RealSeconds(timeToReopen);
    // Looked up after the wait, during which the match may have ended.
    const Ref<OpenTable> table = OpenTable::Present();
    const bool isPlaying = table && table->IsNetworkGameStarted;
    if (!isPlaying || Situation::PresentState() != GameState::Game) co_return;
    gameReopenedAt = Clock::RealTime();
    AppendGameServer(true);
}

void NetworkService::SendToGameSocket(std::string_view name, Json body, const ResponseAction& response,
                                      const SendOptions& options) {
    if (!gameSocketProvider) return TellOfNoLine(response);
    gameSocketProvider->Send(name, std::move(body), response, options);
}

void NetworkService::CleanGameQueue() {
    if (gameSocketProvider) gameSocketProvider->ClearLists();
}

void NetworkService::SendCloseMeGameSocket() {
    SendCloseMe(gameSocketProvider.get());
}

void NetworkService::DisposeGameSocket(float waitSeconds) {
    roomOfGameSocket.clear(); // it leads to no table any more, also while the goodbye waits
    CallLater(waitSeconds, [this, present = Ref(gameSocketProvider.get())] {
        // If there was no connection then and is none now, the two are equal as well, and a wait
        // for the table is still ended.
        if (present.Get() != gameSocketProvider.get()) return; // that of another table is there by now
        DeactivatePiSending();
        DeactivateAwaitingTableInfo();
        SendCloseMe(present);
    });
}

void NetworkService::ActivatePiSending() {
    // A second routine beside the first would send twice as often.
    if (!piSending) piSending = Start(SendPi());
}

void NetworkService::DeactivatePiSending() {
    Stop(piSending);
}

Routine NetworkService::SendPi() {
    while (true) {
        // The wait comes first, so nothing is sent in the first two seconds.
        co_await RealSeconds(timeBetweenPis);
        SendToGameSocket("pi");
    }
}

// --- How good the connections are

void NetworkService::ReportSlowConnectionMain(bool isSlow) {
    OnMainConnectionChanged.Raise(isSlow);
}

void NetworkService::ReportSlowConnectionGame(bool isSlow) {
    SendConnectionQualityChanged(isSlow);
    OnGameConnectionChanged.Raise(isSlow);
}

void NetworkService::SendConnectionQualityChanged(bool isSlow) {
    (isSlow ? OnBadConnectionRegistered : OnGoodConnectionRegistered).Raise();
}

// --- Waiting for the table

void NetworkService::ActivateTableInfoAwaiting() {
    log.Info("# ActivateTableInfoAwaiting");
    // While the line is broken the status handler takes the cover away, so none is laid then. The
    // waiting itself goes on.
    if (gameSocketStatus != InternalSocketStatus::ClosedAfterError) OnTableCovered.Raise();
    awaitingTableInfo = true;
    // ReturnToMissedGame comes here after each accepted "play", so the ten seconds start anew
    // instead of a second routine running beside the first.
    Stop(askingForTable);
    askingForTable = Start(AskForTableAgain());
}

void NetworkService::EndTableInfoAwaiting() {
    awaitingTableInfo = isReturning = false;
    Stop(askingForTable);
}

void NetworkService::DeactivateAwaitingTableInfo() {
    // Without a wait nothing is raised, so a cover that lies there for another reason stays.
    if (!awaitingTableInfo) return;
    EndTableInfoAwaiting();
    OnTableUncovered.Raise(0);
}

// The question or its answer may be lost with a connection.
Routine NetworkService::AskForTableAgain() {
    while (true) {
        // Without any answer "play" goes out after 10, 20 and 30 seconds and so on; an answer
        // restarts the count or ends it.
        co_await RealSeconds(timeForTable);
        ReturnToMissedGame();
    }
}

// --- Back to the table

void NetworkService::SendPlay(const ResponseAction& onResponse) {
    const auto take = [=, this](const WebResponse& reply) {
        // The caller comes first, as he may begin or end the wait for the table. IsReturning() can
        // therefore stay true through awaitingTableInfo even though isReturning is cleared below.
        onResponse(reply);
        if (reply.IsUnanswered()) return AskForTableAfter(reply);
        isReturning = false;
        if (reply.IsAccepted()) return ActivatePiSending();
        // The others have left while he was on his way.
        if (Situation::PresentState() == GameState::MatchMaking) gameMessages->GiveUpTable();
    };
    Json body;
    body.Add("adViews", 9999);
    SendToGameSocket("play", body, {this, take}, {.highPriority = true, .isUnique = true});
}

// A new line leads back to the table by itself.
void NetworkService::AskForTableAfter(const WebResponse& noAnswer) {
    // During a wait for the table AskForTableAgain repeats the question anyway, so asking here as
    // well would double it.
    const bool isForgotten = noAnswer.result == WebResponseResult::Timeout && !awaitingTableInfo;
    if (isForgotten && isReturning && Situation::HasTable()) ReturnToMissedGame();
}

// A new call replaces one that is still waiting, whose onResponse is then not heard.
void NetworkService::DeactivateRoundPause(const Callback<>& onResponse) {
    Stop(endingPause);
    endingPause = Start(EndRoundPause(onResponse));
}

// Not before the player has seen how the round ended. A bonus that went down with the line is told again
// after the next "play".
Routine NetworkService::EndRoundPause(Callback<> onResponse) {
    const PW2591_ShowRoundSummaryCondition summary(dataService->Match());
    // Else at once: the match may start in this very frame, and ends this.
    if (summary.GoWatchAdForReward()) co_await While([=] { return summary.GoWatchAdForReward(); });
    // An answer clears the bonus and ends the loop. Without one the result is cancelled and the
    // bonus kept: it is sent again if the line is open, else the routine ends.
    while (roundBonus) {
        const AsyncResult<> isAnswered;
        AddMatchPoints(*roundBonus, isAnswered);
        co_await isAnswered;
        if (isAnswered.IsDone()) roundBonus.reset();
        // This holds even if the bonus has just been answered: "continueMatch" is not sent, and
        // onResponse hears nothing.
        if (!IsGameSocketOpen()) co_return;
    }
    SendToGameSocket("continueMatch", {}, onResponse);
}

void NetworkService::ForgetRoundBonus() {
    // Stopped before the bonus is cleared, or the routine would leave its loop and send
    // "continueMatch".
    Stop(endingPause);
    roundBonus.reset();
}

void NetworkService::ReturnToMissedGame() {
    // Set before "play" is sent, because AskForTableAfter repeats a timed-out question only while
    // this is true.
    isReturning = true;
    const auto awaitTable = [this](const WebResponse& reply) {
        if (reply.IsUnanswered()) return;
        DeactivateRoundPause();
        if (reply.IsAccepted() && Situation::HasTable()) {
            ActivateTableInfoAwaiting();
        } else {
            // Not DeactivateAwaitingTableInfo, which does nothing unless a wait was under way: the
            // cover has to go in any case.
            EndTableInfoAwaiting();
            OnTableUncovered.Raise(0);
        }
    };
    SendPlay({this, awaitTable});
}

// Does not wait for a description of the table. Here a timeout also ends the pause and lifts the
// cover, as an answer does.
void NetworkService::ReturnToMissedGameAfterAd() {
    const auto goOn = [this](const WebResponse& reply) {
        if (reply.result == WebResponseResult::NoLine) return; // the next one brings him back
        DeactivateRoundPause();
        OnTableUncovered.Raise(0);
    };
    SendPlay({this, goOn});
}

// --- Matches without the server

AsyncResult<bool> NetworkService::FinishDrawOrBlockMatch(bool earnXp) {
    const std::string& room = dataService->OfflineRoom().offlineRoomId;
    if (room.empty()) { // the server does not know of the match
        AsyncResult<bool> isKnown;
        // Completed before it is returned, so whoever awaits it goes on at once.
        isKnown.Complete(false);
        return isKnown;
    }
    MatchData& match = dataService->Match();
    // Read from the match data during the call, so the match must not have been replaced by then.
    const bool isWinner = match.MyPlayerInfo().Id == match.gameWinnerId;
    return storedHttpRequests->Send(room, isWinner, earnXp);
}

void NetworkService::DeleteStoredData() {
    storedHttpRequests->RemoveAll();
}

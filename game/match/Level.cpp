/*
 * Sets up the table for a match, offline or on the server, and follows it to its end. Offline it
 * seats bots and deals by itself. On the server the seats are built when a match or round starts,
 * and the server is then told that this player is ready. The state of the match lies in the data
 * service's MatchData, while Players holds one seat object for each of its players, in the same
 * order. SetupMatch and InitLevel both renew the subscriptions, through which rounds, profiles and
 * lost connections arrive.
 */
#include "game/match/Level.h"

#include "engine/scene/SceneObject.h"
#include "engine/store/Preferences.h"
#include "game/core/MainManager.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/ProfileInfoServer.h"
#include "game/data/SettingsData.h"
#include "game/data/UserData.h"
#include "game/match/DynamicElementsScript.h"
#include "game/net/NetworkService.h"
#include "game/table/MatchData.h"
#include "game/table/OfflineTable.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

namespace {

constexpr int prizeWithoutBet = 100;
constexpr float secondsWithoutTable = 10; // until the player may leave a match that he cannot reach

// To what the server does not know yet.
void Add(std::string_view key, int amount) {
    Preferences::SetWhole(key, Preferences::Whole(key) + amount);
}

}

void Level::Fields(FieldList& f) {
    f("DynamicElementScript", DynamicElementScript);
    f("Players", Players);
    f("baseInterface", baseInterface);
}

void Level::Created() {
    present = I = this;
    dataService = Services::Get<IDataService>();
}

MatchData& Level::Match() const {
    return dataService->Match();
}

bool Level::IsOffline() const {
    return !Match().IsNetworkGame;
}

bool Level::IsSeated() const {
    // A negative index turns into a huge number by the cast and fails the comparison below, so it
    // counts as not seated.
    const auto mySeat = static_cast<std::size_t>(Match().myPlayerIndex);
    return mySeat < Players.size() && Players[mySeat];
}

PlayerBehavior& Level::MyPlayer() const {
    // Throws if the index is outside the list, so ask IsSeated first when the seats may not be
    // built yet.
    return *Players.at(static_cast<std::size_t>(Match().myPlayerIndex));
}

// --- Setting a match up

void Level::SetupMatch(const MatchStartConfig& config) {
    isSetUp = true;
    if (SoundManager::I) SoundManager::I->PlayOneShot(SoundEffectType::MatchStart);
    Subscribe();
    // A server match of all fives deals nothing here. The two deals also return at once when the
    // match is not offline.
    if (config.matchType == MatchStartConfig::MatchType::LocalDrawBlock) {
        InitStartDataDraw();
    } else if (config.matchType != MatchStartConfig::MatchType::ServerAllFive) {
        InitStartData();
    }
}

void Level::InitLevel() {
    isSetUp = true;
    Subscribe();
    if (!IsOffline()) {
        AskForMissedTable();
    } else if (dataService->OfflineRoom().DominoType() == DominoMatchType::AllFive) {
        InitStartData();
    } else {
        InitStartDataDraw();
    }
}

// One that came before the table was there could not be laid.
void Level::AskForMissedTable() {
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    if (network && network->IsAwaitingTableInfo()) network->ReturnToMissedGame();
}

void Level::InitStartData() {
    if (!IsOffline()) return;
    // Called for each deal here, whereas InitStartDataDraw calls it only if there are no players
    // yet.
    SeatLocalBots(*dataService);
    Deal();
}

void Level::InitStartDataDraw() {
    if (!IsOffline()) return;
    if (Match().players.empty()) SeatLocalBots(*dataService);
    Deal();
}

void Level::Deal() {
    MatchData& match = Match();
    // The players must be in the match by now: the own seat is set, the tiles are given out, and
    // their number decides how many seats are built.
    match.SetMyPlayerIndex(dataService->User().userId);
    match.GenerateRandomBonesForPlayers(dataService->Settings().GameplayConstants);
    SetUpLevel(static_cast<int>(match.players.size()));
}

void Level::InitPlayAgain(bool) {
    ResetGame(true);
}

void Level::SetUpLevel(int playerCount) {
    // The objects are destroyed before the list is cleared, since the list is what leads to them.
    // The new ones are added in order, so that a player's index in the match is also his index in
    // Players.
    for (const Ref<PlayerBehavior>& player : Players) player->Object().Destroy();
    Players.clear();
    for (int seat = 0; seat < playerCount; ++seat) {
        Players.push_back(&SceneObject::New("seat", &Object()).Add<PlayerBehavior>());
    }
}

void Level::SetUpLevelFromAppStart(int playerCount) {
    SetUpLevel(playerCount);
}

void Level::ResetGame(bool isNew) {
    StopAllRoutines();
    if (MainManager::I) MainManager::I->SetState(GameState::Game);
    ClearGameEnvironment();
    // Set before InitLevel, so that the new setup already finds it.
    Match().isNew = isNew;
    InitLevel();
    // Offline, InitLevel has dealt and built the seats already. A match on the server gets them
    // here.
    if (!IsOffline()) StartRound();
}

// --- A match on the server

void Level::OnMatchStart(bool isNew, bool) {
    IsNetworkGameStarted = true;
    if (MainManager::I) MainManager::I->isProfileUpdated = true;
    Match().isNew = isNew;
    StartRound();
}

// Nobody's turn comes before all have their tiles.
void Level::StartRound() {
    SetUpLevel(static_cast<int>(Match().players.size()));
    // The seats are there before the server hears that this side is ready, and a match that is
    // fully started is not reported again.
    if (!Match().isMatchFullyStarted) Services::Get<NetworkService>()->ReadyToStartGame();
}

void Level::EndMatch(const std::string&, const std::vector<SimplePlayerInfo>&) {
    IsNetworkGameStarted = false;
    if (MainManager::I) MainManager::I->SetState(GameState::Victory);
}

void Level::LeaverGotTableInfo() {
    // Once the game has a winner the seats are left as they are.
    if (Match().gameWinnerId.empty()) SetUpLevelFromAppStart(static_cast<int>(Match().players.size()));
}

void Level::Subscribe() {
    // This runs again with each reset of the game. Without the removal first, a handler could be
    // added twice and a round started twice for one event.
    Unsubscribe();
    if (const Ref<NetworkService> network = Services::Get<NetworkService>()) {
        network->OnAnotherProfileUpdated.AddForNow(this, &Level::ShowProfile);
        network->OnRoundStart.AddForNow(this, &Level::StartRound);
        network->OnMatchEnd.AddForNow(this, &Level::EndMatch);
    }
    if (const Ref<MainManager> hub = MainManager::I) {
        hub->OnRecoverConnection.AddForNow(this, &Level::ConnectionRecovered);
        hub->OnLostConnectionGame.AddForNow(this, &Level::ConnectionLost);
    }
}

void Level::ConnectionLost() {
    // A second loss during the wait does not start the ten seconds afresh.
    if (!IsOffline() && !waitingForTable) waitingForTable = Start(WaitForTable());
}

Routine Level::WaitForTable() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    dialogs->ShowLoading();
    // ConnectionRecovered stops the routine during this pause, so the dialog appears only if ten
    // seconds pass without a recovery.
    co_await Seconds(secondsWithoutTable);
    dialogs->HideLoading();
    dialogs->ShowNoInternetDialog([] { MainManager::I->LocalLoadMainMenu(); });
}

void Level::ConnectionRecovered() {
    Stop(waitingForTable);
    IsReconnecting = false;
    // The stopped routine no longer reaches its own HideLoading, so the cover is taken away here.
    if (const Ref<DialogManager> dialogs = DialogManager::Instance) dialogs->HideLoading();
}

void Level::ShowProfile(const ProfileInfoServer& profile) {
    for (SimplePlayerInfo& player : Match().players) {
        // Profiles of people who are not in this match change nothing.
        if (player.Id != profile.userId) continue;
        player.level = profile.level;
        player.SetDominoChips(profile.dominoChipsAmount);
    }
}

void Level::UpdateOfflineChips() {
    const OfflineRoomData& room = dataService->OfflineRoom();
    // A match on the server is passed over, unless its room is marked as one with a robot.
    if (!IsOffline() && !room.IsRobot) return;
    const GameplayConstants& constants = dataService->Settings().GameplayConstants;
    UserData& user = dataService->User();
    const bool hasWon = user.userId == Match().gameWinnerId;
    if (hasWon) {
        // A bet of 50 among four players gives 200, the winner's own stake included. Without a bet
        // the prize is 100.
        const int prize =
            room.Bet != 0 ? room.Bet * static_cast<int>(Match().players.size()) : prizeWithoutBet;
        user.dominoChipsAmount += static_cast<std::uint64_t>(prize);
        // The balance above changes at once; the same amount is noted in the preferences for the
        // server.
        Add("dominoChipsDifference", prize);
    }
    Add("xpAmount", hasWon ? constants.XpAmountOfflineWin : constants.XpAmountOfflineLose);
    if (const Ref<NetworkService> network = Services::Get<NetworkService>()) {
        // Sends the whole sums from the preferences, so amounts left there from earlier matches go
        // along with this one.
        network->SendChipsAndXp(static_cast<int>(Preferences::Whole("xpAmount")),
                                static_cast<int>(Preferences::Whole("dominoChipsDifference")));
    }
}

// --- What is seen

void Level::ShowUI() {
    baseInterface->SetActive(true);
}

void Level::HideUI() {
    baseInterface->SetActive(false);
}

void Level::ClearGameEnvironment() {
    // The seats and baseInterface are not touched; ResetGame has the seats rebuilt afterwards.
    DynamicElementScript->DisableObjects();
}

void Level::DisableTimeoutParticles() {
    for (const Ref<PlayerBehavior>& player : Players) player->SetTimeoutParticles(false);
}

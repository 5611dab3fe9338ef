/*
 * Shows the bracket of a tournament and takes the player through it, from entry to win, defeat or
 * departure. The tables are kept by OpenTable; network events report changes, and
 * OnTournamentInfoUpdated brings the whole bracket in line with them. Tables are numbered straight
 * through as slots: first round, second round, final. readyRound holds the round for which the
 * server was last told that the player is ready, so that a round is reported once and can be
 * repeated after a new sign-in.
 */
#include "game/tournament/TournamentInfoPage.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/TournamentData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/player/PlayerInfoBlock.h"
#include "game/net/NetworkService.h"
#include "game/scenery/GameAnimationCameraBehavior.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"
#include "game/tournament/TournamentConnectLine.h"
#include "game/tournament/TournamentInfoPageCouple.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>
#include <ranges>

namespace {

constexpr std::size_t longestName = 15;  // of the winner
constexpr float besideMiddle = 1 / 5.0f; // of a table's height: there the lines from both sides reach it

}

void TournamentInfoPage::Fields(FieldList& f) {
    FullscreenWindowBehavior::Fields(f);
    f("roundOne", roundOne);
    f("roundTwo", roundTwo);
    f("roundThree", roundThree);
    f("winner", winner);
    f("confetti", confetti);
    f("playerInfo", playerInfo);
    f("roomName", roomName);
    f("status", status);
    f("waitingDots", waitingDots);
    f("prize", prize);
    f("conectsLines", conectsLines);
    f.Action("ShowLeaveDialog", &TournamentInfoPage::ShowLeaveDialog);
}

// The player's chips may have changed with his last match.
void TournamentInfoPage::Created() {
    FullscreenWindowBehavior::Created();
    Subscribe();
    MenuHistory::SwitchWindow(WindowType());
    networkService->UpdateProfile();
    const RoomData& room = dataService->Room();
    roomName->text = room.sceneName;
    // All the wagers together: eight players at 500 make 4000.
    prize->text = AmountHelper::GetFullText(room.PlayersMax() * room.wager);
    SetCameraToInitPosition();
}

// By now the seats can show who has taken them.
void TournamentInfoPage::Started() {
    playerInfo->ShowValues(0);
    // A tournament that is under way only needs its bracket drawn; ShowWindow, which may also
    // choose a room on the server, is for one that is not.
    if (dataService->Tournament().IsTournamentInitialized) {
        OnTournamentInfoUpdated();
    } else {
        ShowWindow();
    }
    OpenTable::Present()->HideUI();
    DialogManager::Instance->HideLoading();
    Start(JoinCouples());
}

void TournamentInfoPage::Subscribe() {
    NetworkService& network = *networkService;
    network.OnPlayerEntered.Add(this, &TournamentInfoPage::DisplayPlayer);
    network.OnPlayerLeft.Add(this, &TournamentInfoPage::OnPlayerLeft);
    network.OnMatchStart.Add(this, &TournamentInfoPage::OnMatchStart);
    network.OnTournamentWin.Add(this, &TournamentInfoPage::OnTournamentWin);
    network.OnTournamentInfoUpdated.Add(this, &TournamentInfoPage::OnTournamentInfoUpdated);
    network.OnAwaitedTableInfo.Add(this, &TournamentInfoPage::ReturnToTable);
    network.OnRoomRefused.Add(this, &TournamentInfoPage::OnRoomRefused);
    network.OnSignInComplete.Add(this, &TournamentInfoPage::AskAgain);
    OnHideWindow.Add(this, &TournamentInfoPage::ShowTable);
    Screen::OnResized.Add(this, &TournamentInfoPage::FollowScreen);
}

// Brings back what Started has hidden, when the window hides. Without a table there is nothing to
// show.
void TournamentInfoPage::ShowTable() {
    if (const Ref<OpenTable> table = OpenTable::Present()) table->ShowUI();
}

void TournamentInfoPage::Destroyed() {
    Scenes::Remove("TournamentInfo");
}

void TournamentInfoPage::SetCameraToInitPosition() {
    Camera::Main()->Object().Get<GameAnimationCameraBehavior>()->StartSetSceneViewIdle();
}

// The lines are measured from where the couples lie, so this waits a frame for the layout. At
// least one couple is needed in the first round: a height of 100 there makes each line stop 20
// short of the next table's middle.
Routine TournamentInfoPage::JoinCouples() {
    co_await NextFrame();
    const float deltaY = roundOne.front()->Object().Size().y * besideMiddle;
    for (const Ref<TournamentConnectLine>& line : conectsLines) line->Init(deltaY);
}

// --- From match to match

void TournamentInfoPage::ShowWindow() {
    // Who already has a seat, or is in the tournament by another sign, neither chooses a room nor
    // reports himself again.
    if (IsEntering()) {
        networkService->ChooseRoom(dataService->RoomsCollection().chooseRoomData);
        SendReady();
    }
    // Cleared only after IsEntering has been asked, since that counts a win as being in.
    networkService->winTournament = false;
    SoundManager::I->SetMusic(MusicType::CyberArena);
    FullscreenWindowBehavior::ShowWindow();
}

void TournamentInfoPage::SendReady() {
    // Noted with the report itself: OnTournamentInfoUpdated then does not send it again for the
    // same round, and AskAgain knows that there is something to repeat.
    readyRound = OwnRound();
    networkService->ReadyToStartTournament();
    status->text = LocalizationService::I->GetString("menu_tournaments_status_waiting");
    waitingDots->SetActive(true);
}

// It may have been lost with the line.
void TournamentInfoPage::AskAgain() {
    // Nothing has been reported yet, or he has left since: there is nothing to repeat.
    if (!readyRound) return;
    // Without a seat the choice of the room may be lost as well, so it is sent again, before the
    // report.
    if (IsEntering()) networkService->ChooseRoom(dataService->RoomsCollection().chooseRoomData);
    networkService->ReadyToStartTournament();
}

// And at last who has won it all.
void TournamentInfoPage::TellDefeat() {
    waitingDots->SetActive(false);
    // There is a last table: this is called only when IsOut holds, and that takes a table with the
    // player at it.
    const TournamentTable& final = Tables().back();
    const auto champion = std::ranges::find(final.players, final.winnerId, &SimplePlayerInfo::Id);
    // While the last table is undecided, or its winner does not sit there, the text only says that
    // the player has lost. He stays out, so a later update comes here again and can name the
    // champion.
    if (final.winnerId.empty() || champion == final.players.end()) {
        status->text = LocalizationService::I->GetString("you_lost_some");
        return;
    }
    const std::string name = PlayerData::FullName(champion->FirstName(), champion->lastName, longestName);
    status->text = LocalizationService::I->GetString("label_someone_wins", name);
}

// Only the answer may have been lost: who has a seat stays.
void TournamentInfoPage::OnRoomRefused() {
    if (!OwnTable()) LoadMainMenu();
}

void TournamentInfoPage::OnTournamentWin() {
    // The event alone is not enough: the flag has to be set too.
    if (!networkService->winTournament) return;
    const PlayerData& player = dataService->Player();
    status->text = "You win tournament";
    winner->text = PlayerData::FullName(player.firstName, player.lastName, longestName);
    confetti->SetActive(true);
    SoundManager::PlayOneShot(SoundEffectType::FinishTournament);
}

void TournamentInfoPage::OnMatchStart(bool, bool) {
    MainManager::I->LoadTournamentMatch(&Object());
}

// To a match that has gone on without him.
void TournamentInfoPage::ReturnToTable(int) {
    // The page is destroyed and not hidden, because HideWindow would also tell the server that he
    // leaves the game. So the table is shown from here.
    OpenTable::Present()->ShowUI();
    Object().Destroy();
}

// --- The way out

// Who has won, or is out already, loses nothing.
void TournamentInfoPage::ShowLeaveDialog() {
    // Both dialogs lead to the same way out that is taken at once when there is nothing to ask.
    const Callback<> leave(this, &TournamentInfoPage::LoadMainMenu);
    if (networkService->winTournament || IsOut()) {
        LoadMainMenu();
    } else if (IsToPlayFirst()) {
        DialogManager::Instance->ShowTournamentLeaveBeforeStartDialog(leave, {});
    } else {
        DialogManager::Instance->ShowTournamentLeaveAfterStartDialog(leave, {});
    }
}

// His opponent may have come too late, or he himself.
void TournamentInfoPage::EndOutdatedQuestion() {
    using enum UniversalDialogType;
    // A question may still be open when the bracket changes, and its terms no longer hold. Each is
    // closed as soon as its case has passed: the first once his first match is decided, the second
    // once he is out.
    if (!IsToPlayFirst()) DialogManager::Instance->HideOpenedDialog(TournamentLeaveBeforeStart);
    if (IsOut()) DialogManager::Instance->HideOpenedDialog(TournamentLeaveAfterStart);
}

void TournamentInfoPage::LoadMainMenu() {
    // Goes through LeaveGame, so the server is told before the menu is loaded.
    HideWindow();
    MainManager::I->LoadMainMenu(::WindowType::TournamentScroll);
}

void TournamentInfoPage::HideWindow() {
    FullscreenWindowBehavior::HideWindow();
    LeaveGame();
}

void TournamentInfoPage::LeaveGame() {
    // Cleared even if he has left already, so that a later sign-in does not report him ready
    // again.
    readyRound.reset();
    if (!dataService->Room().isTournament) return; // he has left already
    networkService->LeaveGameFromTournamentWindow();
    MatchStartConfig::End(*dataService);
}

// --- The bracket

std::vector<Ref<TournamentInfoPageCouple>> TournamentInfoPage::Couples() const {
    // The order makes the slots, and it has to match that of Tables(): with four, two and one
    // couples the second round begins at 4 and the final is 6.
    std::vector<Ref<Couple>> couples = roundOne;
    couples.insert(couples.end(), roundTwo.begin(), roundTwo.end());
    couples.push_back(roundThree);
    return couples;
}

const std::vector<TournamentTable>& TournamentInfoPage::Tables() const {
    // The result is a reference, so the empty list has to outlive the call. A reference to the
    // real list holds only until the table's state is reset or replaced.
    static const std::vector<TournamentTable> none;
    const Ref<OpenTable> table = OpenTable::Present();
    return table->CurrentTournamentTablesState ? table->CurrentTournamentTablesState->tables : none;
}

const TournamentTable* TournamentInfoPage::OwnTable() const {
    const auto isMe = [id = dataService->User().userId](const SimplePlayerInfo& player) {
        return player.Id == id;
    };
    const auto has = [&](const TournamentTable& table) { return std::ranges::any_of(table.players, isMe); };
    const std::vector<TournamentTable>& tables = Tables();
    // Searched from the end: who has won his first match sits at a table of each round, and the
    // later one tells how far he is. The pointer leads into Tables() and lives no longer than that
    // list; it is null if he has no seat.
    const auto last = std::find_if(tables.rbegin(), tables.rend(), has);
    return last == tables.rend() ? nullptr : &*last;
}

int TournamentInfoPage::OwnRound() const {
    const TournamentTable* table = OwnTable();
    // Who has no seat yet is counted in the first round.
    if (!table) return 1;
    // The table lies inside the list, so its distance from the start is its slot. With four and
    // two couples, 0 to 3 are round one, 4 and 5 round two, and what follows is the final.
    const auto place = static_cast<std::size_t>(table - Tables().data());
    return place < roundOne.size() ? 1 : place < roundOne.size() + roundTwo.size() ? 2 : 3;
}

bool TournamentInfoPage::AreSeatsTaken() const {
    const auto isFull = [](const TournamentTable& table) { return table.players.size() == 2; };
    // Only the tables of the first round are asked; the later ones fill up with winners.
    return std::ranges::all_of(Tables() | std::views::take(roundOne.size()), isFull);
}

bool TournamentInfoPage::IsEntering() const {
    // Three signs that he is in already: the tournament is initialized, he has won it, or he has a
    // seat.
    const bool isIn = dataService->Tournament().IsTournamentInitialized || networkService->winTournament;
    return dataService->Room().isTournament && !isIn && !OwnTable();
}

// Until then he gets his entry back. Who has come back to the game has to hear first how far he is.
bool TournamentInfoPage::IsToPlayFirst() const {
    const TournamentTable* table = OwnTable();
    // With a seat, his first match must be undecided. Without one, it depends on whether the
    // tournament is initialized.
    return table ? OwnRound() == 1 && table->winnerId.empty()
                 : !dataService->Tournament().IsTournamentInitialized;
}

bool TournamentInfoPage::IsOut() const {
    const TournamentTable* table = OwnTable();
    // His latest table must be decided for somebody else. Who has won and waits for the next round
    // is not out.
    return table && !table->winnerId.empty() && table->winnerId != dataService->User().userId;
}

// An opponent may have left while the player's line was broken: then he is a round further.
void TournamentInfoPage::OnTournamentInfoUpdated() {
    // Seats are emptied before the loop below fills them, so whoever has come in another's place
    // is drawn on a vacated one.
    RemoveWhoHasGone();
    const std::vector<Ref<Couple>> couples = Couples();
    for (int slot = 0; const TournamentTable& table : Tables()) {
        for (const SimplePlayerInfo& player : table.players) DisplayPlayer(player, slot);
        if (!table.winnerId.empty()) couples[static_cast<std::size_t>(slot)]->MarkLosers(table.winnerId);
        ++slot;
    }
    ShowOwnWay();
    EndOutdatedQuestion();
    if (!dataService->Tournament().IsTournamentInitialized && AreSeatsTaken()) {
        networkService->UpdateProfile(); // the wager is paid
    }
    // Who is out is told so and never reported ready. For the others a round that differs from
    // readyRound is sent: an empty one differs from any, and after a step from 1 to 2 the report
    // goes out once, because SendReady notes the new round.
    if (IsOut()) {
        TellDefeat();
    } else if (!networkService->winTournament && readyRound != OwnRound()) {
        SendReady();
    }
}

void TournamentInfoPage::DisplayPlayer(const SimplePlayerInfo& player, int slot) {
    // A negative slot means that the caller does not know the table. It is then looked up by id,
    // and a player who is not found is not drawn.
    if (slot < 0) slot = FindPlayerTableIndex(player);
    if (slot < 0) return;
    const std::vector<Ref<Couple>> couples = Couples();
    // A slot past the end is drawn at the final: with seven couples 9 becomes 6.
    Couple& couple = *couples[std::min(static_cast<std::size_t>(slot), couples.size() - 1)];
    if (player.index == 0) couple.InitFirst(player);
    if (player.index == 1) couple.InitSecond(player);
}

void TournamentInfoPage::OnPlayerLeft(const SimplePlayerInfo& player) {
    // With -1 the table is looked up by the player's id.
    RemovePlayer(player, -1);
}

// From the second round on seats stay filled.
void TournamentInfoPage::RemovePlayer(const SimplePlayerInfo& player, int slot) {
    if (slot < 0) slot = FindPlayerTableIndex(player);
    // With four couples in the first round only slots 0 to 3 can be emptied; a player not found
    // anywhere, -1, also ends here.
    if (slot < 0 || slot >= static_cast<int>(roundOne.size())) return;
    Couple& couple = *roundOne[static_cast<std::size_t>(slot)];
    if (player.index == 0) couple.RemoveFirst();
    if (player.index == 1) couple.RemoveSecond();
}

// Who has reached the final also sits in the second round.
int TournamentInfoPage::FindPlayerTableIndex(const SimplePlayerInfo& player) const {
    // The seat decides which id is compared, so a player is found only on his own side of a
    // couple.
    const auto id = player.index == 0 ? &Couple::firstId : &Couple::secondId;
    const auto sitsAt = [&](const Ref<Couple>& couple) { return (*couple).*id == player.Id; };
    const int first = static_cast<int>(roundOne.size()), second = static_cast<int>(roundTwo.size());
    const auto inFirst = std::ranges::find_if(roundOne, sitsAt);
    // A seat in the first round wins over later ones, so whoever is still shown there gets that
    // slot.
    if (inFirst != roundOne.end()) return static_cast<int>(inFirst - roundOne.begin());
    if (sitsAt(roundThree)) return first + second;
    const auto inSecond = std::ranges::find_if(roundTwo, sitsAt);
    // Slots of the second round start after those of the first: with four there, its second couple
    // is 5. The answer is -1 if he sits nowhere.
    return inSecond != roundTwo.end() ? first + static_cast<int>(inSecond - roundTwo.begin()) : -1;
}

// While the player's line was broken, others may have come in their places.
void TournamentInfoPage::RemoveWhoHasGone() {
    const std::vector<TournamentTable>& tables = Tables();
    // The list may be shorter than the round; couples without a table are left as they are.
    for (std::size_t slot = 0; slot < std::min(roundOne.size(), tables.size()); ++slot) {
        const auto isThere = [&](const std::string& id) {
            return std::ranges::find(tables[slot].players, id, &SimplePlayerInfo::Id) !=
                   tables[slot].players.end();
        };
        Couple& couple = *roundOne[slot];
        if (!isThere(couple.firstId)) couple.RemoveFirst();
        if (!isThere(couple.secondId)) couple.RemoveSecond();
    }
}

void TournamentInfoPage::ShowOwnWay() {
    const std::string& id = dataService->User().userId;
    // Couples without the player are told so too, which takes back a mark from an earlier update.
    for (const Ref<Couple>& couple : Couples()) couple->ShowOwn(couple->Has(id));
    for (const Ref<TournamentConnectLine>& line : conectsLines) line->ShowWayOf(id);
}

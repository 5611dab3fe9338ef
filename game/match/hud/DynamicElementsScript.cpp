/*
 * Runs what moves over the table in a match and leads from its end to the results. Banners and
 * stars are routines in one queue, which PlayAll() works off one by one; IsAnimationPlaying()
 * tells whether it still has work. Stars and pip counts are made from templates and kept in lists,
 * so that DisableObjects() can clear them away. ShowVictory() starts EndMatch(), which puts the
 * players in order, settles the stakes, waits for the queue, shows the last banner, sends the
 * tiles off and opens the results window. A tournament or the tutorial leaves it earlier.
 */
#include "game/match/hud/DynamicElementsScript.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Template.h"
#include "engine/scene/Tween.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Text.h"
#include "engine/ui/ViewAhead.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1954.h"
#include "game/data/player/MissionsData.h"
#include "game/data/player/PlayerData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/BigTextBlockScript.h"
#include "game/match/hud/BoardCountSetting.h"
#include "game/match/hud/GameInfoUI.h"
#include "game/match/hud/PlayerUI.h"
#include "game/match/hud/StarPointsScript.h"
#include "game/match/level/Level.h"
#include "game/match/line/TableBone.h"
#include "game/match/line/TableScript.h"
#include "game/match/tiles/BoneyardScript.h"
#include "game/match/tiles/PlayerBehavior.h"
#include "game/match/tiles/SimpleBone.h"
#include "game/match/tutorial/TutorialGame.h"
#include "game/net/NetworkService.h"
#include "game/results/YouLoseText.h"
#include "game/services/Services.h"
#include "game/table/IResultsWindow.h"
#include "game/table/MatchData.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizedUIText.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>
#include <glm/common.hpp>
#include <iterator>
#include <optional>

namespace {

constexpr float secondsUntilBannerStands = 0.3f;
constexpr float secondsBeforeResults = 0.2f;
constexpr float shadowSeconds = 0.2f;
constexpr float lightShadow = 0.65f;

// Goes by the tile's position alone: one that sticks out over the edge still counts while that
// point is on the screen.
bool IsInSight(const Level& level, const SimpleBone& tile) {
    const glm::vec2 place(level.CameraMain->WorldToScreen(tile.Object().WorldPosition()));
    const glm::vec2 screen(Screen::Size());
    return place.x >= 0 && place.y >= 0 && place.x <= screen.x && place.y <= screen.y;
}

// The line, and what others had left. The player's own tiles leave with his rack, unless all hands lie open.
std::vector<Ref<SimpleBone>> TilesOnTable(const Level& level, int ownSeat, bool areHandsOpen) {
    std::vector<Ref<SimpleBone>> tiles;
    for (const Ref<TableBone>& tile : level.TableScript->TableBones) tiles.push_back(tile->Tile());
    for (std::size_t seat = 0; seat < level.Players.size(); ++seat) {
        if (seat == static_cast<std::size_t>(ownSeat) && !areHandsOpen) continue;
        std::ranges::copy_if(level.Players[seat]->simpleBones, std::back_inserter(tiles),
                             [&](const Ref<SimpleBone>& tile) { return tile && IsInSight(level, *tile); });
    }
    return tiles;
}

// For as long as it is there, what a camera sees of the table is drawn into a picture too, without the tiles
// that the player holds before it.
class Photographer {
public:
    Photographer(const Camera& camera, Picture& picture)
        : object(&SceneObject::New("Photographer", &camera.Object())) {
        Camera& second = object->Add<Camera>();
        second.target = &picture;
        second.fieldOfView = camera.fieldOfView;
        // Nothing nearer than handDistance is drawn, which leaves out the held tiles. A camera
        // that already starts farther away keeps its own limit.
        second.nearest = std::max(camera.nearest, camera.handDistance);
        second.farthest = camera.farthest;
        second.handDistance = camera.handDistance;
        second.layers = camera.layers;
        second.background = camera.background;
    }
    ~Photographer() {
        if (object) object->DestroyNow(); // or it would take another picture at the end of this frame
    }
    Photographer(const Photographer&) = delete;
    Photographer& operator=(const Photographer&) = delete;

private:
    Ref<SceneObject> object;
};

}

void DynamicElementsScript::Fields(FieldList& f) {
    f("blackShadow", blackShadow);
    f("movingPanel", movingPanel);
    f("GameInfoUIA", GameInfoUIA);
    f("BadConnectionIndicator", BadConnectionIndicator);
    f("StarPointsTemplate", StarPointsTemplate);
    f("pipsTemplate", pipsTemplate);
    f("resultsOfTwo", resultsOfTwo);
    f("resultsOfFour", resultsOfFour);
    f("banners", banners);
    f.Action("ClosePanels", &DynamicElementsScript::ClosePanels);
}

void DynamicElementsScript::Created() {
    dataService = Services::Get<IDataService>();
    for (const Ref<Template>& results : {resultsOfTwo, resultsOfFour})
        results->Read(); // the match has no frame for it
}

// --- The shadow behind an open panel

// The first match speaks of the tiles below it.
void DynamicElementsScript::SetShadow(bool isShown) {
    const float darkness = dataService->Match().isTutorial ? lightShadow : 1;
    GroupOpacity& group = GroupOpacity::Of(*blackShadow);
    // Only a shadow that was off starts from zero. One that is still fading out goes on from the
    // opacity it has, without a jump.
    if (isShown && !blackShadow->IsActive()) group.opacity = 0;
    if (isShown) blackShadow->SetActive(true);
    // Comes before the new fade, or two of them would pull the same opacity in opposite
    // directions.
    Tween::StopAll(group);
    const Tween fade = Tween::Field(group, &GroupOpacity::opacity, isShown ? darkness : 0, shadowSeconds);
    if (!isShown) fade.Then(this, [this] { blackShadow->SetActive(false); });
}

void DynamicElementsScript::ClosePanels() {
    for (const Ref<PlayerBehavior>& player : Level::I->Players) player->UIData->HideShadow();
}

// --- One at a time

void DynamicElementsScript::AddAnimation(Routine animation) {
    animationsPool.push_back(std::move(animation));
    // A running PlayAll() looks at the queue again after each routine and finds the new one
    // itself, so a second must not start.
    if (!playing) playing = Start(PlayAll());
}

Routine DynamicElementsScript::PlayAll() {
    while (!animationsPool.empty()) {
        // Leaves the queue before it plays. During the last one the queue is therefore empty,
        // which is why IsAnimationPlaying() also asks for the handle.
        Routine next = std::move(animationsPool.front());
        animationsPool.pop_front();
        co_await std::move(next);
    }
}

// A banner that is stopped halfway stays as it is; DisableObjects() hides it afterwards.
void DynamicElementsScript::ResetAnimationsPool() {
    Stop(playing);
    animationsPool.clear();
}

// The state is the index into banners, so their order in the field must follow the enum: YouWin
// takes banners[3]. A list that is too short makes at() throw.
void DynamicElementsScript::ShowBigTextBlockAnimation(EndTurnState state) {
    AddAnimation(banners.at(static_cast<std::size_t>(state))->Play());
}

// The star is made at once but plays through the queue, perhaps behind a banner. It is kept in
// stars so that it can be destroyed even if its turn never comes.
void DynamicElementsScript::ShowStarPointsAnimation(int addedPoints, int playerIndex) {
    SceneObject& star = StarPointsTemplate->Create(&Object());
    stars.push_back(&star);
    star.SetActive(false); // until its turn comes
    const Ref<PlayerBehavior> player = Level::I->Players.at(static_cast<std::size_t>(playerIndex));
    AddAnimation(star.Get<StarPointsScript>()->Play(addedPoints, player->UIData));
}

void DynamicElementsScript::ShowPips(int playerIndex, glm::vec2 place) {
    const MatchData& match = dataService->Match();
    SceneObject& count = pipsTemplate->Create(&Object());
    pips.push_back(&count);
    count.SetWorldPosition({place, 0});
    const int sum = match.players.at(static_cast<std::size_t>(playerIndex)).GetBoneValuesSum();
    count.Find("number")->Get<Text>()->Print("{}", sum);
    count.Find("label")->Get<LocalizedUIText>()->CountAs(sum);
    const auto hasLess = [=](const SimplePlayerInfo& player) { return player.GetBoneValuesSum() < sum; };
    // Compared with the hands of all players in the match data, whether their counts are shown yet
    // or not. Equal hands share the frame: of 7, 4 and 4 both fours get it.
    if (std::ranges::none_of(match.players, hasLess)) {
        count.Get<Panel>()->style.borderColor = Color::Named("brass");
    }
}

void DynamicElementsScript::HidePips() {
    for (const Ref<SceneObject>& count : pips) {
        if (count) count->Destroy();
    }
    pips.clear();
}

// --- The counters

void DynamicElementsScript::UpdateBoneyardBonesNumber(int bonesNumber) {
    GameInfoUIA->BoneyardCount->Print("{}", bonesNumber);
}

void DynamicElementsScript::UpdateBoardPoints(int boardPoints) {
    GameInfoUIA->ShowBoardPoints(boardPoints);
}

void DynamicElementsScript::ResetLabels(bool, int) {
    GameInfoUIA->BoardCount->Print("0");
    GameInfoUIA->BoneyardCount->Print("0");
}

void DynamicElementsScript::InitRoomLabels(const RoomData& room) {
    GameInfoUIA->RoundNumber->Print("{}", dataService->Match().roundNumber);
    ShowPrize(room);
    GameInfoUIA->Object().Get<BoardCountSetting>()->ActivateBoardCount();
    // Has to follow ShowPrize(), whose empty text means that there is no prize to show.
    GameInfoUIA->Show(GameInfoUIA->PrizeValue, !GameInfoUIA->PrizeValue->text.empty());
}

// The first match has none: its chips are among those to start with, whoever wins.
void DynamicElementsScript::ShowPrize(const RoomData& room) {
    const bool isTutorial = dataService->Match().isTutorial;
    // A multiplier of 100 in a room for 4 gives 400 chips. Zero or less leaves the text empty.
    const float chips = isTutorial ? 0 : room.prizeMultiplier * static_cast<float>(room.PlayersMax());
    GameInfoUIA->PrizeValue->text =
        chips > 0 ? AmountHelper::GetFullText(static_cast<std::uint64_t>(chips)) : "";
}

void DynamicElementsScript::EnableUI() {
    movingPanel->SetActive(true);
}

void DynamicElementsScript::DisableObjects() {
    // The queue stops first, so that no routine goes on with the stars destroyed below.
    ResetAnimationsPool();
    movingPanel->SetActive(false);
    for (const Ref<BigTextBlockScript>& banner : banners) banner->Object().SetActive(false);
    for (const Ref<SceneObject>& star : stars) {
        if (star) star->Destroy();
    }
    stars.clear();
    HidePips();
    pictureOfTable.reset();
}

void DynamicElementsScript::ShowBadConnection() {
    BadConnectionIndicator->SetActive(true);
}

void DynamicElementsScript::HideBadConnection() {
    BadConnectionIndicator->SetActive(false);
}

// --- The end of the match

void DynamicElementsScript::ClearGame() {
    Level::I->IsNetworkGameStarted = false;
    Situation::SetState(GameState::Victory);
}

// It is seen dimmed: half of the screen's pixels are enough.
Routine DynamicElementsScript::KeepPictureOfTable() {
    if (dataService->Match().players.size() <= 2) co_return;
    // A screen of 1920 by 1080 gives 960 by 540. The lower bound keeps a tiny screen from giving a
    // side of zero pixels.
    pictureOfTable = Picture::ForMaterial("table", glm::max(Screen::Size() / 2, 1));
    // Lives in this routine until it ends, so the second camera is still there while the frame
    // awaited below is drawn.
    const Photographer photographer(*Level::I->CameraMain, *pictureOfTable);
    co_await NextFrame();
}

void DynamicElementsScript::ShowVictory(std::vector<SimplePlayerInfo> players) {
    Start(EndMatch(std::move(players)));
}

// The winner first, and the player last if he isn't the one.
std::vector<SimplePlayerInfo>
DynamicElementsScript::InOrderOfResults(std::vector<SimplePlayerInfo> players) const {
    const std::string& winner = dataService->Match().gameWinnerId;
    const std::string& own = dataService->Match().MyPlayerInfo().Id;
    // Sorts downwards by place, then by points. If the player has lost with 50 points and two
    // others have 30 and 40, the order is the winner, 40, 30, the player. If he has won, the first
    // test already gives him place 2. Equal points keep the order they came in.
    std::ranges::stable_sort(players, std::greater(), [&](const SimplePlayerInfo& player) {
        const int place = player.Id == winner ? 2 : player.Id == own ? 0 : 1;
        return std::pair(place, player.statisticsPoints);
    });
    return players;
}

// Without the server the stakes of Draw and Block are only counted here, and reported.
void DynamicElementsScript::PayStakes(std::vector<SimplePlayerInfo>& players) const {
    const OfflineRoomData& room = dataService->OfflineRoom();
    if (!Level::I->IsOffline() || room.DominoType() == DominoMatchType::AllFive || players.empty()) return;
    // A negative bet counts as none; cast to an unsigned type it would become a huge one.
    const auto bet = static_cast<std::uint64_t>(std::max(room.Bet, 0));
    for (SimplePlayerInfo& player : players) {
        // Nobody pays more than he has, or the unsigned count would wrap round: with a bet of 100,
        // 250 chips become 150 and 60 become 0.
        player.SetDominoChips(player.DominoChips() - std::min(player.DominoChips(), bet));
    }
    // Relies on InOrderOfResults() having put the winner first. He has paid his stake as well: 500
    // chips, a bet of 100 and a prize of 200 make 600.
    players[0].SetDominoChips(players[0].DominoChips() + static_cast<std::uint64_t>(std::max(room.prize, 0)));
    if (!dataService->Match().isTutorial) Services::Get<NetworkService>()->FinishDrawOrBlockMatch(true);
}

// Written into the YouLose banner whoever has won, since EndMatch() picks the banner only later.
void DynamicElementsScript::NameWinner(const SimplePlayerInfo& winner) const {
    const int longest = dataService->Settings().GameplayConstants.MaxNameLength;
    const Ref<BigTextBlockScript>& lost = banners.at(static_cast<std::size_t>(EndTurnState::YouLose));
    lost->Object().GetDown<YouLoseText>(true)->SetName(
        PlayerData::FullName(winner.FirstName(), winner.lastName, static_cast<std::size_t>(longest)));
}

// The missions of the day tell what the match has brought for them, before its results.
Routine DynamicElementsScript::UpdateFinishData() {
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    if (PW1954_AbTestCondition(dataService->RemoteConfig()).Condition()) {
        const AsyncResult<bool> missions;
        network->RequestDailyMissions(missions);
        // Without a connection no answer would come, and the wait below would hold up the results.
        if (Situation::LostConnectionMain()) missions.Cancel();
        co_await missions;
        const bool areOpen = PW1954_LevelCondition(dataService->Player()).Condition();
        if (missions.IsDone() && areOpen && dataService->Missions().HaveToShowProgress()) {
            const AsyncResult<> isClosed;
            Services::Get<WindowService>()->ShowDailyMissionsView(isClosed);
            // The results wait until the player has closed this window.
            co_await isClosed;
        }
    }
    network->UpdateProfile();
}

Routine DynamicElementsScript::EndMatch(std::vector<SimplePlayerInfo> players) {
    Level& level = *Level::I;
    const bool isTutorial = dataService->Match().isTutorial;
    // Asked at the start and kept, as the waits below give other code time to change the match.
    const bool hasWon = level.HasPlayerWon();
    if (level.IsOffline() && dataService->OfflineRoom().IsRobot && !isTutorial) level.UpdateOfflineChips();
    players = InOrderOfResults(std::move(players));
    PayStakes(players);
    NameWinner(players.front());
    // Leaves before the last banner, the clearing of the table and the results window, but after
    // the stakes.
    if (dataService->Room().isTournament) { // whose bracket shows next
        level.IsNetworkGameStarted = false;
        Situation::SetState(GameState::TournamentsLobby);
        co_return;
    }
    ClearGame();

    co_await While([this] { return IsAnimationPlaying(); });
    ShowBigTextBlockAnimation(hasWon ? EndTurnState::YouWin : EndTurnState::YouLose);
    // The banner has come in after 0.2 seconds and begins to go after 0.8, so at 0.3 nothing in it
    // moves while the results are prepared.
    co_await Seconds(secondsUntilBannerStands);
    // Stays empty in the tutorial, which returns before it is used. Three players get the window
    // for four.
    std::optional<ViewAhead> results;
    if (!isTutorial) results.emplace(players.size() > 2 ? *resultsOfFour : *resultsOfTwo);
    co_await While([this] { return IsAnimationPlaying(); });
    co_await Seconds(secondsBeforeResults);
    // The picture may have been taken earlier. If not, this is the last chance, as the tiles leave
    // the table next.
    if (!pictureOfTable) co_await KeepPictureOfTable();
    Level::I->BoneyardScript->MoveFromTable();
    Level::I->MoveBonesFromTable(
        TilesOnTable(level, dataService->Match().myPlayerIndex, /*areHandsOpen*/ !pips.empty()));
    Level::I->MoveBoneHand(true, false);
    // Not before the tiles are collected: a list of pips that isn't empty is the sign there that
    // all hands lie open.
    HidePips();
    if (isTutorial) {
        co_await Level::I->tutorialGame->Finish();
        co_return;
    }
    co_await UpdateFinishData();
    // Taken out before DisableObjects(), which would drop the picture. With two players it is
    // null, as KeepPictureOfTable() makes none for them.
    Own<Picture> table = std::move(pictureOfTable);
    // Stops the queue but not this routine, which was started on its own.
    DisableObjects();
    SceneObject& window = results->Show(*Object().Parent());
    Level::I->VictoryScreen = &window;
    Situation::SwitchWindow(WindowType::Victory);
    SoundManager::PlayOneShot(hasWon ? SoundEffectType::VictoryUi : SoundEffectType::YouLooseUi);
    window.Get<IResultsWindow>()->Setup(players, std::move(table));
}

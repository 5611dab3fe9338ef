#include "game/match/hud/PlayerUI.h"

#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Text.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/OfflineRoomData.h"
#include "game/data/PlayerData.h"
#include "game/data/ProfileInfoServer.h"
#include "game/data/SettingsData.h"
#include "game/data/UserData.h"
#include "game/match/Level.h"
#include "game/match/hud/DynamicElementsScript.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/match/hud/PlayerHalo.h"
#include "game/match/hud/PlayerInfoGame.h"
#include "game/net/NetworkService.h"
#include "game/net/WebResponse.h"
#include "game/profile/AvatarImage.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

namespace {

constexpr float countSeconds = 0.5f;
constexpr float tickFrom = 0.6f, fastTickFrom = 0.05f; // parts of the time for a turn
constexpr float slowFrom = 0.6f;
constexpr float defaultStepSeconds = 30;
constexpr float blinkSize = 1.25f, blinkSeconds = 0.5f;

}

void PlayerUI::Fields(FieldList& f) {
    f("Avatar", Avatar);
    f("StarIcon", StarIcon);
    f("plate", plate);
    f("playerHalo", playerHalo);
    f("playerName", playerName);
    f("points", points);
    f("goal", goal);
    f("bonesNumber", bonesNumber);
    f("bonesIcon", bonesIcon);
    f("progress", progress);
    f("infoBlock", infoBlock);
    f("normalStyle", normalStyle);
    f.Action("RevealInfoBlock", &PlayerUI::RevealInfoBlock);
}

void PlayerUI::Created() {
    dataService = Services::Get<IDataService>();
}

void PlayerUI::Enabled() {
    NetworkService& network = *Services::Get<NetworkService>();
    network.OnMissedTurn.Add(this, &PlayerUI::StopHaloTimer);
    network.OnGameOver.Add(this, &PlayerUI::StopHaloTimer);
    IsInitFullInfo = false;
}

// --- Who sits here

void PlayerUI::InitData(const SimplePlayerInfo& info) {
    id = info.Id;
    HidePlayerInfo(true);
    isInfoBlocked = false;
    const int longest = dataService->Settings().GameplayConstants.MaxNameLength;
    playerName->text =
        PlayerData::FullName(info.FirstName(), info.lastName, static_cast<std::size_t>(longest));
    AvatarImage::On(*Avatar).Show(info.Id, info.avatarId, info.avatarUrl);
    Avatar->color = {};
    if (goal) goal->Print("/ {}", Level::I->WinPoints);
    shownPoints = info.statisticsPoints;
    ShowPoints(static_cast<float>(shownPoints));
    bonesNumber->Print("{}", info.BonesNumber());
}

void PlayerUI::InitPlayerInfo(const UserData&, const PlayerData&) {
    infoBlock->ShowOwnProfile();
    IsInitFullInfo = true;
}

void PlayerUI::InitPlayerInfo(const WebResponse& response) {
    const std::optional<ProfileInfoServer> profile = ProfileInfoServer::Create(response.text);
    if (response.IsOk() && profile) ShowProfile(*profile);
}

void PlayerUI::InitAnotherPlayerInfo(const ProfileInfoServer& profile) {
    ShowProfile(profile);
}

void PlayerUI::ShowProfile(const ProfileInfoServer& profile) {
    infoBlock->Init(profile);
    IsInitFullInfo = true;
}

// --- Tiles and points

void PlayerUI::UpdateGameData(const SimplePlayerInfo& info) {
    UpdateBonesData(info);
    UpdateScorePointsData(info);
}

void PlayerUI::UpdateBonesData(const SimplePlayerInfo& info) {
    UpdateBonesData(info.Id, static_cast<int>(info.BonesNumber()));
}

// Whoever has one tile left is about to end the round.
void PlayerUI::UpdateBonesData(const std::string& playerId, int count) {
    bonesNumber->Print("{}", count);
    Tween::StopAll(*bonesIcon);
    bonesIcon->SetScale(1);
    if (count != 1 || IsPlayer() || playerId != id) return;
    Tween::Scale(*bonesIcon, blinkSize, blinkSeconds).Repeat(Tween::endless, Tween::Loop::BackAndForth);
}

void PlayerUI::UpdateBonesDataWithCorrection(const SimplePlayerInfo& info, int lessBones) {
    bonesNumber->Print("{}", static_cast<int>(info.BonesNumber()) - lessBones);
}

void PlayerUI::UpdateScorePointsDataWithCorrection(const SimplePlayerInfo& info, int lastPoints) {
    const int newPoints = info.statisticsPoints - lastPoints;
    if (newPoints == shownPoints) return;
    Tween::StopAll(*this);
    Tween::Number(*this, &PlayerUI::ShowPoints, static_cast<float>(shownPoints),
                  static_cast<float>(newPoints), countSeconds);
    shownPoints = newPoints;
}

void PlayerUI::ShowPoints(float number) {
    points->Print("{:.0f}", number);
    if (progress) progress->SetValue(number / static_cast<float>(std::max(Level::I->WinPoints, 1)));
}

// --- The time for a turn

void PlayerUI::Highlight(float fillAmount) {
    playerHalo->SetFillAmount(fillAmount);
    plate->SetStyle("plateOnTurn");
    if (fillAmount < 0.99f) return;
    StopHaloTimer();
    halo = Start(RunDown(0));
}

void PlayerUI::BackToNormal() {
    plate->SetStyle(normalStyle);
    playerHalo->SetFillAmount(1);
    isTimerTickEnabled = false;
}

void PlayerUI::InitHaloTimer(int secondsGone) {
    const MatchData& match = dataService->Match();
    const float time = GetStepSeconds() - dataService->Settings().GameplayConstants.PauseTime;
    Level::I->opponentsUIContainer->Highlight(1 - static_cast<float>(secondsGone) / time,
                                              match.currentPlayerIndex);
    StopHaloTimer();
    halo = Start(RunDown(static_cast<float>(secondsGone)));
}

void PlayerUI::ResetHaloTimer() {
    playerHalo->ResetHalo();
    StopHaloTimer();
}

void PlayerUI::StopHaloTimer() {
    Stop(halo);
    isTimerTickEnabled = false;
}

float PlayerUI::GetStepSeconds() const {
    if (Level::I->IsOffline()) return Level::I->SetOfflineTimer();
    const int seconds = dataService->Match().timer;
    return seconds > 0 ? static_cast<float>(seconds) : defaultStepSeconds;
}

// A bot of All Fives answers at once, and needs no clock.
Routine PlayerUI::RunDown(float secondsGone) {
    const OfflineRoomData& room = dataService->OfflineRoom();
    const bool isOffline = Level::I->IsOffline();
    if (isOffline && !IsPlayer() && room.DominoType() == DominoMatchType::AllFive) co_return;
    const float pause = dataService->Settings().GameplayConstants.PauseTime;
    const float time = GetStepSeconds() - pause;
    const double start = Clock::RealTime() - secondsGone;
    co_await Seconds(pause);
    for (float share = 0; share < 1; co_await NextFrame()) {
        share = std::min(static_cast<float>(Clock::RealTime() - start) / time, 1.0f);
        playerHalo->SetFillAmount(1 - share);
        if (IsPlayer()) SetTimerTick(share);
        if (share > slowFrom && !isSlowToldOf) {
            isSlowToldOf = true;
            AiOpponentIsSlow.Raise();
        }
    }
    isTimerTickEnabled = false;
    if (isOffline && !dataService->Match().isTutorial) MissTurn();
}

// A bot in a robot room waits for nobody. Elsewhere one turn may be missed.
void PlayerUI::MissTurn() {
    const OfflineRoomData& room = dataService->OfflineRoom();
    if (room.IsRobot || isMissedTurn) return Level::I->OnAiWinsWhenPlayerMissed();
    if (room.IsLeaving) return;
    isMissedTurn = true;
    if (const Ref<DialogManager> dialogs = DialogManager::Instance) dialogs->ShowMissMoveDialog({});
    const MatchData& match = dataService->Match();
    Level::I->OnTurnStart((match.currentPlayerIndex + 1) % static_cast<int>(match.players.size()));
}

void PlayerUI::SetTimerTick(float share) {
    if (isTimerTickEnabled || share < (isFastMode ? fastTickFrom : tickFrom)) return;
    isTimerTickEnabled = true;
    SoundManager::I->PlayLooped(SoundEffectType::TimerTick, this, &PlayerUI::isTimerTickEnabled);
}

// --- What a tap opens

void PlayerUI::RevealInfoBlock() {
    if (isInfoBlocked || dataService->OfflineRoom().IsRobot || dataService->Match().isTutorial) return;
    if (isInfoBlockShown) return HidePlayerInfo(false);
    isInfoBlockShown = true;
    Object().SetParent(UncoveredContainer);
    infoBlock->Object().SetActive(true);
    Level::I->DynamicElementScript->blackShadow->SetActive(true);
}

void PlayerUI::HidePlayerInfo(bool) {
    if (!isInfoBlockShown) return;
    isInfoBlockShown = false;
    Object().SetParent(OriginalContainer);
    infoBlock->Object().SetActive(false);
    Level::I->DynamicElementScript->blackShadow->SetActive(false);
}

void PlayerUI::BlockInfoButton() {
    isInfoBlocked = true;
}

glm::vec2 PlayerUI::GetTopLeftPoint() const {
    const Rect rectangle = Object().WorldRectangle();
    return {rectangle.min.x, rectangle.min.y};
}

glm::vec2 PlayerUI::GetBottomRightPoint() const {
    const Rect rectangle = Object().WorldRectangle();
    return {rectangle.Max().x, rectangle.min.y};
}

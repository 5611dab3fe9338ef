/*
 * Runs a player's panel at the match table: it shows who sits there, counts his tiles and points,
 * and times his turn. InitData resets what the former player left; the profile comes separately,
 * and its arrival sets IsInitFullInfo. The turn clock is the routine RunDown, held in the handle
 * halo, which drains the ring, starts the ticking sound and, in offline play, can end in MissTurn.
 * Highlight and InitHaloTimer stop the previous clock before they start one, so that two never
 * drain the same ring.
 */
#include "game/match/hud/PlayerUI.h"

#include "engine/scene/Clock.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Text.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/conditions/PW1128.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/match/hud/OpponentUIContainer.h"
#include "game/match/hud/PlayerHalo.h"
#include "game/match/hud/PlayerInfoGame.h"
#include "game/match/hud/PlayerUiAnimationSettings.h"
#include "game/match/level/Level.h"
#include "game/net/NetworkService.h"
#include "game/net/WebResponse.h"
#include "game/profile/AvatarImage.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"

#include <algorithm>

namespace {

constexpr float countSeconds = 0.5f;
constexpr float defaultStepSeconds = 30;
constexpr Color leaver = {0.5f, 0.5f, 0.5f, 0.5f};
constexpr float blinkSize = 1.25f, blinkSeconds = 0.5f;

}

void PlayerUI::Fields(FieldList& f) {
    f("Avatar", Avatar);
    f("StarIcon", StarIcon);
    f("OriginalContainer", OriginalContainer);
    f("UncoveredContainer", UncoveredContainer);
    f("settings", settings);
    f("plate", plate);
    f("playerHalo", playerHalo);
    f("playerName", playerName);
    f("playerNameMask", playerNameMask);
    f("points", points);
    f("goal", goal);
    f("bonesNumber", bonesNumber);
    f("bonesIcon", bonesIcon);
    f("progress", progress);
    f("panelVip", panelVip);
    f("awaySigns", awaySigns);
    f("infoBlock", infoBlock);
    f("MessageSmileCloud", MessageSmileCloud);
    f("MessageSmiley", MessageSmiley);
    f("messageTextCloudA", messageTextCloudA);
    f("messageTextA", messageTextA);
    f.Action("RevealInfoBlock", &PlayerUI::RevealInfoBlock);
}

void PlayerUI::Created() {
    dataService = Services::Get<IDataService>();
    // The resting offset, read before any scrolling has moved the name; MoveName adds to it.
    initPlayerNamePosition = playerName->Object().Offset().x;
}

void PlayerUI::Enabled() {
    NetworkService& network = *Services::Get<NetworkService>();
    network.OnMissedTurn.AddForNow(this, &PlayerUI::StopHaloTimer);
    network.OnGameOver.AddForNow(this, &PlayerUI::StopHaloTimer);
    IsInitFullInfo = false;
    nameAnimation = Start(ScrollName());
}

void PlayerUI::Disabled() {
    isTimerTickEnabled = false;
}

// --- Who sits here

void PlayerUI::InitData(const SimplePlayerInfo& info) {
    // A profile loaded for the former player must not open under the new one's name, while a
    // repeated call for the same id keeps it.
    if (id != info.Id) IsInitFullInfo = false;
    id = info.Id;
    HidePlayerInfo(true);
    HideBubbles();
    isInfoBlocked = false;
    const int longest = dataService->Settings().GameplayConstants.MaxNameLength;
    playerName->text =
        PlayerData::FullName(info.FirstName(), info.lastName, static_cast<std::size_t>(longest));
    // The new name may have another width, so the scrolling is measured afresh.
    Stop(nameAnimation);
    nameAnimation = Start(ScrollName());
    AvatarImage::On(*Avatar).Show(info.Id, info.avatarId, info.avatarUrl);
    SetAway(info.isDisconnected);
    ShowVip(info.vip);
    if (goal) goal->Print("/ {}", Level::I->WinPoints);
    // A count still running would write the old points over the new ones.
    Tween::StopAll(*points);
    shownPoints = info.statisticsPoints;
    ShowPoints(static_cast<float>(shownPoints));
    BlinkBones(false);
    bonesNumber->Print("{}", info.BonesNumber());
}

// Only vip is taken from the arguments; ShowOwnProfile reads the rest from the data service
// itself.
void PlayerUI::InitPlayerInfo(const UserData& user, const PlayerData&) {
    infoBlock->ShowOwnProfile();
    IsInitFullInfo = true;
    ShowVip(user.vip);
}

void PlayerUI::InitPlayerInfo(const WebResponse& response) {
    const std::optional<ProfileInfoServer> profile = ProfileInfoServer::Create(response.text);
    // A failed or unreadable answer leaves the panel as it was and does not set IsInitFullInfo.
    if (!response.IsOk() || !profile) return;
    ShowProfile(*profile);
    infoBlock->ShowAchievements(Json::Parse(response.text)["achievements"]);
}

void PlayerUI::InitAnotherPlayerInfo(const ProfileInfoServer& profile) {
    ShowProfile(profile);
}

void PlayerUI::ShowProfile(const ProfileInfoServer& profile) {
    infoBlock->Init(profile);
    IsInitFullInfo = true;
    ShowVip(profile.vip);
}

void PlayerUI::ShowVip(bool isVip) {
    if (panelVip) panelVip->SetActive(isVip && PW1128_VipStatusCondition(*dataService).Condition());
}

void PlayerUI::SetAway(bool isNow) {
    Avatar->color = isNow ? leaver : Color();
    playerName->color = Color::Named(isNow ? "sand" : "ivory");
    awaySigns->SetActive(isNow);
}

// A name that is longer than its place moves to its end and back again.
Routine PlayerUI::ScrollName() {
    MoveName(0);
    // The width is measured after the frame's end, so that the text just set is what counts.
    co_await EndOfFrame();
    const float tooLong = playerName->Object().Size().x - playerNameMask->Size().x;
    if (tooLong <= 0) co_return;
    const PlayerUiAnimationSettings& times = *settings;
    for (;;) {
        MoveName(0);
        co_await Seconds(times.playerNameAnimStartWaitTime);
        // A name of 140 in a mask of 100 is 40 too long and, with the default offset of -5, moves
        // to -45. The next pass starts with a jump back to 0.
        co_await Tween::Number(*this, &PlayerUI::MoveName, 0, times.playerNameAnimOffset - tooLong,
                               times.playerNameAnimTime)
            .With(Ease::Linear);
        co_await Seconds(times.playerNameAnimEndWaitTime);
    }
}

void PlayerUI::MoveName(float by) {
    SceneObject& label = playerName->Object();
    label.SetOffset({initPlayerNamePosition + by, label.Offset().y});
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
    BlinkBones(count == 1 && !IsPlayer() && playerId == id);
}

void PlayerUI::BlinkBones(bool isNow) {
    if (isNow == isBlinking) return;
    isBlinking = isNow;
    Tween::StopAll(*bonesIcon);
    // The stopped tween may have left the icon at some size between 1 and 1.25.
    bonesIcon->SetScale(1);
    if (isNow)
        Tween::Scale(*bonesIcon, blinkSize, blinkSeconds).Repeat(Tween::endless, Tween::Loop::BackAndForth);
}

void PlayerUI::UpdateBonesDataWithCorrection(const SimplePlayerInfo& info, int lessBones) {
    bonesNumber->Print("{}", static_cast<int>(info.BonesNumber()) - lessBones);
}

void PlayerUI::UpdateScorePointsDataWithCorrection(const SimplePlayerInfo& info, int lastPoints) {
    // Leaves out the latest points: with 45 in the statistics and 15 as lastPoints it counts to
    // 30, and a later UpdateScorePointsData goes on from 30 to 45.
    const int newPoints = info.statisticsPoints - lastPoints;
    if (newPoints == shownPoints) return;
    Tween::StopAll(*points);
    Tween::Number(
        *points, [this](float number) { ShowPoints(number); }, static_cast<float>(shownPoints),
        static_cast<float>(newPoints), countSeconds);
    // Set to the goal at once and not as the count proceeds, so a call in the meantime compares
    // with the final number.
    shownPoints = newPoints;
}

void PlayerUI::ShowPoints(float number) {
    points->Print("{:.0f}", number);
    // The bar takes a share of the points needed: 30 of 120 is 0.25. The lower bound of 1 prevents
    // a division by zero.
    if (progress) progress->SetValue(number / static_cast<float>(std::max(Level::I->WinPoints, 1)));
}

// --- The time for a turn

void PlayerUI::SetBorder(std::string_view style) {
    const PanelStyle& look = PanelStyle::Named(style);
    plate->style.border = look.border;
    plate->style.borderColor = look.borderColor;
}

void PlayerUI::Highlight(float fillAmount) {
    playerHalo->SetFillAmount(fillAmount);
    SetBorder("plateOnTurn");
    // A partly filled ring is only drawn; from 0.99 up a turn starts, and its clock runs from
    // zero.
    if (fillAmount < 0.99f) return;
    StopHaloTimer();
    halo = Start(RunDown(0));
}

void PlayerUI::BackToNormal() {
    SetBorder("plate");
    playerHalo->SetFillAmount(1);
    isTimerTickEnabled = false;
}

void PlayerUI::InitHaloTimer(int secondsGone) {
    const MatchData& match = dataService->Match();
    const float time = GetStepSeconds() - dataService->Settings().GameplayConstants.PauseTime;
    // If this call comes back to this panel's Highlight with a full ring, it starts a clock from
    // zero; hence the stop and the new start come after it. With a time of 28 seconds and 7 gone,
    // the ring is given 0.75.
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
    // Stopping cuts RunDown off before its own last lines, so the flag has to be cleared here too.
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
    // The start is set back by the seconds gone, so a turn joined late goes on where it stands. It
    // is taken before the pause, which therefore counts as elapsed: with a turn of 30 seconds and
    // a pause of 2, time is 28, and 14 seconds after the start the ring is half full.
    const double start = Clock::RealTime() - secondsGone;
    co_await Seconds(pause);
    for (float share = 0; share < 1; co_await NextFrame()) {
        // Capped at 1, so the last pass draws an empty ring and ends the loop.
        share = std::min(static_cast<float>(Clock::RealTime() - start) / time, 1.0f);
        playerHalo->SetFillAmount(1 - share);
        if (IsPlayer()) SetTimerTick(share);
        if (share > settings->sendTutorialMessageTime && !isSlowToldOf) {
            isSlowToldOf = true;
            AiOpponentIsSlow.Raise();
        }
    }
    isTimerTickEnabled = false;
    // Offline, the user's missed turn is settled right here; online and in the tutorial the
    // routine just ends with the ring empty.
    if (isOffline && IsPlayer() && !dataService->Match().isTutorial) MissTurn();
}

// A bot in a robot room waits for nobody. Elsewhere one turn may be missed.
void PlayerUI::MissTurn() {
    const OfflineRoomData& room = dataService->OfflineRoom();
    if (room.IsRobot || isMissedTurn) return Level::I->OnAiWinsWhenPlayerMissed();
    if (room.IsLeaving) return;
    isMissedTurn = true;
    if (const Ref<DialogManager> dialogs = DialogManager::Instance) dialogs->ShowMissMoveDialog({});
    const MatchData& match = dataService->Match();
    // The turn passes round the table: after index 3 of 4 players comes (3 + 1) % 4 = 0.
    Level::I->OnTurnStart((match.currentPlayerIndex + 1) % static_cast<int>(match.players.size()));
}

void PlayerUI::SetTimerTick(float share) {
    const TriggerSettings& trigger = settings->triggerSettings;
    const bool isInSeconds = trigger.Policy == TriggerSettings::PlayerAnimationPolicy::Time;
    // Brings both policies to a share of the turn: under Time, 6 seconds before the end of 30
    // become 1 - 6 / 30 = 0.8, while under Lerp the value is a share already. Fast mode has shares
    // of its own and skips this.
    const auto part = [&](float time) { return isInSeconds ? 1 - time / GetStepSeconds() : time; };
    const float from = isFastMode ? settings->enableTimerTickTimeFastMode : part(trigger.EnableTimerTickTime);
    const float to = isFastMode ? settings->disableTimerTickTimeFastMode : part(trigger.DisableTimerTickTime);
    if (isTimerTickEnabled || share < from || share >= to) return;
    // RunDown calls this each frame, so the flag also keeps a second loop from starting over the
    // first.
    isTimerTickEnabled = true;
    SoundManager::I->PlayLooped(SoundEffectType::TimerTick, this, &PlayerUI::isTimerTickEnabled);
}

glm::vec2 PlayerUI::GetTopLeftPoint() const {
    const Rect panel = Object().WorldRectangle();
    return {panel.min.x, panel.Max().y};
}

// The ring reaches out of the plate.
glm::vec2 PlayerUI::GetBottomRightPoint() const {
    return {Object().WorldRectangle().Max().x, playerHalo->Object().WorldRectangle().min.y};
}

/*
 * Fills a room's card with what the server says of it and leads from the play button to the match.
 * SetRoomData writes the card, and what it stored is what the way to the match reads later.
 * StartMatch and StartMatchImmediately share the check of the chips and the beginning of the
 * match, and differ in whether the wheel and an ad come before LoadMatchmaking. The match is begun
 * in the data service early on that way, so Cancel has to end it there again. OnCanceled then
 * tells RoomDataButton to free the buttons that its press had blocked.
 */
#include "game/menu/rooms/RoomBlockParameters.h"

#include "engine/input/TapBarrier.h"
#include "engine/ui/Image.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/ads/InterstitialService.h"
#include "game/ads/RewardedIndicator.h"
#include "game/ads/ShowAdsConditions.h"
#include "game/basics/AmountHelper.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/PromotionData.h"
#include "game/data/conditions/PW1916.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/menu/cards/BigBlockBehavior.h"
#include "game/menu/rooms/RoomBehindCards.h"
#include "game/menu/rooms/RoomPicture.h"
#include "game/minigames/side/WheelBeforeMatch.h"
#include "game/services/ILoadingCoverService.h"
#include "game/services/IVersionService.h"
#include "game/services/Services.h"
#include "game/store/upsells/LowChips.h"
#include "game/table/MatchData.h"
#include "game/table/MatchStartConfig.h"
#include "game/ui/DialogManager.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/theme/ColorfulUIData.h"

#include <cmath>
#include <utility>

namespace {

Text& NumberOf(const SceneObject& line) {
    return *line.Find("amount/number")->Get<Text>();
}

// Less than nothing is shown as 0, since a negative double can't be converted to an unsigned
// number.
std::string FullText(double amount) {
    return AmountHelper::GetFullText(static_cast<std::uint64_t>(std::max(amount, 0.0)));
}

}

void RoomBlockParameters::Fields(FieldList& f) {
    f("block", block);
    f("picture", picture);
    f("title", title);
    f("prize", prize);
    f("bet", bet);
    f("points", points);
    f("ringParent", ringParent);
    f("ringImage", ringImage);
    f("ringText", ringText);
    f("ringProgress", ringProgress);
    f("panelLock", panelLock);
    f("unlockText", unlockText);
    f("playButton", playButton);
    f("rewardedIndicator", rewardedIndicator);
}

void RoomBlockParameters::Created() {
    // The line on the lock has a level put into it, so it must be built anew when the language
    // changes.
    Services::Get<LocalizationService>()->OnLocalizationUpdate.Add(this,
                                                                   &RoomBlockParameters::SetupLockPanel);
}

void RoomBlockParameters::Enabled() {
    block->OnStartedScrollingToCenter.AddForNow(this, &RoomBlockParameters::SetAsChosenRoom);
}

const RoomTheme& RoomBlockParameters::Theme() const {
    return RoomThemes::Of(room.name);
}

// --- What it shows

void RoomBlockParameters::SetRoomData(const RoomFromServerData& newRoom, DominoMatchType newGame) {
    // A tap that began on another room or game must not start this one, as StartMatch takes
    // whatever room is stored when it runs. The comparison needs the old values, so it stands
    // before they are overwritten. A mere refresh of the same room leaves the tap alone.
    if (newRoom._id != room._id || newGame != game) ForgetTapOn(Object());
    room = newRoom;
    game = newGame;
    picture->Show(Theme());
    title->text = room.name;
    // The multiplier is an amount for each player and not a factor of the wager: 33.4 with 2
    // players makes 66.8, which is shown as 67.
    const float prizeAmount = room.prizeMultiplier * static_cast<float>(room.neededPlayersAmount);
    NumberOf(*prize).text = FullText(std::ceil(prizeAmount));
    NumberOf(*bet).text = FullText(room.wager);
    NumberOf(*points).text = FullText(MatchStartConfig::PointsIn(room, game));
    if (rewardedIndicator) rewardedIndicator->ShowFor(room.wager);
    if (ringParent) ShowRing();
    SetupLockPanel();
}

// Rings are won in All Fives only.
void RoomBlockParameters::ShowRing() const {
    const RingServerData& ring = room.ring;
    ringParent->SetActive(game == DominoMatchType::AllFive && !ring.id.empty());
    ringImage->picture = Theme().Ring();
    // Games beyond the total are not shown: 7 won of 5 reads "5 / 5".
    ringText->Print("{} / {}", std::min(ring.gamesWon, ring.gamesTotal), ring.gamesTotal);
    ringProgress->value = ring.Progress();
}

void RoomBlockParameters::SetupLockPanel() const {
    if (!panelLock) return;
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    const int level = PW1916_LevelEarnedCondition::GetLevelBySceneType(Theme().type);
    // All three must hold for a lock: the condition of the test, a level that is too low, and a
    // room that the server hasn't made available. If level 5 is needed, a player at 4 finds it
    // locked and one at 5 finds it open.
    const bool isLocked = PW1916_AbTestCondition(dataService->RemoteConfig()).Condition() &&
                          dataService->Player().Level() < level && !room.isAvailable;
    panelLock->SetActive(isLocked);
    playButton->SetActive(!isLocked);
    unlockText->text = LocalizationService::I->GetString("unlock_level", level);
}

void RoomBlockParameters::SetAsChosenRoom() const {
    // The music stays as it is unless ShowRoomBehind returns true.
    if (!ShowRoomBehind(*block, room.name)) return;
    if (SoundManager::I) SoundManager::I->SetMusic(Theme().type); // maintenance ends it before the menu
}

// --- The way to its match

void RoomBlockParameters::StartMatch() {
    StartMatchGeneral(&RoomBlockParameters::ShowInterstitialAndLoadMatchmaking);
}

void RoomBlockParameters::StartMatchImmediately() {
    StartMatchGeneral(&RoomBlockParameters::LoadMatchmaking);
}

// The wheel pays in the measure of the room, so the match is known before it is sure.
void RoomBlockParameters::StartMatchGeneral(void (RoomBlockParameters::*start)()) {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    dataService->Match().Reset();
    // Too few chips end the way before Begin, so there is no match to end here, and raising
    // OnCanceled is enough.
    if (!dataService->User().CheckMoney(CurrencyType::DominoChips, room.wager)) {
        OfferChipsForRoom(room.wager);
        OnCanceled.Raise();
    } else {
        MatchStartConfig::Room(room, game).Begin(*dataService);
        (this->*start)();
    }
}

Routine RoomBlockParameters::TurnWheelOrShowAd() {
    // A true result from the wheel goes straight to the match, and no ad is shown.
    if (co_await TurnWheelBeforeMatch()) {
        LoadMatchmaking();
    } else {
        ShowAd();
    }
}

void RoomBlockParameters::ShowAd() {
    constexpr auto source = InterstitialSourceType::MatchPlayerFromMainMenu;
    // The test comes first on purpose or not at all: it changes the frequency whenever it is
    // called, even if no ad turns out to be due.
    if (CheckAbTestCondition() || !Services::Get<IInterstitialService>()->ShouldWatchAd(source))
        return LoadMatchmaking();
    // Remembered before the ad is asked for, so that Destroyed can lift the cover at any moment
    // from here on.
    isCovered = true;
    Services::Get<ILoadingCoverService>()->Show(true);
    const Callback<> start(this, &RoomBlockParameters::LoadMatchmaking);
    if (ShowAdsConditions::IsWholeVideoDue(room.wager, Services::Get<IDataService>()->RemoteConfig())) {
        // The rewarded video gets Cancel besides the start, so it can also lead back to the rooms
        // without a match.
        AdManagerBase::I->ShowRewardedVideo("OnlineMatchStart", start, {this, &RoomBlockParameters::Cancel},
                                            RewardAdSourceType::OnlineMatchStart);
    } else {
        AdManagerBase::I->ShowInterstitial(
            source, start, {}, {{"room_name", room.name}, {"players_count", room.neededPlayersAmount}});
    }
}

// Who has come with this version can be spared the first one after a start of the game.
bool RoomBlockParameters::CheckAbTestCondition() {
    // A reference, so the exchange writes into the configuration itself. A frequency of 0 is seen
    // once and is 1 from then on, whatever the version.
    int& frequency = Services::Get<IDataService>()->RemoteConfig().AdFrequencyMatchesFromMainMenu;
    return std::exchange(frequency, 1) == 0 && Services::Get<IVersionService>()->Version() == "3.24.0";
}

void RoomBlockParameters::Uncover() {
    isCovered = false;
    Services::Get<ILoadingCoverService>()->Hide(0);
}

// The server may close this room while the ad is seen.
void RoomBlockParameters::Destroyed() {
    // The cover belongs to a service and outlives this block, so it would stay over the menu.
    if (isCovered) Uncover();
}

void RoomBlockParameters::Cancel() {
    Uncover();
    // Undoes the Begin of StartMatchGeneral. The listeners are told last, when the match is
    // already ended.
    MatchStartConfig::End(*Services::Get<IDataService>());
    OnCanceled.Raise();
}

void RoomBlockParameters::LoadMatchmaking() {
    const MatchStartConfig match = MatchStartConfig::Room(room, game);
    // Asked this late because the line can break while the wheel turns or the ad runs. A match
    // that isn't on the server goes on without it.
    if (MainManager::LostConnectionMain() && match.IsOnServer()) {
        DialogManager::Instance->ShowNoInternetDialog();
        return Cancel();
    }
    // Harmless to the order of things when no cover was raised, as after StartMatchImmediately or
    // the wheel.
    Uncover();
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    dataService->Promotions().SaveLastPlayedMode(game);
    if (onSelect) {
        // Copied before End, so that nothing End does to the match's data can change what onSelect
        // is told.
        const ChooseRoomData chosen = dataService->RoomsCollection().chooseRoomData;
        MatchStartConfig::End(*dataService); // whoever is asked may say no
        return onSelect(chosen);
    }
    ColorfulUIData::I->SetRoomColors(room.name);
    MainManager::StartMatch(match);
}

// --- The button

void RoomDataButton::Fields(FieldList& f) {
    f("roomBlock", roomBlock);
    f.Action("Press", &RoomDataButton::Press);
}

void RoomDataButton::Created() {
    roomBlock->OnCanceled.Add(this, &RoomDataButton::EnableButton);
}

void RoomDataButton::Press() {
    // Blocked before the start, because StartMatch can raise OnCanceled before it returns, when
    // the chips don't suffice. In the other order the buttons would be freed first and then stay
    // blocked.
    roomBlock->Block()->areButtonsBlocked = true;
    roomBlock->StartMatch();
}

void RoomDataButton::EnableButton() {
    roomBlock->Block()->areButtonsBlocked = false;
}

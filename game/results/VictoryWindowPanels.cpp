// What the results offer between the players: a part of the lost stake, or a card to scratch.
#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Particles.h"
#include "engine/ui/Text.h"
#include "game/ads/AdManagerBase.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/LiveOpsData.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW2118.h"
#include "game/data/conditions/PW3404.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/minigames/cards/ScratcherCards.h"
#include "game/net/NetworkService.h"
#include "game/results/LostStake.h"
#include "game/results/VictoryWindowPlayers.h"
#include "game/rewards/CollectedBonus.h"
#include "game/services/Services.h"
#include "game/store/offers/NextRoomDialogShowController.h"
#include "game/table/OpenTable.h"
#include "game/ui/sound/SoundManager.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>

namespace {

constexpr float tabSeconds = 0.5f;
constexpr float panelSeconds = 0.3f;
constexpr float hideSeconds = 1;
// Distances for both tabs: playerTab0 takes the negative value, playerTab1 the positive. Opening
// therefore moves each one outwards by 157, which makes room for the panel.
constexpr float closedTab = 420, openTab = 577; // from the middle

constexpr float secondsBeforeRefund = 1;
constexpr float secondsOfRefund = 2; // until it has flown
constexpr float secondsOfSparks = 1.5f;

int RefundIn(SceneType room, const RemoteConfigData& config) {
    const std::vector<ResultRefundConfig>& refunds = config.MatchResultRefundConfig;
    // The first entry for a room counts, later ones are ignored. A room without an entry gives 0,
    // which PanelToShow reads as no refund to offer.
    const auto found = std::ranges::find(refunds, room, &ResultRefundConfig::scene);
    return found == refunds.end() ? 0 : found->value;
}

// The log tells why not, if it was meant to be there.
bool IsCardOffered(const RemoteConfigData& config) {
    if (!PW3404_AbTestCondition(config).Condition()) return false;
    const bool hasPrizes = ScratcherCards::AreEnough(config.ScratcherItems);
    if (!hasPrizes) Log::Warning("{} prizes are too few for a card to scratch", config.ScratcherItems.size());
    return hasPrizes;
}

bool IsFreeRoom(SceneType room) {
    return room == SceneType::ZezedaRirav || room == SceneType::ZozudoRuvizi;
}

// The refund is his already. Also when he has left the results meanwhile.
Routine ShowRefund(Ref<NetworkService> network, Ref<WindowService> windows, int chips) {
    co_await Seconds(secondsBeforeRefund);
    const AsyncResult<> hasFlown;
    windows->ShowFlyingCurrencyView({.type = StoreBuyableItem::DominoChips, .amount = chips}, hasFlown);
    // The profile is asked for after the flight, so that no new balance arrives before the chips
    // have landed.
    co_await hasFlown;
    network->UpdateProfile();
}

// Only some bonuses are of matches.
void ShowBonusOfMatch() {
    // Bonuses of other types are left alone here. The show runs on the network service, so it does
    // not hang on the results window.
    const LiveOpsData::Type bonus = PW2118_HasCollectedCondition().GetType();
    if (bonus == LiveOpsData::Type::XP || bonus == LiveOpsData::Type::MatchWin)
        Services::Get<NetworkService>()->Start(ShowCollectedBonus());
}

}

void VictoryWindowPlayers::SetupYouLostPanel() {
    // Kept in a field because PanelToShow, the claim and the flying chips must use the same sum.
    // PanelToShow can run as early as the end of Setup, so this has to come before it.
    refund = RefundIn(dataService->Room().SceneType, dataService->RemoteConfig());
    txtYouLostValue->text = AmountHelper::GetFullText(LostStake::Chips(*dataService));
    txtRefundValue->text = AmountHelper::GetFullText(refund);
}

// None in matches against robots, and in the rooms for beginners.
Ref<SceneObject> VictoryWindowPlayers::PanelToShow() const {
    const bool isAgainstRobots = OpenTable::Present()->IsOffline() && dataService->OfflineRoom().IsRobot;
    // Both panels are paid for with a video, so without a connection or an ad manager neither is
    // offered.
    if (isAgainstRobots || Situation::LostConnectionMain() || !AdManagerBase::I) return nullptr;
    if (hasWon) return IsCardOffered(dataService->RemoteConfig()) ? panelScratcher : nullptr;
    // Both numbers must be above zero: a configured refund of 300 after a match that cost nothing
    // shows no panel.
    const bool canGetBack = refund > 0 && LostStake::Chips(*dataService) > 0;
    return canGetBack && !IsFreeRoom(dataService->Room().SceneType) ? panelYouLost : nullptr;
}

// What comes next waits until the player has closed the offer.
void VictoryWindowPlayers::CheckNextRoomDialog(const Callback<>& OnClose) {
    // The lambda copies OnClose, because an offer may close long after the reference has ended. It
    // is tied to the network service, so the bonus can still be shown when the window is gone.
    const Callback<> onFinish(networkService.Get(), [=] {
        OnClose();
        ShowBonusOfMatch();
    });
    if (OpenTable::Present()->IsOffline()) return onFinish();
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::GetMatchEnd(hasWon));
    const std::uint64_t chips = dataService->User().dominoChipsAmount;
    // False means that no offer has taken over onFinish. It must then be called here, or the
    // panels and the bonus would not appear.
    if (!NextRoomDialogShowController::TryShowUpsell(chips, onFinish)) onFinish();
}

void VictoryWindowPlayers::ShowPanels() {
    GroupOpacity& players = GroupOpacity::Of(*playerTab0->Parent());
    players.opacity = 0;
    Sequence show;
    show.Append(Tween::Field(players, &GroupOpacity::opacity, 1, tabSeconds));
    const Ref<SceneObject> panel = PanelToShow();
    // The fade-in of the tabs is in the sequence already, so the players appear with or without an
    // offer.
    if (!panel) return;
    panel->SetActive(true);
    panel->SetScale(0);
    // Starts once the tabs have faded in. The joined tweens run along with the growing panel: what
    // stands between the players fades out while the tabs make way.
    show.Append(Tween::Scale(*panel, 1, panelSeconds))
        .Join(Tween::Field(GroupOpacity::Of(*between), &GroupOpacity::opacity, 0, panelSeconds))
        .Join(Tween::MoveX(*playerTab0, -openTab, panelSeconds))
        .Join(Tween::MoveX(*playerTab1, openTab, panelSeconds));
}

// For good.
void VictoryWindowPlayers::HidePanel(SceneObject& panel, float delay) {
    GroupOpacity& group = GroupOpacity::Of(panel);
    // Cut off at once, since the panel may stay in sight for the length of the delay and must not
    // take another tap.
    group.isInteractive = false;
    // Undoes the movement of ShowPanels, more slowly. The panel ends at scale 0 and opacity 0 but
    // is not deactivated.
    Sequence()
        .Interval(delay)
        .Append(Tween::Field(group, &GroupOpacity::opacity, 0, hideSeconds))
        .Join(Tween::Scale(panel, 0, hideSeconds))
        .Join(Tween::Field(GroupOpacity::Of(*between), &GroupOpacity::opacity, 1, hideSeconds))
        .Join(Tween::MoveX(*playerTab0, -closedTab, hideSeconds))
        .Join(Tween::MoveX(*playerTab1, closedTab, hideSeconds));
}

void VictoryWindowPlayers::HideYouLostPanel() {
    // ShowRefund opens its view after one second and the fade begins after two, so the chips set
    // off while the panel is still there. A video without a reward ends here too, with the same
    // delay.
    HidePanel(*panelYouLost, secondsOfRefund);
}

void VictoryWindowPlayers::HideScratchPanel() {
    HidePanel(*panelScratcher, 0);
}

// --- A part of the lost stake

void VictoryWindowPlayers::OnWatchAdHandler() {
    bttnWatchAd->SetInteractable(false);
    networkService->DisposeGameSocket(0);
    // Takes the service and the sum by value and nothing of the window, so it can still run once
    // the results are closed. This is what wins the chips; Refund just shows them.
    const auto claim = [network = networkService, chips = refund] {
        network->WinThingSecretly(chips, StoreBuyableItem::DominoChips, CurrencyFlowPlace::MatchResultRefund);
    };
    AdManagerBase::I->ShowRewardedVideoRefund({this, &VictoryWindowPlayers::Refund},
                                              {this, &VictoryWindowPlayers::HideYouLostPanel},
                                              {networkService.Get(), claim});
}

void VictoryWindowPlayers::Refund() {
    networkService->Start(ShowRefund(networkService, windowService, refund));
    HideYouLostPanel();
}

// --- A card to scratch

void VictoryWindowPlayers::OnPlayScratcherHandler() {
    bttnPlayScratcher->SetInteractable(false);
    networkService->DisposeGameSocket(0);
    // The prizes are copied at the tap, so a config that changes during the video does not alter
    // the draw. The window is held by a Ref that is checked before use: if it is gone, the card is
    // not handed over and ends with this lambda.
    const auto win = [results = Ref<VictoryWindowPlayers>(this), network = networkService,
                      prizes = dataService->RemoteConfig().ScratcherItems] {
        Own<WaitingScratchCard> card =
            Make<WaitingScratchCard>(network, WonScratchCard::Draw(*network, prizes));
        if (results) results->scratchCard = std::move(card);
    };
    AdManagerBase::I->ShowRewardedVideoPlayScratcher({this, [this] { Start(PlayScratcher()); }},
                                                     {this, &VictoryWindowPlayers::HideScratchPanel},
                                                     {networkService.Get(), win});
}

// If the line was lost during the video, the card waits for it.
Routine VictoryWindowPlayers::PlayScratcher() {
    co_await Until([] { return !Situation::LostConnectionMain(); });
    const AsyncResult<> isPlayed;
    windowService->ShowScratcherMatchResultView(isPlayed);
    co_await isPlayed;
    // The wait can also end without a played card. Then the sparks and the sound are left out, but
    // the panel still goes.
    if (isPlayed.IsDone()) {
        scratcherParticles->Play();
        SoundManager::PlayOneShot(SoundEffectType::StarAppear);
        co_await Seconds(secondsOfSparks);
    }
    HideScratchPanel();
}

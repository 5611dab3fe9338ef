/*
 * Builds the results of a match and keeps them current. Created fetches the services, Enabled
 * subscribes to network, room and connection events, and Setup fills the window from a list of
 * players that has the winner first. Its last step hands ShowPanels on, to run once an upsell is
 * closed or at once if there is none. From then on events redraw single parts: the ring, the
 * player's balance, the banner and the share button. The rows collected by ShowPlayers are shared
 * with the prize and the profile update, so they must exist before the prize is counted.
 */
#include "game/results/VictoryWindowPlayers.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/Tween.h"
#include "engine/ui/AspectFit.h"
#include "engine/ui/Button.h"
#include "engine/ui/GroupOpacity.h"
#include "engine/ui/Image.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Particles.h"
#include "engine/ui/ProgressBar.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Text.h"
#include "game/ads/InterstitialService.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/AmountHelper.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/conditions/PW1711.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/UserData.h"
#include "game/data/rooms/OfflineRoomData.h"
#include "game/data/rooms/RoomThemes.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/net/NetworkService.h"
#include "game/results/MatchResultPlayerView.h"
#include "game/results/VictoryRewardButton.h"
#include "game/rewards/MovingCurrencyContainer.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"
#include "game/table/OpenTable.h"
#include "game/ui/TextUtility.h"
#include "game/ui/texts/LocalizationService.h"
#include "game/ui/windows/WindowService.h"

#include <algorithm>
#include <span>

namespace {

constexpr float revealSeconds = 0.25f;
constexpr float countSeconds = 1;
constexpr int chipsOfPrize = 8; // that are seen to fly

// Without the server the player's chips are known only to this device, and a bot has none.
std::uint64_t BalanceOf(const SimplePlayerInfo& player, IDataService& data, bool isMe) {
    // Being offline is not enough: an offline match without robots still takes the balance from
    // the player's info.
    if (!OpenTable::Present()->IsOffline() || !data.OfflineRoom().IsRobot) return player.DominoChips();
    return isMe ? data.User().dominoChipsAmount : 0;
}

}

void VictoryWindowPlayers::Fields(FieldList& f) {
    f("first", first);
    f("second", second);
    f("playerTab0", playerTab0);
    f("playerTab1", playerTab1);
    f("between", between);
    f("roomPreviewImage", roomPreviewImage);
    f("table", table);
    f("title", title);
    f("lines", lines);
    f("confetti", confetti);
    f("stars", stars);
    f("prize", prize);
    f("flight", flight);
    f("level", level);
    f("ring", ring);
    f("shareObject", shareObject);
    f("retryButton", retryButton);
    f("victoryRewardButton", victoryRewardButton);
    f("bttnBanner", bttnBanner);
    f("panelYouLost", panelYouLost);
    f("txtYouLostValue", txtYouLostValue);
    f("txtRefundValue", txtRefundValue);
    f("bttnWatchAd", bttnWatchAd);
    f("panelScratcher", panelScratcher);
    f("bttnPlayScratcher", bttnPlayScratcher);
    f("scratcherParticles", scratcherParticles);
    f.Action("Reset", &VictoryWindowPlayers::Reset);
    f.Action("OnBannerHandler", &VictoryWindowPlayers::OnBannerHandler);
    f.Action("OnWatchAdHandler", &VictoryWindowPlayers::OnWatchAdHandler);
    f.Action("OnPlayScratcherHandler", &VictoryWindowPlayers::OnPlayScratcherHandler);
}

void VictoryWindowPlayers::Created() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    windowService = Services::Get<WindowService>();
    interstitialService = Services::Get<IInterstitialService>();
    // The reward button gets its services here because Setup later calls its Initialize, which
    // reads the price from the config.
    victoryRewardButton->Construct(dataService, networkService);
}

void VictoryWindowPlayers::Enabled() {
    NetworkService& network = *networkService;
    // A missed turn withdraws the offer of a rematch by closing its dialog.
    network.OnMissedTurn.AddForNow(this, &VictoryWindowPlayers::RematchFailed);
    network.OnPlayerLeft.AddForNow(this, &VictoryWindowPlayers::OnPlayerLeft);
    network.OnReplayRejected.AddForNow(this, &VictoryWindowPlayers::OnReplayRejected);
    network.OnPlayerEnter.AddForNow(this, &VictoryWindowPlayers::OnPlayerEnter);
    // Reset has switched the buttons off before a room is asked for; after a refusal the player
    // must be able to try again.
    network.OnRoomRefused.AddForNow(this, &VictoryWindowPlayers::EnableButtons);
    network.OnProfileInfoUpdate.AddForNow(this, &VictoryWindowPlayers::OnProfileInfoUpdatedHandler);
    dataService->RoomsCollection().OnUpdate.AddForNow(this, &VictoryWindowPlayers::ShowRing);
    Situation::OnLostConnectionMain.AddForNow(this, &VictoryWindowPlayers::UpdateShareButtonActivity);
    Situation::OnRecoverConnection.AddForNow(this, &VictoryWindowPlayers::UpdateShareButtonActivity);
}

void VictoryWindowPlayers::Disabled() {
    if (windowService) windowService->HideNoAdsBanner();
}

void VictoryWindowPlayers::Setup(const std::vector<SimplePlayerInfo>& players, Own<Picture> newTablePicture) {
    OnEnterVictoryWindow.Raise();
    // Comes before the steps below, as the title, the place of the level, the prize and the choice
    // of the panel read it. The list must not be empty, since its front is taken as the winner.
    hasWon = OpenTable::Present()->HasPlayerWon();
    tablePicture = std::move(newTablePicture);
    ShowTable();
    ShowTitle(players.front());
    ShowPlayers(players);
    ShowRing();
    ShowPrize(players.front());

    dataService->Match().FastWinner.clear();
    // Here it just closes a rematch dialog that may still be open.
    RematchFailed();
    // The ring has been drawn from the rooms known so far. When the collection is updated,
    // ShowRing runs again through OnUpdate.
    networkService->GetRooms();
    victoryRewardButton->Initialize();
    UpdateShareButtonActivity();
    SetupYouLostPanel();
    SetupBunner();
    // Must stay behind SetupYouLostPanel: offline, or without an upsell, ShowPanels runs within
    // this very call and needs the refund.
    CheckNextRoomDialog({this, &VictoryWindowPlayers::ShowPanels});
}

void VictoryWindowPlayers::ShowTable() {
    if (tablePicture) {
        table->Object().SetActive(true);
        // A bare pointer: the window owns the picture and has to keep it as long as the table
        // shows it.
        table->picture = tablePicture.get();
        table->Object().Get<AspectFit>()->ratio = tablePicture->Size().x / tablePicture->Size().y;
    }
    roomPreviewImage->opacity = 0;
    Tween::Field(*roomPreviewImage, &GroupOpacity::opacity, 1, revealSeconds);
}

void VictoryWindowPlayers::ShowTitle(const SimplePlayerInfo& winner) {
    const LocalizationService& texts = *LocalizationService::I;
    title->text = hasWon ? texts.GetString("label_you_win")
                         : texts.GetString("label_someone_wins",
                                           PlayerData::FullName(winner.FirstName(), winner.lastName));
    confetti->SetActive(hasWon);
    for (const Ref<SceneObject>& some : stars) some->SetActive(hasWon);
    for (const Ref<Panel>& line : lines) {
        // After a victory the lines keep the colours they came with.
        if (!hasWon) line->style.top = line->style.bottom = Color::Named("plateLine");
    }
}

void VictoryWindowPlayers::ShowPlayers(const std::vector<SimplePlayerInfo>& players) {
    const std::string& own = dataService->Match().MyPlayerInfo().Id;
    const std::string& winner = players.front().Id;
    const auto show = [&](SceneObject& row, const SimplePlayerInfo& player) {
        const bool isMe = player.Id == own;
        // Rows are added and not cleared, so Setup counts on running once per window. They follow
        // the order of the players, which ShowPrize relies on.
        resultPlayers.push_back(row.Get<MatchResultPlayerView>());
        resultPlayers.back()->Setup(player, BalanceOf(player, *dataService, isMe), isMe, player.Id == winner);
    };
    const std::span all(players);
    // Rounded up, so an odd player goes to the first group: 3 players split into 2 and 1, 4 into 2
    // and 2.
    const std::size_t half = (players.size() + 1) / 2;
    ShowRows(all.first(half), *first, show);
    ShowRows(all.subspan(half), *second, show);
    // Without a ring to win the level stands alone. If it stands with the players, then under its own.
    const bool isWithPlayers = level->Parent() == playerTab0.Get();
    // The winner opens the first group, so of two players the loser is in the second, and the
    // level moves over to him.
    if (isWithPlayers && OpenTable::Present()->IsOffline() && !hasWon) level->SetParent(playerTab1, false);
}

void VictoryWindowPlayers::ShowRing() {
    const std::string& room = dataService->Room().sceneName;
    const std::vector<RoomFromServerData>& rooms = dataService->RoomsCollection().CurrentRoomFromServerData();
    const auto here = std::ranges::find(rooms, room, &RoomFromServerData::name);
    // The list may lack this room, for instance before the rooms have arrived; the iterator is
    // therefore compared with the end before it is read. A ring without games to win stays hidden
    // as well.
    const bool isWonHere =
        !OpenTable::Present()->IsOffline() && here != rooms.end() && here->ring.gamesTotal > 0;
    ring->SetActive(isWonHere);
    if (!isWonHere) return;
    // More wins than needed are capped for the label: 12 of 10 prints "10 / 10".
    const int won = std::min(here->ring.gamesWon, here->ring.gamesTotal);
    ring->Find("picture")->Get<Image>()->picture = RoomThemes::Of(room).Ring();
    ring->Find("count")->Get<Text>()->Print("{} / {}", won, here->ring.gamesTotal);
    ring->Find("bar")->Get<ProgressBar>()->SetValue(here->ring.Progress());
}

// It flies to the player's chips, which grow by it.
void VictoryWindowPlayers::ShowPrize(const SimplePlayerInfo& winner) {
    const int chips = hasWon ? OpenTable::Present()->Prize() : 0;
    prize->Object().Parent()->SetActive(chips > 0);
    // Holds its own Ref to the label, because the tween calls it long after this method has
    // returned.
    const auto print = [text = prize](float amount) {
        text->text = "+" + AmountHelper::GetFullText(static_cast<std::uint64_t>(amount));
    };
    Tween::Number(*prize, print, 0, static_cast<float>(chips), countSeconds);
    if (chips == 0) return;
    // Only a player who has won gets this far, so the first row, the winner's, is his own.
    Text& balance = *resultPlayers.front()->TxtBalance();
    const std::uint64_t after = BalanceOf(winner, *dataService, true);
    // The balance is taken to include the prize, so the label starts without it: 5,000 with a
    // prize of 1,200 starts at 3,800 and counts up. The minimum keeps the unsigned subtraction
    // from wrapping: a balance of 800 starts at 0.
    balance.text = AmountHelper::GetFullText(after - std::min<std::uint64_t>(after, chips));
    TextUtility::DoChangeValues(balance, after, countSeconds);
    flight->targetObject = &balance.Object();
    flight->Move(chipsOfPrize, StoreBuyableItem::DominoChips);
}

// The server knows by now what the match has brought.
void VictoryWindowPlayers::OnProfileInfoUpdatedHandler() {
    // Before Setup there are no rows, and the loop does nothing. Opponents keep the balance they
    // were shown with.
    for (const Ref<MatchResultPlayerView>& row : resultPlayers) {
        if (row->IsMyPlayer())
            TextUtility::DoChangeValues(*row->TxtBalance(), dataService->User().dominoChipsAmount,
                                        countSeconds);
    }
    // A new profile can change what the banner depends on, such as vip or noAds, so its visibility
    // is worked out again.
    SetupBunner();
}

// After a match against robots there is no line to its table.
void VictoryWindowPlayers::UpdateShareButtonActivity() {
    // Runs when the connection is lost and when it recovers, so the state is derived afresh. A
    // network game looks at the game connection, other matches at the main one.
    const bool isOnline = dataService->Match().IsNetworkGame;
    shareObject->SetActive(isOnline ? !Situation::LostConnectionGame() : !Situation::LostConnectionMain());
}

// --- The banner that offers a game without ads

void VictoryWindowPlayers::SetupBunner() {
    const UserData& user = dataService->User();
    // One of vip, noAds or an unmet condition is enough to hide the banner.
    bttnBanner->Object().SetActive(!user.vip && !user.noAds &&
                                   PW1711_FirstTenMatchesResultScreenBannerCondition(user).Condition());
}

void VictoryWindowPlayers::OnBannerHandler() {
    // Off until the offer calls back, so that a second tap does not open it twice.
    bttnBanner->SetInteractable(false);
    windowService->ShowVipStatusUpsell({}, {this, [this] { bttnBanner->SetInteractable(true); }});
    AnalyticsManager::SendClickOnBannerEvent();
}

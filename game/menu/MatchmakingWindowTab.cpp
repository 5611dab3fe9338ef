/*
 * Fills the seats of a matchmaking tab and plays the animation of the stakes. Reset puts the local
 * player on the first seat and empties the others, and AddPlayer then fills them in order. Whether
 * a seat is free is decided by its data alone, which SetPlayer keeps in step with the texts.
 */
#include "game/menu/MatchmakingWindowTab.h"

#include "engine/ui/Text.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/PlayerData.h"
#include "game/data/UserData.h"
#include "game/menu/MatchmakingMovingCurrencyContainer.h"
#include "game/ui/theme/BlinkAnimation.h"

namespace {

constexpr int chipsOfPlayer = 10;

}

void MatchmakingWindowTabElement::Fields(FieldList& f) {
    f("currencyContainer", currencyContainer);
    f("playerName", playerName);
    f("fee", fee);
}

// An empty player blanks both texts and also frees the seat for AddPlayer.
void MatchmakingWindowTabElement::SetPlayer(const std::optional<SimplePlayerInfo>& player) {
    data = player;
    playerName->text = player ? player->FirstName() : "";
    fee->text = player ? std::to_string(player->DominoChips()) : "";
}

void MatchmakingWindowTab::Fields(FieldList& f) {
    f("cup", cup);
    f("players", players);
    f("closeButton", closeButton);
    f("prizeText", prizeText);
}

void MatchmakingWindowTab::HideCrossButton() {
    if (closeButton) closeButton->SetActive(false);
}

void MatchmakingWindowTab::SetPrizeText(int prize) {
    prizeText->text = std::to_string(prize);
}

void MatchmakingWindowTab::Reset() {
    const Ref<IDataService> dataService = Services::Get<IDataService>();
    SimplePlayerInfo me;
    me.Init(dataService->User().userId, dataService->Player().firstName, dataService->Player().lastName);
    me.SetDominoChips(dataService->User().dominoChipsAmount);
    // All seats are cleared before the first is filled, so opponents of an earlier search do not
    // linger. The tab needs at least one seat, as at(0) throws on an empty list.
    for (const Ref<MatchmakingWindowTabElement>& player : players) player->SetPlayer(std::nullopt);
    players.at(0)->SetPlayer(me);
}

// After Reset in a tab of four, the first call fills seat 1, the next seat 2, then seat 3. Once
// all are taken, a further player is dropped silently. Nobody is compared with those already
// seated, so the same player added twice takes two seats.
void MatchmakingWindowTab::AddPlayer(const SimplePlayerInfo& player) {
    for (const Ref<MatchmakingWindowTabElement>& seat : players) {
        if (seat->data) continue;
        seat->SetPlayer(player);
        return;
    }
}

Routine MatchmakingWindowTab::Show() {
    Object().SetActive(true);
    co_await MoveChips();
}

void MatchmakingWindowTab::PlayChipsAnimation() {
    Start(MoveChips());
}

Routine MatchmakingWindowTab::MoveChips() {
    // MatchmakingWindow::DoneMoving reads this flag. Disabled clears it too, so a tab that is
    // switched off midway does not count as moving.
    isCurrencyMoving = true;
    std::vector<AsyncResult<>> flights(players.size());
    for (std::size_t i = 0; i < players.size(); ++i) {
        MatchmakingMovingCurrencyContainer& container = *players[i]->currencyContainer;
        container.InitObjectsOnMatchmaking(chipsOfPlayer);
        container.Start(container.LaunchMoving(i % 2 == 0, flights[i]));
    }
    // Waiting for the results in turn is enough, whatever order they complete in: the cup pulses
    // only after the last one.
    for (const AsyncResult<>& flight : flights) co_await flight;
    cup->Pulse();
    isCurrencyMoving = false;
}

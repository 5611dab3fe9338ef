/*
 * Leads from a press of play to a game. A running game simply goes on; otherwise a token is asked
 * for, and TakeAnswer either starts the game or takes back the mark and tells the player why. The
 * flag gameInProgress lies in the container, while isSpending covers the time between request and
 * answer.
 */
#include "game/minigames/hilo/HiLoBoneButtons.h"

#include "engine/text/Log.h"
#include "engine/ui/Button.h"
#include "engine/ui/Text.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/minigames/hilo/HiLoBonesContainer.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

void HiLoBoneButtons::Fields(FieldList& f) {
    f("gameButton", gameButton);
    f("HiLobutton", HiLobutton);
    f("playButton", playButton);
    f("hiloplayButton", hiloplayButton);
    f("collectLater", collectLater);
    f("container", container);
    f("buyTokensButton", buyTokensButton);
    f.Action("PressPlay", &HiLoBoneButtons::PressPlay);
}

void HiLoBoneButtons::Enabled() {
    dataService = Services::Get<IDataService>();
    networkService = Services::Get<NetworkService>();
    HiLoBonesContainer::OnLastCheckpointAchieved.AddForNow(this, &HiLoBoneButtons::StopPlay);
}

void HiLoBoneButtons::PressPlay() {
    container->shareBlock->SetActive(false);
    if (container->gameInProgress) return OnPlayPressed.Raise();
    // A further press before the answer would ask for another token.
    if (isSpending) return;
    if (Situation::LostConnectionMain()) return DialogManager::Instance->ShowNoInternetDialog();
    isSpending = true;
    // From now on he is asked before he leaves his token.
    dataService->MiniGames().SetMiniGameInProgress(MiniGameType::HiLo);
    usedTokenType = networkService->RedeemToken({this, &HiLoBoneButtons::TakeAnswer});
}

void HiLoBoneButtons::TakeAnswer(const WebResponse& reply) {
    isSpending = false;
    Log::Info("Result {}", reply.IsAccepted() ? "True" : "False");
    if (reply.IsAccepted()) {
        // Set before the event, so that its listeners already find a game in progress.
        container->gameInProgress = true;
        return OnPlayPressed.Raise();
    }
    // No game has begun, so the mark set in PressPlay is taken back, after a refusal and a missing
    // answer alike.
    dataService->MiniGames().StopMiniGamesProgress();
    if (reply.result == WebResponseResult::Timeout) DialogManager::Instance->ShowPoorConnectionDialog();
    // Silence says nothing about the player's tokens; only a real refusal leads to the offer to
    // buy some.
    if (reply.IsUnanswered()) return;
    PurchaseAnalytics::SetPurchaseReason(PurchaseReason::LowTokensHiLo);
    DialogManager::Instance->ShowUpsellDialog(UniversalDialogType::UpsellTokensTier1);
}

void HiLoBoneButtons::ChangeMode(bool playing) {
    playButton->SetActive(!playing);
    gameButton->SetActive(playing);
    collectLater->SetActive(playing);
    // The question is written only on the way into answering; on the way out the middle text stays
    // as it is.
    if (playing)
        container->middleText->text = LocalizationService::I->GetString("menu_mini_game_hi_lo_message_01");
}

// At the last checkpoint there is nothing left to climb to, so going on is blocked.
void HiLoBoneButtons::StopPlay() {
    hiloplayButton->isInteractable = false;
}

void HiLoBoneButtons::SetAnswersInteractable(bool isInteractable) {
    for (const Ref<Button>& answer : HiLobutton) answer->isInteractable = isInteractable;
}

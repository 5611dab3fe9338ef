/*
 * Gifts from links and pushes go into a list in the player prefs, and HandleInternal offers them
 * from there one at a time. Both Handle methods add to the list and then call it; sign-in, screen
 * changes, the main menu and the end of a reward call it again. A press on the dialog's button
 * sends the request, and the server's answer decides whether the gift leaves the list. The list
 * outlives the run, while askedFor holds only the requests under way, so a gift can be kept and
 * yet not be offered.
 */
#include "game/social/online/processors/RewardableProcessor.h"

#include "game/analytics/AnalyticsManager.h"
#include "game/basics/PlayerPrefsUtility.h"
#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/UserData.h"
#include "game/menu/MainMenuManager.h"
#include "game/menu/MenuHistory.h"
#include "game/menu/ScreenSwitcherMainMenu.h"
#include "game/net/NetworkService.h"
#include "game/rewards/EffectManager.h"
#include "game/services/Services.h"
#include "game/social/online/processors/RewardableAction.h"
#include "game/social/reminders/NotificationManager.h"
#include "game/table/MatchData.h"
#include "game/ui/DialogManager.h"
#include "game/ui/texts/LocalizationService.h"

#include <algorithm>
#include <functional>

namespace {

// --- What is kept

constexpr std::string_view keptGifts = "giftsToTake";

std::vector<BonusData> Gifts() {
    std::vector<BonusData> gifts;
    PlayerPrefsUtility::GetObjectFromJsonString(keptGifts, gifts);
    return gifts;
}
void Keep(const std::vector<BonusData>& gifts) {
    PlayerPrefsUtility::SetObjectToJsonString(keptGifts, gifts);
}

// One that came before anybody signed in is for the first who does.
bool IsOfPlayer(const BonusData& gift) {
    return gift.userId.empty() || gift.userId == StoredAccount::GetUserId();
}
// Call it only after the sign-in: gifts without a user id get that of the present account and
// belong to it from then on.
std::vector<BonusData> GiftsOfPlayer() {
    std::vector<BonusData> gifts = Gifts();
    if (std::ranges::any_of(gifts, &std::string::empty, &BonusData::userId)) {
        for (BonusData& gift : gifts) {
            if (gift.userId.empty()) gift.userId = StoredAccount::GetUserId();
        }
        // Written before the filter below, or the gifts of other accounts would drop out of the
        // kept list.
        Keep(gifts);
    }
    std::erase_if(gifts, std::not_fn(&IsOfPlayer));
    return gifts;
}

// Both ids must match, so the same bonus kept for another account stays.
void Forget(const BonusData& taken) {
    std::vector<BonusData> gifts = Gifts();
    std::erase_if(gifts, [&](const BonusData& gift) {
        return gift.bonusId == taken.bonusId && gift.userId == taken.userId;
    });
    Keep(gifts);
}

// --- What is shown

// Those that fly across the screen.
std::vector<const IStoreBuyableItem*> GetItemsToShow(const Reward& reward) {
    using enum StoreBuyableItem;
    // The list points into the reward, which therefore has to outlive it.
    std::vector<const IStoreBuyableItem*> items;
    for (const RewardItem& item : reward.Items()) {
        if (item.Type() == GoldBones || item.Type() == DominoChips || item.Type() == Token)
            items.push_back(&item);
    }
    return items;
}

// The team may have made the gift after this version of the game.
std::string TextOf(const std::string& key, std::string_view usual) {
    const LocalizationService& texts = *LocalizationService::I;
    const std::string text = texts.GetString(key);
    // A text equal to its key counts as missing, and the usual one takes its place.
    return text == key ? texts.GetString(usual) : text;
}

std::string_view SceneOf(const std::string& action) {
    if (action.empty()) return {};
    return RewardableActionUtility::GetMiniGameScene(RewardableActionUtility::FromString(action));
}

// Runs after the effect, when the player may have gone elsewhere; outside the main menu's scroll
// he is left where he is.
void GoToMiniGame(std::string_view scene) {
    if (!MainMenuManager::I || !MenuHistory::IsInMainMenuScroll()) return;
    MainMenuManager::I->menuHistory->GoToScene(scene);
}

}

// --- What comes in

void RewardableProcessor::Handle(const INotification& notification) {
    Log::Info("[RewardableLinkProcessor] - notification received");
    // IsApplicable has seen to the bonus key. A message without an action gives an empty one,
    // which means no mini game.
    PendBonus({notification.Value(bonusKey), notification.Value(actionKey)});
    HandleInternal();
}

void RewardableProcessor::Handle(const Uri& link) {
    Log::Info("[RewardableLinkProcessor] - link received");
    // Whole links are compared. Two different links to one bonus both pass here, and PendBonus
    // then drops the second while the first is still kept.
    if (!link.Has(bonusKey) || std::ranges::find(processedLinks, link) != processedLinks.end()) {
        Log::Info("[RewardableLinkProcessor] - link is invalid or is in process right now");
        return;
    }
    processedLinks.push_back(link);
    PendBonus({link.Value(bonusKey), link.Value(actionKey)});
    HandleInternal();
}

void RewardableProcessor::PendBonus(const BonusData& bonus) {
    if (IsPending(bonus.bonusId)) return;
    std::vector<BonusData> gifts = Gifts();
    gifts.push_back(bonus);
    Keep(gifts);
}

// A gift whose request is under way counts as well, since it stays in the list until the server
// answers.
bool RewardableProcessor::IsPending(std::string_view bonusId) {
    return std::ranges::any_of(
        Gifts(), [=](const BonusData& gift) { return gift.bonusId == bonusId && IsOfPlayer(gift); });
}

// The answers went with the last game.
void RewardableProcessor::Resume() {
    askedFor.clear();
    HandleInternal();
}

// --- The dialog

// Shows the next gift, if that is possible now, and comes again with the next screen as long as one is left.
void RewardableProcessor::HandleInternal() {
    // Each pass begins without the listeners of the last one and adds only those it still needs,
    // so that one event does not start it twice.
    StopListening();
    if (Gifts().empty()) return;
    const Ref<NetworkService> network = Services::Get<NetworkService>();
    if (!network->IsSignInComplete()) {
        Log::Info("[RewardableProcessor] - wait until can process");
        network->OnSignInComplete.AddForNow(this, &RewardableProcessor::HandleInternal);
        return;
    }
    std::vector<BonusData> gifts = GiftsOfPlayer();
    // With a and b kept and a already asked for, b is the one to show. If only a is left, the pass
    // ends without listeners, and the answer to a has to go on from there.
    std::erase_if(gifts, [this](const BonusData& gift) { return askedFor.contains(gift.bonusId); });
    if (gifts.empty()) return;
    if (CanShowBonusDialog()) ShowReward(gifts.front());
    // Also after a dialog was shown: this is what brings the gift back if the player closes it
    // without the button.
    WaitForScreen();
}

// Clears the listeners itself, because the server's answer calls it without passing through
// HandleInternal.
void RewardableProcessor::WaitForScreen() {
    StopListening();
    ScreenSwitcherMainMenu::OnScreenSwitched.AddForNow(this, &RewardableProcessor::OnScreenChangedHandler);
    if (MainManager::I)
        MainManager::I->OnPostLoadMainMenu.AddForNow(this, &RewardableProcessor::HandleInternal);
}

// The check for a dialog manager has to come first, as the others use it. A gift of this kind
// already on screen holds back the next.
bool RewardableProcessor::CanShowBonusDialog() {
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    return dialogs && !dialogs->IsLoading() && !Services::Get<IDataService>()->Match().isTutorial &&
           !dialogs->DialogOfTypeExist(UniversalDialogType::DeepLinkBonusReward);
}

void RewardableProcessor::ShowReward(const BonusData& bonus) {
    Log::Info("[RewardableProcessor] - ShowReward with bonus: {}", bonus.bonusId);
    DialogManager& dialogs = *DialogManager::Instance;
    // For a bonus "x" the title is looked up as "x_title" and the message as "x". The lambda holds
    // a copy of the bonus, because the caller's list is gone by the time the button is pressed.
    dialogs.ShowDeepLinkBonusRewardDialog(
        TextOf(bonus.bonusId + "_title", "menu_dialog_deeplink_bonus_header"),
        TextOf(bonus.bonusId, "menu_dialog_deeplink_bonus_message"),
        {this, [=, this] { OnRewardButtonPressed(bonus); }});
    // Counted only if the dialog really is there after the call.
    if (dialogs.DialogOfTypeExist(UniversalDialogType::DeepLinkBonusReward))
        AnalyticsManager::PrizePopupOpen(bonus.bonusId);
}

// A new player is left alone on the way to his first match.
void RewardableProcessor::OnScreenChangedHandler(WindowType window) {
    const int games = Services::Get<IDataService>()->User().gamesAmount.total;
    // With a total of 0 or 1 the matchmaking screen is passed over and the listeners stay for the
    // next one; from 2 on every screen will do.
    if (window != WindowType::Mathchmaking || games > 1) HandleInternal();
}

// --- What the server gives

void RewardableProcessor::OnRewardButtonPressed(const BonusData& bonus) {
    // The gift is not marked as asked for here, so it is still kept and the next screen offers it
    // again.
    if (MainManager::LostConnectionMain()) {
        Log::Info("[RewardableProcessor] - show poor connection, add to pending");
        DialogManager::Instance->ShowPoorConnectionDialog();
        return;
    }
    // Marked before the request goes out, or a change of screen would offer the gift again while
    // the answer is on its way.
    askedFor.insert(bonus.bonusId);
    Log::Info("[RewardableProcessor] - request bonus: {}", bonus.bonusId);
    Services::Get<NetworkService>()->RequestBonus(bonus,
                                                  {this, &RewardableProcessor::OnServerBonusReceivedHandler});
}

void RewardableProcessor::OnServerBonusReceivedHandler(const BonusData& bonus, const Reward& reward,
                                                       bool isRewarded, const WebResponse& response) {
    Log::Info("[RewardableLinkProcessor] - on server answered, rewarded: {}, result: {}, bonus: {}",
              isRewarded, EnumNames<WebResponseResult>::Of(response.result), bonus.ToString());
    // The mark goes with any answer, the gift only with a good one. After an error it is thus free
    // to be offered again.
    askedFor.erase(bonus.bonusId);
    if (response.IsOk()) Forget(bonus);
    const Ref<DialogManager> dialogs = DialogManager::Instance;
    if (!response.IsOk()) {
        // A pass during the request may have found nothing else to show and left no listeners
        // behind.
        WaitForScreen();
        response.IsUnanswered() ? dialogs->ShowPoorConnectionDialog()
                                : dialogs->ShowServerErrorDialog(response.error);
    } else if (!isRewarded) {
        AnalyticsManager::PrizeFail(bonus.bonusId);
        Services::Get<NetworkService>()->UpdateProfile(); // he may have had it with an answer that was lost
        dialogs->ShowDeepLinkBonusAlreadyUsedDialog({this, &RewardableProcessor::HandleInternal});
    } else if (reward.Items().empty()) {
        Log::Error("[RewardableLinkProcessor] - reward is null or empty");
        dialogs->ShowErrorMessage("Oops, something went wrong! :C");
    } else {
        AnalyticsManager::PrizeOk(bonus.bonusId);
        Start(ShowRewards(reward, bonus.action));
    }
}

// Takes both by value, since the references given to the server's handler need not last through
// the wait.
Routine RewardableProcessor::ShowRewards(Reward reward, std::string action) {
    Log::Info("[RewardableProcessor] - show rewards");
    const float seconds = EffectManager::I->ShowRewards(GetItemsToShow(reward));
    Services::Get<NetworkService>()->UpdateProfile(seconds / 2);
    const std::string_view scene = SceneOf(action);
    // Waits for the effect if there is no action or its scene is known. An action without a scene
    // goes straight on to the next gift.
    if (action.empty() || !scene.empty()) co_await Seconds(seconds);
    if (!scene.empty()) GoToMiniGame(scene);
    NotificationManager::OnClaimRemoteReward();
    HandleInternal();
}

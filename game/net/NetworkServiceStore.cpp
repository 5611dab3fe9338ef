#include "engine/scene/EnumNames.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/analytics/PurchaseAnalytics.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/config/RemoteConfigData.h"
#include "game/data/goods/StoreBuyableItemUtility.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/net/PurchaseRequestData.h"

#include <array>
#include <stdexcept>

namespace {

// By CurrencyFlowPlace. For the empty ones nothing can be asked for.
constexpr std::array<std::string_view, 17> reasons = {"ad",
                                                      "spinwheel",
                                                      "hilo",
                                                      "scratcher",
                                                      "onlineGame",
                                                      "offlineGame",
                                                      "debug",
                                                      "tutorial",
                                                      "premiumSpin",
                                                      "",
                                                      "",
                                                      "apologizesPushNotifications",
                                                      "store",
                                                      "newLevel",
                                                      "beforeMatchmakingSpinwheel",
                                                      "freeChipsRouletteView",
                                                      "matchResultRefund"};

// Seconds that a game shows its prize, by MiniGameType.
constexpr std::array<float, 5> prizeTimes = {6, 13, 10, 13, 1};
constexpr float usualPrizeTime = 4;

}

// --- The store's lists, which come as events

void NetworkService::GetChatPacks() {
    SendToMainSocket("userStore", Json().Add("type", "chatpacks").Add("flow", "a"));
}

void NetworkService::GetAvatars() {
    SendToMainSocket("userStore", Json().Add("type", "avatars").Add("flow", "a"));
}

void NetworkService::GetBoneSkins() {
    SendToMainSocket("userStore", Json().Add("type", "bones").Add("flow", "a"));
}

void NetworkService::GetDominoChips() {
    SendToMainSocket("userStore", Json().Add("currency", "dominoChips").Add("flow", "a").Add("discount", 0));
}

void NetworkService::GetGoldBones() {
    SendToMainSocket("userStore", Json().Add("currency", "goldBones").Add("flow", "a").Add("discount", 0));
}

void NetworkService::GetTokens() {
    SendToMainSocket("userStore", Json().Add("type", "tokens").Add("flow", "a").Add("discount", 0));
}

// --- How the server spells things

StoreBuyableItem NetworkService::GetStringItem(std::string_view item) {
    const StoreBuyableItem found = StoreBuyableItemUtility::FromString(item);
    if (found == StoreBuyableItem::None || found == StoreBuyableItem::Experience)
        throw std::out_of_range("str");
    return found;
}

std::string_view NetworkService::GetWinningReasonString(CurrencyFlowPlace reason) {
    const auto index = static_cast<std::size_t>(reason);
    if (index >= reasons.size() || reasons[index].empty()) throw std::out_of_range("reason");
    return reasons[index];
}

// --- What the server gives

// What was won is the player's from now on: whatever becomes of the line, of a window or of the game, this
// phone claims it until the server has paid.
void NetworkService::WinThingSecretly(int amount, StoreBuyableItem type, CurrencyFlowPlace reason,
                                      const Callback<>& after) {
    unpaidPrizes.Ask({.account = StoredAccount::GetUserId(),
                      .amount = amount,
                      .type = std::string(StoreBuyableItemUtility::ToString(type)),
                      .reason = std::string(GetWinningReasonString(reason))});
    if (isSignInComplete) Claim(unpaidPrizes, "winThing", {}, after);
}

void NetworkService::WinThingSecretly(const MiniGamesWinData& data, const Callback<>& after) {
    WinThingSecretly(data.WinAmount, data.WinType(), data.GameToCurrencyFlowPlace(), after);
}

void NetworkService::CountEarned(std::int64_t amount, const std::string& what, const std::string& why) {
    const auto isIt = [&](StoreBuyableItem type) { return what == StoreBuyableItemUtility::ToString(type); };
    if (isIt(StoreBuyableItem::DominoChips) || isIt(StoreBuyableItem::GoldBones))
        AnalyticsManager::EarnVirtualCurrency(amount, what, why);
}

void NetworkService::WinThing(int amount, StoreBuyableItem type, CurrencyFlowPlace reason,
                              const Callback<>& after) {
    const auto update = [=, this] {
        UpdateProfile();
        after();
    };
    WinThingSecretly(amount, type, reason, {this, update});
}

void NetworkService::WinDominoChips(int amount, CurrencyFlowPlace reason, const Callback<>& after) {
    WinThing(amount, StoreBuyableItem::DominoChips, reason, after);
}

void NetworkService::WinGoldBones(int amount, CurrencyFlowPlace reason, const Callback<>& after) {
    WinThing(amount, StoreBuyableItem::GoldBones, reason, after);
}

void NetworkService::WinTokens(int amount, CurrencyFlowPlace reason, const Callback<>& after) {
    WinThing(amount, StoreBuyableItem::Token, reason, after);
}

void NetworkService::WinExperience(int amount, const Callback<>& after) {
    WinThing(amount, StoreBuyableItem::Experience, CurrencyFlowPlace::Debug, after);
}

void NetworkService::GetTutorialReward() {
    WinDominoChips(dataService->Settings().GameplayConstants.TutorialChipsReward,
                   CurrencyFlowPlace::Tutorial);
}

// Up to what every player begins with. Until the server has paid he already plays with it.
void NetworkService::GetAfterFirstTutorialReward() {
    const int full = dataService->RemoteConfig().TutorialRewardChipsValue;
    const std::string account = StoredAccount::GetUserId();
    UnpaidClaims& firstChips = dataService->Tutorial().DominoChipsForTutorial;
    if (firstChips.Earned(account) == 0) firstChips.Earn(full, account);
    ClaimEarnings();

    UserData& user = dataService->User();
    const bool isPaidSoon = isSignInComplete && !Situation::LostConnectionMain();
    if (isPaidSoon || user.dominoChipsAmount >= static_cast<std::uint64_t>(full)) return;
    user.dominoChipsAmount = static_cast<std::uint64_t>(full);
    user.SaveOffline();
}

void NetworkService::GetAfterFirstTutorialSkippedReward() {
    GetAfterFirstTutorialReward();
}

// --- Mini-games

void NetworkService::GetMiniGameReward(MiniGameType game, TokenType usedToken, MiniGamePrizeType prize,
                                       int amount) {
    if (EnumNames<MiniGamePrizeType>::Of(prize).empty()) throw std::out_of_range("prz");
    if (game >= MiniGameType::None) throw std::out_of_range("game");
    const MiniGamesWinData data{game, usedToken, prize, amount};
    CountMiniGameReward(data, usualPrizeTime);
    WinThingSecretly(data, {this, [this] { UpdateProfile(); }});
}

void NetworkService::GetMiniGameRewardSecretly(MiniGameType game, TokenType usedToken,
                                               MiniGamePrizeType prize, int amount) {
    const MiniGamesWinData data{game, usedToken, prize, amount};
    const auto index = std::min(static_cast<std::size_t>(game), prizeTimes.size() - 1);
    CountMiniGameReward(data, prizeTimes[index]);
    WinThingSecretly(data);
}

void NetworkService::CountMiniGameReward(const MiniGamesWinData& data, float secondsUntilShown) {
    AnalyticsManager::MiniGameRewardEvent(data.Game, data.UsedToken, data.WinType(), data.WinAmount);
    OnRewarded.Raise(secondsUntilShown);
}

// A free token goes first.
TokenType NetworkService::RedeemToken(const ResponseAction& action, bool updateProfileBeforeAction,
                                      int count) {
    const TokenType token = dataService->User().freeToken ? TokenType::Free : TokenType::Purchased;
    const auto tell = [=, this](const WebResponse& reply) {
        const bool hasLine = reply.result != WebResponseResult::NoLine;
        if (updateProfileBeforeAction && hasLine) UpdateProfile();
        action(reply);
        log.Info("RedeemToken {}", reply.IsAccepted());
    };
    SendToMainSocket("spendToken", Json().Add("amount", count), {this, tell});
    return token;
}

void NetworkService::LoseMatch() {
    SendToGameSocket("lose");
}

// --- What the player buys

void NetworkService::BuyFromServer(StoreBuyableItem whatToBuy, StoreBuyableItem whatToPay,
                                   std::string_view id, int amount, std::string_view body,
                                   const PurchaseAction& after, int price, bool initByUser,
                                   std::string_view buyId) {
    PurchaseRequestData request{.token = StoredAccount::GetToken(),
                                .whatToPay = std::string(StoreBuyableItemUtility::ToString(whatToPay)),
                                .whatToBuy = std::string(StoreBuyableItemUtility::ToString(whatToBuy)),
                                .id = std::string(id),
                                .buyId = std::string(buyId),
                                .amount = amount,
                                .content = std::string(body)};
    if (request.token.empty()) {
        log.Info("Failed to get user token!Token is null or empty");
        return;
    }
    OnPurchaseSent.Raise();
    const Json json = Json::From(request);
    log.Info("BuyFromServer data - {}", json.Print());
    const auto take = [=, this](const WebResponse& reply) {
        if (reply.IsAccepted()) {
            TakePurchase(request, reply, after);
            return;
        }
        const Json refusal = Json::Parse(reply.text);
        if (refusal.Has("code") && refusal.Has("priceType"))
            OnPurchaseRefused.Raise(whatToBuy, GetStringItem(refusal["priceType"].Text()), price);
    };
    const auto endLoading = [=, this](const WebResponse& reply) {
        if (initByUser || reply.IsUnanswered()) OnPurchaseAnswered.Raise();
        take(reply);
    };
    SendToMainSocket("buy", json, {this, endLoading}, {.late = {this, take}});
}

void NetworkService::TakePurchase(const PurchaseRequestData& request, const WebResponse& reply,
                                  const PurchaseAction& after) {
    const Json bought = Json::Parse(reply.text);
    const StoreBuyableItem type = GetStringItem(bought["type"].Text());
    after(type, static_cast<int>(bought["amount"].Whole(1)), bought["id"].Text());
    OnPurchased.Raise(type);
    UpdateProfile();
    PurchaseAnalytics::PurchaseItem(request);
}

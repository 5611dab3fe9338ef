/*
 * Records what the player wins and spends, asks the server to settle it, and sends his purchases.
 * A win goes into unpaidPrizes under the present account first and is claimed afterwards, so a
 * failed claim leaves something to claim again. Tokens spent by themselves wait in
 * unansweredTokens in the same way, while a round played for a token carries its price inside the
 * prize's own claim, and TakeTokens settles that price before it claims the prize. Purchases are
 * not recorded here: they are sent, and their answer is handled even if it comes late.
 */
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

#include <algorithm>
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
// GetMiniGameReward uses this for whichever game it is told of, while the secret way and
// PlayForToken look the game up in the table above.
constexpr float usualPrizeTime = 4;

// A game beyond the table gets the last entry instead of reading past the end: game 7 becomes
// index 4, which is 1 second.
float PrizeTime(MiniGameType game) {
    return prizeTimes[std::min(static_cast<std::size_t>(game), prizeTimes.size() - 1)];
}

// The account is taken at the moment of winning, so the claim stays with whoever won it. A reason
// without a word throws here, before anything has been recorded.
UnpaidClaims::Claim PrizeOf(std::int64_t amount, StoreBuyableItem type, CurrencyFlowPlace reason) {
    return {.account = StoredAccount::GetUserId(),
            .amount = amount,
            .type = std::string(StoreBuyableItemUtility::ToString(type)),
            .reason = std::string(NetworkService::GetWinningReasonString(reason))};
}

// The game itself decides the reason, so it must lead to a place that has a word in reasons.
UnpaidClaims::Claim PrizeOf(const MiniGamesWinData& data) {
    return PrizeOf(data.WinAmount, data.WinType(), data.GameToCurrencyFlowPlace());
}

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
    // The currencies are asked for by "currency" instead of "type", and with a discount of 0.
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
    // Neither of these ever reaches a caller, so a reply that names one ends in an exception and
    // not in a purchase of nothing.
    if (found == StoreBuyableItem::None || found == StoreBuyableItem::Experience)
        throw std::out_of_range("str");
    return found;
}

// The enum's number is the index: 12 gives "store", while 9 and 10 are empty and 17 is past the
// end, so all three of those throw. The words are literals, so the view stays valid after the
// call.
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
    // Recorded before the sign-in is looked at, so a prize won too early is kept as well.
    unpaidPrizes.Ask(PrizeOf(amount, type, reason));
    // Without a finished sign-in nothing is sent from here and after is not called; the claim just
    // stays in unpaidPrizes.
    if (isSignInComplete) Claim(unpaidPrizes, "winThing", {}, after);
}

void NetworkService::WinThingSecretly(const MiniGamesWinData& data, const Callback<>& after) {
    WinThingSecretly(data.WinAmount, data.WinType(), data.GameToCurrencyFlowPlace(), after);
}

// Only chips and gold bones count as currency for the analytics; tokens, for example, pass through
// without an event. The name is compared in the server's spelling, which is also how a claim keeps
// its type.
void NetworkService::CountEarned(std::int64_t amount, const std::string& what, const std::string& why) {
    const auto isIt = [&](StoreBuyableItem type) { return what == StoreBuyableItemUtility::ToString(type); };
    if (isIt(StoreBuyableItem::DominoChips) || isIt(StoreBuyableItem::GoldBones))
        AnalyticsManager::EarnVirtualCurrency(amount, what, why);
}

// The same claim as the secret one, but its answer also brings a new profile. The lambda holds
// copies, because the answer comes after this call has returned.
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

// Experience has no reason of its own and goes out as "debug". It can be won this way although
// GetStringItem refuses it, since only ToString is used here.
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
    // Earned once for each account: a second call finds an amount other than 0 and adds nothing,
    // but still claims what is open.
    if (firstChips.Earned(account) == 0) firstChips.Earn(full, account);
    ClaimEarnings();

    UserData& user = dataService->User();
    // With a sign-in and a line the server's own balance will come, so the local one is left
    // alone.
    const bool isPaidSoon = isSignInComplete && !Situation::LostConnectionMain();
    // The balance is raised to the full amount, not by it, and never lowered. If full is 1000, a
    // player offline with 300 gets 1000 and one with 1200 keeps his 1200.
    if (isPaidSoon || user.dominoChipsAmount >= static_cast<std::uint64_t>(full)) return;
    user.dominoChipsAmount = static_cast<std::uint64_t>(full);
    user.SaveOffline();
}

// Skipping earns the same, and through the same check, so finishing and skipping do not add up
// while the first earning is on record.
void NetworkService::GetAfterFirstTutorialSkippedReward() {
    GetAfterFirstTutorialReward();
}

// --- Mini-games

void NetworkService::GetMiniGameReward(MiniGameType game, TokenType usedToken, MiniGamePrizeType prize,
                                       int amount, const std::string& heldPrize) {
    // A value without a name is no known prize. Both checks come before the analytics and the
    // claim, so a bad call leaves no trace in either.
    if (EnumNames<MiniGamePrizeType>::Of(prize).empty()) throw std::out_of_range("prz");
    if (game >= MiniGameType::None) throw std::out_of_range("game");
    const MiniGamesWinData data{game, usedToken, prize, amount};
    CountMiniGameReward(data, usualPrizeTime);
    const Callback<> update{this, [this] { UpdateProfile(); }};
    // With a held prize, what is claimed is the entry that HoldPrize made; the data given here
    // then only serves the count above.
    heldPrize.empty() ? WinThingSecretly(data, update) : TakePrize(heldPrize);
}

// Unlike GetMiniGameReward it does not check its arguments first, and it asks for no new profile
// unless a held prize is taken, as TakePrize does that itself.
void NetworkService::GetMiniGameRewardSecretly(MiniGameType game, TokenType usedToken,
                                               MiniGamePrizeType prize, int amount,
                                               const std::string& heldPrize) {
    const MiniGamesWinData data{game, usedToken, prize, amount};
    CountMiniGameReward(data, PrizeTime(game));
    heldPrize.empty() ? WinThingSecretly(data) : TakePrize(heldPrize);
}

// Records the prize without claiming it. The id that comes back is needed later, either by
// TakePrize to claim it or by GiveUpPrize to drop it.
std::string NetworkService::HoldPrize(const MiniGamesWinData& data) {
    UnpaidClaims::Claim prize = PrizeOf(data);
    prize.isHeld = true;
    return unpaidPrizes.Ask(std::move(prize));
}

// The entry is closed as if it had been paid, so nothing is asked of the server for it.
void NetworkService::GiveUpPrize(std::string_view id) {
    unpaidPrizes.Paid(id);
}

// Released first, as the claim that follows should find it no longer held. Before the sign-in is
// complete it is only released.
void NetworkService::TakePrize(const std::string& id) {
    unpaidPrizes.Release(id);
    if (isSignInComplete) Claim(unpaidPrizes, "winThing", {}, {this, [this] { UpdateProfile(); }});
}

// Shared by all the mini-game ways, so that each reward is reported to the analytics and to the
// listeners of OnRewarded together.
void NetworkService::CountMiniGameReward(const MiniGamesWinData& data, float secondsUntilShown) {
    AnalyticsManager::MiniGameRewardEvent(data.Game, data.UsedToken, data.WinType(), data.WinAmount);
    OnRewarded.Raise(secondsUntilShown);
}

// --- What they cost

// A free token goes first.
TokenType NetworkService::NextToken() const {
    return dataService->User().freeToken ? TokenType::Free : TokenType::Purchased;
}

// Also if whoever has asked is gone by now, the token has bought nothing yet.
TokenType NetworkService::RedeemToken(const ResponseAction& action, bool updateProfileBeforeAction,
                                      int count) {
    // Read before anything is sent, because a new profile may change which kind comes next.
    const TokenType token = NextToken();
    const std::string account = StoredAccount::GetUserId();
    // A request for the same count that is still open is sent again under its old id instead of a
    // new one. If 1 token was asked for and the line broke, the next request for 1 uses that id
    // again, while one for 3 gets its own.
    const std::vector<UnpaidClaims::Claim> unanswered = unansweredTokens.Asked(account);
    const auto same = std::ranges::find(unanswered, count, &UnpaidClaims::Claim::amount);
    const std::string id =
        same == unanswered.end() ? unansweredTokens.Ask({.account = account, .amount = count}) : same->id;
    const auto tell = [=, this](const WebResponse& reply) {
        // An accepted reply closes the entry only if there is still an action to use it; a refusal
        // closes it in any case. Without an answer it stays open, for the next call to take up.
        if (reply.IsAccepted() ? static_cast<bool>(action) : reply.IsOk()) unansweredTokens.Paid(id);
        const bool hasLine = reply.result != WebResponseResult::NoLine;
        if (updateProfileBeforeAction && hasLine) UpdateProfile();
        action(reply);
        log.Info("RedeemToken {}", reply.IsAccepted());
    };
    SendToMainSocket("spendToken", Json().Add("amount", count).Add("id", id), {this, tell});
    // Returned at once, before the server has answered, so it tells the kind of token and not that
    // it was spent.
    return token;
}

// True for an open request of whatever count, also for one whose answer is still on its way.
bool NetworkService::HasPaidForNextTime() const {
    return !unansweredTokens.Asked(StoredAccount::GetUserId()).empty();
}

// What it wins is claimed after the action: a profile that this asks for does not tell of it yet.
void NetworkService::PlayForToken(MiniGameType game, MiniGamePrizeType prize, int amount,
                                  const ResponseAction& action) {
    const MiniGamesWinData data{game, NextToken(), prize, amount};
    UnpaidClaims::Claim claim = PrizeOf(data);
    // This makes the price part of the claim, so that TakeTokens can spend it under the claim's
    // own id.
    claim.tokens = 1;
    const auto tell = [=, this](const WebResponse& reply) {
        action(reply);
        // A round that won nothing still runs the action, but no reward is counted for it.
        if (reply.IsAccepted() && data.WinAmount > 0) CountMiniGameReward(data, PrizeTime(game));
    };
    // Entered before the claim starts, since TakeTokens looks the action up by this id when the
    // answer comes.
    afterTokens.emplace(unpaidPrizes.Ask(std::move(claim)), ResponseAction{this, tell});
    Claim(unpaidPrizes, "winThing", {}, {});
}

// The handler serves the first answer and a late one alike, so it has to bear being run twice for
// the same claim.
void NetworkService::TakeTokens(const UnpaidClaims::Claim& claim) {
    const auto take = [=, this](const WebResponse& reply) {
        unansweredClaims.erase(claim.id);
        const bool isWon = reply.IsAccepted() && claim.amount > 0;
        // With an amount of 50 the token is marked as taken and the claim stays open for the
        // prize. With 0 there is nothing left to claim, so an accepted round is not counted as
        // won.
        if (isWon) {
            unpaidPrizes.TokensTaken(claim.id);
        } else if (reply.IsOk()) { // it was refused
            unpaidPrizes.Paid(claim.id);
        }
        // Taking the entry out of the map lets the action run once only; a late answer finds it
        // gone.
        const auto after = afterTokens.extract(claim.id);
        if (after) after.mapped()(reply);
        // The balance does not tell what he has still to uncover.
        const auto update = [this, isAwaited = !after.empty()] {
            // While somebody waited for this round and a mini-game is still running, the update is
            // left out. A claim that nobody waited for updates at once.
            if (!isAwaited || !dataService->MiniGames().MiniGameInProgress()) UpdateProfile();
        };
        if (isWon) Claim(unpaidPrizes, "winThing", {}, {this, update});
        // A timeout leaves the claim open, so the earnings are claimed anew.
        if (reply.result == WebResponseResult::Timeout) ClaimEarnings();
    };
    SendToMainSocket("spendToken", Json().Add("amount", claim.tokens).Add("id", claim.id), {this, take},
                     {.late = {this, take}});
}

// Goes to the table's own socket, unlike the prizes and purchases here.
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
    // Left before OnPurchaseSent, so no listener begins to wait; after is not called either.
    if (request.token.empty()) {
        log.Info("Failed to get user token!Token is null or empty");
        return;
    }
    OnPurchaseSent.Raise();
    const Json json = Json::From(request);
    log.Info("BuyFromServer data - {}", json.Print());
    // Kept apart from the end of the loading, because a late answer needs only this part.
    const auto take = [=, this](const WebResponse& reply) {
        if (reply.IsAccepted()) {
            TakePurchase(request, reply, after);
            return;
        }
        const Json refusal = Json::Parse(reply.text);
        // Both fields are needed to tell what was short of being paid; any other refusal raises
        // nothing here.
        if (refusal.Has("code") && refusal.Has("priceType"))
            OnPurchaseRefused.Raise(whatToBuy, GetStringItem(refusal["priceType"].Text()), price);
    };
    const auto endLoading = [=, this](const WebResponse& reply) {
        // A purchase that the player did not start himself raises this only when no answer came.
        if (initByUser || reply.IsUnanswered()) OnPurchaseAnswered.Raise();
        take(reply);
    };
    // If the answer comes after the waiting was given up, the loading has already ended, so only
    // take runs and the goods still arrive.
    SendToMainSocket("buy", json, {this, endLoading}, {.late = {this, take}});
}

void NetworkService::TakePurchase(const PurchaseRequestData& request, const WebResponse& reply,
                                  const PurchaseAction& after) {
    const Json bought = Json::Parse(reply.text);
    // What was bought is read from the reply, not from the request. An unknown type throws here,
    // before anyone is told.
    const StoreBuyableItem type = GetStringItem(bought["type"].Text());
    // A reply without an amount means one piece.
    after(type, static_cast<int>(bought["amount"].Whole(1)), bought["id"].Text());
    OnPurchased.Raise(type);
    UpdateProfile();
    PurchaseAnalytics::PurchaseItem(request);
}

/*
 * Keeps the player's account in step with the server: reads the profile, sends what the player
 * changes and claims what was earned without the server. UpdateProfile is where most paths meet:
 * with the line lost it loads the stored copy, otherwise it asks for a fresh one and hands it to
 * OnProfileLoaded. Earnings are first booked in UnpaidClaims under the id of the stored account.
 * ClaimEarnings then turns them into requests, but only once sign-in is complete. A claim counts
 * as paid when the server accepts it and its ledger agrees, and unansweredClaims keeps the same id
 * from being sent twice at once.
 */
#include "engine/scene/Clock.h"
#include "engine/services/IPhone.h"
#include "engine/store/Preferences.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/goods/StoreBuyableItemUtility.h"
#include "game/data/player/LevelGift.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/ProfileInfoStringParser.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/net/PlayerJsonExtensions.h"
#include "game/net/ProfileInfoHelper.h"
#include "game/net/http/StoredHttpRequests.h"
#include "game/services/Services.h"

#include <algorithm>
#include <array>
#include <date/date.h>

namespace {

constexpr float timeAfterSignIn = 0.1f;       // in seconds of game time, as the next one
constexpr float timeToAskForCountryAgain = 1; // after it was told

// SetNewTutorialPassed uses the number of the enum value as the index, so the order here must
// follow the enum, and a new match type needs its entry in the same place.
constexpr std::array<std::string_view, 3> games = {"allfive", "draw", "block"}; // by DominoMatchType
constexpr std::string_view levelUpTime = "LevelUpTime";

// The 0 holds the place of the amount; AskFor sets the amount of the claim over it before it
// sends.
Json ThingFor(std::string_view type, std::string_view reason) {
    return Json().Add("type", type).Add("amount", 0).Add("reason", reason);
}

Json ThingFor(StoreBuyableItem type, CurrencyFlowPlace reason) {
    return ThingFor(StoreBuyableItemUtility::ToString(type), NetworkService::GetWinningReasonString(reason));
}

}

// --- What requests have in common

void NetworkService::UpdateProfileAfter(const WebResponse& reply) {
    // After a timeout the server may have carried out the request all the same, so only a fresh
    // profile tells what holds now.
    if (reply.IsAccepted() || reply.result == WebResponseResult::Timeout) UpdateProfile();
}

void NetworkService::WhenSignedIn(const Callback<>& action) {
    Start(WaitForSignIn(action));
}

// The callback is taken by value because the routine outlives the call that started it. If sign-in
// never completes, the action never runs.
Routine NetworkService::WaitForSignIn(Callback<> action) {
    co_await Until([this] { return isSignInComplete; });
    co_await Seconds(timeAfterSignIn);
    action();
}

// --- The profile

// By which the server knows the device and its version of the game.
Json NetworkService::DeviceFields() const {
    Json body;
    PlayerJsonExtensions::AddAppVersion(body);
    PlayerJsonExtensions::AddAdvertisingId(body, dataService->Settings());
    PlayerJsonExtensions::AddDeviceId(body);
    PlayerJsonExtensions::AddAdId(body);
    PlayerJsonExtensions::AddOs(body);
    return body;
}

// An empty userId leaves the id out, which is how the player's own profile is asked for. The
// payload adds flags such as isTutorialPassed to the same request.
void NetworkService::RequestProfileInfo(std::string_view userId, const ResponseAction& onResponse,
                                        const std::vector<Named<bool>>& payload) {
    Json body = DeviceFields();
    if (!userId.empty()) body.Add("id", userId);
    for (const auto& [name, isTrue] : payload) body.Add(name, isTrue);
    SendToMainSocket("profile", body, onResponse);
}

void NetworkService::UpdateProfile(const ResponseAction& onResponse) {
    // This check does the work too: when it is true, the stored profile has already been loaded.
    // The caller still gets a reply, through TellOfNoLine.
    if (LoadStoredProfile()) {
        log.Info("UpdateProfile - lost connection");
        return TellOfNoLine(onResponse);
    }
    log.Info("UpdateProfile - ok");
    const auto take = [=, this](const WebResponse& reply) {
        // The caller hears the reply before it is stored, so during onResponse the player data is
        // still the old one.
        onResponse(reply);
        OnProfileLoaded(reply);
    };
    RequestProfileInfo("", {this, take});
}

void NetworkService::UpdateProfile(float delay) {
    CallLater(delay, [this] { UpdateProfile(); });
}

// While the server cannot be reached, what this device remembers has to do.
bool NetworkService::LoadStoredProfile() {
    if (!Situation::LostConnectionMain()) return false;
    LoadProfileOffline();
    OnProfileInfoUpdate.Raise();
    return true;
}

void NetworkService::LoadProfileOffline() {
    log.Info("LoadProfileOffline");
    const std::string token = dataService->User().LoadOffline();
    dataService->Player().LoadOffline();
    AppendMainServer(token);
}

// A failed or empty reply changes nothing. One that cannot be read into a profile skips the two
// steps in the middle but still reaches the question of the country.
void NetworkService::OnProfileLoaded(const WebResponse& reply) {
    if (!reply.IsOk() || reply.text.empty()) return;
    ProfileInfoServer profile;
    if (Json::Parse(reply.text).ToStrictly(profile)) {
        // Has to come before the profile is applied, as it compares the reply with the level known
        // so far: with 4 stored and 5 in the reply, it reports 5.
        ValidateLevelUp(profile);
        TakeOwnProfile(profile, reply.text);
    }
    if (dataService->User().country.empty()) TellCountry();
}

void NetworkService::TakeOwnProfile(const ProfileInfoServer& profile, const std::string& text) {
    // Without a user key, or if the parser does not apply the text, no event is raised and the
    // session is not counted as logged in.
    if (profile.userKey.empty() || !ProfileInfoStringParser(*dataService).Apply(profile, text)) return;
    OnProfileInfoUpdate.Raise();
    OnChangeAvatar.Raise();
    OnChangeBoneSkin.Raise();
    // The old level moves on when EarnLevelGift saves it. Until then each further profile raises
    // this event again.
    if (PlayerData::GetOldLevel() < dataService->Player().Level()) OnLevelUp.Raise();
    // The exchange sets the flag and returns its former value, so the login is reported for the
    // first applied profile and not for later ones.
    if (!std::exchange(firstProfileLoaded, true)) AnalyticsManager::SessionLoginEvent();
}

void NetworkService::OnProfileLoadedAfterCollect(const WebResponse& reply) {
    // The profile is stored first, so whoever listens to OnFreeChipsCollect finds the new balance.
    OnProfileLoaded(reply);
    if (reply.IsOk()) OnFreeChipsCollect.Raise();
}

void NetworkService::ValidateLevelUp(const ProfileInfoServer& profile) {
    // Levels are compared only within one account; a profile with another user id would look like
    // a jump in level.
    const bool isOwn = profile.userId == dataService->User().userId;
    if (isOwn && profile.level > dataService->Player().Level()) SendLevelUpEvent(profile.level);
}

void NetworkService::SendLevelUpEvent(int newLevel) {
    // Stays empty at the first level-up, when no time is kept yet. It must be read before the new
    // time is written over it below.
    std::optional<std::string> previous;
    if (Preferences::Has(levelUpTime)) previous = Preferences::Text(levelUpTime);
    AnalyticsManager::LevelUp(newLevel, previous);
    Preferences::SetText(levelUpTime,
                         date::format("%F %T", std::chrono::floor<std::chrono::seconds>(Clock::UtcNow())));
}

// Until the server knows it. One question a second is enough, however many profiles come without it.
void NetworkService::TellCountry() {
    if (tellingCountry) return;
    SendCountryCode(Services::Get<IPhone>()->Country());
    // The handle of the planned call is also the flag tested above. The profile it asks for leads
    // back to OnProfileLoaded, and from there to this method again if the country is still empty.
    tellingCountry = CallLater(timeToAskForCountryAgain, [this] { UpdateProfile(); });
}

void NetworkService::SendCountryCode(std::string_view code) {
    SendToMainSocket("countryCode", Json().Add("code", code));
}

// --- What the player changes

void NetworkService::ChangeUserName(std::string_view name, const ResponseAction& onResponse) {
    // The old name is read here, before a new profile can replace it. The event goes out whatever
    // the server says to the change.
    AnalyticsManager::SendChangedName(dataService->Player().firstName, std::string(name), false);
    const auto update = [=, this](const WebResponse& reply) {
        // A refused name leads to a fresh profile as well, unlike in UpdateProfileAfter; only a
        // reply of NoLine does not.
        if (reply.result != WebResponseResult::NoLine) UpdateProfile();
        onResponse(reply);
    };
    SendToMainSocket("updateProfile", Json().Add("name", name), {this, update});
}

void NetworkService::SetActiveAvatar(std::string_view id) {
    ChangeItemInUse("activeAvatar", id);
}

void NetworkService::SetActiveSkin(std::string_view id) {
    ChangeItemInUse("activeBone", id);
}

void NetworkService::SetActiveCharm(std::string_view id) {
    ChangeItemInUse("activeCharm", id);
}

void NetworkService::ChangeItemInUse(std::string_view request, std::string_view id) {
    // Looked up once and kept for the reply, so that OnItemChangeAnswered is raised just for those
    // requests that raise OnItemChangeSent, even if the line breaks in between.
    const bool isWaiting = !Situation::LostConnectionMain();
    const auto take = [=, this](const WebResponse& reply) {
        if (isWaiting) OnItemChangeAnswered.Raise();
        UpdateProfileAfter(reply);
    };
    SendToMainSocket(request, Json().Add("id", id), {this, take});
    if (isWaiting) OnItemChangeSent.Raise();
}

void NetworkService::SendRateUsValue(int starsCount, std::string_view voteReason) {
    SendToMainSocket("rateUs", Json().Add("value", starsCount).Add("reason", voteReason));
}

void NetworkService::TryDeleteAccount(const Callback<bool>& callback) {
    const auto tell = [=, this](const WebResponse& reply) {
        // The stored data is gone before the callback hears of it. Without the server's consent it
        // stays, and the callback gets false.
        if (reply.IsAccepted()) DeleteStoredData();
        callback(reply.IsAccepted());
    };
    SendToMainSocket("deleteAccount", {}, {this, tell});
}

// --- What he was taught

void NetworkService::SetNewTutorialPassed(DominoMatchType type) {
    const std::string_view game = games[static_cast<std::size_t>(type)];
    const auto update = [this](const WebResponse& reply) {
        if (reply.IsAccepted()) {
            UpdateProfile();
        } else {
            log.Info("Code error is {}", Json::Parse(reply.text)["code"].Print());
        }
    };
    SendToMainSocket("updateProfile", Json().Add("tutorialPassedType", game), {this, update});
}

void NetworkService::SendTutorialPassed() {
    // No action is given for the reply, so sending the flag does not by itself change the profile
    // held here.
    RequestProfileInfo("", {}, {{"isTutorialPassed", true}});
}

void NetworkService::SendTutorialPassedWithCalculating() {
    SendTutorialPassed();
    ClaimEarnings();
}

void NetworkService::RemoveTutorials() {
    TutorialData& tutorial = dataService->Tutorial();
    // The flags are cleared at once, without waiting for the server to answer.
    tutorial.IsAllFiveTutorialPassed = tutorial.IsDrawTutorialPassed = tutorial.IsBlockTutorialPassed = false;
    SendToMainSocket("removeTutorials");
}

// --- What was won and lost without the server

void NetworkService::GainXpPoints(int amount) {
    SendChipsAndXp(amount, 0);
}

void NetworkService::SendChipsDifference(int amount) {
    SendChipsAndXp(0, amount);
}

void NetworkService::SendChipsAndXp(int xpAmount, int chipsAmount) {
    // The earnings are booked under the stored account, so that they are not claimed for another
    // one after a change of account. They are booked before the claim, since ClaimEarnings may
    // return at once and leave them for a later call.
    const std::string account = StoredAccount::GetUserId();
    xpWithoutServer.Earn(xpAmount, account);
    chipsWithoutServer.Earn(chipsAmount, account);
    ClaimEarnings();
}

// The chips to begin with fill up the balance. So they are reckoned before anything else is added to it. Who
// gets them has played his first match.
void NetworkService::ClaimEarnings() {
    if (!isSignInComplete) return;
    const std::string account = StoredAccount::GetUserId();
    UnpaidClaims& firstChips = dataService->Tutorial().DominoChipsForTutorial;
    // The chips to begin with depend on the balance, which only the server knows. While they are
    // open, newly earned chips and xp are not asked for yet.
    const bool isBalanceNeeded = firstChips.Earned(account) > 0;
    if (!isBalanceNeeded) {
        // Ask turns what was earned into claims with ids. Claim sends only what Asked lists, so
        // without this step nothing new would go out.
        chipsWithoutServer.Ask(account);
        xpWithoutServer.Ask(account);
    }
    using enum StoreBuyableItem;
    const Callback<> update{this, [this] { UpdateProfile(); }};
    Claim(firstChips, "winThing", ThingFor(DominoChips, CurrencyFlowPlace::Tutorial), update);
    Claim(chipsWithoutServer, "winThing", ThingFor(DominoChips, CurrencyFlowPlace::OfflineGame), update);
    Claim(xpWithoutServer, "xp", Json().Add("amount", 0), update);
    if (isBalanceNeeded) {
        // ClaimFirstChips reads the balance from this profile, asks for the difference and calls
        // ClaimEarnings again, which then takes the other branch.
        RequestProfileInfo("", {this, &NetworkService::ClaimFirstChips}, {{"isTutorialPassed", true}});
    } else {
        // There is no usual thing for prizes, so each of their claims has to bring its own type
        // and reason.
        Claim(unpaidPrizes, "winThing", {}, update);
        Claim(chipsForLevel, "winThing", ThingFor(DominoChips, CurrencyFlowPlace::NewLevel), update);
        Claim(goldBonesForLevel, "winThing", ThingFor(GoldBones, CurrencyFlowPlace::NewLevel), update);
    }
}

// For each level since the last gift. They are kept before the level is: if the game is killed in between,
// the server pays none of them twice.
void NetworkService::EarnLevelGift() {
    const std::string account = StoredAccount::GetUserId();
    if (dataService->User().userId != account) return; // what is known is of the player before him
    const PlayerData& player = dataService->Player();
    int chips = 0, goldBones = 0;
    // Counts down from the new level and leaves out the old one: from 3 to 5, the gifts for 5 and
    // 4 are added up.
    for (int level = player.Level(); level > PlayerData::GetOldLevel(); --level) {
        chips += ChipsForLevel(level);
        goldBones += dataService->Settings().GameplayConstants.GoldBoneAmountForNewLevel;
    }
    chipsForLevel.Earn(chips, account);
    goldBonesForLevel.Earn(goldBones, account);
    // With no new level the loop does not run, chips stay 0 and the old level is not written
    // again.
    if (chips > 0) player.SaveOldLevel();
}

bool NetworkService::HasLevelGift() const {
    return chipsForLevel.Earned(StoredAccount::GetUserId()) > 0;
}

NetworkService::LevelGift NetworkService::ClaimLevelGift() {
    const std::string account = StoredAccount::GetUserId();
    // Must be read before Ask turns the earned amounts into claims. The gift returned is what is
    // asked for, not what the server has paid already.
    const LevelGift gift{static_cast<int>(chipsForLevel.Earned(account)),
                         static_cast<int>(goldBonesForLevel.Earned(account))};
    chipsForLevel.Ask(account);
    goldBonesForLevel.Ask(account);
    ClaimEarnings();
    return gift;
}

void NetworkService::ClaimFirstChips(const WebResponse& profile) {
    const Json balance = Json::Parse(profile.text)["dominoChipsAmount"]; // none without an answer
    // The first chips then stay earned, and the next ClaimEarnings asks for the balance again.
    if (!balance.IsNumber()) return;
    const std::string account = StoredAccount::GetUserId();
    UnpaidClaims& firstChips = dataService->Tutorial().DominoChipsForTutorial;
    // Asks only for what is missing: with 1000 earned and a balance of 300 it is 700, and with a
    // balance of 1200 it is 0, not less.
    firstChips.Ask(account, std::max<std::int64_t>(0, firstChips.Earned(account) - balance.Whole()));
    ClaimEarnings();
}

// The server hears first how all matches have ended: what it owes may hang on that.
void NetworkService::Claim(UnpaidClaims& earnings, std::string_view request, const Json& usual,
                           const Callback<>& whenPaid) {
    if (earnings.Asked(StoredAccount::GetUserId()).empty()) return;
    // The request name is copied because the caller's view may be gone when the stored requests
    // are through. The ledger is held by reference and has to live until the reply comes.
    const auto ask = [=, this, &earnings, request = std::string(request)] {
        AskFor(earnings, request, usual, whenPaid);
    };
    storedHttpRequests->SendAllBefore({this, ask});
}

// What is refused is asked for again the next time, or with the next line if this one has broken. Where the
// server was only too slow, it is asked again at once: it pays an id once. What it does not pay yet has its
// time.
void NetworkService::AskFor(UnpaidClaims& earnings, std::string_view request, const Json& usual,
                            const Callback<>& whenPaid) {
    for (const UnpaidClaims::Claim& claim : earnings.Asked(StoredAccount::GetUserId())) {
        // Nothing of a stake comes back before the server knows that it was lost.
        const bool isOfStake = claim.reason == GetWinningReasonString(CurrencyFlowPlace::MatchResultRefund);
        // SendAllBefore may leave some requests unsent. Then just the claims of a stake wait for a
        // later call, while the others go on.
        if (isOfStake && storedHttpRequests->AreLeft()) continue;
        // ClaimEarnings is called from many places, often while replies are still due. An id that
        // is already in the set has its request under way and is skipped.
        if (!unansweredClaims.insert(claim.id).second) continue;
        if (claim.tokens > 0) {
            TakeTokens(claim);
            continue;
        }
        // A claim with its own type goes before the usual thing, which stands in for claims that
        // carry none.
        const Json what = claim.type.empty() ? usual : ThingFor(claim.type, claim.reason);
        const auto take = [=, this, &earnings](const WebResponse& reply) {
            // Has to come first: if the id were still in the set, the ClaimEarnings called after a
            // timeout would skip this very claim.
            unansweredClaims.erase(claim.id);
            if (reply.result == WebResponseResult::Timeout) return ClaimEarnings();
            // If the server answers with 90, the claims are tried again in 90 seconds; without the
            // field nothing is planned.
            const std::int64_t secondsToWait = Json::Parse(reply.text)["notYet"].Whole();
            if (secondsToWait > 0)
                CallLater(static_cast<float>(secondsToWait), &NetworkService::ClaimEarnings);
            // One claim can get two accepted replies, a late one and the one to the repeated
            // request. Paid has to agree too, so that the amount is not counted twice.
            if (!reply.IsAccepted() || !earnings.Paid(claim.id)) return;
            CountEarned(claim.amount, what["type"].Text(), what["reason"].Text());
            whenPaid();
        };
        // The copy keeps the thing itself unchanged for the reply. A reply that comes after the
        // timeout goes to the same function, so a late payment is still booked.
        SendToMainSocket(request, Json(what).Set("amount", claim.amount).Add("id", claim.id), {this, take},
                         {.late = {this, take}});
    }
}

void NetworkService::SendBankAdd(int amount) {
    SendToMainSocket("bankAdd", Json().Add("amount", amount), [](const WebResponse& reply) {
        // The count is cleared only once the server has accepted the amount.
        if (reply.IsAccepted()) ProfileInfoHelper::ResetLoseToBotAmount();
    });
}

// --- For the team

void NetworkService::SendLog(std::string_view place, std::string_view text) {
    // Nobody waits for an answer, so a log that gets lost goes unnoticed here.
    SendToMainSocket("debugLog", Json().Add("place", place).Add("log", text), {},
                     {.highPriority = true, .needResponse = false});
}

void NetworkService::SendFirebaseToken(std::string_view token) {
    // The token is copied, as the caller's view need not last until sign-in is complete.
    const auto send = [this, token = std::string(token)] {
        log.Info("firebase token sent");
        SendToMainSocket("saveFirebaseToken", Json().Add("firebaseToken", token));
    };
    WhenSignedIn({this, send});
}

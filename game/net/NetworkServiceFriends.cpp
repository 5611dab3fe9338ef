/*
 * Asks the server for the player's friends and carries challenges between friends in both
 * directions. A challenge received is kept in dataService->Challenge(), where JoinInvite finds it
 * when the player answers; Reset and MatchStartConfig::EndChallenge finish it. The two handlers
 * for messages from the server only start routines, which wait for sign-in and for the game to
 * load before they judge the message by the state of that moment. Everything that happens to a
 * challenge is passed on as events, raised after the data has been changed.
 */
#include "game/ads/AdManagerBase.h"
#include "game/analytics/AnalyticsManager.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/Situation.h"
#include "game/data/player/StoredAccount.h"
#include "game/data/rooms/ChallengeData.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomsCollection.h"
#include "game/net/FriendStatus.h"
#include "game/net/NetworkService.h"
#include "game/net/messages/NetworkCodes.h"
#include "game/services/Services.h"
#include "game/table/MatchData.h"

namespace {

constexpr std::int64_t friendIsOffline = 116; // the code of a challenge that did not arrive

Json NameChallenge(const ChallengeData& challenge) {
    Json body;
    body.Add("templateId", challenge.templateId);
    body.Add("challengerId", challenge.challengerId);
    body.Add("challengerKey", challenge.challengerKey);
    return body;
}

// A missing or unfit data field is only logged: the loop then finds no elements, and the result is
// an empty list. Items without a name or an id are left out, and the others are kept.
std::vector<ISignIn::Account> GetUserProfiles(const EngineLog& log, const WebResponse& reply) {
    const Json message = Json::Parse(reply.text);
    if (!message.Has("data"))
        log.Info("JSON response does not contain 'data' field.");
    else if (!message["data"].IsList())
        log.Info("The 'data' field is not an array.");

    std::vector<ISignIn::Account> friends;
    for (const Json& item : message["data"].Elements()) {
        if (item.Has("name") && item.Has("id")) {
            friends.push_back({.id = item["id"].Text(), .name = item["name"].Text()});
        } else {
            log.Info("One of the fields (name, id, picture) is missing in the item.");
        }
    }
    return friends;
}

// At a table or on the way to one, from the choice of the room on, or while an ad shows.
bool IsPlayerBusy(IDataService& data) {
    const Ref<AdManagerBase> ads = AdManagerBase::I;
    // Without an ad manager no ad can be showing, so a null one counts as not busy.
    return Situation::IsGameState() || !data.Room().sceneName.empty() || (ads && ads->isAdServiceRunning);
}

bool IsInMenuOrSearch() {
    const GameState state = Situation::PresentState();
    return state == GameState::MainMenu || state == GameState::WatingForProfile ||
           state == GameState::MatchMaking;
}

bool IsGameLoading() {
    const GameState state = Situation::PresentState();
    // None counts as loading too, so messages that come before the game has any state wait as
    // well.
    return state == GameState::Loading || state == GameState::None;
}

}

// --- Friends

void NetworkService::GetFriends(const FriendsAction& after) {
    const Ref<ISignIn> signIn = Services::Get<ISignIn>();
    const auto tell = [=, this](const WebResponse& reply) {
        log.Info("GetFriends {}", reply.text);
        if (reply.IsUnanswered()) return after({});
        if (Json::Parse(reply.text)["code"].Whole() == NetworkCodes::Error::linkedElsewhere) {
            signIn->SignOut("fb"); // so that he is asked anew
            OnLinkedElsewhere.Raise();
            return after({});
        }
        after(GetUserProfiles(log, reply));
    };
    const std::optional<ISignIn::Account> account = signIn->Present("fb");
    // The case without an account ends in the same function as a reply from the server, so the
    // caller is answered either way.
    if (!account) return TellOfNoLine({this, tell}); // to that network
    SendToMainSocket("facebookUserFriends", Json().Add("accessToken", account->token), {this, tell});
}

void NetworkService::GetFriendsOnline(
    const std::vector<std::string>& friends,
    const Callback<const std::optional<std::vector<FriendStatus>>&>& after) {
    // Begun as a list, so that it goes out as an empty one when there are no friends.
    Json ids = Json::List();
    for (const std::string& id : friends) ids.Add(id);
    const auto tell = [=](const WebResponse& reply) {
        // No answer is passed on as no value, an unreadable answer as an empty list, so the caller
        // can tell the two apart.
        if (reply.IsUnanswered()) return after({});
        UserFriendsServerData known;
        after(reply.Read(known) ? known.data : std::vector<FriendStatus>());
    };
    SendToMainSocket("userFriends", Json().Add("ids", ids), {this, tell});
}

// --- The player challenges a friend

void NetworkService::ChallengeFriend(std::string_view templateId, std::string_view internalId,
                                     std::string_view internalKey, std::string_view userName) {
    Json body;
    body.Add("templateId", templateId);
    body.Add("friendId", internalId);
    body.Add("friendKey", internalKey);
    const auto tell = [this, name = std::string(userName)](const WebResponse& reply) {
        if (reply.IsAccepted()) return OnChallengeSent.Raise(name);
        // The challenge has not reached the friend, so it is enough to clear it here. Any other
        // failure, a missing answer included, goes through the recall below.
        if (Json::Parse(reply.text)["code"].Whole() == friendIsOffline) {
            dataService->Challenge().Reset();
            OnFriendOffline.Raise();
        } else {
            SendRecallChallenge(); // the friend may have been asked all the same
            OnChallengeUnanswered.Raise();
        }
    };
    SendToMainSocket("challenge", body, {this, tell});
}

void NetworkService::LeaveChallenge() {
    SendToMainSocket("challengeLeft", NameChallenge(dataService->Challenge()));
}

void NetworkService::SendRecallChallenge() {
    // Has to come before EndChallenge, because the message takes its ids from the challenge data.
    LeaveChallenge();
    MatchStartConfig::EndChallenge(*dataService);
    OnChallengeRecalled.Raise();
}

// The server has ended it with the line, unless both sit at their table already.
void NetworkService::ForgetChallenge() {
    const MatchData& match = dataService->Match();
    if (match.HasSeat() || !dataService->Challenge().IsOpen()) return;
    // Worked out before EndChallenge, since match refers to the live data and the state may be
    // another one afterwards.
    const bool isAwaitingFriend = match.IsChallenge && Situation::PresentState() == GameState::MatchMaking;
    MatchStartConfig::EndChallenge(*dataService);
    OnChallengeOver.Raise();
    // Whoever was not waiting for a friend hears only that the challenge is over; the last two
    // events are for a player in the search.
    if (!isAwaitingFriend) return;
    OnChallengeUnanswered.Raise();
    OnChallengeLeft.Raise();
}

// --- A friend challenges the player

void NetworkService::SendInviteAnswer(const ChallengeData& challenge, int answer) {
    SendToMainSocket("challengeAnswer", NameChallenge(challenge).Add("answer", answer), {},
                     {.needResponse = false});
}

void NetworkService::JoinInvite(bool answer) {
    ChallengeData& challenge = dataService->Challenge();
    // The answer is sent before the reset, which would clear the ids it names. After a yes the
    // challenge stays for the match to come.
    SendInviteAnswer(challenge, answer ? 1 : 0);
    if (!answer) challenge.Reset();
}

void NetworkService::OnChallengeFriendReceivedHandler(std::string_view json) {
    // Counted on arrival, before any check, so repeated and declined challenges are in the number
    // too.
    AnalyticsManager::ChallengeFriendReceivedEvent();
    // The routine gets its own copy of the text, because it goes on after the view passed in here
    // may be gone.
    Start(ReceiveChallenge(std::string(json)));
}

Routine NetworkService::ReceiveChallenge(std::string json) {
    co_await Until([this] { return isSignInComplete && !IsGameLoading(); });
    ChallengeData challenge;
    if (!WebResponse::Ok(json).Read(challenge)) co_return;
    const ChallengeData& present = dataService->Challenge();
    // Has to stand before the check for a busy player: the challenge that is already present is
    // open, so its second message would otherwise be answered with a no.
    if (present.challengerId == challenge.challengerId && present.templateId == challenge.templateId)
        co_return; // told twice, also by a push message
    if (IsPlayerBusy(*dataService) || present.IsOpen()) {
        log.Info("clear challenge and decline");
        // Only the new challenge is declined, and the one already present is left as it is.
        SendInviteAnswer(challenge, 0);
        co_return;
    }
    // Stored before the event, so that JoinInvite finds it if a listener answers at once.
    dataService->Challenge().SetValues(challenge);
    OnChallengeFriendReceived.Raise(challenge);
}

void NetworkService::OnChallengeLeftReceivedHandler(std::string_view name, std::string_view challengerId) {
    Start(ReceiveChallengeLeft(std::string(name), std::string(challengerId)));
}

// Another one was declined while the player was asked about this one.
bool NetworkService::IsPresentChallenge(std::string_view challengerId) const {
    // A message without a challenger's id is taken to mean the present challenge.
    return challengerId.empty() || challengerId == dataService->Challenge().challengerId;
}

Routine NetworkService::ReceiveChallengeLeft(std::string name, std::string challengerId) {
    co_await Until([this] { return isSignInComplete && !IsGameLoading(); });
    // Checked after the wait, as the challenge may have changed meanwhile. A message about another
    // one must not end this one.
    if (!IsPresentChallenge(challengerId)) co_return;
    MatchStartConfig::EndChallenge(*dataService);
    OnChallengeOver.Raise();
    // The challenge is ended in any state, but only a player in the menu or in the search is told
    // who withdrew and that it was left.
    if (!IsInMenuOrSearch()) { // he plays another match
        log.Info("challenge left unavailable");
        co_return;
    }
    if (!name.empty()) OnChallengeWithdrawn.Raise(name); // else nobody has answered in time
    OnChallengeLeft.Raise();
}

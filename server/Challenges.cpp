/*
 * Leads a challenge between two friends from the question to the table. It stays in one shared
 * list while it is open, and an empty room id there means that the friend has not accepted yet.
 * Challenge adds it, Answer gives it a room id or removes it, and Join removes it and has the
 * matchmaker seat both. Withdraw, the timer in Expire and the loss of a line end it before that.
 * The players hear of these steps as events through the lobby.
 */
#include "server/Challenges.h"

#include "server/People.h"
#include "server/Profile.h"
#include "server/RequestBody.h"
#include "server/Secret.h"

#include <algorithm>

namespace {

constexpr int playerIsOffline = 116;
constexpr double secondsToMeet = 60; // from the challenge to the table

Json AboutRoom(std::string_view event, const GameRoom& room) {
    return Json::Object()
        .Add("event", event)
        .Add("name", room.name)
        .Add("wager", room.wager)
        .Add("winPoints", room.pointsToWin)
        .Add("prizeMultiplier", static_cast<int>(room.PrizeMultiplier()))
        .Add("tableIndex", 0);
}

// As in the list of his friend: in the game he may be one of many guests.
std::string_view NameFor(const PlayerAccount& friendOfHis, const PlayerAccount& player) {
    const std::vector<Person> people = People::FriendsOf(friendOfHis.facebookId);
    const auto person = std::ranges::find(people, player.facebookId, &Person::id);
    return person == people.end() ? std::string_view(player.firstName) : person->name;
}

}

Challenges::Challenges(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker)
    : accounts(accounts),
      lobby(lobby),
      matchmaker(matchmaker) {
    lobby.OnLeft.Add(this, &Challenges::EndAllOf);
}

void Challenges::Challenge(const PlayerAccount& challenger, std::string_view friendId,
                           std::string_view friendKey, const GameRoom& room) {
    const PlayerAccount* challenged = accounts.Find(friendId);
    // A wrong key gets the same answer as an unknown id, so the refusal does not tell which ids
    // exist. The last test compares addresses, so the challenger has to be the account in Accounts
    // itself and not a copy.
    if (!challenged || challenged->key != friendKey || challenged == &challenger) {
        throw Refusal("there is no such friend");
    }
    if (!lobby.Find(friendId)) throw Refusal("the friend is not there", playerIsOffline);
    if (room.players != 2) throw Refusal("friends play in rooms for two");
    if (challenger.chips < room.wager) throw Refusal("he has too few chips");

    // Withdraw throws if it finds nothing, hence the look beforehand.
    if (Find(challenger.id)) Withdraw(challenger);
    // The timer knows its challenge by number and not by challenger. If number 7 is withdrawn
    // after 20 seconds and the same player opens number 8, the timer of 7 finds nothing, and 8
    // keeps its full 60 seconds. It waits before it searches, so it may start before the entry is
    // in the list.
    Start(Expire(++lastNumber));
    open.push_back({lastNumber, challenger.id, challenged->id, &room, {}});
    lobby.Tell(friendId, AboutRoom("challengeFriend", room)
                             .Add("templateId", room.templateId)
                             .Add("challengerId", challenger.id)
                             .Add("challengerKey", challenger.key)
                             .Add("challengerName", NameFor(*challenged, challenger))
                             .Add("challengedName", NameFor(challenger, *challenged))
                             .Add("avatarId", challenger.avatar)
                             .Add("ring", Profile::RingIn(challenger, room))
                             .Add("roomId", "")
                             .Add("timer", 30));
}

void Challenges::Answer(const PlayerAccount& challenged, std::string_view challengerId, bool isAccepted) {
    Open* challenge = Find(challengerId);
    // A challenge that is already accepted cannot be answered a second time.
    if (!challenge || challenge->challengedId != challenged.id || !challenge->roomId.empty()) {
        const Open over{.challengerId = std::string(challengerId), .challengedId = challenged.id};
        if (isAccepted) Tell(over, challenged.id, "challengeLeft");
        throw Refusal("nobody asks him now");
    }
    const Open* his = Find(challenged.id);
    // Both have challenged each other for the same room. The answering player's own challenge is
    // dropped without a word, and the other one goes on for both, accepted even if the answer was
    // no.
    if (his && his->challengedId == challengerId && his->room == challenge->room) {
        Close(challenged.id);
        // Close has moved the entries of the vector, so the old pointer may no longer be used.
        challenge = Find(challengerId);
        challenge->haveBothAsked = isAccepted = true; // his game says no to all while it waits for an answer
    }
    // The challenger's chips were checked when he asked; those of the friend are checked only
    // here.
    if (isAccepted && challenged.chips >= challenge->room->wager) return Accept(*challenge);
    Tell(*challenge, challengerId, "challengeRejected");
    if (isAccepted) Tell(*challenge, challenged.id, "challengeLeft"); // too few chips
    Close(challengerId);
}

void Challenges::Accept(Open& challenge) const {
    // From here on the challenge counts as accepted. Both get the same room id, but each the game
    // server address of his own line.
    challenge.roomId = Secret::New();
    for (const std::string& player : {challenge.challengerId, challenge.challengedId}) {
        const GuestLine* line = lobby.Find(player);
        if (!line) continue;
        lobby.Tell(player, AboutRoom("challengeAccepted", *challenge.room)
                               .Add("challengerId", challenge.Challenger())
                               .Add("roomId", challenge.roomId)
                               .Add("gameServer", line->GameServerAddress()));
    }
}

void Challenges::Join(const PlayerAccount& challenger, std::string_view roomId) {
    const Open* found = Find(challenger.id);
    // Without the test for an empty id, a request with an empty one would match a challenge that
    // nobody has accepted.
    if (!found || found->roomId.empty() || found->roomId != roomId) {
        throw Refusal("the friend has not accepted");
    }
    // A copy, because Close erases the entry that found points to, and the rest still needs it.
    const Open challenge = *found;
    Close(challenger.id);
    if (matchmaker.IsBusy(challenge.challengedId)) return Tell(challenge, challenger.id, "challengeLeft");
    matchmaker.Seat(*challenge.room, {challenge.challengerId, challenge.challengedId}, challenge.roomId);
}

// Also by a friend who has accepted it.
void Challenges::Withdraw(const PlayerAccount& player) {
    // A friend who has not accepted yet finds nothing here; he declines through Answer.
    const auto challenge = std::ranges::find_if(open, [&](const Open& each) {
        return each.challengerId == player.id || (each.challengedId == player.id && !each.roomId.empty());
    });
    if (challenge == open.end()) throw Refusal("there is no such challenge");
    const bool isChallenger = challenge->challengerId == player.id;
    // Told before the entry is erased, as Tell reads both ids from it.
    Tell(*challenge, isChallenger ? challenge->challengedId : challenge->challengerId, "challengeLeft");
    open.erase(challenge);
}

// Neither of them waits for ever.
Routine Challenges::Expire(int number) {
    co_await RealSeconds(secondsToMeet);
    const auto challenge = std::ranges::find(open, number, &Open::number);
    if (challenge == open.end()) co_return;
    TellEnd(*challenge, true);
    open.erase(challenge);
}

void Challenges::EndAllOf(const std::string& accountId) {
    std::erase_if(open, [&](const Open& challenge) {
        const bool isHis = challenge.challengerId == accountId || challenge.challengedId == accountId;
        // This runs while the list is being erased from, so nothing that it calls may add or
        // remove challenges.
        if (isHis) TellEnd(challenge);
        return isHis;
    });
}

// A friend who has not answered cannot play now.
void Challenges::TellEnd(const Open& challenge, bool hasExpired) const {
    // If time runs out unanswered, the friend hears "challengeLeft" without a name, and the
    // challenger hears "challengeRejected" with the friend's. If it was accepted, or a line has
    // ended, the friend gets the challenger's name too.
    Tell(challenge, challenge.challengedId, "challengeLeft", !hasExpired || !challenge.roomId.empty());
    Tell(challenge, challenge.challengerId, challenge.roomId.empty() ? "challengeRejected" : "challengeLeft");
}

void Challenges::Tell(const Open& challenge, std::string_view accountId, std::string_view event,
                      bool isHisDoing) const {
    // Whoever is not the challenger is taken for the friend. The name sent is that of the other
    // player, and it stays empty if either account is gone.
    const bool isChallenger = accountId == challenge.challengerId;
    const PlayerAccount* account = accounts.Find(accountId);
    const PlayerAccount* other =
        accounts.Find(isChallenger ? challenge.challengedId : challenge.challengerId);
    lobby.Tell(accountId, Json::Object()
                              .Add("event", event)
                              .Add("name", isHisDoing && account && other ? NameFor(*account, *other) : "")
                              .Add("challengerId", challenge.Challenger()));
}

void Challenges::Close(std::string_view challengerId) {
    // The id may not be a view into an entry of this list, since erasing moves the entries while
    // it is still being compared.
    std::erase_if(open, [=](const Open& other) { return other.challengerId == challengerId; });
}

Challenges::Open* Challenges::Find(std::string_view challengerId) {
    // The pointer holds only until the list next grows or shrinks.
    const auto challenge = std::ranges::find(open, challengerId, &Open::challengerId);
    return challenge == open.end() ? nullptr : &*challenge;
}

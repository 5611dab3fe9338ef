#include "server/Challenges.h"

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

Json AboutPlayer(std::string_view event, const PlayerAccount& player) {
    return Json::Object().Add("event", event).Add("name", player.firstName);
}

}

Challenges::Challenges(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker)
    : accounts(accounts),
      lobby(lobby),
      matchmaker(matchmaker) {}

void Challenges::Challenge(const PlayerAccount& challenger, std::string_view friendId,
                           std::string_view friendKey, const GameRoom& room) {
    const PlayerAccount* challenged = accounts.Find(friendId);
    if (!challenged || challenged->key != friendKey || challenged == &challenger) {
        throw Refusal("there is no such friend");
    }
    if (!lobby.Find(friendId)) throw Refusal("the friend is not there", playerIsOffline);
    if (room.players != 2) throw Refusal("friends play in rooms for two");
    if (challenger.chips < room.wager) throw Refusal("he has too few chips");

    Close(challenger.id);
    Start(Expire(++lastNumber));
    open.push_back({lastNumber, challenger.id, challenged->id, &room, {}});
    lobby.Tell(friendId, AboutRoom("challengeFriend", room)
                             .Add("templateId", room.templateId)
                             .Add("challengerId", challenger.id)
                             .Add("challengerKey", challenger.key)
                             .Add("challengerName", challenger.firstName)
                             .Add("challengedName", challenged->firstName)
                             .Add("ring", Profile::RingIn(challenger, room))
                             .Add("roomId", "")
                             .Add("timer", 30));
}

void Challenges::Answer(const PlayerAccount& challenged, std::string_view challengerId, bool isAccepted) {
    Open& challenge = FindOf(challengerId);
    if (challenge.challengedId != challenged.id || !challenge.roomId.empty()) {
        throw Refusal("nobody asked him");
    }
    if (!isAccepted || challenged.chips < challenge.room->wager) {
        lobby.Tell(challengerId, AboutPlayer("challengeRejected", challenged));
        return Close(challengerId);
    }
    challenge.roomId = Secret::New();
    for (const std::string& player : {challenge.challengerId, challenge.challengedId}) {
        const GuestLine* line = lobby.Find(player);
        if (!line) continue;
        lobby.Tell(player, AboutRoom("challengeAccepted", *challenge.room)
                               .Add("roomId", challenge.roomId)
                               .Add("gameServer", line->GameServerAddress()));
    }
}

void Challenges::Join(const PlayerAccount& challenger, std::string_view roomId) {
    const Open challenge = FindOf(challenger.id);
    if (challenge.roomId.empty() || challenge.roomId != roomId) throw Refusal("the friend has not accepted");
    Close(challenger.id);
    const PlayerAccount* challenged = accounts.Find(challenge.challengedId);
    if (challenged && matchmaker.IsBusy(challenged->id)) {
        return lobby.Tell(challenger.id, AboutPlayer("challengeLeft", *challenged));
    }
    matchmaker.Seat(*challenge.room, {challenge.challengerId, challenge.challengedId}, challenge.roomId);
}

void Challenges::Withdraw(const PlayerAccount& challenger) {
    lobby.Tell(FindOf(challenger.id).challengedId, AboutPlayer("challengeLeft", challenger));
    Close(challenger.id);
}

// Neither of them waits for ever.
Routine Challenges::Expire(int number) {
    co_await RealSeconds(secondsToMeet);
    const auto challenge = std::ranges::find(open, number, &Open::number);
    if (challenge == open.end()) co_return;
    const PlayerAccount* challenger = accounts.Find(challenge->challengerId);
    const PlayerAccount* challenged = accounts.Find(challenge->challengedId);
    if (challenger) lobby.Tell(challenge->challengedId, AboutPlayer("challengeLeft", *challenger));
    const bool isAccepted = !challenge->roomId.empty();
    if (challenged) {
        lobby.Tell(challenge->challengerId,
                   AboutPlayer(isAccepted ? "challengeLeft" : "challengeRejected", *challenged));
    }
    open.erase(challenge);
}

void Challenges::Close(std::string_view challengerId) {
    std::erase_if(open, [=](const Open& other) { return other.challengerId == challengerId; });
}

Challenges::Open& Challenges::FindOf(std::string_view challengerId) {
    const auto challenge = std::ranges::find(open, challengerId, &Open::challengerId);
    if (challenge == open.end()) throw Refusal("there is no such challenge");
    return *challenge;
}

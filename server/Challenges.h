#pragma once
#include "server/Accounts.h"
#include "server/Lobby.h"
#include "server/Matchmaker.h"

#include <string>
#include <string_view>
#include <vector>

// Players who challenge a friend to a match. The friend answers, the challenger comes to the table, and they
// play like others.
class Challenges : public Host {
public:
    Challenges(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker);

    // Each throws a Refusal if there is nobody or nothing of the kind. A friend who accepts and then goes to
    // another table has left the challenge.
    void Challenge(const PlayerAccount& challenger, std::string_view friendId, std::string_view friendKey,
                   const GameRoom& room);
    void Answer(const PlayerAccount& challenged, std::string_view challengerId, bool isAccepted);
    void Join(const PlayerAccount& challenger, std::string_view roomId);
    void Withdraw(const PlayerAccount& challenger);

private:
    struct Open {
        int number;
        std::string challengerId;
        std::string challengedId;
        const GameRoom* room;
        std::string roomId; // once it is accepted
    };

    Open& FindOf(std::string_view challengerId);
    void Close(std::string_view challengerId);
    Routine Expire(int number);

    Accounts& accounts;
    Lobby& lobby;
    Matchmaker& matchmaker;
    std::vector<Open> open; // one of each challenger
    int lastNumber = 0;
};

#pragma once
#include "server/Accounts.h"
#include "server/Lobby.h"
#include "server/Matchmaker.h"

#include <string>
#include <string_view>
#include <vector>

// Players who challenge a friend to a match. The friend answers, the challenger comes to the table, and they
// play like others. Until then it ends with the line of either, and the other hears of it.
class Challenges : public Host {
public:
    Challenges(Accounts& accounts, Lobby& lobby, Matchmaker& matchmaker);

    // Each throws a Refusal if there is nobody or nothing of the kind. A friend who accepts too late hears
    // that the challenger has left; one who accepts and then goes to another table has left himself.
    void Challenge(const PlayerAccount& challenger, std::string_view friendId, std::string_view friendKey,
                   const GameRoom& room);
    void Answer(const PlayerAccount& challenged, std::string_view challengerId, bool isAccepted);
    void Join(const PlayerAccount& challenger, std::string_view roomId);
    void Withdraw(const PlayerAccount& player);

private:
    struct Open {
        int number;
        std::string challengerId;
        std::string challengedId;
        const GameRoom* room;
        std::string roomId;         // once it is accepted
        bool haveBothAsked = false; // each other, and for the same match

        // By which their games know whose it is. If both have asked, each takes it for its own.
        std::string_view Challenger() const { return haveBothAsked ? "" : std::string_view(challengerId); }
    };

    Open* Find(std::string_view challengerId); // null if there is none
    void Close(std::string_view challengerId);
    void Accept(Open& challenge) const;
    Routine Expire(int number);
    void EndAllOf(const std::string& accountId);
    void TellEnd(const Open& challenge, bool hasExpired = false) const;
    // That it is over, or declined, because of the friend. Without his name it is nobody's doing.
    void Tell(const Open& challenge, std::string_view accountId, std::string_view event,
              bool isHisDoing = true) const;

    Accounts& accounts;
    Lobby& lobby;
    Matchmaker& matchmaker;
    std::vector<Open> open; // one of each challenger
    int lastNumber = 0;
};

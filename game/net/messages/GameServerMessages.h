#pragma once
#include "game/net/messages/ServerMessages.h"
#include "game/table/MatchDescriptionServer.h"

#include <optional>
#include <string>
#include <string_view>

// What the server says on the connection to the table: who has joined, whose turn it is, what the others
// play, and how it ends. Nothing is taken over of a match that cannot be.
class GameServerMessages : public ServerMessages {
public:
    using ServerMessages::ServerMessages;

    void OnGameServerResponse(const Json& json);
    void GiveUpTable(); // he has no seat there any more

private:
    struct Message;

    using Self = GameServerMessages;
    using Handler = void (GameServerMessages::*)(const Message& message);
    using OnCode = On<int, Handler>;
    using OnText = On<std::string_view, Handler>;

    void SeatPlayers(const Message& message);

    // --- The room

    void EnterRoom(const Message& message);
    // Whether a player who is back at his table has to be told what is there now.
    bool IsReturnToMissedGame(bool isPaused) const;
    static bool IsShownAtTable();
    // Before its end, for the reason that the event tells.
    template<auto event>
    void EndMatch(const Message& message);
    void LeaveForMenu(const Message& message);
    Routine GiveUpTableWithoutEnd();

    // --- Who is there, and what he says

    void EnterPlayer(const Message& message);
    void LetPlayerGo(const Message& message);
    void TellPlayersWords(const Message& message);
    void RejectReplay(const Message& message);
    void TakeOwnProfile(const Message& message);
    void CollectBonusLever(const Message& message);
    void LogEvent(const Message& message);

    // --- The match

    void StartMatch(const Message& message);
    bool IsBackInTime() const;
    void DealIn();
    void StartRound(const Message& message);
    void StartTurn(const Message& message);
    void TakeTurn(const Message& message);
    void FindWinner();
    void PickFromBoneyard(const Message& message);
    void Pass(const Message& message);
    void MissTurn(const Message& message);
    void EndPause(const Message& message);
    void FinishMatch(const Message& message);
    void WinTournament(const Message& message);

    // --- The whole table

    // None if it cannot be a match, or has no seat for the player.
    std::optional<MatchDescriptionServer> ReadMatch(const Json& json) const;
    bool IsNews(const MatchDescriptionServer& table) const;
    void CountRound(bool isOther);
    void TakeTableInfo(const Message& message);
    void TakeAwaitedTable(const Message& message);
    // False if this is no match.
    bool UpdateGameDescription(const Json& description);
    void TakeOver(const MatchDescriptionServer& description);
    void UpdateCurrentPlayer();
};

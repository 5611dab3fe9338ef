#pragma once
#include "server/Lobby.h"
#include "server/TournamentMatch.h"
#include "server/TournamentState.h"

#include <string>
#include <string_view>
#include <vector>

// A knock-out of eight: four tables of two, two more for those who have won there, and the final. It waits a
// while for players, gives the free seats to bots, and takes the wagers. Tables without a player are decided
// at once. Whoever is not there for his next match in time, or leaves, has lost. The winner of the final gets
// all eight wagers.
//
// What a player's game and the server say to each other, "m" over the line of the menu, "t" over that of the
// table. There is one line "t" for the whole tournament, and one "roomId".
//
//   m  > chooseRoom {templateId}           < {code:0}, or another code if he has too few chips
//                                          < {event:"roomInfo", roomId, tableIndex:0, gameServer}
//                                          < {msg:"roomIsReady"}: once, at once
//   t  opened with {roomId, userId}        < {code:131, isPaused:false}
//      > play                              < {code:0}, {tables}
//   m  > readyToStartTournament            < {code:0}. Again after each sign-in until the match starts.
//   t                                      < {tables} whenever somebody sits down or a table is decided, to
//   all
//                                            who are not at a table themselves
//                                          < {event:"playerLeft", Id, index, ...}, {tables}: before the start
//                                          < {event:"matchStart", ...}, and on as at any other table, with
//                                            "readyToStart" once the tiles are there
//                                          < {event:"tournamentWin", tables}: to who has won the final
//                                          < {event:"matchEnd", winnerId, ..., tables}
//   m  > readyToStartTournament            if he has won, and so on with the next "matchStart"
//   t  > gameLeave, or m > matchmakingLeave, at any time
//
// "tables" is always a list of seven: the four of the first round, the two of the second, the final. Each is
// {players, index, winnerId}; players has up to two with their seats 0 or 1 as "index", and winnerId is empty
// until the table is decided.
//
// The first wait takes 15 seconds from the first player on. A match starts 4 seconds after both of its
// players are known, so that they see the bracket; who is not ready by then, or has no line "t", has 30 more.
//
// A line "t" that comes back says "play" again. At his table he gets "matchStart" or, after "continueMatch",
// "gameTableInfo", as at any other. Else he gets the tables, and after "continueMatch" also the "matchEnd"
// that his game may have missed. Who has won the tournament gets "tournamentWin" again for the tables. A
// bracket that is shown already takes just the tables from either.
//
// The profile's "roomId" is set from "chooseRoom" on until he is out, so that a game that was killed comes
// back. {code:130} means that he has no place any more: he was away when it began, or could not pay.
class Tournament : public Host {
public:
    static TournamentState New(const GameRoom& room, const std::string& roomId);
    Tournament(TournamentState state, ServerStore& store, Lobby& lobby, Accounts& accounts);
    void GoOnAfterRestart();

    Event<Tournament&> OnClosed; // and nobody looks at it any more

    const std::string& RoomId() const { return state.roomId; }
    bool HasSeatFor(const GameRoom& wanted) const;
    bool HasPlayer(std::string_view id) const; // also if he has lost, since he may watch

    void Join(std::string_view id);
    void Leave(std::string_view id);
    void BeReady(std::string_view id);
    // His game has signed in again, and may not know the way yet.
    void Return(std::string_view id);
    // Somebody's game says that it is that of one of the players. It has to prove it with its first request.
    void Welcome(GuestLine& line);

    std::string Path() const override { return "tournament " + state.roomId; }

private:
    // A player's game.
    struct Guest {
        Ref<GuestLine> line;
        bool isReady = false;
        bool hasHeardEnd = false; // of his last match, over this line
    };

    // --- What the players' games ask
    void Answer(GuestLine& line, const Json& request);
    void Play(int player, GuestLine& line, const Json& request);
    void LoseLine(GuestLine& line);

    // --- Before it begins
    Routine GatherPlayers();
    Routine ShowWay(std::string id);
    void Begin();
    bool TakeWager(int player);
    void FreeSeat(int player);
    void FillWithBots();

    // --- The tables, by their places in the bracket
    void Meet(int place);
    Routine AwaitPlayers(int place);
    void StartMatch(int place);
    void OpenMatch(int place);
    void EndMatch(TournamentMatch& match);
    void Decide(int place, int winner);
    void GivePrize(int winner);
    TournamentMatch& AddMatch(TableState table);
    TournamentMatch* MatchOf(int player) const; // where he plays now
    const TournamentMatch* LastMatchOf(int player) const;

    // --- The players, by their numbers
    int NumberOf(std::string_view id) const; // -1 if he is none
    bool IsTaken(int player) const { return !state.players[player].info.Id.empty(); }
    bool IsThere(int player) const { return guests[player].isReady && guests[player].line; }
    int AddBot();
    void Forfeit(int player);
    void SetRoom(int player, const std::string& roomId);

    Json Describe() const;
    void Tell(int player, const Json& tables) const;
    void TellAll() const;
    void TellMatchEnd(int player, const TournamentMatch& match);
    Routine LetWatch();
    void Close();
    void Save();

    const GameRoom& room;
    ServerStore& store;
    Lobby& lobby;
    Accounts& accounts;
    TournamentState state;
    std::vector<Guest> guests;                 // by player
    std::vector<Own<TournamentMatch>> matches; // by place, null where nobody has played
};

#pragma once
#include "server/Lobby.h"
#include "server/TournamentMatch.h"
#include "server/TournamentState.h"

#include <string>
#include <string_view>
#include <vector>

// A knock-out of eight: four tables of two, two more for those who have won there, and the final. It waits a
// while for players, gives the free seats to bots, and takes the wagers. Tables without a player are decided
// with the first match of a player in their round. Whoever is not there for his next match in time, or
// leaves, has lost. The winner of the final gets all eight wagers.
//
// What a player's game says (>) and hears (<), "m" over its line to the menu, "t" over that to the table.
// There is one line "t" and one room id for the whole tournament.
//
//   m > chooseRoom {templateId}
//     < {code:0}, or another code if he has too few chips
//     < {event:"roomInfo", roomId, tableIndex:0, gameServer}
//     < {msg:"roomIsReady"}                        once, and at once
//   t   opened with {roomId, userId}
//     < {code:131, isPaused:false}
//     > play
//     < {code:0}, {tables}
//   m > readyToStartTournament                     again after each sign-in until the match starts
//   t < {tables}                                   whenever somebody comes or a table is decided, but not
//                                                  while he plays himself
//     < {event:"playerLeft", Id, index}, {tables}  before the start
//     < {event:"matchStart"}                       and on as at any other table
//     < {event:"tournamentWin", tables}            for the winner of the final
//     < {event:"matchEnd", winnerId, tables}
//   m > readyToStartTournament                     if he has won, and on with the next "matchStart"
//
// He leaves with "gameLeave" over t or "matchmakingLeave" over m, at any time. Before his first match he gets
// his wager back, and a bot takes his seat. If he asks again for the room, he is only shown the way again.
//
// "tables" is a list of seven, {players, index, winnerId}: four of the first round, two of the second, the
// final. In it players are up to two, with their seats 0 and 1 as "index", and winnerId is empty until the
// table is decided. Who was late for his match hears only there that he is out.
//
// The wait for players takes 15 seconds. A match starts as soon as both of its players are known and ready
// and have a line "t", but they see the bracket for 4 seconds, and 30 seconds are the limit.
//
// When a line "t" comes back, his game says "play" again. At his table he gets "matchStart", or the table
// after "continueMatch", as at any other. Between two matches he gets the tables, and after "continueMatch"
// the "matchEnd" that his game must have missed. Who has won the tournament gets "tournamentWin" with the
// tables each time. A bracket that is shown already takes only the tables from either of them.
//
// The profile has the "roomId" from "chooseRoom" on until he is out, so that a game that was killed finds
// back. {code:130} over t means that he has no place: he was away when it began, or could not pay any more.
class Tournament : public Host {
public:
    Tournament(TournamentState state, ServerStore& store, Lobby& lobby, Accounts& accounts);
    void GoOn(); // from the beginning, or from where it was before a restart

    Event<Tournament&> OnClosed; // and nobody looks at it any more

    const std::string& RoomId() const { return state.roomId; }
    const GameRoom& Room() const { return room; }
    bool HasSeatFor(const GameRoom& wanted) const;
    bool HasPlayer(std::string_view id) const; // also if he has lost, since he may watch

    void Join(std::string_view id);
    void ShowWayTo(std::string_view id) { Start(ShowWay(std::string(id))); }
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

    void GiveUpSeat(int player);

    // --- What the players' games ask
    void Answer(GuestLine& line, const Json& request);
    void Play(int player, GuestLine& line, const Json& request);
    void LoseLine(GuestLine& line);

    // --- Before it begins
    Routine GatherPlayers();
    Routine ShowWay(std::string id);
    bool HaveAllCome() const;
    void Begin();
    bool TakeWager(int player);
    void FreeSeat(int player);
    void FillWithBots();
    Routine SeatBots();

    // --- The tables, by their places in the bracket
    void Meet(int place);
    void DecideWithoutPlayers();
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
    bool IsThere(int player) const { return guests[player].isReady && guests[player].line; }
    int AddBot();
    std::vector<const PlayerAccount*> FreeBots() const;
    void Forfeit(int player);
    void SetRoom(int player, const std::string& roomId);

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
    double startsAt = 0;                       // until then there are seats
    std::vector<Guest> guests;                 // by player
    std::vector<Own<TournamentMatch>> matches; // by place, null where nobody has played
};

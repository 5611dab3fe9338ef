#pragma once
#include "server/Accounts.h"
#include "server/GameRooms.h"
#include "server/GuestLine.h"
#include "server/ServerStore.h"
#include "server/TableState.h"

#include <string_view>
#include <vector>

// One table with its players: it deals, says whose turn it is, checks and scores each move, plays for bots
// and for those who are late, and pays the winner. It believes no player's game. After a restart of the
// server it goes on where it was.
class GameTable : public Host {
public:
    GameTable(TableState state, ServerStore& store, Accounts& accounts);

    Event<GameTable&> OnClosed;

    // Takes the wagers, and waits for the games of the players.
    void Open();
    // After a restart.
    void GoOn();

    const std::string& RoomId() const { return state.roomId; }
    const std::vector<SimplePlayerInfo>& Players() const { return match.players; }
    bool HasPlayer(std::string_view id) const;
    // A player's game is here, for the first time or again.
    void Welcome(GuestLine& line);
    // He goes for good, and a bot takes his seat.
    void Leave(std::string_view id);

    std::string Path() const override { return "table " + state.roomId; }

private:
    struct Operation;

    // --- What the players' games ask
    void Answer(GuestLine& line, const Json& request);
    void Play(int seat, const Json& request);
    void KeepAlive(int seat, const Json& request);
    void BeReady(int seat, const Json& request);
    void PutBone(int seat, const Json& request);
    void PickFromBoneyard(int seat, const Json& request);
    void PassTurn(int seat, const Json& request);
    void Chat(int seat, const Json& request);
    void Continue(int seat, const Json& request);
    void LeaveForGood(int seat, const Json& request);
    void CloseLine(int seat, const Json& request);

    // --- The phases
    Routine Run();
    Routine Gather();
    Routine AwaitReady();
    Routine AwaitMove();
    Routine PlayForCurrent();
    Routine LetWatch();
    Routine AwaitContinue();
    Routine LingerOver();
    Routine AwaitAnswers(double limit);

    void Enter(TablePhase phase);
    void Deal(bool isNewMatch);
    void StartTurn(int seat);
    void MissTurn();
    void Lay(const TableBoneDescription& placement);
    void Draw(const Bone& bone);
    void Pass();
    void EndMatch();
    void PayWinner();
    void CloseBeforeStart();
    void Close();
    void Save();

    // --- The seats
    int SeatOf(std::string_view id) const;
    bool IsPlayer(int seat) const { return state.seats[static_cast<std::size_t>(seat)].isPlayer; }
    int PlayerCount() const;
    bool HaveAllAnswered() const;
    void CheckTurn(int seat) const;
    void SetAnswered(int seat);

    void Send(int seat, const Json& message);
    void SendToAll(const Json& message);
    void SendToOthers(int seat, const Json& message);
    void SendTable(int seat);

    const GameRoom& room;
    ServerStore& store;
    Accounts& accounts;
    TableState state; // but for the match, which lives in the next field
    MatchData match;
    std::vector<Ref<GuestLine>> lines; // by seat
    double turnStart = 0;
    double turnEnd = 0;
};

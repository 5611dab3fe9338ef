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

    Event<GameTable&> OnClosed; // and everybody has gone

    // Takes the wagers, deals, and waits for the games of the players.
    void Open();
    void GoOnAfterRestart();

    const std::string& RoomId() const { return state.roomId; }
    bool HasPlayer(std::string_view id) const;
    std::vector<std::string> PlayerIds() const; // also of bots, and of those who have left
    // Until then, the others get their wagers back if somebody leaves.
    bool HasBegun() const { return state.hasBegun; }
    // Its players only look at the results.
    bool IsOver() const { return state.phase == TablePhase::Over; }
    // They look at how a round has ended.
    bool IsPaused() const { return state.isRoundOver; }
    // The others at the table, as their games show them.
    std::vector<Json> Opponents(std::string_view id) const;

    // Somebody's game says that it is that of one of the players. It has to prove it with its first request.
    void Welcome(GuestLine& line);
    void Answer(GuestLine& line, const Json& request);
    void LoseLine(GuestLine& line);
    // He goes for good, and a bot takes his seat.
    virtual void Leave(std::string_view id);
    // While the servers close, the match goes on, and no other one follows.
    void SetMaintenance(bool isOn) { isMaintenance = isOn; }

    std::string Path() const override { return "table " + state.roomId; }

protected:
    // --- What is different in a tournament

    virtual std::string Key() const { return state.roomId; } // by which the table is kept
    virtual int Stake() const { return room.wager; }
    virtual int Prize() const { return room.Prize(); }
    virtual bool IsAwaited() const { return PlayerCount() > 1; } // others wait for who takes his time
    // Somebody's game has not come, or does not show the table.
    virtual void GoOnWithoutLate();
    virtual void EndMatch();

    // --- What is the same

    Routine RunPhases();
    void Enter(TablePhase phase);
    void OpenMatch(TablePhase phase);
    void StartMatch();
    void PayOut();
    void LoseSeat(int seat);
    int SeatOf(std::string_view id) const; // -1 if he has none
    int NextSeat(int seat) const;
    bool Awaits(int seat) const; // he has not done yet what the table waits for
    bool HaveAllAnswered() const;
    void SendToAll(const Json& message) const { SendToOthers(-1, message); }

    const GameRoom& room;
    ServerStore& store;
    Accounts& accounts;
    TableState state; // but for the match, which is only copied there to be kept
    MatchData match;
    std::vector<Ref<GuestLine>> lines; // by seat

private:
    struct Operation;

    // --- What the players' games ask
    void Run(GuestLine& line, const Json& request, std::string_view name);
    void Play(int seat, const Json& request);
    void KeepAlive(int seat, const Json& request);
    void BeReady(int seat, const Json& request);
    void PutBone(int seat, const Json& request);
    void PickFromBoneyard(int seat, const Json& request);
    void PassTurn(int seat, const Json& request);
    void Chat(int seat, const Json& request);
    void Continue(int seat, const Json& request);
    void AddPoints(int seat, const Json& request);
    void ProposeRematch(int seat, const Json& request);
    void LeaveGame(int seat, const Json& request);
    void Accept(int seat, const Json& request);
    void TakeLine(int seat, GuestLine& line);

    // --- The phases, each of which ends when the state has another one
    Routine Gather();
    Routine AwaitReady();
    Routine AwaitMove();
    Routine PlayForCurrent();
    Routine LetWatch();
    Routine AwaitContinue();
    Routine AwaitRematch();
    Routine AwaitAnswers(double limit);

    void OpenRound();
    void StartTurn();
    void MissTurn();
    int Settle(PlayerAccount& account) const;
    void SettleLeaver(int seat);
    void CancelMatch(int leaver);
    void RefuseRematch(int reluctant);
    void LeaveResults(int leaver);
    bool HasFreeSeat() const; // since somebody has left the results
    void Close();

    // --- What happens to the tiles
    void Deal(bool isNewMatch);
    void Lay(const TableBoneDescription& placement);
    void Draw(Bone bone);
    void Pass();

    // --- The seats
    bool IsPlayer(int seat) const { return state.seats[seat].isPlayer; }
    int PlayerCount() const;
    bool IsClosed() const { return state.phase == TablePhase::Closed; }
    bool IsBetweenRounds() const { return state.isRoundOver && state.phase != TablePhase::Over; }
    void CheckTurn(int seat) const;
    template<class Change>
    void ChangeAccounts(Change change); // of all players, with the table

    void ShowHand(int seat);
    void Send(int seat, const Json& message) const;
    void SendToOthers(int seat, const Json& message) const;
    void SendTable(int seat) const;
    void Save();

    std::vector<double> leftAt; // by seat, when his line broke
    double turnStart = 0;
    double turnEnd = 0;
    bool isMaintenance = false;
};

/*
 * Answers what the players' games ask of the table. A request comes from its line to Answer; Run
 * finds the operation by name, checks seat, phase, token and line, and calls it with the seat. A
 * handler reports a fault by throwing a Refusal, which Answer turns into a reply with a code,
 * while PutBone catches its own. A line has to begin with "play", which gives it the seat in
 * lines, over which the handlers reply. Where the table waits for its players, a handler sets
 * hasAnswered of the seat.
 */
#include "engine/scene/Clock.h"
#include "game/net/messages/NetworkCodes.h"
#include "server/GameTable.h"
#include "server/RequestBody.h"
#include "server/Shop.h"
#include "server/TableMessages.h"

#include <algorithm>

namespace {

constexpr int mostBonusPoints = 10; // of the small game between two rounds

constexpr std::string_view ignoredMove = "response to putBone. This putBone ignored";

}

// One row of the list in Run. The handler gets a seat and no line, so it may run only when lines
// holds the line of that seat.
struct GameTable::Operation {
    std::string_view name;
    void (GameTable::*run)(int seat, const Json& request);
    bool isForClosed = false; // whose players may still look at the results
};

void GameTable::Welcome(GuestLine& line) {
    line.OnRequest.Add(this, &GameTable::Answer);
    line.OnEnd.Add(this, &GameTable::LoseLine);
    line.Send(TableMessages::RoomIsOk(IsPaused()));
}

void GameTable::LoseLine(GuestLine& line) {
    const int seat = SeatOf(line.accountId);
    // If a newer line has taken the seat, the end of the old one must not mark him as gone.
    if (lines[seat] != &line) return;
    match.players[seat].isDisconnected = true;
    leftAt[seat] = Clock::RealTime();
}

void GameTable::Answer(GuestLine& line, const Json& request) {
    const std::string name = request["msg"].Text();
    try {
        Run(line, request, name);
    } catch (const Refusal& refusal) {
        line.Refuse(request, refusal);
    }
}

void GameTable::Run(GuestLine& line, const Json& request, std::string_view name) {
    static constexpr Operation operations[] = {
        {"play", &GameTable::Play},
        {"pi", &GameTable::KeepAlive, true},
        {"readyToStart", &GameTable::BeReady},
        {"putBone", &GameTable::PutBone},
        {"boneyardPick", &GameTable::PickFromBoneyard},
        {"pass", &GameTable::PassTurn},
        {"sendMessage", &GameTable::Chat},
        {"continueMatch", &GameTable::Continue},
        {"addPoints", &GameTable::AddPoints},
        {"proposeRematch", &GameTable::ProposeRematch, true},
        {"gameLeave", &GameTable::LeaveGame},
    };
    const auto operation = std::ranges::find(operations, name, &Operation::name);
    if (operation == std::end(operations)) throw Refusal("there is no such request");
    const int seat = SeatOf(line.accountId);
    // He says so over both of his lines, and the other one was faster.
    if (name == "gameLeave" && (!IsPlayer(seat) || IsClosed())) return line.Reply(request, Accepted());
    // Who has been on his way meanwhile has to hear that he has no seat any more.
    const int code = name == "play" ? NetworkCodes::Error::roomOrTableNotFound : Refusal::generalCode;
    if (!IsPlayer(seat)) throw Refusal("he does not play here", code);
    // After closing, "pi" and "proposeRematch" still get through, so that a late wish for a
    // rematch hears its rejection.
    if (IsClosed() && !operation->isForClosed) throw Refusal("the table is closed", code);
    // A pass is still held to the line of the seat, by the comparison with lines below.
    if (name != "pass") { // which comes without a token
        const PlayerAccount* account = accounts.FindByToken(request["token"].Text());
        if (!account || account->id != line.accountId) throw Refusal("the token is not his");
    }
    // This comes after the token, for it puts the line that had the seat until now out of use:
    // unless that one sends "play" again, its next request fails the check below.
    if (name == "play") TakeLine(seat, line);
    if (lines[seat] != &line) throw Refusal("he plays over another line");
    (this->*operation->run)(seat, request);
}

void GameTable::TakeLine(int seat, GuestLine& line) {
    // A repeated "play" over the same line must not raise OnProven again.
    if (lines[seat] == &line) return;
    lines[seat] = &line;
    line.Prove();
}

void GameTable::Accept(int seat, const Json& request) {
    lines[seat]->Reply(request, Accepted());
}

void GameTable::Play(int seat, const Json& request) {
    match.players[seat].isDisconnected = false;
    Accept(seat, request);
    TableSeat& player = state.seats[seat];
    if (state.phase == TablePhase::Gathering) {
        // He is only counted as present, and nothing of the table is shown to him yet.
        player.hasAnswered = true;
    } else if (state.phase == TablePhase::Over) {
        Send(seat, TableMessages::MatchEnd(match));
    } else if (!state.hasBegun && !player.hasAnswered) {
        // He has not said yet that he is ready, so he sees his hand. Once he has, or when the
        // match has begun, coming back brings him the table instead.
        ShowHand(seat);
    } else {
        SendTable(seat);
    }
}

void GameTable::KeepAlive(int seat, const Json& request) {
    lines[seat]->Reply(request, Json::Object().Add("event", "pong"));
}

void GameTable::BeReady(int seat, const Json&) {
    // No reply goes out. Outside of Opening it changes nothing, for hasAnswered would then count
    // as the answer to another question.
    if (state.phase == TablePhase::Opening) state.seats[seat].hasAnswered = true;
}

void GameTable::CheckTurn(int seat) const {
    if (state.phase != TablePhase::Turn || match.currentPlayerIndex != seat)
        throw Refusal("it is not his turn");
}

// What the game says of points and of the end of the round is not looked at.
void GameTable::PutBone(int seat, const Json& request) {
    // Faults are caught here and not in Answer: his game gets an accepted reply with ignoredMove
    // instead of a code, and then the table, from which it can put its own picture right.
    try {
        CheckTurn(seat);
        TurnDescription move;
        if (!request.ToStrictly(move)) throw Refusal("it is no move");
        // It is normalized before the check, so that the form which is checked is also the one
        // which is laid.
        move.tableBone.Normalize();
        const std::string_view fault = match.FindMoveFault(move.tableBone);
        if (!fault.empty()) throw Refusal(std::string(fault));
        state.seats[seat].missedTurns = 0;
        Lay(move.tableBone);
        Accept(seat, request);
    } catch (const Refusal& refusal) {
        lines[seat]->Note("{}: a move of seat {} is ignored: {}", Path(), seat, refusal.what());
        lines[seat]->Reply(request, Accepted().Add("message", ignoredMove));
        SendTable(seat);
    }
}

void GameTable::PickFromBoneyard(int seat, const Json& request) {
    CheckTurn(seat);
    Bone bone;
    if (!request["bone"].ToStrictly(bone)) throw Refusal("it is no tile");
    // The game names the tile that it draws, so it has to be one that still lies there.
    if (std::ranges::find(match.boneyard, bone) == match.boneyard.end()) {
        throw Refusal("the tile is not in the boneyard");
    }
    if (match.CanPlay()) throw Refusal("a tile of the hand fits");
    // Other than for a tile laid or a pass, missedTurns is not set back to 0 here.
    Draw(bone);
    Accept(seat, request);
}

void GameTable::PassTurn(int seat, const Json& request) {
    CheckTurn(seat);
    if (match.CanPlay()) throw Refusal("a tile of the hand fits");
    // A pass needs both: no tile of the hand fits, and none is left to draw.
    if (!match.IsBoneyardEmpty()) throw Refusal("there are tiles to draw");
    state.seats[seat].missedTurns = 0;
    Pass();
    Accept(seat, request);
}

void GameTable::Chat(int seat, const Json& request) {
    const std::string message = RequestBody(request).Text("message");
    if (!Shop::CanSay(*accounts.Find(match.players[seat].Id), message)) {
        throw Refusal("he does not own the phrase");
    }
    Accept(seat, request);
    // The phrase goes to the others only; he himself has the reply.
    SendToOthers(seat, Json::Object()
                           .Add("event", "incomingMessage")
                           .Add("userId", match.players[seat].Id)
                           .Add("message", message));
}

// Between two rounds he has seen how the last one ended. Else his game comes back to the table, and waits for
// it.
void GameTable::Continue(int seat, const Json& request) {
    Accept(seat, request);
    const bool isOpening = state.phase == TablePhase::Opening;
    // In another phase he gets the reply and no more: when the match is over, for example,
    // hasAnswered would stand for his wish for a rematch.
    if (isOpening || IsBetweenRounds()) state.seats[seat].hasAnswered = true;
    if (isOpening) SendTable(seat);
}

void GameTable::AddPoints(int seat, const Json& request) {
    const std::int64_t points = RequestBody(request).Whole("pointsAmount", 0, mostBonusPoints);
    if (PlayerCount() > 1) throw Refusal("only who plays with bots has a bonus");
    if (!IsBetweenRounds()) throw Refusal("there is no bonus now");
    if (state.seats[seat].hasHadBonus) throw Refusal("he has had the bonus of this round");
    // The mark and the points both change before the one Save, so that neither is kept without the
    // other.
    state.seats[seat].hasHadBonus = true;
    match.players[seat].Score(static_cast<int>(points));
    Save();
    Accept(seat, request);
}

void GameTable::ProposeRematch(int seat, const Json& request) {
    if (!IsOver() && !IsClosed()) throw Refusal("the match is not over");
    Accept(seat, request);
    // With a seat free there is nobody to play the rematch with, so it is rejected in the name of
    // the player on the next seat.
    if (IsClosed() || HasFreeSeat())
        return Send(seat, TableMessages::RematchRejected(match.players[NextSeat(seat)]));
    // Here the rejection names himself. With a wager of 100, 99 chips are too few and 100 are
    // enough.
    if (accounts.Find(match.players[seat].Id)->chips < room.wager) {
        return Send(seat, TableMessages::RematchRejected(match.players[seat]));
    }
    state.seats[seat].hasAnswered = true;
    Save();
    // A copy, so that Clear leaves the player in the match as he is.
    SimplePlayerInfo player = match.players[seat];
    player.Clear();
    SendToOthers(seat, Json::Object().Add("event", "playerEntered").Add("player", Json::From(player)));
}

void GameTable::LeaveGame(int seat, const Json& request) {
    const bool isForGood = RequestBody(request).WholeOr("leftForever", 0, 1, 1) == 1;
    Accept(seat, request);
    // The reply is given before, because Accept needs the line of the seat, and Leave hands the
    // seat to a bot.
    if (isForGood) Leave(match.players[seat].Id);
}

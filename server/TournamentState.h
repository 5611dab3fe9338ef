#pragma once
#include "engine/text/Json.h"
#include "game/table/SimplePlayerInfo.h"
#include "server/GameRooms.h"

#include <array>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// One of those who play a tournament.
struct TournamentPlayer {
    SimplePlayerInfo info; // without an id if the seat is free
    bool isIn = false;     // somebody real, who has neither lost nor left
    bool hasCome = false;  // his game has found the way; a bot is not seen before

    bool IsFree() const { return info.Id.empty(); }
    bool IsSeen() const { return !IsFree() && (hasCome || !info.isRobot); }

    void Fields(FieldList& f);
};

// Two of them, of whom one goes on.
struct TournamentCouple {
    static constexpr int nobody = -1;

    int top = nobody; // by their numbers in the tournament
    int bottom = nobody;
    int winner = nobody;

    std::array<int, 2> Players() const { return {top, bottom}; }
    bool IsComplete() const { return top != nobody && bottom != nobody; }
    bool IsDecided() const { return winner != nobody; }

    void Fields(FieldList& f);
};

// Who plays whom in a tournament: all of it that the server has to know again after a restart, but for its
// matches.
struct TournamentState {
    static constexpr int firstTables = 4;
    static constexpr int finalPlace = 6;

    std::string roomId;
    std::string templateId;
    bool hasBegun = false; // and the wagers are paid
    std::vector<TournamentPlayer> players;
    std::vector<TournamentCouple> couples; // by their places in the bracket

    // With free seats.
    static TournamentState Of(const GameRoom& room, const std::string& roomId);

    // "nobody" if he is none of the players.
    int Find(std::string_view id) const;
    int FreeSeat() const;
    bool HasPlayers() const; // who are still in
    int NextToCome() const;  // of the bots
    int Champion() const { return couples[finalPlace].winner; }
    bool IsToPlayFirst(int player) const { return !couples[player / 2].IsDecided(); } // of his matches

    // At a table with this place.
    bool IsAwaited(int place) const;         // a player who is still in
    bool HasPlayerFinished(int place) const; // or at another one of its round

    // Gives the place at which the winner meets the next one.
    int Advance(int place, int winner);

    // As games show them.
    Json Tables() const;

    void Fields(FieldList& f);

private:
    std::span<const TournamentCouple> RoundOf(int place) const;
};

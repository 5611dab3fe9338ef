#pragma once
#include "game/shelf/bots/graph/FieldData.h"

#include <array>
#include <cstdint>
#include <span>
#include <vector>

// Tiles of the set, a bit for each.
using Tiles = std::uint32_t;
using Hands = std::array<Tiles, FieldData::mostSeats>;

Tiles TilesOf(std::span<const Bone> bones);

// A move that the bot can make, and how all the ways on from there end, added up.
struct MoveCount {
    Bone bone;               // its higher half first
    FieldDomino end;         // what it is laid on; on an empty line its own higher half
    int HandsDifference = 0; // the pips left when somebody has laid his last tile
    int TotalMoves = 0;      // the ways
    int TotalDifference = 0; // the bot's lead over each of the others
    int WinCounter = 0;      // ways in which it wins the match, less those in which another does

    float Average() const {
        return static_cast<float>(HandsDifference + TotalDifference) / static_cast<float>(TotalMoves);
    }
    // 1 if the bot wins in any case, -1 if it loses in any case.
    int WinRatio() const { return WinCounter / TotalMoves; }
};

// Plays out what all seats could do in the next turns. It sees all hands, and nobody draws.
class Bot {
public:
    Bot(int players, int winScore) : players(players), winScore(winScore) {}

    // Every move of this seat, in the order of the ends. Without an open end it opens the round.
    std::vector<MoveCount> StartDeepSearch(const FieldData& field, const Hands& hands, int botIndex);

private:
    bool SearchTo(int lastTurn, const FieldData& field, const Hands& hands, std::vector<MoveCount>& moves);
    void ExploreGraphInDepth(const FieldData& field, const Hands& hands, int playerTurn, MoveCount& move);
    void Lay(const Bone& bone, std::size_t end, const FieldData& field, const Hands& hands, int playerTurn,
             MoveCount& move);
    void FinishPath(const FieldData& field, const Hands& hands, MoveCount& move) const;
    int CountHands(const Hands& hands) const;
    bool IsFinished(const FieldData& field, const Hands& hands, int playerTurn) const;
    bool IsWon(const FieldData& field) const;

    int players;
    int winScore;
    int botIndex = 0;
    int deepIndex = 0;
    int positionsLeft = 0;
};

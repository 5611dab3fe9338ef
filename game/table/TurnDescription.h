#pragma once
#include "game/table/TableBoneDescription.h"

#include <cstddef>
#include <string>
#include <string_view>
#include <vector>

// One move: a tile laid, one taken from the boneyard, or a pass.
struct TurnDescription {
    enum class Move : int { Pass, BoneYard, Turn };

    int index = 0; // the mover's seat
    TableBoneDescription tableBone;
    std::string token; // the mover's sign-in, on moves that go to the server
    int pointsAmount = 0;
    bool isLastTurn = false;     // of the round or of the match
    int timer = 0;               // seconds that the server waits while the players watch
    std::vector<int> gainPoints; // what each seat gains at the end of the round
    bool isBlock = false;
    bool isDomino = false; // the mover laid his last tile
    Move move = Move::Pass;

    TurnDescription() = default;
    explicit TurnDescription(int timer) : timer(timer) {}
    TurnDescription(Move move, const TableBoneDescription& bone);
    TurnDescription(int index, const TableBoneDescription& tableBone, int pointsAmount, bool isLastTurn,
                    bool isBlock, bool isDomino, int timer, std::vector<int> gainPoints = {0, 0});

    // Why this cannot be a tile laid at a table of so many seats: for one that a server tells of. Empty if it
    // can.
    std::string_view FindFault(std::size_t seats) const;

    std::string ToString() const;

    void Fields(FieldList& f);
};

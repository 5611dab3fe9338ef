#pragma once
#include "game/data/DominoMatchType.h"
#include "game/data/GameplayConstants.h"
#include "game/table/MatchDescriptionServer.h"
#include "game/table/MatchStartConfig.h"
#include "game/table/SimplePlayerInfo.h"
#include "game/table/TableTrain.h"
#include "game/table/TurnDescription.h"

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// What kind of match it is, and how the player came to it. All read it here; MatchStartConfig writes it. Only
// the seat is taken and lost as the server tells.
class MatchWay {
    friend MatchStartConfig;

    struct Flags {
        bool isTutorial = false;
        bool isRematch = false;
        bool isRevenge = false;
        bool isChallenge = false;
        bool isNetworkGame = false;
        bool hasSeat = false;
        std::optional<MatchStartConfig> config;
    };
    Flags flags;

public:
    MatchWay() = default;
    MatchWay(const MatchWay& other) : flags(other.flags) {}
    MatchWay& operator=(const MatchWay& other) {
        flags = other.flags;
        return *this;
    }

    const bool& isTutorial = flags.isTutorial;
    const bool& isRematch = flags.isRematch;                  // with the same players
    const bool& IsRevenge() const { return flags.isRevenge; } // it begins at the table of the last one
    const bool& IsChallenge = flags.isChallenge;
    const bool& IsNetworkGame = flags.isNetworkGame;
    // The server keeps a place for him: at a table since he has heard who plays with him, or in a tournament.
    // Neither a broken line nor a new start of the game ends that, only he himself, the server, or the end of
    // the match or the tournament.
    bool HasSeat() const { return flags.hasSeat; }
    void TakeSeat() { flags.hasSeat = true; }
    void LoseSeat() { flags.hasSeat = false; }
    // Still known in the menu, which leads back to where the match was chosen.
    const std::optional<MatchStartConfig>& MatchConfig = flags.config;
};

// The match in progress: who plays, whose turn it is, where the tiles are, and how a move scores. In a match
// on a server, each move of another player brings a new description of it.
class MatchData : public MatchDescriptionServer, public MatchWay {
public:
    std::string FastWinner; // of a match that was over before the table was there
    std::string BotDifficulty = "none";
    float WinRate = 0;
    float TargetWinRate = 0;
    std::optional<TurnDescription> currentMove;
    int myPlayerIndex = 0;

    // The game that the room plays, asked anew at each question about the line.
    void SetRules(const DominoMatchType* newRules);

    // --- Seats

    SimplePlayerInfo& CurrentPlayerInfo() { return players.at(static_cast<std::size_t>(currentPlayerIndex)); }
    SimplePlayerInfo& MyPlayerInfo() { return players.at(static_cast<std::size_t>(myPlayerIndex)); }
    bool IsMyTurn() const { return IsMyPlayer(currentPlayerIndex); }
    bool IsMyPlayer(int index) const { return index == myPlayerIndex; }
    std::size_t RealPlayerCount() const;
    const std::string& BotType() const;
    void SetMyPlayerIndex(std::string_view myUserId);
    void SetNextPlayerIndex();
    bool IsTurnSet() const { return !nowTurnBy.empty(); }

    // --- The turn. It is over once its player has laid a tile or passed. Everybody watches that for some
    // seconds, in which the seat is still his, until the next turn begins.

    void BeginTurn(int seat);
    void EndTurn() { isTurnOver = true; }
    bool IsToMove(int seat) const { return !isTurnOver && seat == currentPlayerIndex; }

    // Whether this player can lay the tile now: anywhere, or just there.
    bool MayLay(int seat, const Bone& bone) const;
    bool MayLayAt(int seat, const TableBoneDescription& place) const;
    // He needs a tile that fits, and there are some to draw.
    bool HasToDraw(int seat) const;

    // --- The rules for whoever is to move

    // The double that he has to open with. No tile if he may choose.
    Bone OpeningDouble() const;
    bool CanPlay() const; // without drawing
    // Why he cannot lay the tile anywhere, or not there. Empty if he can.
    std::string_view FindTileFault(const Bone& bone) const;
    std::string_view FindMoveFault(const TableBoneDescription& move) const;

    // --- Tiles

    bool IsBoneyardEmpty() const { return boneyard.empty(); }
    void RemoveFromBoneyard(const Bone& bone);
    bool IsFirstMove() const { return table.GetAcceptableValues().empty(); }
    // Another one, or the first of a match. The hands are empty then.
    void BeginRound(bool isFirst);
    // Fills the empty hands, and leaves the rest of the tiles as the boneyard.
    void GenerateRandomBonesForPlayers(const GameplayConstants& constants);

    void Reset();
    void SetValues(const MatchDescriptionServer& newDescription);
    // Whether the server tells of a later round than this one. Of the same one, the player may have laid a
    // tile that has never arrived.
    bool IsOtherRound(const MatchDescriptionServer& told) const;

    // --- Moves. One is first built, which lays its tile, and then processed, which takes the tile out of the
    // hand and counts the points. It is not checked.

    TurnDescription AddTurn(const TableBoneDescription& tableBoneDescription, int winPoints,
                            const GameplayConstants& gameplayConstants);
    // For Draw and Block, where only the end of a round scores.
    TurnDescription AddTurnDraw(const TableBoneDescription& tableBoneDescription, int winPoints,
                                const GameplayConstants& gameplayConstants);
    void ProcessTurn(const TurnDescription& turnDescription);
    // One that the server has processed.
    void UpdateGameState(const TurnDescription& turnDescription);

    // What each seat gains at the end of a round, while the last tile is still in its hand. In a blocked
    // round of two the boneyard goes to the other player.
    std::vector<int> AnalyzeMatchResults(bool isBlock, const Bone& lastBone);
    std::vector<int> AnalyzeMatchResultsDraw(bool isBlock, const Bone& lastBone);
    static int RoundedToFive(int input);

    std::string ToString() const;

private:
    using Rounding = int (*)(int points);

    const SimplePlayerInfo& PlayerToMove() const {
        return players.at(static_cast<std::size_t>(currentPlayerIndex));
    }
    TurnDescription Lay(const TableBoneDescription& bone, const GameplayConstants& constants);
    bool IsBlocked(const Bone& laid) const;
    void EndRound(TurnDescription& move, int winPoints, const GameplayConstants& constants);
    std::vector<int> Gains(bool isBlock, const Bone& lastBone, Rounding round);
    void GiveBoneyardToOther(int mover);

    bool isTurnOver = true;
    const DominoMatchType* rules = nullptr;
};

#pragma once
#include "game/data/DominoMatchType.h"
#include "game/data/rooms/Difficulty.h"
#include "game/data/rooms/RoomData.h"
#include "game/data/rooms/RoomFromServerData.h"

#include <cstdint>
#include <string_view>

class ChallengeData;
class IDataService;
class MatchData;
class OfflineRoomData;
struct GameplayConstants;

// Which match is played. Each way to a table makes one of these and begins it. From then on the records of
// the match and of its room tell of it, and nobody else writes there what is said here. Only the seat is
// taken and lost later, as the server tells.
struct MatchStartConfig {
    enum class MatchType : std::uint8_t {
        TutorialAllFive, // the first match, against a robot that plays badly
        LocalAllFive,    // against robots, whichever the game
        ServerAllFive,   // against people
        LocalDrawBlock   // against bots whom the server chooses, for chips
    };

    MatchType matchType = MatchType::TutorialAllFive;
    DominoMatchType game = DominoMatchType::AllFive;
    RoomFromServerData room{};
    ::Difficulty difficulty = ::Difficulty::Guru; // of robots and bots
    bool isChallenge = false;                     // the friend has still to come
    bool isRevenge = false;                       // it begins at the table of the last one
    bool isRematch = false;                       // and with the same players
    bool isFast = false;                          // the player has pressed "Play", or the match runs already
    bool isFree = false;  // the server does not know of it: nothing is staked, and nothing is won
    bool hasSeat = false; // that the server keeps: he comes to it, or back

    // --- The ways to a table

    static MatchStartConfig Room(const RoomFromServerData& room, DominoMatchType game);
    // One that the player has not looked for among the others.
    static MatchStartConfig RecommendedRoom(const RoomFromServerData& room);
    static MatchStartConfig Robot(std::string_view sceneName, DominoMatchType game);
    static MatchStartConfig Challenge(const ChallengeData& challenge);
    static MatchStartConfig Tournament(const RoomFromServerData& room);
    static MatchStartConfig FirstMatch(const GameplayConstants& constants);
    static MatchStartConfig LessonAgain(const GameplayConstants& constants);
    // Back to one that the player's game was killed in.
    static MatchStartConfig Return(const RoomData::Sample& sample);
    // Without a menu, for whoever works on the table.
    static MatchStartConfig Alone(DominoMatchType game, int players);

    // What is or was played last. An ordinary match on the server if there was none.
    static MatchStartConfig Last(IDataService& dataService);
    MatchStartConfig PlayAgain() const; // with whoever is there
    MatchStartConfig Rematch() const;   // with the same players
    MatchStartConfig AtTable() const;   // all are there
    MatchStartConfig For(int wager, int winPoints) const;
    MatchStartConfig ForFree() const;

    bool IsOnServer() const { return matchType == MatchType::ServerAllFive; }
    // What a match of this game is played to there.
    static int PointsIn(const RoomFromServerData& room, DominoMatchType game);

    // --- The present match

    void Begin(IDataService& dataService) const;
    // It is over, or the player has left it. Only what was played last is still known.
    static void End(IDataService& dataService);
    // A friend's challenge comes to nothing. Any other match goes on.
    static void EndChallenge(IDataService& dataService);

private:
    void Write(MatchData& match) const;
    void Write(OfflineRoomData& data) const;
    void Write(RoomData& data, const RoomFromServerData& terms) const;
};

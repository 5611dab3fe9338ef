#pragma once
#include "game/data/DominoMatchType.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/data/rooms/Difficulty.h"
#include "game/data/rooms/RoomData.h"
#include "game/table/SimplePlayerInfo.h"

#include <string>
#include <vector>

// The room of a match without the server, or against bots. Its game is the chosen one for all matches.
class OfflineRoomData : public RoomData {
    friend MatchStartConfig;

    struct OfflineTerms {
        ::Difficulty Difficulty = ::Difficulty::Easy;
        int Bet = 0;
        int WinScore = 0;
        std::string templateId;
        int prize = 0;
        bool IsRobot = false;
        DominoMatchType dominoType = DominoMatchType::AllFive;
    };
    OfflineTerms offlineTerms;

public:
    explicit OfflineRoomData(IDataService& dataService);

    // --- As above

    const ::Difficulty& Difficulty = offlineTerms.Difficulty;
    const int& Bet = offlineTerms.Bet;
    const int& WinScore = offlineTerms.WinScore;
    const std::string& templateId = offlineTerms.templateId;
    const int& prize = offlineTerms.prize;
    const bool& IsRobot = offlineTerms.IsRobot;
    const DominoMatchType& DominoType() const { return offlineTerms.dominoType; }

    // --- Who sits there

    std::string offlineRoomId; // from the server, for the report of the result
    std::vector<SimplePlayerInfo> offlinePlayers;
    std::vector<ProfileInfoServer> offlineUserBlocks; // their profiles, by seat
    bool IsLeaving = false;

    void LoadMainSettings();
    void SaveMainSettings() const;

private:
    void SetDominoType(DominoMatchType type);
};

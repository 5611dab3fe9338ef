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
public:
    explicit OfflineRoomData(IDataService& dataService);

    ::Difficulty Difficulty = ::Difficulty::Easy;
    int Bet = 0;
    int WinScore = 0;
    std::string offlineRoomId; // from the server, for the report of the result
    std::vector<SimplePlayerInfo> offlinePlayers;
    std::vector<ProfileInfoServer> offlineUserBlocks; // their profiles, by seat
    std::string templateId;
    int prize = 0;
    bool IsRobot = false;
    bool IsLeaving = false;

    const DominoMatchType& DominoType() const { return dominoType; }
    void SetDominoType(DominoMatchType type);

    void LoadMainSettings();
    void SaveMainSettings() const;

private:
    DominoMatchType dominoType = DominoMatchType::AllFive;
};

#pragma once
#include "engine/scene/Fields.h"
#include "game/data/IData.h"
#include "game/data/rooms/SceneType.h"

#include <string>
#include <string_view>

class IDataService;

// The room of the match that is being started or played. A part of it is kept on this device, so that a
// player whose game was killed finds back to his table.
class RoomData : public IData {
public:
    // What has to be known of a room to return to it.
    struct Sample {
        int playersMax = 0;
        int playersMin = 0;
        int wager = 0;
        int winPoints = 0;
        float prizeMultiplier = 0;
        std::string sceneName;
        bool isTournament = false;

        void Fields(FieldList& f);
    };

    explicit RoomData(IDataService& dataService) : dataService(dataService) {}

    int winPoints = 0;
    float prizeMultiplier = 0;
    int wager = 0;
    std::string token;
    bool isFast = false;
    bool isTournament = false;
    std::string sceneName;
    std::string tournamentName;
    std::string challengeFriendId;
    std::string challengeFriendKey;
    ::SceneType SceneType = ::SceneType::ZozudoRuvizi;

    // The seats. Both are the same number.
    int PlayersMax() const { return playersMax; }
    void SetPlayersMax(int count);
    int PlayersMin() const { return playersMin; }
    void SetPlayersMin(int count);

    // All but the server's room and the table there.
    void SetValues(const RoomData& newData);

    // --- The server's room, and the table in it

    const std::string& GetCurrentRoomId() const { return currentRoomId; }
    void SetCurrentRoomId(std::string_view id);
    void ResetCurrentRoomId();
    static std::string GetLastRoomId(); // also of an earlier start of the game
    int GetCurrentTableIndex() const { return tableIndex; }
    void SetCurrentTableIndex(int index) { tableIndex = index; }
    void ResetCurrentTableIndex() { tableIndex = 0; }

    // --- Kept on this device

    // Also makes the last room the given one's current room.
    static void SaveRoomSampleData(RoomData& roomData);
    static bool TryLoadRoomSampleData(Sample& sample);
    // The chosen one of the server's rooms, whose prize multiplier is taken over.
    void SaveRoomData();
    static void RemoveGameData();
    static void RemoveRoomData();

    void Reset() override;
    std::string ToString() const;

protected:
    IDataService& dataService;

private:
    int playersMax = 0;
    int playersMin = 0;
    std::string currentRoomId;
    int tableIndex = 0;
};

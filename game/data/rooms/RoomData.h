#pragma once
#include "engine/scene/Fields.h"
#include "game/data/IData.h"
#include "game/data/rooms/SceneType.h"

#include <string>
#include <string_view>

class IDataService;
struct MatchStartConfig;

// The room of the match that is being started or played. A part of it is kept on this device, so that a
// player whose game was killed finds back to his table.
class RoomData : public IData {
    friend MatchStartConfig;

    struct Terms {
        int playersMax = 0;
        int playersMin = 0;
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
    };
    Terms terms;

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
    RoomData(const RoomData&) = delete;

    // --- Which room it is. All read it here; MatchStartConfig writes it.

    const int& winPoints = terms.winPoints;
    const float& prizeMultiplier = terms.prizeMultiplier;
    const int& wager = terms.wager;
    const std::string& token = terms.token;
    const bool& isFast = terms.isFast;
    const bool& isTournament = terms.isTournament;
    const std::string& sceneName = terms.sceneName;
    const std::string& tournamentName = terms.tournamentName;
    const std::string& challengeFriendId = terms.challengeFriendId;
    const std::string& challengeFriendKey = terms.challengeFriendKey;
    const ::SceneType& SceneType = terms.SceneType;

    // The seats. Both are the same number.
    const int& PlayersMax() const { return terms.playersMax; }
    const int& PlayersMin() const { return terms.playersMin; }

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

    std::string ToString() const;

protected:
    IDataService& dataService;

    // Its players and its theme stay: the menu leads back there.
    void Reset() override;

private:
    void SetPlayersMax(int count);
    void SetPlayersMin(int count);
    // All but the server's room and the table there.
    void SetValues(const RoomData& newData);

    std::string currentRoomId;
    int tableIndex = 0;
};

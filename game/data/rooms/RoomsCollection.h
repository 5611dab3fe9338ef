#pragma once
#include "engine/scene/Event.h"
#include "game/data/IData.h"
#include "game/data/rooms/ChooseRoomData.h"
#include "game/data/rooms/RoomFromServerData.h"

#include <string_view>
#include <vector>

class Json;
class RoomData;
class SettingsData;

// The rooms that the server offers, and the one that the player has chosen. Each new list also tells whether
// he has won a ring since the last one.
class RoomsCollection : public IData {
public:
    RoomsCollection(RoomData& roomData, SettingsData& settings) : roomData(roomData), settings(settings) {}

    Event<> OnUpdate;
    Event<> OnRingWon;

    std::vector<RoomFromServerData> RoomFromServerDataTwoPlayers;
    std::vector<RoomFromServerData> RoomFromServerDataFourPlayers;
    std::vector<RoomFromServerData> AllRooms;
    // For the next match. Still needed at the table, for another match there.
    ChooseRoomData chooseRoomData;

    // Those for as many players as the menu shows.
    const std::vector<RoomFromServerData>& CurrentRoomFromServerData() const;
    int PlayerCount() const { return playerCount; }
    void SetPlayerCount(int count);

    void SetValues(std::string_view roomsJson);
    void Reset() override;

private:
    void CheckRings(const std::vector<RoomFromServerData>& newRooms);

    RoomData& roomData;
    SettingsData& settings;
    int playerCount = 2;
};

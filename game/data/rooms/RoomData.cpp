/*
 * Holds the terms of the current match and keeps parts of them in Preferences, each under its own
 * key: the last room id, a sample of the terms, the chosen server room and the current room id.
 * The public references of the class are bound to the members of terms, so readers see a change as
 * soon as terms is assigned. SaveRoomData also works the other way and takes the server's prize
 * multiplier into terms.
 */
#include "game/data/rooms/RoomData.h"

#include "engine/scene/EnumNames.h"
#include "engine/store/Preferences.h"
#include "engine/text/Log.h"
#include "game/basics/LogProvider.h"
#include "game/basics/PlayerPrefsUtility.h"
#include "game/data/IDataService.h"
#include "game/data/rooms/RoomsCollection.h"

#include <algorithm>

namespace {

constexpr std::string_view lastRoomKey = "LastRoomId";
constexpr std::string_view sampleKey = "roomSample";
constexpr std::string_view roomKey = "roomKey";
constexpr std::string_view idKey = "idKey";
constexpr std::string_view gameKey = "gameKey";

// Looked up at the first call and reused from then on.
const EngineLog& Logger() {
    static const EngineLog& logger = LogProvider::GetLogger("RoomData");
    return logger;
}

}

void RoomData::SetPlayersMax(int count) {
    Logger().Debug("player max = {}", count);
    terms.playersMax = count;
}
void RoomData::SetPlayersMin(int count) {
    Logger().Debug("player min = {}", count);
    terms.playersMin = count;
}

void RoomData::SetValues(const RoomData& newData) {
    Log::Info("Set values room data");
    // Assigning the whole struct is enough: the references stay bound to this object's own members
    // and show the new values at once.
    terms = newData.terms;
}

void RoomData::SetCurrentRoomId(std::string_view id) {
    Log::Info("SetCurrentRoomId {}", id);
    currentRoomId = id;
    Preferences::SetText(lastRoomKey, id);
}

// Clears the id in memory but not the one under lastRoomKey, so GetLastRoomId can still give the
// room back.
void RoomData::ResetCurrentRoomId() {
    Log::Info("ResetCurrentRoomId");
    currentRoomId.clear();
}

std::string RoomData::GetLastRoomId() {
    std::string id = Preferences::Text(lastRoomKey);
    Log::Info("GetLastRoomId {}", id);
    return id;
}

void RoomData::SaveRoomSampleData(RoomData& roomData) {
    const Sample sample = {roomData.PlayersMax(), roomData.PlayersMin(),    roomData.wager,
                           roomData.winPoints,    roomData.prizeMultiplier, roomData.sceneName,
                           roomData.isTournament};
    // Brings back an id that ResetCurrentRoomId has cleared, and writes the same text under
    // lastRoomKey again.
    roomData.SetCurrentRoomId(GetLastRoomId());
    PlayerPrefsUtility::SetObjectToJsonString(sampleKey, sample);
    Log::Info("Saved room sample data : {}", Preferences::Text(sampleKey));
}

bool RoomData::TryLoadRoomSampleData(Sample& sample) {
    if (!PlayerPrefsUtility::GetObjectFromJsonString(sampleKey, sample)) return false;
    Log::Info("Loaded room sample data : {}", Preferences::Text(sampleKey));
    return true;
}

// Searches just the list for the current player count. A four-player template is not found while
// the player count is 2.
void RoomData::SaveRoomData() {
    const RoomsCollection& collection = dataService.RoomsCollection();
    const std::vector<RoomFromServerData>& rooms = collection.CurrentRoomFromServerData();
    const auto chosen =
        std::ranges::find(rooms, collection.chooseRoomData.TemplateId(), &RoomFromServerData::_id);
    // With no match the empty text replaces the room kept before, so an old room does not outlast
    // the choice. The room id is written either way, and the multiplier then stays as it was.
    const std::string json = chosen == rooms.end() ? "" : Json::Write(*chosen);
    Preferences::SetText(roomKey, json);
    Preferences::SetText(idKey, currentRoomId);
    if (chosen != rooms.end()) terms.prizeMultiplier = chosen->prizeMultiplier;
    Log::Info("Saved room data : {} roomId : {}", json, currentRoomId);
}

// Leaves roomKey and lastRoomKey alone; the kept room has its own RemoveRoomData.
void RoomData::RemoveGameData() {
    Preferences::Remove(gameKey);
    Preferences::Remove(idKey);
    Log::Info("Removed game data");
}

void RoomData::RemoveRoomData() {
    Preferences::Remove(roomKey);
}

void RoomData::Reset() {
    Log::Info("Reset room data");
    // Members not named here return to their initial values, such as a wager of 0 and empty texts.
    // The named ones are read from the old terms before the assignment overwrites them. The
    // multiplier becomes 1, not its initial 0.
    terms = {.playersMax = terms.playersMax,
             .playersMin = terms.playersMin,
             .prizeMultiplier = 1,
             .SceneType = terms.SceneType};
}

std::string RoomData::ToString() const {
    // Within the class SceneType means the member, so the enum has to be written as ::SceneType.
    return fmt::format("scene name = {}\n"
                       "player min/max = {}/{}\n"
                       "scene type = {}\n"
                       "wager = {}\n"
                       "prizeMultiplier = {}",
                       sceneName, PlayersMin(), PlayersMax(), EnumNames<::SceneType>::Of(SceneType), wager,
                       prizeMultiplier);
}

void RoomData::Sample::Fields(FieldList& f) {
    f("playersMax", playersMax);
    f("playersMin", playersMin);
    f("wager", wager);
    f("winPoints", winPoints);
    f("prizeMultiplier", prizeMultiplier);
    f("sceneName", sceneName);
    f("isTournament", isTournament);
}

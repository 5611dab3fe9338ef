/*
 * Carries the win score and the difficulty of offline matches from one start to the next: the
 * constructor loads them, and SaveMainSettings has to be called to keep a change.
 */
#include "game/data/rooms/OfflineRoomData.h"

#include "engine/scene/EnumNames.h"
#include "engine/store/Preferences.h"
#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"

namespace {

constexpr std::string_view winScoreKey = "WinScore";
constexpr std::string_view difficultyKey = "difficulty";

}

// The base is built first, which matters because LoadMainSettings reads the settings through its
// dataService.
OfflineRoomData::OfflineRoomData(IDataService& dataService) : RoomData(dataService) {
    LoadMainSettings();
}

void OfflineRoomData::SetDominoType(DominoMatchType type) {
    Log::Info("DOMINO TYPE = {}", EnumNames<DominoMatchType>::Of(type));
    offlineTerms.dominoType = type;
}

void OfflineRoomData::LoadMainSettings() {
    const GameplayConstants& constants = dataService.Settings().GameplayConstants;
    const auto usual = static_cast<int>(constants.Difficulty);
    offlineTerms.WinScore = static_cast<int>(Preferences::Whole(winScoreKey, constants.WinScore));
    offlineTerms.Difficulty = static_cast<::Difficulty>(Preferences::Whole(difficultyKey, usual));
}

void OfflineRoomData::SaveMainSettings() const {
    Preferences::SetWhole(winScoreKey, WinScore);
    // Kept as the number of the enumerator, Easy as 0 up to FirstMove as 5, so reordering the enum
    // would change what stored numbers mean.
    Preferences::SetWhole(difficultyKey, static_cast<int>(Difficulty));
}

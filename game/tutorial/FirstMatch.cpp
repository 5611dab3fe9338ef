/*
 * Starts the teaching match with the gameplay constants from the settings, unless the tutorial is
 * marked as passed; then it starts nothing and returns false.
 */
#include "game/tutorial/FirstMatch.h"

#include "game/core/MainManager.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/TutorialData.h"
#include "game/services/Services.h"
#include "game/table/MatchStartConfig.h"

bool BeginFirstMatch() {
    IDataService& data = *Services::Get<IDataService>();
    if (data.Tutorial().IsTutorialPassed()) return false;
    MainManager::StartMatch(MatchStartConfig::FirstMatch(data.Settings().GameplayConstants));
    return true;
}

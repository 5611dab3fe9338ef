#include "game/tutorial/FirstMatch.h"

#include "game/core/MainManager.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MatchState.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/player/TutorialData.h"
#include "game/services/Services.h"

bool BeginFirstMatch() {
    IDataService& data = *Services::Get<IDataService>();
    if (data.Tutorial().IsTutorialPassed()) return false;
    MainManager::gStateMachine->Enter<MatchState>(
        MatchStartConfig::FirstMatch(data.Settings().GameplayConstants));
    return true;
}

#include "game/tutorial/FirstMatch.h"

#include "game/core/MainManager.h"
#include "game/core/states/GameStateMachine.h"
#include "game/core/states/MatchState.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/services/Services.h"

bool BeginFirstMatch() {
    if (Services::Get<IDataService>()->Tutorial().IsTutorialPassed()) return false;
    MainManager::gStateMachine->Enter<MatchState>({MatchStartConfig::MatchType::TutorialAllFive});
    return true;
}

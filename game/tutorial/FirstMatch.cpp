#include "game/tutorial/FirstMatch.h"

#include "game/core/GameStateMachine.h"
#include "game/core/MainManager.h"
#include "game/core/MatchState.h"
#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/TutorialData.h"

bool BeginFirstMatch() {
    if (Services::Get<IDataService>()->Tutorial().IsTutorialPassed()) return false;
    MainManager::gStateMachine->Enter<MatchState>({MatchStartConfig::MatchType::TutorialAllFive});
    return true;
}

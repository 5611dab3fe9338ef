#include "game/tutorial/FirstMatch.h"

#include "game/core/Services.h"
#include "game/data/IDataService.h"
#include "game/data/TutorialData.h"
#include "game/net/NetworkService.h"
#include "game/table/MatchData.h"

#include <initializer_list>

namespace {

void Close(std::initializer_list<TutorialType> seen) {
    IDataService& data = *Services::Get<IDataService>();
    NetworkService& network = *Services::Get<NetworkService>();
    TutorialData& tutorial = data.Tutorial();
    tutorial.SetTutorialPassed(true);
    network.GetAfterFirstTutorialReward(); // before it counts as done, so that a kill loses nothing
    for (const TutorialType type : seen) tutorial.Tutorial.Set(type, true);
    network.SetNewTutorialPassed(DominoMatchType::AllFive);
    data.Match().isTutorial = false;
}

}

void FirstMatch::End() {
    Close({TutorialType::FirstEnterGameWithBot, TutorialType::FirstEnterMainMenuAndGetRewardedChips,
           TutorialType::FirstEnterAndGetRewardedChips});
}

void FirstMatch::Skip() {
    Close({TutorialType::FirstEnterGameRealOpponent, TutorialType::FirstEnterMainMenuAndGetRewardedChips});
}

#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/ui/Window.h"
#include "game/table/SimplePlayerInfo.h"
#include "game/ui/windows/RoundSummaryViewConfig.h"

#include <string_view>
#include <vector>

class InterRoundSpinGame;
class NetworkService;
class RoundSummarySeat;
class Text;

// What players see between two rounds against bots: who has gained how much, and how many points win the
// match. In some rounds they can stop a pointer in time and watch an ad for a few points more. Its result is
// true once those are theirs.
class RoundSummaryView : public Window {
public:
    void Fields(FieldList& f) override;

protected:
    void OnCreate(const Bundle& bundle) override;

private:
    void ShowPlayers(const std::vector<RoundSummaryViewConfig::Player>& players, std::string_view seat,
                     std::size_t seats);

    Routine StartBonusTimer(AsyncResult<int> result, int startValue);
    Routine Proceed(AsyncResult<int> result);
    Routine SucceedReward(int points);
    void FailedReward();
    Routine SwitchGetResultToNextRound();

    void OnGetBonusPointsHandler();
    void OnNextRoundHandler();
    void OnMatchEndHandler(const std::string&, const std::vector<SimplePlayerInfo>&) { Close(); }
    void OnNewTableHandler(int) { Close(); }

    Ref<Text> header;
    Ref<Text> message;
    Ref<Text> txtRoundSome;
    Ref<Text> txtYouNeedSomePointsToWin;
    Ref<SceneObject> row;         // of four players who have nothing between them
    Ref<SceneObject> left, right; // where the others sit
    Ref<SceneObject> panelVs;     // between two without a dial
    Ref<InterRoundSpinGame> spinGame;
    Ref<SceneObject> txtVs;  // on the dial of two
    Ref<SceneObject> emblem; // on that of four
    Ref<SceneObject> buttons;
    Ref<SceneObject> bttnGetBonusPoints;
    Ref<SceneObject> bttnNextRound;

    Ref<NetworkService> networkService;
    Ref<RoundSummarySeat> mySeat;
    AsyncResult<int> gameResult;
    AsyncResult<bool> rewardResult;
    float secondsUntilCount = 0;
    int additionalPoints = 0;
    bool haveBonus = false;
};

#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/data/GameState.h"

class IDataService;
class IInterstitialService;
class NetworkService;

// The way out of a match: from the table after a question, from its results at once. Whoever leaves the table
// can watch a video on his way, for a part of his stake.
class VictoryButton : public Component {
public:
    void Quit(bool isVictoryScreen);

    void Fields(FieldList& f) override;

protected:
    void Created() override;

private:
    void YesPressed();
    void RewardPressed();

    void ClearOnlineGameDataAndLeave(bool isVictoryScreen);
    Callback<> WhenInMenu() const;
    Routine LoadMainMenu(Callback<> whenInMenu);

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Ref<IInterstitialService> interstitialService;
    bool isLeavingFromTheMatch = false; // before its end
    bool isRewardPressed = false;
    int chipsOfVideo = 0;
    bool hasLeft = false;
};

#pragma once
#include "engine/scene/Component.h"

class IDataService;
class NetworkService;

// Asks in the menu whether the player likes the game, once he has won often enough. Who wants to be asked
// later is asked after twice as many wins, and who has answered never again: this device and the server
// remember that for each other.
class RateUsCall : public Component {
protected:
    void Created() override;

private:
    void Init();
    void OverrideServerValue();
    void CallRateUsDialog();
    Routine AskOnceFree();
    bool CheckRateUsWinsCountPlenty(int winsCount) const;
    void RateUsNow();
    void RateUsLater();

    Ref<IDataService> dataService;
    Ref<NetworkService> networkService;
    Handle asking;
};

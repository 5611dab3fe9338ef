#pragma once
#include "game/core/states/IState.h"

// The servers no longer talk to this version of the game. The only way on is the store.
class ForceUpdateState : public IState {
public:
    void Enter() override;
    void Exit() override;
    void Dispose() override;

private:
    void SceneLoaded();
};

#pragma once
#include "engine/scene/Host.h"

// What the application is doing: starting, showing the menu, playing a match. There is one object of each
// state for as long as the game runs, entered again and again.
class IExitableState : public Host {
public:
    virtual void Exit() = 0;
    // When the game ends.
    virtual void Dispose() = 0;
};

class IState : public IExitableState {
public:
    virtual void Enter() = 0;
};

// One that has to be told more.
template<class T>
class IPayloadedState : public IExitableState {
public:
    using Payload = T;

    virtual void Enter(Payload payload) = 0;
};

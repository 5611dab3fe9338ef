#pragma once
#include "engine/scene/Host.h"

class EngineLog;
class IGameStateMachine;

// Leaves a state in which players can play, as soon as the servers go into maintenance.
class MaintenanceWatch : public Host {
public:
    MaintenanceWatch(IGameStateMachine& gameStateMachine, const EngineLog& logger)
        : gameStateMachine(gameStateMachine),
          logger(logger) {}

    void Begin();
    void End() { StopListening(); }

private:
    void MaintenanceChanged(bool isMaintenance);

    IGameStateMachine& gameStateMachine;
    const EngineLog& logger; // of the state
};

/*
 * Pairs the environment with a flag that blocks further changes until it is cleared.
 */
#pragma once
#include "engine/scene/Host.h"
#include "game/services/IEnvironmentService.h"

// Also decides how much is logged: players' logs are empty.
class EnvironmentService : public Host, public IEnvironmentService {
public:
    AppEnvironment CurrentEnvironment() const override { return currentEnvironment; }
    void SetCurrentEnvironment(AppEnvironment environment) override;
    bool IsSet() const override { return isSet; }
    void SetIsSet(bool newIsSet) override { isSet = newIsSet; }
    // The last environment stays readable, but the next SetCurrentEnvironment is accepted and
    // raises the event again.
    void Dispose() { isSet = false; }

private:
    // The answer before anything was set; IsSet tells that case apart.
    AppEnvironment currentEnvironment = AppEnvironment::Sandbox;
    bool isSet = false;
};

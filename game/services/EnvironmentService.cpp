/*
 * Holds the application's environment, which is accepted once, and derives the log level from it
 * before listeners are told.
 */
#include "game/services/EnvironmentService.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Log.h"
#include "game/basics/LogProvider.h"

namespace {

LogLevel LevelFor(AppEnvironment environment) {
    switch (environment) {
    case AppEnvironment::Dev: return LogLevel::Debug;
    case AppEnvironment::Stage:
    case AppEnvironment::Sandbox: return LogLevel::Info;
    // Prod leaves the switch for the last line, where ForceLogging picks Info over Off.
    case AppEnvironment::Prod: break;
    }
    return LogProvider::Factory().ForceLogging ? LogLevel::Info : LogLevel::Off;
}

}

void EnvironmentService::SetCurrentEnvironment(AppEnvironment environment) {
    if (isSet) return;
    LogProvider::Factory().Level = LevelFor(environment);
    // Stored before the event is raised, so a listener reads the new state and a nested call
    // returns at the guard.
    isSet = true;
    currentEnvironment = environment;
    Log::Info("Environment set to {}", EnumNames<AppEnvironment>::Of(environment));
    OnEnvironmentSwitch.Raise(environment);
}

#pragma once
#include "engine/scene/Event.h"
#include "game/data/config/IConfig.h"

// Writes over the configuration that came with the game what the team has set for all players since.
class IRemoteConfigService {
public:
    virtual ~IRemoteConfigService() = default;

    Event<const IConfig&> OnConfigFetched; // also if nothing is new
    Event<> OnConfigFetchFailed;

    virtual const IConfig& Config() const = 0;
    virtual void Fetch() = 0;
};

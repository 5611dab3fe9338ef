#pragma once
#include "engine/scene/Event.h"
#include "engine/services/IRemoteConfig.h"
#include "game/data/IConfig.h"
#include "game/social/CloudService.h"

// Writes over the configuration that came with the game what the team has set for all players since. It asks
// once in each run of the game. Until there is an answer, the values of the last run do.
class CloudRemoteConfigService : public CloudService {
public:
    explicit CloudRemoteConfigService(IConfig& config) : config(config) {}

    Event<const IConfig&> OnConfigFetched; // also if nothing is new
    Event<> OnConfigFetchFailed;

    const IConfig& Config() const { return config; }

    void Fetch();

protected:
    void FinalizeInit(bool successful) override;

private:
    void SetDefaults();
    void OnDefaultsSet(const AsyncResult<>& answer);
    void Apply(const AsyncResult<IRemoteConfig::Fetched>& answer);
    void OnActivated(const AsyncResult<bool>& answer);
    void UpdateLocalConfig();

    IConfig& config;
    Ref<IRemoteConfig> remoteConfig;
};

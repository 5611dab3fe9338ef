#pragma once
#include "engine/services/IRemoteConfig.h"
#include "game/data/config/IRemoteConfigService.h"
#include "game/services/CloudService.h"

// Asks an outside service once in each run of the game. Until there is an answer, the values of the last run
// do.
class CloudRemoteConfigService : public CloudService, public IRemoteConfigService {
public:
    explicit CloudRemoteConfigService(IConfig& config) : config(config) {}

    const IConfig& Config() const override { return config; }
    void Fetch() override;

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

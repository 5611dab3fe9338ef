#pragma once
#include "engine/scene/Component.h"
#include "game/data/CloudRemoteConfigService.h"
#include "game/data/ScriptableConfig.h"
#include "game/social/EventBase.h"

#include <cstdint>

enum class RemoteConfigStatus : std::uint8_t { None, Local, Remote };

// Starts the outside services and hands on what they tell.
class OnlineServices : public Component {
public:
    static inline Ref<OnlineServices> Instance;

    RemoteConfigStatus ConfigStatus = RemoteConfigStatus::None; // whose values were applied last
    Ref<EventBase> OnRemoteConfigScriptableEvent;               // raised whenever some were

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;
    void Disabled() override;

private:
    void OnRemoteConfigFetchedHandler(const IConfig& config) { Apply(config, RemoteConfigStatus::Remote); }
    void Apply(const IConfig& config, RemoteConfigStatus status);

    Ref<ScriptableConfig> remoteConfig; // the values that came with the game
    Own<CloudRemoteConfigService> remoteConfigService;
};

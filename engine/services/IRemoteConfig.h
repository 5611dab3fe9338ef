#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Clock.h"

#include <cstdint>
#include <map>
#include <string>

// Values that the team sets for all players without a new version of the game. What was fetched counts once
// it is activated; until then the values of the last time do, and before these the defaults.
class IRemoteConfig {
public:
    using Values = std::map<std::string, std::string>;
    enum class FetchStatus : std::uint8_t { Success, Pending, Throttled, Failed };
    struct Fetched {
        FetchStatus status = FetchStatus::Failed;
        Clock::Utc time = {}; // of the fetch; if it was throttled, when the next one may be made
    };

    virtual ~IRemoteConfig() = default;

    virtual AsyncResult<> SetDefaults(const Values& defaults) = 0;
    virtual AsyncResult<Fetched> Fetch() = 0;
    // Whether there were new values.
    virtual AsyncResult<bool> Activate() = 0;

    virtual Values Present() const = 0;
};

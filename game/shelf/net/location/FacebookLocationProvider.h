#pragma once
#include "engine/scene/Host.h"
#include "game/shelf/net/location/ILocationProvider.h"

#include <string>
#include <string_view>

class NetworkService;
class UserData;

// Goes by where the player says he lives.
class FacebookLocationProvider : public Host, public ILocationProvider {
public:
    FacebookLocationProvider(NetworkService& networkService, UserData& userData)
        : networkService(networkService),
          userData(userData) {}

    HandleOf<bool> TryReport() override { return Start(AskForPlace()); }

private:
    RoutineOf<bool> AskForPlace();
    // "PT" for "Portugal". An unknown country is the United States.
    static std::string CountryCode(std::string_view countryName);

    NetworkService& networkService;
    UserData& userData;
};

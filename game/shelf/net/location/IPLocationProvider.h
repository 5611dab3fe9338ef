#pragma once
#include "game/net/http/HttpProvider.h"
#include "game/shelf/net/location/ILocationProvider.h"

class NetworkService;
class UserData;

// Goes by the player's address in the internet, which a service on the web can place.
class IPLocationProvider : public Host, public ILocationProvider {
public:
    IPLocationProvider(NetworkService& networkService, UserData& userData);

    HandleOf<bool> TryReport() override { return server->Request(); }

private:
    const Own<HttpProvider> server;
};

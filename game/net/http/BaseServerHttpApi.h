#pragma once
#include "game/net/http/IHttpApi.h"
#include "game/services/InitServer.h"

#include <string>

// Something asked of a server: of the init server, unless another one is named.
class BaseServerHttpApi : public IHttpApi {
public:
    std::string Url() const override { return baseServerUrl + route; }

protected:
    std::string baseServerUrl = InitServer::Setting().address;
    std::string route;
};

// What has to be known at the start.
class SettingsServerHttpApi : public BaseServerHttpApi {
public:
    SettingsServerHttpApi();
};

class ServerVersionServerHttpApi : public BaseServerHttpApi {
public:
    ServerVersionServerHttpApi() { route = "/version"; }
};

#pragma once
#include "game/net/http/IHttpApi.h"

#include <string>
#include <utility>

// An address that is known whole.
class EmptyHttpApi : public IHttpApi {
public:
    explicit EmptyHttpApi(std::string api) : api(std::move(api)) {}

    std::string Url() const override { return api; }

private:
    std::string api;
};

// For matches against bots: their start and their result.
class StartRoomHttpApi : public EmptyHttpApi {
public:
    using EmptyHttpApi::EmptyHttpApi;
};

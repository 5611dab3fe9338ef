#pragma once
#include "engine/scene/Callback.h"
#include "game/basics/IStringParser.h"
#include "game/net/http/IHttpApi.h"

#include <memory>
#include <string>
#include <utility>

// What follows on an answer, depending on whether it was accepted.
struct ResponseActions {
    Callback<> correct;
    Callback<> incorrect;

    void Execute(bool isCorrect) const;
};

// A question to a server, and who takes over the answer. It can be asked again and again.
//
//     const Own<HttpProvider> provider = Make<HttpProvider>(std::move(api), std::move(parser));
//     const bool isAccepted = co_await provider->Request();
//
// Whoever lets go of the provider does not want the answers any more.
class HttpProvider : public Host {
public:
    HttpProvider(std::unique_ptr<IHttpApi> api, std::unique_ptr<IStringParser> parser)
        : api(std::move(api)),
          parser(std::move(parser)) {}

    // True if the answer was accepted.
    HandleOf<bool> Request(ResponseActions actions = {}) { return Start(Send(std::move(actions))); }
    // With what follows in any case.
    HandleOf<bool> Request(Callback<> action) { return Request(ResponseActions{action, action}); }

private:
    RoutineOf<bool> Send(ResponseActions actions);

    const std::unique_ptr<IHttpApi> api;
    const std::unique_ptr<IStringParser> parser;
};

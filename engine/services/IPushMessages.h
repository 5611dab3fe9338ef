#pragma once
#include "engine/scene/AsyncResult.h"
#include "engine/scene/Event.h"

#include <functional>
#include <map>
#include <string>

struct PushMessage {
    std::string title = {};
    std::string body = {};
    std::map<std::string, std::string, std::less<>> data = {};
};

// Messages that the team sends to players' phones.
class IPushMessages {
public:
    virtual ~IPushMessages() = default;

    virtual void Subscribe(const std::string& topic) = 0;
    // By which the game's server reaches this phone. Empty if it cannot be reached.
    virtual AsyncResult<std::string> Token() = 0;

    Event<const PushMessage&> OnMessage;
};

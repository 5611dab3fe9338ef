#pragma once
#include "engine/services/DesktopService.h"
#include "engine/services/IPushMessages.h"

#include <set>

// Messages that tests send.
class DesktopPushMessages : public DesktopService, public IPushMessages {
public:
    std::set<std::string> topics;

    void Send(const PushMessage& message) { RaiseLater(OnMessage, message); }

    AsyncResult<std::string> Token() override {
        return AnswerLater([] { return std::string("desktop"); });
    }
    void Subscribe(const std::string& topic) override {
        if (topics.empty()) RaiseLater(OnToken, "desktop");
        topics.insert(topic);
    }
};

#pragma once
#include "engine/services/DesktopPost.h"
#include "engine/services/IPushMessages.h"

#include <set>

// Messages that tests send, or that were laid into the data folder as JSON:
//
//     {"title": "Hello", "body": "We are back", "data": {"bonus": "comeback"}}
class DesktopPushMessages : public DesktopPost, public IPushMessages {
public:
    static constexpr std::string_view kind = "pushes";

    DesktopPushMessages() : DesktopPost(kind) {}

    std::set<std::string> topics;

    void Send(const PushMessage& message) { RaiseLater(OnMessage, message); }

    AsyncResult<std::string> Token() override {
        return AnswerLater([] { return std::string("desktop"); });
    }
    void Subscribe(const std::string& topic) override { topics.insert(topic); }

protected:
    bool IsAwaited() const override { return OnMessage.HasHandlers(); }
    void Deliver(const std::string& text) override;
};

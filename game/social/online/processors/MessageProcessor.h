#pragma once
#include "engine/scene/Routine.h"
#include "game/social/online/processors/ScriptableProcessor.h"

// Notes of the team. They wait until the player has left the table and answered all other dialogs, which a
// note would close. One with an action brings something, once in an account's life.
class MessageProcessor : public ScriptableProcessor {
public:
    static constexpr std::string_view titleKey = "title";
    static constexpr std::string_view bodyKey = "body";
    static constexpr std::string_view buttonKey = "button";
    static constexpr std::string_view actionKey = "action";

    using ScriptableProcessor::ScriptableProcessor;

    void Handle(const Uri& link) override { Start(ShowMessage(GetMessage(link))); }
    bool IsApplicable(const INotification& notification) const override;
    void Handle(const INotification& notification) override { Start(ShowMessage(GetMessage(notification))); }

private:
    struct Message {
        std::string title; // this and the next two are keys of the texts
        std::string body;
        std::string button;
        std::string action;
    };

    template<class Source>
    static Message GetMessage(const Source& source) {
        return {source.Value(titleKey), source.Value(bodyKey), source.Value(buttonKey),
                source.Value(actionKey)};
    }
    Routine ShowMessage(Message message);
};

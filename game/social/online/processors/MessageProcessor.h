#pragma once
#include "engine/scene/Routine.h"
#include "game/social/online/processors/ScriptableProcessor.h"

#include <string>
#include <string_view>
#include <vector>

// Notes of the team. They wait until the player has left the table and answered all other dialogs, which a
// note would close. One with an action brings something, once in an account's life: he has that as soon
// as the note is closed. If the game ends before, the next one shows it again.
class MessageProcessor : public ScriptableProcessor {
public:
    static constexpr std::string_view titleKey = "title";
    static constexpr std::string_view bodyKey = "body";
    static constexpr std::string_view buttonKey = "button";
    static constexpr std::string_view actionKey = "action";

    using ScriptableProcessor::ScriptableProcessor;

    void Handle(const Uri& link) override { Take(GetMessage(link)); }
    bool IsApplicable(const INotification& notification) const override;
    void Handle(const INotification& notification) override { Take(GetMessage(notification)); }
    void Resume() override;

    // Notes with this action have brought nothing.
    static void Forget(std::string_view action);
    // He has had what each account gets once.
    static void ForgetAll() { Keep({}); }

private:
    struct Message {
        std::string title; // this and the next two are keys of the texts
        std::string body;
        std::string button;
        std::string action;

        void Fields(FieldList& f) {
            f("title", title);
            f("body", body);
            f("button", button);
            f("action", action);
        }
    };

    template<class Source>
    static Message GetMessage(const Source& source) {
        return {source.Value(titleKey), source.Value(bodyKey), source.Value(buttonKey),
                source.Value(actionKey)};
    }
    void Take(const Message& message);
    Routine ShowMessage(Message message);

    // Those that bring something.
    static std::vector<Message> Kept();
    static void Keep(const std::vector<Message>& notes);
    Routine OfferKept();

    ::Handle offering;
};

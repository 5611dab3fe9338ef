#pragma once
#include "game/social/online/processors/ScriptableProcessor.h"

// What comes as a push message only: these do nothing with a link.

// New rooms, which the menu offers once.
class NewRoomsOfferProcessor : public ScriptableProcessor {
public:
    using ScriptableProcessor::ScriptableProcessor;

    void Handle(const Uri&) override {}
    bool IsApplicable(const INotification& notification) const override;
    void Handle(const INotification& notification) override;
};

// A friend asks for a match. Only who is signed in with Facebook has friends.
class ChallengeFriendProcessor : public ScriptableProcessor {
public:
    static constexpr std::string_view challengeDescriptionKey = "challengeDescription";

    using ScriptableProcessor::ScriptableProcessor;

    void Handle(const Uri& link) override;
    bool IsApplicable(const INotification& notification) const override;
    void Handle(const INotification& notification) override;
};

// What the game server has to say while there is no connection to it: a friend has withdrawn his challenge.
class ServerMessageProcessor : public ScriptableProcessor {
public:
    static constexpr std::string_view eventKey = "event";
    static constexpr std::string_view friendNameKey = "name";

    using ScriptableProcessor::ScriptableProcessor;

    void Handle(const Uri&) override {}
    bool IsApplicable(const INotification& notification) const override { return notification.Has(eventKey); }
    void Handle(const INotification& notification) override;
};

// A reward that is in the note itself. It comes before all others.
class LocalNotificationRewardProcessor : public ScriptableProcessor {
public:
    static constexpr std::string_view bonusKey = "bonus";

    explicit LocalNotificationRewardProcessor(std::string_view path);

    void Handle(const Uri&) override {}
    bool IsApplicable(const INotification& notification) const override { return notification.Has(bonusKey); }
    void Handle(const INotification& notification) override;
};

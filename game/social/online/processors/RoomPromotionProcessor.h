#pragma once
#include "game/social/online/processors/ScriptableProcessor.h"

#include <vector>

// Rooms that the team recommends.
class RoomPromotionProcessor : public ScriptableProcessor {
public:
    using ScriptableProcessor::ScriptableProcessor;

    // Each link counts once in a run of the game.
    void Handle(const Uri& link) override;
    bool IsApplicable(const INotification& notification) const override;
    void Handle(const INotification& notification) override;

private:
    static void Promote(const std::string& roomName, const std::string& playerCount);

    std::vector<Uri> processedLinks;
};

#pragma once
#include "engine/services/IAttribution.h"
#include "game/services/IEnvironmentService.h"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

class ConsentDebugger;

// What the attribution service counts of all that players do.
enum class AttributionEvents : std::uint8_t {
    None,
    Purchase,
    Account_created,
    Sign_in,
    ViewedSpecialAdsTenTimes,
    ViewedSpecialAdsTwentyTimes,
    MatchComplete01,
    MatchComplete10,
    MatchComplete15,
    MatchComplete20,
    MatchComplete10_3days,
    MatchComplete10_7days,
    InterstitialMatch,
    InterstitialLeaveMatch,
    InterstitialPlayAgain,
    InterstitialMatchRobot,
    InterstitialPlayAgainRobot,
    AdOnStartOfTheMatch,
    AdOnFinishOfTheMatch,
    InterstitialBetweenRounds,
    RewardOkSpinwheel,
    RewardOkAfterMatch,
    RewardOkFreeChips,
    RewardOkLeaverMatchLow,
    RewardOkLeaverMatchHigh,
    AdForChips,
    VideoAdsEndedWatch,
    StartWatchAdAfterTheMatch,
    CompleteWatchAdAfterTheMatch,
    RewardRoundSummary,
    BeforeMatchmakingSpinwheel,
    RewardFreeChipsGame,
    RefundMatchResult,
    ScratcherMatchResult
};

struct AttributionEvent {
    std::string token; // by which the service knows it
    IAttribution::Values values = {};

    void Track() const;
};

// Where this player comes from. What is not known is empty.
struct AttributionData {
    std::string trackerName;
    std::string trackerToken;
    std::string network;
    std::string campaign;
    std::string adgroup;
    std::string creative;
    std::string clickLabel;
    std::string adid; // this device, as the service calls it

    void Fields(FieldList& f);
};

// Finds out which advertisement brought the player.
class AttributionService : public Component {
public:
    Event<const AttributionData&> OnAttributionChanged;

    // Starts as soon as it is known whether this is a real player, or one of the team.
    void Setup(Ref<IEnvironmentService> environmentService, Ref<ConsentDebugger> newConsentDebugger);

    // None for an event that the service does not count.
    static AttributionEvents KindOf(std::string_view eventName);
    static std::optional<AttributionEvent> Create(AttributionEvents kind);

    // Of this device, as the service knows it. May be empty.
    static const std::string& GetAdid() { return adid; }

    void Fields(FieldList& f) override;

private:
    struct Template : IAttribution::Options {
        void Fields(FieldList& f);
    };

    void OnEnvironmentSwitchHandler(AppEnvironment environment);
    void TrackMeasurementConsent();
    Routine AskDeviceId();
    void AttributionChangedCallback(const InstallSource& source);

    static inline std::string adid;
    Template androidProdTemplate;
    Template androidSandboxTemplate;
    Ref<ConsentDebugger> consentDebugger;
};

#pragma once
#include "engine/scene/Callback.h"
#include "engine/scene/Component.h"
#include "game/analytics/AnalyticsEvents.h"

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

class AnalyticsHelper;
class AnalyticsSystem;
class UserData;
struct Ad;
struct AttributionData;
enum class WindowType : std::uint8_t;

// The last offer that the player was shown, and what he had then.
struct UpsellAnalyticData {
    std::string upsellName;
    std::string roomName;
    std::string productId;
    std::uint64_t chips = 0;

    AnalyticParameters Params() const;
};

// Counts what players do: tells each event to all services that count. One that is not ready yet misses it,
// and is told later only whose events these are.
class AnalyticsManager : public Component, public AnalyticsEvents {
public:
    static constexpr std::string_view TodayKey = "TodayKey";

    static inline Ref<AnalyticsManager> I;

    std::vector<Ref<AnalyticsSystem>> analyticSystems; // in the order in which they are told
    Ref<AnalyticsHelper> helper;
    UpsellAnalyticData upsellAnalyticData;

    static void SetUserId(const std::string& id);

    void Send(const std::string& eventName, const AnalyticParameters& parameters);
    void SetProperty(const std::string& name, const std::string& value);
    // The player sees another screen.
    void AdvanceTo(WindowType window);
    void SetAttributuion(const AttributionData& attribution);
    // One that the advertising network pays for. Attribution does not count it.
    void SendAdRevenueToAttribution(const Ad&) {}
    void SendAdImpressionInfoToProductAnalytics(const Ad& ad);

    void Fields(FieldList& f) override;

protected:
    void Created() override;
    void Started() override;

private:
    void TakeUser(const UserData& user);
    void TellUserId(const std::string& id);
    static Routine WaitForInitAndDo(Ref<AnalyticsSystem> system, Callback<> callback);
    template<class Telling>
    void TellAll(Telling tell);
    void TakeScreen(WindowType window);

    std::vector<Handle> tellingUserId;
};

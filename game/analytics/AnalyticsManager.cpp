/*
 * Carries events, properties, screens and the player's id to the analytics services. Created makes
 * the first manager the one that the static calls find through I, and Started prepares the
 * services before it listens for screens, the player and attribution. Events pass through TellAll,
 * which leaves out a service that cannot send just then; the player's id instead waits for each
 * service until it is initialized. Advert impressions go a way of their own, straight to
 * IAnalytics.
 */
#include "game/analytics/AnalyticsManager.h"

#include "engine/scene/EnumNames.h"
#include "engine/services/IAdvertising.h"
#include "game/analytics/AnalyticsHelper.h"
#include "game/analytics/AnalyticsSystem.h"
#include "game/analytics/AttributionService.h"
#include "game/basics/LogProvider.h"
#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/data/Situation.h"
#include "game/data/WindowTypeUtility.h"
#include "game/data/player/UserData.h"
#include "game/services/Services.h"

#include <cmath>
#include <exception>
#include <utility>

namespace {

const EngineLog& logger = LogProvider::GetLogger("AnalyticsManager");

// The player may have changed it.
const std::string& AdvertisementId() {
    return Services::Get<IDataService>()->Settings().AdvertisingId.GetAdvertisingId();
}

}

AnalyticParameters UpsellAnalyticData::Params() const {
    return {{"purchase_screen", upsellName},
            {"scene_name", roomName},
            {"domino_chips", static_cast<double>(chips)},
            {"item", productId}};
}

void AnalyticsManager::Fields(FieldList& f) {
    f("analyticSystems", analyticSystems);
    f("helper", helper);
}

void AnalyticsManager::Created() {
    // The first manager stays in place; one created later does not push it out and is not reached
    // by the static calls.
    if (!I) I = this;
}

void AnalyticsManager::Started() {
    for (const Ref<AnalyticsSystem>& system : analyticSystems) {
        if (system) system->Init();
    }
    // After the services, so that they have been set up before the helper can tell its first
    // round.
    if (helper) helper->Init();
    Situation::OnScreenSwitched.Add(this, &AnalyticsManager::TakeScreen);
    if (const Ref<IDataService> data = Services::Get<IDataService>())
        data->User().OnUpdated.Add(this, &AnalyticsManager::TakeUser);
    if (const Ref<AttributionService> attribution = Services::Get<AttributionService>())
        attribution->OnAttributionChanged.Add(this, &AnalyticsManager::SetAttributuion);
}

// --- To all services

// What one of them cannot take does not keep the player from going on, nor the others from hearing it.
template<class Telling>
void AnalyticsManager::TellAll(Telling tell) {
    for (const Ref<AnalyticsSystem>& system : analyticSystems) {
        // Asked anew for each event, so a service that becomes ready later hears what follows but
        // not what it missed.
        if (!system || !system->CanSendEvent()) continue;
        try {
            tell(*system);
        } catch (const std::exception& error) {
            logger.Warn("{} does not count: {}", system->Path(), error.what());
        }
    }
}

void AnalyticsEvents::SendEvent(const std::string& eventName, const AnalyticParameters& parameters) {
    if (const Ref<AnalyticsManager> manager = AnalyticsManager::I) manager->Send(eventName, parameters);
}

void AnalyticsManager::Send(const std::string& eventName, const AnalyticParameters& parameters) {
    // The caller's list is constant and may be the shared empty default, so the id is added to a
    // copy. It is read at each event, since it can change.
    AnalyticParameters all = parameters;
    all.push_back({"aaid", AdvertisementId()});
    TellAll([&](AnalyticsSystem& system) { system.SendEvent(eventName, all); });
}

void AnalyticsEvents::SetUserProperty(const std::string& name, const std::string& value) {
    if (const Ref<AnalyticsManager> manager = AnalyticsManager::I) manager->SetProperty(name, value);
}

void AnalyticsManager::SetProperty(const std::string& name, const std::string& value) {
    TellAll([&](AnalyticsSystem& system) { system.SetUserProperty(name, value); });
}

void AnalyticsManager::SetUserId(const std::string& id) {
    // An empty id is passed over, so the services keep the one they were told before.
    if (I && !id.empty()) I->TellUserId(id);
}

void AnalyticsManager::TakeUser(const UserData& user) {
    SetUserId(user.userId);
}

// Without a server he is told anew with each profile: who is not ready waits for the latest one alone.
void AnalyticsManager::TellUserId(const std::string& id) {
    // The list is emptied before the old waits are stopped. If profile A comes and then B while a
    // service is still starting, the wait for A ends here and the service learns B alone.
    for (const Handle& waiting : std::exchange(tellingUserId, {})) Stop(waiting);
    for (const Ref<AnalyticsSystem>& system : analyticSystems) {
        if (!system) continue;
        const Callback<> tell{system.Get(), [=] { system->SetUserId(id); }};
        // One wait for each service, so a slow one does not hold up those that are ready.
        tellingUserId.push_back(Start(WaitForInitAndDo(system, tell)));
    }
}

Routine AnalyticsManager::WaitForInitAndDo(Ref<AnalyticsSystem> system, Callback<> callback) {
    // Who is ready learns it at once, before the events that follow.
    if (!system->IsInitialized()) co_await Until([=] { return system->IsInitialized(); });
    callback();
}

void AnalyticsManager::TakeScreen(WindowType window) {
    // The screen is told first, and the chips follow on the main menu; the once-a-day limit is
    // kept by the call itself.
    AdvanceTo(window);
    if (window == WindowType::MainMenuScroll) TryToSendPlayerChips();
}

void AnalyticsManager::AdvanceTo(WindowType window) {
    const std::string screen = WindowTypeUtility::ToString(window);
    TellAll([&](AnalyticsSystem& system) { system.AdvanceToEvent(screen, AdvertisementId()); });
}

void AnalyticsManager::SetAttributuion(const AttributionData& attribution) {
    TellAll([&](AnalyticsSystem& system) { system.SetAttribution(attribution); });
}

void AnalyticsManager::SendAdImpressionInfoToProductAnalytics(const Ad& ad) {
    // Infinite, undefined and negative revenue all become 0, so the impression is still counted
    // without spoiling the sum: -1 gives 0, 0.02 stays 0.02.
    const double revenue = std::isfinite(ad.revenue) && ad.revenue > 0 ? ad.revenue : 0;
    try {
        // Does not pass through Send, so no "aaid" is added and the other services are not told.
        // An exception is logged and goes no further, so the advert's caller carries on.
        Services::Get<IAnalytics>()->LogEvent(
            "ad_impression", {{"ad_platform", "mediation"},
                              {"ad_source", ad.network},
                              {"ad_unit_name", ad.unit},
                              {"ad_format", std::string(EnumNames<Ad::Format>::Of(ad.format))},
                              {"value", revenue},
                              {"currency", "USD"}});
        logger.Info("Ad impression reported: {} {}", ad.unit, revenue);
    } catch (const std::exception& error) {
        logger.Error("Failed to log ad impression: {}", error.what());
    }
}

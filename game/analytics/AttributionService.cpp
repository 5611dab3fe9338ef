/*
 * Starts the attribution service for the chosen environment, passes on where the player comes
 * from, and turns the names of events into the tokens by which the service knows them. Setup only
 * listens; the switch of environment then starts the service, reports consent and asks for the
 * device's id. The id is kept in a static field and copied into each AttributionData that goes
 * out. The static KindOf and Create work on a fixed table and need none of this, so events can be
 * looked up at any time.
 */
#include "game/analytics/AttributionService.h"

#include "engine/scene/EnumNames.h"
#include "game/ads/ConsentDebugger.h"
#include "game/ads/IOSAuthorizationTrackingInitializer.h"
#include "game/basics/LogProvider.h"
#include "game/services/Services.h"

#include <algorithm>
#include <array>

namespace {

const EngineLog& logger = LogProvider::GetLogger("AttributionService");

// What is counted, in the order of AttributionEvents.
struct CountedEvent {
    // The name under which the game sends the event; KindOf looks for exactly this text.
    std::string_view name;
    std::string_view token; // of the game's account with the service
};
// An entry's place decides its kind, since no entry names its enumerator. A new one must go to the
// same place here and in AttributionEvents.
constexpr std::array countedEvents = {
    CountedEvent{"pw_item_purchase", "buyitm"},
    CountedEvent{"pw_log_in", "accnew"},
    CountedEvent{"pw_session_log_in", "signin"},
    CountedEvent{"viewed_special_ads_ten_times", "adsx10"},
    CountedEvent{"viewed_special_ads_twenty_times", "adsx20"},
    CountedEvent{"MatchComplete01", "match1"},
    CountedEvent{"MatchComplete10", "mtch10"},
    CountedEvent{"MatchComplete15", "mtch15"},
    CountedEvent{"MatchComplete20", "mtch20"},
    CountedEvent{"MatchComplete10_3days", "m10in3"},
    CountedEvent{"MatchComplete10_7days", "m10in7"},
    CountedEvent{"pw_ad_i_match", "imatch"},
    CountedEvent{"pw_ad_i_leave_match", "ileave"},
    CountedEvent{"pw_ad_i_play_again", "iagain"},
    CountedEvent{"pw_ad_i_match_robot", "irobot"},
    CountedEvent{"pw_ad_i_play_again_robot", "iragin"},
    CountedEvent{"ad_on_start_of_the_match", "adstrt"},
    CountedEvent{"ad_on_finish_of_the_match", "adfnsh"},
    CountedEvent{"pw_ad_i_shown_between_rounds", "iround"},
    CountedEvent{"pw_ad_r_ok_spinwheel", "rwheel"},
    CountedEvent{"pw_ad_r_ok_after_match", "rafter"},
    CountedEvent{"pw_ad_r_ok_free_chips", "rchips"},
    CountedEvent{"pw_ad_r_ok_leaver_low", "rlvlow"},
    CountedEvent{"pw_ad_r_ok_leaver_high", "rlvhgh"},
    CountedEvent{"ad_for_chips", "adchip"},
    CountedEvent{"pw_video_ended_watch", "vidend"},
    CountedEvent{"ad_after_match_start", "aftbeg"},
    CountedEvent{"ad_after_match_complete", "aftend"},
    CountedEvent{"pw_ad_r_round_summary", "rround"},
    CountedEvent{"pw_ad_r_rewards_spin_wheel", "rbefor"},
    CountedEvent{"pw_ad_r_free_chips_game", "rgames"},
    CountedEvent{"pw_ad_r_refund_match_result", "refund"},
    CountedEvent{"pw_ad_r_scratcher_match_result", "rcards"},
};
// None is 0, so the last enumerator equals the number of entries, 33. This catches an entry
// missing on one side, but not two that have changed places. A kind added at the end must also
// take the place of ScratcherMatchResult here.
static_assert(countedEvents.size() == static_cast<std::size_t>(AttributionEvents::ScratcherMatchResult));

// How the log tells where a player comes from.
struct Line {
    std::string_view heading;
    // A pointer to a member, so that one loop can read each field of whatever AttributionData it
    // is given.
    std::string AttributionData::*value;
};
// The log shows the fields in this order.
constexpr std::array lines = {
    Line{"Tracker name", &AttributionData::trackerName},
    Line{"Tracker token", &AttributionData::trackerToken},
    Line{"Network", &AttributionData::network},
    Line{"Campaign", &AttributionData::campaign},
    Line{"Adgroup", &AttributionData::adgroup},
    Line{"Creative", &AttributionData::creative},
    Line{"Click label", &AttributionData::clickLabel},
    Line{"AdId", &AttributionData::adid},
};

}

void AttributionEvent::Track() const {
    // If there is no attribution service, the event is dropped without a word.
    if (const Ref<IAttribution> attribution = Services::Get<IAttribution>())
        attribution->LogEvent(token, values);
}

void AttributionData::Fields(FieldList& f) {
    f("adid", adid);
    f("network", network);
    f("adgroup", adgroup);
    f("campaign", campaign);
    f("creative", creative);
    f("clickLabel", clickLabel);
    f("trackerName", trackerName);
    f("trackerToken", trackerToken);
}

AttributionEvents AttributionService::KindOf(std::string_view eventName) {
    // The whole name must match, with upper and lower case as in the table.
    const auto found = std::ranges::find(countedEvents, eventName, &CountedEvent::name);
    if (found == countedEvents.end()) return AttributionEvents::None;
    // One is added because None takes 0 and has no entry. "MatchComplete10_3days" stands at index
    // 9 and gives 10, which is MatchComplete10_3days.
    return static_cast<AttributionEvents>(found - countedEvents.begin() + 1);
}

std::optional<AttributionEvent> AttributionService::Create(AttributionEvents kind) {
    if (kind == AttributionEvents::None) return {};
    // Takes back the one that KindOf added: Purchase is 1 and reads entry 0. A value beyond the
    // table makes at() throw. The event starts with its token alone; the caller adds the values.
    return AttributionEvent{std::string(countedEvents.at(static_cast<std::size_t>(kind) - 1).token)};
}

void AttributionService::Template::Fields(FieldList& f) {
    f("appToken", appToken);
    f("isSandbox", isSandbox);
}

void AttributionService::Fields(FieldList& f) {
    // Both sets of options are fields of the component; OnEnvironmentSwitchHandler picks one of
    // them.
    f("androidProdTemplate", androidProdTemplate);
    f("androidSandboxTemplate", androidSandboxTemplate);
}

void AttributionService::Setup(Ref<IEnvironmentService> environmentService,
                               Ref<ConsentDebugger> newConsentDebugger) {
    // Kept before the listening begins, since the handler writes to it through
    // TrackMeasurementConsent.
    consentDebugger = newConsentDebugger;
    environmentService->OnEnvironmentSwitch.Add(this, &AttributionService::OnEnvironmentSwitchHandler);
}

void AttributionService::OnEnvironmentSwitchHandler(AppEnvironment environment) {
    logger.Info("setting up with {} environment", EnumNames<AppEnvironment>::Of(environment));
    const Ref<IAttribution> attribution = Services::Get<IAttribution>();
    // Without a service nothing below can run: TrackMeasurementConsent and AskDeviceId use it
    // without asking again.
    if (!attribution) return;
    // The listening comes before the start, so that a source reported while the service starts is
    // not missed.
    attribution->OnSourceChanged.Add(this, &AttributionService::AttributionChangedCallback);
    // Every environment other than Prod gets the sandbox options.
    attribution->Start(environment == AppEnvironment::Prod ? androidProdTemplate : androidSandboxTemplate);
    TrackMeasurementConsent();
    // The id comes later, so the switch of environment does not wait for it.
    Start(AskDeviceId());
}

void AttributionService::TrackMeasurementConsent() {
    const bool hasConsent = ConsentDebugger::HasMeasurementConsent();
    Services::Get<IAttribution>()->SetConsent(hasConsent);
    const Ref<IOSAuthorizationTrackingInitializer> tracking = IOSAuthorizationTrackingInitializer::I;
    const std::string line =
        fmt::format("Attribution started: skadEnabled={} isGdpr={} hasTcf={} hasConsent={}",
                    tracking ? fmt::to_string(tracking->IsEnabled()) : "none",
                    ConsentDebugger::IsGdprRegion(), ConsentDebugger::HasAnyTcfSignal(), hasConsent);
    logger.Info("{}", line);
    // The debugger gets the same line as the log, if Setup was given one.
    if (consentDebugger) consentDebugger->LogEvent(line);
}

Routine AttributionService::AskDeviceId() {
    const std::string id = co_await Services::Get<IAttribution>()->DeviceId();
    // An empty answer leaves the former id as it is.
    if (!id.empty()) adid = id;
}

void AttributionService::AttributionChangedCallback(const InstallSource& source) {
    // The id comes from AskDeviceId, not from the source. If the source is known first, adid is
    // still empty here, and the listeners get it so.
    const AttributionData data{.trackerName = source.trackerName,
                               .trackerToken = source.trackerToken,
                               .network = source.network,
                               .campaign = source.campaign,
                               .adgroup = source.group,
                               .creative = source.creative,
                               .clickLabel = source.clickLabel,
                               .adid = adid};
    // The listeners are told before the log is written. They get a reference to a local object, so
    // whoever needs the data later must copy it.
    OnAttributionChanged.Raise(data);
    std::string text = "Attribution changed!";
    for (const Line& line : lines) {
        // Unknown fields are empty and get no line in the log.
        if (const std::string& value = data.*line.value; !value.empty())
            text += fmt::format("\n{}: {}", line.heading, value);
    }
    logger.Info("{}", text);
}

/*
 * Keeps an ordered chain of engagers and sees to it that each is delivered once: when its time has
 * passed, when something in the game makes it due, or when the phone reports it. ApplySettings
 * builds the engagers, Schedule gives them ids and times and hands the timed ones to the phone,
 * and HandleEngage raises OnTriggered. Delivery depends on IsForThisPlayer, which compares the
 * account with the one at scheduling. Save and Load carry ids, times and deliveries from one run
 * to the next.
 */
#include "game/social/reminders/EngageNotificationHelper.h"

#include "engine/store/Preferences.h"
#include "engine/text/Bytes.h"
#include "engine/text/Log.h"
#include "game/basics/JsonHelper.h"
#include "game/data/IDataService.h"
#include "game/data/player/TutorialData.h"
#include "game/services/Services.h"
#include "game/social/reminders/notes/LocalNotifications.h"
#include "game/social/signin/SocialWrapperBase.h"

#include <algorithm>
#include <charconv>
#include <utility>

using namespace std::chrono_literals;

namespace {

constexpr std::string_view engagePrefixKey = "ln_engager_";
constexpr std::string_view deliveredPrefixKey = "ln_engager_delivered_";
constexpr std::string_view deliveryTimePrefixKey = "ln_engager_delivery_time_";
constexpr std::string_view notificationKey = "ln_engager_settings";
constexpr std::string_view countKey = "ln_engager_count";
constexpr std::string_view playerKey = "ln_engage_user_token";

// The shortest interval that is handed over: an engager with an interval of 0 comes after one
// second.
constexpr Clock::Ticks soon = 1s;
// Kept as an ordinary delivery time, so that IsDue can compare it like the others.
constexpr Clock::Ticks never = std::chrono::years(20); // until something happens in the game

std::string KeyOf(std::string_view prefix, std::size_t index) {
    return fmt::format("{}{}", prefix, index);
}

// By his account: each sign-in gives him another token.
std::string PresentPlayer() {
    return Bytes::Sha256(SocialWrapperBase::GetUserId());
}

void SaveTime(const std::string& key, Clock::Local time) {
    Preferences::SetText(key, std::to_string(time.time_since_epoch().count()));
}

Clock::Local LoadTime(const std::string& key) {
    const std::string text = Preferences::Text(key);
    std::int64_t ticks = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), ticks);
    // Text that is no number, or one too large, gives the latest time there is: such an engager
    // does not come due by the clock.
    return error == std::errc() ? Clock::Local(Clock::Ticks(ticks)) : Clock::Local::max();
}

}

// --- The engagers

EngageNotificationHelper::EngageNotificationHelper(const Settings& settings,
                                                   Ref<ScriptableNotificationSettings> templateSettings)
    : templateSettings(templateSettings) {
    ApplySettings(settings);
}

void EngageNotificationHelper::ApplySettings(const Settings& settings) {
    // Ids, times and deliveries go with the old engagers, so Load has to call this before it
    // restores them.
    engagers.clear();
    for (const RemoteNotificationSettings& each : settings) {
        // Each engager has settings of its own, because HandOver changes the trigger in them
        // later.
        auto look = templateSettings ? std::make_shared<NotificationSettings>(templateSettings->Written())
                                     : std::make_shared<NotificationSettings>();
        // The template gives only the look: its id and trigger are cleared, and the interval comes
        // from the engager's own settings.
        look->Android().Id = NotificationId::none;
        look->Trigger() = {};
        look->Trigger().SetIntervalTrigger(each.Interval());
        engagers.push_back({each, LocalNotification(each.title, each.body, each.Data(), std::move(look))});
    }
}

void EngageNotificationHelper::UpdateNotificationSettings(const Settings& settings) {
    if (!canOverrideSettings || IsAnyDelivered()) return;
    Log::Info("[EngageNotificationHelper] - received: {} notification settings.", settings.size());
    const bool wasScheduled = isScheduledThisSession;
    // Has to come before ApplySettings, which drops the ids by which the phone's notes are
    // cancelled.
    if (wasScheduled) Cancel();
    ApplySettings(settings);
    if (!wasScheduled) return;
    // This makes it once after scheduling. Before the chain is scheduled, settings may replace
    // each other as often as they come.
    canOverrideSettings = false;
    Schedule();
}

// --- The chain

bool EngageNotificationHelper::IsScheduled() const {
    // Schedule and Cancel change all ids together, so the first stands for the chain. An empty
    // chain counts as scheduled, and so Schedule leaves it alone.
    return engagers.empty() || engagers.front().id.IsValid();
}

bool EngageNotificationHelper::IsAnyDelivered() const {
    return std::ranges::any_of(engagers, &Engager::isDelivered);
}

void EngageNotificationHelper::Schedule() {
    if (IsScheduled()) return;
    Settings settings;
    for (Engager& engager : engagers) {
        const Clock::Ticks interval = engager.settings.Interval();
        // The settings collected so far give the place in the chain: 0 for the first engager, 1
        // for the second.
        engager.id = NotificationId(static_cast<int>(settings.size()));
        // An interval of -1 second means no time of its own: it gets 20 years and is not handed to
        // the phone. 0 becomes 1 second, and an hour stays an hour.
        engager.deliveryTime = Clock::LocalNow() + (interval < 0s ? never : std::max(interval, soon));
        if (interval >= 0s && !engager.isDelivered) HandOver(engager, std::max(interval, soon));
        settings.push_back(engager.settings);
    }
    isScheduledThisSession = true;
    player = PresentPlayer();
    // Load builds the same chain from this in a later run, and Save writes nothing until it is
    // there.
    Preferences::SetText(notificationKey, JsonHelper::ToJson(settings));
}

// To the phone, in the player's language.
void EngageNotificationHelper::HandOver(const Engager& engager, Clock::Ticks interval) const {
    engager.notification.Settings()->Trigger().SetIntervalTrigger(interval);
    LocalNotifications::Schedule(LocalNotification::Localized(engager.notification));
}

void EngageNotificationHelper::Cancel() {
    // Deliveries stay marked. Without valid ids the chain is no longer scheduled, so Save then
    // stores a count of 0.
    for (Engager& engager : engagers) {
        LocalNotifications::CancelScheduled(engager.id);
        engager.id.Invalidate();
    }
}

bool EngageNotificationHelper::IsForThisPlayer() const {
    // The test for empty is needed, as IsScheduled is true for an empty chain.
    return !engagers.empty() && IsScheduled() && player == PresentPlayer();
}

void EngageNotificationHelper::HandleEngage(Engager& engager) {
    // Marked before the event, because a handler may save the chain at once, as
    // NotificationManager does.
    engager.isDelivered = true;
    OnTriggered.Raise(engager.notification);
    LocalNotifications::CancelDisplayed(engager.id);
}

// --- What happens in the game

bool EngageNotificationHelper::IsDue(const Engager& engager) const {
    const bool waitsForTutorial = engager.settings.triggerAfterTutorial;
    // Either reason is enough: one that waits for the tutorial but has a negative interval comes
    // due as soon as the tutorial is passed.
    return !engager.isDelivered &&
           (Clock::LocalNow() >= engager.deliveryTime ||
            (waitsForTutorial && Services::Get<IDataService>()->Tutorial().IsTutorialPassed()));
}

void EngageNotificationHelper::CheckAndTriggerMissedEngagers() {
    if (!IsForThisPlayer()) return;
    // Several may be due after a long absence; they are delivered in the order of the chain.
    for (Engager& engager : engagers) {
        if (IsDue(engager)) HandleEngage(engager);
    }
}

// Null if it waits for something else.
EngageNotificationHelper::Engager*
EngageNotificationHelper::MakeNextDue(bool RemoteNotificationSettings::*trigger) {
    if (!IsForThisPlayer()) return nullptr;
    const auto next = std::ranges::find(engagers, false, &Engager::isDelivered);
    // Only the first engager not yet delivered is looked at. If the second waits for a match and
    // the third for lost focus, losing focus does nothing until the second is delivered.
    if (next == engagers.end() || !(next->settings.*trigger)) return nullptr;
    // The note may still be planned for its old time, so that plan is withdrawn before a new one
    // is handed over.
    LocalNotifications::CancelScheduled(next->id);
    LocalNotifications::CancelDisplayed(next->id);
    // The time is now, so CheckAndTriggerMissedEngagers delivers it when the player returns, while
    // the phone gets its note a second later. OnLoseFocus and OnMatchEnd leave it at that; the
    // other two events deliver it at once.
    next->deliveryTime = Clock::LocalNow();
    HandOver(*next, soon);
    return &*next;
}

void EngageNotificationHelper::OnTutorialEnd() {
    // The end of the tutorial concerns only the first engager; later ones that wait for it are
    // found by IsDue.
    if (engagers.empty() || engagers.front().isDelivered) return;
    if (Engager* first = MakeNextDue(&RemoteNotificationSettings::triggerAfterTutorial)) HandleEngage(*first);
}

void EngageNotificationHelper::OnCheckChainedNotification() {
    if (Engager* next = MakeNextDue(&RemoteNotificationSettings::chainWithPrevious)) HandleEngage(*next);
}

bool EngageNotificationHelper::OnReceived(const NotificationId& id) {
    const auto shown =
        std::ranges::find_if(engagers, [&](const Engager& each) { return each.id.Equals(id); });
    // A note for an engager that was already delivered in the game also ends here, so it is not
    // given twice.
    if (!IsForThisPlayer() || shown == engagers.end() || shown->isDelivered) return false;
    shown->isDelivered = true;
    // Goes back from the one shown: if 2 is received and only 0 was delivered, 1 is delivered
    // here. The shown one raises no event; the caller handles it when it gets true.
    for (auto earlier = shown; earlier != engagers.begin();) {
        if (!(--earlier)->isDelivered) HandleEngage(*earlier);
    }
    return true;
}

// --- On this phone

// Not before it is scheduled, nor once this phone has forgotten it with its player's account.
void EngageNotificationHelper::Save(const std::function<bool(const INotification&)>& hasToBeTaken) const {
    if (!Preferences::Has(notificationKey)) return;
    const std::size_t count = IsScheduled() ? engagers.size() : 0;
    std::size_t delivered = 0;
    Preferences::SetWhole(countKey, static_cast<std::int64_t>(count));
    for (std::size_t i = 0; i < count; ++i) {
        NotificationIdHelper::SavePref(KeyOf(engagePrefixKey, i), engagers[i].id);
        SaveTime(KeyOf(deliveryTimePrefixKey, i), engagers[i].deliveryTime);
        // Deliveries are stored without gaps, by id. If 0 and 2 of four are delivered but 2 has
        // still to be taken, only the id of 0 is written, and the loop below removes the other
        // three keys.
        if (engagers[i].isDelivered && !hasToBeTaken(engagers[i].notification))
            NotificationIdHelper::SavePref(KeyOf(deliveredPrefixKey, delivered++), engagers[i].id);
    }
    for (; delivered < count; ++delivered) Preferences::Remove(KeyOf(deliveredPrefixKey, delivered));
    // The first player stays the owner: a stored one is not overwritten.
    if (isScheduledThisSession && !Preferences::Has(playerKey)) Preferences::SetText(playerKey, player);
}

void EngageNotificationHelper::Load() {
    if (Preferences::Has(notificationKey)) {
        const std::string kept = Preferences::Text(notificationKey);
        ApplySettings(JsonHelper::FromJson<RemoteNotificationSettings>(kept));
        // Stored settings belong to a chain that was scheduled, so new ones no longer replace
        // them.
        canOverrideSettings = false;
    }
    const auto most = static_cast<std::int64_t>(engagers.size());
    // A stored count larger than the chain would run past its end. A negative one runs neither
    // loop, as cmp_less compares the true values.
    const std::int64_t count = std::min(Preferences::Whole(countKey, most), most);
    for (std::size_t i = 0; std::cmp_less(i, count); ++i) {
        engagers[i].id = NotificationIdHelper::LoadPref(KeyOf(engagePrefixKey, i));
        engagers[i].deliveryTime = LoadTime(KeyOf(deliveryTimePrefixKey, i));
    }
    // Needs a loop of its own: a delivered id is looked up among all engagers, whose ids must be
    // loaded by then.
    for (std::size_t i = 0; std::cmp_less(i, count); ++i) {
        const NotificationId delivered = NotificationIdHelper::LoadPref(KeyOf(deliveredPrefixKey, i));
        const auto engager =
            std::ranges::find_if(engagers, [&](const Engager& each) { return each.id.Equals(delivered); });
        if (engager != engagers.end()) engager->isDelivered = true;
    }
    player = Preferences::Text(playerKey);
}

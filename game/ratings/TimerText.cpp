/*
 * Counts down to midnight in New York and raises OnNewDay when the date there changes. Created
 * looks up the time zone and hides the text if there is none; Frame rewrites the text while it is
 * active and compares the date with the remembered one. Without a zone the date is taken in UTC.
 */
#include "game/ratings/TimerText.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Text.h"

#include <chrono>
#include <date/tz.h>
#include <fmt/format.h>
#include <stdexcept>
#include <utility>

namespace {

const date::time_zone* FindZone() {
    for (const char* name : {TimerText::DefaultTimeZoneKey, TimerText::AlternativeTimeZoneKey}) {
        try {
            // Throws for a name that the system does not know; the loop then tries the next one.
            return date::locate_zone(name);
        } catch (const std::runtime_error&) {
        }
    }
    return nullptr;
}

}

void TimerText::Fields(FieldList& f) {
    f("text", text);
    f("isActive", isActive);
}

void TimerText::Created() {
    zone = FindZone();
    Show(isActive && zone);
}

void TimerText::Show(bool isNowActive) {
    isActive = isNowActive;
    text->Object().SetActive(isActive);
}

void TimerText::Enabled() {
    day = Today();
}

void TimerText::Frame() {
    if (isActive) text->text = GetTime();
    const std::chrono::local_days today = Today();
    if (std::exchange(day, today) != today) OnNewDay.Raise();
}

// With the clock of the server, which may be a little behind.
std::chrono::local_days TimerText::Today() const {
    // Holds back ten seconds, so the new day begins here at 00:00:10 local time.
    const Clock::Utc now = Clock::UtcNow() - std::chrono::seconds(10);
    const std::chrono::seconds offset = zone ? zone->get_info(now).offset : std::chrono::seconds(0);
    return std::chrono::floor<std::chrono::days>(Clock::Local(now.time_since_epoch() + offset));
}

std::string TimerText::GetTime() const {
    using namespace std::chrono;
    const Clock::Utc now = Clock::UtcNow();
    const auto local = now.time_since_epoch() + zone->get_info(now).offset;
    // At 18:52:51 local time this leaves 05:07:09. At midnight sharp it is a whole day, which the
    // remainder below turns into 00:00:00.
    const auto left = duration_cast<seconds>(days(1) - (local - floor<days>(local)));
    const hh_mm_ss clock(left % days(1));
    return fmt::format("{:02}:{:02}:{:02}", clock.hours().count(), clock.minutes().count(),
                       clock.seconds().count());
}

/*
 * Gives the date and time from the system or from a stepped clock, and moves game and real time on
 * with each Advance. Both sources go through UtcNow, which remembers its last reading to keep the
 * next one later. The time zone is looked up when first needed and then kept.
 */
#include "engine/scene/Clock.h"

#include <date/tz.h>

namespace {

// The UTC clock of stepped time; the system's is used otherwise.
Clock::Utc steppedUtc;
Clock::Utc lastReading;
const date::time_zone* zone = nullptr;

constexpr Clock::Ticks unsteadiness = std::chrono::seconds(1); // of a clock that is only kept right

const date::time_zone& Zone() {
    if (!zone) zone = date::current_zone();
    return *zone;
}

}

// It follows the system's clock also if that is set back.
Clock::Utc Clock::UtcNow() {
    const Utc now =
        isStepped ? steppedUtc : std::chrono::time_point_cast<Ticks>(std::chrono::system_clock::now());
    // A step back of up to a second counts as jitter, and the reading moves on by one tick. After
    // 10.0 s, a clock at 9.5 s gives 10.0 s and a tick, while 8.5 s is taken as it is.
    const bool wasSetBack = now < lastReading - unsteadiness;
    lastReading = now > lastReading || wasSetBack ? now : lastReading + Ticks(1);
    return lastReading;
}

Clock::Local Clock::LocalNow() {
    return ToLocal(UtcNow());
}

Clock::Local Clock::ToLocal(Utc time) {
    return Local(time.time_since_epoch() + Zone().get_info(time).offset);
}

Clock::Utc Clock::ToUtc(Local time) {
    const date::local_time<Ticks> local(time.time_since_epoch());
    // An hour that comes twice when clocks go back is read as its first pass, so this does not
    // throw.
    return Zone().to_sys(local, date::choose::earliest);
}

void Clock::UseSteps(Utc start) {
    isStepped = true;
    SetUtc(start);
}

void Clock::SetUtc(Utc now) {
    steppedUtc = now;
    // One tick earlier, so that the next reading in stepped time is exactly this moment, even if
    // earlier readings were later.
    lastReading = now - Ticks(1);
}

void Clock::SetZone(std::string_view name) {
    zone = name.empty() ? nullptr : date::locate_zone(std::string(name));
}

void Clock::Advance(double realSeconds) {
    ++frame;
    realDelta = static_cast<float>(realSeconds);
    realTime += realSeconds;
    delta = realDelta * scale;
    time += realSeconds * scale;
    // Goes by real seconds: a scale of 0 stops game time but not the date.
    if (isStepped) steppedUtc += std::chrono::round<Ticks>(std::chrono::duration<double>(realSeconds));
}

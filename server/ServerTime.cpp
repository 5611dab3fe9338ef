#include "server/ServerTime.h"

#include <date/tz.h>

std::int64_t ServerTime::SecondsInNewYork() {
    static const date::time_zone* const zone = date::locate_zone("America/New_York");
    return Seconds() + zone->get_info(Clock::UtcNow()).offset.count();
}

/*
 * Reads the type and both times of the lever, and calls SetValues only if all three are readable,
 * so a bad message leaves the earlier hours in place.
 */
#include "game/net/messages/BonusLeverParser.h"

#include "engine/scene/EnumNames.h"
#include "engine/text/Json.h"

#include <charconv>
#include <date/date.h>
#include <sstream>

namespace {

// Of "2025-01-01T10:00:00+03:00", for example: ten o'clock, in whatever zone that is.
std::optional<Clock::Ticks> TimeOfDay(const std::string& text) {
    std::istringstream stream(text);
    Clock::Utc time;
    if (date::from_stream(stream, "%FT%T", time).fail()) return std::nullopt;
    return time - std::chrono::floor<std::chrono::days>(time);
}

}

std::optional<LiveOpsData::Type> BonusLeverParser::TypeOf(std::string_view text) {
    // Stays -1 if the text does not start with a number, and then has to pass the checks below
    // like any other.
    int number = -1;
    std::from_chars(text.data(), text.data() + text.size(), number);
    const auto type = static_cast<LiveOpsData::Type>(number);
    // The cast back catches numbers too big for the enum: in one byte, 256 would pass as 0.
    if (static_cast<int>(type) != number || EnumNames<LiveOpsData::Type>::Of(type).empty())
        return std::nullopt;
    return type;
}

bool BonusLeverParser::TryParse(std::string_view response) {
    const Json message = Json::Parse(response);
    const Json& lever = message["bonusLever"];
    const std::optional<LiveOpsData::Type> type = TypeOf(lever["type"].Text());
    const std::optional<Clock::Ticks> startAt = TimeOfDay(lever["startAt"].Text());
    const std::optional<Clock::Ticks> endAt = TimeOfDay(lever["endAt"].Text());
    if (!type || !startAt || !endAt) return false;
    liveOps.SetValues(*startAt, *endAt, *type);
    return true;
}

/*
 * Splits and builds the ids of phrases.
 */
#include "game/data/ChatPackNameParser.h"

#include <fmt/format.h>

ChatPackNameParser::Phrase ChatPackNameParser::Parse(std::string_view message) {
    const std::size_t point = message.find('.');
    // Without a point the whole message is the pack's id and the element is empty.
    if (point == message.npos) return {std::string(message), ""};
    const std::string_view element = message.substr(point + 1);
    // A second point ends the element: "pack.07.x" gives "pack" and "07".
    return {std::string(message.substr(0, point)), std::string(element.substr(0, element.find('.')))};
}

std::string ChatPackNameParser::Encode(std::string_view chatPackId, int elementIndex) {
    // Index 7 becomes "07"; 123 keeps its three digits.
    return fmt::format("{}.{:02}", chatPackId, elementIndex);
}

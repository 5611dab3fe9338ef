/*
 * Looks a header up and returns a view into the list itself, valid only while that list stays
 * unchanged.
 */
#include "engine/net/Headers.h"

#include "engine/text/Names.h"

#include <algorithm>

std::string_view HeaderValue(const Headers& headers, std::string_view name) {
    const auto found = std::find_if(headers.begin(), headers.end(),
                                    [=](const Header& header) { return IsSameName(header.name, name); });
    return found == headers.end() ? std::string_view() : std::string_view(found->value);
}

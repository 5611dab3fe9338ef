#include "engine/net/Headers.h"

#include <algorithm>
#include <strings.h>

std::string_view HeaderValue(const Headers& headers, std::string_view name) {
    const auto found = std::find_if(headers.begin(), headers.end(), [=](const Header& header) {
        return header.name.size() == name.size() &&
               strncasecmp(header.name.data(), name.data(), name.size()) == 0;
    });
    return found == headers.end() ? std::string_view() : std::string_view(found->value);
}

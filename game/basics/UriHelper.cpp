/*
 * Looks a parameter up in the query of a link, leaving out what follows "#". The first one whose
 * name matches exactly counts.
 */
#include "game/basics/UriHelper.h"

#include <optional>

namespace {

std::optional<std::string_view> Find(std::string_view link, std::string_view name) {
    link = link.substr(0, link.find('#'));
    std::size_t start = link.find('?');
    while (start != link.npos) {
        const std::size_t end = link.find('&', ++start);
        const std::string_view param = link.substr(start, end == link.npos ? end : end - start);
        const std::size_t equals = param.find('=');
        // "a=" is there with an empty value, but a bare "a" is not. Only HasQueryParam tells these
        // two apart.
        if (equals != param.npos && param.substr(0, equals) == name) return param.substr(equals + 1);
        // No end was found behind the last parameter, which ends the loop.
        start = end;
    }
    return std::nullopt;
}

}

bool UriHelper::HasQueryParam(std::string_view link, std::string_view paramName) {
    return Find(link, paramName).has_value();
}

std::string UriHelper::GetQueryParamValue(std::string_view link, std::string_view paramName) {
    return std::string(Find(link, paramName).value_or(""));
}

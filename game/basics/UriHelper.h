#pragma once
#include <string>
#include <string_view>

// What the links that open the game carry behind their "?".
class UriHelper {
public:
    static bool HasQueryParam(std::string_view link, std::string_view paramName);
    // As it stands in the link, without decoding. Empty if there is none.
    static std::string GetQueryParamValue(std::string_view link, std::string_view paramName);
};

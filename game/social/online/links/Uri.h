#pragma once
#include "game/basics/UriHelper.h"

#include <optional>
#include <string>
#include <string_view>

// A link, exactly as it was received.
class Uri {
public:
    Uri() = default;

    // None if this is no link.
    static std::optional<Uri> Read(std::string_view text);

    const std::string& Text() const { return text; }
    std::string_view PathAndQuery() const;

    bool Has(std::string_view name) const { return UriHelper::HasQueryParam(text, name); }
    std::string Value(std::string_view name) const { return UriHelper::GetQueryParamValue(text, name); }

    bool operator==(const Uri&) const = default;

private:
    std::string text;
};

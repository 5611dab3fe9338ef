#pragma once
#include <string_view>

// Takes over what a server has answered. False if it is not what was asked for.
class IStringParser {
public:
    virtual ~IStringParser() = default;
    virtual bool TryParse(std::string_view response) = 0;
};

#pragma once
#include <string>
#include <string_view>
#include <vector>

struct Header {
    std::string name;
    std::string value;
};

// The header lines of a request or an answer, in their order.
using Headers = std::vector<Header>;

// The value of the first header of that name, in any letter case. Empty if there is none.
std::string_view HeaderValue(const Headers& headers, std::string_view name);

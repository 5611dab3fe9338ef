#pragma once
#include <string_view>

// Whether two names differ in nothing but capitals and small letters, as in "Host" and "host".
bool IsSameName(std::string_view a, std::string_view b);

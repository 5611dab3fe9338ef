#pragma once
#include <string>

class IntExtensions {
public:
    // In English, as the names of events have it: 7 is "seven", 21 "twentyone", 121 "one_hundred_twentyone".
    static std::string ToWordString(int value);
};

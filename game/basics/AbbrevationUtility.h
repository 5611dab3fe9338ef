#pragma once
#include <string>

// Numbers that fly over the screen, too short-lived for commas.
class AbbrevationUtility {
public:
    static std::string AbbreviateNumber(float number); // "1.5K"
};

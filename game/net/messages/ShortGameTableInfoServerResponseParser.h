#pragma once
#include "engine/text/Json.h"

// The table for somebody who has lost step comes in few letters: its members have short names, and its tiles
// are pairs of numbers.
class ShortGameTableInfoServerResponseParser {
public:
    // The same message as all others have it.
    static Json Expand(const Json& message);
};

#pragma once
#include "engine/net/WebRequest.h"

#include <string>

// From where players come, so that nobody takes the place of all others by coming very often.
class Homes {
public:
    // The relay through which they come names their addresses in this header. Without one it is empty.
    explicit Homes(std::string relay) : relay(std::move(relay)) {}

    // The same for all phones of a home, or of a school.
    std::string Of(const WebRequest& request) const;

private:
    const std::string relay;
};

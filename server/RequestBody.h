#pragma once
#include "engine/text/Json.h"

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

// Thrown where a player's game asks for what cannot be. It is told so, the log gets one line, and nothing has
// changed.
struct Refusal : std::runtime_error {
    static constexpr int generalCode = 1;

    explicit Refusal(const std::string& reason, int code = generalCode) : runtime_error(reason), code(code) {}

    int code;
};

// The answer to what can be. What was asked for is added to it.
Json Accepted();

// The request's name without anything that could look like another line of the log.
std::string NameForLog(const Json& request);

// What a player's game asks for. No member is believed to be there or to be of its kind: each look-up throws
// a Refusal if it is not.
class RequestBody {
public:
    explicit RequestBody(const Json& message) : message(message) {}

    const Json& Message() const { return message; }

    std::string Text(std::string_view name) const;
    std::int64_t Whole(std::string_view name, std::int64_t lowest, std::int64_t highest) const;
    // These may also be missing.
    std::string TextOr(std::string_view name, std::string_view fallback) const;
    std::int64_t WholeOr(std::string_view name, std::int64_t lowest, std::int64_t highest,
                         std::int64_t fallback) const;
    bool TruthOr(std::string_view name, bool fallback) const;

private:
    const Json& message;
};

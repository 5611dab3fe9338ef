/*
 * Takes the members of a game's JSON request out one by one and checks their kind, length or range
 * on the way. What does not fit is thrown as a Refusal that names the member. The look-ups with a
 * fallback forgive a member that is missing, not one that is wrong.
 */
#include "server/RequestBody.h"

#include "game/net/messages/NetworkCodes.h"
#include "server/PlayerAccount.h"

#include <fmt/format.h>

namespace {

constexpr std::size_t longestText = 4096; // a push message's token, the longest that a game sends

}

Json Accepted() {
    return Json::Object().Add("code", NetworkCodes::accepted);
}

std::string NameForLog(const Json& request) {
    return Json(ShownText(request["msg"].Text())).Print();
}

std::string RequestBody::Text(std::string_view name) const {
    const Json& member = message[name];
    if (!member.IsText()) throw Refusal(fmt::format("{} is no text", name));
    std::string text = member.Text();
    // Counts bytes, not letters: 4096 pass, 4097 are refused.
    if (text.size() > longestText) throw Refusal(fmt::format("{} is too long", name));
    return text;
}

std::int64_t RequestBody::Whole(std::string_view name, std::int64_t lowest, std::int64_t highest) const {
    const Json& member = message[name];
    // lowest has to be above the smallest std::int64_t, or lowest - 1 would overflow.
    const std::int64_t whole = member.Whole(lowest - 1);
    if (!member.IsNumber() || whole < lowest || whole > highest) {
        throw Refusal(fmt::format("{} is no number from {} to {}", name, lowest, highest));
    }
    return whole;
}

std::string RequestBody::TextOr(std::string_view name, std::string_view fallback) const {
    return message.Has(name) ? Text(name) : std::string(fallback);
}

std::int64_t RequestBody::WholeOr(std::string_view name, std::int64_t lowest, std::int64_t highest,
                                  std::int64_t fallback) const {
    return message.Has(name) ? Whole(name, lowest, highest) : fallback;
}

bool RequestBody::TruthOr(std::string_view name, bool fallback) const {
    // Only a missing member gets the fallback. A text such as "true" is there but of the wrong
    // kind, so it is refused.
    const Json& member = message[name];
    if (member.IsMissing()) return fallback;
    if (member.What() != Json::Kind::Truth) throw Refusal(fmt::format("{} is neither true nor false", name));
    return member.Truth();
}

/*
 * Counts the result as taken over on error 2 or on code 0, and calls UpdateProfile in the second
 * case; a missing code fails.
 */
#include "game/net/http/SaveRoomHttpStringParser.h"

#include "engine/text/Json.h"
#include "game/net/NetworkService.h"

namespace {

constexpr int alreadySaved = 2;

}

bool SaveRoomHttpStringParser::TryParse(std::string_view response) {
    const Json reply = Json::Parse(response);
    if (reply.Has("error")) return reply["error"].Whole() == alreadySaved;
    constexpr int noCode = -1;
    if (reply["code"].Whole(noCode) != 0) return false;
    networkService->UpdateProfile();
    return true;
}

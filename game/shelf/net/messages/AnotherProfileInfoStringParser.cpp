#include "game/shelf/net/messages/AnotherProfileInfoStringParser.h"

#include "engine/text/Json.h"
#include "game/data/player/ProfileInfoServer.h"
#include "game/net/NetworkService.h"

// The player's own profile, which has a user key, is nobody else's even where it was refused.
bool AnotherProfileInfoStringParser::TryParse(std::string_view response) {
    ProfileInfoServer profile;
    if (!Json::Read(response, profile) || !profile.userKey.empty()) return false;
    networkService.InvokeOnAnotherProfileUpdated(profile);
    return true;
}

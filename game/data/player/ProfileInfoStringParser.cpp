/*
 * Checks a profile as a whole before any record changes, then hands it to the user, player and
 * tutorial records in turn.
 */
#include "game/data/player/ProfileInfoStringParser.h"

#include "engine/text/Log.h"
#include "game/data/IDataService.h"
#include "game/data/player/PlayerData.h"
#include "game/data/player/TutorialData.h"
#include "game/data/player/UserData.h"

bool ProfileInfoStringParser::TryParse(std::string_view response) {
    const std::optional<ProfileInfoServer> profile = ProfileInfoServer::Create(response);
    return profile && !profile->userKey.empty() && Apply(*profile, response);
}

bool ProfileInfoStringParser::Apply(const ProfileInfoServer& profile, std::string_view response) {
    if (const std::string_view fault = profile.FindFault(); !fault.empty()) {
        Log::Error("A profile was refused: its {} is negative", fault);
        return false;
    }
    dataService.User().SetValues(profile);
    dataService.Player().SetValues(profile);
    dataService.Tutorial().SetValues(profile);
    // Has to follow User().SetValues, which empties the achievements. They are read from the raw
    // text because ProfileInfoServer has no member for them.
    dataService.User().FillAchievements(response);
    return true;
}

#pragma once
#include "game/basics/IStringParser.h"

class IDataService;
struct ProfileInfoServer;

// Takes a profile message over as the player's own, into the user, player and tutorial records. Refuses one
// without a user key, which is another player's.
class ProfileInfoStringParser : public IStringParser {
public:
    explicit ProfileInfoStringParser(IDataService& dataService) : dataService(dataService) {}

    bool TryParse(std::string_view response) override;
    // The same for one that is known to be the player's own. False, with nothing changed, if it has a number
    // that cannot be.
    bool Apply(const ProfileInfoServer& profile, std::string_view response);

private:
    IDataService& dataService;
};

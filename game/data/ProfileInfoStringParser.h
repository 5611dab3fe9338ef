#pragma once
#include "game/net/IStringParser.h"

class IDataService;

// Takes a profile message over as the player's own, into the user, player and tutorial records. Refuses one
// without a user key, which is another player's.
class ProfileInfoStringParser : public IStringParser {
public:
    explicit ProfileInfoStringParser(IDataService& dataService) : dataService(dataService) {}
    bool TryParse(std::string_view response) override;

private:
    IDataService& dataService;
};

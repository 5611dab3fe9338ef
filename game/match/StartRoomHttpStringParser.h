#pragma once
#include "game/basics/IStringParser.h"

class IDataService;

// A room for a match of Draw or Block against bots, with the bots that the server has chosen. They are seated
// with the player, and the tiles are dealt.
class StartRoomHttpStringParser : public IStringParser {
public:
    explicit StartRoomHttpStringParser(IDataService& dataService) : dataService(dataService) {}

    bool TryParse(std::string_view response) override;

private:
    IDataService& dataService;
};

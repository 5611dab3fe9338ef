#pragma once
#include "game/basics/IStringParser.h"

class IDataService;
class SettingsDataMock;

// The version of the game server, as plain text.
class ServerVersionHttpApiStringParser : public IStringParser {
public:
    ServerVersionHttpApiStringParser(SettingsDataMock& data, IDataService& dataService)
        : data(data),
          dataService(dataService) {}

    bool TryParse(std::string_view response) override;

private:
    SettingsDataMock& data;
    IDataService& dataService;
};

/*
 * Takes whitespace out of the answer, line ends included, then writes the same version to the
 * network's data and the general settings; an empty answer changes neither.
 */
#include "game/net/http/ServerVersionHttpApiStringParser.h"

#include "game/data/IDataService.h"
#include "game/data/SettingsData.h"
#include "game/net/SettingsDataMock.h"

#include <cctype>
#include <string>

bool ServerVersionHttpApiStringParser::TryParse(std::string_view response) {
    if (response.empty()) return false;
    std::string version(response);
    std::erase_if(version, [](unsigned char character) { return std::isspace(character); });
    data.currentServerVersion = version;
    dataService.Settings().General.CurrentServerVersion = version;
    return true;
}

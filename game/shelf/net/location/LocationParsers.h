#pragma once
#include "game/basics/IStringParser.h"

#include <string>

class NetworkService;
class UserData;

// Takes over the country that a service on the web has found, and tells the game server.
class LocationParser : public IStringParser {
public:
    LocationParser(NetworkService& networkService, UserData& userData)
        : networkService(networkService),
          userData(userData) {}

protected:
    // False if there is none.
    bool Report(const std::string& country);

private:
    NetworkService& networkService;
    UserData& userData;
};

// {"countryCode":"BR"}
class LocationWebServiceApiStringParser : public LocationParser {
public:
    using LocationParser::LocationParser;
    bool TryParse(std::string_view response) override;
};

// An address in parts, of which the first one with a short name counts.
class GoogleMapsLocationApiStringParser : public LocationParser {
public:
    using LocationParser::LocationParser;
    bool TryParse(std::string_view response) override;
};

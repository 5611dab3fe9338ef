/*
 * Reads a country code from the JSON of two web services and passes it to the shared Report, whose
 * result tells whether there was one.
 */
#include "game/shelf/net/location/LocationParsers.h"

#include "engine/text/Json.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"

bool LocationParser::Report(const std::string& country) {
    // An empty code leaves the country known so far in place and sends nothing.
    if (country.empty()) return false;
    userData.country = country;
    networkService.SendCountryCode(country);
    return true;
}

bool LocationWebServiceApiStringParser::TryParse(std::string_view response) {
    return Report(Json::Parse(response)["countryCode"].Text());
}

bool GoogleMapsLocationApiStringParser::TryParse(std::string_view response) {
    const Json place = Json::Parse(response);
    for (const Json& part : place["address_components"].Elements()) {
        // The search ends at the first part that has a short name, even if that name is empty and
        // Report returns false.
        if (part.Has("short_name")) return Report(part["short_name"].Text());
    }
    return false;
}

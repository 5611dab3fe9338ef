/*
 * Asks the sign-in service for the player's location, takes the country name out of it and looks
 * up its code in a text file. The code is stored in the user data before it goes to the game
 * server. If no country can be read from the place, both are left untouched and the result is
 * false.
 */
#include "game/shelf/net/location/FacebookLocationProvider.h"

#include "engine/services/ISignIn.h"
#include "engine/store/Files.h"
#include "engine/text/Json.h"
#include "engine/text/Names.h"
#include "game/basics/StringExtensions.h"
#include "game/data/player/UserData.h"
#include "game/net/NetworkService.h"
#include "game/services/Services.h"

#include <sstream>

namespace {

constexpr std::string_view facebookLocationApi = "/me?fields=location";
constexpr std::string_view locationKey = "location";

// Of "Porto, Portugal" the second part.
std::string_view CountryOf(std::string_view place) {
    // "Porto, Portugal" leaves " Portugal" after the comma, which is then trimmed. Without a comma
    // the result is empty. It is a view into the given text, which has to outlive it.
    const std::size_t comma = place.find(',');
    if (comma == place.npos) return {};
    place.remove_prefix(comma + 1);
    return StringExtensions::Trim(place.substr(0, place.find(',')));
}

}

RoutineOf<bool> FacebookLocationProvider::AskForPlace() {
    const std::string answer = co_await Services::Get<ISignIn>()->Ask("fb", std::string(facebookLocationApi));
    // Kept as a string of its own, because country below points into it.
    const std::string place = Json::Parse(answer)[locationKey]["name"].Text();
    const std::string_view country = CountryOf(place);
    if (country.empty()) co_return false;
    userData.country = CountryCode(country);
    networkService.SendCountryCode(userData.country);
    co_return true;
}

std::string FacebookLocationProvider::CountryCode(std::string_view countryName) {
    // A missing file reads as empty text, so the loop finds nothing and the answer is "US".
    std::istringstream countries(
        Files::Read(Files::ResourceFolder() / "texts/country_codes.txt").value_or(""));
    for (std::string line; std::getline(countries, line);) {
        // A line such as "PT,Portugal" has the code before the first comma and the name after it.
        // Further commas belong to the name, and lines without one are skipped.
        const std::size_t comma = line.find(',');
        if (comma == line.npos) continue;
        const std::string_view country = line;
        if (IsSameName(StringExtensions::Trim(country.substr(comma + 1)), countryName))
            return std::string(StringExtensions::Trim(country.substr(0, comma)));
    }
    return "US";
}

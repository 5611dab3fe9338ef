/*
 * Builds the location provider's server from an HTTP provider, joining the web service's requests
 * with the parser of its replies.
 */
#include "game/net/IPLocationProvider.h"

#include "game/net/LocationParsers.h"
#include "game/net/LocationWebService.h"

IPLocationProvider::IPLocationProvider(NetworkService& networkService, UserData& userData)
    : server(
          Make<HttpProvider>(std::make_unique<LocationWebServiceApi>(),
                             std::make_unique<LocationWebServiceApiStringParser>(networkService, userData))) {
}

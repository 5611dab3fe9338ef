/*
 * Joins the address of the location service with a parser that gets the network service and the
 * user data to work on.
 */
#include "game/net/location/IPLocationProvider.h"

#include "game/net/location/LocationParsers.h"
#include "game/net/location/LocationWebService.h"

IPLocationProvider::IPLocationProvider(NetworkService& networkService, UserData& userData)
    : server(
          Make<HttpProvider>(std::make_unique<LocationWebServiceApi>(),
                             std::make_unique<LocationWebServiceApiStringParser>(networkService, userData))) {
}

/*
 * Joins the web service's request with the parser for its answer. The parser keeps references to
 * networkService and userData, so both must outlive this provider.
 */
#include "game/shelf/net/location/IPLocationProvider.h"

#include "game/shelf/net/location/LocationParsers.h"
#include "game/shelf/net/location/LocationWebService.h"

IPLocationProvider::IPLocationProvider(NetworkService& networkService, UserData& userData)
    : server(
          Make<HttpProvider>(std::make_unique<LocationWebServiceApi>(),
                             std::make_unique<LocationWebServiceApiStringParser>(networkService, userData))) {
}

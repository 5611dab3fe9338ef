#pragma once
#include "engine/net/Url.h"
#include "engine/scene/Classes.h"
#include "game/net/http/EmptyHttpApi.h"

#include <string>

// The service on the web that knows in which country an address of the internet is. Set in
// assets/config/LocationWebService.xml.
class LocationWebService : public DataAsset {
public:
    using DataAsset::DataAsset;

    std::string address;
    std::string key; // that the service has given the game

    void Fields(FieldList& f) override {
        f("address", address);
        f("key", key);
    }
    static LocationWebService& Setting() { return *LoadData<LocationWebService>("LocationWebService"); }
};

class LocationWebServiceApi : public IHttpApi {
public:
    std::string Url() const override {
        const LocationWebService& service = LocationWebService::Setting();
        return service.address + "?key=" + ::Url::Encode(service.key);
    }
};

// A service that knows what lies at a place on the map, with the whole question in its address.
class GoogleMapsLocationApi : public EmptyHttpApi {
public:
    using EmptyHttpApi::EmptyHttpApi;
};

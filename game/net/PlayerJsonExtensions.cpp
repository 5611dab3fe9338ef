/*
 * Puts facts about the phone, the game's version and the advertising ids into the body of a
 * request. What concerns the phone is asked of the IPhone service anew with each call.
 */
#include "game/net/PlayerJsonExtensions.h"

#include "engine/App.h"
#include "engine/services/IPhone.h"
#include "game/analytics/AttributionService.h"
#include "game/data/SettingsData.h"
#include "game/services/Services.h"

// Both "appVersion" and "version" get the same value this way.
Json& PlayerJsonExtensions::AddApplicationVersion(Json& body, std::string_view name) {
    return body.Add(name, App::Version());
}

Json& PlayerJsonExtensions::AddAdvertisingId(Json& body, const SettingsData& settings) {
    return body.Add("advertisingId", settings.AdvertisingId.AdvertisingId);
}

Json& PlayerJsonExtensions::AddDeviceId(Json& body) {
    return body.Add("deviceId", Services::Get<IPhone>()->DeviceId());
}

// Comes from the attribution service, whereas "advertisingId" comes from the settings.
Json& PlayerJsonExtensions::AddAdId(Json& body) {
    return body.Add("adid", AttributionService::GetAdid());
}

Json& PlayerJsonExtensions::AddOs(Json& body) {
    return body.Add("os", Services::Get<IPhone>()->System());
}

// "gfxMemory" and "sysMemory" both carry this one figure.
Json& PlayerJsonExtensions::AddMemory(Json& body, std::string_view name) {
    return body.Add(name, Services::Get<IPhone>()->Memory());
}

#pragma once
#include "engine/text/Json.h"

#include <string_view>

class SettingsData;

// What the server can be told of the player's device and of his version of the game. Each operation adds one
// member to a request's body, and gives the body back.
class PlayerJsonExtensions {
public:
    static Json& AddAppVersion(Json& body) { return AddApplicationVersion(body, "appVersion"); }
    static Json& AddVersion(Json& body) { return AddApplicationVersion(body, "version"); }
    static Json& AddApplicationVersion(Json& body, std::string_view name);
    static Json& AddAdvertisingId(Json& body, const SettingsData& settings);
    static Json& AddDeviceId(Json& body);
    static Json& AddAdId(Json& body);
    static Json& AddOs(Json& body);
    static Json& AddUserId(Json& body, std::string_view userId) { return body.Add("userId", userId); }
    // In megabytes. A phone draws with the memory that it has for all else.
    static Json& AddGfxMemory(Json& body) { return AddMemory(body, "gfxMemory"); }
    static Json& AddSysMemory(Json& body) { return AddMemory(body, "sysMemory"); }

private:
    static Json& AddMemory(Json& body, std::string_view name);
};
